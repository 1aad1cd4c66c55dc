// A handle in a track: it shows which part of something long is seen, and can be dragged.
#pragma once

#include "engine/ui/layout.h"
#include "engine/ui/pointer.h"

namespace engine {

class Scrollbar : public Component, public DragHandler {
    COMPONENT(Scrollbar)
public:
    Ref<Node> handle;  // runs within its parent
    Axis axis = Axis::Vertical;
    float shortestHandle = 0;
    bool hidesWhenAllFits = true;  // in its scroll view
    Callbacks<float> changed;

    // 0 is left or bottom, 1 is right or top; clamped. The present value raises nothing.
    float Value() const { return value; }
    void SetValue(float newValue);
    // The part of the whole that is seen, 0 to 1.
    float Size() const { return size; }
    void SetSize(float newSize);

    void Fields(FieldList& f) override;
    void SizeChanged() override { PlaceHandle(); }
    void OnGrab(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;

private:
    friend class ScrollView;
    void Change(float newValue);
    float HandleLength() const;  // as part of the track
    std::optional<float> PlaceOnTrack(Vec2 screenPoint) const;
    void PlaceHandle();

    float value = 0, size = 1;
    float grip = 0;      // where the finger holds the handle, from its beginning
    bool leads = false;  // finger or code have set it, and its scroll view has yet to follow
};

}  // namespace engine
