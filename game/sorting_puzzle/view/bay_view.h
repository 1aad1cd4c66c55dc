// The nodes of one bay: "Bay_" and its id, with its body and its mechanisms under "Pivot". It is built once for a
// board, and knows nothing of what happens later.
#pragma once

#include <cfloat>

#include "engine/motion/animator.h"
#include "game/sorting_puzzle/rules/board_pieces.h"
#include "game/sorting_puzzle/view/board_look.h"

namespace sorting_puzzle {

// Tells a ray which bay it has hit.
class BayClickTarget : public Component {
    COMPONENT(BayClickTarget)
public:
    Text BayId;
};

// A barrier's bar has one pose for a bay that runs up the screen, and one for a bay that lies across it.
struct RailRig {
    struct Pose {
        Vec3 position, scale;
        Quat rotation;
    };
    Ref<Node> Rail;
    Pose Vertical, Horizontal;

    void Place(float horizontalShare) const;
    void Face(const Node& camera) const;
};

// The nearest bays under the same carpet or tape, and how far they are in the plate's units.
struct BaySides {
    Text Left, Right;
    float LeftDist = FLT_MAX, RightDist = FLT_MAX;
};

struct BayView {
    Text Id;
    Ref<Node> Root, Pivot, ModelRoot;
    List<Ref<Solid>> Body;  // with the icons of a tag: dimmed together
    // None where the bay or the look has no such thing. All begin inactive.
    Ref<Node> Ice, Lock, Barrier, Curtain, Carpet, Tape, Tunnel, Lid, Badge;
    Ref<Node> TunnelSpawn;  // where its next block lies
    Ref<TextCard> TunnelCount;
    RailRig Rail;
    List<Ref<Node>> Billboards;  // lie on their backs, upright for the camera
    BaySides CarpetSides, TapeSides;
    Vec3 TapeRest;

    // With its mouth at that place. Its signs face a camera of this yaw.
    static BayView Build(const BoardLook& look, const BayRuntime& bay, Vec3 place, Ref<Node> parent, float cameraYaw);
    // Moves it along its axis until its plate, or the barrier before that, just reaches the belt.
    void PullToBelt(const BoardLook& look, const List<Vec2>& beltPoints);
};

// Once all bays stand: finds their neighbours under carpets and tapes, and lays the tapes.
void JoinNeighbours(const BoardLook& look, const List<BayRuntime>& bays, List<BayView>& views);

}  // namespace sorting_puzzle
