// The game's first state, which brings it from a cold start to where the player can log in. It runs its steps at once
// and stays: there is no consent, no loading screen and no change to the login yet.
#pragma once

#include "game/framework/fsm_state.h"

namespace launch {

class StateLaunch : public IFsmState {
public:
    FsmStateType Type() const override { return FsmStateType::Launch; }
    Task<bool> PreEnterAsync(AnyFsmParam) override;
};

}  // namespace launch
