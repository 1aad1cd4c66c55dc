// The player's resources in the merge game. It holds none yet.
#pragma once

#include "game/core/sub_system.h"

namespace merge {

class MergeUserData : public GlobalSystem<MergeUserData> {};

}  // namespace merge
