// A stroller: a nameless man or woman who follows the one-way paths for strollers, and is gone where they end. Now and
// then one stops, and waves.
#pragma once

#include "game/deco/figures/deco_movable.h"
#include "game/deco/figures/people/walker_graphic.h"

namespace deco {

class DecoArea;
class WanderNpc;

class WanderNpcGraphic : public WalkerGraphic {
public:
    explicit WanderNpcGraphic(WanderNpc& npc);
    void PlayMoving() override;
    void PlayWaving() const { Play("wave"); }

private:
    Text TEMPLATE_PATH() const override;
    void OnLoad() override;
    void initSkinAndColor();

    WanderNpc& npc;
    const bool woman;
};

class WanderNpc : public DecoMovable<WanderNpcGraphic> {
public:
    struct Colours {
        Text body, hair, mouth;
    };

    WanderNpc(const Colours& colours, Ref<DecoArea> area, const List<int>& wanderPointList);

    const Colours Dyes;

    // At the point, which that closes for a while; without one (-1) anywhere when the area fills up, and else where
    // strollers begin. False when there is no such place.
    bool TryToSpawn(bool fromInitAreaInit, int specifiedPointId);
    void Update(float deltaTime) override;
    void leaveOut();

private:
    void onMoveNextFailed() override { leaveOut(); }
    void OnMoveToNewSeg() override;
    bool movableTest(const PathSegment& segment, Ref<PathPoint> beginPoint, Ref<PathPoint> exceptPoint) override;

    const Ref<DecoArea> area;
    float secondsToStand = 0;
};

}  // namespace deco
