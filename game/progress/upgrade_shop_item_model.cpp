/*
 * Raises one dish or cooker by a level in exchange for the experience saved for it. The
 * constructor takes the level from FCUpgradeManager and the rows from MapConfigManager. The
 * upgrade checks the saved experience, pays, and writes the new level back through the manager
 * before analytics, the sound and the shop event follow.
 */
#include "game/progress/upgrade_shop_item_model.h"

#include "game/analytics/bi_util.h"
#include "game/config/cooking/map_config_manager.h"
#include "game/core/debug_util.h"
#include "game/core/events/progress_events.h"
#include "game/framework/audio_logic_manager.h"
#include "game/progress/fc_upgrade_manager.h"

namespace progress {

UpgradeShopItemModel::UpgradeShopItemModel(int mapId, int id)
    : Mapid(mapId),
      ID(id),
      Level(FCUpgradeManager::Instance().GetUpgradeItemLevel(mapId, id)),
      Configs(MapConfigManager::Instance().GetUpgradeConfigs(mapId, id)) {}

void UpgradeShopItemModel::UpgradeWithCookerExp() {
    StorageCookUpgradeData* kitchen = GetStorage<StorageCook>().FindMap(Mapid);
    if (!kitchen) return DebugUtil::LogError("升级失败!!! UpgradeWithCookerExp no upgradeData Mapid:{0}", Mapid);
    Text key = ToText(ID);
    if (!kitchen->CookerExps.contains(key))
        return DebugUtil::LogError("升级失败!!! UpgradeWithCookerExp no exps ID:{0}", ID);
    // The price stands in the row of the present level: at level 0, Configs[0] says what level 1
    // costs.
    int held = kitchen->CookerExps.Get(key), needed = Configs[Level]->CookerExp;
    if (held < needed) return DebugUtil::LogError("升级失败!!! UpgradeWithCookerExp {0} - {1}", held, needed);

    // 70 held with 50 needed leaves 20 for the next upgrade.
    kitchen->CookerExps.Set(key, held - needed);
    Level = GetNextConfig().Level;
    FCUpgradeManager::Instance().SetUpgradeItemLevel(Mapid, ID, Level);
    analytics::BiUtil::SendGameEvent(GameEventType::GameEventUpgradeKitchen, key, ToText(Mapid), ToText(Level));
    AudioLogicManager::Instance().PlaySound("sfx_upgrade_confirm");
    EventDispatcher::Instance().DispatchEvent(RefreshUpgradeShopEvent(ID));
}

}  // namespace progress
