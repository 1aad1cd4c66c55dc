// Claims a payment: finds its row, hands out the goods, counts it, and tells the offers.
#pragma once

#include "game/second_game/config/game_rows.h"
#include "game/second_game/store/brenvik_iap.h"

namespace second_game {

class ShopRechargeSystem : public Singleton<ShopRechargeSystem> {
public:
    Function<void()> OnRemoveAdPurchased;

    // `isVerify`: it broke off earlier, and nobody waits for it. False, and nothing happens, if no row sells it.
    bool TryHandlePurchase(const Text& productId, bool isVerify);
    // One at a time, and the next when its thanks are closed. The restaurants take them up too, but a player may never
    // go there.
    void TakeUpOwedPayment();
    void Deliver(const Brenvik::Shop& shop, bool isVerify);
    static bool IsRemoveAdProduct(const Text& productId);

private:
    struct Claim {
        const Brenvik::Shop* shop = nullptr;
        Text tag{};
        bool isVerify = false;
    };
    static Claim ResolveShop(const Text& productId, bool isVerify);
    static void NotifyPurchase(const Text& productId, const Claim& claim);
};

}  // namespace second_game
