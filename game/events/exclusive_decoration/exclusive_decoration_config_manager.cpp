/*
 * Reads the event's two tables and answers their rows. The activity's row holds the steps as one
 * text, which TaskDict splits, and the ids found there lead to the task rows.
 */
#include "game/events/exclusive_decoration/exclusive_decoration_config_manager.h"

#include "engine/base/numbers.h"
#include "engine/base/record.h"
#include "game/config/events/event_config.h"
#include "game/core/utils/string_utils.h"

namespace events::exclusive_decoration {

RECORD(ExclusiveDecorationAcitivityConfig)
RECORD(ExclusiveDecorationTaskConfig)

Map<int, List<int>> ExclusiveDecorationAcitivityConfig::TaskDict() const {
    Map<int, List<int>> stages;
    // The size before adding is the next step's number, so steps run from 0 without gaps:
    // "101,102#201" gives 0 with 101 and 102, and 1 with 201.
    for (const Text& group : StringUtils::TryParse(Task, '#'))
        stages.Add(stages.size(), StringUtils::ParseToIntList(group));
    return stages;
}

// Text that isn't a number gives 0, which the model's InitConfigs turns down.
int ExclusiveDecorationTaskConfig::Target() const { return ParseInt(TaskParam).value_or(0); }

bool ExclusiveDecorationConfigManager::InitConfigs(TextView configJson) {
    return ReadEventConfig(configJson, NoEventConfig, [this](const ConfigDocument& event) {
        // Both tables are read into the tuple before either list is replaced, so the two don't
        // come from different configs.
        std::tie(AcitivityConfigs, TaskConfigs) =
            std::tuple(event.Rows<ExclusiveDecorationAcitivityConfig>(ConfigConst::C_ActivityTableName),
                       event.Rows<ExclusiveDecorationTaskConfig>("taskconfig"));
    });
}

const ExclusiveDecorationAcitivityConfig* ExclusiveDecorationConfigManager::GetActivityConfig() const {
    return FirstRowOf(AcitivityConfigs);
}

const ExclusiveDecorationTaskConfig* ExclusiveDecorationConfigManager::GetTaskConfig(int id) const {
    return FirstRowOf(TaskConfigs, &ExclusiveDecorationTaskConfig::Id, id);
}

}  // namespace events::exclusive_decoration
