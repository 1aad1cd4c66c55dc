// How the login missions are tied into the rooms below them.
#include "game/cooking/level/in_level_events.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/level_hooks.h"
#include "game/events/login_mission/login_mission_windows.h"
#include "game/home/screen/event_buttons.h"
#include "game/live/activity_type.h"

namespace events::login_mission {

constexpr EActivityType Kind = EActivityType::OPS_EVENT_TYPE_DAILY_LOGIN_MISSION;

static void CountWin(LevelCollection& level) {
    if (level.ActivityType == EActivityType::OPS_EVENT_TYPE_SUMMER_DAY) return;
    if (!InLevelEvents::Instance().ContinuousPassOf(level.MapId)) Missions().UpdateWinCount(1, false);
}

static bool TryAutoOpenMain() {
    // The try is marked before the event is checked, so a first call while the event is closed
    // uses it up too, and later calls return false.
    if (std::exchange(Missions().IsAlreadyTryToOpen, true) || !Missions().IsActivityOpened()) return false;
    DailyLoginMissionMainController::Open();
    return true;
}

static PopResult ShowReachedMission(const HomeArrival& arrival) {
    // A login or an arrival without success is passed over, and so is a mission whose reward isn't
    // waiting to be claimed.
    if (arrival.FromLogin || !arrival.Success || !Missions().IsActivityOpened() || !Missions().IsUnlock())
        return PopResult::False;
    return PlayButtonStage({
        .kind = Kind,
        .playAnimation = [](Ref<Node> button,
                            Function<void()> ended) { button->Get<EventButton>()->PlayAnimation(ended); },
        .tryOpenMain = TryAutoOpenMain,
    });
}

// Ties the model, the home button, the popup stage, the pendant and the win hook together; the
// first, second and fourth are entered under the same Kind.
void EnterFeature() {
    ActivityModel::Enter<DailyLoginMissionModel>({Kind}, &DailyLoginMissionMainController::Open);
    EventButtons::Enter({.kinds = {Kind}, .create = DailyLoginMissionButtonController::Create});
    PopupManager::Enter(PopupStage::CheckDailyLoginMission, ShowReachedMission);
    WinEntries::Instance().Pendants[Kind] = DailyLoginMissionScheduleUIController::Create;
    // The pendant takes the newest win as already counted here, and starts its bar one win lower.
    LevelHooks::Instance().WinCounted.Add(&LevelHooks::Instance(), [](LevelCollection& level) { CountWin(level); });
}

}  // namespace events::login_mission
