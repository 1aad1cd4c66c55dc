// Where things are on the screen, and what shape the screen has.
#pragma once

#include "engine/scene/node.h"
#include "game/rooms.h"

namespace CommonUtils {

// A point as the windows' camera sees it, in the rectangle's own units; (0, 0) when it misses that plane.
Vec2 ScreenToCanvasPos(Ref<Node> canvas, Vec2 screenPosition);
Vec2 WorldToCanvasPos(Ref<Node> canvas, Vec3 worldPosition);

// Despite its name: at most one and a half times as wide as high.
bool IsWideScreenDevice();
// 16:10 or squarer, whichever way it is held: it gets the tablet layouts.
bool IsLE_16_10();
inline bool IsFullScreenIOS() { return false; }

// Whether the first finger, or without one the mouse, is on any canvas.
bool IsTouchUi();

}  // namespace CommonUtils
