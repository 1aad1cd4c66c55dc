// A cyclist. He rides from where bikes are born to a turning point, stands a while, rides back, and is gone at the
// first place where bikes are born. Now and then he waves.
#pragma once

#include "game/deco/figures/deco_movable.h"

namespace deco {

class DecoBike;

class DecoBikeGraphic : public DecoMovableGraphic {
public:
    explicit DecoBikeGraphic(DecoBike& bike) : DecoMovableGraphic(100, 50), bike(bike) {}

    Vec2 Front() const override { return {1, 1}; }
    void PlayMoving() override { PlayFacing("run_a", "run_b"); }
    void PlayMovingWithHand() { PlayFacing("run_a_hand", "run_b_hand"); }
    void PlayStand() { PlayFacing("stand_a", "stand_b"); }

private:
    Text TEMPLATE_PATH() const override;
    void OnLoad() override;
    void randomPaint();

    DecoBike& bike;
};

class DecoBike : public DecoMovable<DecoBikeGraphic> {
public:
    enum class StatusType { None, Stand, Moving, Leave };

    // In the current world.
    DecoBike(const TableBike& config, Ref<PathSegment> bornSegment);

    const TableBike Config;
    StatusType CurrentStatus() const { return statusType; }

    void Update(float deltaTime) override;

private:
    // He stops nowhere, whatever a point's row says.
    void performPointAction(PointType) override { RideOn(); }
    void onMoveNextFailed() override;
    bool movableTest(const PathSegment& segment, Ref<PathPoint> beginPoint, Ref<PathPoint> exceptPoint) override;

    void SetBornData(Ref<PathSegment> bornSegment);
    void RideOn();
    bool TurnsAt(const PathPoint& point) const { return !isReverse && point.pointType == PointType::BikeReversePoint; }
    bool LeavesAt(const PathPoint& point) const { return isReverse && point.pointType == PointType::BikeBorn; }
    void PlayMoving();
    void CountRidingFrame();
    void Stay();
    void switchToMove();
    void switchToLeave();
    void leaveOut();

    StatusType statusType = StatusType::None;
    bool isReverse = false;  // on his way back
    float secondsToStand = 0;
    int changeMovingNumber = 0, changeMovingMaxNumber = 0;  // frames since, and until, his animation is drawn anew
};

}  // namespace deco
