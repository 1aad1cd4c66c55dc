// A tween takes one value to a goal over time:
//
//     MoveTo(coin, bar->Position(), 0.55f).Ease(Ease::QuadIn).OnComplete(this, &Purse::Swell);
//     co_await ScaleTo(star, 1, 0.35f).Ease(Ease::BackOut, 2);
//     Sequence(panel).Append(ScaleTo(panel, 1.1f, 0.16f)).Append(ScaleTo(panel, 1, 0.08f));
//     CallAfter(this, 1.5f, &Tip::Hide);
//
// Nothing moves within the call: the start value is read at the first step. The last step sets exactly the goal. A
// tween counts game time, eases quadratically out, runs on while its target is hidden and ends silently when it is
// gone.
#pragma once

#include <vector>

#include "engine/base/function.h"
#include "engine/base/maths.h"
#include "engine/motion/ease.h"
#include "engine/scene/node.h"
#include "engine/scene/wait.h"

namespace engine {

class Graphic;
class Group;
class Image;
class ScrollView;
class Slider;
class TweenRun;
struct Curve;

// A method or a lambda that is left out once its owner is gone, so it may use `this`. The owner is a pointer or a Ref.
class OwnedCall {
public:
    OwnedCall() = default;
    template <class Owner, class Code>
    OwnedCall(const Owner& owner, Code code) : owner(owner) {
        if constexpr (std::is_member_function_pointer_v<Code>) {
            this->code = [owner, code] { ((*owner).*code)(); };
        } else {
            this->code = std::move(code);
        }
    }
    // An error in it is logged.
    void operator()() const;

private:
    Ref<Object> owner;
    Function<void()> code;
};

enum class Loop { Restart, BackAndForth };
constexpr int Endless = -1;

// A started tween: to set up, to steer, or to wait for. Once the tween has ended, nothing here does anything.
class Tween : public Wait {
public:
    Tween() = default;
    explicit Tween(Ref<TweenRun> run) : run(run) {}

    Tween Ease(engine::Ease ease, float backStrength = UsualBackStrength) const;
    Tween Ease(const Curve& curve) const;
    Tween Delay(float seconds) const;
    // So many passes in all, or Endless. There and back again are two.
    Tween Loops(int passes, Loop loop = Loop::Restart) const;
    // Runs on whatever the time scale is.
    Tween Unscaled(bool unscaled = true) const;
    // Rounds the value at every step.
    Tween WholeUnits() const;
    // Ends with this object too, and is among its tweens for KillTweens and PauseTweens.
    Tween OwnedBy(Ref<Object> owner) const;

    // Each takes an owner and its method or a lambda. Kill comes last however the tween ends, unless its target is
    // gone.
    template <class Owner, class Code>
    Tween OnStart(const Owner& owner, Code code) const {
        return On(Started, {owner, std::move(code)});
    }
    template <class Owner, class Code>
    Tween OnStep(const Owner& owner, Code code) const {
        return On(Stepped, {owner, std::move(code)});
    }
    template <class Owner, class Code>
    Tween OnComplete(const Owner& owner, Code code) const {
        return On(Completed, {owner, std::move(code)});
    }
    template <class Owner, class Code>
    Tween OnKill(const Owner& owner, Code code) const {
        return On(Killed, {owner, std::move(code)});
    }

    void Pause() const;
    void Resume() const;
    // Ends it as it stands: OnComplete does not run.
    void Kill() const;
    // Jumps to the end within the call: OnComplete runs. An endless tween is killed.
    void Complete() const;

    // Not ended yet; a paused one counts.
    bool IsRunning() const;
    bool IsOver() const override { return !IsRunning(); }

protected:
    friend class Sequence;
    friend class TweenRun;
    enum Moment { Started, Stepped, Completed, Killed, MomentCount };
    Tween On(Moment moment, OwnedCall call) const;
    Ref<TweenRun> run;
};

// Tweens, waits and calls on one line of time. Put it together first, then set it up like any tween.
class Sequence : public Tween {
public:
    Sequence() = default;
    explicit Sequence(Ref<Object> target);

