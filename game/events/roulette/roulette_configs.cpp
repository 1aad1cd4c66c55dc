/*
 * Turns the event's JSON into typed rows for both roulettes and lets a config through only when
 * its wheels are complete. Each manager reads its tables into locals, checks them with CheckWheel
 * and then replaces its own lists, so a failed check leaves the earlier rows in place. Cells that
 * hold several values stay text in the rows and are parsed anew at each call of a list method.
 */
#include "game/events/roulette/roulette_configs.h"

#include "engine/base/record.h"
#include "engine/base/strings.h"
#include "game/config/events/event_config.h"
#include "game/core/utils/string_utils.h"
#include "game/events/roulette/wheel_event.h"

namespace events::roulette {

RECORD(RouletteDrawActivityConfig)
RECORD(RouletteDrawActivityRewardConfig)
RECORD(RouletteDrawNewActivityConfig)
RECORD(RouletteDrawNewActivityRewardConfig)

template <class Row>
static void CheckWheel(const List<int>& ids, const List<Row>& rows) {
    List<const Row*> slots = SlotsNamed(ids, rows);
    // SlotsNamed drops an id that has no row, so counting its result catches both a list of the
    // wrong length and an id that leads nowhere: eight ids with one unknown give seven slots and
    // throw. An id named twice counts twice.
    if (slots.size() != SlotsOnAWheel || std::ranges::any_of(slots, &Text::IsEmpty, &Row::Rewards))
        throw Error("a wheel needs eight slots, each with a reward");
}

// --- the wheel that is spun for coins --------------------------------------------------------------------------------

List<int> RouletteDrawActivityConfig::CostList() const { return StringUtils::ParseToIntList(ActionCost); }

List<int> RouletteDrawActivityRewardConfig::WeightList() const { return StringUtils::StringToIntList(Weight); }

List<UIItemData> RouletteDrawActivityRewardConfig::RewardList() const {
    // Tiers become list entries: "101,50|101,80" is read as "101,50;101,80" and gives two items.
    // The model uses a slot's win count as an index into this list, which relies on one item per
    // tier.
    return StringUtils::StringToAwards(Replace(Rewards, "|", ";"));
}

bool RouletteDrawActivityConfigManager::InitConfigs(TextView configJson) {
    return ReadEventConfig(configJson, NoEventConfig, [this](const ConfigDocument& wheel) {
        auto row = wheel.FirstRow<RouletteDrawActivityConfig>(ConfigConst::C_ActivityTableName);
        auto slots = wheel.Rows<RouletteDrawActivityRewardConfig>(ConfigConst::C_RouletteDrawActivityRewardTableName);
        CheckWheel(StringUtils::ParseToIntList(row.RewardId), slots);
        RouletteDrawActivityConfigs = {row};
        RouletteDrawActivityRewardConfigs = slots;
    });
}

const RouletteDrawActivityConfig* RouletteDrawActivityConfigManager::GetActivityConfig() const {
    return FirstRowOf(RouletteDrawActivityConfigs);
}

// --- the wheel that is spun for wins ---------------------------------------------------------------------------------

List<int> RouletteDrawNewActivityConfig::BaseRewardList() const { return StringUtils::ParseToIntList(BaseReward); }

List<int> RouletteDrawNewActivityConfig::AdvanceRewardList() const {
    return StringUtils::ParseToIntList(AdvanceReward);
}

bool RouletteDrawNewActivityConfigManager::InitConfigs(TextView configJson) {
    return ReadEventConfig(configJson, NoEventConfig, [this](const ConfigDocument& wheel) {
        auto variants = wheel.Rows<RouletteDrawNewActivityConfig>(ConfigConst::C_ActivityTableName);
        auto slots =
            wheel.Rows<RouletteDrawNewActivityRewardConfig>(ConfigConst::C_RouletteDrawActivityRewardTableName);
        auto groups = wheel.Rows<RouletteDrawNewUserGroupConfig>("usergroup");
        // GetActivityConfigId dereferences the group it matches, so an empty table must not get
        // through.
        if (groups.empty()) throw Error("the wheel has no user groups");
        for (const RouletteDrawNewActivityConfig& variant : variants) {
            CheckWheel(variant.BaseRewardList(), slots);
            CheckWheel(variant.AdvanceRewardList(), slots);
        }
        std::tie(RouletteDrawActivityConfigs, RouletteDrawActivityRewardConfigs, UserGroupConfigs) =
            std::tie(variants, slots, groups);
    });
}

}  // namespace events::roulette
