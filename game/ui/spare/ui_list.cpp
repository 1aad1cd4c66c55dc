/*
 * Shows many records with few items by moving the items between slots that stay in place. The
 * constructor measures the layout and makes a slot template from the hidden item template.
 * BuildAllSlots then provides a slot for each record, and Update attaches items near the view and
 * recycles those far from it. The list owns the items, while slots and the free list only point to
 * them. New records have no items until the next Update.
 */
#include "game/ui/spare/ui_list.h"

#include "engine/base/error.h"
#include "game/core/debug_util.h"
#include "game/core/scene/scene_object_factory.h"
#include "game/framework/spare/rect_transform_extension.h"

namespace ui {

void UIListItemBase::Init(Ref<Node> node, Ref<Object> listContext) {
    go = std::make_unique<UISceneObjectWrapper>(node);
    go->SetActive(true);
    context = listContext;
    InitUI(*go);
}

void UIListItemBase::Release() {
    // The node must be destroyed before go is reset, because GetSceneObject reaches it through go.
    Dispose();
    SceneObjectFactory::Destroy(GetSceneObject());
    go.reset();
}

void UIListSlot::AddItem(UIListItemBase& added) {
    if (item) return DebugUtil::LogError("{0}.AddContent, already has a content", "UIListSlot");
    item = &added;
    item->SetParent(node);
    RectTransformExtension::SetFullRect(item->GetSceneObject());
    item->SetActive(true);
}

UIListItemBase* UIListSlot::RemoveItem() {
    if (item) {
        item->SetActive(false);
        item->SetParent(nullptr);
    }
    return std::exchange(item, nullptr);
}

// --- setting up ------------------------------------------------------------------------------------------------------

UIListBase::UIListBase(Ref<Node> scrollView, TextView itemUnderScrollView, UIListLayout layout, Ref<Object> context)
    : UISceneObjectWrapper(scrollView),
      context(context),
      scrollRect(GetItem<ScrollView>()),
      itemTemplate(GetItem(itemUnderScrollView)),
      axis(layout == UIListLayout::Horizontal ? Axis::Horizontal : Axis::Vertical) {
    Guarded("setting up a list", [&] {
        content = itemTemplate->Parent();
        itemTemplate->SetActive(false);
        ReadLayout(layout);
        BuildSlotTemplate();
    });
}

void UIListBase::ReadLayout(UIListLayout layout) {
    if (layout != UIListLayout::Grid) {
        Ref<LinearLayout> line = content->Get<LinearLayout>();
        cellSize = Along(itemTemplate->Size(), axis);
        spacing = line->spacing;
        padding = axis == Axis::Horizontal ? line->paddingLeft : line->paddingTop;
        return;
    }
    Ref<GridLayout> grid = content->Get<GridLayout>();
    cellSize = grid->cellSize->y;
    spacing = grid->spacing->y;
    padding = grid->paddingTop;
    if (grid->columns == 0) {
        // One spacing is added because n columns have n - 1 gaps. With a width of 320, paddings
        // and spacing of 10 and cells 90 wide, room is 310, and 310 / 100 gives 3 columns.
        float room = content->Parent()->Width() - grid->paddingLeft - grid->paddingRight + grid->spacing->x;
        grid->columns = std::max(static_cast<int>(room / (grid->spacing->x + grid->cellSize->x)), 1);
    }
    groupCount = grid->columns;
}

// The slot takes the item's place in the layout.
void UIListBase::BuildSlotTemplate() {
    slotTemplate = Node::Create("Slot", content);
    slotTemplate->SetActive(false);
    slotTemplate->SetLayer(itemTemplate->Layer());
    RectTransformExtension::CopyPositionFrom(slotTemplate, itemTemplate);
    // The size wishes move to the slot, which the layout now arranges, and items copied from the
    // template later no longer carry them.
    Ref<LayoutElement> from = itemTemplate->Get<LayoutElement>();
    if (!from) return;
    LayoutElement& to = *slotTemplate->Add<LayoutElement>();
    to.minimumWidth = *from->minimumWidth;
    to.minimumHeight = *from->minimumHeight;
    to.preferredWidth = *from->preferredWidth;
    to.preferredHeight = *from->preferredHeight;
    to.flexibleWidth = *from->flexibleWidth;
    to.flexibleHeight = *from->flexibleHeight;
    to.ignored = *from->ignored;
    from->DestroyNow();
}

void UIListBase::BuildAllSlots(int records) {
    // After DestroyAll there is no slot template, so the count stays 0. With fewer records than
    // before, the surplus slots are hidden and kept for later.
    count = slotTemplate ? records : 0;
    while (slots.size() < count) slots.push_back(std::make_unique<UIListSlot>(slotTemplate->Copy()));
    for (int index = 0; index < slots.size(); ++index) {
        // Even an item whose index remains is taken out, so that Update binds it to the new
        // record.
        Recycle(*slots[index]);
        slots[index]->SetActive(index < count);
    }
}

void UIListBase::DestroyAll() {
    SceneObjectFactory::Destroy(std::exchange(slotTemplate, nullptr));
    for (const auto& slot : slots) {
        // Items leave before their slot's node is destroyed under them. Release then calls
        // OnDispose on them once more, so it must bear being repeated.
        Recycle(*slot);
        SceneObjectFactory::Destroy(slot->SceneObject());
    }
    for (const auto& item : items) item->Release();
    slots.clear();
    freeItems.clear();
    items.clear();
    count = 0;
}

// --- the items -------------------------------------------------------------------------------------------------------

float UIListBase::Scrolled() const {
    Vec2 place = content->AnchoredPosition();
    // Content moves towards negative x as a horizontal list scrolls on, so the sign is turned.
    return axis == Axis::Horizontal ? -place.x : place.y;
}

// Each end is worked out as the first index of its row. With cells of 90, spacing 10, padding 20,
// three to a row, a scroll of 250 and a view of 300, the rows are floor(230 / 100) = 2 and
// floor(530 / 100) = 5, so 6 and 15 before growing. The ends can lie outside the records, and
// Update clips them.
CellRange UIListBase::ShowRange() const {
    float pitch = std::max(cellSize + spacing, 1.0f);
    auto firstAt = [&](float distance) {
        return groupCount * static_cast<int>(std::floor((distance - padding) / pitch));
    };
    return CellRange{firstAt(Scrolled()), firstAt(Scrolled() + Along(content->Parent()->Size(), axis))}.Grown(
        groupCount);
}

// Items come a row before they are seen, and go two rows after.
void UIListBase::Update() {
    if (count < 1 || !content) return;
    CellRange shown = ShowRange(), kept = shown.Grown(groupCount);
    // Far items are given back first, so that the loop below can reuse them instead of making new
    // ones.
    for (int index = 0; index < count; ++index)
        if (!kept.Contains(index)) Recycle(*slots[index]);

    float viewLength = std::max(Along(node->Size(), axis), 1.0f);
    for (int index = std::max(kept.first, 0); index <= kept.last && index < count; ++index) {
        if (shown.Contains(index) && !ItemAt(index)) Attach(index);
        UIListItemBase* item = ItemAt(index);
        if (!item) continue;
        float away = Along(slots[index]->LocalPosition().XY() + content->AnchoredPosition(), axis);
        item->DistancePercentFromViewCenter(1 - std::abs(away) / viewLength / 2);
    }
}

UIListItemBase* UIListBase::ItemAt(int index) const {
    return index >= 0 && index < slots.size() ? slots[index]->GetItem() : nullptr;
}

void UIListBase::Attach(int index) {
    if (freeItems.empty()) {
        // The borrowed pointer stays good when items grows, because the item itself does not move.
        freeItems.push_back(items.emplace_back(MakeItem()).get());
        freeItems.back()->Init(itemTemplate->Copy(), context);
    }
    UIListItemBase& item = *freeItems.back();
    freeItems.pop_back();
    slots[index]->AddItem(item);
    // Index and selection are set before the data, so OnBindData can rely on both.
    item.SetIndex(index);
    item.SetSelected(index == currentSelect);
    Bind(item, index);
}

void UIListBase::Recycle(UIListSlot& slot) {
    if (!slot.HasItem()) return;
    slot.GetItem()->Dispose();
    freeItems.push_back(slot.RemoveItem());
    freeItems.back()->SetParent(SceneObjectFactory::GetDefaultRoot());
}

void UIListBase::ApplyData() {
    for (int index = 0; index < count; ++index)
        if (UIListItemBase* item = ItemAt(index)) Bind(*item, index);
}

void UIListBase::ScrollTo(int index) {
    // Index 7 with three to a row, cells of 90, spacing 10 and padding 20 is in row 2, at 220.
    float distance = padding + (cellSize + spacing) * static_cast<float>(index / groupCount);
    Vec2 place = content->AnchoredPosition();
    Along(place, axis) = axis == Axis::Horizontal ? -distance : distance;
    content->SetAnchoredPosition(place);
}

void UIListBase::Select(int index) {
    // The old item is told first, so selecting the same index again leaves it selected. An index
    // without an item is remembered, and Attach marks the item when it comes.
    if (UIListItemBase* before = ItemAt(currentSelect)) before->SetSelected(false);
    currentSelect = index;
    if (UIListItemBase* now = ItemAt(index)) now->SetSelected(true);
}

}  // namespace ui
