/*
 * Reads the tables of the daily login mission into the singleton and turns the first row's texts
 * into win counts and awards, which the model then looks up by day.
 */
#include "game/events/login_mission/daily_login_mission_config_manager.h"

#include "engine/base/record.h"
#include "game/config/events/event_config.h"
#include "game/core/utils/string_utils.h"

namespace events::login_mission {

RECORD(DailyLoginMissionConfig)

bool DailyLoginMissionConfigManager::InitConfigs(TextView configJson) {
    return ReadEventConfig(
        configJson, "活动---DailyLoginMissionConfigManager activity config error!",
        [this](const ConfigDocument& document) {
            auto rows = document.Rows<login_mission::DailyLoginMissionConfig>(ConfigConst::C_ActivityTableName);
            // mission and MissionRequiredList are set together from the first row; later rows are
            // kept in the list alone.
            if (!rows.empty()) {
                MissionRequiredList = ParseStrictInts(rows.front().MissionRequireds);
                mission = rows.front();
            }
            // The move comes last because the first row is still read above.
            ListdailyLoginMissionConfigs = std::move(rows);
            AddEventTexts(document);
        });
}

List<UIItemData> DailyLoginMissionConfigManager::RewardList() const {
    return mission ? StringUtils::StringToAwards(mission->Rewards) : List<UIItemData>();
}

}  // namespace events::login_mission
