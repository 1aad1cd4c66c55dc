// The game's side of the social network. It has no operations yet.
#pragma once

#include "game/core/sub_system.h"

namespace account {

class FaceBookSubSystem : public GlobalSystem<FaceBookSubSystem> {};

}  // namespace account
