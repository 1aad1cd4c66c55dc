/*
 * Drives the game to the puzzle's screens, so that a tour can stop at them. TourToPuzzle enters a
 * level by way of the lobby and returns once the HUD is found and the transition is over. Each
 * stop starts from it, directly or through TourToLoss, and then taps or plays on until its window
 * is due.
 */
#include "game/second_game/services/brenvik_item.h"
#include "game/second_game/tour_ways.h"
#include "game/second_game/windows/buy_prop_notice.h"
#include "game/sorting_puzzle/display/tessart_hud.h"
#include "game/sorting_puzzle/robot/puzzle_robot.h"
#include "game/sorting_puzzle/state_tessart.h"
#include "game/sorting_puzzle/windows/obstacle_intro.h"
#include "game/sorting_puzzle/windows/tessart_fail_controller.h"
#include "game/sorting_puzzle/windows/tessart_pause_controller.h"
#include "game/sorting_puzzle/windows/tessart_revive_controller.h"
#include "game/sorting_puzzle/windows/tessart_win_controller.h"

namespace sorting_puzzle {

static Ref<GameController> TourToPuzzle(Tour& tour, int level) {
    TourToLobby(tour, level);
    BrenvikEntryModel::EnterLevel(level);
    tour.Find("TessartHud");
    // Waits for the transition as well as the HUD, so that no later tap falls while it still
    // shows.
    tour.WaitUntil([] { return !BrenvikTransition::IsShowing(); });
    return StateTessart::Controller();
}

// On a belt of one place, and without a booster to widen it.
static void TourToLoss(Tour& tour) {
    Ref<GameController> ctrl = TourToPuzzle(tour, 5);
    // Goes on until Consume refuses, which leaves no such booster in stock.
    while (TessartBoosters::Consume(BoosterKind::BeltCapacity)) {
    }
    BoardRuntime& board = *ctrl->Runtime();
    board.BeltCapacity = 1;
    // The flag is written for each bay, so this also closes those without cells.
    for (BayRuntime& bay : board.Bays) bay.Open = !bay.Cells.empty();
    // A run of 1 is chosen to match the belt's single place.
    auto mixed = std::ranges::find_if(board.Bays, [&](const BayRuntime& bay) { return board.RunLength(bay) == 1; });
    board.TapBay(mixed->Id);
}

TOUR_STOP(Puzzle, TessartHud) {
    TourToPuzzle(tour, 5);
    tour.stays = true;
}

TOUR_STOP(PuzzleObstacle, TessartObstacleIntro) {
    TourToPuzzle(tour, 17);
    tour.leftBy = {"CenterBtn"};
}

TOUR_STOP(PuzzlePause, TessartPauseController) {
    TourToPuzzle(tour, 5);
    tour.Tap("Boosters/Setting");
}

TOUR_STOP(PuzzleQuit, TessartPauseController) {
    TourToPuzzle(tour, 5);
    tour.Tap("Boosters/Setting");
    tour.Tap("Pause/Button/ExitButton");
}

TOUR_STOP(PuzzleOrderSlot, BrenvikBuyPropNoticeController) {
    TourToPuzzle(tour, 5);
    tour.Tap("Order2/Bubble");
}

TOUR_STOP(PuzzleRevive, TessartReviveController) { TourToLoss(tour); }

TOUR_STOP(PuzzleFail, TessartFailController) {
    TourToLoss(tour);
    // The loss leads to the revive window first, where PuzzleRevive stops; the two taps go on from
    // there.
    tour.Tap("Moreguest/Title/close");
    tour.Tap("ButtonObject/RetryButton");
}

TOUR_STOP(PuzzleWin, TessartWinController) {
    // The robot plays level 3 by itself; the stop only waits for its end.
    Ref<PuzzleRobot> robot = PuzzleRobot::StandIn(TourToPuzzle(tour, 3));
    tour.WaitUntil([robot] { return robot->HasEnded(); }, 90);
}

}  // namespace sorting_puzzle
