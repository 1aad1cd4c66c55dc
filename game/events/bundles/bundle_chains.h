// The config of the step bundle and of the magic box: chains of bundles. The player's spending group names his first
// chain, and each chain the next. Where he stands is in the event's record.
#pragma once

#include "game/config/events/event_config.h"
#include "game/config/spending_groups.h"
#include "game/core/debug_util.h"
#include "game/core/utils/string_utils.h"

namespace events::bundles {

constexpr int NoNextBundle = -1;

template <class Chain, class Bundle, class Record>
class BundleChains {
public:
    List<Chain> ActivityConfigs;

    // False for a broken one, which leaves the earlier one whole. A text without groups keeps the earlier groups.
    bool InitConfigs(TextView configJson) {
        return ReadEventConfig(configJson, NoEventConfig, [this](const ConfigDocument& document) {
            auto groups = document.Rows<StepBundleUserGroupConfig>(ConfigConst::C_UpgradeBundleUserGroupTableName);
            auto chains = document.Rows<Chain>(ConfigConst::C_ActivityTableName);
            auto bundles = document.Rows<Bundle>(ConfigConst::C_UpgradeBundleBundleTableName);
            for (const Chain& chain : chains)
                for (int id : BundleGroups(chain))
                    if (!FirstRowOf(bundles, &Bundle::Id, id))
                        throw Error(Format("chain {0} names the bundle {1}, which has no row", chain.Id, id));
            if (!groups.IsNone()) allUserGroupConfigs = std::move(groups);
            ActivityConfigs = std::move(chains);
            allBundleConfigs = std::move(bundles);
        });
    }

    static List<int> BundleGroups(const Chain& chain) { return StringUtils::ParseToIntList(chain.BundleGroup); }

    // Chooses one if the player has none; 0 where no group names any.
    int GetActivityConfigId() {
        if (Storage().ActivityConfigId != 0) return Storage().ActivityConfigId;
        const StepBundleUserGroupConfig* group = MatchSpendingGroup(allUserGroupConfigs);
        if (!group || group->ActivityConfigId == 0) return 0;
        DebugUtil::Log("GetUserGroupConfig id = {0}", group->Id);
        BeginChain(group->ActivityConfigId);
        return group->ActivityConfigId;
    }

    // Each is null without such a row.
    const Chain* GetActivedActivityConfig() {
        int id = ActivityConfigs.empty() ? 0 : GetActivityConfigId();
        return id == 0 ? nullptr : FirstRowOf(ActivityConfigs, &Chain::ActivityConfigId, id);
    }
    const Bundle* GetBundleConfig(int bundleId) const { return FirstRowOf(allBundleConfigs, &Bundle::Id, bundleId); }
    const Bundle* GetActivedBundleConfig() { return GetBundleConfig(Storage().BundleId); }

    // Puts the player on its first bundle. With 0 his group chooses anew.
    void BeginChain(int activityConfigId) {
        Storage().ActivityConfigId = activityConfigId;
        const Chain* chain = GetActivedActivityConfig();
        if (List<int> ids = chain ? BundleGroups(*chain) : List<int>(); !ids.empty()) Storage().BundleId = ids[0];
    }

protected:
    ~BundleChains() = default;
    virtual Record& Storage() const = 0;

private:
    List<StepBundleUserGroupConfig> allUserGroupConfigs;
    List<Bundle> allBundleConfigs;
};

}  // namespace events::bundles
