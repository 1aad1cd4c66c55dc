// The kitchen's upgrades, which take time. It reads their levels, but starts none yet.
#pragma once

#include "game/core/singletons.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"

namespace progress {

class FCUpgradeManager : public Singleton<FCUpgradeManager> {
public:
    int GetUpgradeItemLevel(int mapId, int itemId) const {
        const StorageCookUpgradeShop* shop = GetStorage<StorageCook>().UpgradeShop.Find(mapId);
        const StorageCookUpgradeShopItem* item = shop ? shop->Items.Find(itemId) : nullptr;
        return item ? int{item->Level} : 0;
    }
};

}  // namespace progress
