/*
 * Stages the store's windows one after another for a tour. Each stop first puts the home screen
 * into a known state, directly or through GoShopping, and then opens its window or triggers what
 * brings it up. The stops for finished purchases run over an open store, so GoShopping comes first
 * in them too.
 */
#include "game/ui/tour.h"

#include "engine/ui/scroll_view.h"
#include "game/live/activity_type.h"
#include "game/live/event_tour.h"
#include "game/store/buy_defeated_notice_controller.h"
#include "game/store/buy_prop_notice_controller.h"
#include "game/store/gem_sales/store_sale_model.h"
#include "game/store/shop/shop_purchase_controller.h"
#include "game/store/store_ui_controller.h"
#include "game/ui/ui_manager.h"

namespace store {

// The home screen is set up before the store opens, so that the store finds the level and the
// items already in place.
static void GoShopping(Tour& tour) {
    tour.Home({.pastLevel = 1053, .has = "101,340#601,25#801,4"});
    StoreUIController::Open({});
}

TOUR_STOP(Shop, StoreUIController) { GoShopping(tour); }

TOUR_STOP(ShopMore, StoreUIController) {
    GoShopping(tour);
    tour.Tap("OpenUpButton");
}

TOUR_STOP(ShopFarEnd, StoreUIController) {
    // The event is listed in the `before` step, ahead of the store, which is then opened with the
    // battle pass as its source and the event's coin as the item to show.
    tour.Home(
        {.pastLevel = 1053, .has = "101,340", .before = [] { ListEvent(EActivityType::OPS_EVENT_TYPE_BATTLE_PASS); }});
    StoreUIController::Open({}, {{"battlepass", OpenStoreSource::BattlePass}}, ItemEffectType::BattlePassEventCoin);
}

TOUR_STOP(ShopBoosts, StoreUIController) {
    GoShopping(tour);
    tour.Tap("OpenUpButton");
    // Leaves the tap time to take effect before the list is moved.
    tour.Wait(0.2f);
    // The path follows the node names of the open store, so renaming one of them there means
    // changing it here.
    tour.Find("StoreUI(Clone)/ScrollView")->Get<ScrollView>()->SetPosition(Axis::Horizontal, 1);
}

TOUR_STOP(ShopBought, shopPurchaseController) {
    GoShopping(tour);
    // Goes through the sale model instead of opening the window directly, unlike the two stops
    // that follow.
    StoreSaleModel::Debug_Rechargeuccess(5);
}

TOUR_STOP(ShopBoughtBundle, shopPurchase2Controller) {
    GoShopping(tour);
    // Opened straight from a row of the shop table, so row 102 has to exist there; no purchase is
    // run.
    UIManager::OpenWindow<shopPurchase2Controller>(
        "UIStore/shopPurchase2", shopPurchaseController::Data{StoreUIModel::GetShopConfigById(102), 0});
}

TOUR_STOP(ShopBoughtGift, shopPurchase3Controller) {
    GoShopping(tour);
    UIManager::OpenWindow<shopPurchase3Controller>(
        "UIStore/shopPurchase3", shopPurchaseController::Data{StoreUIModel::GetShopConfigById(101), 0});
}

TOUR_STOP(BuyBoost, BuyPropNoticeController) {
    tour.Home({.pastLevel = 1053, .has = "101,50"});
    BuyPropNoticeController::Open(BoostTypeEnum::SupperCook, {}, false);
}

TOUR_STOP(StoreUnavailable, BuyDefeatedNoticeController) {
    tour.Home({.pastLevel = 1053});
    BuyDefeatedNoticeController::Open();
}

}  // namespace store
