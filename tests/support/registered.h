// One subsystem without the application around it, initialised and published as the registry does it:
//
//     TestGame game;
//     Registered<RoutineManager> routines;
#pragma once

#include "game/core/sub_system.h"

namespace core {

template <class T>
class Registered final : public T {
public:
    Registered() {
        if constexpr (std::is_base_of_v<IInitable, T>) this->Init();
        if constexpr (std::is_base_of_v<IGlobal, T>) this->ToGlobal();
    }
    ~Registered() override {
        if constexpr (std::is_base_of_v<IInitable, T>) this->Release();
    }
};

}  // namespace core
