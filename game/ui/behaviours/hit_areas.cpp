/*
 * Tells taps from drags when the finger lifts, passes them to the buttons below it, and repeats a
 * held button's callback each frame.
 */
#include "game/ui/behaviours/hit_areas.h"

#include "engine/scene/engine.h"

namespace ui {

void QVScrollView::OnDown(const PointerEvent& event) {
    IsTouched = true;
    LastTouchPoint = event.position;
    lastDownTime = Engine::Current().clock.realTime;
    OnTapScreen();
}

void QVScrollView::OnUp(const PointerEvent& event) {
    IsTouched = false;
    // Seconds become milliseconds: 0.04 seconds is 40 and too short. There is no upper limit, so a
    // long, still hold counts as a tap.
    bool isLongEnough = (Engine::Current().clock.realTime - lastDownTime) * 1000 >= MinTapTime;
    if (!isLongEnough || (LastTouchPoint - event.position).Length() >= LongestTapMove) return;
    for (Ref<Node> hit : HitsAt(event.position))
        if (Ref<QVEmptyButton> button = hit ? hit->Get<QVEmptyButton>() : nullptr) button->OnClick();
}

void ButtonLongPress::Frame() {
    if (isPressing) onPress();
}

}  // namespace ui
