/*
 * Builds short scale tweens, delayed calls, clip playback and counters that climb in steps.
 * Functions that return a Tween give it back so that the caller can chain to it, while those that
 * return a Routine leave the starting to the caller. Presses go through PlayPress, and both jump
 * counters share JumpInSteps, so a change in either helper reaches all their callers.
 */
#include "game/ui/animation_utils.h"

#include "engine/base/numbers.h"
#include "engine/motion/animator.h"
#include "engine/motion/figure.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "game/core/debug_util.h"
#include "game/core/utils/utils.h"
#include "game/ui/scale_effect.h"

namespace CommonUtils {

namespace {

constexpr float PressedScale = 1.1f, PressSeconds = 0.08f;
constexpr float BoughtScale = 1.2f, BoughtSwellSeconds = 0.1f, BoughtShrinkSeconds = 0.05f;
constexpr float PanelSwell = 1.1f;
constexpr float PanelGrowSeconds = 0.16f, PanelSwellSeconds = 0.08f;
// Stands in for a clip's length when the clip or its animator is missing, so that a wait built on
// it still ends.
constexpr float MissingClipSeconds = 1;
constexpr float JumpStepsASecond = 30;

// Both targets are computed from the resting scale that PlayScaleEffect hands in, not from the
// scale of the moment, so quick presses don't add up. A node resting at 0.8 goes to 0.88 and back.
void PlayPress(Ref<Node> node) {
    PlayScaleEffect(node, [node](Vec3 resting) -> Tween {
        return Sequence(node)
            .Append(ScaleTo(node, resting * PressedScale, PressSeconds))
            .Append(ScaleTo(node, resting, PressSeconds));
    });
}

void AddPressTargets(Ref<Node> node, List<Ref<Node>>& targets) {
    // An inactive node ends the walk for its whole subtree, so a tagged child below a hidden
    // parent isn't found.
    if (!node || !node->IsActive()) return;
    if (node->Tag() == "DoScale") targets.push_back(node);
    for (Ref<Node> child : node->Children()) AddPressTargets(child, targets);
}

Routine JumpInSteps(double from, double to, float duration, Function<void(double)> show, Function<void()> action) {
    // Half a second gives 15 steps. A duration of 0 gives none: the loop with its division is
    // skipped, and the goal and the action come at once.
    int steps = ToInt(duration * JumpStepsASecond);
    for (int i = 0; i < steps; ++i) {
        // The first step shows the start itself. From 0 to 30 in 15 steps the label reads 0, 2, 4
        // and so on up to 28; the goal is left to the line after the loop.
        show(float(from) + float(to - from) / steps * i);
        co_await Seconds(duration / steps);
    }
    // Passed on without the float arithmetic above, which can't hold every whole number beyond
    // 16777216.
    show(to);
    // Keeps the goal in view for one more step before the action, so the whole takes slightly
    // longer than the duration: 16 waits instead of 15 for half a second.
    if (steps > 0) co_await Seconds(duration / steps);
    action();
}

}  // namespace

void DoScale(Ref<Node> node, bool taggedChildren) {
    // With taggedChildren the node itself takes part only if it carries the tag too.
    for (Ref<Node> target : taggedChildren ? FindDoScaleChildren(node) : List{node}) PlayPress(target);
}

List<Ref<Node>> FindDoScaleChildren(Ref<Node> root) {
    List<Ref<Node>> targets;
    AddPressTargets(root, targets);
    return targets;
}

void TweenBuyBoost(Ref<Node> node) {
    // These scales are absolute, so the node ends at 1 whatever scale it had before.
    Sequence(node).Append(ScaleTo(node, BoughtScale, BoughtSwellSeconds)).Append(ScaleTo(node, 1, BoughtShrinkSeconds));
}

// A scale of zero counts as 1; otherwise such a panel would grow from nothing to nothing and stay
// unseen.
static Vec3 PanelScale(const Node& node) { return node.LocalScale() == Vec3() ? Vec3(1, 1, 1) : node.LocalScale(); }

Tween TweenOpen(Ref<Node> node, Function<void()> callback) {
    // Has to be read before the next line sets the scale to zero.
    Vec3 scale = PanelScale(*node);
    node->SetLocalScale(0);
    // The callback comes at the peak, after 0.16 seconds, while the panel still needs 0.08 more to
    // settle.
    return Sequence(node)
        .Append(ScaleTo(node, scale * PanelSwell, PanelGrowSeconds))
        .AppendCall(node, callback)
        .Append(ScaleTo(node, scale, PanelSwellSeconds));
}

// The panel is back at its full scale when the callback runs, after 0.16 seconds. Nothing here
// hides it, so that is left to the callback or the caller.
Tween TweenClose(Ref<Node> node, Function<void()> callback) {
    Vec3 scale = PanelScale(*node);
    return Sequence(node)
        .Append(ScaleTo(node, scale * PanelSwell, PanelSwellSeconds))
        .Append(ScaleTo(node, scale, PanelSwellSeconds))
        .OnComplete(node, callback);
}

Routine DelayWork(float delay, Function<void()> action) {
    if (!action) co_return;
    co_await Seconds(delay);
    action();
}

Tween TransformDelayWork(Ref<Node> node, float delay, Function<void()> action) {
    // The tween serves as the timer, so a node that doesn't rest at 1 visibly changes size during
    // the delay.
    return ScaleTo(node, 1, delay).OnComplete(node, std::move(action));
}

Tween DelayedCall(float delay, Function<void()> callback, bool ignoreTimeScale) {
    // Tied to no node, so whatever the callback captures must still be valid when the delay is
    // over. Only an Error is caught.
    auto guarded = [callback] {
        try {
            callback();
        } catch (const Error& error) {
            DebugUtil::LogError("DelayedCall Exception: {0}", error.Message());
        }
    };
    return CallAfter(delay, guarded).Unscaled(ignoreTimeScale);
}

Routine SetActivityLayoutVertical() { co_await EndOfFrame(); }

Routine PlayAnimation(Ref<Animator> animator, Text state, Text endState, Function<void()> action) {
    if (animator) {
        animator->Play(state);
        // Nothing is left to do after the clip, so the routine doesn't wait for it.
        if (endState.IsEmpty() && !action) co_return;
        // The state's name is looked up as a clip name. Where the two differ, the wait falls back
        // to one second.
        co_await Seconds(GetAnimTime(animator, state));
    }
    if (animator && !endState.IsEmpty()) animator->Play(endState);
    action();
}

float GetAnimTime(Ref<Animator> animator, TextView clipName) {
    return animator ? animator->ClipSeconds(clipName).value_or(MissingClipSeconds) : MissingClipSeconds;
}

float GetAnimEventTime(Ref<Animator> animator, TextView clipName, TextView eventName) {
    std::optional<ClipEvent> first = animator ? animator->FirstEvent(clipName) : std::nullopt;
    // Only the first event is looked at: an event that comes second in the clip answers 0, just
    // like one at the very start.
    return first && first->name == eventName ? first->time : 0;
}

void ResetSkeletonAnim(Ref<Node> node, float startTime) {
    Ref<Figure> figure = node ? node->Get<Figure>() : nullptr;
    if (!figure) return;
    figure->ClearTracks();
    // Play can fail, and the current track is touched only when it has succeeded.
    if (figure->Play(figure->startingAnimation, false)) figure->Current()->time = startTime;
}

void PauseSkeletonAnim(Ref<Node> node, bool pause) {
    // Resuming sets the speed to 1, not to what it was before the pause.
    if (Ref<Figure> figure = node ? node->Get<Figure>() : nullptr) figure->stateSpeed = pause ? 0 : 1;
}

Tween CountLabel(Ref<Label> label, int64_t from, int64_t to, float seconds) {
    return CountTo(label, from, to, seconds, [label](int64_t shown) { label->text = Utils::FormatNumber(shown); });
}

Routine DoProgressJump(Ref<Slider> slider, float from, float to, float duration, Function<void()> action) {
    return JumpInSteps(from, to, duration, [slider](double value) { slider->SetValue(value); }, std::move(action));
}

Routine DoNumberJump(Ref<Label> label, int from, int to, float duration, Text suffix, Function<void()> action,
                     Text prefix) {
    // Captures copies, because the steps run long after this function has returned.
    auto show = [=](double value) { label->text = prefix + ToText(ToInt(value)) + suffix; };
    return JumpInSteps(from, to, duration, show, std::move(action));
}

}  // namespace CommonUtils
