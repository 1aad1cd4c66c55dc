// The config of the daily login mission: the wins that each day asks for, and the reward.
#pragma once

#include <optional>

#include "game/core/singletons.h"
#include "game/core/ui_item_data.h"

namespace events::login_mission {

struct DailyLoginMissionConfig {
    int Id{};
    List<int> OpenType;
    List<int> OpenTypeParam;
    Text Rewards;
    Text MissionRequireds;
};

class DailyLoginMissionConfigManager : public Singleton<DailyLoginMissionConfigManager> {
public:
    // False for a broken one. That, and one without a row, leaves the mission as it was.
    bool InitConfigs(TextView configJson);

    // Null and none before a row has come.
    const login_mission::DailyLoginMissionConfig* DailyLoginMissionConfig() const {
        return mission ? &*mission : nullptr;
    }
    List<UIItemData> RewardList() const;

    List<login_mission::DailyLoginMissionConfig> ListdailyLoginMissionConfigs;
    List<int> MissionRequiredList;  // wins, from the first day on

private:
    std::optional<login_mission::DailyLoginMissionConfig> mission;
};

}  // namespace events::login_mission
