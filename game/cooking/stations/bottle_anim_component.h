// Props that jump from cook to cook. They share the longest work that is left evenly among the cooks that work, and
// play at each "MapN_drink_move", "…_work" and "…_move2"; at home "…_idle".
#pragma once

#include "engine/motion/tween.h"
#include "game/cooking/stations/anim_component.h"

namespace cooking {

class BottleAnimComponent : public TravellingAnimComponent {
    COMPONENT(BottleAnimComponent)
public:
    void Tick(float dt) override;

protected:
    void SetUp(Ref<Node> levelNode, int level) override;
    void Rest() override;
    virtual void GoTo(CookComponent& cook);
    virtual void Play(TextView action) { PlayClip(animator, action); }

private:
    void WorkStarted() override;
    void TryStartAnim();

    Ref<Animator> animator;
    float workAnimTime = 0;        // what is left of the visit
    float currentGapAnimTime = 0;  // what is planned for each
    Tween untilWork;
};

// The cup of the cook that it is with moves along: "MapN_drink_water_move" and so on.
class BottleAndCupAnimComponent : public BottleAnimComponent {
    COMPONENT(BottleAndCupAnimComponent)

    void GoTo(CookComponent& cook) override;
    void Play(TextView action) override;

    Ref<Animator> currentCupAnimator;
};

// Hangs below a node of the cook that it is with, and so is drawn at that one's depth.
class SandwichAnimComponent : public BottleAnimComponent {
    COMPONENT(SandwichAnimComponent)

    void SetUp(Ref<Node> levelNode, int level) override;
    void Rest() override;
    void GoTo(CookComponent& cook) override;

    Ref<Node> oriParent;
};

}  // namespace cooking
