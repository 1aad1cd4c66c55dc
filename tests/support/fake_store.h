// A store in the hands of a test: game.store. It sells whatever the game asks for, and remembers over restarts what was
// bought.
//
//     game.store.failure = StorePurchaseFailure::UserCancelled;
//     game.store.delay = 30;  // with a restart meanwhile, the purchase is delivered at the next start
#pragma once

#include "engine/base/map.h"
#include "engine/outside/store.h"

namespace engine {

class FakeStore : public PlatformStore {
public:
    // How it starts.
    std::optional<StoreStartFailure> startFailure;
    Map<Text, ProductTexts> texts;  // by product; $0.99 for the others
    List<Text> withoutTexts, unavailable;
    Map<Text, SubscriptionFacts> subscriptions;  // by product

    // How purchases go from now on.
    std::optional<StorePurchaseFailure> failure;
    float delay = 0.5f;
    int deliveries = 1;
    bool reportsFromAnotherThread = false;

    // A RealServer sets one that it believes.
    Function<Text(const Text& id, const Text& transactionId)> makeReceipt;

    // The player pays outside the game, or long after asking: the product comes unasked.
    void PayFor(const Text& id);

    struct Purchase {
        Text id, transactionId, receipt;
        bool isConfirmed = false;
    };
    List<Purchase> purchases;  // all that were paid

    std::optional<SubscriptionFacts> SubscriptionOf(const Text& receipt) const override;

private:
    void Connect(const List<StoreProduct>& wanted) override;
    void BeginPurchase(const StoreProduct& product) override;
    void Settle(const StoreProduct& product) override;
    void Open(List<StoreProduct> wanted);
    const Purchase* Held(const StoreProduct& product) const;
    void Deliver(const Purchase& purchase);
};

}  // namespace engine
