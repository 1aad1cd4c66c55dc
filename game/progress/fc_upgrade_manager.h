// The kitchen's upgrades, which take time. It keeps their levels, but starts none yet.
#pragma once

#include "game/core/singletons.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"

namespace progress {

class FCUpgradeManager : public Singleton<FCUpgradeManager> {
public:
    int GetUpgradeItemLevel(int mapId, int itemId) const {
        // Reading uses Find and adds nothing to the save; a missing shop or item counts as level
        // 0.
        const StorageCookUpgradeShop* shop = GetStorage<StorageCook>().UpgradeShop.Find(mapId);
        const StorageCookUpgradeShopItem* item = shop ? shop->Items.Find(itemId) : nullptr;
        return item ? int{item->Level} : 0;
    }
    void SetUpgradeItemLevel(int mapId, int itemId, int level) {
        StorageCook& cook = GetStorage<StorageCook>();
        // Writing creates the shop and the item where they are missing.
        StorageCookUpgradeShopItem& item = cook.UpgradeShop.GetOrAdd(mapId).Items.GetOrAdd(itemId);
        item.MapId = mapId;
        item.UpgradeId = itemId;
        item.Level = level;
        // The level is kept a second time under text keys. GetUpgradeItemLevel reads just the
        // first copy, so a change to one must be made to both.
        cook.UpgradeData.MapUpgradeData.GetOrAdd(ToText(mapId)).UpgradeLevels.Set(ToText(itemId), level);
    }
};

}  // namespace progress
