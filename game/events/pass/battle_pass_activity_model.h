// The level pass. It is never open yet.
#pragma once

#include "game/core/singletons.h"

namespace events {

class BattlePassActivityModel : public Singleton<BattlePassActivityModel> {
public:
    // The folder of its windows, which goes by its look.
    Text GetUIPath() const { return "Activities/BattlePass"; }
};

}  // namespace events
