/*
 * Opens the pass's two tip boxes from the folder of the running pass, so that they match its look.
 * Each static Open creates the window and then fills in the sentence and the place it points at.
 * The building tip also keeps a stage id, which its button hands on after closing the tip and the
 * pass windows.
 */
#include "game/events/pass/pass_tips.h"

#include "game/events/pass/battle_pass8_main_controller.h"
#include "game/events/pass/battle_pass_activity_model.h"
#include "game/events/pass/battle_pass_main_controller.h"
#include "game/events/pass/battle_pass_preview_building_controller.h"
#include "game/ui/ui_manager.h"

namespace events {

static Text PathInLevelPass(TextView window) {
    return Format("{0}/{1}", BattlePassActivityModel::Instance().GetUIPath(), window);
}

void ContentNoticeTipBoxController::Open(const Text& msg, Ref<Node> target, int offsetX, int offsetY) {
    if (auto tip = UIManager::OpenWindow<ContentNoticeTipBoxController>(PathInLevelPass("ContentNoticeTipBox")))
        tip->ShowTipMsg(msg, target, offsetX, offsetY);
}

void BuildingRewardPreviewTipBoxController::Open(int stageId, const Text& msg, Ref<Node> target, int offsetX,
                                                 int offsetY) {
    auto tip =
        UIManager::OpenWindow<BuildingRewardPreviewTipBoxController>(PathInLevelPass("BuildingRewardPreviewTipBox"));
    // The window may fail to open, and then there is nothing to fill.
    if (!tip) return;
    tip->ShowTipMsg(msg, target, offsetX, offsetY);
    tip->Init(stageId);
}

void BuildingRewardPreviewTipBoxController::PrivateAwake() {
    BindSentence();
    BindEvent("Input/Image/PreviewButton", &BuildingRewardPreviewTipBoxController::OnPreview);
}

void BuildingRewardPreviewTipBoxController::OnPreview() {
    Disappear();
    // Either main window may be the one that is open, so both are tried.
    if (auto pass = UIManager::GetOpenedWindow<BattlePassMainController>()) pass->Close();
    if (auto pass = UIManager::GetOpenedWindow<BattlePass8MainController>()) pass->Close();
    BattlePassPreviewBuildingController::Open(stageId);
}

}  // namespace events
