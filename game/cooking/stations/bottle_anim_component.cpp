/*
 * Moves a prop from cook to cook on a timer and plays a clip for each part of a visit. WorkStarted
 * plans the seconds per cook, TryStartAnim begins a visit, and Tick counts it down and calls
 * TryStartAnim again until no unvisited cook is left and the prop resets. The subclasses extend
 * GoTo, Play or Rest to take a cup along or to change the prop's parent.
 */
#include "game/cooking/stations/bottle_anim_component.h"

#include <algorithm>

#include "engine/motion/animator.h"
#include "game/cooking/stations/cook_component.h"

namespace cooking {
namespace {

constexpr float BottleMoveSeconds = 0.2f;  // at either end of a visit

}  // namespace

void BottleAnimComponent::SetUp(Ref<Node> levelNode, int level) {
    TravellingAnimComponent::SetUp(levelNode, level);
    animator = node->Get<Animator>();
}

void BottleAnimComponent::WorkStarted() {
    Workload load = CurrentWorkload();
    if (load.cooks == 0) return;
    // Three working cooks with 9, 6 and 3 seconds left get 9 / 3 = 3 seconds each.
    currentGapAnimTime = load.longestSeconds / load.cooks;
    if (workAnimTime <= 0) return TryStartAnim();
    // A visit under way may be cut short by the new plan, but is not made longer.
    workAnimTime = std::min(workAnimTime, currentGapAnimTime);
}

void BottleAnimComponent::TryStartAnim() {
    Ref<CookComponent> cook = TakeNextCook();
    if (!cook) return Reset();
    GoTo(*cook);
    workAnimTime = currentGapAnimTime;
    Play("move");
    // After a visit shorter than BottleMoveSeconds the old call is still pending and would play
    // "work" during this arrival.
    untilWork.Kill();
    untilWork = CallAfter(this, BottleMoveSeconds, [this] { Play("work"); });
}

void BottleAnimComponent::GoTo(CookComponent& cook) { node->SetPosition(cook.GetAnimNodePos()); }

void BottleAnimComponent::Tick(float dt) {
    if (isPause || workAnimTime <= 0) return;
    // Holds in the tick that crosses the mark, so "move2" is not begun anew in later ones: from
    // 0.25 with a dt of 0.1, 0.25 > 0.2 and 0.15 <= 0.2.
    if (workAnimTime > BottleMoveSeconds && workAnimTime - dt <= BottleMoveSeconds) Play("move2");
    workAnimTime -= dt;
    if (workAnimTime <= 0) TryStartAnim();
}

void BottleAnimComponent::Rest() {
    TravellingAnimComponent::Rest();
    workAnimTime = currentGapAnimTime = 0;
    untilWork.Kill();
    Play("idle");
}

// --- with cups -------------------------------------------------------------------------------------------------------

void BottleAndCupAnimComponent::GoTo(CookComponent& cook) {
    BottleAnimComponent::GoTo(cook);
    // Chosen before TryStartAnim plays "move", so that Play already reaches the new cook's cup.
    currentCupAnimator = cook.GetCupAnimator();
    for (Ref<CookComponent> other : Cooks)
        if (other.Get() != &cook) PlayClip(other->GetCupAnimator(), "water_idle");
}

void BottleAndCupAnimComponent::Play(TextView action) {
    BottleAnimComponent::Play(action);
    PlayClip(currentCupAnimator, Format("water_{0}", action));
}

// --- sandwich --------------------------------------------------------------------------------------------------------

void SandwichAnimComponent::SetUp(Ref<Node> levelNode, int level) {
    BottleAnimComponent::SetUp(levelNode, level);
    oriParent = node->Parent();
}

void SandwichAnimComponent::GoTo(CookComponent& cook) {
    // The parent changes first; the position set afterwards then holds under the new one.
    if (Ref<Node> hook = cook.GetAnimNodeParentNode()) node->SetParent(hook, Keep::Nothing);
    BottleAnimComponent::GoTo(cook);
}

void SandwichAnimComponent::Rest() {
    // The base puts back a local position that was read under this parent, so the parent must be
    // restored before it.
    node->SetParent(oriParent, Keep::Nothing);
    BottleAnimComponent::Rest();
}

}  // namespace cooking
