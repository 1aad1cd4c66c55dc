// A car. It drives the one-way roads from where cars are born to where they leave, and slows down behind another. One
// of type 0 serves the stops on its way: it picks up who waits there, or lets somebody out.
#pragma once

#include "game/deco/figures/deco_movable.h"

namespace deco {

class DecoCar;

class DecoCarGraphic : public DecoMovableGraphic {
public:
    explicit DecoCarGraphic(DecoCar& car) : DecoMovableGraphic(200, 200), car(car) {}

    Vec2 Front() const override { return {1, 1}; }
    void PlayMoving() override { PlayFacing("run_a", "run_b"); }
    void PlayPickNpc() { PlayFacing("stand_a", "stand_b"); }
    void PlaySpawnNpc() { PlayPickNpc(); }

private:
    Text TEMPLATE_PATH() const override;
    void OnLoad() override;
    bool IsMirrored(bool isLeft, bool) const override { return isLeft; }
    void randomPaint();

    DecoCar& car;
};

class DecoCar : public DecoMovable<DecoCarGraphic> {
public:
    enum class Status { Stop, Moving, WaitToPick, WaitToSpawn, Leave };
    static constexpr int ServingType = 0, BusType = 1;  // of its row

    // In the current world: `fromInit` somewhere on the roads, else where cars are born. Where there is no such place,
    // its status stays Stop.
    DecoCar(const TableCar& config, bool fromInit);

    const TableCar Config;
    Status CurrentStatus() const { return status; }
    float Speed() const { return moveSpeed; }
    float Distance(const DecoCar& car) const { return (Graphic.Position() - car.Graphic.Position()).Length(); }

    void Update(float deltaTime) override;
    // Sends it on from the stop at which it waits.
    void SwitchToMove();
    void OnPickNpc() { SwitchToMove(); }
    // Keeps its distance by the segments' lists of cars, where Update looks ahead with a ray.
    void distanceCheck();

private:
    static constexpr float DISTANCE_CHECK_DURATION = 0.3f;

    void ReachTargetPoint(Ref<PathPoint> point) override { point->CarReach(this); }
    void performPointAction(PointType pointType) override;
    void OnMoveToNewSeg() override { currentSegment->AddCar(this); }
    void OnLeaveSeg(Ref<PathSegment> segment) override { segment->CarLeave(this); }
    bool movableTest(const PathSegment& segment, Ref<PathPoint> beginPoint, Ref<PathPoint> exceptPoint) override;

    void spawnAtRandomRoadPoint();
    void spawnAtStartPoint();
    void SetOff(Ref<PathSegment> segment, Ref<PathPoint> point);
    void raycastCheck(float deltaTime);
    void KeepDistance(bool isClose);
    void switchToStation();
    bool tryToPickNpc() const;
    bool tryToSpawnNpc() const;
    void leaveOut();

    Status status = Status::Stop;
    float lastCheckTime = 0, secondsToWait = 0;
};

}  // namespace deco
