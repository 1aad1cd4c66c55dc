/*
 * Shows a long list as a grid with a fixed set of nodes, which are moved and filled anew as the
 * content scrolls. Initialize makes them and works out how many fit, so it comes before Refresh,
 * which takes the count and sizes the content. Sizes pass through Turned, after which x runs
 * across a line and y along the scrolling, whichever way the list lies.
 */
#include "game/second_game/spare/list_view.h"

#include "engine/assets/words.h"
#include "engine/scene/fields.h"

namespace second_game {

// A view of 350 with lines of 100 counts 3 whole lines, yet scrolled by 60 it touches 5.
constexpr int SpareLines = 3;

void ListView::Fields(FieldList& f) {
    NestedScrollRect::Fields(f);
    f("itemTemplate", itemTemplate);
    f("spacing", spacing);
    f("padding", padding);
    f("autoAlignCenter", autoAlignCenter);
    f("autoFillByEmpty", autoFillByEmpty);
}

void ListView::Initialize(const Function<void(Ref<Node>)>& onCreate) {
    constexpr float Slack = 0.001f;
    if (!made.empty()) return;
    // One spacing is added because the last item needs no gap: in a width of 320, items of 100
    // with gaps of 10 make 330 / 110 = 3.
    Vec2 room = Turned(Viewport()->Size() + spacing);
    if (!autoAlignCenter) room.x -= Turned({padding.x + padding.y, padding.z + padding.w}).x;
    perLine = std::max(1, int((room.x + Slack) / Pitch().x));
    linesInView = std::max(1, int((room.y + Slack) / Pitch().y));
    // Half of what the items leave free: a width of 360 gives 370 - 330 = 40, so a padding of 20.
    if (autoAlignCenter) (horizontal ? padding.z : padding.x) = std::trunc((room.x - Pitch().x * perLine) / 2);

    itemTemplate->SetActive(false);
    for (int i = 0; i < perLine * (linesInView + SpareLines); ++i) {
        made.push_back(itemTemplate->CopyInto(content));
        made.back()->SetAnchors({0, 1}, {0, 1});
        made.back()->SetSize(itemTemplate->Size());
        items.Add(made.back());
        onCreate(made.back());
    }
    moved.Add(this, &ListView::OnScroll);
}

void ListView::Release() {
    // Leaves the list of nodes empty, which is what lets Initialize run again.
    for (Ref<Node> item : std::exchange(made, {})) item->Destroy();
    items.Clear();
    fillItem = {};
    count = 0;
}

// Rounds up: 7 items at 3 per line take 3 lines.
int ListView::Lines() const { return std::max((count + perLine - 1) / perLine, autoFillByEmpty ? linesInView : 0); }

void ListView::Refresh(int newCount, Fill fill) {
    count = newCount;
    fillItem = std::move(fill);
    Refresh();
}

void ListView::Refresh() {
    float ends = Turned({padding.x + padding.y, padding.z + padding.w}).y;
    content->SetAnchors(horizontal ? Vec2{0, 0} : Vec2{0, 1}, horizontal ? Vec2{0, 1} : Vec2{1, 1});
    content->SetPivot(horizontal ? Vec2{0, 0.5f} : Vec2{0.5f, 1});
    content->SetSizeDelta(Turned({0, Pitch().y * Lines() - Turned(spacing).y + ends}));
    content->SetAnchoredPosition({});
    ShowItems(true);
}

void ListView::GoToIndex(int idx) {
    float range = std::max(Turned(content->Size() - Viewport()->Size()).y, 0.0f);
    // Capped at the range, so the last entries stop at the end of the content instead of leaving a
    // hole below it.
    float distance = std::min(GetLineIndex(idx) * Pitch().y + Lead().y, range);
    Stop();
    content->SetAnchoredPosition(horizontal ? Vec2{-distance, 0} : Vec2{0, distance});
    ShowItems(false);
}

void ListView::OnScroll(Vec2) {
    // There is no filler before the first Refresh or after Release, and ShowItems would call it.
    if (!fillItem) return;
    int before = startIndex;
    ShowItems(false);
    OnListChanged(before, startIndex);
}

void ListView::ShowItems(bool fillAll) {
    float scrolled = horizontal ? -content->AnchoredPosition().x : content->AnchoredPosition().y;
    // The spacing is added so that a line counts as passed once its items are out of sight,
    // without waiting for the gap: with a pitch of 110, a gap of 10 and no padding that is at 100.
    startIndex = perLine * Clamp(int((scrolled - Lead().y + Turned(spacing).y + 0.001f) / Pitch().y), 0, Lines());
    CellRange range{startIndex, startIndex + items.Count() - 1};
    items.Show(range.Within(autoFillByEmpty ? Lines() * perLine : count), fillAll, [&](Ref<Node> item, int index) {
        Vec2 corner = Turned(Lead() + Pitch() * Vec2{float(index % perLine), float(index / perLine)});
        Vec2 pivot = item->Pivot(), size = item->Size();
        // Anchors are at the top left and y points up, so a corner 220 down with a height of 100
        // and a pivot of 0.5 gives -270.
        item->SetAnchoredPosition({corner.x + pivot.x * size.x, -corner.y - (1 - pivot.y) * size.y});
        // Cells that only fill up the view get no index, which tells the filler to show them as
        // empty.
        fillItem(item, index < count ? std::optional(index) : std::nullopt);
    });
}

}  // namespace second_game
