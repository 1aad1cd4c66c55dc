/*
 * Turns a finished drag into a page and moves the view there frame by frame. BeginDrag notes where
 * the view was and holds Step back; GoTo sets the page and releases it.
 */
#include "game/ui/lists/page_turner.h"

namespace ui {

constexpr float PageTurningDrag = 0.3f;  // pages
constexpr float PageProgressPerFrame = 0.05f;

void PageTurner::BeginDrag(const ScrollView& view) {
    dragging = moving = true;
    dragStart = view.Position(Axis::Horizontal);
}

int PageTurner::PageAfterDrag(const ScrollView& view) const {
    float way = view.Position(Axis::Horizontal) - dragStart;
    // Position runs from 0 to 1, so with 5 pages a drag of less than 0.3 / 5 = 0.06 keeps the
    // page.
    if (std::abs(way) * pageCount < PageTurningDrag) return page;
    return way >= 0 ? page + 1 : page - 1;
}

bool PageTurner::GoTo(int wanted, float newSmoothing) {
    dragging = false;
    moving = pageCount > 0;
    if (!moving) return false;
    steps = 0;
    smoothing = newSmoothing > 0 ? newSmoothing : UsualSmoothing;
    wanted = Clamp(wanted, 0, pageCount - 1);
    return std::exchange(page, wanted) != wanted;
}

bool PageTurner::Step(ScrollView& view) {
    if (dragging || !moving) return false;
    // With smoothing 4 the parts are 0.2, 0.4, 0.6, 0.8 and 1, each of the way still left.
    float part = ++steps * PageProgressPerFrame * smoothing;
    float goal = pageCount > 1 ? Clamp01(static_cast<float>(page) / (pageCount - 1)) : 0;
    view.SetPosition(Axis::Horizontal, Lerp(view.Position(Axis::Horizontal), goal, part));
    moving = part < 1;
    return !moving;
}

}  // namespace ui
