// Follows the launch, and is entered again whenever the save has been replaced or the login lost. It takes the town
// down, and logs in behind the loading screen.
#pragma once

#include "game/framework/fsm_state.h"

namespace launch {

class StateLogin : public IFsmState {
public:
    FsmStateType Type() const override { return FsmStateType::Login; }
    Task<bool> PreEnterAsync(AnyFsmParam) override;
    void EnterFinish() override;
};

}  // namespace launch
