// A prop that gets ready, and then for each working cook flies there, drops, works and lifts. Flights and work share
// the time that the other clips leave. Its animator lies on its level's node, and its clips begin with a small letter:
// "mapN_drink_idle", "…_ready", "…_move", "…_move2" (drop), "…_work", "…_move3" (lift). A cook is heard working only
// while the spoon works there.
#pragma once

#include "engine/base/enum.h"
#include "engine/motion/tween.h"
#include "engine/scene/routine.h"
#include "game/cooking/stations/anim_component.h"

namespace cooking {

enum class WorkSoundState;

ENUM(SpoonAnimState, Idel, Ready, Fly, Drop, Work, Lift)

class SpoonAnimComponent : public TravellingAnimComponent {
    COMPONENT(SpoonAnimComponent)
public:
    SpoonAnimState State() const { return state; }

    bool DrivesWorkSound() const override { return true; }
    void Tick(float dt) override;
    void Pause() override;
    void Resume() override;

private:
    void SetUp(Ref<Node> levelNode, int level) override;
    void WorkStarted() override;
    void Rest() override;

    float StrokeFor(float seconds, int visits) const;
    float VisitSeconds(float stroke) const { return stroke + dropTime + stroke + liftTime; }
    void TryStartAnim();
    void RestartVisit(SpoonAnimState from);
    Routine SwitchAnim(SpoonAnimState from, float stroke);
    Routine Hold(SpoonAnimState newState, float seconds);
    void Play(TextView action) const;
    void SwitchCookWorkSound(WorkSoundState sound) const;

    Ref<Animator> animator;
    float readyTime = 0, dropTime = 0, liftTime = 0;
    float strokeTime = 0;  // planned for a flight, and as much for the work

    SpoonAnimState state = SpoonAnimState::Idel;
    Ref<CookComponent> currentCook;  // none at home
    double currentLeftTime = 0;      // of the visit
    float readyLeftTime = 0;
    float routineLeftTime = 0;  // of the state
    Tween moveTween;
};

}  // namespace cooking
