// The game is always in one top-level state, and this changes it:
//
//     MyMain::myGame().Fsm.ChangeState(FsmStateType::Cooking, levelParam);
//
// The old state exits, the new one becomes current and runs its pre-enter step, the caller is called back, and the
// entry is finished. Changes are not queued: one that is asked for while another waits runs at once, and each ends by
// finishing the entry of the state that is current then.
#pragma once

#include "engine/base/function.h"
#include "game/framework/fsm_state.h"

namespace framework {

// What covers the screen on the ways to and from the home town.
class FsmCurtain {
public:
    virtual ~FsmCurtain() = default;
    // An error when the parameter is not the one that this state takes.
    virtual void Show(FsmStateType newState, const AnyFsmParam& param, Function<void()> shown) = 0;
    virtual bool IsOpen() const = 0;
    // Gives the touches back too.
    virtual void Hide(Function<void()> hidden) = 0;
    // Tells the player that something went wrong, and calls back when he asks for another try.
    virtual void OfferRetry(Function<void()> retry) = 0;
    // Another state is entered, so the question is out of date.
    virtual void WithdrawRetry() = 0;
};

class Fsm {
public:
    explicit Fsm(std::unique_ptr<FsmCurtain> curtain) : curtain(std::move(curtain)) {}

    // An error when the number has a state already.
    void RigsterState(FsmStateType type, std::unique_ptr<IFsmState> state);

    // Runs up to the first wait and returns. The current state is entered anew only with `force`. `callBack` comes when
    // the pre-enter step is over, whatever it answered.
    void ChangeState(FsmStateType newStateType, AnyFsmParam stateParam = {}, bool force = false,
                     Function<void()> callBack = {});

    // These two go to the current state.
    void Update(float deltaTime);
    void EnterFinish();

    // None before the first change.
    Ref<IFsmState> CurrentState() const { return current; }
    Ref<IFsmState> PreviousState() const { return previous; }
    // Non before the first change.
    FsmStateType CurrentType() const { return current ? current->Type() : FsmStateType::Non; }

private:
    Task<bool> Enter(Ref<IFsmState> state, AnyFsmParam param);
    Task<> ChangeInTheOpen(Ref<IFsmState> state, AnyFsmParam param, Function<void()> callBack);
    Task<> ChangeBehindCurtain(Ref<IFsmState> state, AnyFsmParam param, Function<void()> callBack);
    void GiveUp(Ref<IFsmState> state);

    std::unique_ptr<FsmCurtain> curtain;
    std::unordered_map<FsmStateType, std::unique_ptr<IFsmState>> states;
    Ref<IFsmState> current, previous;
    bool offersRetry = false;
};

}  // namespace framework
