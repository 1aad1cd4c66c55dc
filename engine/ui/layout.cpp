/*
 * Measures what nodes want along an axis and sets their children's places and sizes from it.
 * Wishes travel upwards: ChildRoom asks a child's components, and a layout among them asks its own
 * children in turn through SizeAlong. Sizes travel downwards: Arrange deals out the node's present
 * size through Place. Look sums up what Arrange goes by, so anything new that Arrange reads must
 * also go into Look, or its changes pass unnoticed. The width has to be settled before the height
 * is measured, as wrapped text and the rows of a grid depend on it.
 */
#include "engine/ui/layout.h"

#include "engine/assets/words.h"
#include "engine/ui/layouts.h"

namespace engine {

// --- sizes -----------------------------------------------------------------------------------------------------------

namespace {

// Sums up what a layout goes by, to notice when it changes.
class LayoutHash {
public:
    template <class T>
    LayoutHash& operator<<(const T& value) {
        // The raw bytes are hashed, so a type with padding would give chance sums, and 0 and -0
        // count as different.
        static_assert(sizeof(T) <= 8 && std::is_trivially_copyable_v<T>);
        uint64_t bits = 0;
        std::memcpy(&bits, &value, sizeof(T));
        // Multiplying after each value makes their order count. It carries bits only upwards, so
        // the shift then brings the high half down.
        sum = (sum ^ bits) * 0x9E3779B97F4A7C15;
        sum ^= sum >> 32;
        return *this;
    }
    uint64_t Sum() const { return sum | 1; }  // 0 is "never looked"

private:
    uint64_t sum = 0;
};

// What the node's components say, with what was given by hand before all else. False when nobody says anything.
bool AskForRoom(const Node& node, Axis axis, LayoutSize& room) {
    bool known = false;
    const LayoutElement* element = nullptr;
    for (Component* component : node.Components()) {
        if (!component->IsLive()) continue;
        // The last live element counts. It is applied after the loop because it overrides the
        // sources even downwards: a text that prefers 200 gets 120 if preferredWidth says so.
        if (auto* found = As<LayoutElement>(component)) element = found;
        const auto* source = As<LayoutSource>(component);
        if (!source) continue;
        LayoutSize other = source->SizeAlong(axis);
        known = true;
        room.minimum = std::max(room.minimum, other.minimum);
        room.preferred = std::max(room.preferred, other.preferred);
        room.flexible = std::max(room.flexible, other.flexible);
    }
    if (element) {
        bool horizontal = axis == Axis::Horizontal;
        float minimum = horizontal ? element->minimumWidth : element->minimumHeight;
        float preferred = horizontal ? element->preferredWidth : element->preferredHeight;
        float flexible = horizontal ? element->flexibleWidth : element->flexibleHeight;
        // A flexible share alone doesn't make the size known, so ChildRoom can still fall back on
        // the present size and keep the share.
        known |= minimum >= 0 || preferred >= 0;
        if (minimum >= 0) room.minimum = minimum;
        if (preferred >= 0) room.preferred = preferred;
        if (flexible >= 0) room.flexible = flexible;
    }
    // A minimum of 80 lifts a preferred 50 to 80; LinearLayout::Arrange relies on this order when
    // it clamps and interpolates.
    room.preferred = std::max(room.preferred, room.minimum);
    return known;
}

// The widest answer wins, so one source that fills all it is given outweighs a text that leaves
// some. Without a source the node fills everything.
float WidthFilledBy(const Node& node, float given) {
    float filled = 0;
    for (Component* component : node.Components())
        if (const auto* source = As<LayoutSource>(component)) filled = std::max(filled, source->FilledWidth(given));
    return filled > 0 ? filled : given;
}

// The room that a child takes in a layout that treats its children like this.
LayoutSize ChildRoom(const Node& child, Axis axis, ChildSize treatment) {
    // Under Own, a live ContentFit is the one reason to ask for the wish instead of the present
    // size: the layout above is arranged first and must reckon with the size that the fit is about
    // to set.
    Ref<ContentFit> fit = child.Get<ContentFit>();
    bool keepsSize = treatment == ChildSize::Own && !(fit && fit->IsLive() && fit->Fits(axis));
    LayoutSize room;
    bool known = !keepsSize && AskForRoom(child, axis, room);
    // Under Fill an unknown size stays 0. The present size would be what the last Arrange gave,
    // and as a minimum it would keep the child from ever shrinking.
    if (!known && treatment != ChildSize::Fill) room.minimum = room.preferred = Along(child.Size(), axis);
    if (treatment == ChildSize::Own) room.flexible = 0;
    return room;
}

}  // namespace

LayoutSize LayoutSizeOf(const Node& node, Axis axis) { return ChildRoom(node, axis, ChildSize::Preferred); }

void LayoutElement::Fields(FieldList& f) {
    f("minimumWidth", minimumWidth);
    f("minimumHeight", minimumHeight);
    f("preferredWidth", preferredWidth);
    f("preferredHeight", preferredHeight);
    f("flexibleWidth", flexibleWidth);
    f("flexibleHeight", flexibleHeight);
    f("ignored", ignored);
}

void LayOutNow(Ref<Node> node) {
    if (node) Layouts::Current().LayOut(node.Get());
}

// Layouts holds the bare pointer from here until Disabled takes it out.
void LayoutPart::Enabled() { Layouts::Current().Add(this); }

void LayoutPart::Disabled() { Layouts::Current().Remove(this); }

// The order of work follows the number of ancestors, which may have changed.
void LayoutPart::ParentChanged() { Layouts::Current().OrderChanged(); }

// --- layouts ---------------------------------------------------------------------------------------------------------

void Layout::Fields(FieldList& f) {
    f("paddingLeft", paddingLeft);
    f("paddingTop", paddingTop);
    f("paddingRight", paddingRight);
    f("paddingBottom", paddingBottom);
    f("align", align, ReadAnchor);
}

// The order of the children is the order in which they are placed. Look, SizeAlong and Arrange all
// go through here, so that they agree on who takes part.
Scratch<Node*> Layout::LaidOut() const {
    Scratch<Node*> children;
    for (int i = 0; i < node->ChildCount(); ++i) {
        Node* child = node->Child(i).Get();
        if (!child->IsActive()) continue;
        Ref<LayoutElement> element = child->Get<LayoutElement>();
        if (!element || !element->ignored) children.push_back(child);
    }
    return children;
}

float Layout::Padding(Axis axis) const {
    return axis == Axis::Horizontal ? paddingLeft + paddingRight : paddingTop + paddingBottom;
}

void Layout::Place(Node* child, Axis axis, float inset, float size) const {
    if (axis == Axis::Horizontal) {
        child->SetInsetFromEdge(Edge::Left, paddingLeft + inset, size);
    } else {
        child->SetInsetFromEdge(Edge::Top, paddingTop + inset, size);
    }
}

// Insets count from the top but align.y is 1 there, hence the flip: with 40 unused, y = 1 gives 0
// and y = 0 gives 40. If the content is too large, unused is negative and a centred row sticks out
// equally on both sides.
float Layout::AlignedInset(Axis axis, float unused) const {
    return unused * (axis == Axis::Horizontal ? align->x : 1 - align->y);
}

// Ids are hashed in child order, so adding, removing or swapping children is noticed. Their
// positions are left out, and their present sizes count only where ChildRoom falls back on them.
uint64_t Layout::Look(Axis axis) const {
    LayoutHash hash;
    hash << *paddingLeft << *paddingTop << *paddingRight << *paddingBottom << align->x << align->y << LookAtRules();
    hash << Along(node->Size(), axis);
    for (const Node* child : LaidOut()) {
        LayoutSize room = ChildRoom(*child, axis, Children(axis));
        hash << child->Id() << room.minimum << room.preferred << room.flexible;
    }
    return hash.Sum();
}

void LinearLayout::Fields(FieldList& f) {
    Layout::Fields(f);
    f("spacing", spacing);
    // The words stand in the order of ChildSize's values; keep both in step.
    f("widths", widths, {"own", "preferred", "fill"});
    f("heights", heights, {"own", "preferred", "fill"});
}

uint64_t LinearLayout::LookAtRules() const { return (LayoutHash() << *spacing << *widths << *heights).Sum(); }

// Adds up along the layout's own axis and takes the largest across it. Children of 100 and 60 with
// spacing 10 and padding 5 on both sides make 180. Spacing and padding are part of the minimum
// too, as they never shrink.
LayoutSize LinearLayout::SizeAlong(Axis axis) const {
    LayoutSize size;
    int count = 0;
    for (const Node* child : LaidOut()) {
        LayoutSize room = ChildRoom(*child, axis, Children(axis));
        if (axis == along) {
            float gap = count++ ? *spacing : 0;
            size.minimum += room.minimum + gap;
            size.preferred += room.preferred + gap;
            size.flexible += room.flexible;
        } else {
            size.minimum = std::max(size.minimum, room.minimum);
            size.preferred = std::max(size.preferred, room.preferred);
            size.flexible = std::max(size.flexible, room.flexible);
        }
    }
    size.minimum += Padding(axis);
    size.preferred += Padding(axis);
    return size;
}

void LinearLayout::Arrange(Axis axis) {
    Scratch<Node*> children = LaidOut();
    // Without children, size() - 1 below would wrap around to a huge number.
    if (children.empty()) return;
    bool fill = Children(axis) == ChildSize::Fill;
    float room = Along(node->Size(), axis) - Padding(axis);

    Scratch<LayoutSize> sizes;
    for (const Node* child : children) {
        sizes.push_back(ChildRoom(*child, axis, Children(axis)));
        // Under Fill even a child that asks for no share gets one; larger shares keep their
        // weight.
        if (fill) sizes.back().flexible = std::max(sizes.back().flexible, 1.0f);
    }

    if (axis != along) {
        for (size_t i = 0; i < children.size(); ++i) {
            // Across the layout each child is on its own. With minimum 20 and preferred 60, a room
            // of 100 gives 60, 40 gives 40 and 10 gives 20, which sticks out. A flexible child
            // takes the whole room; the max keeps the upper bound from falling below the lower.
            float most = sizes[i].flexible > 0 ? std::max(room, sizes[i].minimum) : sizes[i].preferred;
            float size = Clamp(room, sizes[i].minimum, most);
            Place(children[i], axis, AlignedInset(axis, room - size), size);
        }
        return;
    }

    room -= spacing * static_cast<float>(children.size() - 1);
    LayoutSize all;
    for (const LayoutSize& size : sizes) {
        all.minimum += size.minimum;
        all.preferred += size.preferred;
        all.flexible += size.flexible;
    }
    // There is something to spare only when all get what they prefer: with room 300 and 200
    // preferred, shares of 1 and 3 add 25 and 75. With room 150 between a minimum of 100 and a
    // preferred 200, given is 0.5, and a child of 40 to 80 gets 60.
    float spare = std::max(room - all.preferred, 0.0f);
    // With too little room, everything shrinks towards its minimum by the same part.
    float given = all.preferred > all.minimum ? Clamp01((room - all.minimum) / (all.preferred - all.minimum)) : 1;
    bool isFlexible = all.flexible > 0;
    // What is centred stands close together.
    bool isClose = !isFlexible && given < 1 && axis == Axis::Horizontal && align->x > 0;
    Scratch<float> lengths;
    float unused = room;
    for (size_t i = 0; i < children.size(); ++i) {
        float length = Lerp(sizes[i].minimum, sizes[i].preferred, given);
        if (isFlexible) length += spare * sizes[i].flexible / all.flexible;
        // What wrapped text leaves empty goes back to unused. If two children get 150 each and one
        // fills only 130, the 20 left over put the centred row 10 further in.
        if (isClose) length = WidthFilledBy(*children[i], length);
        lengths.push_back(length);
        unused -= length;
    }
    // Flexible children use up what is spare, so their row starts right at the padding.
    float inset = isFlexible ? 0 : AlignedInset(axis, unused);
    for (size_t i = 0; i < children.size(); ++i) {
        Place(children[i], axis, inset, lengths[i]);
        inset += lengths[i] + spacing;
    }
}

// --- grid ------------------------------------------------------------------------------------------------------------

void GridLayout::Fields(FieldList& f) {
    Layout::Fields(f);
    f("cellSize", cellSize);
    f("spacing", spacing);
    f("columns", columns);
    f("rows", rows);
}

// The width is hashed for the vertical axis too, since it can decide the number of columns and
// with it the rows.
uint64_t GridLayout::LookAtRules() const {
    return (LayoutHash() << cellSize->x << cellSize->y << spacing->x << spacing->y << *columns << *rows
                         << node->Width())
        .Sum();
}

// A fixed number of columns goes before rows, and rows before the width. Rows round up: 7 cells in
// 3 rows need 3 columns. For the width, one spacing is added because the last cell has none behind
// it: 320 with cells of 100 and spacing 10 gives 330 / 110 = 3, and the small addend catches a
// quotient just under a whole number. The result is at least 1, as callers divide by it.
int GridLayout::Columns(int cells) const {
    if (columns > 0) return columns;
    if (rows > 0) return std::max((cells + rows - 1) / rows, 1);
    float room = node->Width() - Padding(Axis::Horizontal) + spacing->x;
    return std::max(static_cast<int>(room / (cellSize->x + spacing->x) + 0.001f), 1);
}

LayoutSize GridLayout::SizeAlong(Axis axis) const {
    int cells = static_cast<int>(LaidOut().size());
    int across = Columns(cells);
    // Rows round up, so 7 cells in 3 columns take 3 rows; no cells take none.
    int count = axis == Axis::Horizontal ? across : (cells + across - 1) / across;
    float gaps = Along(*spacing, axis) * static_cast<float>(std::max(count - 1, 0));
    float size = Along(*cellSize, axis) * static_cast<float>(count) + gaps + Padding(axis);
    return {size, size, 0};
}

void GridLayout::Arrange(Axis axis) {
    Scratch<Node*> children = LaidOut();
    int across = Columns(static_cast<int>(children.size()));
    // Fewer cells than columns are aligned as a group of their own width. A last row that isn't
    // full still starts at the first column.
    int used = std::min(across, static_cast<int>(children.size()));
    float step = Along(*cellSize, axis) + Along(*spacing, axis);
    float size = axis == Axis::Horizontal ? step * static_cast<float>(used) - spacing->x
                                          : SizeAlong(axis).preferred - Padding(axis);
    float start = AlignedInset(axis, Along(node->Size(), axis) - Padding(axis) - size);
    for (int i = 0; i < static_cast<int>(children.size()); ++i) {
        int place = axis == Axis::Horizontal ? i % across : i / across;
        Place(children[static_cast<size_t>(i)], axis, start + step * static_cast<float>(place), Along(*cellSize, axis));
    }
}

// --- content ---------------------------------------------------------------------------------------------------------

void ContentFit::Fields(FieldList& f) {
    f("width", width);
    f("height", height);
}

// A layout around the node that sets its size has the last word.
bool ContentFit::Fits(Axis axis) const {
    if (!(axis == Axis::Horizontal ? width : height)) return false;
    // Only the direct parent matters. If both set the size, each could undo what the other did.
    Ref<Layout> outer = node->Parent() ? node->Parent()->Get<Layout>() : nullptr;
    return !outer || !outer->IsLive() || outer->Children(axis) == ChildSize::Own;
}

uint64_t ContentFit::Look(Axis axis) const {
    // Any constant but 0 will do: Arrange runs once, does nothing, and the part then stays quiet
    // until Fits changes.
    if (!Fits(axis)) return 1;
    return (LayoutHash() << LayoutSizeOf(*node, axis).preferred << Along(node->Size(), axis)).Sum();
}

void ContentFit::Arrange(Axis axis) {
    if (!Fits(axis)) return;
    // When no component knows a size, this is the present one, and the node stays as it is.
    float size = LayoutSizeOf(*node, axis).preferred;
    if (axis == Axis::Horizontal) {
        node->SetWidth(size);
    } else {
        node->SetHeight(size);
    }
}

}  // namespace engine
