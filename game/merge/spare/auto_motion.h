// Motions as routines, for where a motion is to end with the routine that holds it. Unlike tweens they are linear
// unless told otherwise, read their start at their first step, and write their exact goal one step after the curve's
// end:
//
//     co_await AutoMotion::MoveTo(card, home, 0.3f, EaseType::BackOut);
#pragma once

#include "engine/base/random.h"
#include "engine/scene/node.h"
#include "engine/scene/routine.h"
#include "game/rooms.h"

// clang-format off
namespace engine { class RigidBall; class ScrollView; }
// clang-format on

namespace merge::KD4::AutoMotion {

// clang-format off
enum class EaseType {
    Linear, QuadIn, QuadOut, QuadInOut, CubeIn, CubeOut, CubeInOut, BackIn, BackOut, BackInOut, ExpoIn, ExpoOut,
    ExpoInOut, SineIn, SineOut, SineInOut, ElasticIn, ElasticOut, ElasticInOut, Snap
};
// clang-format on

// One of the engine's curves, of which an unknown one is the straight line; or any other.
struct Easer : Function<float(float)> {
    Easer(EaseType type = EaseType::Linear);
    explicit Easer(Function<float(float)> curve) : Function(std::move(curve)) {}
};

// What all the others are made of. `write` gets the eased share of the way, and 1 at the end.
Routine Sweep(Function<void(float)> write, float duration, Easer ease, bool unscaled = false);

// --- to a goal; "From" jumps there within the call, and its routine goes back ----------------------------------------
Routine MoveTo(Ref<Node> transform, Vec3 target, float duration, Easer ease = {}, bool unscaled = false);
Routine MoveFrom(Ref<Node> transform, Vec3 target, float duration, Easer ease = {});
// Follows the target while it moves.
Routine MoveToTransform(Ref<Node> transform, Ref<Node> target, float duration, Easer ease = {});
Routine MoveToRect(Ref<Node> rt, Vec2 target, float duration, Easer ease = {}, bool unscaled = false);
Routine MoveTo(Ref<ScrollView> view, float target, float duration, Easer ease = {}, bool unscaled = false,
               bool horizontal = true);
Routine ScaleTo(Ref<Node> transform, Vec3 target, float duration, Easer ease = {});
Routine ScaleFrom(Ref<Node> transform, Vec3 target, float duration, Easer ease = {});
Routine RotateTo(Ref<Node> transform, Quat target, float duration, Easer ease = {});
Routine RotateFrom(Ref<Node> transform, Quat target, float duration, Easer ease = {});
Routine CurveTo(Ref<Node> transform, Vec3 control, Vec3 target, float duration, Easer ease = {});
Routine CurveFrom(Ref<Node> transform, Vec3 control, Vec3 start, float duration, Easer ease = {});

// How fast a free ball moves, and how fast it turns in the plane, in radians a second.
Routine VelocityTo(Ref<RigidBall> rigidbody, Vec3 target, float duration, Easer ease = {});
Routine SpinTo(Ref<RigidBall> rigidbody, float startSpeed, float endSpeed, float duration, Easer ease = {});

Colour Blend(Colour from, Colour to, float share);

// Of a graphic or a renderer. Here "From" changes nothing before its first step.
template <class Coloured>
Routine ColorTo(Ref<Coloured> shown, Colour target, float duration, Easer ease = {}, bool unscaled = false) {
    Colour start = shown->colour;
    co_await Sweep([=](float share) { shown->colour = Blend(start, target, share); }, duration, ease, unscaled);
}
template <class Coloured>
Routine ColorFrom(Ref<Coloured> shown, Colour target, float duration, Easer ease = {}, bool unscaled = false) {
    Colour end = shown->colour;
    co_await Sweep([=](float share) { shown->colour = Blend(target, end, share); }, duration, ease, unscaled);
}

// By so much to either side, in real time; then it is back in its place.
Routine Shake(Ref<Node> transform, Vec3 amount, float duration);

// --- waits -----------------------------------------------------------------------------------------------------------
inline Routine Wait(float duration) { return Sweep({}, duration, {}); }
inline Routine WaitUnscaledTime(float duration) { return Sweep({}, duration, {}, true); }
// For so long at most.
Routine WaitTimeUntil(Function<bool()> predicate, float duration);
inline Routine WaitUntil(Function<bool()> predicate) { return WaitTimeUntil(std::move(predicate), INFINITY); }

// --- by the game's clock: a saw's tooth, and a sine that begins in the middle and rises ------------------------------
float Loop(float duration, float from, float to, float offsetPercent = 0);
float Wave(float duration, float from, float to, float offsetPercent = 0);
Vec3 Loop(float duration, Vec3 from, Vec3 to, float offsetPercent = 0);
Vec3 Wave(float duration, Vec3 from, Vec3 to, float offsetPercent = 0);
Quat Loop(float duration, Quat from, Quat to, float offsetPercent = 0);
Quat Wave(float duration, Quat from, Quat to, float offsetPercent = 0);

// To pick one of a list, there is ExtendMethods::RandomPickOne.
inline bool Chance(float chance) { return SharedRandom().Unit() < chance; }

}  // namespace merge::KD4::AutoMotion
