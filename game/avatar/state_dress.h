// The state of the dress-up shop.
#pragma once

#include "game/framework/fsm_state.h"

namespace avatar {

class StateDress : public IFsmState {
public:
    FsmStateType Type() const override { return FsmStateType::Dress; }
    Task<bool> PreEnterAsync(AnyFsmParam) override;
    void EnterFinish() override;
    void Update(float deltaTime) override;
    void Exit() override;
    void PlayBgMusic() override;
};

}  // namespace avatar
