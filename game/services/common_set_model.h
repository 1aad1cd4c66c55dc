// The player's switches for music and sound. They can't be changed yet.
#pragma once

#include "game/core/singletons.h"

namespace services {

class CommonSetModel : public Manager<CommonSetModel> {
    COMPONENT(CommonSetModel)
public:
    // Gives the saved switches to the sound.
    void Init();
};

}  // namespace services
