/*
 * Runs one routine per count: it waits out 0.4 seconds in which taps do nothing, then the rest of
 * the time or a tap, then hides the popup and calls back.
 */
#include "game/cooking/screens/brief_popup.h"

#include "game/ui/hasty_taps.h"

namespace cooking {

constexpr float SecondsUntilTapsCount = 0.4f;

void BriefPopup::CloseSoon(Function<void()> then, float seconds) {
    onClosed = std::move(then);
    closing.Stop();
    closing = Start(Close(seconds));
}

Routine BriefPopup::Close(float seconds) {
    co_await Seconds(SecondsUntilTapsCount);
    // The total stays as asked: of the default 2 seconds, 1.6 are left here.
    co_await SecondsOrTap(seconds - SecondsUntilTapsCount);
    Function<void()> then = std::exchange(onClosed, {});
    Disappear();
    then();
}

}  // namespace cooking
