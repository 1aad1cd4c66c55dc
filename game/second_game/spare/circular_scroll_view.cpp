/*
 * Lets the host's TableView show elements: the table asks through the functions given in Init, and
 * the answers come from the caller's callbacks and from the measured lengths. Those lengths also
 * decide where an entry starts, how far the view can scroll and whether the arrows show. SetData
 * comes first, since direction and spacing go into each length, then Init, which makes the table,
 * then ShowList.
 */
#include "game/second_game/spare/circular_scroll_view.h"

#include "engine/motion/tween.h"

namespace second_game {

void UICircularScrollView::OnCreate() {
    UIElement::OnCreate();
    scroll = node->Get<ScrollView>();
}

void UICircularScrollView::OnRemove() {
    refresh = {};
    KillTweens(scroll);
    UIElement::OnRemove();
}

void UICircularScrollView::SetData(const Arg& arg) {
    scroll->vertical = arg.direction == e_Direction::Vertical;
    scroll->horizontal = !scroll->vertical;
    spacing = arg.spacing;
}

void UICircularScrollView::Init(RefreshCallBack callBack, CreateCellCallBack createCell, CellSizeCallBack getCellSize,
                                PoolKeyCallBack getPoolKey) {
    refresh = std::move(callBack);
    create = std::move(createCell);
    sizeOf = std::move(getCellSize);
    keyOf = std::move(getPoolKey);
    // The table's functions reach the callbacks through this object, so the ones just stored take
    // effect without wiring it again. A second pass would also add a second listener to the scroll
    // view.
    if (table) return;
    table = node->GetOrAdd<TableView>();
    table->Init([this](Internal_TableView&) { return lengths.size(); },
                [this](Internal_TableView&, int index) { return lengths[index]; },
                [this](Internal_TableView& inner, int index) { return TakeCell(inner, index); },
                [this](Ref<TableViewCell> cell, int index) { refresh(cell->node->Get<UIElement>(), index); },
                [this](Internal_TableView&, int index) { return keyOf ? keyOf(index) : Text("default"); });
    scroll->moved.Add(this, [this](Vec2) { ShowArrows(); });
    ShowArrows();
}

// Only finds or makes the cell; filling it is left to the refresh function given to the table. A
// new element gets the TableViewCell that the table handles it by.
Ref<TableViewCell> UICircularScrollView::TakeCell(Internal_TableView& inner, int index) {
    Ref<TableViewCell> parked = inner.DequeueReusabelCell(index);
    return parked ? parked : create(index)->node->GetOrAdd<TableViewCell>();
}

void UICircularScrollView::ShowList(int num) {
    // Has to be compared before the lengths change, as afterwards the counts are always equal.
    bool isSameCount = num == lengths.size();
    // Emptying the list makes the loops below measure everything once. Otherwise going from 5 to 8
    // entries measures just 5, 6 and 7, the size of the list being the index of the next one.
    if (std::exchange(measuresAll, false)) lengths.clear();
    while (lengths.size() > num) lengths.pop_back();
    while (lengths.size() < num) lengths.push_back((sizeOf ? Along(sizeOf(lengths.size())) : 1) + spacing);
    table->ReloadData(isSameCount ? TableReloadType::Keep : TableReloadType::ScrollTo, 0, false);
    ShowArrows();
}

void UICircularScrollView::UpdateList() {
    for (int index = 0; index < lengths.size(); ++index) UpdateCell(index);
}

void UICircularScrollView::UpdateCell(int index) {
    if (Ref<UIElement> cell = GetCellView(index)) refresh(cell, index);
}

Ref<UIElement> UICircularScrollView::GetCellView(int index) const {
    Ref<TableViewCell> cell = table ? table->GetCell(index) : nullptr;
    return cell ? cell->node->Get<UIElement>() : nullptr;
}

// Lengths of 108, 58 and 108 put entry 2 at 166. An index equal to the count gives the whole
// length, which Range relies on.
float UICircularScrollView::StartOf(int index) const {
    float start = 0;
    for (int before = 0; before < index; ++before) start += lengths[before];
    return start;
}

void UICircularScrollView::ShowArrows() {
    constexpr float LeastRange = 10, NearEnd = 0.1f;
    // A vertical position is 1 at the top, so it is turned round: "come" runs from 0 at the start
    // to 1 at the end on both axes.
    float position = scroll->Position(ScrollAxis()), come = scroll->vertical ? 1 - position : position;
    if (Ref<Node> arrow = BindItem("FirstArrow")) arrow->SetActive(Range() >= LeastRange && come > NearEnd);
    if (Ref<Node> arrow = BindItem("EndArrow")) arrow->SetActive(Range() >= LeastRange && come < 1 - NearEnd);
}

// A long way is jumped, but for its last stretch.
void UICircularScrollView::ScrollToIndex(int index, e_Location location, bool anim, Function<void()> onComplete) {
    constexpr float Speed = 1600, LongestSeconds = 0.5f;
    float range = Range();
    if (index < 0 || index >= lengths.size() || range < 0) return;
    KillTweens(scroll);
    float share =
        location == e_Location::Middle ? 0.5f : location == e_Location::Bottom || location == e_Location::Right;
    // The share is 0, 0.5 or 1 of the room that the entry leaves free. An entry of 100 that starts
    // at 1000 in a view of 400 gives 1000 for Top, 850 for Middle and 700 for Bottom.
    float offset = StartOf(index) + (lengths[index] - Along(scroll->Viewport()->Size())) * share;
    float come = range > 0 ? Clamp01(offset / range) : 0, target = scroll->vertical ? 1 - come : come;
    // At most 800 units are animated: in a range of 4000 that is 0.2, and a view further away
    // first jumps to that distance. Without animation the reach is 0, so the view lands on the
    // target at once.
    float reach = anim && range > 0 ? Speed * LongestSeconds / range : 0;
    float from = Clamp(scroll->Position(ScrollAxis()), target - reach, target + reach);
    scroll->SetPosition(ScrollAxis(), from);
    if (!anim) {
        table->ReloadData(TableReloadType::Keep);
        // Runs before ScrollToIndex returns, unlike in the animated case.
        return onComplete();
    }
    ScrollTo(scroll, target, std::abs(target - from) * range / Speed).OnComplete(this, [onComplete] { onComplete(); });
}

}  // namespace second_game
