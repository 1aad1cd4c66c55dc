/*
 * Counts the fingers on a control and derives from them how its graphics are drawn. While pressed
 * they are sunk; when the last finger lifts, a tween brings the swell from slightly small back to
 * full size. Drawing asks for the pose, and the nodes stay as they are.
 */
#include "engine/ui/control.h"

#include "engine/draw/kit.h"
#include "engine/ui/graphic.h"
#include "engine/ui/group.h"

namespace engine {

constexpr float DeepestSink = 9;  // a large card sinks no deeper than the main button
constexpr float ReleasedScale = 0.96f;
constexpr float SpringSeconds = 0.18f;
constexpr float SpringOvershoot = 2.5f;

bool Graphic::IsOnGreyControl() const { return control && control->IsGrey(); }

void Control::Fields(FieldList& f) {
    f("interactable", interactable);
    f("bounces", bounces);
    f("greys", greys);
}

bool Control::IsUsable() const { return interactable && IsInteractable(*node); }

float Control::Sunk() const {
    return bounces && IsPressed() ? std::min(ButtonLip(node->Height()) - 1, DeepestSink) : 0;
}

Matrix Control::Posed(const Matrix& place) const {
    float sunk = Sunk();
    if (sunk == 0 && swell == 1) return place;
    Vec3 centre = node->WorldCentre();
    // Graphics shrink towards the control's centre, not their own: at a swell of 0.96, one that
    // lies 100 away is drawn 96 away.
    Vec3 origin = centre + (place.origin - centre) * swell - node->ToWorld().up * sunk;
    return {place.right * swell, place.up * swell, place.forward, origin};
}

void Control::Disabled() {
    StopSpringing();
    fingers = 0;
}

void Control::OnDown(const PointerEvent&) {
    if (!IsUsable()) return;
    StopSpringing();
    fingers += 1;
}

// It springs back in unscaled time: the buttons of a paused game still answer.
void Control::OnUp(const PointerEvent&) {
    // A press on an unusable control wasn't counted, so its release must not bring the count below
    // 0 or start a spring.
    if (fingers == 0) return;
    fingers -= 1;
    if (fingers > 0 || !bounces) return;
    swell = ReleasedScale;
    springing = ChangeTo(this, swell, 1, SpringSeconds).Ease(Ease::BackOut, SpringOvershoot).Unscaled();
}

void Control::StopSpringing() {
    springing.Kill();
    swell = 1;
}

}  // namespace engine
