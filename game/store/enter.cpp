// How this room is tied into those below it.
#include "game/store/personal_offers/enter.h"
#include "game/analytics/plugins/sdk.h"
#include "game/core/events/event_manager.h"
#include "game/core/events/sdk_events.h"
#include "game/framework/reward_owners.h"
#include "game/framework/start_hooks.h"
#include "game/guide/guide_sub_system.h"
#include "game/live/live_hooks.h"
#include "game/store/bundles/level_failed_bundle_model.h"
#include "game/store/bundles/moreguest_bundle_model.h"
#include "game/store/gem_sales/gem_orders.h"
#include "game/store/gem_sales/store_sale_buttons.h"
#include "game/store/product_kinds.h"
#include "game/store/product_type.h"
#include "game/store/service/iap_manager.h"
#include "game/store/special_customer_model.h"
#include "game/store/special_offers/sale_buttons.h"
#include "game/store/special_offers/sale_model.h"
#include "game/store/store_ui_controller.h"
#include "game/ui/doors.h"
#include "game/ui/home_screen.h"
#include "game/ui/popup_manager.h"

namespace store {

// Boosts share their numbers with ResourceId, so a plain cast leads from the reward to the boost.
static void GrantBoost(ResourceId id, int amount, const ItemChangeReasonArgs& reason) {
    StoreUIModel::Instance().AddBoost(int(id), amount, reason, true);
}

static void OpenStore(const StoreVisit& visit) {
    // Stays empty for a visit whose data1 is none, so the store is opened without such report
    // data.
    std::optional<StoreUIController::StoreBIParm> opening;
    if (!visit.data1.IsNone()) opening = StoreUIController::StoreBIParm{visit.data1, visit.Source};
    StoreUIController::Open({visit.placement, visit.purchaseData1}, opening, visit.lit);
}

static void InitIAP(const List<Text>& consumable, const List<Text>& lasting, const List<Text>& subscriptions) {
    // The service is there only after the CreateStore hook below has run. Called before that, this
    // does nothing and the product lists are not kept.
    if (IAPManager* service = SDK::GetInstance().iapManager) service->Init(consumable, lasting, subscriptions);
}

// What the platform delivers long after the payment, as after a crash or with a parent's approval, comes also to who
// stays at home.
static void TakeUpLatePayment() {
    Ref<HomeScreen> home = HomeScreen::Opened();
    // Any window state but a quiet, unpaused home without a guide lets the event pass unused. The
    // payment is not lost by that, since the same check also runs from the popup manager's
    // Tidying.
    bool isFree = home && !home->Pausing && home->Status() == DecoUIStatus::Normal;
    if (isFree && !GuideSubSystem::Instance().IsShowingGuide())
        StoreUIModel::Instance().CheckVerifyUnfulfilledPayments();
}

// An empty set means that the bundle was delivered and its items already added. No value means
// that the product has no bundle row.
static std::optional<RewardSet> GrantMoreguestBundle(const Sale& sale) {
    return MoreguestBundleModel::Instance().PopRewardUIWindow(sale.row) ? std::optional(RewardSet()) : std::nullopt;
}

// Here too an empty set stands for a delivery that the model has made itself, and no value for one
// that it refused.
static std::optional<RewardSet> GrantSpecialCustomer(const Sale& sale) {
    return SpecialCustomerModel::Instance().PurchasedSuccessfully(sale.row.id) ? std::optional(RewardSet())
                                                                               : std::nullopt;
}

// Tells for each kind of product how a paid sale is granted. The two gem kinds also enter a
// function whose note is made when the purchase begins and comes back in the sale, so their terms
// outlast a late delivery.
static void EnterOwnKinds() {
    ProductKinds& kinds = ProductKinds::Instance();
    kinds.Enter(ShopKind::Pack, {GrantPack, NoteOfGemOrder});
    kinds.Enter(ShopKind::DiscountedPack, {GrantDiscountedPack, NoteOfGemOrder});
    kinds.Enter(ShopKind::Bundle, {GrantBundle});
    kinds.Enter(ShopKind::SpecialCustomer, {.grant = GrantSpecialCustomer, .hasOwnDisplay = true});
    kinds.Enter(ShopKind::MoreguestBundle, {.grant = GrantMoreguestBundle, .hasOwnDisplay = true});
    // This model returns its rewards itself, so they are passed on as they are, and the kind
    // claims no display of its own.
    kinds.Enter(ShopKind::LevelFailedBundle, {[](const Sale& sale) {
                    return LevelFailedBundleModel::Instance().PurchasedSuccessfully(sale.row.id);
                }});
}

static void EnterSpecialOffers() {
    SaleModel& sales = SaleModel::Instance();
    ProductKinds::Instance().Enter(ShopKind::SpecialOffer, SaleModel::Product());
    HomeHooks::Instance().Shown.Add(&sales, &SaleModel::RequestActivityInfosFromServer);
    HomeHooks::Instance().Opened.Add(&sales, [] { SaleButtonList::AddToHome<SaleButtonListController>(); });
    // These lambdas outlive the function. That works because `sales` is a reference to the
    // singleton, so the capture refers to that object and not to a local one.
    StartHooks::ResetUserGroup.Enter([&] { sales.ResetUserGroup(); });
    StartHooks::CheckSaleResState.Enter([&] { sales.CheckActivityResState(); });
    LiveHooks::TryPullBundleRes.Enter([&] { sales.TryPullBundleRes(); });
}

// A sale of gems is no news that couldn't wait: each comes only where no other window has.
static void EnterGemSales() {
    StoreSaleModel& sales = StoreSaleModel::Instance();
    // Comes before the hooks are entered, so that none of them can reach the model uninitialised.
    sales.Init();
    HomeHooks::Instance().Shown.Add(&sales, &StoreSaleModel::RequestActivityInfosFromServer);
    HomeHooks::Instance().Opened.Add(&sales, [] { SaleButtonList::AddToHome<StoreSaleButtonListController>(); });
    PopupManager::Enter(PopupStage::CheckStoreGemDiscountGetCoupon, [&](const HomeArrival& arrival) {
        // The order of the two conditions matters: the call on the right opens the window, so it
        // must not run once another popup is there.
        return PopResult::WindowIf(!arrival.hasPopup && sales.TryOpenStoreGemDiscountGetCouponDialog());
    });
    PopupManager::Enter(PopupStage::CheckGemDiscountNotice, [&](const HomeArrival& arrival) {
        // Tested anew with its own arrival, by the same rule: no attempt to open after another
        // popup.
        return PopResult::WindowIf(!arrival.hasPopup && sales.TryOpenNoticeDialog(true));
    });
}

// Only enters handlers, apart from the setup of the gem sales. The work is done later, when the
// hooks, events and sales call them.
void EnterFeature() {
    RewardOwners::Instance().Enter(
        ResourceId::SupperCook, ResourceId::AutoServe,
        {GrantBoost, [](ResourceId id) -> int64_t { return StoreUIModel::Instance().BoostCount(int(id)); }});
    Doors::Store.Enter(OpenStore);
    // The pointer is set when the hook is called, not here. It refers to a singleton, so the SDK
    // object must not delete it.
    HubHooks::CreateStore.Enter([] { SDK::GetInstance().iapManager = &IAPManager::Instance(); });
    StartHooks::InitIAP.Enter(InitIAP);
    PopupManager::Instance().Tidying.Add(&StoreUIModel::Instance(), &StoreUIModel::CheckVerifyUnfulfilledPayments);
    // The event's content is not used: it only prompts a look at whatever payments are still open.
    EventManager::Instance().Subscribe<UnfulfilledPaymentPending>(&StoreUIModel::Instance(),
                                                                  [] { TakeUpLatePayment(); });
    EnterOwnKinds();
    EnterSpecialOffers();
    EnterPersonalOffers();
    EnterGemSales();
}

}  // namespace store
