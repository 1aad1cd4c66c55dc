/*
 * Plays a store whose memory is `purchases`. Connect leads to Open, which reports the products and
 * then delivers again what was paid but never confirmed. BeginPurchase either reports a failure or
 * goes on to PayFor, which records the payment and delivers it later. Settle marks a purchase as
 * confirmed, which stops it from coming again at the next start.
 */
#include "tests/support/fake_store.h"

#include <thread>

#include "engine/base/format.h"
#include "tests/support/fake_answers.h"

namespace engine {

void FakeStore::Connect(const List<StoreProduct>& wanted) {
    AfterSeconds(FakeAnswerSeconds, [this, wanted] {
        if (startFailure) return ReportStartFailure(*startFailure, "the test says so");
        Open(wanted);
    });
}

void FakeStore::Open(List<StoreProduct> wanted) {
    for (StoreProduct& product : wanted) {
        product.storeId = product.id;
        product.isAvailable = !unavailable.Contains(product.id);
        if (!withoutTexts.Contains(product.id))
            product.texts = texts.Get(product.id, {"$0.99", product.id, product.id, "USD", 0.99});
        if (const Purchase* held = Held(product)) {
            product.transactionId = held->transactionId;
            product.receipt = held->receipt;
        }
    }
    ReportStarted(wanted);
    for (const Purchase& purchase : purchases)
        if (!purchase.isConfirmed) Deliver(purchase);
}

// A consumable is held only until it is confirmed, so it can then be bought again. The other kinds
// are held for good.
const FakeStore::Purchase* FakeStore::Held(const StoreProduct& product) const {
    for (const Purchase& purchase : purchases)
        if (purchase.id == product.id && (!purchase.isConfirmed || product.kind != ProductKind::Consumable))
            return &purchase;
    return nullptr;
}

void FakeStore::BeginPurchase(const StoreProduct& product) {
    // Holding the product comes before `failure`: a second purchase is a duplicate whatever the
    // test has set.
    std::optional<StorePurchaseFailure> reason = Held(product) ? StorePurchaseFailure::DuplicateTransaction : failure;
    if (!reason) return PayFor(product.id);
    AfterSeconds(delay, [this, id = product.id, reason] {
        ReportPurchaseFailure(id, *reason, {NameOf(*reason), "the test says so"});
    });
}

void FakeStore::PayFor(const Text& id) {
    // Numbered from 1 by the length of the list, so the numbers differ as long as nothing is
    // removed from it.
    Text transaction = Format("transaction-{0}", purchases.size() + 1);
    Text receipt = R"({"Store":"Fake","TransactionID":")" + transaction + R"(","Payload":")" + id + R"("})";
    purchases.push_back({id, transaction, makeReceipt ? makeReceipt(id, transaction) : receipt});
    // Before the start the payment is only remembered, and Open delivers it.
    if (!IsStarted()) return;
    // With `deliveries` at 2 and `delay` at 0.5 the same purchase comes at 0.5 s and at 1 s. With
    // 0 it stays away until the next start.
    for (int count = 1; count <= deliveries; ++count)
        AfterSeconds(delay * static_cast<float>(count), [this, purchase = purchases.back()] { Deliver(purchase); });
}

void FakeStore::Deliver(const Purchase& purchase) {
    auto report = [&] { ReportDelivery(purchase.id, purchase.transactionId, purchase.receipt); };
    // The thread is joined at once, so the report runs on another thread but is over when Deliver
    // returns.
    reportsFromAnotherThread ? std::thread(report).join() : report();
}

void FakeStore::Settle(const StoreProduct& product) {
    for (Purchase& purchase : purchases)
        if (purchase.transactionId == product.transactionId) purchase.isConfirmed = true;
}

std::optional<SubscriptionFacts> FakeStore::SubscriptionOf(const Text& receipt) const {
    for (const Purchase& purchase : purchases)
        if (purchase.receipt == receipt && subscriptions.contains(purchase.id)) return subscriptions.at(purchase.id);
    return {};
}

}  // namespace engine
