// The shipped tables and a fresh save, for tests of a level's models. They need no scene.
#pragma once

#include "game/config/cooking/adjust_level_config_manager.h"
#include "game/config/cooking/level_progress.h"
#include "game/cooking/level/level_collection.h"
#include "game/progress/cooking_data_utils.h"
#include "game/store/store_ui_model.h"
#include "tests/config/cooking/cooking_tables.h"

namespace live {
enum class EActivityType;
}  // namespace live

namespace cooking {

class LevelTablesTest : public CookingTablesTest {
protected:
    using Event = live::EActivityType;

    // Of the burger place. The bun is worth 2, the patty 6.
    static constexpr int Bun = 101, Patty = 103, Lettuce = 105, Soda = 110, Burger = 120;
    static constexpr int CoinLevel = 1011, DishLevel = 1012, LikeLevel = 1013;

    LevelTablesTest() {
        Load();
        AdjustLevelConfigManager::Instance().InitConfigs();
    }

    // A restaurant's table is read when it is first asked for: ship it before the level is built.
    void ShipTable(TextView table, TextView rows) { Ship(Format("Map1Config/{0}", table), rows); }

    static void Pass(int levelId) {
        CommonUtils::LevelPassed(levelId);
        Cook().MaxLevel = levelId;
    }
    static void Upgrade(int mapId, int upgradeId, int level) {
        Cook().UpgradeShop.GetOrAdd(mapId).Items.GetOrAdd(upgradeId).Level = level;
    }
    static void Stock(BoostTypeEnum boost, int count) { Cook().BoostsData.Set(ToText(int(boost)), count); }
    static int StockOf(BoostTypeEnum boost) { return store::StoreUIModel::Instance().BoostCount(int(boost)); }
};

}  // namespace cooking
