/*
 * Adds up the current price of each row times the number of its purchases; without a shop table
 * the total is 0.
 */
#include "game/second_game/store/shop_model.h"

#include "game/second_game/config/brenvik_config.h"

namespace second_game {

float ShopModel::GetTotalPayment() {
    float total = 0;
    if (const Config<Brenvik::Shop>* table = BrenvikConfig::GameConfig().ShopConfig())
        for (const Brenvik::Shop& row : *table) total += float(row.GetUsdPriceValue()) * GetShopBoughtTimes(row.Id);
    return total;
}

}  // namespace second_game
