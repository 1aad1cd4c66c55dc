/*
 * Reads the game's general tables on demand and keeps them for later calls. Settings go through
 * SettingsTable, which maps keys to values, and other tables through KeptTable, which keeps the
 * rows and can index them by id. The manager's methods are thin calls into these holders.
 */
#include "game/config/global_config_manager.h"

#include "engine/base/numbers.h"
#include "game/config/config_document.h"
#include "game/config/table_manager.h"
#include "game/config/tables/ad_tables.h"
#include "game/config/tables/avatar_tables.h"
#include "game/config/tables/story_tables.h"

namespace config {
namespace {

// Keeps one table's rows in a list, with an index by id that is built only if Find is used.
template <class Row>
class KeptTable {
public:
    List<Row>& Rows() {
        // Reads just while the list is none, so later calls get the same list, with whatever
        // changes callers have made to it.
        if (rows.IsNone()) rows = TableManager::Instance().GetTable<Row>();
        return rows;
    }
    const Row* Find(int id) {
        // The index points into the rows, so a table searched with Find must not be reordered or
        // grown afterwards. The tables that are changed in place, dress constants and player
        // heads, are used through Rows alone.
        if (byId.empty()) byId = IndexRows(Rows(), &Row::id);
        return byId.Get(id);
    }

private:
    List<Row> rows;
    Map<int, Row*> byId;
};

// A table that is empty or can't be read is tried again at the next look-up.
template <class Row>
class SettingsTable {
public:
    using Value = decltype(Row::value);

    Value Get(TextView key, const Value& fallback) {
        // An error while reading is caught here, and the caller gets the fallback.
        if (values.empty()) Guarded(RecordOf<Row>().name, [this] { Read(); });
        return values.Get(key, fallback);
    }

private:
    void Read() {
        for (const Row& row : TableManager::Instance().GetTable<Row>()) values.Add(row.key, row.value);
    }
    Map<Text, Value> values;
};

}  // namespace

// Defined here so that the header can do with forward declarations for several row types.
struct GlobalConfigManager::Tables {
    SettingsTable<TableGlobal_Config_Number> numbers;
    SettingsTable<TableGlobal_Config_String> texts;
    KeptTable<TableStory> story;
    KeptTable<TableStory_Role> roles;
    KeptTable<TableGuide> guides;
    KeptTable<TableDressConstConfig> dressConstants;
    KeptTable<TableGlobalItem> items;
    KeptTable<TableMysteriousGiftAd> giftAds;
    KeptTable<TableCooking_Room> cookingRooms;
    KeptTable<TablePlayerHead> playerHeads;
};

GlobalConfigManager::GlobalConfigManager() : tables(std::make_unique<Tables>()) {}
// Has to stand in this file, because unique_ptr can delete Tables only where the type is complete.
GlobalConfigManager::~GlobalConfigManager() = default;

float GlobalConfigManager::GetGlobalFloatConfig(TextView key) { return tables->numbers.Get(key, 0); }
// Cuts 2.9 to 2 and -2.9 to -2. The value passes through a float, which holds whole numbers
// exactly only up to 16,777,216.
int GlobalConfigManager::GetGlobalNumberConfig(TextView key) { return ToInt(GetGlobalFloatConfig(key)); }
Text GlobalConfigManager::GetGlobalStringConfig(TextView key) { return tables->texts.Get(key, ""); }

const TableStory* GlobalConfigManager::GetTableStory(int id) { return tables->story.Find(id); }
const TableStory_Role* GlobalConfigManager::GetTableRole(int id) { return tables->roles.Find(id); }
const TableGuide* GlobalConfigManager::GetTableGuide(int id) { return tables->guides.Find(id); }

const TableDressConstConfig& GlobalConfigManager::GetDressConstConfig() {
    List<TableDressConstConfig>& rows = tables->dressConstants.Rows();
    // An empty table gets one blank row, which stays in the list, so the reference remains good
    // and the next call finds the same row.
    return rows.empty() ? rows.emplace_back() : rows.front();
}

const List<TableGlobalItem>& GlobalConfigManager::GetItemConfigs() { return tables->items.Rows(); }
const List<TableMysteriousGiftAd>& GlobalConfigManager::GetMysteriousGiftAdConfigs() { return tables->giftAds.Rows(); }
const List<TableCooking_Room>& GlobalConfigManager::GetCookingRoomConfigs() { return tables->cookingRooms.Rows(); }
List<TablePlayerHead>& GlobalConfigManager::GetPlayerHeadConfigs() { return tables->playerHeads.Rows(); }

}  // namespace config
