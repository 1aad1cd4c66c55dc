// The loading curtain as the state machine draws it: dressed for the state that comes.
#pragma once

#include "game/framework/fsm.h"
#include "game/ui/loading_transition_controller.h"

namespace launch {

class StateCurtain final : public FsmCurtain {
public:
    // An error when the town or a level comes without its own parameter.
    static LoadingTransitionPara ParaFor(FsmStateType newState, const AnyFsmParam& param);

    void Show(FsmStateType newState, const AnyFsmParam& param, Function<void()> shown) override;
    bool IsOpen() const override { return LoadingTransitionController::IsOpen(); }
    void Hide(Function<void()> hidden) override { LoadingTransitionController::Hide(hidden); }
    void OfferRetry(Function<void()> retry) override;
    void WithdrawRetry() override;
};

}  // namespace launch
