// The second game's way to the host's store service, with a safe answer where there is none.
#pragma once

#include "engine/outside/store.h"
#include "game/core/singletons.h"

namespace second_game {

class IAPTool : public Singleton<IAPTool> {
public:
    // Claims and delivers what has been paid, before the buyer hears of it. With false it stays owed.
    Function<bool(const Text& productId)> OnPurchaseFinish;

    // `onFinish` is called once. `userData` is kept with the payment until that is closed.
    static void Purchase(const Text& productId, Function<void(bool success, StorePurchaseFailure)> onFinish,
                         const Text& userData);
    // Finishes a payment of that product that broke off, and answers whether there is one. `claim` gives the goods.
    static bool FinishOwedPayment(const Text& productId, Function<bool()> claim);
    static Text GetUserData(TextView productId);
    static bool IapIsInit();
    // Both are null until the store has told its products.
    static const List<StoreProduct>* GetAllProductInfo();
    static const StoreProduct* FindProduct(TextView productId);
    // Without an answer of the server, what it confirmed last.
    static void RestorePurchases(Function<void(const List<Text>& productIds)> restoreCompleted);
    // Whether it has answered that.
    static bool KnowsWhatIsOwned();
};

}  // namespace second_game
