// The main window of the merge game. It is never open yet.
#pragma once

#include "engine/scene/node.h"
#include "game/rooms.h"

namespace merge {

class MergeMainController {
public:
    // Where its character stands; none while it is closed.
    static Ref<Node> NPCTrans() { return nullptr; }
};

}  // namespace merge
