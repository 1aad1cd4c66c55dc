// Where things are on a board, and which bay lies under a finger.
#include "game/sorting_puzzle/view/board_view.h"

namespace sorting_puzzle {

constexpr float BayTopAboveSlots = 1.3527f;

const BayView* BoardView::ViewOf(TextView bayId) const {
    for (const BayView& view : bays)
        if (view.Id == bayId) return &view;
    return nullptr;
}

// One lap is split among all chunks of a full belt: a capacity of 10 with 4 chunks each gives 1 /
// 40 = 0.025. The floor of 1 keeps a capacity of 0 from dividing by zero.
float BoardView::StreamStepT() const { return 1.0f / std::max((rt ? rt->BeltCapacity : 1) * chunkCount, 1); }

// A tunnel keeps all its blocks at its mouth.
Vec3 BoardView::SlotWorld(TextView bayId, int slot) const {
    const BayView* view = ViewOf(bayId);
    if (!view) return {};
    if (view->TunnelSpawn) return view->TunnelSpawn->Position();
    // Slot 0 lies at SlotFarthest, and each next slot one SlotPitch closer to the mouth, which
    // BayEnds puts at z 0.
    return view->Root->ToWorld().Point({0, slotY, SlotFarthest - SlotPitch * slot});
}

Quat BoardView::BayRotation(TextView bayId) const { return ViewOf(bayId) ? ViewOf(bayId)->Root->Rotation() : Quat(); }

float BoardView::ArcOf(TextView bayId) const { return rt && rt->BayOf(bayId) ? rt->BayOf(bayId)->Arc : 0; }

Vec3 BoardView::BayCenterTop(TextView bayId) const {
    Vec3 mouth, end;
    BayEnds(bayId, mouth, end);
    return (mouth + end) / 2;
}

bool BoardView::BayEnds(TextView bayId, Vec3& mouth, Vec3& end) const {
    const BayView* view = ViewOf(bayId);
    mouth = view ? view->Root->ToWorld().Point({0, slotY + BayTopAboveSlots, 0}) : Vec3();
    end = view ? view->Root->ToWorld().Point({0, slotY + BayTopAboveSlots, BayL}) : Vec3();
    return view;
}

bool BoardView::IsOpening(const Node& part) const {
    return std::ranges::any_of(leaving, [&](const Leaving& one) { return part.IsBelow(one.mechanism.Get()); });
}

bool BoardView::ContentParts(List<Box>& parts, Box& total) const {
    parts.clear();
    total = {};
    for (Ref<ShapeRenderer> part : node->AllBelow<ShapeRenderer>()) {
        // The belt meter and covers on their way out are skipped, so neither stretches the frame.
        if ((beltMeter && part->node->IsBelow(beltMeter.Get())) || IsOpening(*part->node)) continue;
        // The first box replaces the total instead of being merged, so the default box never
        // counts.
        total = parts.empty() ? part->Bounds() : total.Merged(part->Bounds());
        parts.push_back(part->Bounds());
    }
    return !parts.empty();
}

void BoardView::CollectBayObjects(const BayRuntime& bay, List<Ref<Node>>& into) const {
    if (const BayView* view = ViewOf(bay.Id)) into.push_back(view->Root);
    for (const BlockRuntime& block : bay.Cells) {
        if (const ShownBlock* shown = blocks.Find(block.Uid)) into.push_back(shown->visual->node);
        if (Ref<Node> key = keys.Get(block.Uid)) into.push_back(key);
    }
}

Text BoardView::PickBay(const Ray& ray) const {
    // A drawn part wins over any plate; the plates are asked only when the ray meets nothing
    // drawn.
    if (!rt || !PicksByVisual()) return {};
    Text hit = PickByParts(ray);
    return hit.IsNone() ? PickByPlates(ray) : hit;
}

// The bay whose shape or block the ray enters first.
Text BoardView::PickByParts(const Ray& ray) const {
    Text best;
    float nearest = FLT_MAX;
    for (const BayRuntime& bay : rt->Bays) {
        List<Ref<Node>> objects;
        // A closed bay leaves the list empty, so it can't be hit.
        if (bay.Open) CollectBayObjects(bay, objects);
        for (Ref<Node> object : objects)
            for (Ref<ShapeRenderer> part : object->AllBelow<ShapeRenderer>()) {
                std::optional<float> distance = part->IsLive() ? part->HitBy(ray) : std::nullopt;
                // On equal distances the earlier bay stays. A cover that is opening lets the ray
                // through to what lies behind it.
                if (!distance || *distance >= nearest || IsOpening(*part->node)) continue;
                nearest = *distance;
                best = bay.Id;
            }
    }
    return best;
}

// The plate that a finger has only just missed.
Text BoardView::PickByPlates(const Ray& ray) const {
    Text best;
    // Starting at the tolerance makes it the limit: a miss just as wide is already refused.
    float nearest = Look->TapGapTolerance;
    Box plate = Look->BoundsOf("Plate");
    for (const BayView& view : bays) {
        if (!view.ModelRoot->IsActiveInHierarchy()) continue;
        Matrix toPlate = view.ModelRoot->FromWorld();
        Ray local{toPlate.Point(ray.origin), toPlate.Direction(ray.direction)};
        // Where the ray meets the plate's floor: from y 10, falling 2 per unit, to a floor at 0 it
        // is (0 - 10) / -2 = 5. A ray almost level with the plate gets 0, and the next check drops
        // it along with floors behind the origin.
        float distance =
            std::abs(local.direction.y) < 1e-5f ? 0 : (Look->PlateFloorY - local.origin.y) / local.direction.y;
        if (distance <= 0) continue;
        Vec3 hit = local.At(distance);
        // How far the hit lies beyond the plate's edges, 0 on each axis where it is within them.
        // With x from -1 to 1, a hit at 1.5 is 0.5 outside.
        Vec2 outside{hit.x - Clamp(hit.x, plate.low.x, plate.high.x), hit.z - Clamp(hit.z, plate.low.z, plate.high.z)};
        if (outside.Length() * Look->PlateScale >= nearest) continue;
        nearest = outside.Length() * Look->PlateScale;
        best = view.Id;
    }
    return best;
}

}  // namespace sorting_puzzle
