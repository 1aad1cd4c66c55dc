// The running tweens, for the engine and for whoever makes a new kind of them. The game includes tween.h.
#pragma once

#include <memory>

#include "engine/base/clock.h"
#include "engine/base/curve.h"
#include "engine/motion/tween.h"

namespace engine {

// What a tween does to its target.
class TweenChange {
public:
    virtual ~TweenChange() = default;
    virtual void ReadStart() = 0;
    // A share of 1 is exactly the goal. Some eases go below 0 and beyond 1.
    virtual void Show(float share, bool wholeUnits) = 0;
};

// One tween or sequence. Its Refs are none from its end on; its memory stays until the end of the step, since any
// callback may end it.
class TweenRun final : public Object {
public:
    Ref<Object> target, owner;
    std::unique_ptr<TweenChange> change;
    Easing easing;
    Curve curve;                    // with keys, it stands in for the easing
    double delay = 0, seconds = 0;  // before the first pass, and of one pass
    int passes = 1;
    Loop loop = Loop::Restart;
    bool unscaled = false, wholeUnits = false, paused = false;
    OwnedCall calls[Tween::MomentCount];

    // Of a repeating call.
    OwnedCall eachPass;
    Text name;
    Ref<Node> whileShown;

    // Of a sequence.
    void Insert(double at, TweenRun& part);
    double lastAppendedAt = 0;

    void Step(const FrameClock& clock);
    void Complete();
    void Kill();
    // Not ended, and target and owner are still there.
    bool IsAlive() const { return !ended && target && owner; }

private:
    friend class Tweens;
    struct Part {
        double at;
        Ref<TweenRun> run;
    };

    double Length() const;
    void GoTo(double newTime);
    void Begin();
    void EnterPass(int64_t newPass);
    void ShowPass(double progress);
    void ShowParts(double position);
    void Rewind();
    void Tell(Tween::Moment moment);

    std::vector<Part> parts;  // by their start
    double time = 0, partsShownAt = 0;
    int64_t pass = 0;
    bool isPart = false, knowsStart = false, begun = false, atEnd = false, ended = false;
};

class Tweens final : public Object {
public:
    Tweens();
    ~Tweens();
    static Tweens& Current();

    TweenRun& Start(Ref<Object> target, float seconds, std::unique_ptr<TweenChange> change = nullptr);
    // Those that are alive and have this target or owner, oldest first.
    std::vector<Ref<TweenRun>> Of(Ref<Object> object) const;
    int Count() const { return int(runs.size()); }
    // All jump to their end. What their callbacks start runs on.
    void CompleteAll();
    void Step(const FrameClock& clock);

private:
    std::vector<std::unique_ptr<TweenRun>> runs;
};

}  // namespace engine
