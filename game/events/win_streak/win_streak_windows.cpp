/*
 * Opens the win streak's windows and fills them from the activity that Streak() gives. Each window
 * is opened through OpenOfStreak, and ShowMarks and ShowPrizes draw the progress and the boosts
 * for whichever window asks. The notice depends on TakeNotice, while the choice between the two
 * warnings depends on whether boosts are active at that moment. Accepting the notice and answering
 * a warning are both reported.
 */
#include "game/events/win_streak/win_streak_windows.h"

#include "game/config/texts/localization_manager.h"
#include "game/core/events/event_dispatcher.h"
#include "game/events/shared/event_rewards.h"
#include "game/events/win_streak/win_streak_reports.h"
#include "game/framework/my_main.h"
#include "game/progress/client_mgr.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/start/restaurant_utils.h"

namespace events::win_streak {

// The name is completed with the activity's own resource folder, so callers pass only the last
// part of the path.
template <class Window>
static void OpenOfStreak(TextView name, const UIWindowData& data = {}) {
    UIManager::OpenWindow<Window>(Format("{0}/{1}", Streak().GetResFolder(), name), data);
}

static void ShowPrizes(Ref<Node> row) {
    List<UIItemData> boosts;
    // Each boost is shown with an amount of 1.
    for (BoostTypeEnum boost : WinStreakActivityModel::Prizes()) boosts.push_back({boost, 1});
    ShowRewards(row, boosts);
}

// Fills a <win_streak.marks>.
static void ShowMarks(Ref<Node> marks) {
    int64_t wins = Streak().GetWinLevelContinuousAmount();
    // Stops at the first number without a node, so the marks must be named from Level_1 upwards
    // without a gap.
    for (int k = 0; Ref<Node> mark = marks->Find(Format("Level_{0}", k + 1)); ++k) {
        // The layout may hold more marks than the streak uses; those past the maximum are hidden.
        mark->SetActive(k < Streak().MAX_LEVEL_MARK);
        // The index runs one behind the node's number. With 2 wins, Level_1 and Level_2 are won,
        // Level_3 is current with the flag, and Level_4 onwards is locked.
        mark->Find("LevelCurrentState")->SetActive(k == wins);
        mark->Find("ChiefFlagGroup")->SetActive(k == wins);
        mark->Find("LevelWinState")->SetActive(k < wins);
        mark->Find("LevelLockState")->SetActive(k > wins);
    }
    // The flag reaches the prize when the wins reach the limit, and stays there if they go beyond
    // it.
    marks->Find("RewardUltraCooker/ChiefFlagGroup")->SetActive(wins >= Streak().GetLevelCountLimitWithReward());
    ShowPrizes(marks->Find("RewardUltraCooker/Prizes"));
}

// --- the announcement ------------------------------------------------------------------------------------------------

bool WinStreakNoticeController::CheckActivityNoticePop() {
    // Asked first, so that a refusal neither opens the window nor reports a promotion.
    if (!Streak().TakeNotice()) return false;
    OpenOfStreak<WinStreakNoticeController>("WinStreakNotice");
    ReportPromotion(true);
    return true;
}

void WinStreakNoticeController::PrivateAwake() {
    EventNoticeWindow::PrivateAwake();
    ShowPrizes(FindObj("Root/Scene/Prizes"));
}

void WinStreakNoticeController::OnPlay() {
    // Without a restaurant model there is no newest level to look up, and -1 is reported in its
    // place.
    ReportNoticeAccepted(ClientMgr::Instance().RestaurantModelManager ? RestaurantUtils::FindLevelNewest() : -1);
}

// --- the description -------------------------------------------------------------------------------------------------

void WinStreakActivityDescriptionController::Open() {
    OpenOfStreak<WinStreakActivityDescriptionController>("WinStreakActivityDescription");
}

void WinStreakActivityDescriptionController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, [this] { Close(); });
    BindEvent(view.play, [this] {
        Close();
        // During a level the button merely closes the window, which is why its caption is changed
        // to an OK below.
        if (!MyMain::myGame().IsInTinyGame()) CookingDataUtils::OpenCookingStart(-1);
    });
    if (MyMain::myGame().IsInTinyGame()) view.playText->SetTerm("UI_button_ok");
    view.rule->SetText(LocalizationManager::Instance().GetLocalizedStringWithFormat(
        "UI_winstreak_rule", ToText(Streak().GetLevelCountLimitWithReward())));
    ShowMarks(view.marks);
    CountDown(Streak(), view.timer);
}

void WinStreakActivityDescriptionController::OnCloseWindow(bool) {
    EventDispatcher::Instance().DispatchEvent(EventEnum::WIN_STREAK_DES_UI_HIDE);
}

// --- the warnings ----------------------------------------------------------------------------------------------------

void OpenStreakWarning(const FailWarning& warning) {
    // No active boost means that wins are still missing, so that warning shows the marks; the
    // other shows the prizes at stake.
    if (Streak().GetActivedBuffs().empty())
        OpenOfStreak<WinStreakDisabledWarningController>("WinStreakDisabledWarning", warning);
    else
        OpenOfStreak<WinStreakEnabledWarningController>("WinStreakEnabledWarning", warning);
}

void WinStreakDisabledWarningController::ShowStake() {
    ShowMarks(view.scene->Find("LevelGroup"));
    // The wins still needed for the reward: with a limit of 5 and 3 wins, the text is given 2.
    int64_t missing = int64_t(Streak().GetLevelCountLimitWithReward()) - Streak().GetWinLevelContinuousAmount();
    view.text->SetText(LocalizationManager::Instance().GetLocalizedStringWithFormat(
        "&key.UI_winstreak_fail_tip_withoutbuff", ToText(missing)));
}

// The last argument tells the report which warning was answered: false here, true for the one with
// active boosts.
void WinStreakDisabledWarningController::OnAnswered(bool givesUp) { ReportWarningAnswered(givesUp, LevelId(), false); }

void WinStreakEnabledWarningController::ShowStake() { ShowPrizes(view.scene->Find("Prizes")); }

void WinStreakEnabledWarningController::OnAnswered(bool givesUp) { ReportWarningAnswered(givesUp, LevelId(), true); }

}  // namespace events::win_streak
