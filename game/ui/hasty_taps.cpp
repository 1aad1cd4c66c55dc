#include "game/ui/hasty_taps.h"

#include "engine/motion/tween.h"
#include "engine/ui/drawing.h"
#include "engine/ui/input.h"
#include "engine/ui/pointer.h"

namespace ui {

constexpr float HastySeconds = 0.4f;

// What isn't seen yet takes no tap anyway, and its pictures may be longer on their way than haste lasts.
static Routine PassHastyTaps(Ref<Component> opened) {
    while (Drawing::Current().IsAwaited(*opened->node)) co_await NextFrame();
    CallAfter(opened, HastySeconds, [lock = TouchLock(opened)]() mutable { lock.Release(); }).Unscaled();
}

void LetHastyTapsPass(Ref<Component> opened) { opened->Start(PassHastyTaps(opened)); }

bool SecondsOrTap::IsOver() const { return wait.IsOver() || Input::Current().Pointer().wentUp; }

}  // namespace ui
