/*
 * Moves the content of the scroll view on the same node so that a cell rests at the view's start,
 * and keeps page buttons and text fading in step. A drag's end, a button or a caller leads to
 * ScrollTo, which only sets a target; FixedFrame then moves the content through Glide until the
 * target is cleared. Positions are the content's anchored ones: they fall as a horizontal list
 * advances and rise as a vertical one does. Created must run first, because direction and content
 * are read from the scroll view it finds.
 */
#include "game/ui/lists/scroll_view_extension.h"

#include <cmath>

#include "engine/base/clock.h"
#include "engine/ui/image.h"
#include "engine/ui/label.h"

namespace ui {

namespace {

constexpr int CellsOnAPage = 4, CellsToAPress = 2;
constexpr float PageGlideSeconds = 0.1f, SnapGlideSeconds = 0.05f, ShortestGlide = 0.01f, GlideGrace = 0.1f;
constexpr float RestingSpeed = 1;

// Where a rectangle begins and ends in the world.
std::pair<float, float> WorldExtent(const Node& node, Axis axis) {
    Vec3 corners[4];
    node.WorldCorners(corners);
    return {Along(corners[0].XY(), axis), Along(corners[2].XY(), axis)};
}

}  // namespace

void ScrollViewExtension::Created() {
    scrollView = node->Get<ScrollView>();
    // The list may still coast after a drag, so this only asks for a snap; FixedFrame does it once
    // the list is slow.
    scrollView->dragEnded.Add(this, [this](const PointerEvent&) { trySnap = true; });
}

void ScrollViewExtension::SetPreviousButton(Ref<Button> button) {
    previousButton = button;
    button->clicked.Add(this, &ScrollViewExtension::OnPreviousButtonClick);
}

void ScrollViewExtension::SetNextButton(Ref<Button> button) {
    nextButton = button;
    button->clicked.Add(this, &ScrollViewExtension::OnNextButtonClick);
}

// --- where things are ------------------------------------------------------------------------------------------------

List<Ref<Node>> ScrollViewExtension::Cells() const {
    List<Ref<Node>> cells;
    for (int i = 0; i < Content()->ChildCount(); ++i)
        if (Content()->Child(i)->IsActive()) cells.push_back(Content()->Child(i));
    return cells;
}

// Rounds up: nine cells make (9 + 3) / 4 = 3 pages, and no cells make none.
int ScrollViewExtension::TotalPage() const { return (Cells().size() + CellsOnAPage - 1) / CellsOnAPage; }

float ScrollViewExtension::GetMaxContentPosition() const {
    return IsHorizontal() ? ScrollOffset : std::max(0.0f, Content()->Height() - node->Height() + ScrollOffset);
}

// In a view 300 wide with content 1000 wide and ScrollOffset 10, positions run from 300 - 1000 -
// 10 = -710 up to 10.
float ScrollViewExtension::GetMinContentPosition() const {
    return IsHorizontal() ? std::min(0.0f, node->Width() - Content()->Width() - ScrollOffset) : ScrollOffset;
}

// From the cell's pivot to the content's.
float ScrollViewExtension::PivotDistance(const Node& cell) const {
    // Both points move with the content, so their distance is the same however far the list is
    // scrolled.
    Matrix toView = node->FromWorld();
    return Along((toView.Point(Content()->Position()) - toView.Point(cell.Position())).XY(), ScrollAxis());
}

// A cell 100 wide, with its pivot in the middle and 250 to the right of the content's, gets -250 +
// 10 + 50 = -190 at ScrollOffset 10. Its left edge, 200 along, then lies at 10. The clamp stops
// cells near the end from pulling the content past it.
float ScrollViewExtension::AlignedPosition(const Node& cell) const {
    float toEdge = IsHorizontal() ? ScrollOffset + cell.Width() * cell.Pivot().x
                                  : -(ScrollOffset + cell.Height() * (1 - cell.Pivot().y));
    return Clamp(PivotDistance(cell) + toEdge, GetMinContentPosition(), GetMaxContentPosition());
}

// In whole units, so that a list that rests at its end shows no button for a fraction.
bool ScrollViewExtension::IsMoreBefore(const Node& first) const {
    int position = int(ContentPosition()), distance = int(PivotDistance(first));
    if (IsHorizontal()) return position < distance + int(first.Width() * first.Pivot().x) - ScrollOffset;
    return distance + ScrollOffset - int(first.Height() * (1 - first.Pivot().y)) < position;
}

bool ScrollViewExtension::IsMoreAfter(const Node& last) const {
    int position = int(ContentPosition()), distance = int(PivotDistance(last));
    if (IsHorizontal())
        return distance + int(node->Width() + last.Width() * (last.Pivot().x - 1)) + ScrollOffset < position;
    return position < distance - int(node->Height() - last.Height() * last.Pivot().y) - ScrollOffset;
}

// --- gliding ---------------------------------------------------------------------------------------------------------

void ScrollViewExtension::ScrollTo(int index, float time, int offset) {
    // A refused index leaves a glide that is under way as it was.
    if (index < 0 || index >= Cells().size()) return;
    targetIndex = index;
    ScrollOffset = offset;
    smoothTime = std::max(time, ShortestGlide);
    // SmoothDamp only draws near its target, so the glide runs on for the grace time before Glide
    // sets the exact place.
    scrollTime = smoothTime + GlideGrace;
    velocity = 0;
    LayOutNow(node);
}

void ScrollViewExtension::CheckSnap() {
    List<Ref<Node>> cells = Cells();
    auto distance = [&](Ref<Node> cell) { return std::abs(AlignedPosition(*cell) - ContentPosition()); };
    // Near the end several cells clamp to the same position, and the first of them wins. Without
    // cells the index is 0, which ScrollTo refuses.
    ScrollTo(std::ranges::min_element(cells, {}, distance) - cells.begin(), SnapGlideSeconds, ScrollOffset);
}

void ScrollViewExtension::OnPreviousButtonClick() {
    currentPage = std::max(0, currentPage - 1);
    ScrollTo(currentPage * CellsToAPress, PageGlideSeconds, ScrollOffset);
}

void ScrollViewExtension::OnNextButtonClick() {
    // The page may reach TotalPage, which stands for the last cell. With ten cells, three presses
    // lead to cells 2, 4 and 9.
    currentPage = std::min(currentPage + 1, TotalPage());
    int cell = currentPage < TotalPage() ? currentPage * CellsToAPress : Cells().size() - 1;
    ScrollTo(cell, PageGlideSeconds, ScrollOffset);
}

void ScrollViewExtension::Glide(const Node& cell, float seconds) {
    float target = !IsHorizontal() && targetIndex == 0 ? GetMinContentPosition() : AlignedPosition(cell);
    Vec2 position = Content()->AnchoredPosition();
    // A reference into the copy, so the other coordinate goes back unchanged.
    float& along = Along(position, ScrollAxis());
    along = SmoothDamp(along, target, velocity, smoothTime, seconds);
    // The time is up: the content lands on the target in hundredths, 123.456 becoming 123.46, and
    // the cleared index lets FixedFrame snap again.
    if (scrollTime < 0) {
        along = std::nearbyint(target * 100) / 100;
        targetIndex = -1;
    } else {
        scrollTime -= seconds;
    }
    Content()->SetAnchoredPosition(position);
}

// --- every step ------------------------------------------------------------------------------------------------------

void ScrollViewExtension::FixedFrame() {
    List<Ref<Node>> cells = Cells();
    // Cells may have been hidden since ScrollTo chose the index.
    if (targetIndex >= cells.size()) targetIndex = -1;
    // Comes before the buttons and the fading, which read the place that it sets.
    if (targetIndex >= 0) Glide(*cells[targetIndex], FixedStep);

    if (previousButton) previousButton->node->SetActive(!cells.empty() && IsMoreBefore(*cells.front()));
    if (nextButton) nextButton->node->SetActive(!cells.empty() && IsMoreAfter(*cells.back()));
    LimitBounce();
    for (Ref<Node> cell : cells) FadeCutCell(cell);

    Vec2 speed = scrollView->velocity;
    bool isAtRest = std::abs(speed.x) < RestingSpeed && std::abs(speed.y) < RestingSpeed;
    if (!trySnap || targetIndex >= 0 || scrollView->IsDragging() || !isAtRest) return;
    CheckSnap();
    trySnap = false;
    // Speed left over from the drag would otherwise work against the glide that has just begun.
    scrollView->Stop();
}

// A list that fits lets touches between its cells through.
void ScrollViewExtension::LimitBounce() {
    bool fits = Along(Content()->Size(), ScrollAxis()) < Along(node->Size(), ScrollAxis());
    scrollView->movement = fits ? ScrollMovement::Clamped : ScrollMovement::Elastic;
    scrollView->elasticity = 0;
    if (Ref<Image> backdrop = scrollView->Viewport()->Get<Image>()) backdrop->SetEnabled(!fits);
}

// In a view from 0 to 300, a cell from 250 to 350 gets (300 - 250) / 100 = 0.5. One that is wholly
// inside or wholly outside is not cut and gets 1.
void ScrollViewExtension::FadeCutCell(Ref<Node> cell) const {
    auto [viewLow, viewHigh] = WorldExtent(*node, ScrollAxis());
    auto [low, high] = WorldExtent(*cell, ScrollAxis());
    float alpha = 1;
    if (low < viewLow && viewLow < high)
        alpha = (high - viewLow) / (high - low);
    else if (low < viewHigh && viewHigh < high)
        alpha = (viewHigh - low) / (high - low);
    SetCellAlpha(alpha, cell);
}

void ScrollViewExtension::SetCellAlpha(float alpha, Ref<Node> cell) {
    // A hidden node also ends the walk for everything below it.
    if (!cell->IsActive()) return;
    if (Ref<Label> label = cell->Get<Label>()) {
        Colour colour = label->colour;
        colour.a = alpha;
        label->colour = colour;
    }
    for (int i = 0; i < cell->ChildCount(); ++i) SetCellAlpha(alpha, cell->Child(i));
}

}  // namespace ui
