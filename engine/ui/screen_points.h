// From the screen to rectangles and back. Screen points are pixels from the bottom left corner. Without a camera the
// world is the screen, as on an overlay.
#pragma once

#include <optional>

#include "engine/draw/camera.h"

namespace engine {

Vec2 WorldToScreen(Vec3 worldPoint, Ref<Camera> camera);
// Where the screen point meets the plane of a rectangle; none when it misses it.
std::optional<Vec3> ScreenToWorld(Vec2 screenPoint, const Node& rectangle, Ref<Camera> camera);
std::optional<Vec2> ScreenToLocal(Vec2 screenPoint, const Node& rectangle, Ref<Camera> camera);
bool IsInRectangle(Vec2 screenPoint, const Node& rectangle, Ref<Camera> camera);

// A screen point to be held against many rectangles.
class Sight {
public:
    Sight(Vec2 screenPoint, Ref<Camera> camera);
    std::optional<Vec3> Meets(const Node& rectangle) const;
    bool IsIn(const Node& rectangle, float margin = 0) const;

private:
    Ray ray;
    bool fromEverywhere;  // an overlay has no near side
};

}  // namespace engine
