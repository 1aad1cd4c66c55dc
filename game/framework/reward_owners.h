// Who keeps the resources that don't lie in the purse: lives, boosts, unlimited time. Each enters itself for its ids,
// and CommonUtils::AddReward finds it here.
#pragma once

#include "engine/base/map.h"
#include "game/analytics/item_change_reason_args.h"
#include "game/core/resource_id.h"
#include "game/core/singletons.h"

namespace framework {

struct RewardOwner {
    // What lasts for a time is granted in seconds, and held in milliseconds.
    void (*grant)(ResourceId id, int amount, const ItemChangeReasonArgs& reason);
    int64_t (*holding)(ResourceId id);
    bool takesAddRes = false;  // also UserDataMoudule::AddRes hands these ids over, and books nothing itself
};

class RewardOwners : public Singleton<RewardOwners> {
public:
    void Enter(ResourceId id, const RewardOwner& owner) { owners[id] = owner; }
    void Enter(ResourceId first, ResourceId last, const RewardOwner& owner) {
        for (int id = int(first); id <= int(last); ++id) Enter(ResourceId(id), owner);
    }
    const RewardOwner* Find(ResourceId id) const { return owners.Find(id); }

private:
    Map<ResourceId, RewardOwner> owners;
};

}  // namespace framework
