/*
 * Moves a node from where it stood in its first frame to a target, by the share of the way that a
 * curve gives for the time played. Each frame either advances the move or, with isPlay off, resets
 * the timer, so switching it off midway leaves the node where it is and the next play begins from
 * the start.
 */
#include "game/ui/spare/movers.h"

#include "engine/assets/words.h"
#include "engine/scene/engine.h"

namespace ui {

constexpr float ShortestCurveMove = 0.05f, CurveArrivalDistance = 1e-5f;

// It eases out of each key and into the next.
static std::optional<Curve> ReadTimeCurve(TextView text) {
    std::vector<float> numbers = ReadNumbers(text);
    // The numbers are taken in pairs: "0 0 0.5 1" gives the keys (0, 0) and (0.5, 1). An odd count
    // has no last value and is refused.
    if (numbers.empty() || numbers.size() % 2 != 0) return std::nullopt;
    Curve curve;
    for (size_t i = 0; i < numbers.size(); i += 2) curve.keys.push_back({numbers[i], numbers[i + 1]});
    return curve;
}

void AnimCurvePlayer::Fields(FieldList& f) {
    f("TimeAnimationCurve", TimeAnimationCurve, ReadTimeCurve);
    f("targetTransform", targetTransform);
    f("isPlay", isPlay);
}

void AnimCurvePlayer::FirstFrame() {
    Rest();
    initiallyPosition = node->Position();
}

void AnimCurvePlayer::Frame() { isPlay ? pathCurveAinmationPlay() : Rest(); }

void AnimCurvePlayer::Rest() {
    isPlay = isPlaying = false;
    playTimer = 0;
}

void AnimCurvePlayer::pathCurveAinmationPlay() {
    isPlaying = true;
    Vec3 target = targetTransform->Position(), place = target;
    // A target this close to the start is taken at once, and the move ends in the same frame.
    if ((target - initiallyPosition).Length() > ShortestCurveMove) {
        playTimer += Engine::Current().clock.frameTime;
        place = initiallyPosition + (target - initiallyPosition) * Clamp01(TimeAnimationCurve.At(playTimer));
    }
    node->SetPosition(place);
    // Distance ends the move, not time: while the curve stays clearly below 1, isPlay stays on.
    if ((place - target).Length() < CurveArrivalDistance) Rest();
}

}  // namespace ui
