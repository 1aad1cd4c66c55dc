/*
 * Reads the ranking's settings, its robots and their behaviour from one JSON document and keeps
 * them for the model. The ranking rows need an extra step, as their ratio is written as text and
 * turned into a number here.
 */
#include "game/events/collection_rank/collection_rank_activity_config_manager.h"

#include "engine/base/numbers.h"
#include "game/config/events/event_config.h"
#include "game/core/debug_util.h"

namespace events::collection_rank {

RECORD(CollectionRankActivityConfig)
RECORD(RobotConfig)
RECORD(RobotBehaviorConfig)

static List<CollectionRankActivityConfig> ReadRankingRows(const ConfigDocument& event) {
    auto rows = event.Rows<CollectionRankActivityConfig>(ConfigConst::C_ActivityTableName);
    for (CollectionRankActivityConfig& row : rows) {
        std::optional<float> ratio = ParseFloat(row.CollectionParam);
        // A ratio that cannot be read is an error, not a default. Text such as "0.5" becomes 0.5.
        if (!ratio) throw Error(Format("The CollectionParam \"{0}\" is no number", row.CollectionParam));
        row.CollectionSmileRatio = *ratio;
    }
    return rows;
}

bool CollectionRankActivityConfigManager::InitConfigs(TextView configJson) {
    return ReadEventConfig(configJson, NoEventConfig, [this](const ConfigDocument& event) {
        // The three tables are all read before any is assigned. If one of them throws, the lists
        // held so far stay together unchanged, and the texts below are not added.
        std::tie(CollectionRankActivityConfigs, CollectionRankRobotConfigs, CollectionRankRobotBehaviorConfigs) =
            std::tuple(ReadRankingRows(event), event.Rows<RobotConfig>(ConfigConst::C_RobotTableName),
                       event.Rows<RobotBehaviorConfig>(ConfigConst::C_RobotBehaviorTableName));
        AddEventTexts(event);
    });
}

// Only the first row counts; further rows have no effect here. An empty table is logged, but the
// call goes on to FirstRowOf all the same.
const CollectionRankActivityConfig* CollectionRankActivityConfigManager::GetCollectionRankConfig() const {
    if (CollectionRankActivityConfigs.empty())
        DebugUtil::LogError("活动---CollectionRankActivityConfigs do not hava config !");
    return FirstRowOf(CollectionRankActivityConfigs);
}

}  // namespace events::collection_rank
