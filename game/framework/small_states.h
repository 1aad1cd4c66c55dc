// The two states that are too small for a room of their own.
#pragma once

#include "game/framework/fsm_state.h"

namespace framework {

// While the intro video plays.
class StateCG : public IFsmState {
public:
    FsmStateType Type() const override { return FsmStateType::CG; }
};

struct FsmParamTransition : FsmParam {
    explicit FsmParamTransition(FsmStateType nextState, AnyFsmParam nextParam = {})
        : nextState(nextState), nextParam(std::move(nextParam)) {}
    FsmStateType nextState;
    AnyFsmParam nextParam;
};

// Stands between two states, and leads on to the one that its parameter names.
class StateTransition : public IFsmState {
public:
    FsmStateType Type() const override { return FsmStateType::Transition; }
    Task<bool> PreEnterAsync(AnyFsmParam param) override;
    void EnterFinish() override;

private:
    AnyFsmParam onward;
};

}  // namespace framework
