// Small motions that many windows share, and work that waits. All count game time unless they say otherwise. A routine
// is for its caller to start, and ends with that component: `Start(CommonUtils::DelayWork(0.5f, [this] { Close(); }))`.
#pragma once

#include "engine/base/list.h"
#include "engine/motion/tween.h"
#include "engine/scene/routine.h"
#include "game/rooms.h"

namespace engine {
class Animator;
class Label;
}  // namespace engine

namespace CommonUtils {

// --- presses ---------------------------------------------------------------------------------------------------------

// Swells by a tenth and goes back: the node, or else all that FindDoScaleChildren finds. Another press meanwhile begins
// again from the resting scale.
void DoScale(Ref<Node> node, bool taggedChildren = false);
// The active nodes of a tree that are tagged "DoScale".
List<Ref<Node>> FindDoScaleChildren(Ref<Node> root);
void TweenBuyBoost(Ref<Node> node);

// --- panels ----------------------------------------------------------------------------------------------------------

// Grows from nothing to a little more than its scale, calls back, and settles.
Tween TweenOpen(Ref<Node> node, Function<void()> callback);
// Swells a little, goes back, and calls back.
Tween TweenClose(Ref<Node> node, Function<void()> callback);

// --- later -----------------------------------------------------------------------------------------------------------

Routine DelayWork(float delay, Function<void()> action);
// Scales the node to 1 meanwhile. The action is left out when the node is gone.
Tween TransformDelayWork(Ref<Node> node, float delay, Function<void()> action);
// Outlives every window. An error in the callback is logged.
Tween DelayedCall(float delay, Function<void()> callback, bool ignoreTimeScale);
// Waits for the end of the frame, when the layouts stand.
Routine SetActivityLayoutVertical();

// --- animators and figures -------------------------------------------------------------------------------------------

// Plays a state, and after its time the end state and the action. Without an animator the action runs at once.
Routine PlayAnimation(Ref<Animator> animator, Text state, Text endState = {}, Function<void()> action = {});
// The seconds of a clip; 1 when there is none.
float GetAnimTime(Ref<Animator> animator, TextView clipName);
// When a clip's first event comes, if it is this one; else 0.
float GetAnimEventTime(Ref<Animator> animator, TextView clipName, TextView eventName);

// The starting animation of the node's figure, once, from that time. A node without a figure is harmless.
void ResetSkeletonAnim(Ref<Node> node, float startTime = 0);
void PauseSkeletonAnim(Ref<Node> node, bool pause);

// --- counting --------------------------------------------------------------------------------------------------------

// In every frame, with groups of thousands.
Tween CountLabel(Ref<Label> label, int64_t from, int64_t to, float seconds);
// In thirty steps a second, the last of them exactly the goal.
Routine DoProgressJump(Ref<Slider> slider, float from, float to, float duration, Function<void()> action = {});
Routine DoNumberJump(Ref<Label> label, int from, int to, float duration, Text suffix = {}, Function<void()> action = {},
                     Text prefix = {});

}  // namespace CommonUtils
