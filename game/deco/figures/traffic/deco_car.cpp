/*
 * Drives a car from segment to segment until it reaches a point of type CarLeave. The constructor
 * picks a road and SetOff turns Stop into Moving; from then on Update acts by the status. Arriving
 * at a point either marks the car for leaving or calls switchToStation, which makes it wait or
 * sends it straight on through SwitchToMove. The car is registered with its segment and with the
 * point it has reached, and both entries have to be taken back when it moves on or leaves.
 */
#include "game/deco/figures/traffic/deco_car.h"

#include "engine/scene/layers.h"
#include "engine/world/colliders.h"
#include "game/config/decoration_config_manager.h"
#include "game/core/collections/random_choice.h"
#include "game/deco/camera/pinch_map_component.h"
#include "game/deco/deco_manager.h"
#include "game/deco/figures/people/deco_npc.h"
#include "game/deco/figures/town_quality.h"
#include "game/deco/figures/traffic/deco_car_system.h"

namespace deco {

// The pick-up time is an upper bound, because OnPickNpc can send the car on sooner.
constexpr float PickUpSeconds = 5, DropOffSeconds = 0.5f;
constexpr float BrakingFactor = 0.8f;

// --- coming and going ------------------------------------------------------------------------------------------------

DecoCar::DecoCar(const TableCar& config, bool fromInit) : DecoMovable(*this), Config(config) {
    moveSpeed = config.moveSpeed;
    pathMap = DecoManager::Current()->CurrentWorld->PathMap();
    // Without a path map the list stays empty, so neither way of spawning finds a road and SetOff
    // is not called.
    if (pathMap) segmentList = pathMap->GetValidSegmentForCar();
    fromInit ? spawnAtRandomRoadPoint() : spawnAtStartPoint();
}

void DecoCar::spawnAtRandomRoadPoint() {
    // Works on a copy, so that the filter leaves segmentList whole.
    PathSegments roads = segmentList;
    roads.RemoveIf([](Ref<PathSegment> road) { return road->p1->pointType != PointType::CarRoadPoint; });
    if (roads.empty()) return;
    Ref<PathSegment> road = IListExtensions::Random(roads);
    SetOff(road, road->p1);
}

void DecoCar::spawnAtStartPoint() {
    PathSegments roads = segmentList;
    roads.RemoveIf([](Ref<PathSegment> road) { return !road->HasEndOf(PointType::CarBorn); });
    if (roads.empty()) return;
    Ref<PathSegment> road = IListExtensions::Random(roads);
    // The born point may be at either end of the road, so the flag says whether it is p2.
    SetOff(road, road->GetBegin(road->p2->pointType == PointType::CarBorn));
}

void DecoCar::SetOff(Ref<PathSegment> segment, Ref<PathPoint> point) {
    LoadGraphic(DecoManager::Current()->CurrentWorld->PinchMap()->node);
    StartOn(segment, point);
    status = Status::Moving;
    liveStatus = LiveStatus::Living;
    Graphic.PlayMoving();
}

void DecoCar::leaveOut() {
    // Takes back what ReachTargetPoint and OnMoveToNewSeg registered, before the system's list
    // lets go of the car.
    EndPoint()->CarLeave(this);
    currentSegment->CarLeave(this);
    status = Status::Stop;
    Graphic.leave();
    DecoCarSystem::Instance().Remove(this);
}

// --- driving ---------------------------------------------------------------------------------------------------------

void DecoCar::Update(float deltaTime) {
    if (status == Status::Moving) {
        // The check comes before the step, so that a changed speed already counts in this frame.
        raycastCheck(deltaTime);
        updateMoving(deltaTime);
    } else if (status == Status::Leave) {
        leaveOut();
    } else if ((secondsToWait -= deltaTime) <= 0) {
        // A stopped car gets here too, but SwitchToMove turns it away.
        SwitchToMove();
    }
    Graphic.update(deltaTime);
}

// A segment counts only from its p1, so a road that merely ends at beginPoint is refused.
bool DecoCar::movableTest(const PathSegment& segment, Ref<PathPoint> beginPoint, Ref<PathPoint> exceptPoint) {
    return segment.p1 == beginPoint && segment.p2->unlocked && segment.p2->IsCarPoint() && segment.p2 != exceptPoint;
}

void DecoCar::raycastCheck(float deltaTime) {
    // The time is added up in the last operand, so it stands still while the car has no segment or
    // is not visible.
    if (!currentSegment || !Graphic.Visible() || (lastCheckTime += deltaTime) < DISTANCE_CHECK_DURATION) return;
    lastCheckTime = 0;
    Vec3 ahead = currentSegment->p2->Position() - currentSegment->p1->Position();
    std::optional<RayHit> hit = CastRay({SceneObject()->Position(), ahead}, Config.size, LayerBit("Car"));
    // The ray starts inside the car, so a hit on a node of its own counts as a clear road.
    KeepDistance(hit && !hit->collider->node->IsBelow(SceneObject().Get()));
}

void DecoCar::distanceCheck() {
    if (!currentSegment) return;
    PathSegments near = pathMap->GetConnectFlowSegmentForCar(*currentSegment);
    near.push_back(currentSegment);
    KeepDistance(
        std::ranges::any_of(near, [this](Ref<PathSegment> road) { return road->CheckDistanceToSlowDown(this); }));
}

// Braking compounds with each check: a configured speed of 10 falls to 8, 6.4, then 5.12 while the
// way is blocked. A single clear check restores the full 10 at once.
void DecoCar::KeepDistance(bool isClose) { moveSpeed = isClose ? moveSpeed * BrakingFactor : Config.moveSpeed; }

// --- stops -----------------------------------------------------------------------------------------------------------

void DecoCar::performPointAction(PointType pointType) {
    // Only marks the car; the next Update sees the mark and calls leaveOut.
    if (pointType == PointType::CarLeave) status = Status::Leave;
    if (pointType == PointType::CarRoadPoint || pointType == PointType::CarBorn) switchToStation();
}

void DecoCar::switchToStation() {
    bool serves = Config.type == ServingType;
    // Both tests act as well as answer: the first sends people to the car, the second puts
    // somebody on the street. Picking up is tried first, so a stop that allows both lets nobody
    // out while somebody is coming.
    if (serves && tryToPickNpc()) {
        status = Status::WaitToPick;
        secondsToWait = PickUpSeconds;
        Graphic.PlayPickNpc();
    } else if (serves && tryToSpawnNpc()) {
        status = Status::WaitToSpawn;
        secondsToWait = DropOffSeconds;
        Graphic.PlaySpawnNpc();
    } else {
        SwitchToMove();
    }
}

bool DecoCar::tryToPickNpc() const {
    // People wait at the point named by pickupPoint in the row of the point where the car stands.
    Ref<PathPoint> stop = DecoWorld::PathPointLib().Get(EndPoint()->PointConfig()->pickupPoint);
    if (!stop || !stop->HasNpc()) return false;
    bool isComing = false;
    for (Ref<DecoNpc> npc : DecoWorld::NpcLib())
        if (npc && npc->IsLiving() && stop->HasNpc(npc)) isComing = npc->MoveToBus();
    return isComing;
}

bool DecoCar::tryToSpawnNpc() const {
    const TableNpcPoint& row = *EndPoint()->PointConfig();
    if (row.checkAreaId <= 0 || row.spawnNpcPoint <= 0) return false;
    Ref<PathPoint> kerb = DecoWorld::PathPointLib().Get(row.spawnNpcPoint);
    // A locked point refuses; an id that the library does not know is left to the area to judge.
    if (kerb && !kerb->unlocked) return false;
    Ref<DecoArea> area = DecoWorld::AreaLib().Get(row.checkAreaId);
    return area && area->IsUnlock() && area->CanSpawnNpc() && area->SpawnNpcAtPoint(row.spawnNpcPoint);
}

void DecoCar::SwitchToMove() {
    // The timer, OnPickNpc and switchToStation all end up here. A car that is not registered at
    // its end point is ignored, so a call for one already under way changes nothing.
    if (!currentSegment || status == Status::Stop || !EndPoint()->HasCar(this)) return;
    EndPoint()->CarLeave(this);
    status = Status::Moving;
    Graphic.PlayMoving();
    moveNext(false);
}

// --- its graphic -----------------------------------------------------------------------------------------------------

Text DecoCarGraphic::TEMPLATE_PATH() const {
    return Text(FigureFolder) + (IsTownLively() ? "Car/" : "Car.SD/") + car.Config.templateName;
}

void DecoCarGraphic::OnLoad() {
    DecoMovableGraphic::OnLoad();
    if (MainFigure()) randomPaint();
}

void DecoCarGraphic::randomPaint() {
    if (car.Config.colorChangeParts.empty()) return;
    // One paint is drawn for all parts, so they match; it is drawn anew at each load.
    const TableCarPaint& paint = IListExtensions::Random(DecorationConfigManager::Instance().CarPaintList);
    for (const Text& slot : car.Config.colorChangeParts) Paint(slot, paint.paintColor);
}

}  // namespace deco
