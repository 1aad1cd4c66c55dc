// The state of a cooking level. It starts no level yet.
#pragma once

#include "game/framework/fsm_state.h"

namespace cooking {

class StateTinyGame : public IFsmState {
public:
    FsmStateType Type() const override { return FsmStateType::Cooking; }

    // The music of the restaurant whose level is being played; without a level, none.
    void PlayBgMusic() {}
};

}  // namespace cooking
