// The tables that hold for the whole restaurant game: its "game" document, and what the store and the offers sell.
// Filled once at launch. Look-ups answer null where there is no such row.
//
//     int lives = GameConfigManager::Instance().GlobalConfig.MaxUserEnergy;
#pragma once

#include "engine/base/map.h"
#include "game/config/cooking/carried_rows.h"
#include "game/config/cooking/customer_rows.h"
#include "game/config/cooking/global_row.h"
#include "game/config/cooking/home_rows.h"
#include "game/config/cooking/play_rows.h"
#include "game/config/tables/global_tables.h"
#include "game/config/tables/offer_rows.h"
#include "game/config/tables/reward_tables.h"
#include "game/config/tables/store_tables.h"
#include "game/config/tables/story_tables.h"
#include "game/core/singletons.h"

namespace config {

class ConfigDocument;

class GameConfigManager : public Singleton<GameConfigManager> {
public:
    static constexpr int ShopGameLoop = 2;  // the `game` of store rows that the second game sells

    void InitConfigs();

    const TableShop* GetShopConfig(int id) const { return ShopConfigsDic.Get(id); }
    const TableGlobalItem* GetResConfigById(int id) const;
    const TableGlobalItem* GetResConfigByName(TextView name) const;
    const RoundConfig* GetRoundConfigById(int roundId) const;
    // By the customer's name; none without any.
    Map<Text, const NPCAttrConfig*> GetNPCAttrConfigs(int worldId, int mapId) const;

    List<TableShop> AllShopConfigs;
    List<TableShop> ShopConfigs;  // without those of the second game
    Map<int, TableShop*> ShopConfigsDic;
    List<TableBundle> BundleConfigs;
    List<TableDailyBonus> DailyBonusConfigs;
    List<TableStarterPack> StarterPackConfigs;
    List<TableSpecialSaleGroup> SpecialSaleGroups;
    List<TableSpecialSaleConfig> SpecialSaleConfigs;
    List<TableBeginnerHelp> BeginnerHelpConfigs;
    List<TableStory_Summary> RestaurantStoryConfigs;
    Map<int, TablePushNotification*> NotificationConfigs;

    config::GlobalConfig GlobalConfig;
    List<RoundConfig> RoundConfigs;
    List<BoostConfig> BoostConfigs;
    List<ComboConfig> ComboConfigs;
    List<CustomerTypeConfig> CustomerTypeConfigs;
    List<SpeedUpConfig> SpeedUpConfigs;
    List<NewChefConfig> NewChefConfigs;
    Map<int, NewChefConfig*> NewChefConfigsDic;  // by store item
    List<HourlyBonusConfig> HourlyBonusConfigs;
    List<HourlyBonusPriceConfig> HourlyBonusPriceConfigs;
    List<TutorialConfig> TutorialConfigs;
    List<FragementConfig> FragementConfigs;
    List<NPCAttrConfig> NPCAttrCfgs;
    List<RecommendedLevelConfig> RecommendedLevelConfigs;
    List<AchievementConfig> AchievementConfigs;
    List<HelpConfig> HelpConfigs;
    List<BonusConfig> BonusConfigs;
    List<BonusLimitConfig> BonusLimitConfigs;
    List<TaskConfigQV3> TaskConfigs;
    List<TaskBonusConfig> TaskBonusConfigs;

private:
    void ReadGameDocument(const ConfigDocument& game);
    void ReadStoreTables();

    List<TablePushNotification> notifications;
};

}  // namespace config
