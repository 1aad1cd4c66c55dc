/*
 * Shows the missions in three places: a button on the home screen, a calendar window and a pendant
 * on the win window. They read the shared model, and none of them is created while the event is
 * closed. The calendar is drawn as it opens; at midnight and after a claim it is closed and opened
 * anew instead of being updated in place. A claim runs from OnClaim through the model's GetReward
 * to the display of the reward, which is given Open for the way back.
 */
#include "game/events/login_mission/login_mission_windows.h"

#include "engine/ui/pointer.h"
#include "game/config/texts/localization_manager.h"
#include "game/events/login_mission/login_mission_reports.h"
#include "game/events/shared/event_rewards.h"
#include "game/framework/audio_logic_manager.h"
#include "game/home/daily/local_day.h"
#include "game/ui/popup_manager.h"
#include "game/ui/res_util.h"

namespace events::login_mission {

// In seconds: the wait before the lock animation, the wait before the pendant's bar moves, and the
// time its growth takes.
constexpr float UntilTheLockOpens = 0.5f, UntilTheBarGrows = 1.5f, BarGrowsSeconds = 1;

// --- the button ------------------------------------------------------------------------------------------------------

Ref<Node> DailyLoginMissionButtonController::Create(Ref<Node> parent, EActivityType) {
    if (!Missions().IsActivityOpened()) return nullptr;
    // Settles the day before the button is built, since a new date can pay an old reward and so
    // change whether there is news.
    Missions().InitUIModels();
    Ref button =
        CreateFrom<DailyLoginMissionButtonController>(Missions().GetResFolder() + "/DailyLoginMissionButton", parent);
    // The model dispatches this from SetDayState, so the button follows both an unlock and a
    // claim.
    button->RefreshOn(EventEnum::DAILY_LOGIN_MISSION_STATE_CHANGE);
    return button->node;
}

void DailyLoginMissionButtonController::OnTap() { DailyLoginMissionMainController::Open(); }

// --- the calendar ----------------------------------------------------------------------------------------------------

static Text GetDayStateDescription() {
    LocalizationManager& texts = LocalizationManager::Instance();
    // The text gets the wins still missing: with 5 required and 2 counted, that is 3.
    if (Missions().IsLock())
        return texts.GetLocalizedStringWithFormat(
            "&key.UI_dailyloginmisson_desc_target",
            Missions().CurrentRequiredCount() - Missions().CurrentCompleteCount());
    if (Missions().IsUnlock()) return texts.GetLocalizedString("&key.UI_dailyloginmisson_desc_claim");
    return texts.GetLocalizedString(Missions().CurrentDay() == MaxDay ? "&key.UI_dailyloginmisson_desc_finish"
                                                                      : "&key.UI_dailyloginmisson_desc_next");
}

void DailyLoginMissionMainController::Open() {
    if (!Missions().IsActivityOpened()) return;
    UIManager::OpenWindow<DailyLoginMissionMainController>(Missions().GetUIPath() + "/DailyLoginMission");
    ReportOpened();
}

void DailyLoginMissionMainController::PrivateAwake() {
    view.Bind(node);
    BindEvent(view.close, [this] { OnBack(); });
    BindEvent(view.play, &DailyLoginMissionMainController::OnPlay);
    BindEvent(view.claim, &DailyLoginMissionMainController::OnClaim);
    CountDown(Missions(), view.timer);
}

void DailyLoginMissionMainController::OnOpenWindow(const UIWindowData&) {
    // Must come before the drawing below, because it may change the day, its wins and its state.
    Missions().InitUIModels();
    shownDate = CommonUtils::GetZeroTimeStamp();
    view.state->SetText(GetDayStateDescription());
    // A locked day shows close and play, a reward that is due shows claim alone, and a claimed day
    // shows close alone.
    view.close.node->SetActive(!Missions().IsUnlock());
    view.play.node->SetActive(Missions().IsLock());
    view.claim.node->SetActive(Missions().IsUnlock());
    for (int day = 1; day <= MaxDay; ++day) ShowDay(day);
}

// At midnight the wins begin anew, or the next mission does.
void DailyLoginMissionMainController::EverySecond() {
    if (shownDate == CommonUtils::GetZeroTimeStamp()) return;
    // Open checks the event again, so if it has ended by then the window stays closed.
    Close();
    Open();
}

void DailyLoginMissionMainController::ShowDay(int day) {
    enum Look { Past, Today, Coming };
    int today = Missions().CurrentDay();
    // With mission 2 running, day 1 is Past, day 2 Today and day 3 Coming; once claimed, day 2 is
    // Past as well. The number of the look completes the node's name, so day 3 here turns on
    // DailyReceiveCel_Day3/Sate2.
    Look look = day > today ? Coming : day < today || Missions().IsGotten() ? Past : Today;
    Ref<Node> card = view.days->Find(Format("DailyReceiveCel_Day{0}/Sate{1}", day, int(look)));
    card->SetActive(true);
    ShowReward(card->Find("Item"), Missions().GetItemData(day));
    card->Find("DayText")->Get<Label>()->text =
        LocalizationManager::Instance().GetLocalizedStringWithFormat("&key.UI_dailyloginmisson_day", day);
    // A claimed day has already become Past, so only a card whose reward is due goes on to lose
    // its lock.
    if (look != Today || Missions().IsLock()) return;
    if (Missions().UnlockAnimationPlayed) return card->Find("LockIcon")->SetActive(false);
    Start(Unlock(card));
}

Routine DailyLoginMissionMainController::Unlock(Ref<Node> card) {
    // As a local of the coroutine, the lock lives through both waits and goes when the routine
    // ends.
    TouchLock lock(this);
    co_await Seconds(UntilTheLockOpens);
    AudioLogicManager::Instance().PlaySound("sfx_ui_levels_unlocklevels");
    card->Get<Animator>()->Play("Sate2_open");
    co_await Seconds(card->Get<Animator>()->StateSeconds());
    // Set only after the animation has run, so one cut short plays again at the next opening.
    Missions().UnlockAnimationPlayed = true;
    card->Find("LockIcon")->SetActive(false);
}

bool DailyLoginMissionMainController::OnBack() {
    PopupManager::Instance().FinishCurrentStage(true);
    Close();
    return true;
}

void DailyLoginMissionMainController::OnPlay() {
    Close();
    // Without an open home screen, closing the window is all that happens.
    if (Ref home = HomeScreen::Opened()) home->OnBtnNextLevel();
}

void DailyLoginMissionMainController::OnClaim() {
    // Comes back empty when nothing is due, as on a second tap, and then no reward is shown.
    std::optional<UIItemData> reward = Missions().GetReward();
    Close();
    if (reward) ShowAndReturn({{reward->id, reward->count}}, &Open);
}

// --- the pendant -----------------------------------------------------------------------------------------------------

std::optional<WinWidget> DailyLoginMissionScheduleUIController::Create(Ref<Node> parent, LevelCollection&) {
    // A reward reached by this very win is still Unlock, so the pendant appears and can show the
    // bar filling up.
    if (!Missions().IsActivityOpened() || Missions().IsGotten()) return std::nullopt;
    Ref pendant = CreateFrom<DailyLoginMissionScheduleUIController>(
        Missions().GetResFolder() + "/DailyLoginMissionScheduleUI", parent);
    pendant->Start(pendant->ShowWin());
    return pendant->AsWinWidget();
}

Routine DailyLoginMissionScheduleUIController::ShowWin() {
    int wins = Missions().CurrentCompleteCount(), required = Missions().CurrentRequiredCount();
    // Starts one win back, held between 0 and required. With 3 required, 2 wins grow from 1 to 2,
    // while 5 wins start and stay at 3.
    ShowProgress(std::min(required, std::max(0, wins - 1)), required);
    co_await Seconds(UntilTheBarGrows);
    view.animator->Play("Jump");
    GrowTo(std::min(wins, required), required, BarGrowsSeconds);
}

}  // namespace events::login_mission
