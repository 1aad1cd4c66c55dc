/*
 * Holds a value within a range and shows it by the anchors of a fill and a knob. Touches come in
 * through OnDown and OnDrag, become a value along the track, and go through SetValue like those
 * set by code. SetValueQuietly does the rounding, clamping and showing; SetValue adds the
 * callback.
 */
#include "engine/ui/slider.h"

#include "engine/base/numbers.h"
#include "engine/ui/canvas.h"
#include "engine/ui/screen_points.h"

namespace engine {

void Slider::Fields(FieldList& f) {
    Control::Fields(f);
    f("fill", fill);
    f("knob", knob);
    f("wholeNumbers", wholeNumbers);
    f("upright", upright);
    f("value", value);
    f("minimum", minimum);
    f("maximum", maximum);
}

void Slider::SetValue(float wanted) {
    float before = value;
    SetValueQuietly(wanted);
    // Compared after rounding and clamping, so a drag within the same whole number raises nothing.
    if (value != before) changed(value);
}

// "None of none" is no number, and shows as empty.
void Slider::SetValueQuietly(float wanted) {
    if (std::isnan(wanted)) wanted = minimum;
    value = Clamp(wholeNumbers ? Round(wanted) : wanted, minimum, maximum);
    ShowValue();
}

float Slider::Fraction() const { return maximum > minimum ? (value - minimum) / (maximum - minimum) : 0; }

void Slider::SetRange(float least, float most) {
    minimum = least;
    maximum = std::max(least, most);
    // Brings the old value into the new range: 8 in a range of 0 to 5 becomes 5, and raises
    // changed.
    SetValue(value);
}

void Slider::OnDown(const PointerEvent& event) {
    Control::OnDown(event);
    OnDrag(event);
}

void Slider::OnDrag(const PointerEvent& event) {
    if (!IsUsable()) return;
    // The knob's anchors are parts of its parent, so the finger is measured on that same node.
    Ref<Node> way = knob ? knob->Parent() : Ref<Node>(node);
    std::optional<Vec2> point = ScreenToLocal(event.position, *way, CameraOf(*node));
    if (!point) return;
    Rect area = way->LocalRect();
    // The rectangle's edge needn't be at 0: with x = -100 and width 200, a point at 40 is 0.7 of
    // the way. SetValue clamps a finger beyond the ends.
    SetValue(Lerp(minimum, maximum, upright ? (point->y - area.y) / area.height : (point->x - area.x) / area.width));
}

static void AnchorIfElsewhere(Node& node, Vec2 min, Vec2 max) {
    if (node.AnchorMin() != min || node.AnchorMax() != max) node.SetAnchors(min, max);
}

void Slider::ShowValue() {
    if (fill) ShowFill();
    if (!knob) return;
    Vec2 place = upright ? Vec2{0.5f, Fraction()} : Vec2{Fraction(), 0.5f};
    AnchorIfElsewhere(*knob, place, place);
}

// A fill is never shorter than it is thick, so that its round ends stay round.
void Slider::ShowFill() {
    // Hidden at 0, where the shortest length below would still show a dot.
    fill->SetActive(Fraction() > 0);
    Vec2 room = fill->Parent()->Size();
    float length = upright ? room.y : room.x, thickness = upright ? room.x : room.y;
    // In a room of 200 by 20 the fill takes at least 0.1, even at a fraction of 0.03.
    float part = std::max(Fraction(), length > thickness ? thickness / length : 0);
    AnchorIfElsewhere(*fill, {0, 0}, upright ? Vec2{1, part} : Vec2{part, 1});
}

}  // namespace engine
