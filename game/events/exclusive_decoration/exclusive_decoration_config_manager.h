// The config of the event in which tasks earn exclusive decorations.
#pragma once

#include "engine/base/map.h"
#include "game/core/singletons.h"

namespace events::exclusive_decoration {

struct ExclusiveDecorationAcitivityConfig {
    int Id{};
    List<int> OpenType;
    List<int> OpenTypeParam;
    List<int> ResCountList;  // by stage, from 0
    Text Task;               // "101,102#201"

    // By stage: the tasks of which one is drawn.
    Map<int, List<int>> TaskDict() const;
};

struct ExclusiveDecorationTaskConfig {
    int Id{};
    Text Desc;  // a text's key
    int TaskType{};
    Text TaskParam;

    int Target() const;
};

class ExclusiveDecorationConfigManager : public Singleton<ExclusiveDecorationConfigManager> {
public:
    // False for a broken one, which leaves the earlier one whole.
    bool InitConfigs(TextView configJson);

    // Each is the first row that fits, or null.
    const ExclusiveDecorationAcitivityConfig* GetActivityConfig() const;
    const ExclusiveDecorationTaskConfig* GetTaskConfig(int id) const;

    List<ExclusiveDecorationAcitivityConfig> AcitivityConfigs;
    List<ExclusiveDecorationTaskConfig> TaskConfigs;
};

}  // namespace events::exclusive_decoration
