/*
 * Declares tour stops for the gifts' window and its help: two meet the window at home, at
 * different progress, and one taps through to the help.
 */
#include "game/ui/tour.h"

#include "game/events/beginner_help/cooking_fund_main_controller.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"

namespace events::beginner_help {

TOUR_STOP(BeginnerGifts, CookingFundMainController) {
    tour.Home({.pastLevel = 1033, .meetsIt = true});
    tour.leftBy = {"FundPanel/CloseBtn"};
}

TOUR_STOP(BeginnerGiftsAtTheirEnd, CookingFundMainController) {
    // Stages 1 to 6 are entered as claimed beforehand.
    tour.Home(
        {.pastLevel = 2033,
         .before = [] { GetStorage<StorageGlobal>().BeginnerHelp.ClaimedRewardStages.AddRange({1, 2, 3, 4, 5, 6}); },
         .meetsIt = true});
    tour.leftBy = {"FundPanel/CloseBtn"};
}

TOUR_STOP(BeginnerGiftsHelp, CookingFundHelpController) {
    tour.Home({.pastLevel = 1033});
    // The order matters: FundButton first, HelpBtn second.
    tour.Tap("FundRoot/FundButton");
    tour.Tap("HelpBtn");
}

}  // namespace events::beginner_help
