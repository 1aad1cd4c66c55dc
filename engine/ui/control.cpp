#include "engine/ui/control.h"

#include "engine/draw/kit.h"
#include "engine/scene/engine.h"
#include "engine/ui/group.h"

namespace engine {

constexpr float DeepestSink = 9;  // a large card sinks no deeper than the main button
constexpr float ReleasedScale = 0.96f;
constexpr float SpringSeconds = 0.18f;
constexpr float SpringOvershoot = 2.5f;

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
    Vec3 origin = centre + (place.origin - centre) * swell - node->ToWorld().up * sunk;
    return {place.right * swell, place.up * swell, place.forward, origin};
}

void Control::Disabled() {
    springing.Stop();
    fingers = 0;
    swell = 1;
}

void Control::OnDown(const PointerEvent&) {
    if (!IsUsable()) return;
    springing.Stop();
    fingers += 1;
    swell = 1;
}

void Control::OnUp(const PointerEvent&) {
    if (fingers == 0) return;
    fingers -= 1;
    if (fingers == 0 && bounces) springing = Start(SpringBack());
}

// In unscaled time: the buttons of a paused game still answer.
Routine Control::SpringBack() {
    for (float seconds = 0; seconds < SpringSeconds; seconds += Engine::Current().clock.unscaledFrameTime) {
        float t = seconds / SpringSeconds - 1;
        swell = LerpUnclamped(ReleasedScale, 1, t * t * ((SpringOvershoot + 1) * t + SpringOvershoot) + 1);
        co_await NextFrame();
    }
    swell = 1;
}

}  // namespace engine
