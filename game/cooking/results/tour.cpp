/*
 * Each stop below brings the game to the moment at which one result window opens, so that the tour
 * can look at it there. The stops for wins let the robot play a level to its end, those for losses
 * play without setting it, and a few skip the play by writing the result or dispatching an event
 * themselves. Offers of videos are set up before the level starts, so that they stand when the
 * window is built.
 */
#include "game/ui/tour.h"

#include "game/ads/ad_logic_manager.h"
#include "game/ads/offers/tour_videos.h"
#include "game/cooking/level/game_const.h"
#include "game/cooking/level/game_event_dispatcher.h"
#include "game/cooking/level/my_tiny_game.h"
#include "game/cooking/results/loss/level_failed_ui_controller.h"
#include "game/cooking/results/loss/level_retry_controller.h"
#include "game/cooking/results/loss/moreguest_controller.h"
#include "game/cooking/results/win/level_completed_ui_controller.h"
#include "game/cooking/results/win/level_star_progress_bar_controller.h"
#include "game/cooking/results/win/level_win_ui_controller.h"
#include "game/cooking/robot/robot_settings.h"
#include "game/framework/my_main.h"
#include "game/progress/client_mgr.h"
#include "game/ui/ui_manager.h"

namespace cooking {

constexpr float LongestLevelSeconds = 300;

static MyTinyGame& PlayOnTour() { return *MyMain::myGame().GetTinyGame(); }

// The earlier losses are counted after the level has started and before it ends, so that the
// windows at its end find them. With 2 the loop runs twice, with 0 not at all.
static void PlayToTheEnd(Tour& tour, int levelId, int lossesBefore = 0) {
    tour.Level(levelId);
    while (lossesBefore-- > 0) ClientMgr::Instance().RefreshLevelFailedCount(false);
    tour.WaitUntil([] { return PlayOnTour().HasEnded(); }, LongestLevelSeconds);
}

static void WinOnTour(Tour& tour, int levelId) {
    RobotSettings::Instance().StandIn(RobotSettings::Best);
    PlayToTheEnd(tour, levelId);
}

TOUR_STOP(LevelWon, LevelWinUIController) {
    WinOnTour(tour, 1011);
    tour.settleSeconds = 2;
}

TOUR_STOP(LevelWonWithVideo, LevelWinUIController) {
    OfferVideosOnTour();
    WinOnTour(tour, 1032);
    tour.settleSeconds = 2;
    tour.leftBy = {"Button/UpgradeButton"};
}

// An unreached box closes by itself 0.25 + 0.5 = 0.75 seconds after it opens, so the half second
// here has to stay below that.
TOUR_STOP(LevelGiftAhead, LevelStarProgressBarController) {
    WinOnTour(tour, 1012);
    tour.Tap("Button/UpgradeButton");
    tour.settleSeconds = 0.5f;
}

// A reached box bursts at 1 second and gives way to its rewards at 0.25 + 2 = 2.25, so 1.5 falls
// between the two.
TOUR_STOP(LevelGiftReached, LevelStarProgressBarController) {
    WinOnTour(tour, 1013);
    tour.Tap("Button/UpgradeButton");
    tour.settleSeconds = 1.5f;
}

TOUR_STOP(LevelCompleted, LevelCompletedUIController) {
    tour.Level(1013);
    GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GamePause);
    // The result is filled in and ended before Open, because the window takes its amounts from it
    // at once and saves the win. The combo's 24 coins make the coin count go through its combo
    // step too.
    LevelResult& result = PlayOnTour().Level()->LevelResult;
    result.CurrentScore = result.NeedScore;
    result.ComboCoin = 24;
    result.OnGameEnd();
    LevelCompletedUIController::Open(PlayOnTour().Level(), nullptr);
    tour.settleSeconds = 1.8f;
}

// Past the second chance, where there is one.
static void LoseOnTour(Tour& tour, int levelId, int lossesBefore = 0) {
    PlayToTheEnd(tour, levelId, lossesBefore);
    auto isOffered = [] { return bool(UIManager::GetOpenedWindow<MoreguestController>()); };
    // Either window may come first, so both are waited for. Only an offer has to be tapped away
    // before the loss can show.
    tour.WaitUntil([=] { return isOffered() || UIManager::GetOpenedWindow<LevelFailedUIController>(); });
    if (isOffered()) tour.Tap("Moreguest/Title/close");
}

TOUR_STOP(LevelContinueWithGuests, MoreguestController) {
    OfferVideosOnTour();
    tour.Level(1021);
    LevelResult& result = PlayOnTour().Level()->LevelResult;
    // One point short of the goal makes the end that is dispatched next a loss.
    result.CurrentScore = result.NeedScore - 1;
    GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GameEnd);
}

TOUR_STOP(LevelContinue, MoreguestController) {
    OfferVideosOnTour();
    PlayToTheEnd(tour, 1031);
}

TOUR_STOP(LevelLost, LevelFailedUIController) { LoseOnTour(tour, 1031); }

TOUR_STOP(LevelLostWithOffers, LevelFailedUIController) {
    OfferVideosOnTour();
    constexpr int LossesBefore = 2;  // as the video of a boost asks
    LoseOnTour(tour, 2013, LossesBefore);
    tour.leftBy = {"UI_PopBoard_bg/close"};
}

TOUR_STOP(LevelRetry, LevelRetryController) {
    tour.Level(1052);
    GameEventDispatcher::Instance().Dispatch(GameEventConst::C_GamePause);
    UIManager::OpenWindow<LevelRetryController>(LevelRetryController::Path)->Init(PlayOnTour().Level());
    tour.leftBy = {"ROOT/CloseButton"};
}

}  // namespace cooking
