// The state of the merge game. It shows nothing yet.
#pragma once

#include "game/framework/fsm_state.h"

namespace merge {

class StateMergeGame : public IFsmState {
public:
    FsmStateType Type() const override { return FsmStateType::Merge; }
};

}  // namespace merge
