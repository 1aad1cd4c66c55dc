// Decides on the merge game's ads. It shows none yet.
#pragma once

#include "game/core/sub_system.h"

namespace merge {

class MergeAdSubSystem : public GlobalSystem<MergeAdSubSystem> {};

}  // namespace merge
