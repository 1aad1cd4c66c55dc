/*
 * Walks the tour through the special customers window: its store, the list of bought customers,
 * the help and the reward. Every stop begins with OpenCustomersOnTour, which goes home, taps the
 * button and sets the close button as the way out.
 */
#include "game/ui/tour.h"

#include "game/home/special_customers/special_customer_controller.h"

namespace home {

static void OpenCustomersOnTour(Tour& tour) {
    tour.Home({.pastLevel = 1031, .has = "101,400"});
    tour.Wait(1);
    tour.Tap("SpecialCustomerButton");
    tour.leftBy = {"Root/CloseButton"};
}

static void BuyCustomerOnTour(Tour& tour, int number) {
    // The number picks the row, so 2 taps CustomerStoreItem2/DiamondButton.
    tour.Tap(Format("CustomerStoreItem{0}/DiamondButton", number));
    tour.Tap("ButtonObject/RetryButton");
}

TOUR_STOP(SpecialCustomers, SpecialCustomerController) {
    OpenCustomersOnTour(tour);
    BuyCustomerOnTour(tour, 1);
    tour.Tap("BottomBtn");
    tour.Tap("CustomerStoreItem3");
}

TOUR_STOP(SpecialCustomersMine, SpecialCustomerController) {
    OpenCustomersOnTour(tour);
    BuyCustomerOnTour(tour, 1);
    tour.Tap("BottomBtn");
    BuyCustomerOnTour(tour, 2);
    tour.Tap("BottomBtn");
    tour.Tap("ToggleGroup/MyCustomerGroup");
    tour.Tap("MyCustomerItem2/HeartGroup");
    tour.Tap("MyCustomerItem2");
}

TOUR_STOP(SpecialCustomersNone, SpecialCustomerController) {
    OpenCustomersOnTour(tour);
    tour.Tap("ToggleGroup/MyCustomerGroup");
}

TOUR_STOP(SpecialCustomersHelp, SpecialCustomerHelpController) {
    OpenCustomersOnTour(tour);
    tour.Tap("HelpButton");
    // Replaces the way out that OpenCustomersOnTour has set, so it must come after that call.
    tour.leftBy = {"BottomBtn"};
}

TOUR_STOP(SpecialCustomersWelcome, SpecialCustomerRewardController) {
    OpenCustomersOnTour(tour);
    BuyCustomerOnTour(tour, 2);
    tour.leftBy = {"BottomBtn"};
}

}  // namespace home
