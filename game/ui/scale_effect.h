// Short plays with a node's scale, such as a press or a squash. A node has one at a time, and each begins at the
// resting scale, so that however they cut into each other the node ends as it was.
#pragma once

#include "engine/motion/tween.h"
#include "game/rooms.h"

namespace CommonUtils {

// `start` is given the resting scale, and answers a tween that ends there.
void PlayScaleEffect(Ref<Node> node, const Function<Tween(Vec3 resting)>& start);

}  // namespace CommonUtils
