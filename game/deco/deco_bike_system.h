// The bikes that ride through the home town. There are none yet.
#pragma once

#include "game/core/singletons.h"
#include "game/deco/decoration_sub_system.h"

namespace deco {

class DecoBikeSystem : public Singleton<DecoBikeSystem>, public IDecrationable {};

}  // namespace deco
