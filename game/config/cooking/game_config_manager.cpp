/*
 * Fills the restaurant game's tables in two steps, first from the "game" document and then from
 * the tables that TableManager holds, and answers look-ups in them. The maps and the look-ups hand
 * out pointers to rows inside lists, so those lists must not grow, shrink or be filled again while
 * such a pointer is in use. TableManager therefore has to be ready before InitConfigs runs.
 */
#include "game/config/cooking/game_config_manager.h"

#include "game/config/config_const.h"
#include "game/config/config_document.h"
#include "game/config/cooking/find_row.h"
#include "game/config/global_config_manager.h"
#include "game/config/table_manager.h"
#include "game/core/debug_util.h"

namespace config {

void GameConfigManager::InitConfigs() {
    ConfigReading reading = ReadConfig("Configs/Cooking/CommonConfig/game", "game",
                                       [this](const ConfigDocument& game) { ReadGameDocument(game); });
    // Ends the whole set-up: without the document the store tables are not read either, so shop
    // look-ups find nothing.
    if (reading == ConfigReading::Missing) return DebugUtil::LogError("Load game config error!");
    ReadStoreTables();
}

void GameConfigManager::ReadGameDocument(const ConfigDocument& game) {
    using namespace ConfigConst;
    // The type needs its namespace here, since the member of the same name hides it inside the
    // class.
    GlobalConfig = game.FirstRow<config::GlobalConfig>(C_GlobalTableName);
    RoundConfigs = game.Rows<RoundConfig>(C_RoundTableName);
    for (const RoundConfig& round : RoundConfigs) round.Levels();  // a bad range fails here, not in the middle of play
    BoostConfigs = game.Rows<BoostConfig>(C_BoostTableName);
    ComboConfigs = game.Rows<ComboConfig>(C_ComboTableName);
    CustomerTypeConfigs = game.Rows<CustomerTypeConfig>(C_CustomerTableName);
    SpeedUpConfigs = game.Rows<SpeedUpConfig>(C_SpeedUp);
    NewChefConfigs = game.Rows<NewChefConfig>(C_NewChefTableName);
    // Points into NewChefConfigs, so it has to follow the line that fills that list.
    NewChefConfigsDic = IndexRows(NewChefConfigs, &NewChefConfig::ShopItemId);
    HourlyBonusConfigs = game.Rows<HourlyBonusConfig>(C_HourlyBonusTableName);
    HourlyBonusPriceConfigs = game.Rows<HourlyBonusPriceConfig>(C_HourlyBonusPriceTableName);
    TutorialConfigs = game.Rows<TutorialConfig>(C_TutorialTableName);
    FragementConfigs = game.Rows<FragementConfig>(C_FragementTableName);
    NPCAttrCfgs = game.Rows<NPCAttrConfig>(C_NPCATTRTableName);
    RecommendedLevelConfigs = game.Rows<RecommendedLevelConfig>(C_RecommendLevelTableName);
    AchievementConfigs = game.Rows<AchievementConfig>(C_AchievementTableName);
    HelpConfigs = game.Rows<HelpConfig>(C_HelpTableName);
    BonusConfigs = game.Rows<BonusConfig>(C_BonusTableName);
    BonusLimitConfigs = game.Rows<BonusLimitConfig>(C_BonusLimitTableName);
    TaskConfigs = game.Rows<TaskConfigQV3>(C_TaskTableName);
    TaskBonusConfigs = game.Rows<TaskBonusConfig>(C_TaskBonusTableName);
}

// Copies the tables into the manager's own lists, so that dropping rows from ShopConfigs leaves
// AllShopConfigs complete.
void GameConfigManager::ReadStoreTables() {
    const TableManager& tables = TableManager::Instance();
    BundleConfigs = tables.GetTable<TableBundle>();
    DailyBonusConfigs = tables.GetTable<TableDailyBonus>();
    StarterPackConfigs = tables.GetTable<TableStarterPack>();
    SpecialSaleGroups = tables.GetTable<TableSpecialSaleGroup>();
    SpecialSaleConfigs = tables.GetTable<TableSpecialSaleConfig>();
    BeginnerHelpConfigs = tables.GetTable<TableBeginnerHelp>();
    RestaurantStoryConfigs = tables.GetTable<TableStory_Summary>();

    AllShopConfigs = tables.GetTable<TableShop>();
    ShopConfigs = AllShopConfigs;
    ShopConfigs.RemoveIf([](const TableShop& row) { return row.game == ShopGameLoop; });
    // Indexed only after the removal, which moves the remaining rows and would leave earlier
    // pointers on the wrong ones. GetShopConfig reads this map, so it answers null for an item of
    // the second game, though AllShopConfigs has it.
    ShopConfigsDic = IndexRows(ShopConfigs, &TableShop::id);

    // Kept in a member because NotificationConfigs points to these rows; a local list would be
    // gone when the method returns.
    notifications = tables.GetTable<TablePushNotification>();
    NotificationConfigs = IndexRows(notifications, &TablePushNotification::id);
}

// Goes through the items of GlobalConfigManager from the start at each call; if an id occurs
// twice, the first row wins.
const TableGlobalItem* GameConfigManager::GetResConfigById(int id) const {
    return FindRow(GlobalConfigManager::Instance().GetItemConfigs(), &TableGlobalItem::id, id);
}

const TableGlobalItem* GameConfigManager::GetResConfigByName(TextView name) const {
    return FindRow(GlobalConfigManager::Instance().GetItemConfigs(), &TableGlobalItem::name, name);
}

const RoundConfig* GameConfigManager::GetRoundConfigById(int roundId) const {
    return FindRow(RoundConfigs, &RoundConfig::Id, roundId);
}

// Builds a new map at each call, whose values point into NPCAttrCfgs. Only rows that match both
// the world and the restaurant are taken.
Map<Text, const NPCAttrConfig*> GameConfigManager::GetNPCAttrConfigs(int worldId, int mapId) const {
    Map<Text, const NPCAttrConfig*> byName;
    for (const NPCAttrConfig& row : NPCAttrCfgs) {
        if (row.worldId != worldId || row.mapId != mapId) continue;
        // Add fails for a name that this world and restaurant already had. That is logged, and the
        // remaining rows are still read.
        if (!byName.Add(row.NPCName, &row))
            DebugUtil::LogError("npc name dunp, world id:{0}, map_id:{1}", worldId, mapId);
    }
    return byName;
}

}  // namespace config
