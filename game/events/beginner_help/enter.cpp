// How a new player's gifts are tied into the rooms below them.
#include "game/events/beginner_help/cooking_fund_main_controller.h"
#include "game/ui/home_buttons.h"
#include "game/ui/popup_manager.h"

namespace events::beginner_help {

void EnterFeature() {
    // canOpen, count and timeLeft ask BeginnerHelp() when they run, so entering the button needs
    // no model yet and the count and time left are read afresh.
    HomeButtons::Enter(HomeButton::BeginnerHelp,
                       {.open = CookingFundMainController::Open,
                        .canOpen = [] { return BeginnerHelp().CheckIfCanOpen(); },
                        .count = [] { return BeginnerHelp().GetCanClaimRewardCount(); },
                        .timeLeft = [] { return BeginnerHelp().GetBeginnerHelpLeftTimeString(); }});
    // The check alone decides whether this stage reports a window; the arrival is ignored.
    PopupManager::Enter(PopupStage::CheckIfCanShowBeginnerHelpPopup, [](const HomeArrival&) {
        return PopResult::WindowIf(BeginnerHelp().CheckIfCanShowBeginnerHelpPopup());
    });
}

}  // namespace events::beginner_help
