/*
 * Shows a list of any length with at most itemGenerate nodes, which move to other indexes as the
 * content scrolls. Setup sizes the content, makes the nodes and fills them; after that each scroll
 * goes from GetCurrentIndex through ShowFrom to the recycler, which calls Reload for the items to
 * fill. Direction gives the sign both for placing items and for reading the scroll, so the two
 * must stay in step.
 */
#include "game/ui/spare/reuse_scroll_view.h"

#include "game/core/debug_util.h"

namespace ui {

void ReuseScrollView::Fields(FieldList& f) {
    f("templateItem", templateItem);
    f("content", content);
    f("type", type, {"vertical", "horizontal"});
    f("verticalType", verticalType, {"topToBottom", "bottomToTop"});
    f("horizontalType", horizontalType, {"leftToRight", "rigthToLeft"});
    f("itemSize", itemSize);
    f("itemGenerate", itemGenerate);
    f("totalNumberItem", totalNumberItem);
}

void ReuseScrollView::Created() {
    scrollRect = node->Get<ScrollView>();
    scrollRect->moved.Add(this, &ReuseScrollView::OnScrollChange);
}

void ReuseScrollView::Setup(int numberItem, Ref<Node> itemTemplate) {
    templateItem = itemTemplate;
    totalNumberItem = std::max(numberItem, 0);
    Setup();
}

// Can be called again: nodes are added when the list has grown, but none are taken away. All are
// filled anew, since an entry may have changed under the same index.
void ReuseScrollView::Setup() {
    if (!templateItem) return DebugUtil::LogError("活动---no item template is linked");
    Vec2 size = content->Size();
    Along(size, ListAxis()) = std::trunc(itemSize * totalNumberItem);
    content->SetSize(size);
    while (items.Count() < std::min(itemGenerate, totalNumberItem)) items.Add(CreateItem());
    ShowFrom(GetCurrentIndex(), true);
}

// 1 where the list runs up or to the right, else -1.
float ReuseScrollView::Direction() const {
    if (type == ScrollType::Horizontal) return horizontalType == HorizontalType::LeftToRight ? 1 : -1;
    return verticalType == VerticalType::BottomToTop ? 1 : -1;
}

Ref<Node> ReuseScrollView::CreateItem() const {
    Ref<Node> item = templateItem->CopyInto(content);
    item->SetLocalScale(1);
    // Along the list, pivot and anchors go to the edge where it begins: 0 when it runs up or
    // right, 1 when it runs down or left. The other axis keeps the template's values.
    auto atStart = [&](Vec2 point) {
        Along(point, ListAxis()) = Direction() > 0 ? 0 : 1;
        return point;
    };
    item->SetPivot(atStart(item->Pivot()));
    item->SetAnchors(atStart(item->AnchorMin()), atStart(item->AnchorMax()));
    return item;
}

void ReuseScrollView::Reload(Ref<Node> obj, int indexReload) {
    obj->SetName(Format("item_{0}", indexReload));
    obj->SetLocalPosition(GetLocationAppear(obj->LocalPosition().XY(), std::max(indexReload, 0)));
    if (Ref<ReuseItemBase> item = obj->Get<ReuseItemBase>()) item->Reload(this, indexReload);
}

Vec3 ReuseScrollView::GetLocationAppear(Vec2 position, int location) const {
    // From top to bottom with an itemSize of 68, item 3 lies at -204.
    Along(position, ListAxis()) = Direction() * itemSize * location;
    return Vec3(position);
}

int ReuseScrollView::GetCurrentIndex() const {
    // Guards the division below, and the clamp, which needs at least one item.
    if (itemSize <= 0 || totalNumberItem < 1) return 0;
    // The content moves against the list's direction: from top to bottom, a position of 150 with
    // items of 68 gives index 2.
    float scrolled = -Direction() * Along(content->AnchoredPosition(), ListAxis());
    return Clamp(static_cast<int>(scrolled / itemSize), 0, totalNumberItem - 1);
}

bool ReuseScrollView::FixFastReload(int index) {
    // Leaves out the first and last of the window: index 20 with 10 nodes checks 21 to 28.
    CellRange inner = CellRange{index + 1, index + itemGenerate - 2}.Within(totalNumberItem);
    for (int i = inner.first; i <= inner.last; ++i) {
        if (items.Shows(i)) continue;
        ShowFrom(index, true);
        return true;
    }
    return false;
}

void ReuseScrollView::ShowFrom(int index, bool fillAll) {
    // Near the end the window is held back so that all nodes stay in use: of 100 items with 10
    // nodes, index 95 shows 90 to 99. With fewer items than nodes first is negative, and the range
    // has to be cut to the list.
    int first = std::min(index, totalNumberItem - itemGenerate);
    items.Show(CellRange{first, first + itemGenerate - 1}.Within(totalNumberItem), fillAll,
               [this](Ref<Node> item, int shown) { Reload(item, shown); });
}

void ReuseScrollView::OnScrollChange(Vec2) {
    // Scrolling before Setup has made any nodes is ignored.
    if (items.Count() > 0) ShowFrom(GetCurrentIndex(), false);
}

// An override has to call this, or Index and GetInfinityScrollView keep their old values.
void ReuseItemBase::Reload(Ref<ReuseScrollView> sv, int index) {
    fbId = "";
    scrollview = sv;
    Index = index;
}

}  // namespace ui
