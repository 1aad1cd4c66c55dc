// The config of the magic hat: its buffs, and for each hat the group that it draws from.
#pragma once

#include "game/config/events/activity_config.h"
#include "game/cooking/video_buff/video_random_buff_model.h"

namespace events::magic_hat {

// Its weight stands in the groups.
using MagicHatBuffConfig = VideoRandomBuffConfig;

struct MagicHatRandomConfig {
    int Id{};
    List<int> BuffId;
    List<int> BuffWeight;
};

class MagicHatConfigManager : public Singleton<MagicHatConfigManager> {
public:
    // False for a broken one, which leaves the earlier one whole.
    bool InitConfigs(TextView configJson);

    List<ActivityConfig> ActivityConfigList;
    List<MagicHatBuffConfig> BuffConfigList;
    List<MagicHatRandomConfig> RandomConfigList;  // the normal hat's, then the advanced one's; never empty
};

}  // namespace events::magic_hat
