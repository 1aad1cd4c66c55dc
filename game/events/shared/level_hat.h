// The small sign on the level window with which an event shows a running streak. Its template is an <events.level_hat>.
#pragma once

#include "engine/scene/node.h"
#include "game/rooms.h"

namespace events {

// It has a look for one win, for two, and for more; without a win nothing is seen. The anchor is that of
// LevelStartHooks::PanelBuilt.
void CreateLevelHat(TextView templatePath, Ref<Node> anchor, uint32_t wins);

}  // namespace events
