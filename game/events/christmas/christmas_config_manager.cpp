#include "game/events/christmas/christmas_config_manager.h"

#include "engine/base/record.h"
#include "game/config/events/event_config.h"
#include "game/core/debug_util.h"
#include "game/events/christmas/christmas_activity_model.h"
#include "game/save/events/storage_activity.h"
#include "game/save/storage_manager.h"

namespace events {

RECORD(ChristmasTaskConfig)

// Before the server has named the running event, that of the latest event which still has one.
static Text SavedChristmasConfig() {
    auto& model = events::ChristmasActivityModel::Instance();
    if (!model.ActivityId.IsEmpty()) return model.Storage().ActivityConfig;

    Text latest;
    for (auto& [key, record] : GetStorage<StorageActivity>().ActivityChristmas)
        if (!record.ActivityConfig->IsEmpty()) latest = record.ActivityConfig;
    return latest;
}

void ChristmasConfigManager::InitConfigs(TextView configJson) {
    if (configJson.empty()) return DebugUtil::LogError("活动---Christmas2021 activity config error!");
    if (DeserilizeConfig(configJson))
        events::ChristmasActivityModel::Instance().Storage().ActivityConfig = Text(configJson);
}

bool ChristmasConfigManager::DeserilizeConfig(TextView configJson) {
    if (configJson.empty()) return false;
    return ReadEventConfig(configJson, NoEventConfig, [this](const ConfigDocument& event) {
        std::tie(ActivityConfigList, tasks) =
            std::tuple(event.Rows<config::ActivityConfig>(ConfigConst::C_ActivityTableName),
                       event.Rows<ChristmasTaskConfig>(ConfigConst::C_ChristmasTaskTableName));
    });
}

void ChristmasConfigManager::UpdateConfig() {
    if (tasks.IsNone()) DeserilizeConfig(SavedChristmasConfig());
}

const List<ChristmasTaskConfig>& ChristmasConfigManager::TaskConfigList() {
    UpdateConfig();
    return tasks;
}

const ChristmasTaskConfig* ChristmasConfigManager::GetTaskConfig(int id) const {
    return FirstRowOf(tasks, &ChristmasTaskConfig::Id, id);
}

const ActivityConfig* ChristmasConfigManager::ActivityConfig() const { return FirstRowOf(ActivityConfigList); }

}  // namespace events
