// Beside a ScrollView, a grid of any length that has items only for the lines in sight and one more. Each item is named
// after the index that it shows:
//
//     list->onItemRender = [this](int index, Ref<Node> item) { ShowDish(item, dishes[index]); };
//     list->SetItem(card);
//     list->SetChildCount(dishes.size());
#pragma once

#include "engine/base/function.h"
#include "engine/ui/scroll_view.h"
#include "game/ui/spare/item_recycler.h"

namespace ui {

class LoopScrollList : public Component {
    COMPONENT(LoopScrollList)
public:
    enum class Arrangement { Horizontal, Vertical };  // the way in which lines follow each other
    enum class HorizontalAlign { Left, Middle, Right };
    enum class VerticalAlign { Top, Middle, Bottom };
    using OnItemRender = Function<void(int index, Ref<Node> item)>;

    OnItemRender onItemRender;
    Function<void(Ref<Node>)> OnItemCreate;  // once for each copy of the template

    // These count from the next ReBuild on.
    Arrangement arrangement = Arrangement::Vertical;
    HorizontalAlign horizontalAlign = HorizontalAlign::Left;
    VerticalAlign verticalAlign = VerticalAlign::Top;
    float rowSpace = 0, columuSpace = 0;
    float marginTop = 0, marginBottom = 0, marginLeft = 0, marginRight = 0;
    void SetArrangement(Arrangement arr) { arrangement = arr; }
    void SetHorizontal(HorizontalAlign h) { horizontalAlign = h; }
    void SetVerticle(VerticalAlign v) { verticalAlign = v; }

    void Init();
    // Begins anew at the top, with the content's children as its first items.
    void ReBuild();

    // Each of these three setters rebuilds. Less than one item to a line is refused.
    Ref<Node> Child() const { return item; }
    void SetItem(Ref<Node> child);
    int MaxPerLine() const { return maxPerLine; }
    void SetMaxPerLine(int max);
    Vec2 ViewPort() const { return viewPort; }
    void SetViewPort(Vec2 port);

    // For when the owner's data has changed: all items in sight are filled again.
    int ChildCount() const { return childCount; }
    void SetChildCount(int value);
    void AddChild(int index);
    void RemoveChild(int index);
    void RefreshViewItem() { UpdateRectItem(scrollLineIndex, true); }

    void BackTop();
    void BackBottom();
    bool HScrollingNeeded() const;
    bool VScrollingNeeded() const;

    void Fields(FieldList& f) override;
    void Created() override { Init(); }
    void FirstFrame() override { SetItem(item); }

private:
    bool IsVertical() const { return arrangement == Arrangement::Vertical; }
    Axis LineAxis() const { return IsVertical() ? Axis::Vertical : Axis::Horizontal; }
    Vec2 Pitch() const { return itemSize + Vec2{columuSpace, rowSpace}; }
    Vec2 GridSize(int lines) const;
    Vec2 FirstPlace() const;
    Vec2 Overflow() const { return content->Size() - viewPort; }
    Vec2 Scrolled() const;
    void SetScrolled(Vec2 distance);
    int GetCurLineIndex() const;
    Ref<Node> CreateItem(int index);
    void SizeContent();
    void UpdateRectItem(int line, bool forceRender);
    void Render(Ref<Node> shown, int index);
    void OnValueChanged(Vec2);

    Ref<ScrollView> scrollRect;
    Ref<Node> content, item;
    Vec2 viewPort, itemSize;
    Vec2 start;  // of the first item, to the right and downwards from the content's corner
    ItemRecycler items;
    int childCount = 0, maxPerLine = 1;
    int keptLines = 0, scrollLineIndex = 0;
};

}  // namespace ui
