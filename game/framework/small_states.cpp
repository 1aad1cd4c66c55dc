/*
 * Keeps the parameter from PreEnterAsync until EnterFinish, which then changes to the state that
 * it names.
 */
#include "game/framework/small_states.h"

#include "game/framework/my_main.h"

namespace framework {

Task<bool> StateTransition::PreEnterAsync(AnyFsmParam param) {
    onward = param;
    co_return true;
}

void StateTransition::EnterFinish() {
    // Emptied before the change, so one parameter leads on at most once.
    AnyFsmParam param = std::exchange(onward, nullptr);
    if (auto* next = param.As<FsmParamTransition>()) Main::Game().Fsm.ChangeState(next->nextState, next->nextParam);
}

}  // namespace framework
