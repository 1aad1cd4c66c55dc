/*
 * Carries the game from one top-level state to another. ChangeState looks up the target and picks
 * one of two paths, in the open or behind the curtain; both go through Enter, which exits the old
 * state and starts the new one. A failure in the open offers the player a retry, while one behind
 * the curtain leads to the login. Because entering may wait, another change can take over
 * meanwhile, so the failure paths compare current with their own state.
 */
#include "game/framework/fsm.h"

#include "game/core/debug_util.h"

namespace framework {

static bool NeedsCurtain(FsmStateType from, FsmStateType to) {
    using enum FsmStateType;
    auto isAway = [](FsmStateType type) { return type == Cooking || type == Dress || type == Merge; };
    // Decoration to Cooking is covered, and so is the way back; Cooking to Merge or Login to
    // Decoration is not.
    return (from == Decoration && isAway(to)) || (isAway(from) && to == Decoration);
}

void Fsm::RigsterState(FsmStateType type, std::unique_ptr<IFsmState> state) {
    if (!states.try_emplace(type, std::move(state)).second)
        throw Error("the state " + NameOf(type) + " is registered already");
}

void Fsm::ChangeState(FsmStateType newStateType, AnyFsmParam stateParam, bool force, Function<void()> callBack) {
    auto found = states.find(newStateType);
    if (found == states.end()) return DebugUtil::LogError("ChangeState, new state is null!");
    Ref<IFsmState> state = found->second.get();
    if (state == current && !force) return;

    if (!NeedsCurtain(CurrentType(), state->Type())) {
        ChangeInTheOpen(state, stateParam, callBack);
        return;
    }
    Guarded("a change of state was abandoned", [&] {
        // The old state stays current until the curtain reports that it is shown. If Show throws,
        // no state has been exited. The values are captured by copy because the callback may run
        // after this method has returned.
        curtain->Show(state->Type(), stateParam, [=, this] { ChangeBehindCurtain(state, stateParam, callBack); });
    });
}

void Fsm::Update(float deltaTime) {
    if (current) current->Update(deltaTime);
}

void Fsm::EnterFinish() {
    if (current) current->EnterFinish();
}

Task<bool> Fsm::Enter(Ref<IFsmState> state, AnyFsmParam param) {
    // The flag is cleared along with the offer, so one offer is withdrawn only once.
    if (std::exchange(offersRetry, false)) curtain->WithdrawRetry();
    previous = current;
    // An error in the old state's exit is caught, as it must not keep the new state from being
    // entered.
    if (current) Guarded("a state failed to exit", [&] { current->Exit(); });
    current = state;
    return state->PreEnterAsync(param);
}

Task<> Fsm::ChangeInTheOpen(Ref<IFsmState> state, AnyFsmParam param, Function<void()> callBack) {
    bool isReady = false;
    try {
        isReady = co_await Enter(state, param);
    } catch (...) {
        // Going back unasked would circle between the login and the state that fails.
        LogCaught("a state could not be entered");
        // Only a failed launch is tried again from the launch; after any other state the retry
        // begins at the login.
        FsmStateType start = state->Type() == FsmStateType::Launch ? FsmStateType::Launch : FsmStateType::Login;
        // Another state was entered during the wait, so this failure no longer concerns the
        // player.
        if (current != state) co_return;
        offersRetry = true;
        // Force is needed because the failed state is still current and may be the very one to
        // start again.
        curtain->OfferRetry([this, start] { ChangeState(start, {}, /*force=*/true); });
        co_return;
    }
    Guarded("the callback of a change of state failed", callBack);
    if (isReady) EnterFinish();
}

Task<> Fsm::ChangeBehindCurtain(Ref<IFsmState> state, AnyFsmParam param, Function<void()> callBack) {
    try {
        co_await Enter(state, param);
    } catch (...) {
        LogCaught("a state could not be entered");
        GiveUp(state);
        co_return;
    }
    Guarded("the callback of a change of state failed", callBack);
    if (curtain->IsOpen())
        curtain->Hide([this] { EnterFinish(); });
    else
        EnterFinish();
}

// The player must not be left behind the curtain, nor in a state that is half built.
void Fsm::GiveUp(Ref<IFsmState> state) {
    if (curtain->IsOpen()) curtain->Hide({});
    // The login needs no curtain, so this change runs in the open, where a further failure offers
    // a retry.
    if (current == state) ChangeState(FsmStateType::Login);
}

}  // namespace framework
