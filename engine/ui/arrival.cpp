/*
 * Runs one clock from each showing, from which every child's share of its way is worked out.
 */
#include "engine/ui/arrival.h"

#include "engine/ui/input.h"

namespace engine {

constexpr float AllSeconds = 0.34f, OwnSeconds = 0.18f;
constexpr float StepSeconds = 0.04f;
constexpr Easing Landing{Ease::BackOut, 1.4f};

// Starts are 0.04 s apart but no later than 0.16 s, so from place 4 on children come together and
// end in time.
float Arrival::ShareOf(int place) const {
    if (place == 0) return 1;
    float start = std::min(place * StepSeconds, AllSeconds - OwnSeconds);
    return Landing.At((seconds - start) / OwnSeconds);
}

// In unscaled time, as windows open: also over a paused game.
void Arrival::Enabled() {
    seconds = 0;
    coming = ChangeTo(this, seconds, AllSeconds, AllSeconds).Ease(Ease::Linear).Unscaled();
    coming.OnStep(this, &Arrival::EndOnTouch);
}

void Arrival::EndOnTouch() {
    if (!Input::Current().Pointer().wentDown) return;
    coming.Kill();
    seconds = AllSeconds;
}

}  // namespace engine
