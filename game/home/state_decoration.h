// The state of the home town and the home screen. In place of both it shows only the list of levels yet.
#pragma once

#include "game/framework/fsm_state.h"

namespace home {

class StateDecoration : public IFsmState {
public:
    FsmStateType Type() const override { return FsmStateType::Decoration; }
    Task<bool> PreEnterAsync(AnyFsmParam) override;
    void EnterFinish() override { PlayBgMusic(); }
    void Exit() override;
    void PlayBgMusic() override;
};

}  // namespace home
