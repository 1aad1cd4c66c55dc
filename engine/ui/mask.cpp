/*
 * Refuses hits outside the node's rectangle; the corner radius plays no part.
 */
#include "engine/ui/mask.h"

#include "engine/ui/canvas.h"
#include "engine/ui/screen_points.h"

namespace engine {

bool Mask::TakesHit(Vec2 screenPoint) { return IsInRectangle(screenPoint, *node, CameraOf(*node)); }

}  // namespace engine
