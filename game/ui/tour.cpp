/*
 * Enters the stops for the shared windows: notices, message boxes, floating tips, waiting screens
 * and curtains. TOUR_STOP puts each function into the list before main, and the tour calls it
 * later to lead to its window. All but the language notice go home first, then open the window
 * with sample content. Where the tour's defaults don't suit, a stop changes settleSeconds, to time
 * the picture, or sets stays, for a window without a button to close it.
 */
#include "game/ui/tour.h"

#include "game/config/texts/localization_manager.h"
#include "game/ui/common_text_ui_controller.h"
#include "game/ui/common_windows.h"
#include "game/ui/item_notices.h"
#include "game/ui/language_notice_controller.h"
#include "game/ui/loading_transition_controller.h"
#include "game/ui/res_util.h"
#include "game/ui/transitions/transition_windows.h"
#include "game/ui/ui_manager.h"
#include "game/ui/ui_msg_box_controller.h"
#include "game/ui/ui_public_text_fly_controller.h"
#include "game/ui/waiting_windows.h"

namespace ui {

// Called when a stop runs, not when it is entered: that happens before main, when no texts are
// loaded yet.
static Text TextOfKey(TextView key) { return LocalizationManager::Instance().GetLocalizedString(key); }

// --- questions and notices -------------------------------------------------------------------------------------------

TOUR_STOP(Notice, NoticeController) {
    // Home comes before the window in these stops, since it taps away popups on its way to the
    // town.
    tour.Home();
    CommonUtils::OpenCommonConfirmWindow({.DescString = TextOfKey("UI_quit_game_tips_text"),
                                          .OKButtonText = TextOfKey("UI_button_yes"),
                                          .HasCancelButton = true,
                                          .FavoursCancel = true});
}

TOUR_STOP(NoticeOfLevel, Notice3Controller) {
    tour.Home();
    Notice3Controller::Open(1051);
}

TOUR_STOP(NoticeOfItem, Notice4Controller) {
    tour.Home();
    UIManager::OpenWindow<Notice4Controller>(Notice4Controller::Path)
        ->SetData(ResUtil::GetIcon(ResourceId::SmallFood), 20, TextOfKey("UI_hourlybonus_upgrade_title_text"), {}, {});
}

TOUR_STOP(NoticeOfLanguage, LanguageNoticeController) {
    // There is no Home here, so the notice opens in the state in which a stop begins: launched,
    // but not logged in.
    LanguageNoticeUIData question;
    question.TitleString = TextOfKey("UI_panel_small_title_notice_text");
    question.DescString = TextOfKey("UI_choose_language_tip_desc");
    // Written out instead of looked up by key, so each language is named in itself whatever
    // language the game is in.
    question.OKButtonText = "English";
    question.CancelButtonText = "Deutsch";
    question.HasCancelButton = true;
    UIManager::OpenWindow<LanguageNoticeController>("Notice/LanguageNotice")->SetData(question);
}

TOUR_STOP(MessageBox, UIMsgBoxController) {
    tour.Home();
    UIMsgBoxController::Popup({.content = TextOfKey("UI_POPUP_EXIT_Content"),
                               .txtOk = TextOfKey("UI_POPUP_EXIT_BUTTON_Exit"),
                               .txtCancel = TextOfKey("UI_button_no"),
                               .showCancel = true});
}

TOUR_STOP(MessageBoxWithPicture, UIMsgBoxWithTextureController) {
    tour.Home();
    // The cancel button isn't mentioned, so its fields keep the defaults of the popup's data. The
    // picture is given by atlas and name, not as a loaded sprite.
    UIMsgBoxWithTextureController::Popup({.title = TextOfKey("UI_POPUP_MESSAGE_Title"),
                                          .content = TextOfKey("UI_tips_text10"),
                                          .txtOk = TextOfKey("UI_button_ok"),
                                          .atlasName = "icons",
                                          .imgName = "key"});
}

TOUR_STOP(ComingSoon, UIInDevelopingController) {
    tour.Home();
    UIManager::OpenWindow<UIInDevelopingController>("UIInDeveloping");
}

// --- what floats by --------------------------------------------------------------------------------------------------

TOUR_STOP(FloatingTip, CommonTextUIController) {
    tour.Home();
    // The key is passed on with its prefix, not as a finished text like those from TextOfKey.
    CommonUtils::ShowCommonTip("&key.UI_NTWORKXNET_Content");
    // Takes the picture 0.5 seconds after the tip is seen instead of 1.2, as it only floats by.
    tour.settleSeconds = 0.5f;
    // No button takes the tip away, so the tour mustn't look for one.
    tour.stays = true;
}

TOUR_STOP(FloatingHint, UIPublicTextFlyController) {
    tour.Home();
    UIPublicTextFlyController::Popup("UI_map_special_tips_common");
    // Only the time changes here. With stays left false, the tour still expects the hint to go.
    tour.settleSeconds = 0.5f;
}

// --- waiting ---------------------------------------------------------------------------------------------------------

TOUR_STOP(Waiting, UIWaitingController) {
    tour.Home();
    UIWaitingController::Open(3, 0, {});
}

TOUR_STOP(WaitingSpinner, WaitingController) {
    tour.Home();
    UIManager::OpenWindow<WaitingController>("Basic/Waiting", WaitingData{.TimeOut = 3});
}

TOUR_STOP(CurtainToLevel, LoadingTransitionController) {
    tour.Home();
    LoadingTransitionController::Show({.LoadingType = LoadingType::Cooking, .MapId = 1}, {}, {});
    tour.stays = true;
}

TOUR_STOP(CurtainStriped, UILoading_cutainsController) {
    tour.Home();
    UILoading_cutainsController::Show({}, {});
    // Nothing in this stop calls Hide, so the curtains haven't been asked to part, and they have
    // no button that would do it.
    tour.stays = true;
}

TOUR_STOP(CurtainOfPaper, UITransitionToBluePrintController) {
    tour.Home();
    // The routine runs on the manager, because this function returns while the sheet is still
    // passing. It closes the window by itself at the end.
    UIManager::Instance().Start(UITransitionToBluePrintController::StartAnimation());
    // The length is 0 until the window is open, so it has to be asked for after the start. An
    // animation of 3 seconds gives 1.5, which puts the picture in the middle of the pass.
    tour.settleSeconds = UITransitionToBluePrintController::GetAnimationLength() / 2;
}

}  // namespace ui
