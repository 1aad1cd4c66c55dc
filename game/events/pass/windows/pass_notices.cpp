/*
 * Opens and drives the pass's announcement, its help, the news that all levels are given, and the
 * preview of a building. The announcement rewrites its texts from the pass's state and leads to
 * the main window once the pass has really begun. The news leads there by either button or by
 * going back, and the preview when it is left. Closing the announcement or the news by the close
 * button also ends the current popup stage.
 */
#include "game/events/pass/windows/pass_notices.h"

#include "game/config/texts/localization_manager.h"
#include "game/events/pass/pass_reports.h"
#include "game/events/pass/windows/battle_pass_main_controller.h"
#include "game/events/shared/town_prizes.h"
#include "game/live/activity_type.h"
#include "game/ui/popup_manager.h"

namespace events::pass {

// --- the announcement ------------------------------------------------------------------------------------------------

void BattlePassNoticeController::Open() { OpenOfPass<BattlePassNoticeController>("BattlePassNotice"); }

void BattlePassNoticeController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.play, &BattlePassNoticeController::OnPlay);
    BindEvent(view.close, [this] {
        Close();
        PopupManager::Instance().FinishCurrentStage(false);
    });
    CountDown(Pass());
    // Fills the texts at once, so that they do not wait for the first tick of the countdown.
    EverySecond();
}

void BattlePassNoticeController::EverySecond() {
    // The state is read anew on each call, so an announcement left open while the pass begins
    // changes its button and its time by itself.
    BattlePassActivityState state = Pass().GetBattlePassActivityState();
    bool isEarly = state == BattlePassActivityState::WillOpen;
    view.tag->SetActive(state != BattlePassActivityState::Open);
    // Any state but WillOpen gets the closing text, Open included; there the tag that holds it is
    // hidden.
    view.tagText->SetTerm(isEarly ? "UI_battlePass2_notice_opensoon" : "UI_battlePass2_notice_closesoon");
    view.playText->SetTerm(isEarly ? "UI_button_ok" : "UI_button_play");
    view.timer->text = isEarly ? LocalizationManager::Instance().GetLocalizedStringWithFormat(
                                     "UI_battlePass2_notice_opentime", Pass().GetActivityWillOpenLeftTimeString())
                               : Pass().GetActivityLeftTimeString();
}

void BattlePassNoticeController::OnPlay() {
    ReportNoticeAccepted();
    Close();
    // Asked at the tap, not when the window opened. Before the beginning the button reads as OK
    // and merely closes the window.
    if (Pass().IsActivityRealOpened()) BattlePassMainController::Open();
}

// --- the rules, and the gift of all levels ---------------------------------------------------------------------------

Ref<BattlePassHelpController> BattlePassHelpController::Open() {
    return OpenOfPass<BattlePassHelpController>("BattlePassHelp");
}

void BattlePassDescriptionController::Open() { OpenOfPass<BattlePassDescriptionController>("BattlePassDescription"); }

void BattlePassDescriptionController::PrivateAwake() {
    BindEvent("Root/PlayButton", [this] { OnBack(); });
    // Differs from the play button by ending the popup stage, and does so before OnBack opens the
    // main window.
    BindEvent("Root/CloseButton", [this] {
        PopupManager::Instance().FinishCurrentStage(false);
        OnBack();
    });
}

bool BattlePassDescriptionController::OnBack() {
    Close();
    BattlePassMainController::Open();
    return true;
}

// --- the preview -----------------------------------------------------------------------------------------------------

void BattlePassPreviewBuildingController::Open(int stageId) {
    Ref window = OpenOfPass<BattlePassPreviewBuildingController>("BattlePassPreviewBuilding");
    // Set after the window is open, so both are still 0 while it wakes. They are kept because
    // LeadBack must leave the preview with the same pair that entered it.
    window->themeId = Pass().ThemeId();
    window->stageId = stageId;
    TownPrizes::OnEnterPreview(window->themeId, stageId,
                               Pass().ActivityType == EActivityType::OPS_EVENT_TYPE_BATTLE_PASS_3);
}

void BattlePassPreviewBuildingController::LeadBack() {
    BattlePassMainController::Open();
    TownPrizes::OnExitPreview(themeId, stageId);
}

}  // namespace events::pass
