// The state of the second game's lobby. It shows nothing yet.
#pragma once

#include "game/framework/fsm_state.h"

namespace second_game {

class StateBrenvikHome : public IFsmState {
public:
    FsmStateType Type() const override { return FsmStateType::BrenvikHome; }
};

}  // namespace second_game
