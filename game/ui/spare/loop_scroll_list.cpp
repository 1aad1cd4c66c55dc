/*
 * Shows a long list with only as many nodes as fill the view, moving them to new indices as it
 * scrolls. Init finds the content, SetItem gives the node to copy, and ReBuild measures and starts
 * the list; until then a new child count is only remembered. Afterwards a scroll that reaches
 * another line, or a changed count, leads to UpdateRectItem, which lets the recycler assign
 * indices and Render place and fill each node.
 */
#include "game/ui/spare/loop_scroll_list.h"

#include "engine/base/format.h"
#include "engine/base/log.h"

namespace ui {

constexpr Vec2 GridCorner{0, 1};
constexpr float LeastGridOverflow = 0.01f;

static void HangOnGridCorner(Node& node) {
    // Read before the anchors change and set again after, so that the node keeps its size even if
    // it was stretched.
    Vec2 size = node.Size();
    node.SetAnchors(GridCorner, GridCorner);
    node.SetPivot(GridCorner);
    node.SetSize(size);
}

void LoopScrollList::Fields(FieldList& f) {
    f("arrangement", arrangement, {"horizontal", "vertical"});
    f("horizontalAlign", horizontalAlign, {"left", "middle", "right"});
    f("verticalAlign", verticalAlign, {"top", "middle", "bottom"});
    f("rowSpace", rowSpace);
    f("columuSpace", columuSpace);
    f("marginTop", marginTop);
    f("marginBottom", marginBottom);
    f("marginLeft", marginLeft);
    f("marginRight", marginRight);
    f("item", item);
    f("maxPerLine", maxPerLine);
}

void LoopScrollList::Init() {
    // Content that is already set marks a finished Init, so calling it again changes nothing.
    if (content) return;
    // Line numbers come from dividing by this, so it must not be zero.
    maxPerLine = std::max(maxPerLine, 1);
    scrollRect = node->Get<ScrollView>();
    if (!scrollRect || !scrollRect->content)
        return LogError("ScrollRect " + node->Name() + " Has No Content, Please Check And Retry.");
    content = scrollRect->content;
    viewPort = node->Size();
    HangOnGridCorner(*content);
}

void LoopScrollList::SetItem(Ref<Node> child) {
    if (!child) return;
    item = child;
    item->SetPivot(GridCorner);
    itemSize = item->Size();
    ReBuild();
}

void LoopScrollList::SetMaxPerLine(int max) {
    if (max < 1) return LogError(Format("A line of {0} can't hold {1} items", node->Name(), max));
    maxPerLine = max;
    ReBuild();
}

void LoopScrollList::SetViewPort(Vec2 port) {
    if (std::exchange(viewPort, port) != port) ReBuild();
}

void LoopScrollList::ReBuild() {
    // Without content, an item or a length along the scrolling axis, no lines can be counted.
    if (!content || !item || Along(itemSize, LineAxis()) <= 0) return;
    items.Clear();
    // The nodes stay below the content, hidden, and CreateItem takes them up again by index.
    for (Ref<Node> child : content->Children()) child->SetActive(false);
    // One line more than fills the view, because a scrolled view cuts a line at both ends. A view
    // of 500 with items of 120 gives 5 + 1 = 6.
    keptLines = static_cast<int>(std::ceil(Along(node->Size(), LineAxis()) / Along(itemSize, LineAxis()))) + 1;
    // Must be known before SetChildCount, which places items relative to it.
    start = FirstPlace();
    SetScrolled({});
    SetChildCount(childCount);
    // Replaces earlier handlers, so repeated rebuilding doesn't make one scroll count twice.
    scrollRect->moved.ReplaceAll(this, &LoopScrollList::OnValueChanged);
}

// --- the grid --------------------------------------------------------------------------------------------------------

Vec2 LoopScrollList::GridSize(int lines) const {
    Vec2 cells{static_cast<float>(maxPerLine), static_cast<float>(maxPerLine)};
    Along(cells, LineAxis()) = static_cast<float>(lines);
    // There is a space between cells but none after the last. Three columns at a pitch of 110 with
    // a space of 10 are 320 wide.
    return cells * Pitch() - Vec2{columuSpace, rowSpace};
}

Vec2 LoopScrollList::FirstPlace() const {
    // What one line leaves over. Only the part across the scrolling direction is used, so 500
    // minus 320 puts a centred line at 90.
    Vec2 spare = node->Size() - GridSize(1);
    const float lefts[] = {marginLeft, spare.x / 2, spare.x - marginRight};
    const float tops[] = {marginTop, spare.y / 2, spare.y - marginBottom};
    if (IsVertical()) return {lefts[static_cast<int>(horizontalAlign)], marginTop};
    return {marginLeft, tops[static_cast<int>(verticalAlign)]};
}

void LoopScrollList::SizeContent() {
    // Rounded up, so a last line that is only partly filled has its place: 10 items at 3 a line
    // need 4 lines.
    int lines = (childCount + maxPerLine - 1) / maxPerLine;
    Vec2 size = GridSize(lines) + Vec2{marginLeft + marginRight, marginTop + marginBottom};
    Axis across = IsVertical() ? Axis::Horizontal : Axis::Vertical;
    // Across the scrolling direction the content is at least as large as the view.
    Along(size, across) = std::max(Along(size, across), Along(viewPort, across));
    content->SetSize(size);

    Vec2 scrolled = Scrolled();
    float end = std::max(Along(Overflow(), LineAxis()), 0.0f);
    // After the list has shrunk, the old position may lie past the new end, so it is pulled back.
    Along(scrolled, LineAxis()) = std::min(Along(scrolled, LineAxis()), end);
    SetScrolled(scrolled);
}

// To the right and downwards.
Vec2 LoopScrollList::Scrolled() const { return content->AnchoredPosition() * Vec2{-1, 1}; }

void LoopScrollList::SetScrolled(Vec2 distance) { content->SetAnchoredPosition(distance * Vec2{-1, 1}); }

int LoopScrollList::GetCurLineIndex() const {
    return static_cast<int>(std::max(Along(Scrolled() - start, LineAxis()), 0.0f) / Along(Pitch(), LineAxis()));
}

bool LoopScrollList::HScrollingNeeded() const { return content && Overflow().x > LeastGridOverflow; }

bool LoopScrollList::VScrollingNeeded() const { return content && Overflow().y > LeastGridOverflow; }

void LoopScrollList::BackTop() {
    // No kept lines means that ReBuild has not gone through yet.
    if (keptLines < 1) return;
    SetScrolled({});
    UpdateRectItem(0, true);
}

void LoopScrollList::BackBottom() {
    if (keptLines < 1) return;
    Vec2 end;
    Along(end, LineAxis()) = std::max(Along(Overflow(), LineAxis()), 0.0f);
    SetScrolled(end);
    UpdateRectItem(GetCurLineIndex(), true);
}

// --- the items -------------------------------------------------------------------------------------------------------

void LoopScrollList::SetChildCount(int value) {
    childCount = std::max(value, 0);
    if (keptLines < 1) return;
    while (items.Count() < std::min(childCount, keptLines * maxPerLine)) items.Add(CreateItem(items.Count()));
    // Comes before the items are shown, since it can move the scroll position and with it the
    // first line.
    SizeContent();
    UpdateRectItem(GetCurLineIndex(), true);
}

void LoopScrollList::AddChild(int index) {
    // The index is only checked. The shown items are all filled again, so the caller's data must
    // already hold the change.
    if (index >= 0) SetChildCount(childCount + 1);
}

void LoopScrollList::RemoveChild(int index) {
    if (index >= 0 && index < childCount) SetChildCount(childCount - 1);
}

Ref<Node> LoopScrollList::CreateItem(int index) {
    // A node left from before a rebuild is used again; OnItemCreate is called for new copies only.
    Ref<Node> made = content->Child(index);
    if (!made) {
        made = item->CopyInto(content);
        made->SetLocalRotation({});
        made->SetLocalScale(1);
        OnItemCreate(made);
    }
    HangOnGridCorner(*made);
    return made;
}

void LoopScrollList::UpdateRectItem(int line, bool forceRender) {
    scrollLineIndex = line;
    CellRange range{line * maxPerLine, (line + keptLines) * maxPerLine - 1};
    items.Show(range.Within(childCount), forceRender, [this](Ref<Node> shown, int index) { Render(shown, index); });
}

void LoopScrollList::Render(Ref<Node> shown, int index) {
    // The index gives the place in the line by its remainder and the line by division; which of
    // the two is x depends on the direction of scrolling.
    float line = static_cast<float>(index / maxPerLine), column = static_cast<float>(index % maxPerLine);
    Vec2 cell = IsVertical() ? Vec2{column, line} : Vec2{line, column};
    shown->SetAnchoredPosition((start + cell * Pitch()) * Vec2{1, -1});
    shown->SetName(ToText(index));
    onItemRender(index, shown);
}

void LoopScrollList::OnValueChanged(Vec2) {
    // Movement within a line needs no work, as the content carries the items along. On a new line
    // only items with a new index are filled.
    if (GetCurLineIndex() != scrollLineIndex) UpdateRectItem(GetCurLineIndex(), false);
}

}  // namespace ui
