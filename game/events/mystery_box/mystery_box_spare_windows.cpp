/*
 * Further windows of the box: an announcement, a description, a warning for a box not yet open and
 * a window for the boost that was won. They read streak and boost from Box() as they are built,
 * and send their answers through the box's reports.
 */
#include "game/events/mystery_box/mystery_box_spare_windows.h"

#include "game/config/texts/localization_manager.h"
#include "game/events/mystery_box/mystery_box_reports.h"
#include "game/events/shared/event_rewards.h"
#include "game/framework/my_game.h"
#include "game/framework/my_main.h"
#include "game/progress/client_mgr.h"
#include "game/progress/start/restaurant_utils.h"
#include "game/store/store_ui_model.h"

namespace events::mystery_box {

bool MysteryBoxNoticeController::CheckActivityNoticePop() {
    // TakeNotice() uses up the single notice of the run as it answers, so the window must be
    // opened whenever it says true.
    if (!Box().TakeNotice()) return false;
    OpenOfBox<MysteryBoxNoticeController>("MysteryBoxNotice");
    ReportAnnounced();
    return true;
}

void MysteryBoxNoticeController::PrivateAwake() {
    BindEvent("WinStreakNotice/CloseButton", [this] { Close(); });
    BindEvent("WinStreakNotice/PlayButton", [this] {
        Close();
        // Without a restaurant manager there is no newest level to look for, and -1 is reported
        // instead.
        ReportNoticeAccepted(ClientMgr::Instance().RestaurantModelManager ? RestaurantUtils::FindLevelNewest() : -1);
    });
}

void MysteryBoxActivityDescriptionController::PrivateAwake() {
    view.Bind(node);
    CountDown(Box(), view.timer);
    ShowWins(view.marks);
    view.box.Its<Image>()->sprite = PictureOfBoost(Box().GetActivedBuff());
    List<UIItemData> boosts;
    // Shows what could be drawn for this player now, locked boosts left out, with an amount of 1
    // for each.
    for (int boost : Box().Candidates().Keys()) boosts.push_back({ResourceId(boost), 1});
    ShowRewards(view.boosts, boosts);
    if (MyMain::myGame().IsInTinyGame()) view.confirmText->SetTerm("UI_button_ok");

    BindEvent(view.close, [this] { Close(); });
    BindEvent(view.help, [] { OpenOfBox<MysteryBoxHelpController>("MysteryBoxHelp"); });
    // A second tap hides the tip again.
    BindEvent(view.box, [this] { view.tip->SetActive(!view.tip->IsActive()); });
    BindEvent(view.confirm, [this] {
        Close();
        // The button closes the window everywhere, but counts as accepting the notice just in the
        // decoration part of the game.
        if (MyMain::myGame().IsInDecoration()) ReportNoticeAccepted(RestaurantUtils::FindLevelNewest());
    });
}

// Sent on every close, whichever button caused it, for those who wait for the window to go.
void MysteryBoxActivityDescriptionController::OnCloseWindow(bool) {
    EventDispatcher::Instance().DispatchEvent(EventEnum::WIN_STREAK_DES_UI_HIDE);
}

void MysteryBoxDisabledWarningController::ShowStake() {
    ShowWins(view.scene->Find("Marks"));
    // The text counts the wins still missing: with a mark of 3 and one win it says 2.
    view.text->SetText(LocalizationManager::Instance().GetLocalizedStringWithFormat(
        "&key.UI_winstreak_fail_tip_withoutbuff", Box().GetWinCountToActived()));
}

void MysteryBoxDisabledWarningController::OnAnswered(bool givesUp) {
    ReportDisabledWarningAnswered(givesUp, LevelId());
}

void MysteryBoxGetBuffRewardController::PrivateAwake() {
    LocalizationManager& texts = LocalizationManager::Instance();
    int boost = Box().GetActivedBuff();
    // An id without a config row, such as 0 for an empty box, leaves the name blank in the text.
    const BoostConfig* row = StoreUIModel::GetBoostConfig(boost);
    Text name = row ? texts.GetLocalizedString(row->Name) : Text("");
    GetItem<LocalizeTextMeshUi>("Root/DescriptionText")
        ->SetText(texts.GetLocalizedStringWithFormat("&key.UI_mysterybox_get", name));
    GetItem<Image>("Root/Box/Opened/Icon")->sprite = PictureOfBoost(boost);
    // The button is bound when the opening has played to its end; until then a tap on it does
    // nothing.
    PlayOpening(GetItem<Animator>("Root/Box")).OnComplete(this, [this] {
        BindEvent("Root/ConfirmButton", [this] { Close(); });
    });
}

}  // namespace events::mystery_box
