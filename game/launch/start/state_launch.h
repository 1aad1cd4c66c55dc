// The game's first state. Entering it again starts the launch anew.
#pragma once

#include "game/framework/fsm_state.h"
#include "game/launch/start/launching.h"

namespace launch {

class StateLaunch : public IFsmState {
public:
    FsmStateType Type() const override { return FsmStateType::Launch; }
    Task<bool> PreEnterAsync(AnyFsmParam) override {
        launching.Restart();
        co_return true;
    }
    void Update(float) override { launching.Update(); }

private:
    Launching launching;
};

}  // namespace launch
