// A person of an area, which makes and updates him. He comes out of a restaurant or off a car, strolls, stands, sits
// and eats, and leaves through a door or with the car that picks him up at a stop.
#pragma once

#include "game/deco/figures/deco_movable.h"
#include "game/deco/figures/people/walker_graphic.h"

namespace deco {

class DecoArea;
class DecoNpc;

class DecoNpcGraphic : public WalkerGraphic {
public:
    explicit DecoNpcGraphic(DecoNpc& npc) : npc(npc) {}

    // Nobody is shown during a preview.
    void ShowGraphic(bool show) override;
    void PlayMoving() override;
    void playIdle();
    void playSitdown();
    // Once he has sat down.
    void playEat();

private:
    Text TEMPLATE_PATH() const override;

    DecoNpc& npc;
};

class DecoNpc : public DecoMovable<DecoNpcGraphic> {
public:
    enum class Status { Idle, Stay, Sit, Moving, Eat, WaitingBus, Leave };

    // He keeps to the points that the area has now.
    DecoNpc(const TableNpc& config, Ref<DecoArea> area);

    const TableNpc Config;
    const Ref<DecoArea> Area;
    int ConfigID() const { return Config.id; }
    Status CurrentStatus() const { return status; }

    // At the point; without one (-1) at a place to stay when the area fills up, and else at a door. False when there is
    // no room for him.
    bool TryToSpawn(bool fromInitAreaInit, int specifiedPointId);
    void Update(float deltaTime) override;
    // A car has come for him. False when he finds no way to it: he is gone then.
    bool MoveToBus();
    // Takes him off his point and out of the scene.
    void Destory();

private:
    void ReachTargetPoint(Ref<PathPoint> point) override { point->NpcReach(this); }
    void performPointAction(PointType pointType) override;
    void OnMoveToNewSeg() override;
    bool movableTest(const PathSegment& segment, Ref<PathPoint> beginPoint, Ref<PathPoint> exceptPoint) override;

    void updateStaying(float deltaTime);
    bool WalkOn(bool exceptionRequiredForce);
    void switchToStaying();
    void switchToSit();
    void switchToEat();
    void switchToFrontDoor();
    void switchToBusStation();
    void switchToInOut();
    void switchToMove();
    bool moveToLeave();
    void leaveOut();

    Status status = Status::Idle;
    float stayingDuration = 0;
};

}  // namespace deco
