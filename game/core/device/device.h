// Delivers the back key. A screen listens while it is shown.
#pragma once

#include "game/core/singletons.h"

namespace core {

class Device : public Manager<Device> {
    COMPONENT(Device)
public:
    Callbacks<> BackButtonCallbacks;

    // One that is added twice runs twice.
    template <class Owner, class Method>
    void AddBackButtonCallback(Owner* owner, Method method) {
        BackButtonCallbacks.Add(owner, method);
    }
    template <class Owner, class Method>
    void RemoveBackButtonCallback(Owner* owner, Method method) {
        BackButtonCallbacks.Remove(owner, method);
    }

    void Frame() override;
};

}  // namespace core
