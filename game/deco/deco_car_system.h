// The cars that drive through the home town. There are none yet.
#pragma once

#include "game/core/singletons.h"
#include "game/deco/decoration_sub_system.h"

namespace deco {

class DecoCarSystem : public Singleton<DecoCarSystem>, public IDecrationable {
public:
    void TrySpawnCar(int /*count*/, bool /*fromInit*/) {}
};

}  // namespace deco
