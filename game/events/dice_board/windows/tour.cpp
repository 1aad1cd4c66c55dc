/*
 * Registers stops of an automated tour through the dice board's windows. Most stops share one
 * prepared save and reach the board from the home screen, then tap the button that brings up their
 * window; the warning stop goes through a level and its pause menu instead.
 */
#include "game/ui/tour.h"

#include "game/events/dice_board/windows/board_side_windows.h"
#include "game/events/dice_board/windows/food_adventure_main_controller.h"
#include "game/events/shared/level_tour.h"
#include "game/live/activity_type.h"
#include "game/live/event_tour.h"

namespace events::dice_board {

constexpr float UntilTheBoardStands = 4.5f;

// In the third lap, with the first boxes behind him.
static void OpenBoard(Tour& tour, TextView has) {
    // The record is filled in the before step, so the board finds the piece placed and laps 1 and
    // 2 claimed when its button is tapped. Two whole laps plus three points give the position, as
    // it counts on across laps.
    tour.Home({.pastLevel = PastAllEventConditions, .has = has, .before = [] {
                   ListEvent(EActivityType::OPS_EVENT_TYPE_FOOD_ADVENTURE);
                   StorageCookFoodAdventureActivity& record = Board().GetStorageActivityData();
                   record.IsFirstOpenHelp = true;
                   record.IsFree = true;
                   record.Position = 2 * TotalPoints + 3;
                   record.ClaimedLapList.AddRange({1, 2});
               }});
    tour.WaitUntil(HomeScreen::IsCanCliciked);
    tour.Tap("FoodAdventureButton(Clone)");
}

TOUR_STOP(DiceBoard, FoodAdventureMainController) {
    OpenBoard(tour, "6001,24");
    tour.settleSeconds = UntilTheBoardStands;
    tour.leftBy = {"TopGroup/CloseButton"};
}

TOUR_STOP(DiceBoardDie, FoodAdventureRollRandomDiceController) {
    OpenBoard(tour, "6001,24");
    tour.Tap("BottomGroup/PlayButton");
    tour.stays = true;
}

TOUR_STOP(DiceBoardWithoutCoins, FoodAdventureLackEventCoinController) {
    // Same tap as for the die, but with nothing in hand, so the roll ends in the window about
    // lacking coins.
    OpenBoard(tour, "");
    tour.Tap("BottomGroup/PlayButton");
}

TOUR_STOP(DiceBoardBundle, FoodAdventureBundleController) {
    OpenBoard(tour, "");
    tour.Tap("LotteryButton");
}

TOUR_STOP(DiceBoardHelp, FoodAdventureHelpController) {
    OpenBoard(tour, "");
    tour.Tap("HelpButton");
}

TOUR_STOP(DiceBoardWarning, FoodAdventureFailedController) {
    tour.Level(LevelWithEvents, {.before = [] { ListEvent(EActivityType::OPS_EVENT_TYPE_FOOD_ADVENTURE); }});
    Board().OutputCoinNum = 4;
    TapExitInPause(tour);
}

}  // namespace events::dice_board
