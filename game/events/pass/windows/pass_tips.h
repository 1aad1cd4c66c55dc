// What the pass says beside a reward that is still locked.
#pragma once

#include "game/core/ui_item_data.h"
#include "game/ui/tips/tip_box_controller.h"

namespace events::pass {

class ContentNoticeTipBoxController : public SentenceTipBox {
    COMPONENT(ContentNoticeTipBoxController)
public:
    static void Open(const Text& msg, Ref<Node> target, int offsetX, int offsetY);
};

// With what a box holds.
class BattlePassTipBoxController : public SentenceTipBox {
    COMPONENT(BattlePassTipBoxController)
public:
    static void Open(const Text& msg, const List<UIItemData>& rewardList, Ref<Node> target, int offsetX, int offsetY);
};

// With a button that leads to the building of that stage.
class BuildingRewardPreviewTipBoxController : public SentenceTipBox {
    COMPONENT(BuildingRewardPreviewTipBoxController)
public:
    static void Open(int stageId, const Text& msg, Ref<Node> target, int offsetX, int offsetY);

private:
    void PrivateAwake() override;
    void OnPreview();

    int stageId = 0;
};

}  // namespace events::pass
