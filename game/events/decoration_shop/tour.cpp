/*
 * Leads a tour to the shop's two windows. Both stops begin with OpenShop, which lists the event,
 * gives one theme away and enters by the button; one then selects the second theme, the other
 * opens the preview of the first.
 */
#include "game/ui/tour.h"

#include "game/deco/deco_manager.h"
#include "game/events/decoration_shop/decoration_shop_windows.h"
#include "game/events/shared/town_prizes.h"
#include "game/live/activity_type.h"
#include "game/live/event_tour.h"

namespace events::decoration_shop {

// The last of its themes is his already.
static void OpenShop(Tour& tour) {
    tour.Home({.pastLevel = PastAllEventConditions, .before = [] {
                   ListEvent(EActivityType::OPS_EVENT_TYPE_DECORATION_SHOP, HourMs, 2 * DayMs);
                   // Counts today's opening as done, so the window comes from the tap and not by
                   // itself.
                   Shop().GetStorageActivityData().AutoOpenDay = ActivityEntity::Today();
               }});
    DecoManager::Current()->RewardAreaTheme(2, 3);
    tour.WaitUntil(HomeScreen::IsCanCliciked);
    tour.Tap("DecorationShopButton(Clone)");
}

TOUR_STOP(DecorationShop, DecorationShopController) {
    OpenShop(tour);
    tour.Tap("MainGroup/Item2");
    tour.leftBy = {"DecorationShop(Clone)/Root/CloseButton"};
}

TOUR_STOP(DecorationShopPreview, DecorationShopPreviewController) {
    OpenShop(tour);
    tour.Tap("Item1/SearchButton");
}

}  // namespace events::decoration_shop
