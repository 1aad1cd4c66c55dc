// The tables by which levels adapt to the player, filled once at launch. Look-ups answer the first row that fits, or
// null: then nothing is adapted.
#pragma once

#include "game/config/cooking/difficulty_rows.h"
#include "game/core/singletons.h"

namespace config {

class AdjustLevelConfigManager : public Singleton<AdjustLevelConfigManager> {
public:
    void InitConfigs();

    // The player's group, by the money spent until now and the campaign. The first row serves where none fits.
    const AdjustLevelUserGroupConfig* GetUserConfig() const;
    // For the player's group.
    const StandardConfig* GetStandardConfig(AdjustLevelMode mode, int mapId) const;
    const DifficultyConfig* GetDifficultyConfig(const CopyConfig& level, AdjustLevelMode mode) const;
    const ShuffleConfig* GetShuffleConfig(int customers) const;

    List<DifficultyConfig> DifficultyConfigs;
    List<StandardConfig> StandardConfigs;
    List<ShuffleConfig> ShuffleConfigs;
    List<AdjustLevelUserGroupConfig> UserGroupConfigs;
};

}  // namespace config
