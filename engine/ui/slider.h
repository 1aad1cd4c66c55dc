// A value between two ends, shown as a bar. The finger sets it, unless it isn't interactable: then it shows progress.
#pragma once

#include "engine/ui/control.h"

namespace engine {

class Slider : public Control, public DragHandler {
    COMPONENT(Slider)
public:
    Slider() { bounces = false; }

    Callbacks<float> changed;  // only when the value changes

    Ref<Node> fill;  // covers that part of its parent, keeping its distances to the edges; hidden when empty
    Ref<Node> knob;  // stands at that part of its parent
    bool wholeNumbers = false;
    bool upright = false;  // from the bottom to the top, not from left to right

    float Value() const { return value; }
    // What lies beyond an end counts as that end.
    void SetValue(float wanted);
    void SetValueQuietly(float wanted);
    // How full it is, 0 to 1.
    float Fraction() const;

    float Minimum() const { return minimum; }
    float Maximum() const { return maximum; }
    void SetRange(float least, float most);

    void Fields(FieldList& f) override;
    void Created() override { SetValueQuietly(value); }
    void SizeChanged() override { ShowValue(); }
    void OnDown(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;

private:
    void ShowValue();
    void ShowFill();

    float value = 0, minimum = 0, maximum = 1;
};

}  // namespace engine
