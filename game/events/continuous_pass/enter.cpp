// How the continuous pass is tied into the rooms below it.
#include "game/cooking/level/in_level_events.h"
#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/level_hooks.h"
#include "game/events/continuous_pass/level_windows.h"
#include "game/home/screen/event_buttons.h"
#include "game/live/activity_type.h"
#include "game/progress/client_mgr.h"

namespace events::continuous_pass {

// Connects the pass to the rest of the game. EnterFeature registers its button, main window, two
// checks on arriving home, an in-level handler and two level hooks. A stage then runs in a circle:
// the hooks tell the model that a level was entered or won, the handler opens the window for its
// outcome, and leaving that window sets a flag in ClientMgr. The arrival check takes the flag and
// reopens the mountain.
class ClimbInLevel : public ContinuousPassInLevel {
    bool IsActivityOpened() const override { return Climb().IsActivityOpened(); }
    bool IsActivityMap(int mapId) const override { return Climb().IsActivityMap(mapId); }
    int GetCurIndex(bool isInGame) const override { return Climb().GetCurIndex(isInGame); }
    void OpenSuccessWindow(LevelCollection& level) override {
        OpenOfClimb<ContinuousPassSuccessController>("UIContinuousEmigratedSuccess", Ref(&level));
    }
    void OpenNoticeWindow(LevelCollection& level) override {
        // Another try is sold just while winning it still leads on. After the event's end that
        // holds for index 4, the last stage, since 4 + 1 reaches PassLevels; a player at index 2
        // gets the failed window at once.
        if (!Climb().IsWinOfUse()) return OpenFailedWindow(level);
        OpenOfClimb<ContinuousPassNoticeController>("UIContinuousEmigratedNotice", Ref(&level));
    }
    void OpenFailedWindow(LevelCollection& level) override {
        OpenOfClimb<ContinuousPassFailedController>("UIContinuousEmigratedFailed", Ref(&level));
    }
};

static PopResult AnnounceOnceADay(const HomeArrival&) {
    if (!Climb().AutoOpenDailyNotice()) return PopResult::False;
    ContinuousPassDailyNoticeController::Open();
    return PopResult::Window;
}

// Also who has left the game at the top: when the event is over he has no other way to his reward.
static PopResult ComeBackFromAStage(const HomeArrival&) {
    // The exchange clears the flag whatever is decided next, so one return from a stage opens the
    // mountain at most once.
    bool isBack = std::exchange(ClientMgr::Instance().AutoOpenContinuousPassMainUI, false);
    if (!(isBack && Climb().CanGoOn()) && !Climb().IsRewardDue()) return PopResult::False;
    ContinuousPassMainController::Open();
    return PopResult::Window;
}

void EnterFeature() {
    List kinds{EActivityType::OPS_EVENT_TYPE_CONTINUOUS_PASS};
    ActivityModel::Enter<ContinuousPassModel>(kinds, &ContinuousPassMainController::Open);
    EventButtons::Enter({.kinds = kinds, .create = ContinuousPassButtonController::Create});
    PopupManager::Enter(PopupStage::CheckAutoOpenContinuousPassNotice, AnnounceOnceADay);
    PopupManager::Enter(PopupStage::CheckAutoOpenContinuousPassMainUI, ComeBackFromAStage);

    // One object serves the handler and both hooks, which also take it as their owner, so it has
    // to outlive them all.
    ClimbInLevel* inLevel = new ClimbInLevel;
    KeepForTheRun(inLevel);
    InLevelEvents::Instance().ContinuousPass.Enter(inLevel);
    LevelHooks::Instance().Gathered.Add(inLevel, [](LevelCollection& level) { Climb().EnterGame(level.MapId); });
    LevelHooks::Instance().Won.Add(inLevel, [](LevelCollection& level) { Climb().Win(level.MapId); });
}

}  // namespace events::continuous_pass
