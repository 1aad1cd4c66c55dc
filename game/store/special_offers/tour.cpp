/*
 * Stages three tour stops for the special offers. The first two feed SaleModel a made-up server
 * answer and reach the offer by tapping the entry button, so parsing, button and window all take
 * part. The third opens the reward window directly.
 */
#include "game/ui/tour.h"

#include "engine/base/calendar.h"
#include "game/net/api_manager.h"
#include "game/net/messages/bundle_activity.h"
#include "game/store/special_offers/offer_windows.h"
#include "game/store/special_offers/sale_model.h"

namespace store {

// RewardItemList and RewardItemCountList run in parallel: in sale 1, item 201 goes with 3000. The
// text breaks off inside uiconfig, so it isn't valid JSON until OpenOfferOf adds the tail.
constexpr const char* OfferOnTour = R"({"config": {"config": [
    {"Id": 1, "ShopItemId": 3101, "MaxBuyCount": 1, "Discount": 70, "CurPrice": "$3.99",
     "RewardItemList": [101, 201, 3, 2, 302], "RewardItemCountList": [160, 3000, 3, 3, 3600]},
    {"Id": 2, "ShopItemId": 3102, "MaxBuyCount": 1, "Discount": 75, "CurPrice": "$9.99",
     "RewardItemList": [101, 201, 3, 2, 302, 10, 7], "RewardItemCountList": [480, 9000, 8, 8, 21600, 5, 3]}]},
  "uiconfig": {"Name": "UI_sale_flash", "MainUIButton": "Common/HolidaySaleButton", "Atlas": "UIStoreAtlas",
    "Icons": [{"ItemId": 101, "RewardItemPic": "gems_5"}, {"ItemId": 201, "RewardItemPic": "coin"},
      {"ItemId": 3, "RewardItemPic": "rocket"}, {"ItemId": 2, "RewardItemPic": "money_bag"},
      {"ItemId": 302, "RewardItemPic": "endless_lives"}, {"ItemId": 10, "RewardItemPic": "magic_wand"},
      {"ItemId": 7, "RewardItemPic": "birthday_cake"}], )";

static void OpenOfferOf(Tour& tour, int sales) {
    tour.Home({.pastLevel = 1053});
    BundleResActivity bundle;
    bundle.bundleId = "tour";
    bundle.endTime = APIManager::Instance().GetServerTime() + 2 * HourMs;
    // One number sets both fields, so they agree: 2 gives an ItemCount of 2 and the window
    // Common/SpecialOffer2.
    bundle.config = OfferOnTour + Format(R"("ItemCount": {0}, "ShowUI": "Common/SpecialOffer{0}"}}}})", sales);
    SGetNewResBundles list;
    list.bundleActivities.push_back(bundle);
    SaleModel::Instance().ResetUserGroup();
    SaleModel::Instance().ParseActivityServerData(list);
    tour.Wait(0.5f);
    tour.Tap("__HolidaySaleButton");
}

TOUR_STOP(SpecialOfferSingle, SpecialOffer1Controller) { OpenOfferOf(tour, 1); }

TOUR_STOP(SpecialOfferPair, SpecialOffer2Controller) { OpenOfferOf(tour, 2); }

TOUR_STOP(SpecialOfferBought, SaleRewardController) {
    tour.Home({.pastLevel = 1053});
    // The same five rewards as sale 1 in OfferOnTour, written as pairs of item and count.
    SaleRewardController::Open(RewardSetOf("101,160;201,3000;3,3;2,3;302,3600"), RewardSource::Other);
}

}  // namespace store
