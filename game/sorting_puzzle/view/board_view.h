// Shows one board of the sorting puzzle as a scene, in the look that sits on the same node. It reads the rules and
// places whatever rests; blocks on their way belong to the BoardAnimator. Its own node is the scene's origin.
//
// The rules free a bay at once, the view only when the player has seen why: a cover stays until the delivery that
// removed it has been shown, and a lock until its key has flown to it.
#pragma once

#include "engine/draw/camera.h"
#include "game/sorting_puzzle/belt/belt_track.h"
#include "game/sorting_puzzle/rules/board_runtime.h"
#include "game/sorting_puzzle/view/bay_view.h"
#include "game/sorting_puzzle/view/block_visual.h"

namespace sorting_puzzle {

class BoardAnimator;

class BoardView : public Component {
    COMPONENT(BoardView)
public:
    static constexpr float CurtainHoldGuard = 15;  // seconds for which a cover is held at most

    Ref<BoardLook> Look;
    Ref<BoardAnimator> Animator;  // may be none
    Ref<Camera> FaceCamera;       // that icons and keys face; the main one if none
    float CamExtraYaw = 0;
    Function<bool(TextView bayId)> DeliverShowing;

    // board_view.cpp
    void Created() override;
    void LateFrame() override;
    void Bind(std::shared_ptr<BoardRuntime> runtime);
    void Clear();
    // Every frame, and after each change. It makes nothing twice.
    void Refresh();
    void OnBoardEvent(const BoardEvent& event);
    Ref<BlockVisual> VisualOf(const BlockRuntime& block);  // made when it is first asked for

    // board_queries.cpp. A bay that isn't there gives the origin, no turn, 0 or false.
    const BeltTrack& Track() const { return track; }
    int ChunkCount() const { return chunkCount; }
    float StreamStepT() const;  // laps from chunk to chunk on a full belt
    Vec3 SlotWorld(TextView bayId, int slot) const;
    Quat BayRotation(TextView bayId) const;
    float ArcOf(TextView bayId) const;
    Vec3 BayCenterTop(TextView bayId) const;
    bool BayEnds(TextView bayId, Vec3& mouth, Vec3& end) const;
    float GroundY() const { return node->Position().y + Look->PlateBaseY(); }
    Ref<Node> BeltMeter() const { return beltMeter; }
    // The boxes of all that belongs to the board, for framing it; false when there is nothing.
    bool ContentParts(List<Box>& parts, Box& total) const;
    // With plates a bay is picked by what is drawn of it. Else PickBay answers none, and its collider counts.
    bool PicksByVisual() const { return Look->UsePlate(); }
    Text PickBay(const Ray& ray) const;
    void CollectBayObjects(const BayRuntime& bay, List<Ref<Node>>& into) const;

    // board_holds.cpp
    bool IsCoverHeld(TextView bayId) const;  // a curtain, lock, ice or carpet
    bool IsTapeHeld(TextView bayId) const { return StillHeld(tapeHeld, bayId); }
    // With the bay's blocks as they lay before the rules shuffled them.
    void BeginShuffleMove(const BayRuntime& bay, const List<BlockRuntime>& before);
    bool IsShuffleMoving(TextView bayId) const;

    // board_keys.cpp
    void CancelKeyFlights();

    // board_mechanisms.cpp
    std::optional<float> PlayLid(TextView bayId);  // its seconds; none for a bay without a lid
    bool IsTunnelRefilling(TextView bayId) const { return tunnelRising.contains(bayId); }

private:
    struct Hold {
        Text deliveredBay;
        double until = 0;
    };
    using Holds = Map<Text, Hold>;
    struct ShuffleMove {
        Text Bay;
        int From = 0, To = 0;
        double Start = 0;
    };
    struct KeyFlight {
        BlockRuntime Block;
        List<Text> Locks;
        double Since = 0, Still = 0;  // when the locks opened, and when its block last moved
    };
    struct FlyingKey {
        Ref<Node> key;
        RunningRoutine flight;
    };
    struct ShownBlock {
        Ref<BlockVisual> visual;
        int64_t seenAt = 0;  // the refresh that last found it on the board
    };
    struct Leaving {
        Ref<Node> mechanism;
        RunningRoutine routine;
    };

