// The state that logs the player in and chooses the first screen. It shows no screen and asks no server yet: the game
// goes on at once with the local save.
#pragma once

#include "game/framework/fsm_state.h"

namespace launch {

class StateLogin : public IFsmState {
public:
    FsmStateType Type() const override { return FsmStateType::Login; }
    void EnterFinish() override;
};

}  // namespace launch
