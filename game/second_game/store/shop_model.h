// What the player has bought here, and what that says of him.
#pragma once

#include "game/second_game/services/brenvik_env.h"

namespace second_game {

struct ShopModel {
    static int GetShopBoughtTimes(int shopID) { return BrenvikEnv::Save().ShopBoughtMap.Get(shopID); }
    static void CountOnShopBoughtTimes(int shopId) { BrenvikEnv::Save().CountShopBought(shopId); }
    // Seconds.
    static int64_t LastPayTs() { return BrenvikEnv::Save().LastPayTs; }
    static void UpdatePlayerPayLastTime() { BrenvikEnv::Save().LastPayTs = BrenvikEnv::GetCurrentTimestamp(); }
    // In US dollars, at today's prices.
    static float GetTotalPayment();
};

struct UserSegmentationModel {
    static void RecordPurchase(const Brenvik::Shop& shop) {
        if (float price = float(shop.GetUsdPriceValue()); price > 0) BrenvikEnv::Save().LastPayUsd = price;
    }
    static float GetLastPayPrice() { return BrenvikEnv::Save().LastPayUsd; }
};

struct PlayerGroupSystem {
    static int GetShopGroup() { return BrenvikEnv::GetShopGroup(); }
};

}  // namespace second_game
