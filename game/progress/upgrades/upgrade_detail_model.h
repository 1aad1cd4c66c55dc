// What the next level of a dish or cooker changes: the dish's price, the cooking time, the places in the kitchen.
#pragma once

#include <memory>

#include "game/progress/upgrades/upgrade_shop_item_model.h"

namespace config {
class MapConfigSet;
}

namespace progress {

class UpgradeDetailModel {
public:
    explicit UpgradeDetailModel(std::shared_ptr<UpgradeShopItemModel> item);
    // From the level that the item has now.
    void Refresh();

    std::shared_ptr<UpgradeShopItemModel> TheItemModel;
    int UseCoin = 0, UseDiamond = 0;  // what the window for a plain upgrade asks; its opener sets them

    // Each pair counts only where its flag is set.
    bool UpTime = false;
    float TimeFrom = 0, TimeTo = 0;  // seconds
    bool UpCoin = false;
    int CoinFrom = 0, CoinTo = 0;
    bool UpTrench = false;
    int TrenchFrom = 0, TrenchTo = 0;

private:
    void ComparePrices(const MapConfigSet& map, int now, int next);
    void CompareTimes(const MapConfigSet& map, int now, int next);
    void ComparePlaces(const MapConfigSet& map, int now, int next);
};

}  // namespace progress
