// The state that logs the player in and chooses the first screen. It does neither yet.
#pragma once

#include "game/framework/fsm_state.h"

namespace launch {

class StateLogin : public IFsmState {
public:
    FsmStateType Type() const override { return FsmStateType::Login; }
};

}  // namespace launch
