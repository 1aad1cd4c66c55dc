/*
 * Reads the pass's config into four tables and finds rows in them. The tables are replaced
 * together or not at all, so levels, tickets and bundles always come from the same document. The
 * lookups give pointers into these tables, which must not be kept across another successful
 * InitConfigs.
 */
#include "game/events/pass/battle_pass_config_manager.h"

#include "engine/base/error.h"
#include "engine/base/record.h"
#include "game/config/events/event_config.h"
#include "game/core/utils/string_utils.h"

namespace events::pass {

RECORD(BattlePassActivityConfig)
RECORD(BattlePassActivityLevelConfig)
RECORD(BattlePassTicketConfig)
RECORD(BattlePassBundleConfig)

List<int> BattlePassActivityConfig::Levels() const { return StringUtils::ParseToIntList(ShowLevel); }

List<UIItemData> BattlePassBundleConfig::RewardList() const { return StringUtils::StringToAwards(Rewards); }

static List<BattlePassActivityConfig> WithRealHours(List<BattlePassActivityConfig> rows) {
    constexpr float MostHours = 24 * 366;
    // Both bounds are inclusive: 8784 hours, a leap year, pass and 8785 don't. A NaN fails both
    // comparisons and is refused too. This also keeps the later conversion to milliseconds within
    // an int64_t.
    auto isReal = [](float hours) { return hours >= 0 && hours <= MostHours; };
    for (const BattlePassActivityConfig& row : rows)
        if (!isReal(row.PrewarmTime) || !isReal(row.WillEndTime)) throw Error("A pass is announced for no real time");
    return rows;
}

bool BattlePassConfigManager::InitConfigs(TextView configJson) {
    return ReadEventConfig(
        configJson, "活动---BattlePassConfig activity config error!", [this](const ConfigDocument& pass) {
            // All four tables are read into the tuple before any is assigned. If one of them
            // throws, the members still hold the earlier config.
            std::tie(BattlePassConfigs, BattlePassLevelConfigs, BattlePassTicketConfigs, BattlePassBundleConfigs) =
                std::tuple(WithRealHours(pass.Rows<BattlePassActivityConfig>(ConfigConst::C_ActivityTableName)),
                           pass.Rows<BattlePassActivityLevelConfig>(ConfigConst::C_BattlePassActivityLevelTableName),
                           pass.Rows<BattlePassTicketConfig>(ConfigConst::C_BattlePassActivityTicketTableName),
                           pass.Rows<BattlePassBundleConfig>(ConfigConst::C_BattlePassActivityBundleTableName));
            // Comes last, so a config with a broken table adds no texts.
            AddEventTexts(pass);
        });
}

const BattlePassActivityConfig* BattlePassConfigManager::GetBattlePassActivityConfig() const {
    return FirstRowOf(BattlePassConfigs);
}

// Searches by Id and not by position, so a level that isn't in the table gives null.
const BattlePassActivityLevelConfig* BattlePassConfigManager::GetLevelConfig(int level) const {
    return FirstRowOf(BattlePassLevelConfigs, &BattlePassActivityLevelConfig::Id, level);
}

const BattlePassTicketConfig* BattlePassConfigManager::GetTicketConfig(int shopId) const {
    return FirstRowOf(BattlePassTicketConfigs, &BattlePassTicketConfig::ShopId, shopId);
}

const BattlePassBundleConfig* BattlePassConfigManager::GetBundleConfig(int shopId) const {
    return FirstRowOf(BattlePassBundleConfigs, &BattlePassBundleConfig::ShopId, shopId);
}

const BattlePassTicketConfig* BattlePassConfigManager::GetShowLevelConfig() const {
    return FirstRowOf(BattlePassTicketConfigs, &BattlePassTicketConfig::IsShowLevelShopId, true);
}

}  // namespace events::pass
