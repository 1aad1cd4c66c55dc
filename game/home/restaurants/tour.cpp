/*
 * Registers four stops of a tour, each of which goes home first and then brings up one restaurant
 * window. Where `leftBy` is set, it gives the path of a button in that window.
 */
#include "game/ui/tour.h"

#include "game/home/restaurants/new_restaurant_controller.h"
#include "game/home/restaurants/qv_restaurant_windows.h"
#include "game/progress/cooking_data_utils.h"

namespace home {

TOUR_STOP(RestaurantList, QvRestaurantListController) {
    tour.Home({.pastLevel = 2011});
    QvRestaurantListController::Open();
    tour.leftBy = {"Root/Close"};
}

TOUR_STOP(RestaurantDownloaded, QvRestaurantDownloadController) {
    tour.Home();
    // Open alone would show the window without a download, so Init follows with the map's id.
    QvRestaurantDownloadController::Open()->Init(2);
}

TOUR_STOP(RestaurantLocked, UnlockFullKeyController) {
    tour.Home();
    CookingDataUtils::TryShowUnlockQVMap(2);
    tour.leftBy = {"Unlock/Button"};
}

TOUR_STOP(RestaurantUnlocked, NewRestaurantController) {
    tour.Home({.pastLevel = 1153, .has = "501,15"});
    NewRestaurantController::Open(2);
    tour.leftBy = {"Button/Button"};
}

}  // namespace home
