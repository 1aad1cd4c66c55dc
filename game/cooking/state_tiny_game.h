// The state of a cooking level. It starts no level yet.
#pragma once

#include "game/framework/fsm_state.h"

namespace cooking {

class StateTinyGame : public IFsmState {
public:
    FsmStateType Type() const override { return FsmStateType::Cooking; }
};

}  // namespace cooking
