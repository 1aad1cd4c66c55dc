// A state machine that belongs to an owner, whom its states know. The owner ticks CurrentState himself.
//
//     struct Moods : Brenvik::Fsm::StateMachine<Cat, Moods> { Shared GetDefaultState() override; };
//     struct Purring : Brenvik::Fsm::State<Cat, Moods> { void OnEnter(const Param&) override { Owner->Purr(); } };
//     moods.ChangeState<Purring>();
#pragma once

#include <any>
#include "game/second_game/spare/pools.h"

namespace second_game::Brenvik::Fsm {

using Param = std::vector<std::any>;

template <class TOwner, class TMachine>
class State {
public:
    virtual ~State() = default;
    void Enter(TMachine& machine, const Param& param) {
        Machine = &machine;
        Owner = machine.Owner;
        OnEnter(param);
    }
    void Exit() { OnExit(); }
    virtual void OnUpdate() {}
    virtual void OnLateUpdate() {}
    virtual void OnFixedUpdate() {}

protected:
    virtual void OnEnter(const Param&) {}
    virtual void OnExit() {}

    TMachine* Machine = nullptr;
    TOwner* Owner = nullptr;
};

template <class TOwner, class TMachineSelf>
class StateMachine {
public:
    using Shared = std::shared_ptr<State<TOwner, TMachineSelf>>;

    virtual ~StateMachine() = default;
    Shared CurrentState;
    TOwner* Owner = nullptr;

    // Enters the default state.
    void SetOwner(TOwner& owner) {
        Owner = &owner;
        Init();
        Enter(GetDefaultState(), {});
    }
    // Without a state it takes one from that type's pool.
    template <class TState>
    void ChangeState(std::shared_ptr<TState> newState = nullptr, const Param& param = {}) {
        if (!newState) newState = ObjectPool<TState>::Get();
        if (Shared left = CurrentState)
            left->Exit();
        else
            DebugUtil::LogError("current state is null, fail to exit state!");
        Enter(newState, param);
    }
    void Destroy() {
        if (Shared left = CurrentState) left->Exit();
        CustomDestroy();
        CurrentState = nullptr;
    }

protected:
    virtual Shared GetDefaultState() = 0;
    virtual void Init() {}
    virtual void CustomDestroy() {}

private:
    void Enter(Shared state, const Param& param) {
        CurrentState = state;
        state->Enter(static_cast<TMachineSelf&>(*this), param);
    }
};

}  // namespace second_game::Brenvik::Fsm
