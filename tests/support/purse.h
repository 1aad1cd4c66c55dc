// What the player has, for tests that watch it change.
#pragma once

#include "game/framework/user_data_moudule.h"

namespace framework {

inline int Held(ResourceId id) { return UserDataMoudule::GetRes(id); }
inline int Coins() { return Held(ResourceId::Coin); }
inline int Gems() { return Held(ResourceId::Gem); }

}  // namespace framework
