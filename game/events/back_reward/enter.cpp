// How the rewards for returning players are tied into the rooms below them.
#include "game/events/back_reward/return_ui_controller.h"
#include "game/ui/home_buttons.h"
#include "game/ui/popup_manager.h"

namespace events::back_reward {

constexpr int BundleProductType = 18;

static PopResult OpenWhatIsDue(const HomeArrival& arrival) {
    return PopResult::WindowIf(Welcome().TryAutoOpen() ||
                               (arrival.Success && Welcome().TryAutoOpenWhenLevelSuccess(arrival.FromCookingLevel)));
}

void EnterFeature() {
    // Before the daily bonus counts today, and so forgets how long he was away.
    PopupManager::Instance().Tidying.Add(&Welcome(), [] { Welcome().IsActivityOpened(); });
    PopupManager::Enter(PopupStage::CheckAutoOpenBackReward, OpenWhatIsDue);
    HomeButtons::Enter(HomeButton::BackReward, {.open = [] { ReturnUIController::Open(Welcome().GetAutoForceType()); },
                                                .canOpen = [] { return Welcome().IsActivityOpened(); },
                                                .count = [] { return Welcome().CanClaimRewardCount(); },
                                                .timeLeft = [] { return Welcome().GetActivityLeftTimeString(); }});
    ProductKinds::Instance().Enter(BundleProductType,
                                   {.grant = [](const Sale&) { return Welcome().PurchasedSuccessfully(); }});
}

}  // namespace events::back_reward
