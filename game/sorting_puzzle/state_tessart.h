// The state of a level of the sorting puzzle. It starts no level yet.
#pragma once

#include "game/framework/fsm_state.h"

namespace sorting_puzzle {

class StateTessart : public IFsmState {
public:
    FsmStateType Type() const override { return FsmStateType::Tessart; }
};

}  // namespace sorting_puzzle
