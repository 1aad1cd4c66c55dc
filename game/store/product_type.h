// The kinds of row (TableShop::productType) that the store itself sells or lays on its shelves. Features above it name
// their own where they enter them.
#pragma once

#include "game/rooms.h"

namespace store {

struct ShopKind {
    enum {
        Pack = 0,
        Bundle = 1,
        StarterPack = 2,
        PassTicket = 6,
        PassCoins = 7,
        HalloweenCoins = 13,
        LuckyBundle = 14,
        LevelFailedBundle = 22,
        RemoveAds = 25,
        SpecialCustomer = 27,
        MoreguestBundle = 28,
        DiscountedPack = 30,
        SpecialOffer = 31,
        SpecialSale = 32,
    };
};

}  // namespace store
