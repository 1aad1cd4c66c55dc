/*
 * Reads the config tables of the two season days and finds rows in them. Each day's manager reads
 * its own tables first and, if that works, gives the same text to the shared manager, which holds
 * the activity, ticket and buff tables. A load counts as good only when both reads succeed.
 * Columns with several values are split at semicolons when they are asked for.
 */
#include "game/events/season_day/season_day_configs.h"

#include "engine/base/record.h"
#include "engine/base/strings.h"
#include "game/config/cooking/number_range.h"
#include "game/config/events/event_config.h"

namespace events::season_day {

using namespace ConfigConst;

RECORD(ActivityBuffConfig)
RECORD(ActivityBuffTypeConfig)
RECORD(ActivityTicketConfig)
RECORD(SpringDayRewardConfig)
RECORD(SummerDayShopConfig)
RECORD(SummerDayRewardConfig)

static List<Text> PiecesOf(const Text& column) {
    List<Text> pieces;
    // An empty column means no pieces at all, not one empty piece, which would fail as a range.
    if (column.IsEmpty()) return pieces;
    for (const auto& piece : Split(column, ";")) pieces.push_back(Text(piece));
    return pieces;
}

List<ActivityBuffType> ActivityBuffTypeConfig::ChooseBuffTypeList() const {
    List<ActivityBuffType> types;
    for (const Text& name : PiecesOf(ChooseBuffType))
        if (std::optional<ActivityBuffType> type = FindValue<ActivityBuffType>(name)) types.push_back(*type);
    return types;
}

List<Text> ActivityBuffTypeConfig::ChooseBuffTypeProbabilityList() const { return PiecesOf(ChooseBuffTypeProbability); }

// A range that can't be read raises its error here, and not when a level starts.
bool ActivityCommonConfigManager::InitConfigs(TextView configJson) {
    return ReadEventConfig(configJson, NoEventConfig, [this](const ConfigDocument& day) {
        // Held in locals until their ranges have been parsed, so a bad range leaves the current
        // lists untouched.
        auto buffs = day.Rows<ActivityBuffConfig>(C_SpringDayBuffTableName);
        auto types = day.Rows<ActivityBuffTypeConfig>(C_SpringDayBuffTypeTableName);
        // The parsed ranges are thrown away; only the error of a bad one matters here.
        for (const ActivityBuffConfig& buff : buffs) NumberRange::Parse(buff.BuffWeightInType);
        for (const ActivityBuffTypeConfig& type : types)
            for (const Text& range : type.ChooseBuffTypeProbabilityList()) NumberRange::Parse(range);
        // The right side is built completely before anything is assigned. If one table can't be
        // read, all four lists keep their earlier rows and never mix two configs.
        std::tie(ActivityConfigs, ActivityTicketConfigs, ActivityBuffConfigs, ActivityBuffTypeConfigs) =
            std::tuple(day.Rows<ActivityConfig>(C_ActivityTableName),
                       day.Rows<ActivityTicketConfig>(C_SpringDayTicktTableName), buffs, types);
    });
}

const ActivityConfig* ActivityCommonConfigManager::GetActivityConfig() const { return FirstRowOf(ActivityConfigs); }

// The pointer leads into the list, so it must not be kept across another InitConfigs, which
// replaces the rows.
const ActivityTicketConfig* ActivityCommonConfigManager::GetActivityTicketConfig(int shopId) const {
    return FirstRowOf(ActivityTicketConfigs, &ActivityTicketConfig::ShopId, shopId);
}

bool SpringDayConfigManager::InitConfigs(TextView configJson) {
    auto read = [this](const ConfigDocument& spring) {
        SpringDayRewardConfigs = spring.Rows<SpringDayRewardConfig>(C_SpringDayRewardTableName);
        // Comes after the rows, so a table that raises an error adds no texts.
        AddEventTexts(spring);
    };
    // The order of the two sides counts: when the spring's own tables fail, the shared ones are
    // not touched.
    return ReadEventConfig(configJson, "活动---SpringDay activity config error!", read) &&
           ActivityCommonConfigManager::Instance().InitConfigs(configJson);
}

bool SummerDayConfigManager::InitConfigs(TextView configJson) {
    auto read = [this](const ConfigDocument& summer) {
        // Both lists change together or not at all, as in the shared manager.
        std::tie(ShopConfigs, RewardConfigs) =
            std::tuple(summer.Rows<SummerDayShopConfig>(C_SummerDayShopTableName),
                       summer.Rows<SummerDayRewardConfig>(C_SummerDayRewardTableName));
    };
    return ReadEventConfig(configJson, "活动---SummerDay activity config error!", read) &&
           ActivityCommonConfigManager::Instance().InitConfigs(configJson);
}

}  // namespace events::season_day
