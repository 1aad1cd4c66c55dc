// A node and those below it, one a line, with what there is to say of each:
//
//     Shop 900x600 [Group]
//       Buy (off) 220x112 at 10,-40 [Button]
#pragma once

#include "engine/scene/node.h"

namespace engine {

Text TreeOf(const Node& node, bool inactiveToo = true);

}  // namespace engine
