// All dishes and cookers of one restaurant, and what windows ask of them together. ClientMgr::EneterUpgradeShop makes
// the one that is shown.
#pragma once

#include <memory>

#include "game/progress/upgrades/upgrade_shop_item_model.h"

namespace progress {

class UpgradeShopModel {
public:
    enum class UpgradeShopToggleState { Normal, Upgrading, CanUpgrade };
    using Items = List<std::shared_ptr<UpgradeShopItemModel>>;

    // Three rows that follow each other are one item.
    UpgradeShopModel(const List<UpgradeConfig>& configs, int mapid);

    Items ShopItemList;  // in the order in which they are shown
    int MapId;

    // Each of the dishes, or of the cookers.
    UpgradeShopToggleState GetUpgradeShopToggleState(bool isFood) const;
    bool CanShowUpgrading(bool isFood) const;
    bool CanShowLevelUp(bool isFood) const;

    // Those that share the smallest priority of any unpacked item.
    Items FindShowRecommendItems() const;
    // Of those that are recommended by that level, the one that has been for longest; or -1.
    int FindRecommendUpgradeConfigId(UpgradeConfigType type, int recommendLevel) const;

    // These two read the save alone. An unknown restaurant counts as complete.
    static bool IsAll3Star(int mapid);
    // An item is within reach that the player hasn't seen being unpacked.
    static bool HasNewItem(int mapid);

private:
    Items OnOffer(bool isFood) const;
};

}  // namespace progress
