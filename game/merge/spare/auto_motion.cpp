/*
 * Runs motions frame by frame as routines. A motion reads its start, builds a function that places
 * its object for a given share of the way, and lets Sweep call that with eased shares until the
 * time is up. The "From" functions jump first and then return the matching "To" routine. Shake and
 * WaitTimeUntil count down by themselves, while Loop and Wave keep no state and compute their
 * value from the game clock.
 */
#include "game/merge/spare/auto_motion.h"

#include <numbers>

#include "engine/motion/ease.h"
#include "engine/physics/bodies.h"
#include "engine/scene/engine.h"
#include "engine/ui/scroll_view.h"

namespace merge::KD4::AutoMotion {

// Types are matched to curves by position, not by name, so both lists must keep the same order:
// BackOut is entry 8 in each. A value outside the table gives Linear.
Easer::Easer(EaseType type) {
    using enum engine::Ease;
    constexpr engine::Ease curves[] = {Linear,  QuadIn,    QuadOut,   QuadInOut,  CubicIn,      CubicOut,  CubicInOut,
                                       BackIn,  BackOut,   BackInOut, ExpoIn,     ExpoOut,      ExpoInOut, SineIn,
                                       SineOut, SineInOut, ElasticIn, ElasticOut, ElasticInOut, Jump};
    Easing easing{size_t(type) < std::size(curves) ? curves[size_t(type)] : Linear};
    Function::operator=([easing](float time) { return easing.At(time); });
}

static float LastFrame(bool unscaled) {
    const FrameClock& clock = Engine::Current().clock;
    return unscaled ? clock.unscaledFrameTime : clock.frameTime;
}

// With a duration of 0.1 s and frames of 0.04 s, the shares before easing are 0.4, 0.8 and 1, and
// one frame later comes a plain 1. A duration of zero or less skips the loop and writes 1 at once.
Routine Sweep(Function<void(float)> write, float duration, Easer ease, bool unscaled) {
    for (float elapsed = 0; elapsed < duration;) {
        // Capped at the duration, so the curve is never asked for a time beyond 1.
        elapsed = std::min(elapsed + LastFrame(unscaled), duration);
        write(ease(elapsed / duration));
        co_await NextFrame();
    }
    // Settles the goal even for a curve that doesn't end at 1.
    write(1);
}

// A curve that swings past its goal takes the value with it.
template <class Value>
static Value Between(Value start, Value target, float share) {
    // The sum can miss the target by a rounding error, so a share of exactly 1 returns the target
    // itself.
    return share == 1 ? target : start + (target - start) * share;
}

Colour Blend(Colour from, Colour to, float share) {
    // Clamped, because a curve that overshoots would push the channels past both colours: 1.1
    // counts as 1.
    auto part = [share](float a, float b) { return Between(a, b, Clamp01(share)); };
    return {part(from.r, to.r), part(from.g, to.g), part(from.b, to.b), part(from.a, to.a)};
}

// --- to a goal -------------------------------------------------------------------------------------------------------

Routine MoveTo(Ref<Node> transform, Vec3 target, float duration, Easer ease, bool unscaled) {
    Vec3 start = transform->LocalPosition();
    co_await Sweep([=](float share) { transform->SetLocalPosition(Between(start, target, share)); }, duration, ease,
                   unscaled);
}

// Works in world space, since the two nodes may have different parents. The target is asked for
// its position at every write.
Routine MoveToTransform(Ref<Node> transform, Ref<Node> target, float duration, Easer ease) {
    Vec3 start = transform->Position();
    co_await Sweep([=](float share) { transform->SetPosition(Lerp(start, target->Position(), share)); }, duration,
                   ease);
}

Routine MoveToRect(Ref<Node> rt, Vec2 target, float duration, Easer ease, bool unscaled) {
    Vec2 start = rt->AnchoredPosition();
    co_await Sweep([=](float share) { rt->SetAnchoredPosition(Between(start, target, share)); }, duration, ease,
                   unscaled);
}

Routine MoveTo(Ref<ScrollView> view, float target, float duration, Easer ease, bool unscaled, bool horizontal) {
    Axis axis = horizontal ? Axis::Horizontal : Axis::Vertical;
    float start = view->Position(axis);
    co_await Sweep([=](float share) { view->SetPosition(axis, Between(start, target, share)); }, duration, ease,
                   unscaled);
}

Routine ScaleTo(Ref<Node> transform, Vec3 target, float duration, Easer ease) {
    Vec3 start = transform->LocalScale();
    co_await Sweep([=](float share) { transform->SetLocalScale(Between(start, target, share)); }, duration, ease);
}

// The share is clamped, so Back and Elastic curves don't turn it past the target.
Routine RotateTo(Ref<Node> transform, Quat target, float duration, Easer ease) {
    Quat start = transform->LocalRotation();
    co_await Sweep([=](float share) { transform->SetLocalRotation(NormalisedLerp(start, target, Clamp01(share))); },
                   duration, ease);
}

// A quadratic Bézier curve, built from three blends. With heights of 0, 10 and 0 for start,
// control and target, halfway gives 5 and 5, and so 5: the path bends towards the control point
// without reaching it.
Routine CurveTo(Ref<Node> transform, Vec3 control, Vec3 target, float duration, Easer ease) {
    Vec3 start = transform->LocalPosition();
    auto place = [=](float share) {
        transform->SetLocalPosition(Between(Between(start, control, share), Between(control, target, share), share));
    };
    co_await Sweep(place, duration, ease);
}

// Writes the velocity anew each frame, replacing whatever collisions or forces made of it in
// between.
Routine VelocityTo(Ref<RigidBall> rigidbody, Vec3 target, float duration, Easer ease) {
    Vec3 start = rigidbody->Velocity();
    co_await Sweep([=](float share) { rigidbody->SetVelocity(Lerp(start, target, share)); }, duration, ease);
}

// Starts from startSpeed whatever the ball's present spin, and sets the other two axes to zero.
Routine SpinTo(Ref<RigidBall> rigidbody, float startSpeed, float endSpeed, float duration, Easer ease) {
    auto spin = [=](float share) { rigidbody->SetSpin({0, 0, Between(startSpeed, endSpeed, share)}); };
    co_await Sweep(spin, duration, ease);
}

// --- and back --------------------------------------------------------------------------------------------------------

Routine MoveFrom(Ref<Node> transform, Vec3 target, float duration, Easer ease) {
    Vec3 home = transform->LocalPosition();
    transform->SetLocalPosition(target);
    return MoveTo(transform, home, duration, ease);
}

Routine ScaleFrom(Ref<Node> transform, Vec3 target, float duration, Easer ease) {
    Vec3 home = transform->LocalScale();
    transform->SetLocalScale(target);
    return ScaleTo(transform, home, duration, ease);
}

Routine RotateFrom(Ref<Node> transform, Quat target, float duration, Easer ease) {
    Quat home = transform->LocalRotation();
    transform->SetLocalRotation(target);
    return RotateTo(transform, home, duration, ease);
}

// Travels from `start` to the present place, bending towards the same control point.
Routine CurveFrom(Ref<Node> transform, Vec3 control, Vec3 start, float duration, Easer ease) {
    Vec3 home = transform->LocalPosition();
    transform->SetLocalPosition(start);
    return CurveTo(transform, control, home, duration, ease);
}

Routine Shake(Ref<Node> transform, Vec3 amount, float duration) {
    Vec3 home = transform->LocalPosition();
    auto within = [](float most) { return SharedRandom().Float(-most, most); };
    // Real frame time is counted, so a slowed or paused game clock doesn't prolong the shaking.
    for (; duration > 0; co_await NextFrame()) {
        duration -= LastFrame(true);
        // Each offset is measured from home, not from the last place, so the node can't drift
        // away. An amount of 5 gives offsets between -5 and 5.
        transform->SetLocalPosition(home + Vec3{within(amount.x), within(amount.y), within(amount.z)});
    }
    transform->SetLocalPosition(home);
}

// The condition is tested before any frame is awaited, so one that already holds ends the wait at
// once. An infinite duration stays infinite when reduced, which is how WaitUntil has no time
// limit.
Routine WaitTimeUntil(Function<bool()> predicate, float duration) {
    for (; duration > 0 && !predicate(); co_await NextFrame()) duration -= LastFrame(false);
}

// --- by the clock ----------------------------------------------------------------------------------------------------

float Loop(float duration, float from, float to, float offsetPercent) {
    double periods = Engine::Current().clock.gameTime / duration + offsetPercent;
    // Floor instead of truncation keeps the share between 0 and 1 for negative offsets too: -0.25
    // becomes 0.75.
    return Lerp(from, to, float(periods - std::floor(periods)));
}

// Loop supplies an angle from 0 to 2π, and the sine is shifted into 0 to 1: the middle at the
// start, `to` after a quarter of the period, `from` after three quarters.
float Wave(float duration, float from, float to, float offsetPercent) {
    return Lerp(from, to, (1 + std::sin(Loop(duration, 0.f, 2 * std::numbers::pi_v<float>, offsetPercent))) / 2);
}

// One share drives all the components, so they stay in step.
Vec3 Loop(float duration, Vec3 from, Vec3 to, float offsetPercent) {
    return Lerp(from, to, Loop(duration, 0.f, 1.f, offsetPercent));
}

Vec3 Wave(float duration, Vec3 from, Vec3 to, float offsetPercent) {
    return Lerp(from, to, Wave(duration, 0.f, 1.f, offsetPercent));
}

Quat Loop(float duration, Quat from, Quat to, float offsetPercent) {
    return NormalisedLerp(from, to, Loop(duration, 0.f, 1.f, offsetPercent));
}

// Swings between the two rotations and back, with no jump at the period's end.
Quat Wave(float duration, Quat from, Quat to, float offsetPercent) {
    return NormalisedLerp(from, to, Wave(duration, 0.f, 1.f, offsetPercent));
}

}  // namespace merge::KD4::AutoMotion
