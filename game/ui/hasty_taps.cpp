#include "game/ui/hasty_taps.h"

#include "engine/motion/tween.h"
#include "engine/ui/input.h"
#include "engine/ui/pointer.h"

namespace ui {

constexpr float HastySeconds = 0.4f;

void LetHastyTapsPass(Ref<Object> opened) {
    CallAfter(opened, HastySeconds, [lock = TouchLock(opened)]() mutable { lock.Release(); }).Unscaled();
}

bool SecondsOrTap::IsOver() const { return wait.IsOver() || Input::Current().Pointer().wentUp; }

}  // namespace ui
