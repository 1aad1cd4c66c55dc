// Layouts put the children of their node in rows, columns and grids. What they set is there at the end of the frame, or
// at once with LayOutNow. They act when their own size, their children or the children's sizes have changed; a child
// that code has moved stays where it is until then.
#pragma once

#include "engine/base/scratch.h"
#include "engine/scene/node.h"

namespace engine {

enum class Axis { Horizontal, Vertical };
inline float Along(const Vec2& both, Axis axis) { return axis == Axis::Horizontal ? both.x : both.y; }
inline float& Along(Vec2& both, Axis axis) { return axis == Axis::Horizontal ? both.x : both.y; }

// The room that something needs along one axis.
struct LayoutSize {
    float minimum = 0, preferred = 0;
    float flexible = 0;  // its share of what is left over
};

// What knows how large it wants to be: a text, a picture, a layout. The width is settled when its height is asked for.
class LayoutSource {
public:
    virtual LayoutSize SizeAlong(Axis axis) const = 0;
    // Given less width than it prefers, how much of it it fills: text that wraps leaves some.
    virtual float FilledWidth(float given) const { return given; }
};

// Sizes given by hand; those below 0 are left to the other components of the node.
class LayoutElement : public Component {
    COMPONENT(LayoutElement)
public:
    Shown<float> minimumWidth{-1}, minimumHeight{-1};
    Shown<float> preferredWidth{-1}, preferredHeight{-1};
    Shown<float> flexibleWidth{-1}, flexibleHeight{-1};
    Shown<bool> ignored{false};  // no layout touches the node
    void Fields(FieldList& f) override;
};

// One that acts on sizes and places in the layout step.
class LayoutPart : public Component {
public:
    void Enabled() override;
    void Disabled() override;
    void ParentChanged() override;

protected:
    // A number that differs whenever there is something new to arrange.
    virtual uint64_t Look(Axis axis) const = 0;
    virtual void Arrange(Axis axis) = 0;

private:
    friend class Layouts;
    uint64_t seen[2] = {};
    int depth = 0;
};

// How wide or high the children of a layout are.
enum class ChildSize {
    Own,        // as they are
    Preferred,  // as they wish; flexible ones share what is left over
    Fill,       // all share what is left over
};

class Layout : public LayoutPart, public LayoutSource {
public:
    Shown<float> paddingLeft{0}, paddingTop{0}, paddingRight{0}, paddingBottom{0};
    Shown<Vec2> align{{0, 1}};  // of children that don't fill it: 0 is left and bottom, 1 is right and top
    void Fields(FieldList& f) override;
    virtual ChildSize Children(Axis axis) const = 0;

protected:
    Scratch<Node*> LaidOut() const;  // the active children that take part
    float Padding(Axis axis) const;
    // Puts a child this far behind the padding at the left or top.
    void Place(Node* child, Axis axis, float inset, float size) const;
    float AlignedInset(Axis axis, float unused) const;
    uint64_t Look(Axis axis) const override;
    virtual uint64_t LookAtRules() const = 0;
};

// Children side by side.
class LinearLayout : public Layout {
public:
    explicit LinearLayout(Axis along) : along(along) {}
    Shown<float> spacing{0};
    Shown<ChildSize> widths{ChildSize::Own}, heights{ChildSize::Own};
    void Fields(FieldList& f) override;
    ChildSize Children(Axis axis) const override { return axis == Axis::Horizontal ? widths : heights; }
    LayoutSize SizeAlong(Axis axis) const override;

protected:
    void Arrange(Axis axis) override;
    uint64_t LookAtRules() const override;

private:
    const Axis along;
};

class HorizontalLayout : public LinearLayout {  // from left to right
    COMPONENT(HorizontalLayout)
public:
    HorizontalLayout() : LinearLayout(Axis::Horizontal) {}
};

class VerticalLayout : public LinearLayout {  // from top to bottom
    COMPONENT(VerticalLayout)
public:
    VerticalLayout() : LinearLayout(Axis::Vertical) {}
};

// Cells of one size, row after row from the top left.
class GridLayout : public Layout {
    COMPONENT(GridLayout)
public:
    Shown<Vec2> cellSize{{100, 100}}, spacing;
    Shown<int> columns{0};  // 0: as many as `rows` asks for, or as fit into the width
    Shown<int> rows{0};
    void Fields(FieldList& f) override;
    ChildSize Children(Axis) const override { return ChildSize::Fill; }
    LayoutSize SizeAlong(Axis axis) const override;

protected:
    void Arrange(Axis axis) override;
    uint64_t LookAtRules() const override;

private:
    int Columns(int cells) const;
};

// Makes its node as large as its layout, text or picture prefers.
class ContentFit : public LayoutPart {
    COMPONENT(ContentFit)
public:
    Shown<bool> width{true}, height{true};
    void Fields(FieldList& f) override;
    bool Fits(Axis axis) const;

protected:
    uint64_t Look(Axis axis) const override;
    void Arrange(Axis axis) override;
};

// What the node's components, or its present size, say about its room in a layout.
LayoutSize LayoutSizeOf(const Node& node, Axis axis);
// Brings the layouts of this node and of all below it up to date within the call.
void LayOutNow(Ref<Node> node);

}  // namespace engine
