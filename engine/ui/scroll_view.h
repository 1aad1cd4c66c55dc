// A window onto something larger, moved by the finger: it glides on when let go, and stretches and springs back at its
// ends. It moves on unscaled time, after the late callbacks. The kit's `list` is one, ready to be filled.
#pragma once

#include "engine/ui/scrollbar.h"

namespace engine {

// What happens at the ends.
enum class ScrollMovement {
    Free,     // there are none
    Elastic,  // content beyond them comes back over the next frames, whoever put it there
    Clamped,  // content beyond them is back at the end of the frame
};

class ScrollView : public Component, public DragHandler, public WheelHandler {
    COMPONENT(ScrollView)
public:
    Ref<Node> content;   // where it is smaller than the viewport, it rests by its pivot
    Ref<Node> viewport;  // above the content; none is this node
    Ref<Scrollbar> horizontalBar, verticalBar;
    bool horizontal = false, vertical = true;
    ScrollMovement movement = ScrollMovement::Elastic;
    float elasticity = 0.1f;      // the smoothing time of springing back, in seconds
    float deceleration = 0.135f;  // the part of its speed that a glide keeps after a second; 0 is no glide
    float sensitivity = 60;       // units to a step of the wheel
    Vec2 velocity;                // of the content, in units a second

    // With Position(), once in every frame in which the content has another place or size, also by the hand of code.
    Callbacks<Vec2> moved;
    Callbacks<const PointerEvent&> dragBegan, dragEnded;

    // 0 shows the left or bottom end, 1 the right or top end. Not clamped; setting it ends a glide on that axis.
    Vec2 Position() const { return {Position(Axis::Horizontal), Position(Axis::Vertical)}; }
    float Position(Axis axis) const;
    void SetPosition(Vec2 position);
    void SetPosition(Axis axis, float position);

    void Stop() { velocity = {}; }
    bool IsDragging() const { return finger.has_value(); }
    bool Scrolls(Axis axis) const { return axis == Axis::Horizontal ? horizontal : vertical; }
    Ref<Node> Viewport() const { return viewport ? viewport : Ref<Node>(node); }

    // Override these, or call those of another scroll view to hand it a drag.
    void OnGrab(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    void OnWheel(const PointerEvent& event) override;
    bool IsRushing() const override;

    void Fields(FieldList& f) override;
    void Enabled() override;
    void Disabled() override;

protected:
    // How the content lies in the viewport along one axis, in the viewport's units.
    struct Span {
        float offset = 0;  // of its left or bottom edge from the viewport's
        float length = 0, view = 0;
        float lowest = 0, highest = 0;  // the offsets at which it may rest
        float scale = 1;                // of the nodes between the two
        float Within(float wanted) const { return Clamp(wanted, lowest, highest); }
        friend bool operator==(const Span&, const Span&) = default;
    };
    Span Measure(Axis axis) const;
    // What it does in a frame without a finger on it.
    virtual void Coast(Axis axis, float seconds);
    void SpringTo(Axis axis, float offset, float smoothingTime, float seconds);

private:
    friend class ScrollViews;
    void Step(float seconds);
    void Glide(Axis axis, float seconds);
    void Pull(Axis axis, float distance);
    void MoveTo(Axis axis, float offset);
    void MeasureFinger(float seconds);
    void Report();
    void FollowBar(Axis axis);
    void ShowOnBar(Axis axis);
    Ref<Scrollbar> Bar(Axis axis) const { return axis == Axis::Horizontal ? horizontalBar : verticalBar; }

    std::optional<int> finger;  // the one that drags
    Vec2 pulled;                // by it, in this frame
    Span reported[2];
};

// Comes to rest with one of the content's active children in the middle: a swipe turns one page.
class PagedScrollView : public ScrollView {
    COMPONENT(PagedScrollView)
public:
    PagedScrollView() { std::swap(horizontal, vertical); }

    Callbacks<int> pageChanged;  // as soon as the page is chosen, before it is there

    int Page() const { return page; }  // from 0, the first child
    int PageCount() const;
    // Slides to a page, or to the nearest one that there is.
    void TurnTo(int newPage);

    void OnEndDrag(const PointerEvent& event) override;
    void OnWheel(const PointerEvent& event) override;

protected:
    void Coast(Axis axis, float seconds) override;

private:
    Axis PageAxis() const { return horizontal ? Axis::Horizontal : Axis::Vertical; }
    template <class Visit>
    void VisitPages(Visit visit) const;
    int PageNearest(float offset) const;
    int page = 0;
};

// All scroll views that are at work. The engine steps them.
class ScrollViews {
public:
    ScrollViews();
    ~ScrollViews();
    static ScrollViews& Current();

    void Add(ScrollView* view);
    void Step(float seconds);

private:
    std::vector<Ref<ScrollView>> views;
};

}  // namespace engine
