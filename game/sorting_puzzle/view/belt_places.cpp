/*
 * Works out where things lie on the belt, and moves a block's chunks on to it, along it and off
 * it. ChunkStream keeps no progress of its own: the caller passes it in, and each call places all
 * chunks afresh between the block's home shape and the belt's lane. Places along the belt are
 * shares t of its loop.
 */
#include "game/sorting_puzzle/view/belt_places.h"

#include "engine/solid/shape_builder.h"
#include "game/sorting_puzzle/view/game_clock.h"

namespace sorting_puzzle {

constexpr float StreamOutHop = 0.55f, StreamInHop = 0.3f;
constexpr int StepsOffTheBelt = 3;

Vec3 BeltWorld(const BoardView& view, int index, int capacity) {
    if (capacity < 1 || view.Track().WorldLength() <= 0) return {};
    // Half a place is added to hit its middle: index 1 of 4 lies at 0.375.
    return view.Track().Lane((index + 0.5f) / capacity, 0, view.Look->StreamHeight());
}

Vec3 BayForward(const BoardView& view, TextView bayId) { return view.BayRotation(bayId) * Vec3(0, 0, 1); }

Ref<BlockVisual> VisualNear(const BoardView& view, Vec3 place, float radius) {
    Ref<BlockVisual> nearest;
    for (Ref<BlockVisual> visual : view.node->AllBelow<BlockVisual>()) {
        float distance = (visual->DisplayPosition() - place).Length();
        if (distance >= radius) continue;
        // The radius shrinks to each find, so only a nearer visual can replace it.
        radius = distance;
        nearest = visual;
    }
    return nearest;
}

Ref<Node> MakeBeltLine(const BoardView& view, TextView name, float width, Colour colour, float lift) {
    std::vector<Matrix> way;
    for (float t : view.Track().Path.CurveTs(1)) way.push_back(view.Track().FrameOnCurve(t));
    ShapeBuilder builder;
    builder.AddSweep(Profile().To({-width / 2, lift}, {colour}).To({width / 2, lift}, {colour}), way);
    Ref<Node> line = Node::Create(name, view.node->Find("Built"));
    line->SetLayer(view.node->Layer());
    line->Add<ShapeRenderer>()->shape = builder.Keep();
    return line;
}

Vec3 ChunkStream::BeltSlotAt(float t, int chunk) const {
    return view.Track().Lane(t, visual.ChunkSide(chunk) * view.Look->StreamLateral(),
                             view.Look->StreamHeight() + visual.ChunkLift(chunk));
}

float ChunkStream::ChunkProgress(float progress, int chunk, float stagger) const {
    // Each chunk starts one stagger after the one before, and the last arrives at 1. With 5 chunks
    // and a stagger of 0.1, each takes 0.6, and the last runs from 0.4 to 1. The floor of 0.01
    // keeps a large stagger from dividing by zero or less.
    return Clamp01((progress - chunk * stagger) / std::max(1 - (visual.ChunkCount() - 1) * stagger, 0.01f));
}

void ChunkStream::LayoutOnBelt(float headT) const {
    visual.BeginChunks({}, {});
    for (int i = 0; i < visual.ChunkCount(); ++i) visual.SetChunk(i, BeltSlot(headT, i), visual.ChunkSpin(i));
}

void ChunkStream::StreamOut(Vec3 from, const Quat& rotation, float headT, float progress, float stagger) const {
    visual.BeginChunks(from, rotation);
    for (int i = 0; i < visual.ChunkCount(); ++i) {
        float share = ChunkProgress(progress, i, stagger);
        Vec3 place = Lerp(from + rotation * visual.ChunkHome(i), BeltSlot(headT, i), share);
        visual.SetChunk(i, place + WorldUp * (Hump(share) * visual.Scale() * StreamOutHop),
                        Slerp(rotation, visual.ChunkSpin(i), share));
    }
}

void ChunkStream::StreamIn(float fromT, float toT, Vec3 to, const Quat& rotation, float progress) const {
    visual.BeginChunks(to, rotation);
    // A goal behind the start is moved one lap on, so the stream runs forwards: from 0.9 to 0.2
    // ends at 1.2.
    float step = view.StreamStepT(), end = toT < fromT ? toT + 1 : toT;
    // The head overshoots the end so that the last chunk gets home too. With 5 chunks it goes 8
    // steps past; the last, 4 behind, is then 4 past and needs only 3.
    float head = Lerp(fromT, end + (visual.ChunkCount() + StepsOffTheBelt) * step, progress);
    for (int i = 0; i < visual.ChunkCount(); ++i) {
        float t = head - i * step, share = Clamp01((t - end) / (StepsOffTheBelt * step));
        // A chunk stays at the belt's end while its share takes it over to its home.
        Vec3 place = Lerp(BeltSlotAt(std::min(t, end), i), to + rotation * visual.ChunkHome(i), share);
        visual.SetChunk(i, place + WorldUp * (Hump(share) * visual.Scale() * StreamInHop),
                        Slerp(visual.ChunkSpin(i), rotation, share));
    }
}

}  // namespace sorting_puzzle
