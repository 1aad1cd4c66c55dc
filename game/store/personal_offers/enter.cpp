/*
 * Ties the starter pack with its follow-up sale, the lucky bundle and the ad removal into the home
 * screen, the popup queue and the shop. Nothing opens while this runs: it only hands over
 * callbacks, which ask the models for their state at the time they are called. Home buttons ask
 * whether they may show and what to open, popup stages answer whether a window came up, and
 * product kinds turn a finished payment into rewards.
 */
#include "game/store/personal_offers/enter.h"

#include "game/live/live_hooks.h"
#include "game/store/personal_offers/lucky_bundle_model.h"
#include "game/store/personal_offers/remove_ad_controller.h"
#include "game/store/personal_offers/remove_ad_model.h"
#include "game/store/personal_offers/special_sale_model.h"
#include "game/store/personal_offers/starter_pack_model.h"
#include "game/store/personal_offers/starter_windows.h"
#include "game/store/product_type.h"
#include "game/ui/home_buttons.h"
#include "game/ui/popup_manager.h"

namespace store {

static void EnterStarterPack() {
    // One rule serves the live hook, the button's visibility and the choice of window, so they
    // can't disagree. It captures nothing, so the lambdas below can safely keep copies after this
    // function returns.
    auto canOpen = [] { return StarterPackModel::Instance().CheckIfCanOpen(); };
    LiveHooks::CanOpenStarterPack.Enter(canOpen);
    // Only who has bought the pack is offered the sale.
    HomeButtons::Enter(HomeButton::StarterPack,
                       {.open = [=] { canOpen() ? BeginnerBundleController::Open() : SpecialSaleController::Open(); },
                        .canOpen = [=] { return canOpen() || SpecialSaleModel::Instance().CheckIfCanShowIcon(); }});
    PopupManager::Enter(PopupStage::CheckIfCanShowBeginnerBundlePopup, [](const HomeArrival&) {
        return PopResult::WindowIf(StarterPackModel::Instance().CheckIfCanShowBeginnerBundlePopup());
    });
    // Only for a player who comes home from a loss with no story waiting. The model is asked last,
    // so it is not consulted on other arrivals.
    PopupManager::Enter(PopupStage::CheckIfCanShowBeginnerBundlePopupWhenQvFailured, [](const HomeArrival& arrival) {
        return PopResult::WindowIf(arrival.IsLost() && !arrival.hasStory &&
                                   StarterPackModel::Instance().CheckIfCanShowBeginnerBundlePopupWhenQvFailured());
    });
    PopupManager::Enter(PopupStage::CheckSpecialSale, [](const HomeArrival& arrival) {
        SpecialSaleModel& sale = SpecialSaleModel::Instance();
        // The popup test comes first, so when another popup has already been shown the sale's
        // checks don't run at all.
        return PopResult::WindowIf(!arrival.hasPopup && sale.CheckIfCanShowSpecialSalePopup(sale.CheckIfCanOpen(true)));
    });
    ProductKinds& kinds = ProductKinds::Instance();
    kinds.Enter(ShopKind::StarterPack,
                {[](const Sale& sale) { return StarterPackModel::Instance().PurchasedSuccessfully(sale.row); }});
    kinds.Enter(ShopKind::SpecialSale,
                {[](const Sale& sale) { return SpecialSaleModel::Instance().PurchasedSuccessfully(sale.row); }});
}

// It waits for a quieter way home: after a loss on a new day it would be the fourth popup in a row.
static void EnterLuckyBundle() {
    // Trigger does more than answer: it opens the window and starts the offer's pause. That is why
    // hasPopup must be tested before it; the other way round, the bundle would open on top of an
    // earlier popup.
    PopupManager::Enter(PopupStage::CheckAutoOpenLuckyBundle, [](const HomeArrival& arrival) {
        return PopResult::WindowIf(!arrival.hasPopup &&
                                   LuckyBundleModel::Instance().Trigger(arrival.FromLogin, arrival.IsLost()));
    });
    // The server may send other rows while the player pays, so what he was shown goes with the payment.
    ProductKinds::Instance().Enter(
        ShopKind::LuckyBundle,
        {[](const Sale& sale) { return LuckyBundleModel::Instance().PurchasedSuccessfully(sale.row.id, sale.note); }});
}

static void EnterRemoveAds() {
    HomeButtons::Enter(HomeButton::RemoveAds, {.open = RemoveAdController::Open,
                                               .canOpen = [] { return RemoveAdModel::Instance().CanShow(); }});
    // The model's grant decides the rewards, and granted then takes care of what the player sees,
    // which is why it ignores the reward set.
    ProductKinds::Instance().Enter(
        ShopKind::RemoveAds,
        {.grant = [](const Sale& sale) { return RemoveAdModel::Instance().PurchasedSuccessfully(sale.row); },
         .granted =
             [](const Sale& sale, const RewardSet&) {
                 // Only the plain row brings up the notice; other rows of this kind are granted
                 // without it.
                 if (sale.row.id == RemoveAdModel::PlainShopId) RemoveAdNoticeController::Open();
             }});
}

void EnterPersonalOffers() {
    EnterStarterPack();
    EnterLuckyBundle();
    EnterRemoveAds();
}

}  // namespace store
