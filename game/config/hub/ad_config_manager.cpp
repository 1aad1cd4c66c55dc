/*
 * Loads the ad tables from a server variant or, failing that, from the shipped document, and
 * brings them in before they are read. Parsing goes into a temporary set that replaces the current
 * one only when complete. The rules of the groups are kept apart and come from the shipped
 * document alone.
 */
#include "game/config/hub/ad_config_manager.h"

#include "engine/base/strings.h"
#include "game/config/config_document.h"
#include "game/config/hub/config_hub_manager.h"

namespace config {

constexpr const char* ShippedAdConfig = "Configs/UserGroup/ad";

static void LogMissingAdConfig() { ConfigHubUtil::E(Format("Load {0} error!", ShippedAdConfig)); }

// Answers whether the document has the table.
template <class Row>
static bool ReadAdTable(const ConfigDocument& document, List<Row>& rows) {
    // The row type RVAd is looked up as "rvad".
    rows = document.Rows<Row>(ToLower(RecordOf<Row>().name));
    return !rows.IsNone();
}

// All tables or none.
bool AdConfigManager::TryParseJsonData(const Text& configJson) {
    if (configJson.IsEmpty()) return false;
    Ad::Tables read;
    try {
        ConfigDocument document(configJson);
        // Stops at the first table that is missing; the current tables are still untouched then.
        if (!std::apply([&](auto&... rows) { return (ReadAdTable(document, rows) && ...); }, read)) return false;
    } catch (const Error& error) {
        ConfigHubUtil::E(Format("Error when parse json:{0}", error.Message()));
        return false;
    }
    tables = std::move(read);
    return true;
}

void AdConfigManager::InitConfig(std::optional<config::MetaData> metaData, Text jsonData) {
    bool isVariant = metaData && TryParseJsonData(jsonData);
    // Reached with no metadata or an unusable variant. If the shipped document fails too, IsLoaded
    // is not set here, so a manager that has not loaded yet tries again at the next reading.
    if (!isVariant && !TryParseJsonData(LoadConfigText(ShippedAdConfig, true))) return LogMissingAdConfig();
    IsRemote = isVariant;
    MetaData = isVariant ? *metaData : GetMetaDataCached().value_or(GetMetaDataDefault());
    IsLoaded = true;
    ConfigHubUtil::L(Format("InitConfig:{0}", GetModuleString()));
}

void AdConfigManager::BeforeReading(CacheOperate cacheOp, int64_t cacheDuration) {
    // Loading comes before the cache step, and GetConfig copies its rows after both.
    if (!IsLoaded) ConfigHubManager::Instance().LoadConfig(Guid);
    ProcessCache(cacheOp, cacheDuration);
}

bool AdConfigManager::HasGroup(int groupId) {
    auto readRules = [this](const ConfigDocument& document) { ReadAdTable(document, rules); };
    // Asks the shipped document even while a variant is in use, since a variant has only the
    // player's own group. The rules are kept once read.
    if (rules.empty() && ReadConfig(ShippedAdConfig, readRules) == ConfigReading::Missing) LogMissingAdConfig();
    return std::ranges::any_of(rules, [&](const Ad::Rules& rule) { return rule.GroupId == groupId; });
}

}  // namespace config
