/*
 * Enabled boxes stand in one list shared by the file, and CastRay walks it, taking the ray into
 * each box's own space. Polygons aren't in it: they answer only for a single point, by taking
 * their corners out into the world.
 */
#include "engine/world/colliders.h"

#include "engine/draw/look_words.h"

namespace engine {

static std::vector<BoxCollider*> enabledBoxes;

void PolygonCollider::Fields(FieldList& f) { f("corners", corners, ReadPoints); }

bool PolygonCollider::Contains(Vec2 worldPoint) const {
    if (!IsLive()) return false;
    std::vector<Vec2> inWorld;
    for (Vec2 corner : corners) inWorld.push_back(node->ToWorld().Point(corner).XY());
    return PolygonContains(inWorld, worldPoint);
}

void BoxCollider::Fields(FieldList& f) {
    f("centre", centre);
    f("size", size);
}

void BoxCollider::Enabled() { enabledBoxes.push_back(this); }

void BoxCollider::Disabled() { std::erase(enabledBoxes, this); }

std::optional<RayHit> CastRay(Ray ray, float length, int layers) {
    // Given length 1 in the world and not normalised again in the box's space, as the distance
    // found there is compared with `length` and measured along the world's ray.
    ray.direction = ray.direction.Normalised();
    std::optional<RayHit> nearest;
    for (const BoxCollider* collider : enabledBoxes) {
        const Node& node = *collider->node;
        if (!(layers >> node.Layer() & 1) || node.IsDoomed()) continue;
        Matrix toLocal = node.FromWorld();
        Ray local{toLocal.Point(ray.origin), toLocal.Direction(ray.direction)};
        Box box = Box::Around(collider->centre, collider->size);
        std::optional<float> distance = box.Contains(local.origin) ? std::nullopt : local.Enters(box);
        if (!distance || *distance > length) continue;
        // The reach shrinks to this hit: after one at 3, a box at 5 is passed over.
        length = *distance;
        nearest = RayHit{collider, length, ray.At(length)};
    }
    return nearest;
}

}  // namespace engine
