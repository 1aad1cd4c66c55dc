// The state of the home town and the home screen. In place of both it shows only the list of levels yet.
#pragma once

#include "game/framework/fsm_state.h"

namespace deco {

class StateDecoration : public IFsmState {
public:
    FsmStateType Type() const override { return FsmStateType::Decoration; }
    Task<bool> PreEnterAsync(AnyFsmParam) override;
    void EnterFinish() override { PlayBgMusic(); }
    void Exit() override;

    static void PlayBgMusic();
};

}  // namespace deco
