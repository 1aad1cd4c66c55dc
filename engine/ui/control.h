// What buttons, toggles and sliders have in common. A control draws nothing itself: the graphics on its node and below
// take the touches for it, and show its state.
#pragma once

#include "engine/motion/tween.h"
#include "engine/ui/canvas_part.h"
#include "engine/ui/pointer.h"

namespace engine {

class Control : public CanvasPart, public PressHandler {
public:
    Control() : CanvasPart(Role::Control) {}

    Shown<bool> interactable{true};
    Shown<bool> bounces{true};  // sinks under the finger and springs back
    Shown<bool> greys{false};   // turns to stone while it isn't interactable

    // Interactable itself, and no group around it says otherwise.
    bool IsUsable() const;
    bool IsPressed() const { return fingers > 0 && interactable; }
    bool IsGrey() const { return greys && !interactable; }

    // How far its graphics are drawn below their places.
    float Sunk() const;
    // A place in the world as it is drawn while the control bounces. No node moves, so touches, layouts and tweens
    // never notice.
    Matrix Posed(const Matrix& place) const;

    void Fields(FieldList& f) override;
    void Disabled() override;
    void OnDown(const PointerEvent&) override;
    void OnUp(const PointerEvent&) override;

private:
    void StopSpringing();

    Shown<int> fingers{0};
    Shown<float> swell{1.0f};
    Tween springing;
};

}  // namespace engine
