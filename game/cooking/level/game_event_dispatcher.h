// The bus of a running level. It delivers at once, to the listeners that there were when the event was raised; an error
// in one is logged and the next one runs. A key knows its arguments, so wrong ones don't compile:
//
//     GameEventDispatcher::Instance().AddListener(GameEventConst::C_Combo, this, &MyTinyGame::OnCombo);
//     GameEventDispatcher::Instance().Dispatch(GameEventConst::C_Combo, customer, 3);
#pragma once

#include <memory>

#include "engine/base/map.h"
#include "engine/scene/callbacks.h"
#include "game/config/cooking/boost_type.h"
#include "game/core/singletons.h"

namespace cooking {

class Customer;

template <class... Args>
struct GameEventKey {
    TextView Name;
};

struct GameEventConst {
    static constexpr GameEventKey<> C_GameStart{"GameStart"};
    static constexpr GameEventKey<> C_TopGameUIAppear{"TopGameUIAppear"};
    static constexpr GameEventKey<> C_GamePause{"GamePause"};
    static constexpr GameEventKey<> C_GameResume{"GameResume"};
    static constexpr GameEventKey<> C_GameEnd{"GameEnd"};
    static constexpr GameEventKey<const List<BoostTypeEnum>&> C_GameReset{"GameReset"};  // the boosts of the replay

    static constexpr GameEventKey<int, Ref<Customer>> C_ProvideFood{"ProvideFood"};  // the food's id
    static constexpr GameEventKey<Ref<Customer>, int> C_Combo{"Combo"};              // the combo's count
    static constexpr GameEventKey<Ref<Customer>> C_OrderFinish{"OrderFinish"};
    static constexpr GameEventKey<Ref<Customer>> C_Happy{"C_Happy"};
    static constexpr GameEventKey<Ref<Customer>> C_OrderHalfDone{"OrderHalfDone"};  // out of patience

    static constexpr GameEventKey<BoostTypeEnum> C_UseBoost{"UseBoost"};
    static constexpr GameEventKey<BoostTypeEnum> C_UseVideoBoost{"UseVideoBoost"};
    static constexpr GameEventKey<> C_AutomaticGetSmallFoodSwitch{"C_AutomaticGetSmallFoodSwitch"};
};

// What the robot is told.
struct RobotEventConst {
    static constexpr GameEventKey<> C_GameStart{"Robot_GameStart"};
    static constexpr GameEventKey<> C_GameEnd{"Robot_GameEnd"};
    static constexpr GameEventKey<> C_GameFinish{"Robot_GameFinish"};
    static constexpr GameEventKey<> C_CookPhaseUpdate{"Robot_CookPhaseUpdate"};
    static constexpr GameEventKey<int, Ref<Customer>> C_ProvideFood{"Robot_ProvideFood"};
    static constexpr GameEventKey<Ref<Customer>> C_CustomerOrder{"Robot_CustomerOrder"};
    static constexpr GameEventKey<Ref<Customer>> C_CustomerLeave{"Robot_CustomerLeave"};
};

class GameEventDispatcher : public Singleton<GameEventDispatcher> {
public:
    // The handler is a method of the owner or a small lambda, and is not called once the owner is gone.
    template <class... Args, class Owner, class Handler>
    void AddListener(GameEventKey<Args...> key, Owner* owner, Handler handler) {
        ListenersOf(key).Add(owner, handler);
    }
    // Takes the latest registration of that method off.
    template <class... Args, class Owner, class Method>
    void RemoveListener(GameEventKey<Args...> key, Owner* owner, Method method) {
        ListenersOf(key).Remove(owner, method);
    }
    // Takes the owner off every key.
    void RemoveListeners(const Object* owner) {
        for (auto& [name, listeners] : listenersMap) listeners->RemoveAll(owner);
    }

    template <class... Args>
    void Dispatch(GameEventKey<Args...> key, std::type_identity_t<Args>... args) {
        ListenersOf(key)(args...);
    }

private:
    template <class... Args>
    Callbacks<Args...>& ListenersOf(GameEventKey<Args...> key) {
        std::shared_ptr<CallbackList>& listeners = listenersMap[key.Name];
        if (!listeners) listeners = std::make_shared<Callbacks<Args...>>();
        return static_cast<Callbacks<Args...>&>(*listeners);
    }

    Map<TextView, std::shared_ptr<CallbackList>> listenersMap;
};

}  // namespace cooking
