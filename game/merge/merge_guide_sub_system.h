// Starts the merge game's guides. There are none yet.
#pragma once

#include "game/core/sub_system.h"

namespace merge {

class MergeGuideSubSystem : public GlobalSystem<MergeGuideSubSystem> {};

}  // namespace merge
