// The config of the Easter track, with its free and its paid line.
#pragma once

#include "game/core/singletons.h"

namespace events::easter {

struct EasterDayActivityConfig {
    int Id{};
    List<int> OpenType;
    List<int> OpenTypeParam;
    int ShopId{};  // the paid line
};

struct EasterDayActivityLevelConfig {
    int Id{};
    int UpgradeNeed{};  // wins
    Text NormalRewards;
    Text PurchaseRewards;
    int NormalRewardType{};
    int PurchaseRewardType{};
    Text BoxIcon;
    Text DecoIcon;
};

class EasterDayConfigManager : public Singleton<EasterDayConfigManager> {
public:
    // False for a broken one, which leaves the earlier one whole.
    bool InitConfigs(TextView configJson);

    // Each is the first row that fits, or null.
    const EasterDayActivityConfig* GetActivityConfig() const;
    const EasterDayActivityLevelConfig* GetLevelConfig(int level) const;

    List<EasterDayActivityConfig> ActivityConfigs;
    List<EasterDayActivityLevelConfig> ActivityLevelConfigs;
};

}  // namespace events::easter
