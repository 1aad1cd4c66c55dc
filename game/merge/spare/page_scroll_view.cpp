/*
 * Moves a scroll view from page to page. Drags and the timer in Frame both end in ScrollPage,
 * which limits the page, replaces a running tween and tells onPageChange before the movement is
 * done. Positions are shares of the way from 0 to 1, so they depend on pageCount, which is first
 * counted in FirstFrame.
 */
#include "game/merge/spare/page_scroll_view.h"

#include "engine/scene/engine.h"

namespace merge {

void PageScrollView::Fields(FieldList& f) {
    f("pageScrollType", pageScrollType, {"horizontal", "vertical"});
    f("moveTime", moveTime);
    f("isAutoScroll", IsAutoScroll);
    f("autoScrollTime", AutoScrollTime);
}

void PageScrollView::Created() {
    rect = node->Get<ScrollView>();
    if (!rect) throw Error("未查询到scrollRect");
    // A tween still running would pull against the finger.
    rect->dragBegan.Add(this, [this](const PointerEvent&) { move.Kill(); });
    rect->dragEnded.Add(this, &PageScrollView::OnEndDrag);
}

void PageScrollView::UpdatePageCount() {
    if (rect->content)
        pageCount =
            int(std::ranges::count_if(rect->content->Children(), [](Ref<Node> page) { return page->IsActive(); }));
}

float PageScrollView::PositionOf(int page) const {
    // Of 5 pages, page 1 lies at 1/4, or vertically at 3/4, as pages there start from 1. A single
    // page would divide by zero.
    float share = pageCount > 1 ? float(page) / float(pageCount - 1) : 0;
    return PageAxis() == Axis::Horizontal ? share : 1 - share;
}

int PageScrollView::CaculateMinDistancePage() const {
    // With 5 pages, position 0.3 is 1.2 pages along and gives page 1; exactly halfway, 1.5 also
    // gives 1, the earlier page.
    float pages = std::abs(Clamp01(rect->Position(PageAxis())) - PositionOf(0)) * float(pageCount - 1);
    return Within(int(std::ceil(pages - 0.5f)));
}

void PageScrollView::ScrollPage(int page) {
    currentPage = Within(page);
    move.Kill();
    auto place = [this](float position) { rect->SetPosition(PageAxis(), position); };
    move = SweepTo(this, rect->Position(PageAxis()), PositionOf(currentPage), moveTime, place).Ease(Ease::Linear);
    onPageChange(currentPage);
}

void PageScrollView::ScrollPageImmediately(int page) {
    if (page >= pageCount) return void(currentPage = 0);
    rect->SetPosition(PageAxis(), PositionOf(Within(page)));
    // The tween now starts at its goal; the call still ends an older one and tells the page.
    ScrollPage(page);
}

void PageScrollView::OnEndDrag(const PointerEvent& event) {
    Vec2 swipe = event.position - event.pressPosition;
    ScrollPage(CaculateMinDistancePage(PageAxis() == Axis::Horizontal ? swipe.x < 0 : swipe.y > 0));
    // After a drag the page gets its full time before it is turned automatically.
    AutoScrollTimer = 0;
}

void PageScrollView::Frame() {
    if (!IsAutoScroll || rect->IsDragging()) return;
    AutoScrollTimer += Engine::Current().clock.frameTime;
    if (AutoScrollTimer < AutoScrollTime) return;
    AutoScrollTimer = 0;
    ScrollPage(currentPage + autoMoveDir);
    // Turns round at either end, so three pages run 0, 1, 2, 1, 0.
    if (currentPage == 0 || currentPage == pageCount - 1) autoMoveDir = currentPage == 0 ? 1 : -1;
}

}  // namespace merge
