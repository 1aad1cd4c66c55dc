// Holds one state of a family, and makes a new one at every change. Its owner ticks it.
//
//     struct DoorState : State<DoorState> {};
//     struct Opening : DoorState { void FixedUpdate(float dt) override { … ChangeState<Open>(); } };
//     door.SetState<Opening>();
#pragma once

#include <memory>
#include <typeinfo>

#include "game/rooms.h"

namespace second_game {

// The base of what a state is handed, for the length of its Enter.
struct StateData {
    virtual ~StateData() = default;
};

template <class TState>
class StateMachine {
public:
    const std::type_info* LasStateType = nullptr;  // of the state that was left last

    TState* CurrentState() const { return current.get(); }

    // A state may call this on itself: it lives until its call is over.
    template <std::derived_from<TState> Next>
    void SetState(const StateData& param = {}) {
        if (std::shared_ptr<TState> left = current) {
            TState& state = *left;
            LasStateType = &typeid(state);
            state.Exit();
        }
        std::shared_ptr<TState> entered = current = std::make_shared<Next>();
        entered->SetStateMachine(this);
        entered->Enter(param);
    }
    void Update() {
        if (std::shared_ptr<TState> state = current) state->Update();
    }
    void FixedUpdate(float deltaTime) {
        if (std::shared_ptr<TState> state = current) state->FixedUpdate(deltaTime);
    }
    // The state stays the current one.
    void Release() {
        if (std::shared_ptr<TState> state = current) state->Exit();
    }

private:
    std::shared_ptr<TState> current;
};

template <class TState>
class State {
public:
    virtual ~State() = default;
    virtual void Enter(const StateData&) { elapsedTime = 0; }
    virtual void Update() {}
    virtual void FixedUpdate(float deltaTime) { elapsedTime += deltaTime; }
    virtual void Exit() {}

    void SetStateMachine(StateMachine<TState>* machine) { stateMachine = machine; }
    float GetElapsedTime() const { return elapsedTime; }
    template <class Next>
    void ChangeState(const StateData& param = {}) {
        stateMachine->template SetState<Next>(param);
    }

private:
    StateMachine<TState>* stateMachine = nullptr;
    float elapsedTime = 0;
};

}  // namespace second_game
