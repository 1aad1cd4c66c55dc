// Short cuts through the town for developers, the tour and tests. They ask for no keys and take no time.
#pragma once

#include "game/rooms.h"

namespace deco {

class DecoArea;
class DecoNode;

// With its first look.
void DebugBuildNode(DecoNode& node);
// All its nodes; the area after it is unveiled.
void DebugBuildArea(DecoArea& area);
// The areas of all restaurants with a lower id, out of the keys that the player has. The town of that restaurant
// becomes the saved one. Call it before the worlds are loaded.
void DebugBuildTownBefore(int mapId);

}  // namespace deco
