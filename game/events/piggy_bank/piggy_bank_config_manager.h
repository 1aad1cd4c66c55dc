// The config of a piggy bank: its chain of piggies, and where each spending group enters that after the free one.
#pragma once

#include "engine/base/list.h"
#include "game/config/spending_groups.h"

namespace events::piggy_bank {

struct PiggyBankActivityConfig {
    int Id{};
    Text Name;
    List<int> OpenType;  // of the first row
    List<int> OpenTypeParam;
    int RewardUp{};  // gems when it is full
    int ShopItemId{};
    int DropDiamond{};  // for each win
    int PiggyId{};
    int NextPiggyId{};
    int Deep{};  // where a group enters: how many it may buy

    bool IsFreePiggy() const { return NextPiggyId == -1 || Deep == 0; }
    // It follows itself.
    bool IsLastPiggy() const { return NextPiggyId == PiggyId && NextPiggyId != 0; }
};

class PiggyBankActivityConfigManager {
public:
    // False for a broken one, which leaves the earlier one whole. One without groups keeps the earlier groups.
    bool InitConfigs(TextView configJson);

    const List<PiggyBankActivityConfig>& GetAllPiggyBankActivityConfigs() const { return piggies; }
    // Each is the first row that fits, or null.
    const PiggyBankActivityConfig* GetFreePiggyBankActivityConfig() const;
    const PiggyBankActivityConfig* GetPiggyBankActivityConfig(int piggyId) const;
    // For an id of 0, the one that the player's spending fits now.
    const UserGroupConfig* GetUserGroupConfig(int chosenId) const;

private:
    List<PiggyBankActivityConfig> piggies;
    List<UserGroupConfig> groups;
};

}  // namespace events::piggy_bank
