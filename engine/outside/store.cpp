#include "engine/outside/store.h"

namespace engine {

void PlatformStore::Start(const List<StoreProduct>& wanted, StoreListener newListener) {
    listener = std::move(newListener);
    Connect(wanted);
}

std::optional<StoreProduct> PlatformStore::Product(TextView id) const {
    for (const StoreProduct& product : products)
        if (product.id == id) return product;
    return {};
}

StoreProduct* PlatformStore::Listed(TextView id) {
    auto found = std::ranges::find_if(products, [&](const StoreProduct& product) { return product.id == id; });
    return found == products.end() ? nullptr : found;
}

void PlatformStore::Buy(const Text& id) {
    if (!isStarted) return ReportPurchaseFailure(id, StorePurchaseFailure::PurchasingUnavailable);
    std::optional<StoreProduct> product = Product(id);
    if (!product || !product->isAvailable) return ReportPurchaseFailure(id, StorePurchaseFailure::ProductUnavailable);
    BeginPurchase(*product);
}

void PlatformStore::Confirm(StoreProduct delivered) {
    if (delivered.transactionId.IsEmpty()) return;
    Settle(delivered);
    StoreProduct* listed = Listed(delivered.id);
    if (listed && listed->kind == ProductKind::Consumable && listed->transactionId == delivered.transactionId)
        listed->transactionId = listed->receipt = {};
}

void PlatformStore::ReportStarted(List<StoreProduct> offered) {
    Post([this, offered] {
        products = offered;
        isStarted = true;
        listener.started();
    });
}

void PlatformStore::ReportStartFailure(StoreStartFailure reason, Text message) {
    Post([this, reason, message] { listener.startFailed(reason, message); });
}

// A product that the game no longer lists has been paid for all the same.
void PlatformStore::ReportDelivery(Text id, Text transactionId, Text receipt) {
    Post([this, id, transactionId, receipt] {
        StoreProduct product = Product(id).value_or(StoreProduct{.id = id, .storeId = id});
        product.transactionId = transactionId;
        product.receipt = receipt;
        if (StoreProduct* listed = Listed(id)) *listed = product;
        if (listener.delivered(product) == StoreDelivery::Complete) Confirm(product);
    });
}

void PlatformStore::ReportPurchaseFailure(Text id, StorePurchaseFailure reason, StoreError error) {
    Post([this, id, reason, error] {
        lastError = error;
        listener.purchaseFailed(Product(id).value_or(StoreProduct{.id = id}), reason);
    });
}

void PlatformStore::EngineEnded() {
    listener = {};
    products = {};
    lastError = {};
    isStarted = false;
}

}  // namespace engine
