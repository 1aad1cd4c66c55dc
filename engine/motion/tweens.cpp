/*
 * Moves running tweens and sequences along by the frame clock. Each step adds the frame's time to
 * a run, which works out its pass and its progress within it, bends that by easing or curve, and
 * hands the result to its change or on to its parts. Parts ignore their own step, as their
 * sequence places them in time. Since callbacks may end a run midway, the code asks IsAlive again
 * and again, and ended runs stay in the list until Tweens::Step has stepped them all.
 */
#include "engine/motion/tweens.h"

#include <limits>

#include "engine/base/error.h"

namespace engine {

// --- one tween -------------------------------------------------------------------------------------------------------

double TweenRun::Length() const {
    // The delay counts once, not per pass: delay 1, seconds 2 and 3 passes give 7. Infinity keeps
    // an endless run from ever being over in GoTo.
    return passes == Endless ? std::numeric_limits<double>::infinity() : delay + seconds * passes;
}

void TweenRun::Insert(double at, TweenRun& part) {
    part.isPart = true;
    if (part.passes == Endless) part.passes = 1;  // nothing could follow it: let the sequence loop instead
    // upper_bound places a part behind those with the same start, so parts that start together run
    // in the order they were inserted.
    auto later = std::ranges::upper_bound(parts, at, {}, &Part::at);
    parts.insert(later, {at, &part});
    seconds = std::max(seconds, at + part.Length());
}

void TweenRun::Step(const FrameClock& clock) {
    if (!IsAlive() || (whileShown && !whileShown->IsActiveInHierarchy())) return Kill();
    if (isPart || paused) return;
    float passed = unscaled ? clock.unscaledFrameTime : clock.frameTime;
    // A run without length ends even in a frame in which no time passes.
    if (passed > 0 || Length() == 0) GoTo(time + passed);
}

void TweenRun::Complete() {
    if (passes != Endless) GoTo(Length());
    Kill();
}

void TweenRun::Kill() {
    if (ended) return;
    // Read before `ended` is set, because IsAlive is false from then on. For the same reason
    // Killed is called directly and not through Tell.
    bool isHeard = IsAlive();
    ended = true;
    Vanish();
    for (const Part& part : parts)
        if (part.run) part.run->Kill();
    if (isHeard) calls[Tween::Killed]();
}

void TweenRun::Tell(Tween::Moment moment) {
    if (IsAlive()) calls[moment]();
}

// Only the parts of a sequence that goes back and forth ever go back in time.
void TweenRun::GoTo(double newTime) {
    // A part that rests at its end is sent there again each frame; without this it would tell
    // Completed each time.
    if (!IsAlive() || (atEnd && newTime >= Length())) return;
    time = newTime;
    if (!begun && time < delay) return;

    bool isOver = time >= Length();
    double passesDone = seconds > 0 ? std::max(time - delay, 0.0) / seconds : 0;
    // With delay 1, seconds 2 and 3 passes, time 4 gives 1.5: pass 1, half done. Time 7 gives 3,
    // which would be the start of a fourth pass, so an ended run shows pass 2 at progress 1.
    int64_t newPass = isOver ? passes - 1 : static_cast<int64_t>(passesDone);
    bool isNewPass = !begun || newPass != pass;
    if (!begun) Begin();
    EnterPass(newPass);
    ShowPass(isOver ? 1 : passesDone - static_cast<double>(newPass));
    if (isNewPass && IsAlive()) eachPass();
    Tell(Tween::Stepped);

    atEnd = isOver;
    if (!isOver || !IsAlive()) return;
    // A part is not killed here, since its sequence may rewind it and play it again.
    if (isPart) return Tell(Tween::Completed);
    Vanish();  // OnComplete finds the tween over, and may start the next one
    Tell(Tween::Completed);
    Kill();
}

void TweenRun::Begin() {
    begun = true;
    Tell(Tween::Started);
    // The start is read once in a run's life. A part that begins again after Rewind sets out from
    // the same value, though it tells Started anew.
    if (std::exchange(knowsStart, true) || !change || !IsAlive()) return;
    if (!Guarded("a tween failed", [&] { change->ReadStart(); })) Kill();
}

// A long frame skips nothing of a sequence.
void TweenRun::EnterPass(int64_t newPass) {
    // Going from pass 0 to 2, a sequence shows the end of pass 0 and of pass 1, so the callbacks
    // of its parts still come. A tween without parts just jumps.
    while (!parts.empty() && pass < newPass && IsAlive()) {
        ShowPass(1);
        ++pass;
        if (loop == Loop::Restart) ShowParts(-1);
    }
    pass = newPass;
}

void TweenRun::ShowPass(double progress) {
    if (!IsAlive()) return;
    if (loop == Loop::BackAndForth && pass % 2 == 1) progress = 1 - progress;
    auto share = static_cast<float>(progress);
    // At a share of 1 the easing answers even if the curve has keys, so the last key does not
    // decide where a pass ends.
    share = curve.keys.empty() || share >= 1 ? easing.At(share) : curve.At(share);
    // An ease that dips below 0 would otherwise give a position before the first part and rewind
    // it.
    if (!parts.empty()) ShowParts(std::max(share, 0.0f) * seconds);
    if (change && !Guarded("a tween failed", [&] { change->Show(share, wholeUnits); })) Kill();
}

// Where parts change the same value, the one that time reaches last has the last word.
void TweenRun::ShowParts(double position) {
    bool goesBack = position < std::exchange(partsShownAt, position);
    for (size_t i = 0; i < parts.size() && IsAlive(); ++i) {
        // A copy, because a callback may insert parts and move the list in memory.
        Part part = parts[goesBack ? parts.size() - 1 - i : i];
        if (!part.run) continue;
        if (position < part.at) {
            part.run->Rewind();
        } else {
            double length = part.run->Length();
            // The length itself is passed, as position - part.at may round to just below it and
            // leave the part unfinished.
            part.run->GoTo(position >= part.at + length ? length : position - part.at);
        }
    }
}

void TweenRun::Rewind() {
    if (!begun) return;
    begun = atEnd = false;
    // Must precede ShowPass: in an odd pass, going back and forth would turn progress 0 into 1.
    pass = 0;
    if (parts.empty()) return ShowPass(0);
    ShowParts(-1);
}

// --- all of them -----------------------------------------------------------------------------------------------------

static Tweens* currentTweens = nullptr;

Tweens::Tweens() { currentTweens = this; }

// currentTweens is cleared last, so Current still answers while the runs are destroyed.
Tweens::~Tweens() {
    // What their callbacks hold may still ask for tweens as it goes.
    while (!runs.empty()) std::exchange(runs, {});
    currentTweens = nullptr;
}

Tweens& Tweens::Current() {
    if (!currentTweens) throw Error("no engine is running");
    return *currentTweens;
}

TweenRun& Tweens::Start(Ref<Object> target, float seconds, std::unique_ptr<TweenChange> change) {
    TweenRun& run = *runs.emplace_back(std::make_unique<TweenRun>());
    run.target = run.owner = target;
    run.seconds = seconds > 0 ? seconds : 0;
    run.change = std::move(change);
    return run;
}

std::vector<Ref<TweenRun>> Tweens::Of(Ref<Object> object) const {
    std::vector<Ref<TweenRun>> found;
    for (const std::unique_ptr<TweenRun>& run : runs)
        if (run->target == object || run->owner == object)
            if (Ref<TweenRun> handle = run.get(); handle && run->IsAlive()) found.push_back(handle);
    return found;
}

void Tweens::CompleteAll() {
    // Callbacks may append runs, so the loop goes by index up to the old count; iterators would
    // not survive the growth.
    size_t present = runs.size();
    for (size_t i = 0; i < present; ++i)
        if (runs[i]->IsAlive() && !runs[i]->isPart) runs[i]->Complete();
}

void Tweens::Step(const FrameClock& clock) {
    size_t present = runs.size();
    for (size_t i = 0; i < present; ++i) runs[i]->Step(clock);

    std::vector<std::unique_ptr<TweenRun>> over;  // freed once the list is whole again
    for (std::unique_ptr<TweenRun>& run : runs)
        if (run->ended) over.push_back(std::move(run));
    std::erase(runs, nullptr);
}

}  // namespace engine
