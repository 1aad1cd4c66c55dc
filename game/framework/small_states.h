// The four states that are too small for a room of their own.
#pragma once

#include "game/framework/fsm_state.h"

namespace events {
enum class EActivityType;
}

namespace framework {

struct FsmParamEnterActivity : FsmParam {
    events::EActivityType ActivityType{};
    bool RecommendLevel = false;
};

// A live event's own screens. Leaving it clears away all that moves, shows or downloads.
class StateActivity : public IFsmState {
public:
    FsmStateType Type() const override { return FsmStateType::Activity; }
    Task<bool> PreEnterAsync(AnyFsmParam param) override;
    void Exit() override;
};

// While the intro video plays.
class StateCG : public IFsmState {
public:
    FsmStateType Type() const override { return FsmStateType::CG; }
};

// The dress-up shop.
class StateDress : public IFsmState {
public:
    FsmStateType Type() const override { return FsmStateType::Dress; }
    Task<bool> PreEnterAsync(AnyFsmParam) override;
    void Update(float deltaTime) override;
    void Exit() override;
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
