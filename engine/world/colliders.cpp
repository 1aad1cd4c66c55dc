#include "engine/world/colliders.h"

#include "engine/base/log.h"
#include "engine/base/numbers.h"
#include "engine/base/strings.h"

namespace engine {

static std::vector<BoxCollider*> enabledBoxes;

void PolygonCollider::SetCorners(const std::vector<Vec2>& points) {
    List<Text> pairs;
    for (Vec2 point : points) pairs.push_back(Format("{0} {1}", point.x, point.y));
    corners = Join(pairs, ", ");
}

bool PolygonCollider::Contains(Vec2 worldPoint) const {
    if (!IsLive()) return false;
    std::vector<Vec2> inWorld;
    for (const Text& pair : Split(corners, ",", EmptyPieces::Drop)) {
        List<Text> numbers = Split(pair, " ", EmptyPieces::Drop);
        std::optional<float> x, y;
        if (numbers.size() != 2 || !(x = ParseFloat(numbers[0])) || !(y = ParseFloat(numbers[1]))) {
            LogOnce(LogLevel::Warning, Format("{0}: \"{1}\" is no corner", node->Path(), Trim(pair)));
            return false;
        }
        inWorld.push_back(node->ToWorld().Point({*x, *y}).XY());
    }
    return PolygonContains(inWorld, worldPoint);
}

void BoxCollider::Fields(FieldList& f) {
    f("centre", centre);
    f("size", size);
}

void BoxCollider::Enabled() { enabledBoxes.push_back(this); }

void BoxCollider::Disabled() { std::erase(enabledBoxes, this); }

std::optional<RayHit> CastRay(Ray ray, float length, int layers) {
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
        length = *distance;
        nearest = RayHit{collider, length, ray.At(length)};
    }
    return nearest;
}

}  // namespace engine