    void BuildBays();
    void RefreshCells(const BayView& view, const BayRuntime& bay);
    void RefreshPlate(const BayRuntime& bay);
    void RefreshBelt();
    BlockVisual& Seen(const BlockRuntime& block);
    void DropUnseenBlocks();
    bool IsAnimating(int uid) const;
    bool IsBaySettling(TextView bayId) const;
    Ref<Camera> FacedCamera() const { return FaceCamera ? FaceCamera : Camera::Main(); }
    Quat FlatFace() const;

    const BayView* ViewOf(TextView bayId) const;
    bool IsOpening(const Node& part) const;
    Text PickByParts(const Ray& ray) const;
    Text PickByPlates(const Ray& ray) const;

    void HoldCovers(const Text& deliveredBay);
    bool StillHeld(const Holds& holds, TextView bayId) const;
    bool IsLockHeld(TextView bayId) const;
    bool IsCarpetHeld(TextView bayId) const;
    bool IcedShown(const BayRuntime& bay) const { return rt->Iced(bay) || StillHeld(iceHeld, bay.Id); }
    bool TapedShown(const BayRuntime& bay) const { return rt->Taped(bay) || IsTapeHeld(bay.Id); }
    bool CurtainShown(const BayRuntime& bay) const { return !bay.Curtain.IsNone() || StillHeld(curtainHeld, bay.Id); }
    bool LockShown(const BayRuntime& bay) const { return !bay.Lock.IsNone() || IsLockHeld(bay.Id); }
    bool CarpetStillCovers(TextView bayId) const;
    bool CoveredOpaque(const BayView& view, const BayRuntime& bay) const;
    Vec3 ShuffleMovePos(const BayView& view, int uid, int slot);

    void OnUnlock(const BoardEvent& event);
    void SyncKeys();
    void SyncKeyOf(const BlockRuntime& block);
    Ref<Node> MakeKey(const Text& color);
    void PlaceKey(Node& key, int uid) const;
    bool KeyBlockMoving(int uid) const;
    void TickKeyFlights();
    void LaunchKey(const KeyFlight& flight);
    Routine FlyKey(Ref<Node> key, Text lockId, float delay);
    Vec3 LockLandPoint(TextView bayId, Vec3 fallback) const;

    void ApplyBayBody(const BayView& view, const BayRuntime& bay);
    void ApplyMechanisms(const BayView& view, const BayRuntime& bay);
    void ApplyBadge(const BayView& view, const BayRuntime& bay, bool hasMechanism);
    TextView IconFor(const BayRuntime& bay) const;
    bool SetMechanismActive(Ref<Node> mechanism, bool on);
    bool IsLeaving(Ref<Node> mechanism) const;
    bool CanLeave(Ref<Node> mechanism) const;
    void Leave(Ref<Node> mechanism, Routine how);
    Routine PlayOpen(Ref<Node> mechanism);
    void ApplyLid(const BayView& view, const BayRuntime& bay);
    bool ApplyCarpet(const BayView& view, const BayRuntime& bay);
    void LayCarpet(const BayView& view);
    Routine ShrinkCarpet(Ref<Node> carpet, int toward);
    bool ApplyTape(const BayView& view, const BayRuntime& bay);
    Routine ShrinkTape(Ref<Node> tape, Vec3 centre);
    bool ApplyTunnel(const BayView& view, const BayRuntime& bay);
    void OnTunnelEject(const Text& bayId);
    Routine TunnelRefill(Text bayId, BlockRuntime block);

    std::shared_ptr<BoardRuntime> rt;
    BeltTrack track;
    int chunkCount = 1;
    float slotY = 0;
    Ref<Node> built, beltMeter;  // all that a board has made lies below the first
    List<BayView> bays;          // in the order of the rules' bays
    Map<int, ShownBlock> blocks;
    int64_t refreshes = 0;
    int blockSeed = 0;

    List<Text> curtainPending, carpetPending, tapePending;  // freed since the last refresh
    Holds curtainHeld, carpetHeld, tapeHeld, iceHeld;
    Map<Text, double> lockHeld;
    Map<int, ShuffleMove> shuffleMoves;
    List<Leaving> leaving;
    Map<Text, int> tunnelRising;
    Map<int, Ref<Node>> keys;
    List<KeyFlight> keyWaiting;
    List<FlyingKey> keyFlying;
};

}  // namespace sorting_puzzle
