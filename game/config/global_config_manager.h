// The numbers and texts that tune the game, by key (global_config_keys.h), and the tables that many screens read. Each
// table is read when it is first asked for.
//
//     int level = GlobalConfigManager::Instance().GetGlobalNumberConfig(GlobalNumberConfigKey::gacha_unlock_level);
#pragma once

#include <memory>

#include "game/config/global_config_keys.h"
#include "game/config/tables/global_tables.h"
#include "game/core/singletons.h"

namespace config {

struct TableDressConstConfig;
struct TableGuide;
struct TableMysteriousGiftAd;
struct TableStory;
struct TableStory_Role;

class GlobalConfigManager : public Singleton<GlobalConfigManager> {
public:
    GlobalConfigManager();
    ~GlobalConfigManager() override;

    // A setting that is missing is 0 or "".
    float GetGlobalFloatConfig(TextView key);
    int GetGlobalNumberConfig(TextView key);  // cut toward zero
    Text GetGlobalStringConfig(TextView key);

    // The row of an id, or null.
    const TableStory* GetTableStory(int id);
    const TableStory_Role* GetTableRole(int id);
    const TableGuide* GetTableGuide(int id);

    // All zeros if the table has no row.
    const TableDressConstConfig& GetDressConstConfig();

    const List<TableGlobalItem>& GetItemConfigs();
    const List<TableMysteriousGiftAd>& GetMysteriousGiftAdConfigs();
    const List<TableCooking_Room>& GetCookingRoomConfigs();
    // Always the same list, which callers may put in another order.
    List<TablePlayerHead>& GetPlayerHeadConfigs();

private:
    struct Tables;
    std::unique_ptr<Tables> tables;
};

}  // namespace config
