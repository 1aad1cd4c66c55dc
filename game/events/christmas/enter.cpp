// How the Christmas tasks and the Christmas gift are tied into the rooms below them.
#include "game/events/christmas/christmas_gift_controller.h"
#include "game/events/christmas/christmas_main_controller.h"
#include "game/events/christmas/christmas_notices.h"
#include "game/home/picker/festival_sales.h"
#include "game/home/screen/event_buttons.h"
#include "game/live/activity_type.h"

namespace events::christmas {

constexpr int GiftProductType = 16;

// Manual mode begins only when this call itself brought something up, not when the main window was
// there before.
static PopResult OpenWhatIsDue(const HomeArrival&) {
    bool isAnnounced = Christmas().TryAutoOpenMain();
    if (isAnnounced) PopupManager::Instance().StartManualMode();
    // The step counts as a window in two cases: the attempt above succeeded, or the main window is
    // open already.
    return PopResult::WindowIf(isAnnounced || OpenedWindow<ChristmasMainController>());
}

// Both kinds share one model, one button and the same pop-up steps. A further kind need only join
// this list.
static void EnterTasks() {
    List<EActivityType> kinds{EActivityType::OPS_EVENT_TYPE_XMAS2021, EActivityType::OPS_EVENT_TYPE_XMAS2022};
    // The lambda is needed because Open takes a parameter: its default value is lost when the
    // function is passed by pointer.
    ActivityModel::Enter<ChristmasActivityModel>(kinds, [] { ChristmasMainController::Open(); });
    EventButtons::Enter({.kinds = kinds, .create = ChristmasButtonController::Create});
    PopupManager::Enter(PopupStage::CheckChristmas2021, OpenWhatIsDue);
    PopupManager::Enter(PopupStage::CheckAutoClaimChristmasRewards,
                        [](const HomeArrival&) { return PopResult::WindowIf(Christmas().TryAutoClaim()); });
    // Sales take one kind at a time. isOpen is a function, so it answers with the state at the
    // moment of asking, not that of this registration.
    for (EActivityType kind : kinds)
        FestivalSales::Enter(kind, {.isOpen = [] { return Christmas().IsActivityOpened(); }});
}

static void EnterGift() {
    constexpr EActivityType Kind = EActivityType::OPS_EVENT_TYPE_CHRISTMAS_BUNDLE;
    ActivityModel::Enter<ChristmasGiftActivityModel>({Kind}, [] { ChristmasGiftController::Open(); });
    EventButtons::Enter({.kinds = {Kind}, .create = ChristmasGiftButtonController::Create});
    // Purchases of kind 16 are handed to the gift's model. The note is wrapped in a lambda that
    // drops the shop row, since NoteOfPurchase takes no argument.
    ProductKinds::Instance().Enter(
        GiftProductType, {.grant = ChristmasGiftActivityModel::PurchasedSuccessfully,
                          .note = [](const TableShop&) { return ChristmasGiftActivityModel::NoteOfPurchase(); },
                          .hasOwnDisplay = true});
}

void EnterFeature() {
    EnterTasks();
    EnterGift();
}

}  // namespace events::christmas
