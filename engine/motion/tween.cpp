/*
 * Sets up and steers tweens through light handles: their methods write straight into a shared run
 * and return a copy of the handle, so calls chain, and an empty handle does nothing. A sequence is
 * itself a run, a countdown of zero seconds into which other runs are inserted. The free functions
 * go through Tweens::Current(), to start a run or to reach those of an object.
 */
#include "engine/motion/tween.h"

#include "engine/base/error.h"
#include "engine/motion/tweens.h"

namespace engine {

constexpr float ShortestPeriod = 0.001f;  // shorter than any frame

void OwnedCall::operator()() const {
    // The owner is tested at the time of the call. A default-made call has none, so it does
    // nothing.
    if (owner) Guarded("a callback failed", code);
}

// --- one tween -------------------------------------------------------------------------------------------------------

Tween Tween::Ease(engine::Ease ease, float backStrength) const {
    if (run) run->easing = {ease, backStrength};
    return *this;
}

Tween Tween::Ease(const Curve& curve) const {
    if (run) run->curve = curve;
    return *this;
}

Tween Tween::Delay(float seconds) const {
    if (run) run->delay = std::max(seconds, 0.0f);
    return *this;
}

Tween Tween::Loops(int passes, Loop loop) const {
    if (!run) return *this;
    // Any negative count becomes Endless and 0 becomes one pass: -3 gives -1, 0 gives 1, 2 stays
    // 2.
    run->passes = passes < 0 ? Endless : std::max(passes, 1);
    run->loop = loop;
    return *this;
}

Tween Tween::Unscaled(bool unscaled) const {
    if (run) run->unscaled = unscaled;
    return *this;
}

Tween Tween::WholeUnits() const {
    if (run) run->wholeUnits = true;
    return *this;
}

Tween Tween::OwnedBy(Ref<Object> owner) const {
    if (run) run->owner = owner;
    return *this;
}

Tween Tween::On(Moment moment, OwnedCall call) const {
    // One call per moment: a second OnComplete replaces the first, even the one that CallAfter has
    // set.
    if (run) run->calls[moment] = std::move(call);
    return *this;
}

void Tween::Pause() const {
    if (run) run->paused = true;
}

void Tween::Resume() const {
    if (run) run->paused = false;
}

void Tween::Kill() const {
    if (run) run->Kill();
}

void Tween::Complete() const {
    if (run) run->Complete();
}

bool Tween::IsRunning() const { return run && run->IsAlive(); }

// --- sequences -------------------------------------------------------------------------------------------------------

Sequence::Sequence(Ref<Object> target) : Tween(Countdown(target, 0).Ease(engine::Ease::Linear)) {}

Sequence Sequence::Append(const Tween& tween) const {
    // The mark has to move before Join reads it. With 0.16 seconds held so far, the next tween
    // starts at 0.16, and so does one joined to it.
    if (run) run->lastAppendedAt = run->seconds;
    return Join(tween);
}

Sequence Sequence::Join(const Tween& tween) const {
    if (run && tween.run) run->Insert(run->lastAppendedAt, *tween.run);
    return *this;
}

Sequence Sequence::Insert(float atSeconds, const Tween& tween) const {
    if (run && tween.run) run->Insert(std::max(atSeconds, 0.0f), *tween.run);
    return *this;
}

Sequence Sequence::AppendWait(float seconds) const { return run ? Append(Countdown(run->target, seconds)) : *this; }

// --- later -----------------------------------------------------------------------------------------------------------

Tween Countdown(Ref<Object> target, float seconds) { return Tween(&Tweens::Current().Start(target, seconds)); }

Tween CallAfter(float seconds, Function<void()> code) {
    // OwnedCall runs nothing without an owner, so the Tweens object is given as one.
    return CallAfter(&Tweens::Current(), seconds, std::move(code));
}

Tween CallEvery(Ref<Object> owner, float firstDelay, float period, OwnedCall call, TextView name) {
    // This comes before the new run gets its name, or that run would be killed as well.
    StopCalling(owner, name);
    TweenRun& run = Tweens::Current().Start(owner, std::max(period, ShortestPeriod));
    run.name = name;
    run.eachPass = std::move(call);
    if (auto* component = dynamic_cast<Component*>(owner.Get())) run.whileShown = component->node;
    return Tween(&run).Delay(firstDelay).Loops(Endless);
}

void StopCalling(Ref<Object> owner, TextView name) {
    // Calls made without a name hold an empty one, and would all match here.
    if (name.empty()) return;
    for (Ref<TweenRun> run : Tweens::Current().Of(owner))
        if (run && run->name == name) run->Kill();
}

// --- all of an object ------------------------------------------------------------------------------------------------

void KillTweens(Ref<Object> object) {
    // Goes through a Tween for its null test: the OnKill of one run may end the next.
    for (Ref<TweenRun> run : Tweens::Current().Of(object)) Tween(run).Kill();
}

void CompleteTweens(Ref<Object> object) {
    for (Ref<TweenRun> run : Tweens::Current().Of(object)) Tween(run).Complete();
}

void PauseTweens(Ref<Object> object) {
    for (Ref<TweenRun> run : Tweens::Current().Of(object)) run->paused = true;
}

void ResumeTweens(Ref<Object> object) {
    for (Ref<TweenRun> run : Tweens::Current().Of(object)) run->paused = false;
}

bool HasTweens(Ref<Object> object) { return !Tweens::Current().Of(object).empty(); }

}  // namespace engine
