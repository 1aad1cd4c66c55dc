/*
 * Turns the event's config text into checked task rows and keeps the last readable text in the
 * event's record. A text from the server is parsed first and saved after that has worked; readers
 * then come through TaskConfigList, which parses the saved text when no rows are held. ReadTasks
 * checks the rows both for the running event and, through TasksOf, for another event's saved text.
 */
#include "game/events/christmas/christmas_config_manager.h"

#include "engine/base/numbers.h"
#include "engine/base/record.h"
#include "game/config/events/event_config.h"
#include "game/core/debug_util.h"
#include "game/events/christmas/christmas_activity_model.h"
#include "game/save/events/storage_activity.h"
#include "game/save/storage_manager.h"

namespace events::christmas {

RECORD(ChristmasTaskConfig)

// Before the server has named the running event, that of the latest event which still has one.
static Text SavedChristmasConfig() {
    auto& model = Christmas();
    if (!model.ActivityId.IsEmpty()) return model.Storage().ActivityConfig;

    Text latest;
    // A later hit overwrites an earlier one, so the last filled record in the map's order wins.
    for (auto& [key, record] : GetStorage<StorageActivity>().ActivityChristmas)
        if (!record.ActivityConfig->IsEmpty()) latest = record.ActivityConfig;
    return latest;
}

List<int> ChristmasTaskConfig::ItemIdList() const {
    return RewardItem.IsEmpty() ? List<int>() : ParseStrictInts(RewardItem);
}

// A text that is no number counts as 0, which ReadTasks refuses; so Progress() divides by at least
// 1 for a task that was read here.
int ChristmasTaskConfig::RequiredNumber() const { return ParseInt(TaskParam).value_or(0); }

// Raises an error for one that the event can't work with.
static List<ChristmasTaskConfig> ReadTasks(const ConfigDocument& event) {
    List<ChristmasTaskConfig> tasks = event.Rows<ChristmasTaskConfig>(ConfigConst::C_ChristmasTaskTableName);
    // Ids have to be 1, 2, 3 and so on in row order, as others use them as positions. Rows 1, 3
    // fail at the second, where 3 meets the expected 2.
    for (int id = 1; const ChristmasTaskConfig& task : tasks) {
        // The main window takes the first building of such a task without looking whether there is
        // one.
        bool lacksBuilding = task.ItemIdList().empty() && task.Style() == ChristmasTaskConfig::RewardStyle::Building;
        if (task.Id != id++ || task.RequiredNumber() < 1 || lacksBuilding)
            throw Error(Format("Task {0} is of no use", task.Id));
    }
    return tasks;
}

List<ChristmasTaskConfig> ChristmasConfigManager::TasksOf(TextView configJson) {
    List<ChristmasTaskConfig> rows;
    if (!configJson.empty())
        ReadEventConfig(configJson, NoEventConfig, [&](const ConfigDocument& event) { rows = ReadTasks(event); });
    return rows;
}

bool ChristmasConfigManager::InitConfigs(TextView configJson) {
    if (configJson.empty())
        DebugUtil::LogError("活动---Christmas2021 activity config error!");
    else if (DeserilizeConfig(configJson))
        Christmas().Storage().ActivityConfig = Text(configJson);
    else
        return false;
    // Reached for an empty text too: TaskConfigList then loads the saved config if no rows are
    // held, so the event can still run.
    return !TaskConfigList().empty();
}

bool ChristmasConfigManager::DeserilizeConfig(TextView configJson) {
    if (configJson.empty()) return false;
    return ReadEventConfig(configJson, NoEventConfig, [this](const ConfigDocument& event) {
        // The right side is built in full before anything is assigned, so an error from ReadTasks
        // leaves both lists as they were.
        std::tie(ActivityConfigList, tasks) =
            std::tuple(event.Rows<config::ActivityConfig>(ConfigConst::C_ActivityTableName), ReadTasks(event));
    });
}

void ChristmasConfigManager::UpdateConfig() {
    if (tasks.IsNone()) DeserilizeConfig(SavedChristmasConfig());
}

const List<ChristmasTaskConfig>& ChristmasConfigManager::TaskConfigList() {
    UpdateConfig();
    return tasks;
}

// Looks at the rows already held and, unlike TaskConfigList, doesn't load the saved config first.
const ChristmasTaskConfig* ChristmasConfigManager::GetTaskConfig(int id) const {
    return FirstRowOf(tasks, &ChristmasTaskConfig::Id, id);
}

const ActivityConfig* ChristmasConfigManager::ActivityConfig() const { return FirstRowOf(ActivityConfigList); }

}  // namespace events::christmas
