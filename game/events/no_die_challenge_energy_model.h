// The lives of the no-die challenge. It is never open yet, so there are none.
#pragma once

#include "game/analytics/item_change_reason_args.h"
#include "game/core/singletons.h"

namespace events {

class NoDieChallengeEnergyModel : public Singleton<NoDieChallengeEnergyModel> {
public:
    // Both are false where nothing has changed.
    bool CostEnergy(int /*count*/, const ItemChangeReasonArgs&) { return false; }
    bool AddEnergy(int /*count*/, const ItemChangeReasonArgs&) { return false; }
};

}  // namespace events
