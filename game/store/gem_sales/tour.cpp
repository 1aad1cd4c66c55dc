/*
 * Prepares the game states in which the gem sale windows, the prize wheel and the new chef notices
 * can be visited, one tour stop for each. The sale stops start from RunSales, which brings a
 * paying player home, feeds the sale model a made-up server answer and returns the row of the
 * wanted kind. A stop then opens its window directly or taps its way there through the shop. The
 * new chef stops skip all that and let their own model choose the notice.
 */
#include "game/ui/tour.h"

#include "engine/base/calendar.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/net/api_manager.h"
#include "game/net/messages/shop.h"
#include "game/save/storage_common.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "game/store/gem_sales/new_chef_model.h"
#include "game/store/gem_sales/new_chef_windows.h"
#include "game/store/gem_sales/spin_windows.h"
#include "game/store/gem_sales/store_sale_windows.h"
#include "game/store/store_ui_controller.h"

namespace store {

// The order matters: RunSales finds a row by the kind's number less one, so these rows must follow
// StoreSaleGemType from the value 1 upwards.
constexpr struct {
    const char* type;
    int pack, data1, data2, data3;
} SalesOnTour[] = {{"HANDSEL_MULTIPLES", 1, 2, 0, 0},
                   {"SECOND_DISCOUNT", 3, 2, 50, 33},
                   {"BUY_GET_FREE", 2, 2, 1, 0},
                   {"BUY_GET_SPIN", 5, 1, 1, 0}};

constexpr const char* WheelOnTour = R"({"spin": [
    {"Id": 1, "Type": 101, "Value": 500, "Weight": 1}, {"Id": 2, "Type": 1, "Value": 3, "Weight": 9},
    {"Id": 3, "Type": 201, "Value": 2000, "Weight": 9}, {"Id": 4, "Type": 3, "Value": 3, "Weight": 9},
    {"Id": 5, "Type": 302, "Value": 7200, "Weight": 5}, {"Id": 6, "Type": 101, "Value": 50, "Weight": 9},
    {"Id": 7, "Type": 10, "Value": 2, "Weight": 9}, {"Id": 8, "Type": 601, "Value": 30, "Weight": 5},
    {"Id": 9, "Type": 7, "Value": 2, "Weight": 9}, {"Id": 10, "Type": 2, "Value": 3, "Weight": 9}]})";

// All four run, for a player who has paid before; answers the one of that kind.
static StoreSaleConfigModel RunSales(Tour& tour, StoreSaleGemType kind, bool withCoupons = true) {
    tour.Home(
        {.pastLevel = 1053, .has = "101,340", .before = [] { GetStorage<StorageCommon>().RevenueUSDCents = 99; }});
    SGetShopConfig list;
    for (auto [type, pack, data1, data2, data3] : SalesOnTour) {
        ShopSaleConfig entry;
        entry.shopItemId = pack;
        entry.shopSaleInsId = entry.shopSaleType = type;
        entry.shopSaleData1 = data1;
        entry.shopSaleData2 = data2;
        entry.shopSaleData3 = data3;
        // Counted from the server's present time, so the sales are still running whenever the tour
        // is taken.
        entry.endTime = APIManager::Instance().GetServerTime() + 7 * HourMs;
        entry.displayStyle = 1;
        entry.config = WheelOnTour;
        list.shopSaleConfigs.push_back(entry);
    }
    StoreSaleModel& sales = StoreSaleModel::Instance();
    sales.ParseActivityServerData(list);
    // The coupon stops pass false, so that the coupon they show is still to be claimed.
    if (withCoupons)
        for (const auto& sale : SalesOnTour) sales.SaveClaimCard(sale.pack);
    // Kinds count from 1 and the array from 0, so a kind of value 3 reads row 2, whose pack is 2.
    // Only the four kinds in the table may be asked for.
    return *sales.GetGemSaleConfig(SalesOnTour[int(kind) - 1].pack);
}

static void OpenWheel(Tour& tour) {
    StoreSaleConfigModel sale = RunSales(tour, StoreSaleGemType::BuyGetSpin);
    // One purchase reaches the 1 that the BUY_GET_SPIN row asks for, so a spin is due. It is set
    // before the shop opens, because the spin button is tapped right after.
    sale.GetStorageData().BuyCount = 1;
    StoreUIController::Open({});
    tour.Tap("__buyGetSpinButton");
}

TOUR_STOP(GemSalesInTheShop, StoreUIController) {
    // The discount row has data1 of 2, so with one purchase made the next is the discounted one.
    RunSales(tour, StoreSaleGemType::SecondDiscount).GetStorageData().BuyCount = 1;
    // Gives the home screen time to put up the sale's button, an instance cloned from its prefab,
    // before it is tapped.
    tour.Wait(0.5f);
    tour.Tap("GemSale/StoreSaleHandselMultiplesButton(Clone)");
}

TOUR_STOP(GemSaleMultiples, StoreSaleHandselMultiplesNoticeController) {
    OpenSaleNotice(RunSales(tour, StoreSaleGemType::HandselMultiples));
}
TOUR_STOP(GemSaleDiscount, StoreSaleSecondDiscountNoticeController) {
    OpenSaleNotice(RunSales(tour, StoreSaleGemType::SecondDiscount));
}
TOUR_STOP(GemSaleFree, StoreSaleBuyGetFreeNoticeController) {
    OpenSaleNotice(RunSales(tour, StoreSaleGemType::BuyGetFree));
}
TOUR_STOP(GemSaleSpin, StoreSaleBuyGetSpinNoticeController) {
    OpenSaleNotice(RunSales(tour, StoreSaleGemType::BuyGetSpin));
}

TOUR_STOP(GemSaleDiscountCoupon, StoreSaleSecondDiscountGetCouponController) {
    OpenSaleCoupon(RunSales(tour, StoreSaleGemType::SecondDiscount, false));
}
TOUR_STOP(GemSaleFreeCoupon, StoreSaleBuyGetFreeGetCouponController) {
    OpenSaleCoupon(RunSales(tour, StoreSaleGemType::BuyGetFree, false));
}
TOUR_STOP(GemSaleSpinCoupon, StoreSaleBuyGetSpinGetCouponController) {
    OpenSaleCoupon(RunSales(tour, StoreSaleGemType::BuyGetSpin, false));
}

TOUR_STOP(GemSaleWheel, StoreSaleBuyGetSpinSpinController) {
    OpenWheel(tour);
    // The way out of the wheel is to spin and then claim, the same two taps GemSaleWheelPrize
    // makes to reach the prize.
    tour.leftBy = {"__MainGroup/SpinButton", "ClaimButton"};
}

TOUR_STOP(GemSaleWheelPrize, StoreSaleBuyGetSpinRewardController) {
    OpenWheel(tour);
    tour.Tap("__MainGroup/SpinButton");
    tour.Tap("ClaimButton");
}

TOUR_STOP(NewChefDouble, NewChefDoubleNoticeController) {
    tour.Home({.pastLevel = 1021});
    NewChefModel::Instance().TryOpenDialog();
}

TOUR_STOP(NewChefRandom, NewChefRandomNoticeController) {
    tour.Home({.pastLevel = 1021});
    // The one difference from NewChefDouble: this limit on the first config leads TryOpenDialog to
    // the random notice instead of the double one.
    GameConfigManager::Instance().NewChefConfigs[0].UpLimit = 30;
    NewChefModel::Instance().TryOpenDialog();
}

}  // namespace store
