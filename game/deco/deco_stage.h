// A stage is one step in an area's renewal: nodes that open together, and open the next stage when all are finished.
#pragma once

#include "game/deco/deco_node.h"

namespace save {
struct StorageStage;
}

namespace deco {

// A stage's row and its saved record. Only this changes the record.
class DecoStageData {
public:
    DecoStageData(DecoStage& stage, const TableStages& config) : Config(config), stage(stage) {}

    const TableStages Config;
    StorageStage& Storage() const;

    void unlock();
    bool TryFinish();
    // Opens the paths on which people walk during this stage.
    void unlockNpcPoint() const;

private:
    void unlockNextStage() const;
    void lockNpcPoint() const;

    DecoStage& stage;
};

// Has no nodes of its own: it hangs the stage's nodes on the children of the area's template.
class DecoStageGraphic : public DecoGraphic {
public:
    explicit DecoStageGraphic(DecoStage& stage) : stage(stage) {}

private:
    Text TEMPLATE_PATH() const override { return ""; }
    void OnLoad() override;
    void OnUnload() override {}

    DecoStage& stage;
};

class DecoStage : public DecoGraphicHost<DecoStageGraphic> {
public:
    enum class Status { Lock, Unlock, Finish };

    DecoStage(const TableStages& config, DecoArea& area);

    const int Id;
    const Ref<DecoArea> Area;
    DecoStageData Data;
    const TableStages& Config = Data.Config;
    // In the order of its row.
    const Map<int, Ref<DecoNode>>& NodeDic() const { return nodeDict; }

    bool Locked() const;
    bool IsFinish() const;
    bool IsBeingBuilt() const { return !Locked() && !IsFinish(); }
    void Unlock();
    // Whether it is finished, now or since earlier.
    bool TryFinish() { return Data.TryFinish(); }

    // Each of these goes to all its nodes.
    void NodeDependenceTest();
    void NodeNoDependenceTest();
    void UpdateSuggestNode();
    void Show(bool fromLogin);
    // The nearest hit on a node that isn't locked.
    DecoItemTouchResult TouchTest(Vec2 screenPos, Ref<DecoNode>& touchedNode) const;

private:
    void initNodes();

    std::vector<std::unique_ptr<DecoNode>> nodes;
    Map<int, Ref<DecoNode>> nodeDict;
};

}  // namespace deco
