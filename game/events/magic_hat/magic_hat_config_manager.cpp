/*
 * Loads the three tables of the magic hat and takes them over together, once the groups have
 * proved fit for a weighted draw.
 */
#include "game/events/magic_hat/magic_hat_config_manager.h"

#include "engine/base/record.h"
#include "game/config/events/event_config.h"

namespace events::magic_hat {

RECORD(MagicHatRandomConfig)

bool MagicHatConfigManager::InitConfigs(TextView configJson) {
    return ReadEventConfig(configJson, "活动---MagicHat activity config error!", [this](const ConfigDocument& hat) {
        auto rows = hat.Rows<ActivityConfig>(ConfigConst::C_ActivityTableName);
        auto buffs = hat.Rows<MagicHatBuffConfig>(ConfigConst::C_MagicHatBuffTableName);
        auto groups = hat.Rows<MagicHatRandomConfig>(ConfigConst::C_MagicHatRandomTableName);
        auto isUneven = [](const MagicHatRandomConfig& group) {
            // Ids and weights pair up by position, so three ids with two weights are refused, as
            // is a group without ids.
            return group.BuffId.empty() || group.BuffId.size() != group.BuffWeight.size();
        };
        if (groups.empty() || std::ranges::any_of(groups, isUneven))
            throw Error("a hat needs buffs, each with a weight");
        // Comes after the check, so a throw above leaves the earlier tables as they were.
        std::tie(ActivityConfigList, BuffConfigList, RandomConfigList) = std::tie(rows, buffs, groups);
    });
}

}  // namespace events::magic_hat
