/*
 * Opens the tips that stand beside a reward: a plain sentence, a sentence with the contents of a
 * box, and one with a button to a building's preview. Each opens its window from the pass's folder
 * and then hands the sentence, the target and the offsets to ShowTipMsg.
 */
#include "game/events/pass/windows/pass_tips.h"

#include "game/events/pass/windows/battle_pass_main_controller.h"
#include "game/events/pass/windows/pass_notices.h"
#include "game/events/shared/event_rewards.h"

namespace events::pass {

void ContentNoticeTipBoxController::Open(const Text& msg, Ref<Node> target, int offsetX, int offsetY) {
    OpenOfPass<ContentNoticeTipBoxController>("ContentNoticeTipBox")->ShowTipMsg(msg, target, offsetX, offsetY);
}

void BattlePassTipBoxController::Open(const Text& msg, const List<UIItemData>& rewardList, Ref<Node> target,
                                      int offsetX, int offsetY) {
    Ref tip = OpenOfPass<BattlePassTipBoxController>("BattlePassTipBox");
    ShowRewards(tip->GetItem("Input/Image/RewardGroup"), rewardList);
    tip->ShowTipMsg(msg, target, offsetX, offsetY);
}

void BuildingRewardPreviewTipBoxController::Open(int stageId, const Text& msg, Ref<Node> target, int offsetX,
                                                 int offsetY) {
    Ref tip = OpenOfPass<BuildingRewardPreviewTipBoxController>("BuildingRewardPreviewTipBox");
    tip->ShowTipMsg(msg, target, offsetX, offsetY);
    // Set last, as nothing but a tap on the preview button reads it.
    tip->stageId = stageId;
}

void BuildingRewardPreviewTipBoxController::PrivateAwake() {
    // This override stands in place of the base's, so the sentence has to be bound here.
    BindSentence();
    BindEvent("Input/Image/PreviewButton", &BuildingRewardPreviewTipBoxController::OnPreview);
}

void BuildingRewardPreviewTipBoxController::OnPreview() {
    Disappear();
    // The main window gives way to the town; the preview opens it again when it is left. stageId
    // is read after Disappear, so this object must outlive that call.
    UIManager::CloseWindow<BattlePassMainController>();
    BattlePassPreviewBuildingController::Open(stageId);
}

}  // namespace events::pass
