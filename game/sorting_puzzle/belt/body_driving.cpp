// Chunks ride as rigid bodies: each fixed step pushes them along the belt and towards its middle, takes them through
// the portal of an open one, and puts back those that have left it.
#include "engine/base/clock.h"
#include "engine/base/numbers.h"
#include "game/sorting_puzzle/belt/board_animator.h"

namespace sorting_puzzle {
namespace {

constexpr float FallenBelow = -2;
constexpr float NoticeableSlope = 0.02f;
constexpr float WidestPortalLane = 0.3535f;

// The place after whole laps that lies nearest to the one before.
float AdvanceT(float before, float now) { return now + Round(before - now); }

}  // namespace

void BoardAnimator::DriveOnBelt(ChunkFlow& flow, RigidBall& body) {
    const BeltTrack& track = view->Track();
    Vec3 place = body.Position();
    if (place.y < FallenBelow) return Rescue(flow, body);
    float now = track.Path.ClosestT(track.ToGrid(place).x, track.ToGrid(place).y);
    flow.T = AdvanceT(flow.T, now);
    PortalState portal = track.Path.Closed() ? PortalState::None : StepPortal(flow, body, now);
    if (portal == PortalState::Passed) return;

    Matrix frame = track.FrameOnCurve(now);
    float off = std::abs(Dot(place - frame.origin, frame.right));
    Peaks.PeakHeight = std::max(Peaks.PeakHeight, place.y);
    Peaks.PeakOffTrack = std::max(Peaks.PeakOffTrack, off);
    if (off > EscapeLateral * BeltHalfW || place.y > EscapeHeight) return Rescue(flow, body);

    if (portal != PortalState::Queued) Push(body, now);
    Vec3 toMiddle(frame.origin.x - place.x, 0, frame.origin.z - place.z);
    body.Accelerate(toMiddle.Normalised() *
                    (std::max(toMiddle.Length() - CenterDeadZone * BeltHalfW, 0.0f) * CenterPull));
    body.SetSpin(body.Spin() * std::max(1 - SpinDamp * FixedStep, 0.0f));
    float speed = body.Velocity().Length(), fastest = MaxSpeedFactor * BeltSpeed;
    Peaks.PeakSpeed = std::max(Peaks.PeakSpeed, speed);
    if (speed > fastest) body.SetVelocity(body.Velocity() * (fastest / speed));
}

// On the level, falling is left to gravity.
void BoardAnimator::Push(RigidBall& body, float t) const {
    const BeltTrack& track = view->Track();
    Vec3 way = BeltTrack::Level(track.Path.TangentOnCurve(t));
    float slope = track.Path.SlopeOnCurve(t, track.GridScale);
    bool isLevel = std::abs(slope) <= NoticeableSlope;
    Vec3 missing = (isLevel ? way : (way + WorldUp * slope).Normalised()) * BeltSpeed - body.Velocity();
    body.Accelerate(Vec3(missing.x, isLevel ? 0 : missing.y, missing.z) * BeltGrip);
}

void BoardAnimator::Rescue(const ChunkFlow& flow, RigidBall& body) {
    ++Peaks.RescueCount;
    body.SetPosition(view->Track().Lane(flow.T, 0, view->Look->StreamHeight()));
    body.SetVelocity(BeltVelocity(flow.T));
    body.SetSpin({});
}

// A chunk waits at the end until the one before has cleared the exit, and keeps its side of the lane.
BoardAnimator::PortalState BoardAnimator::StepPortal(ChunkFlow& flow, RigidBall& body, float now) {
    const BeltTrack& track = view->Track();
    if ((1 - now) * track.WorldLength() > PortalEnterDist) return PortalState::None;
    float exit = PortalSpacing / 2 / std::max(track.WorldLength(), 0.01f), height = view->Look->StreamHeight();
    bool isExitTaken = portalLast && portalLast.Get() != &body &&
                       (portalLast->Position() - track.Lane(exit, 0, height)).Length() < PortalSpacing;
    if (isExitTaken) {
        body.SetVelocity({0, body.Velocity().y, 0});
        return PortalState::Queued;
    }
    portalLast = &body;
    Matrix frame = track.FrameOnCurve(now);
    float right = Clamp(Dot(body.Position() - frame.origin, frame.right), -WidestPortalLane, WidestPortalLane);
    body.SetPosition(track.Lane(exit, -right, height));
    body.SetVelocity(BeltVelocity(exit));
    body.SetSpin({});
    flow.T = AdvanceT(flow.T, exit);
    return PortalState::Passed;
}

}  // namespace sorting_puzzle
