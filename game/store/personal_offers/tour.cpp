/*
 * Stops of a tour through the personal offers, each tied to the window it shows. A stop first
 * brings up the home screen past a given level. Then it opens the window itself, taps its way
 * there, or passes meetsIt and makes no opening call of its own.
 */
#include "game/ui/tour.h"

#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/store/personal_offers/lucky_bundle_controller.h"
#include "game/store/personal_offers/lucky_bundle_model.h"
#include "game/store/personal_offers/remove_ad_controller.h"
#include "game/store/personal_offers/special_sale_model.h"
#include "game/store/personal_offers/starter_windows.h"

namespace store {

constexpr int PastPersonalOffers = 5013;

TOUR_STOP(OfferStarterPacks, BeginnerBundleController) {
    tour.Home({.pastLevel = PastPersonalOffers, .meetsIt = true});
}

TOUR_STOP(OfferStarterPackBought, BeginnerBundleController) {
    tour.Home({.pastLevel = PastPersonalOffers,
               .before = [] { GetStorage<StorageGlobal>().StarterPack.PurchasedShopIds.Add(201); },
               .meetsIt = true});
}

TOUR_STOP(OfferSpecialSale, SpecialSaleController) {
    tour.Home({.pastLevel = 1053});
    // Sets the start to now. Without time left the countdown would close the window after a
    // second.
    SpecialSaleModel::Instance().ChangeMode(SpecialSaleMode::Show);
    // The group is given outright, as this stop doesn't go through the popup check that would
    // choose one.
    SpecialSaleController::Open_Debug(1);
}

static void OpenLuckyBundle(Tour& tour, int id) {
    tour.Home({.pastLevel = 1053});
    // The id has to be set before the call below, which takes no argument.
    LuckyBundleModel::Instance().DebugLuckyBundleId = id;
    LuckyBundleModel::Instance().Debug_OpenLuckyBundle();
}

TOUR_STOP(OfferLucky, LuckyBundleController) {
    OpenLuckyBundle(tour, 2);
    tour.leftBy = {"Root/Close", "Root/Close"};
}

TOUR_STOP(OfferLuckyGivingUp, LuckyBundleController) {
    OpenLuckyBundle(tour, 1);
    tour.Tap("Root/Close");
}

TOUR_STOP(OfferNoAds, RemoveAdController) {
    tour.Home({.pastLevel = 2013});
    // Goes through the home screen's button, so the way to the window is shown as well.
    tour.Tap("UIRemoveAdsButton");
}

TOUR_STOP(OfferNoAdsBought, RemoveAdNoticeController) {
    tour.Home({.pastLevel = 1053});
    // Opened directly, so no purchase is needed to see it.
    RemoveAdNoticeController::Open();
}

}  // namespace store