    // After all that it holds so far.
    Sequence Append(const Tween& tween) const;
    // Together with what was appended last.
    Sequence Join(const Tween& tween) const;
    Sequence Insert(float atSeconds, const Tween& tween) const;
    Sequence AppendWait(float seconds) const;
    template <class Owner, class Code>
    Sequence AppendCall(const Owner& owner, Code code) const;
};

// --- places ----------------------------------------------------------------------------------------------------------

// In the world, in the parent, or from the anchors. The forms for one axis leave the others to whoever moves them.
Tween MoveTo(Ref<Node> node, Vec3 position, float seconds);
Tween MoveXTo(Ref<Node> node, float x, float seconds);
Tween MoveYTo(Ref<Node> node, float y, float seconds);
Tween MoveLocalTo(Ref<Node> node, Vec3 position, float seconds);
Tween MoveLocalXTo(Ref<Node> node, float x, float seconds);
Tween MoveLocalYTo(Ref<Node> node, float y, float seconds);
Tween MoveAnchoredTo(Ref<Node> node, Vec2 position, float seconds);
Tween MoveAnchoredXTo(Ref<Node> node, float x, float seconds);
Tween MoveAnchoredYTo(Ref<Node> node, float y, float seconds);

// From where the node is through all points; the ease alone decides the speed.
enum class PathShape { Curved, Straight };
Tween MoveAlong(Ref<Node> node, std::vector<Vec3> points, float seconds, PathShape shape = PathShape::Curved);
Tween MoveLocalAlong(Ref<Node> node, std::vector<Vec3> points, float seconds, PathShape shape = PathShape::Curved);

Tween ScaleTo(Ref<Node> node, Vec3 scale, float seconds);
Tween ScaleTo(Ref<Node> node, float scale, float seconds);
// To these Euler degrees, each by the shorter way.
Tween TurnTo(Ref<Node> node, Vec3 degrees, float seconds);
Tween TurnLocalTo(Ref<Node> node, Vec3 degrees, float seconds);
// About z, against the clock, by any number of turns.
Tween TurnBy(Ref<Node> node, float degrees, float seconds);
// The size delta.
Tween ResizeTo(Ref<Node> node, Vec2 size, float seconds);

// --- looks and numbers -----------------------------------------------------------------------------------------------

Tween TintTo(Ref<Graphic> graphic, Colour colour, float seconds);
Tween FadeTo(Ref<Graphic> graphic, float alpha, float seconds);
Tween FadeTo(Ref<Group> group, float alpha, float seconds);
// With all below it: the node gets a group when it has none.
Tween FadeTo(Ref<Node> node, float alpha, float seconds);

Tween FillTo(Ref<Image> image, float amount, float seconds);
// Its value, with a change event at every step.
Tween FillTo(Ref<Slider> slider, float value, float seconds);
// Along the axes on which it scrolls: 0 is the left or bottom end, 1 the right or top end.
Tween ScrollTo(Ref<ScrollView> view, float position, float seconds);

// A field of the target: `ChangeTo(label, label->size, 44, 0.5f)`.
Tween ChangeTo(Ref<Object> target, Shown<float>& field, float goal, float seconds);
Tween ChangeTo(Ref<Object> target, Shown<Colour>& field, Colour goal, float seconds);
// Whatever can be read and written. Neither function is called once the target is gone.
Tween ChangeTo(Ref<Object> target, Function<float()> get, Function<void(float)> set, float goal, float seconds);
// From one number to another: `CountTo(this, 0, coins, 0.6f, [this](int64_t shown) { ShowCoins(shown); })`.
Tween CountTo(Ref<Object> target, int64_t from, int64_t goal, float seconds, Function<void(int64_t)> set);
Tween SweepTo(Ref<Object> target, float from, float goal, float seconds, Function<void(float)> set);

// --- later -----------------------------------------------------------------------------------------------------------

// Changes nothing, and takes that long.
Tween Countdown(Ref<Object> target, float seconds);

// Once, after game seconds (or Unscaled ones); with 0 at the next step. Without an owner it outlives every window.
template <class Owner, class Code>
Tween CallAfter(const Owner& owner, float seconds, Code code) {
    return Countdown(owner, seconds).OnComplete(owner, std::move(code));
}
Tween CallAfter(float seconds, Function<void()> code);

// Again and again, once a frame at most, until it is killed. A component's calls end when its node is hidden. With a
// name it takes the place of the owner's call of that name.
Tween CallEvery(Ref<Object> owner, float firstDelay, float period, OwnedCall call, TextView name);
template <class Owner, class Code>
Tween CallEvery(const Owner& owner, float firstDelay, float period, Code code, TextView name = {}) {
    return CallEvery(Ref<Object>(owner), firstDelay, period, OwnedCall(owner, std::move(code)), name);
}
void StopCalling(Ref<Object> owner, TextView name);

// --- all tweens whose target or owner this is ------------------------------------------------------------------------

void KillTweens(Ref<Object> object);
void CompleteTweens(Ref<Object> object);
void PauseTweens(Ref<Object> object);
void ResumeTweens(Ref<Object> object);
bool HasTweens(Ref<Object> object);

template <class Owner, class Code>
Sequence Sequence::AppendCall(const Owner& owner, Code code) const {
    return Append(CallAfter(owner, 0, std::move(code)));
}

}  // namespace engine
