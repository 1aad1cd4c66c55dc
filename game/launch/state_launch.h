// The game's first state, which brings it from a cold start to where the player can log in. It runs its steps at once:
// there is no consent and no loading screen yet.
#pragma once

#include "game/framework/fsm_state.h"

namespace launch {

class StateLaunch : public IFsmState {
public:
    FsmStateType Type() const override { return FsmStateType::Launch; }
    Task<bool> PreEnterAsync(AnyFsmParam) override;
    void EnterFinish() override { isReady = true; }
    void Update(float deltaTime) override;

private:
    bool isReady = false;
};

}  // namespace launch
