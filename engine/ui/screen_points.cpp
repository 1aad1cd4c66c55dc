/*
 * Turns a screen point into a ray and cuts it with the plane of a rectangle. The free functions
 * make a Sight for one question; a caller with many rectangles keeps one, and so makes the ray
 * once.
 */
#include "engine/ui/screen_points.h"

namespace engine {

Vec2 WorldToScreen(Vec3 worldPoint, Ref<Camera> camera) {
    return camera ? camera->ToScreen(worldPoint).XY() : worldPoint.XY();
}

std::optional<Vec3> ScreenToWorld(Vec2 screenPoint, const Node& rectangle, Ref<Camera> camera) {
    return Sight(screenPoint, camera).Meets(rectangle);
}

std::optional<Vec2> ScreenToLocal(Vec2 screenPoint, const Node& rectangle, Ref<Camera> camera) {
    std::optional<Vec3> point = ScreenToWorld(screenPoint, rectangle, camera);
    if (!point) return std::nullopt;
    return rectangle.FromWorld().Point(*point).XY();
}

bool IsInRectangle(Vec2 screenPoint, const Node& rectangle, Ref<Camera> camera) {
    return Sight(screenPoint, camera).IsIn(rectangle);
}

Sight::Sight(Vec2 screenPoint, Ref<Camera> camera)
    : ray(camera ? camera->RayThrough(screenPoint) : Ray{screenPoint, {0, 0, 1}}), fromEverywhere(!camera) {}

std::optional<Vec3> Sight::Meets(const Node& rectangle) const {
    const Matrix& place = rectangle.ToWorld();
    Vec3 normal = Cross(place.right, place.up);
    // A node scaled to 0 along an axis has no area to take a normal from.
    if (normal.SquaredLength() == 0) normal = rectangle.Forward();
    float slope = Dot(ray.direction, normal);
    // The ray runs along the plane. Measuring against the normal's length keeps the node's scale
    // out of it.
    if (slope * slope < 1e-12f * normal.SquaredLength()) return std::nullopt;
    float distance = Dot(place.origin - ray.origin, normal) / slope;
    // Behind the camera nothing is met; without one, a plane at z = -5 is as good as one at 5.
    if (distance < 0 && !fromEverywhere) return std::nullopt;
    return ray.At(distance);
}

bool Sight::IsIn(const Node& rectangle, float margin) const {
    std::optional<Vec3> point = Meets(rectangle);
    Rect own = rectangle.LocalRect();
    // The margin is in the rectangle's own units, not in pixels.
    Rect reach{own.x - margin, own.y - margin, own.width + 2 * margin, own.height + 2 * margin};
    return point && reach.Contains(rectangle.FromWorld().Point(*point).XY());
}

}  // namespace engine
