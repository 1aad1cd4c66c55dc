// The keys that open rounds and restaurants.
#pragma once

#include "game/analytics/item_change_reason_args.h"
#include "game/core/resource_id.h"
#include "game/core/singletons.h"

namespace progress {

class KeyModel : public Singleton<KeyModel> {
public:
    static int PlayerKeys();
    // Both kinds count as keys, and each also as its own resource. False for less than 1.
    bool AddKey(int num, const ItemChangeReasonArgs& args, ResourceId resourceId);
    // False, and nothing is taken, for less than 1 or more than there are.
    bool CostKey(int costNum);
    // Whether their bar is shown: until the level is played from which on new keys are won.
    bool CanShow() const;
};

}  // namespace progress
