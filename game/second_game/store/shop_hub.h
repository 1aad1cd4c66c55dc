// What the store has on its shelves. Each list is made anew: the ice-break offer, the removal of ads, packs, coins for
// a video, coins. Without a shop list for the player's group all are empty.
#pragma once

#include "game/second_game/config/game_rows.h"

namespace second_game {

struct ShopHub {
    using Shops = List<Brenvik::Shop>;

    // Of the player's group; may be null.
    static const ShopList* GetShopList();

    static Shops GetAvailableShops() { return GetShops(&ShopList::Shops, false); }
    // Behind a short list's last cell.
    static Shops GetMoreAvailableShops() { return GetShops(&ShopList::Shops, true); }
    // The short lists, for a small lack of coins and for a large one.
    static Shops GetAvailablePopupShopsLe() { return GetShops(&ShopList::PopUpShopsLE100, true); }
    static Shops GetAvailablePopupShopsGt() { return GetShops(&ShopList::PopUpShopsGT100, true); }
    // The cheapest pack that costs at least what he paid last; may be null.
    static const Brenvik::Shop* GetAvailableBuyItemBannerShopPack();

private:
    static Shops GetShops(List<int> ShopList::* column, bool isMiniShop);
};

}  // namespace second_game
