// A node is one place to build. It unlocks when those that it depends on are finished, is bought with keys through its
// bubble, and is finished once an item stands on it. That may finish its stage, its area and its world.
#pragma once

#include <memory>

#include "engine/base/map.h"
#include "engine/scene/task.h"
#include "game/deco/deco_item.h"
#include "game/deco/scene/deco_node_graphic.h"

namespace save {
struct StorageNode;
}

namespace deco {

class DecoArea;
class DecoStage;
class DecoWorld;

enum class DecoNodeAction { OpenDoor = 1 };

// A node's row and its saved record. Only this changes the record.
class DecoNodeData {
public:
    DecoNodeData(DecoNode& node, const TableNodes& config) : Config(config), node(node) {}

    const TableNodes Config;
    StorageNode& Storage() const;

    // Brings an older or a new record in line with the row.
    void CorrectSavedState();
    void Unlock();
    void Own();
    void MarkFinish();
    void RecordChoice(int itemId);

private:
    DecoNode& node;
};

class DecoNode : public DecoGraphicHost<DecoNodeGraphic> {
public:
    enum class Status { Lock, Unlock, Owned, Finish };
    // What buying does: places the first item, or lets the player choose.
    enum class Type { ChangeDirect, SelectRequired };

    DecoNode(const TableNodes& config, DecoStage& stage);

    const int Id;
    const Ref<DecoStage> Stage;
    DecoNodeData Data;
    const TableNodes& Config = Data.Config;
    DecoArea& Area() const;
    DecoWorld& World() const;

    // The default item first, then the listed ones.
    const Map<int, Ref<DecoItem>>& ItemDic() const { return itemDict; }
    Ref<DecoItem> CurrentItem() const { return currentItem; }
    Ref<DecoItem> DefaultItem() const { return itemDict.Get(Config.defaultItem); }
    // Among the listed ones, or -1.
    int SelectItemIndex(int itemId) const { return Config.itemList.IndexOf(itemId); }
    bool Is(Type type) const { return Config.type == int(type); }

    // --- Its status, which only rises (deco_node.cpp) ---

    Status NodeStatus() const;
    bool Locked() const { return NodeStatus() == Status::Lock; }
    bool IsOwned() const { return NodeStatus() > Status::Unlock; }
    bool IsFinish() const { return NodeStatus() > Status::Owned; }
    bool DirtyTest() const { return NodeStatus() == Status::Finish; }

    // Unlocks it if all that it depends on is finished; true when it did.
    bool DependenceTest();
    // Unlocks it if it depends on nothing and its stage is open.
    void NoDependenceTest();
    // Whether the player can work on it now.
    bool SuggestTest() const;
    void UpdateSuggestNode();
    // Pays nothing: the bubble has.
    void Buy();
    void MarkNodeFinish() { Data.MarkFinish(); }

    // --- What stands on it (deco_node_items.cpp) ---

    // Also finishes the node. An id that it doesn't have leaves it empty.
    void ChangeItem(int itemId);
    // Only the record and the model.
    void ChangeItemSilence(int itemId);
    // Builds what was paid for when the game ended before the keys had landed.
    void BuildIfOwed();
    // Changes the item, holds the town still while it is built, calls back, and goes on to the story or the next node.
    Task<> BuyFirstItem(int itemId, Function<void()> onFinished, bool recycleBubble);

    // Previews save nothing. An id that it doesn't have shows the node empty.
    void PreviewItem(int itemId, bool showSelectEffect);
    void PreviewItem(Ref<DecoItem> item, bool showSelectEffect);
    void EndPreview();
    void RefreshSelectEffect(bool isShow);

    // --- In the scene (deco_node.cpp) ---

    void Show(bool fromLogin);
    Ref<Node> IconTipTransform() const { return Graphic.TipTransform(); }
    Ref<Node> CameraTipTransform() const { return Graphic.CameraTipTransform(); }
    bool DefaultTabAnimationEnable() const { return Config.animationType == 1; }
    void PlayAction(DecoNodeAction nodeAction);

    void ShowBubble(bool isShow) { Graphic.ShowBubble(isShow); }
    bool BubbleVisible() const;
    void HideNodeBuyUI();

    void OnTap();
    DecoItemTouchResult TouchTest(Vec2 screenPos) const;

private:
    void AddItem(int itemId, bool isDefault);
    Ref<DecoItem> SavedItem() const;
    void HideAllItems();
    // Whether its stage is finished afterwards.
    bool UnlockNextAfterFirstBuy();
    static Task<> continueToStoryOrCameraFocus(Ref<DecoNode> node, bool stageFinish, Function<void()> delayFinished);

    std::vector<std::unique_ptr<DecoItem>> items;
    Map<int, Ref<DecoItem>> itemDict;
    Ref<DecoItem> currentItem, previewItem;
};

}  // namespace deco
