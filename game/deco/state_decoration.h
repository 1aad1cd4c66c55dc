// The state of the home town and the home screen. It shows nothing yet.
#pragma once

#include "game/framework/fsm_state.h"

namespace deco {

class StateDecoration : public IFsmState {
public:
    FsmStateType Type() const override { return FsmStateType::Decoration; }

    static void PlayBgMusic();
};

}  // namespace deco
