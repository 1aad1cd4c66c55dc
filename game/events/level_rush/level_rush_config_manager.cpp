/*
 * Reads the two tables of the event's config and turns a step's reward text into items.
 * InitConfigs fills both lists together, and the model reads them from there.
 */
#include "game/events/level_rush/level_rush_config_manager.h"

#include "engine/base/record.h"
#include "game/config/events/event_config.h"
#include "game/core/utils/string_utils.h"

namespace events::level_rush {

RECORD(LevelRushActivityConfig)
RECORD(LevelRushActivityReward)

List<UIItemData> LevelRushActivityReward::RewardList() const { return StringUtils::StringToAwards(Rewards); }

bool LevelRushConfigManager::InitConfigs(TextView configJson) {
    return ReadEventConfig(
        configJson, "活动---LevelRushConfigManager activity config error!", [this](const ConfigDocument& event) {
            // Both tables are read in full before either list is assigned, so a failure in the
            // second can't leave new settings beside old steps.
            std::tie(LevelRushActivityConfigs, LevelRushActivityRewardConfigs) =
                std::tuple(event.Rows<LevelRushActivityConfig>(ConfigConst::C_ActivityTableName),
                           event.Rows<LevelRushActivityReward>(ConfigConst::C_LevelRushRewardTableName));
        });
}

const LevelRushActivityConfig* LevelRushConfigManager::GetLevelRushActivityConfig() const {
    // Null for an empty table, which the model's InitConfigs takes as a failure.
    return FirstRowOf(LevelRushActivityConfigs);
}

}  // namespace events::level_rush
