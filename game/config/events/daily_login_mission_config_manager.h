// The config of the daily login mission: the wins that each day asks for, and the reward.
#pragma once

#include <optional>

#include "game/core/singletons.h"
#include "game/core/ui_item_data.h"

namespace config {

struct DailyLoginMissionConfig {
    int Id{};
    List<int> OpenType;
    List<int> OpenTypeParam;
    Text Rewards;
    Text MissionRequireds;
};

class DailyLoginMissionConfigManager : public Singleton<DailyLoginMissionConfigManager> {
public:
    // A config without a row leaves the mission as it was.
    void InitConfigs(TextView configJson);

    // Null and none before a row has come.
    const config::DailyLoginMissionConfig* DailyLoginMissionConfig() const { return mission ? &*mission : nullptr; }
    List<UIItemData> RewardList() const;

    List<config::DailyLoginMissionConfig> ListdailyLoginMissionConfigs;
    List<int> MissionRequiredList;  // wins, from the first day on

private:
    std::optional<config::DailyLoginMissionConfig> mission;
};

}  // namespace config
