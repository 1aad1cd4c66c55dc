// The config of the mystery box: how many wins open it, and the boosts that it may hold.
#pragma once

#include "engine/base/list.h"
#include "game/core/singletons.h"

namespace events::mystery_box {

struct MysteryBoxConfig {
    int Id{};
    List<int> OpenType;
    List<int> OpenTypeParam;
    int MinWinLevelAmout{};
    int RandomConfigId{};
};

struct MysteryBoxRandomConfig {
    int Id{};
    List<int> ItemType;  // boosts
    List<int> ItemWeight;
};

class MysteryBoxConfigManager : public Singleton<MysteryBoxConfigManager> {
public:
    // False for a broken one, which leaves the earlier one whole.
    bool InitConfigs(TextView configJson);
    // The first row, and the draw that it names; or null.
    const MysteryBoxConfig* GetMysteryBoxConfig() const;
    const MysteryBoxRandomConfig* GetMysteryBoxRandomConfig() const;

    List<MysteryBoxConfig> MysteryBoxConfigs;
    List<MysteryBoxRandomConfig> MysteryBoxRandomConfigs;
};

}  // namespace events::mystery_box
