// Moves blocks between bays and belt, and shows what becomes of a complete bay. In play it is the belt's motor: each
// frame it tells the rules where the blocks are, and they answer with their events. It sits on the board view's node.
//
// Each moving chunk has a flow: it waits for its turn, hops onto the belt, rides, hops into a slot, and rests there
// until all of that slot's chunks have come and are one solid block again.
#pragma once

#include "game/sorting_puzzle/view/board_view.h"

namespace sorting_puzzle {

struct ChunkFlow {
    enum class Step { Waiting, Ejecting, OnBelt, Docking, Done };

    Ref<BlockVisual> Vis;
    int Uid = 0, Index = 0;  // its block, and which chunk of that
    Step Phase = Step::Waiting;
    float Timer = 0;  // of a hop
    float T = 0;      // laps; while it leaves its bay, where it will land

    Text SrcBay;
    double StartAt = 0;
    Vec3 FromPos, HomePos;  // where its hop starts, and where its block lay
    Quat HomeRot;

    Text DestBay;  // once the rules have docked its block
    float DockAt = 0;
    double DockDeadline = 0;
    int FitSlot = -1, FitIndex = 0;  // once it is on its way in: the slot, and its place in that block

    bool HasDest() const { return !DestBay.IsNone(); }
    bool IsLeavingBay() const { return Phase == Step::Waiting || Phase == Step::Ejecting; }
};

class BoardAnimator : public Component {
    COMPONENT(BoardAnimator)
public:
    float BeltSpeed = 10;               // world units a second
    float ChunkEjectInterval = 0.026f;  // seconds from chunk to chunk
    float ItemEjectSpan = 1;            // from item to item, in places of a full belt,
    float ItemEjectGap = 0;             // but at least so many world units
    float ChunkEjectTime = 0.26f, ChunkDockTime = 0.22f;
    float EjectHop = 0.5f, DockHop = 0.3f;
    float CompleteTime = 0.45f, LidHoldTime = 0.35f, LidFoodShrinkTime = 0.1f, LidBellTime = 0.25f, RevealTime = 0.18f;
    float MaxFlowSeconds = 9;  // that a chunk may take to reach its bay
    float CheckMarkTime = 1.1f, CheckMarkSize = 0.62f;
    // Of items that come too near each other.
    float SeparateSlowMin = 0.4f, SeparateBoost = 0.6f;
    // Of rigid bodies. The dead zone and the escape are in half widths of the belt.
    float BeltGrip = 5, MaxSpeedFactor = 1.35f, CenterPull = 6, CenterDeadZone = 0.6f, SpinDamp = 16;
    float EscapeLateral = 1.25f, EscapeHeight = 2.8f, PortalEnterDist = 0.26f, PortalSpacing = 0.46f;

    // How the rigid bodies have behaved, for whoever tunes them.
    struct Diagnostics {
        float PeakHeight = 0, PeakOffTrack = 0, PeakSpeed = 0;
        int RescueCount = 0;
    } Peaks;

    // board_animator.cpp
    void Fields(FieldList& f) override;
    void Frame() override;
    void FixedFrame() override;
    void Bind(std::shared_ptr<BoardRuntime> runtime);  // after the view
    void ClearAll();
    void ResumeBelt();  // after an undo, once the view has laid the belt's blocks out

    float BeltLapSeconds() const;
    bool HasLiveChunks() const;  // anything but blocks that simply ride
    bool IsAnimating(int uid) const;
    bool IsEjecting() const;
    bool IsBayEjecting(TextView bayId) const;
    bool IsSlotFilling(TextView bayId, int slot) const;
    bool IsBaySettling(TextView bayId) const;
    bool IsDeparting(int uid) const;
    bool IsLidPending(TextView bayId) const;

private:
    // Chunks fill a bay's slots in the order in which they arrive, whichever block they are of.
    struct BayFill {
        int fitted = 0;
        std::optional<BlockRuntime> owners[BoardRuntime::BayCapacity];  // of the slots that are yet to close
    };
    // A complete bay, while its blocks settle and while they leave.
    struct Departure {
        Text bayId;
        List<BlockRuntime> blocks;
        bool isLidPending = false;
    };

    void OnBoardEvent(const BoardEvent& event);
    bool HasFlowsFor(TextView bayId) const;
    Vec3 BeltPoint(const ChunkFlow& flow) const;
    Vec3 BeltVelocity(float t) const;

    // chunk_flows.cpp
    float EjectIntervalNow() const;
    void SpawnFlows(const BoardEvent& event);
    void CancelSlotFills(const Text& bayId);
    void AssignDest(const BoardEvent& event);
    void AssignFit(ChunkFlow& flow);
    void StepFlows(float dt);
    void StepEjecting(ChunkFlow& flow, float dt);
    void StepDocking(ChunkFlow& flow, float dt);
    void DockArrivals();
    void CloseFilledSlots();
    bool CloseSlot(const Text& bayId, int slot, const BlockRuntime& owner);
    void SyncLogicPositions();

    // item_driving.cpp
    void DriveItemsKinematic(float dt);
    float RoomFactor(float ahead, float behind) const;

    // body_driving.cpp
    enum class PortalState { None, Queued, Passed };
    void DriveOnBelt(ChunkFlow& flow, RigidBall& body);
    void Push(RigidBall& body, float t) const;
    void Rescue(const ChunkFlow& flow, RigidBall& body);
    PortalState StepPortal(ChunkFlow& flow, RigidBall& body, float now);

    // departures.cpp
    const Departure* DepartureOf(TextView bayId) const;
    Departure* DepartureOf(TextView bayId);
    void OnComplete(const BoardEvent& event);
    void OnDeliver(const BoardEvent& event);
    Routine Depart(Text bayId);
    Routine Lid(Text bayId, List<Ref<BlockVisual>> movers, float seconds);
    Routine DriveAway(Text bayId, List<Ref<BlockVisual>> movers);
    Routine PopCheckMark(Text bayId);
    Routine Reveal(BlockRuntime block);

    Ref<BoardView> view;
    std::shared_ptr<BoardRuntime> rt;
    List<ChunkFlow> flows;
    double nextEjectAt = 0;
    Map<Text, BayFill> fills;
    List<Departure> departures;
    Ref<RigidBall> portalLast;  // the body that came out of the portal last
};

}  // namespace sorting_puzzle
