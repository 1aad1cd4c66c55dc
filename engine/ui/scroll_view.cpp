/*
 * Moves a content node inside a viewport by finger, wheel, scrollbar or its own speed. Measure
 * gives the content's place along an axis as a Span, with the range in which it may rest, and
 * MoveTo turns a wanted offset back into an anchored position. While a finger drags, the way is
 * summed in pulled and made into velocity; once it lets go, Step lets the content glide or spring
 * back. PagedScrollView springs to a page instead, along its page axis. ScrollViews steps the
 * views that are live.
 */
#include "engine/ui/scroll_view.h"

#include "engine/base/error.h"
#include "engine/scene/engine.h"
#include "engine/ui/canvas.h"
#include "engine/ui/screen_points.h"

namespace engine {

namespace {

constexpr Axis ScrollAxes[] = {Axis::Horizontal, Axis::Vertical};

// Speeds are units a second.
constexpr float RestingSpeed = 6;
constexpr float RushingSpeed = 200;  // above it a finger only catches the content
constexpr float TopSpeed = 9000;
constexpr float PageTurningSpeed = 250;
constexpr float ArrivalDistance = 0.25f;  // a spring this near to its end is there
// Within this an offset counts as being at its end, so that float rounding doesn't set off a
// spring.
constexpr float RoundingDistance = 0.02f;

constexpr float FingerMemorySeconds = 0.025f;  // a finger that has stopped for a few of these throws nothing
constexpr float PageTurnSeconds = 0.09f;

// The rubber band: at first the content follows by this part of the finger's way, and it never gets a full view far.
constexpr float BandGive = 0.55f;
constexpr float BandLongest = 0.99f;

// Grows ever more slowly and stays short of the view's length: in a view of 550, a pull of 100
// gives 100 * 0.55 * 550 / (55 + 550) = 50.
float BandStretch(float pull, float view) {
    return view > 0 ? pull * BandGive * view / (std::abs(pull) * BandGive + view) : 0;
}

// The inverse of BandStretch: in a view of 550, a stretch of 50 gives back 100. The clamp keeps
// the divisor away from 0, which it would reach at a stretch of a full view.
float BandPull(float stretch, float view) {
    stretch = Clamp(stretch, -view * BandLongest, view * BandLongest);
    return view > 0 ? stretch * view / (BandGive * (view - std::abs(stretch))) : 0;
}

ScrollViews* currentScrollViews = nullptr;

}  // namespace

void ScrollView::Fields(FieldList& f) {
    f("content", content);
    f("viewport", viewport);
    f("horizontalBar", horizontalBar);
    f("verticalBar", verticalBar);
    f("horizontal", horizontal);
    f("vertical", vertical);
    f("movement", movement, {"free", "elastic", "clamped"});
    f("elasticity", elasticity);
    f("deceleration", deceleration);
    f("sensitivity", sensitivity);
}

// Disabled has no counterpart to this; ScrollViews::Step drops views that are no longer live.
void ScrollView::Enabled() { ScrollViews::Current().Add(this); }

// With the finger forgotten, its further drag events are ignored until a new drag begins.
void ScrollView::Disabled() {
    finger.reset();
    Stop();
}

// --- where the content is --------------------------------------------------------------------------------------------

// By local places, not through the world: a window that opens from scale 0 has its lists in place already.
ScrollView::Span ScrollView::Measure(Axis axis) const {
    if (!content) return {};
    Ref<Node> view = Viewport();
    float pivot = Along(content->Pivot(), axis);
    Span span{.length = Along(content->Size(), axis), .view = Along(view->Size(), axis)};
    // The content's low edge, seen from its own pivot. The climb below scales and shifts it into
    // the view's space.
    span.offset = -pivot * span.length;
    for (Ref<Node> step = content; step && step != view; step = step->Parent()) {
        float scale = Along(step->LocalScale().XY(), axis);
        span.offset = span.offset * scale + Along(step->LocalPosition().XY(), axis);
        span.length *= scale;
        // Only the scale of the nodes between content and view: MoveTo needs it, as the content's
        // position is in its parent's units.
        if (step != content) span.scale *= scale;
    }
    // From the view's pivot to its low edge. Content 1000 long with pivot 1, placed at 200 in a
    // view of 400 with pivot 0.5, gets -1000 + 200 + 200 = -600, its high end at the view's.
    span.offset += Along(view->Pivot(), axis) * span.view;
    float spare = span.view - span.length;
    // Longer content may rest from spare to 0, in the example from -600 to 0. Shorter content has
    // a single place, set by its pivot: 300 in 400 with pivot 1 rests at 100, against the high
    // end.
    span.lowest = spare < 0 ? spare : spare * pivot;
    span.highest = spare < 0 ? 0 : spare * pivot;
    return span;
}

void ScrollView::MoveTo(Axis axis, float offset) {
    Span span = Measure(axis);
    if (!content || span.scale == 0 || offset == span.offset) return;
    Vec2 place = content->AnchoredPosition();
    // With parents scaled by 0.5, a way of 10 in the view is 20 here.
    Along(place, axis) += (offset - span.offset) / span.scale;
    content->SetAnchoredPosition(place);
}

float ScrollView::Position(Axis axis) const {
    Span span = Measure(axis);
    // The highest offset is 0 in this case, so the quotient runs from 0, with the low ends
    // together, to 1, with the high ends together. Stretched content goes beyond.
    if (span.lowest < span.highest) return span.offset / span.lowest;
    return content ? Along(content->Pivot(), axis) : 0;
}

void ScrollView::SetPosition(Vec2 position) {
    for (Axis axis : ScrollAxes) SetPosition(axis, Along(position, axis));
}

void ScrollView::SetPosition(Axis axis, float position) {
    LayOutNow(node);  // rows may have come in this very frame
    Span span = Measure(axis);
    // Unclamped, so a position outside 0 to 1 leads past the ends.
    MoveTo(axis, LerpUnclamped(span.highest, span.lowest, position));
    // Otherwise the old speed would carry the content on from its new place.
    Along(velocity, axis) = 0;
}

// --- the finger ------------------------------------------------------------------------------------------------------

bool ScrollView::IsRushing() const { return !finger && velocity.Length() > RushingSpeed; }

void ScrollView::OnGrab(const PointerEvent&) {
    // A second finger coming down doesn't disturb the one that drags.
    if (!finger) Stop();
}

void ScrollView::OnBeginDrag(const PointerEvent& event) {
    if (finger || !IsLive()) return;
    finger = event.finger;
    // MeasureFinger takes the first speed whole when velocity is zero, so nothing of an earlier
    // throw blends in.
    pulled = velocity = {};
    dragBegan(event);
}

// Step by step from where the content is now, so that code may move it under the finger.
void ScrollView::OnDrag(const PointerEvent& event) {
    if (finger != event.finger) return;
    const Node& view = *Viewport();
    Ref<Camera> camera = CameraOf(view);
    // Both ends go through the view's plane, so the way comes out in the view's units whatever its
    // scale or camera.
    std::optional<Vec2> from = ScreenToLocal(event.position - event.moved, view, camera);
    std::optional<Vec2> to = ScreenToLocal(event.position, view, camera);
    if (!from || !to) return;
    for (Axis axis : ScrollAxes)
        if (Scrolls(axis)) Pull(axis, Along(*to - *from, axis));
}

void ScrollView::Pull(Axis axis, float distance) {
    if (distance == 0) return;
    Span span = Measure(axis);
    float offset = span.offset + distance;
    if (movement == ScrollMovement::Clamped) offset = span.Within(offset);
    if (movement == ScrollMovement::Elastic) {
        float end = span.Within(span.offset);
        // The stretch shown is turned back into the finger's way before the new step is added. In
        // a view of 550 that is 50 out, another 100 makes a way of 200, which shows as about 92.
        float unhindered = end + BandPull(span.offset - end, span.view) + distance;
        // Taken again, because the step may lead back into the range or out at the other end.
        end = span.Within(unhindered);
        offset = end + BandStretch(unhindered - end, span.view);
    }
    // What the content moved, not the finger, so that a throw starts at the speed that is seen.
    Along(pulled, axis) += offset - span.offset;
    MoveTo(axis, offset);
}

void ScrollView::MeasureFinger(float seconds) {
    // Without time there is no speed; pulled is kept for the next frame.
    if (seconds <= 0) return;
    Vec2 speed = std::exchange(pulled, {}) / seconds;
    // The older speed fades with time: after 0.025 s about 37% of it is left, after 0.1 s about
    // 2%. So a finger that rests before it lifts throws nothing.
    velocity = velocity == Vec2() ? speed : Lerp(speed, velocity, std::exp(-seconds / FingerMemorySeconds));
    if (velocity.Length() > TopSpeed) velocity = velocity.Normalised() * TopSpeed;
}

void ScrollView::OnEndDrag(const PointerEvent& event) {
    if (finger != event.finger) return;
    // The finger may move and lift before Step has measured that last way, which would be lost to
    // the throw.
    if (pulled != Vec2()) MeasureFinger(Engine::Current().clock.unscaledFrameTime);
    // Before the listeners are told, so that they find the view let go.
    finger.reset();
    dragEnded(event);
}

// Turning the wheel towards oneself reads on: downwards, or to the right.
void ScrollView::OnWheel(const PointerEvent& event) {
    Axis axis = vertical ? Axis::Vertical : Axis::Horizontal;
    if (!Scrolls(axis)) return;
    Span span = Measure(axis);
    // At a sensitivity of 30, a wheel of -1 moves the content up by 30, or to the left by 30.
    float offset = span.offset + event.wheel * (vertical ? -sensitivity : sensitivity);
    // Elastic content stops at its ends here too; the wheel doesn't stretch it.
    MoveTo(axis, movement == ScrollMovement::Free ? offset : span.Within(offset));
    Stop();
}

// --- the frame -------------------------------------------------------------------------------------------------------

void ScrollView::Step(float seconds) {
    if (!content) return;
    // Also in frames in which the finger rests, so that its speed dies down.
    if (finger) MeasureFinger(seconds);
    for (Axis axis : ScrollAxes) {
        // Before the coasting, as following the bar also takes the speed away.
        FollowBar(axis);
        if (!Scrolls(axis)) {
            // A speed left on an axis that doesn't scroll would still count in IsRushing.
            Along(velocity, axis) = 0;
        } else if (!finger) {
            Coast(axis, seconds);
        }
    }
    Report();
}

void ScrollView::Coast(Axis axis, float seconds) {
    Span span = Measure(axis);
    float end = span.Within(span.offset);
    if (movement == ScrollMovement::Free || std::abs(span.offset - end) < RoundingDistance) return Glide(axis, seconds);
    if (movement == ScrollMovement::Elastic) return SpringTo(axis, end, elasticity, seconds);
    // Clamped content gets out of its range when it or the view changes size; it goes back at
    // once.
    MoveTo(axis, end);
    Along(velocity, axis) = 0;
}

// The exact way of a speed that fades evenly, so that a throw carries as far at every frame rate.
void ScrollView::Glide(Axis axis, float seconds) {
    float& speed = Along(velocity, axis);
    // Deceleration is the part of the speed that is left after a second.
    if (std::abs(speed) < RestingSpeed || deceleration <= 0) speed = 0;
    if (speed == 0) return;
    float kept = std::pow(deceleration, seconds);
    Span span = Measure(axis);
    // The sum of the fading speed over the frame. From 1000 at 0.5, one step of a second goes 721;
    // two of half a second go 423 and 299, the same but for rounding. At 1 the logarithm would be
    // 0, hence the plain product.
    float offset = span.offset + speed * (deceleration < 1 ? (kept - 1) / std::log(deceleration) : seconds);
    speed *= kept;
    float end = span.Within(offset);
    // Past the end the content only stretches; the speed is kept, and SpringTo starts from it in
    // the next frame.
    if (movement == ScrollMovement::Elastic) offset = end + BandStretch(offset - end, span.view);
    if (movement == ScrollMovement::Clamped && offset != end) {
        offset = end;
        speed = 0;
    }
    MoveTo(axis, offset);
}

void ScrollView::SpringTo(Axis axis, float offset, float smoothingTime, float seconds) {
    float& speed = Along(velocity, axis);
    float now = Measure(axis).offset;
    if (speed == 0 && std::abs(now - offset) < RoundingDistance) return;
    float next = SmoothDamp(now, offset, speed, smoothingTime, seconds);
    // Both must hold, as content that is near but fast isn't at rest. Landing exactly on the end
    // lets the next call return early.
    if (std::abs(next - offset) < ArrivalDistance && std::abs(speed) < RestingSpeed) {
        next = offset;
        speed = 0;
    }
    MoveTo(axis, next);
}

void ScrollView::Report() {
    bool isNews = false;
    for (Axis axis : ScrollAxes) {
        Span span = Measure(axis);
        // Whole spans are compared, so a change of the content's or the view's size is news too,
        // without any scrolling.
        isNews |= std::exchange(reported[static_cast<int>(axis)], span) != span;
        ShowOnBar(axis);
    }
    // After both axes and their bars are up to date, so that listeners see one finished state.
    if (isNews) moved(Position());
}

void ScrollView::FollowBar(Axis axis) {
    Ref<Scrollbar> bar = Bar(axis);
    // The flag is taken down as it is read, so the content follows a lead once.
    if (bar && std::exchange(bar->leads, false)) SetPosition(axis, bar->Value());
}

// The handle is squeezed against its end as far as the content is stretched.
void ScrollView::ShowOnBar(Axis axis) {
    Ref<Scrollbar> bar = Bar(axis);
    if (!bar) return;
    Span span = Measure(axis);
    bool fits = span.length <= span.view + RoundingDistance;
    if (bar->hidesWhenAllFits) bar->node->SetActive(!fits);
    // Content of 1000 in a view of 400 gives a handle of 0.4; stretched by 100 it shrinks to 0.3.
    // Empty content fits, and so never divides.
    bar->SetSize(fits ? 1 : (span.view - std::abs(span.offset - span.Within(span.offset))) / span.length);
    bar->Change(Position(axis));
}

// --- pages -----------------------------------------------------------------------------------------------------------

// With each page's number and the offset at which it is shown.
template <class Visit>
void PagedScrollView::VisitPages(Visit visit) const {
    if (!content) return;
    Axis axis = PageAxis();
    Span span = Measure(axis);
    float length = Along(content->Size(), axis), scale = length > 0 ? span.length / length : 1;
    for (int i = 0, number = 0; i < content->ChildCount(); ++i) {
        const Node& child = *content->Child(i);
        // Inactive children get no number, so showing or hiding one shifts those after it.
        if (!child.IsActive()) continue;
        float middle = Along(child.LocalPosition().XY() + child.LocalRect().Centre(), axis);
        // Now counted from the content's low edge instead of its pivot.
        middle += Along(content->Pivot(), axis) * length;
        // Puts the page's middle at the view's, as far as the ends allow. Three pages of 300 in a
        // view of 400 would want 50, -250 and -550, and get 0, -250 and -500.
        visit(number++, span.Within(span.view / 2 - middle * scale));
    }
}

int PagedScrollView::PageCount() const {
    int count = 0;
    VisitPages([&](int, float) { ++count; });
    return count;
}

int PagedScrollView::PageNearest(float offset) const {
    int nearest = 0;
    float least = INFINITY;
    VisitPages([&](int number, float shownAt) {
        // Of two pages equally near, the first stays. Without pages the answer is 0.
        if (std::abs(shownAt - offset) >= least) return;
        least = std::abs(shownAt - offset);
        nearest = number;
    });
    return nearest;
}

void PagedScrollView::TurnTo(int newPage) {
    newPage = Clamp(newPage, 0, std::max(PageCount() - 1, 0));
    if (std::exchange(page, newPage) != newPage) pageChanged(newPage);
}

void PagedScrollView::OnEndDrag(const PointerEvent& event) {
    // Asked first, because the base method lets go. Only the end of the drag that held the view
    // turns a page.
    bool wasDragging = IsDragging();
    ScrollView::OnEndDrag(event);
    if (!wasDragging || IsDragging()) return;
    // Pages follow each other to the right, or downwards.
    float onwards = horizontal ? -velocity.x : velocity.y;
    int nearest = PageNearest(Measure(PageAxis()).offset);
    // A quick flick turns a page even if it hasn't come halfway. If the drag has already reached
    // another page, the flick adds none; TurnTo clamps a step past the ends.
    if (nearest == page && std::abs(onwards) > PageTurningSpeed) nearest += onwards > 0 ? 1 : -1;
    TurnTo(nearest);
}

// One page an event, however far the wheel was turned.
void PagedScrollView::OnWheel(const PointerEvent& event) { TurnTo(page + (event.wheel < 0 ? 1 : -1)); }

void PagedScrollView::Coast(Axis axis, float seconds) {
    if (axis != PageAxis()) return ScrollView::Coast(axis, seconds);
    TurnTo(page);  // pages may have gone
    // The page's place is worked out anew each frame, so the spring follows when the layout
    // changes.
    VisitPages([&](int number, float shownAt) {
        if (number == page) SpringTo(axis, shownAt, PageTurnSeconds, seconds);
    });
}

// --- all of them -----------------------------------------------------------------------------------------------------

ScrollViews::ScrollViews() { currentScrollViews = this; }

ScrollViews::~ScrollViews() { currentScrollViews = nullptr; }

ScrollViews& ScrollViews::Current() {
    if (!currentScrollViews) throw Error("no engine is running");
    return *currentScrollViews;
}

void ScrollViews::Add(ScrollView* view) {
    if (std::find(views.begin(), views.end(), Ref<ScrollView>(view)) == views.end()) views.push_back(view);
}

// Listeners may open and close other lists meanwhile.
void ScrollViews::Step(float seconds) {
    // By index and with the size read each time, as a listener that opens a list makes the vector
    // grow. Views are taken out only after the loop, so none is skipped.
    for (size_t i = 0; i < views.size(); ++i)
        if (ScrollView* view = views[i].Get(); view && view->IsLive() && !view->IsDoomed())
            Guarded(view->Type().name, [&] { view->Step(seconds); });
    std::erase_if(views, [](const Ref<ScrollView>& view) { return !view || !view->IsLive(); });
}

}  // namespace engine
