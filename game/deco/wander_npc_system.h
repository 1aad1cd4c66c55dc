// The people who stroll through the home town. There are none yet.
#pragma once

#include "game/core/singletons.h"
#include "game/deco/decoration_sub_system.h"

namespace deco {

class WanderNpcSystem : public Singleton<WanderNpcSystem>, public IDecrationable {};

}  // namespace deco
