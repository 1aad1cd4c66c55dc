/*
 * Keeps a value and a size between 0 and 1, shows both through the handle's anchors, and turns a
 * finger's place on the track back into a value. SetValue marks the bar as leading before it
 * passes to Change, which by itself leaves that mark alone. OnGrab has to come before OnDrag, for
 * it sets the grip that OnDrag subtracts.
 */
#include "engine/ui/scrollbar.h"

#include "engine/ui/canvas.h"
#include "engine/ui/screen_points.h"

namespace engine {

void Scrollbar::Fields(FieldList& f) {
    f("handle", handle);
    f("axis", axis, {"horizontal", "vertical"});
    f("shortestHandle", shortestHandle);
    f("hidesWhenAllFits", hidesWhenAllFits);
    f("value", value);
    f("size", size);
}

void Scrollbar::SetValue(float newValue) {
    leads = true;
    Change(newValue);
}

void Scrollbar::Change(float newValue) {
    if (Clamp01(newValue) == value) return;
    value = Clamp01(newValue);
    PlaceHandle();
    changed(value);
}

void Scrollbar::SetSize(float newSize) {
    if (Clamp01(newSize) == size) return;
    size = Clamp01(newSize);
    PlaceHandle();
}

// Needs a handle, which the callers check first. Size 0.05 with a shortestHandle of 30 on a track
// of 300 gives 0.1.
float Scrollbar::HandleLength() const {
    float track = Along(handle->Parent()->Size(), axis);
    return track > 0 ? Clamp01(std::max(size, shortestHandle / track)) : size;
}

void Scrollbar::PlaceHandle() {
    if (!handle) return;
    Vec2 low{0, 0}, high{1, 1};
    // The value runs over what the handle leaves free: 0.5 with a length of 0.2 gives anchors 0.4
    // and 0.6.
    Along(low, axis) = value * (1 - HandleLength());
    Along(high, axis) = Along(low, axis) + HandleLength();
    handle->SetAnchors(low, high);
}

std::optional<float> Scrollbar::PlaceOnTrack(Vec2 screenPoint) const {
    if (!handle) return std::nullopt;
    const Node& track = *handle->Parent();
    std::optional<Vec2> point = ScreenToLocal(screenPoint, track, CameraOf(track));
    float length = Along(track.Size(), axis);
    if (!point || length <= 0) return std::nullopt;
    // The point counts from the pivot; adding that makes 0 the track's beginning.
    return Along(*point, axis) / length + Along(track.Pivot(), axis);
}

// A finger beside the handle fetches it by its middle.
void Scrollbar::OnGrab(const PointerEvent& event) {
    std::optional<float> place = PlaceOnTrack(event.position);
    if (!place) return;
    grip = *place - value * (1 - HandleLength());
    if (grip >= 0 && grip <= HandleLength()) return;
    grip = HandleLength() / 2;
    OnDrag(event);
}

void Scrollbar::OnDrag(const PointerEvent& event) {
    std::optional<float> place = PlaceOnTrack(event.position);
    // Reverses PlaceHandle. A handle as long as its track can't move, and would divide by zero
    // here.
    if (place && HandleLength() < 1) SetValue((*place - grip) / (1 - HandleLength()));
}

}  // namespace engine
