/*
 * Leads a tour to the challenge's windows, one stop for each, by the taps and waits that bring a
 * player there. The stops share three steps that build on each other: home with the event listed,
 * then the challenge's map, then a level being played. Each stop picks the number of levels won
 * that its window needs.
 */
#include "game/events/no_die/challenge_results.h"
#include "game/events/no_die/map/challenge_lives.h"
#include "game/events/no_die/map/challenge_notices.h"
#include "game/events/no_die/map/challenge_start.h"
#include "game/events/no_die/no_die_challenge_energy_model.h"
#include "game/events/shared/level_tour.h"
#include "game/live/activity_type.h"

namespace events::no_die {

// The event is listed before levels are finished in it, and the lives are set last, so each stop
// begins with two of them whatever an earlier one spent. wonLevels is captured by value because
// the step may run after this function has returned.
static void GoHomeInChallenge(Tour& tour, int wonLevels) {
    tour.Home({.pastLevel = PastAllEventConditions, .has = "1,2#3,1", .before = [wonLevels] {
                   ListEvent(EActivityType::OPS_EVENT_TYPE_NO_DIE_CHALLENGE);
                   Challenge().FinishLevel(wonLevels);
                   ChallengeLives().SetEnergy(2);
               }});
}

static void GoToMeadow(Tour& tour, int wonLevels, bool offersLevel = false) {
    GoHomeInChallenge(tour, wonLevels);
    EnterChallengeMap(offersLevel);
    tour.Find("NoDieChallengeMainUI(Clone)");
}

// IsInTinyGame is asked before GetTinyGame, so the pause is only looked at once there is a level.
static void PlayInChallenge(Tour& tour) {
    GoToMeadow(tour, 7, true);
    tour.Tap("Root/PlayButton");
    tour.WaitUntil([] { return MyMain::myGame().IsInTinyGame() && !MyMain::myGame().GetTinyGame()->IsPause; });
}

TOUR_STOP(EggTrail, NoDieChallengeWorldController) {
    GoToMeadow(tour, 6);
    tour.leftBy = {"NoDieChallengeMainUI(Clone)/Back"};
}

TOUR_STOP(EggTrailAtStart, NoDieChallengeMainUIController) {
    GoToMeadow(tour, 0);
    tour.leftBy = {"NoDieChallengeMainUI(Clone)/Back"};
}

TOUR_STOP(EggTrailNotice, NoDieChallengeNoticeController) {
    GoHomeInChallenge(tour, 0);
    NoDieChallengeNoticeController::Open(false);
}

TOUR_STOP(EggTrailHelp, NoDieChallengeHelpController) {
    GoToMeadow(tour, 0);
    tour.Tap("NoDieChallengeMainUI(Clone)/Help");
}

TOUR_STOP(EggTrailLives, NoDieChallengeBuyEnergyController) {
    GoToMeadow(tour, 0);
    tour.Tap("TopEnergyBT");
}

TOUR_STOP(EggTrailEgg, NoDieChallengeRewardController) {
    GoToMeadow(tour, 5);
    tour.Tap("Award1");
    tour.settleSeconds = 2;
}

// Nothing is tapped here: with fifteen levels won, entering the map is the whole way.
TOUR_STOP(EggTrailOver, NoDieChallengeOverController) { GoToMeadow(tour, 15); }

TOUR_STOP(EggTrailLevel, NoDieChallengeStartUIController) { GoToMeadow(tour, 7, true); }

TOUR_STOP(EggTrailWon, NoDieChallengeLevelCompletedUIController) {
    PlayInChallenge(tour);
    WinAtOnce();
    tour.settleSeconds = 1.6f;
}

// The level isn't really lost, so the pause is dispatched by hand before the window opens over it.
TOUR_STOP(EggTrailLost, NoDieChallengeLevelFailedUIController) {
    PlayInChallenge(tour);
    GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GamePause);
    NoDieChallengeLevelFailedUIController::Open(LevelOnTour());
}

TOUR_STOP(EggTrailQuit, NoDieChallengeQuitController) {
    PlayInChallenge(tour);
    TapExitInPause(tour);
}

// One tap further than EggTrailQuit, from the same exit in the pause.
TOUR_STOP(EggTrailExit, NoDieChallengeExitController) {
    PlayInChallenge(tour);
    TapExitInPause(tour);
    tour.Tap("BottomGroup/ExitButton");
}

}  // namespace events::no_die
