/*
 * Leads one spoon round the working cooks so that its visits fill the longest work. WorkStarted
 * plans the stroke, the time of a flight and equally of the work, and either starts a visit or
 * adjusts the present one. TryStartAnim takes the next cook, and the SwitchAnim routine plays that
 * visit's clips state by state. Tick brings down the counters that the routine waits on and moves
 * on to the next cook when a visit's time is up. Sound goes through currentCook, so it must be
 * stopped before that changes.
 */
#include "game/cooking/stations/spoon_anim_component.h"

#include <algorithm>

#include "engine/motion/animator.h"
#include "game/cooking/level/game_const.h"
#include "game/cooking/stations/cook_component.h"
#include "game/core/debug_util.h"
#include "game/ui/animation_utils.h"

namespace cooking {
namespace {

constexpr TextView SpoonMap = "map";
constexpr TextView SpoonDropClip = "move2", SpoonLiftClip = "move3";
constexpr float BestSpoonReadyShare = 0.75f;

}  // namespace

void SpoonAnimComponent::SetUp(Ref<Node> levelNode, int level) {
    TravellingAnimComponent::SetUp(levelNode, level);
    animator = levelNode->Get<Animator>();
    auto secondsOf = [this](TextView action) { return CommonUtils::GetAnimTime(animator, ClipName(SpoonMap, action)); };
    dropTime = secondsOf(SpoonDropClip);
    liftTime = secondsOf(SpoonLiftClip);
    // At the top level the ready state is held for three quarters of its clip: 1.5 s for a clip of
    // 2 s.
    readyTime = secondsOf("ready") * (level == GameCommonConst::C_MaxUpgradeLevel ? BestSpoonReadyShare : 1);
    readyLeftTime = readyTime;
}

// --- the plan --------------------------------------------------------------------------------------------------------

float SpoonAnimComponent::StrokeFor(float seconds, int visits) const {
    // Ten seconds for two visits, with drop and lift at 0.5 s each, leave 8 s, or 4 s a visit, and
    // so a stroke of 2 s. Too little time gives 0, and the visits then overrun the plan. visits
    // must be at least 1.
    return std::max(0.0f, (seconds - (dropTime + liftTime) * visits) / visits * 0.5f);
}

// All visits are to end with the longest work. The present one is cut to its share; where it needs less, the later
// ones get the rest.
void SpoonAnimComponent::WorkStarted() {
    Workload load = CurrentWorkload();
    if (load.cooks == 0) return;
    // Getting ready happens once, before the first flight, so it is taken off the time to be
    // shared only while it is still to come.
    float ready = state == SpoonAnimState::Idel || state == SpoonAnimState::Ready ? readyLeftTime : 0;
    float seconds = load.longestSeconds - ready;
    float stroke = StrokeFor(seconds, load.cooks);
    float share = ready + VisitSeconds(stroke);

    if (!currentCook) {
        strokeTime = stroke;
        TryStartAnim();
    } else if (currentLeftTime > share) {
        DebugUtil::Log("当前剩余时间多出{0}", currentLeftTime - share);
        strokeTime = stroke;
        // With 12 s of work, three cooks, no ready time, and drop and lift at 0.5 s each, the
        // stroke is 1.5 s and the share 4 s. A visit with 7 s left is cut to 4 s.
        currentLeftTime = share;
        // A spoon caught dropping goes straight to work, as its flight is over. In other states
        // the visit resumes from that state.
        RestartVisit(state == SpoonAnimState::Drop ? SpoonAnimState::Work : state);
    } else {
        DebugUtil::Log("重新计算");
        // The present visit keeps its time and the other cooks share what remains. With a single
        // cook there is nothing to share, and the division would be by zero.
        if (load.cooks > 1) strokeTime = StrokeFor(seconds - static_cast<float>(currentLeftTime), load.cooks - 1);
    }
}

void SpoonAnimComponent::TryStartAnim() {
    SwitchCookWorkSound(WorkSoundState::Stop);
    currentCook = TakeNextCook();
    if (!currentCook) return Reset();
    bool isAtHome = state == SpoonAnimState::Idel;
    // Set anew for each visit, so what the last tick overran isn't carried over.
    currentLeftTime = (isAtHome ? readyTime : 0) + VisitSeconds(strokeTime);
    RestartVisit(isAtHome ? SpoonAnimState::Ready : SpoonAnimState::Fly);
}

void SpoonAnimComponent::Tick(float dt) {
    if (isPause || !currentCook) return;
    currentLeftTime -= dt;
    if (currentLeftTime <= 0) TryStartAnim();
    if (routineLeftTime > 0) routineLeftTime -= dt;
    if (state != SpoonAnimState::Idel && readyLeftTime > 0) readyLeftTime -= dt;
}

// --- a visit ---------------------------------------------------------------------------------------------------------

void SpoonAnimComponent::RestartVisit(SpoonAnimState from) {
    StopRoutines();
    moveTween.Kill();
    DebugUtil::Log("SwitchAnim当前状态是:{0}   SwitchAnim目标状态是:{1}", NameOf(state), NameOf(from));
    SwitchCookWorkSound(WorkSoundState::Stop);
    // Lifting has no routine to start again: its clip is already playing, and the end of
    // currentLeftTime closes the visit.
    if (from != SpoonAnimState::Lift) Start(SwitchAnim(from, strokeTime));
}

// Runs from the given state through to the lift, skipping what comes before it. The stroke is a
// copy, so a new plan changes a running visit only through RestartVisit.
Routine SpoonAnimComponent::SwitchAnim(SpoonAnimState from, float stroke) {
    if (from == SpoonAnimState::Ready) {
        // A restart while getting ready leaves the clip playing and waits only for the time still
        // left.
        if (state == SpoonAnimState::Idel) Play("ready");
        co_await Hold(SpoonAnimState::Ready, readyLeftTime);
    }
    if (from != SpoonAnimState::Work) {
        Play("move");
        // Pause can only stop a tween that exists, so the flight isn't created until the pause is
        // over.
        do co_await NextFrame();
        while (isPause);
        moveTween = MoveTo(node, currentCook->GetAnimNodePos(), stroke);
        co_await Hold(SpoonAnimState::Fly, stroke);
        Play(SpoonDropClip);
        co_await Hold(SpoonAnimState::Drop, dropTime);
    }
    Play("work");
    SwitchCookWorkSound(WorkSoundState::Start);
    co_await Hold(SpoonAnimState::Work, stroke);
    state = SpoonAnimState::Lift;
    Play(SpoonLiftClip);
    SwitchCookWorkSound(WorkSoundState::Stop);
}

// Counts the level's time, which Tick brings.
Routine SpoonAnimComponent::Hold(SpoonAnimState newState, float seconds) {
    // All states share one counter, so two holds must not run at once. RestartVisit stops the old
    // routine before it starts another.
    state = newState;
    routineLeftTime = seconds;
    while (routineLeftTime > 0 || isPause) co_await NextFrame();
}

void SpoonAnimComponent::Rest() {
    StopRoutines();
    KillTweens(node);
    TravellingAnimComponent::Rest();
    SwitchCookWorkSound(WorkSoundState::Stop);
    currentCook = nullptr;
    currentLeftTime = 0;
    readyLeftTime = readyTime;
    state = SpoonAnimState::Idel;
    Play("idle");
}

void SpoonAnimComponent::Pause() {
    if (isPause) return;
    isPause = true;
    if (animator) animator->speed = 0;
    moveTween.Pause();
    SwitchCookWorkSound(WorkSoundState::Pause);
}

void SpoonAnimComponent::Resume() {
    if (!isPause) return;
    isPause = false;
    if (animator) animator->speed = 1;
    moveTween.Resume();
    SwitchCookWorkSound(WorkSoundState::Resume);
}

void SpoonAnimComponent::Play(TextView action) const { PlayClip(animator, action, SpoonMap); }

void SpoonAnimComponent::SwitchCookWorkSound(WorkSoundState sound) const {
    if (currentCook) currentCook->SwitchWorkSound(sound, true);
}

}  // namespace cooking
