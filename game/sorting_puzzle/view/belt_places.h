// Places on a board's belt, and a block's chunks laid out at them by formula, without the animator.
#pragma once

#include "game/sorting_puzzle/view/board_view.h"

namespace sorting_puzzle {

// The middle of one of the belt's places; the origin without a belt.
Vec3 BeltWorld(const BoardView& view, int index, int capacity);
Vec3 BayForward(const BoardView& view, TextView bayId);
// The nearest that is closer than the radius, or none.
Ref<BlockVisual> VisualNear(const BoardView& view, Vec3 place, float radius);
// A flat line along the belt's middle, so far above it.
Ref<Node> MakeBeltLine(const BoardView& view, TextView name, float width, Colour colour, float lift);

// The chunks of one block in a line behind its head. A progress goes from 0 to 1.
struct ChunkStream {
    const BoardView& view;
    BlockVisual& visual;

    Vec3 BeltSlotAt(float t, int chunk) const;
    Vec3 BeltSlot(float headT, int chunk) const { return BeltSlotAt(headT - chunk * view.StreamStepT(), chunk); }
    // A chunk starts when the stream's progress is its number times the stagger, and the last one ends with the stream.
    float ChunkProgress(float progress, int chunk, float stagger) const;

    void LayoutOnBelt(float headT) const;
    // From a block at rest onto the belt.
    void StreamOut(Vec3 from, const Quat& rotation, float headT, float progress, float stagger) const;
    // Along the belt, and off it into a block at rest.
    void StreamIn(float fromT, float toT, Vec3 to, const Quat& rotation, float progress) const;
};

}  // namespace sorting_puzzle
