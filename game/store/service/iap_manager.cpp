/*
 * Starts the platform's store with the catalogue and keeps trying until it succeeds. Init stores
 * the product lists, loads the open payments and hands the platform its callbacks; OnInitialized
 * then fills ownedFlags and announces the store, while OnInitializeFailed leaves the next try to
 * Update. GetAllProductInfo gives nothing before isInitialized is set. Update also announces, once
 * a minute, a payment that is still pending.
 */
#include "game/store/service/iap_manager.h"

#include "engine/outside/device.h"
#include "game/core/debug_util.h"
#include "game/core/events/event_manager.h"
#include "game/core/events/sdk_events.h"
#include "game/core/timers/timer_manager.h"
#include "game/store/service/iap_utils.h"
#include "game/store/service/service_reports.h"

namespace store {

constexpr float InitRetrySeconds = 5, checkPendingPurchaseInterval = 60;
// The order matters: a product listed under two types is registered with the platform, and looked
// up, as the first of them.
constexpr EProductType CatalogueTypes[] = {EProductType::CONSUMABLE, EProductType::NONCONSUMABLE,
                                           EProductType::SUBSCRIPTION};

static TextView ExplanationOf(StoreStartFailure reason) {
    switch (reason) {
        case StoreStartFailure::PurchasingUnavailable:
            return "Billing disabled! Ask the user if billing is disabled in device settings.";
        case StoreStartFailure::NoProductsAvailable:
            return "No products available for purchase! Developer configuration error; check product metadata!";
        case StoreStartFailure::AppNotKnown:
            return "Is your App correctly uploaded on the relevant publisher console?";
    }
    return {};
}

IAPManager::IAPManager() { TimerManager::Instance().AddDelegate(this, &IAPManager::Update); }

void IAPManager::Update(float delta) {
    if (!isInitialized && (retryClock += delta) >= InitRetrySeconds) TryInit();
    // Runs whether or not the store has started, on a clock of its own.
    if ((checkPendingPurchaseClock += delta) < checkPendingPurchaseInterval) return;
    checkPendingPurchaseClock = 0;
    // The event gets its own copy, so the record may change or go away while listeners still hold
    // it.
    if (const UnfulfilledPayment* payment = CheckPendingPurchase())
        EventManager::Instance()
            .Trigger<UnfulfilledPaymentPending>()
            .Data(std::make_shared<UnfulfilledPayment>(*payment))
            .Trigger();
}

// The clock is reset before the checks, so a try that is refused, for instance offline, waits
// another 5 seconds too.
void IAPManager::TryInit() {
    retryClock = 0;
    bool hasCatalogue = std::ranges::any_of(catalogue, [](const ProductIds& ids) { return !ids.empty(); });
    if (isInitializing || !hasCatalogue || Outside<HostDevice>().Reach() == Reachability::None) return;
    DebugUtil::Log("IAPManager: initializing again");
    // Three lists that are none keep the catalogue of the earlier call.
    Init({}, {}, {});
}

void IAPManager::Init(const ProductIds& consumable, const ProductIds& nonconsumable, const ProductIds& subscriptions) {
    if (isInitialized) return;
    if (!consumable.IsNone()) CatalogueOf(EProductType::CONSUMABLE) = consumable;
    if (!nonconsumable.IsNone()) CatalogueOf(EProductType::NONCONSUMABLE) = nonconsumable;
    if (!subscriptions.IsNone()) CatalogueOf(EProductType::SUBSCRIPTION) = subscriptions;
    // Must come before the start, since the platform may bring purchases through the callbacks as
    // soon as it runs.
    LoadUnfulfilledPayments();

    List<StoreProduct> wanted;
    for (EProductType type : CatalogueTypes)
        for (const Text& id : CatalogueOf(type))  // several rows of the shop may sell one product
            if (std::ranges::find(wanted, id, &StoreProduct::id) == wanted.end())
                wanted.push_back({.id = id, .kind = ProductKind(type)});
    // Set before Start, so that an answer given from within it is not overwritten. With an empty
    // catalogue nothing starts and the flag stays false.
    isInitializing = !wanted.empty();
    if (isInitializing)
        Outside<PlatformStore>().Start(
            wanted,
            {[this] { OnInitialized(); },
             [this](StoreStartFailure reason, const Text& message) { OnInitializeFailed(reason, message); },
             [this](const StoreProduct& product) { return ProcessPurchase(product); },
             [this](const StoreProduct& product, StorePurchaseFailure why) { OnPurchaseFailed(product, why); }});
    ReportStep(IapStep::Initialize,
               {.data = Format("consumableProductIdsCount = {0} nonconsumableProductIdsCount = {1}",
                               CatalogueOf(EProductType::CONSUMABLE).size(),
                               CatalogueOf(EProductType::NONCONSUMABLE).size())});
}

void IAPManager::OnInitialized() {
    isInitializing = false;
    // Must precede GetAllProductInfo, which returns null until then and is dereferenced here.
    isInitialized = true;
    DebugUtil::Log("IAPManager: On Initialized Successfully !");
    const List<StoreProduct>& products = *GetAllProductInfo();
    for (int i = 0; i < products.size(); ++i) {
        const StoreProduct& product = products[i];
        // A product without texts is passed over, so its owned flag is not set either.
        if (!product.texts) continue;
        bool hasReceipt = !product.receipt.IsEmpty();
        // A receipt is what marks a product as owned. The flag is stored under each type that
        // lists the product.
        for (EProductType type : CatalogueTypes)
            if (CatalogueOf(type).Contains(product.id)) ownedFlags[int(type)][product.id] = hasReceipt;
        DebugUtil::Log("IAPManager: 可用商品 {0} : {1}|{2}|{3}|是否已购买:{4}|{5}|{6}|{7}", i, product.texts->title,
                       product.storeId, product.id, hasReceipt, product.texts->price, product.texts->description,
                       product.texts->currencyCode);
        IAPUtils::Instance().DeriveFrom(*product.texts);
    }
    // Sent only when the owned flags are filled, so that listeners can ask for the owned products.
    EventManager::Instance().Trigger<IAPInitialized>().Trigger();
    ReportStep(IapStep::InitializeSuccess);
}

void IAPManager::OnInitializeFailed(StoreStartFailure reason, const Text& message) {
    // Lets TryInit run again; otherwise it would take the failed start for one still under way.
    isInitializing = false;
    if (!message.IsEmpty())
        DebugUtil::LogError("IAPManager: OnInitializeFailed. Reason: {0}. Message: {1}", NameOf(reason), message);
    DebugUtil::LogError("IAPManager: {0}", ExplanationOf(reason));
    ReportStep(IapStep::InitializeFailure,
               {.data = message.IsEmpty() ? Text(NameOf(reason)) : Format("{0} {1}", NameOf(reason), message)});
}

// Points at the platform's own list, not a copy; who wants to change it must copy it first.
const List<StoreProduct>* IAPManager::GetAllProductInfo() const {
    return isInitialized ? &Outside<PlatformStore>().Products() : nullptr;
}

EProductType IAPManager::GetProductTypeByProductId(TextView productId) const {
    for (EProductType type : CatalogueTypes)
        if (!productId.empty() && catalogue[int(type)].Contains(Text(productId))) return type;
    return EProductType::UNKNOWN;
}

}  // namespace store
