/*
 * Brings up each candy window for the tour. The three stops at home share OpenPatch(), which
 * prepares the candy, waits until the home screen takes taps and goes in through the button. The
 * warning is opened from inside a level instead.
 */
#include "game/ui/tour.h"

#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/my_tiny_game.h"
#include "game/events/candy/candy_in_level.h"
#include "game/events/candy/candy_windows.h"
#include "game/framework/my_main.h"
#include "game/live/event_tour.h"

namespace events::candy {

// Two boxes are claimed, and the third waits.
static void HaveCandy() {
    ListEvent(HalloweenCandyInLevel::ActivityType);
    // Nine above what the third box needs, so that one can be opened. The two claims below work
    // only if their boxes need no more than this.
    Candy().AddScoreCount(HalloweenCandyModel::Stage(3).NeedCandy + 9);
    Candy().ClaimStageReward(1);
    Candy().ClaimStageReward(2);
    // Otherwise the first-opening scene would block touches for five seconds and end with the
    // rules on top of the patch.
    Candy().GetStorageActivityData().OpenedWindow = true;
}

static void OpenPatch(Tour& tour) {
    tour.Home({.pastLevel = PastAllEventConditions, .before = HaveCandy});
    tour.WaitUntil(HomeScreen::IsCanCliciked);
    tour.Tap("HalloweenCandyButton(Clone)");
}

TOUR_STOP(Candy, HalloweenCandyCollectMainController) {
    OpenPatch(tour);
    tour.leftBy = {"Root/CloseButton"};
}

TOUR_STOP(CandyHelp, HalloweenCandyHelpController) {
    OpenPatch(tour);
    tour.Tap("HelpButton");
}

TOUR_STOP(CandyBox, HalloweenCandyRewardController) {
    OpenPatch(tour);
    tour.Tap("Stage3/UseCandyButton");
}

TOUR_STOP(CandyWarning, HalloweenCandyDiscontinueWarningController) {
    tour.Level(2031, {.before = HaveCandy});
    LevelCollection& level = *MyMain::myGame().GetTinyGame()->Level();
    level.LevelResult.CurrentActivityCount[NameOf(HalloweenCandyInLevel::ActivityType)] = 9;
    InLevelEvents::Instance().HalloweenCandy.IfOpen()->OpenWarning({&level, {}, {}, "quit"});
}

}  // namespace events::candy
