/*
 * Reads the two Easter tables out of the event's JSON and hands out single rows from them. The
 * lists are replaced together by a successful read, and lookups give null where no row fits.
 */
#include "game/events/easter/easter_day_config_manager.h"

#include "engine/base/record.h"
#include "game/config/events/event_config.h"

namespace events::easter {

RECORD(EasterDayActivityConfig)
RECORD(EasterDayActivityLevelConfig)

bool EasterDayConfigManager::InitConfigs(TextView configJson) {
    return ReadEventConfig(configJson, "活动---EasterDayConfig activity config error!",
                           [this](const ConfigDocument& event) {
                               // Both tables are read into a temporary pair before either member
                               // is assigned, so the members change together.
                               std::tie(ActivityConfigs, ActivityLevelConfigs) =
                                   std::tuple(event.Rows<EasterDayActivityConfig>(ConfigConst::C_ActivityTableName),
                                              event.Rows<EasterDayActivityLevelConfig>("activitylevel"));
                           });
}

const EasterDayActivityConfig* EasterDayConfigManager::GetActivityConfig() const { return FirstRowOf(ActivityConfigs); }

const EasterDayActivityLevelConfig* EasterDayConfigManager::GetLevelConfig(int level) const {
    // Matches by Id, not by place in the list; of rows with the same Id the first counts.
    return FirstRowOf(ActivityLevelConfigs, &EasterDayActivityLevelConfig::Id, level);
}

}  // namespace events::easter
