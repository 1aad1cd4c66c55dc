// Beside a ScrollView, shows a long list of equal items with a fixed number of nodes, named "item_" and their index.
#pragma once

#include <climits>

#include "engine/ui/scroll_view.h"
#include "game/ui/spare/item_recycler.h"

namespace ui {

enum class ScrollType { Vertical, Horizontal };
enum class VerticalType { TopToBottom, BottomToTop };
enum class HorizontalType { LeftToRight, RigthToLeft };

class ReuseScrollView : public Component {
    COMPONENT(ReuseScrollView)
public:
    Ref<Node> templateItem, content;
    Ref<ScrollView> scrollRect;
    ScrollType type = ScrollType::Vertical;
    VerticalType verticalType = VerticalType::TopToBottom;
    HorizontalType horizontalType = HorizontalType::LeftToRight;
    float itemSize = 68;
    int itemGenerate = 10;  // nodes
    int totalNumberItem = 100;

    // Sizes the content and fills the items anew.
    void Setup(int numberItem, Ref<Node> itemTemplate);
    void Setup();
    // Names and places an item, and tells its ReuseItemBase.
    virtual void Reload(Ref<Node> obj, int indexReload);
    // Fills all items anew, and answers true, if there is a gap among those that follow this index.
    bool FixFastReload(int index);
    void InternalReload() { FixFastReload(GetCurrentIndex()); }

    // The item at the start of the view.
    int GetCurrentIndex() const;
    Vec3 GetLocationAppear(Vec2 position, int location) const;
    float GetContentSize() const { return content->Height(); }

    void Fields(FieldList& f) override;
    void Created() override;

private:
    Axis ListAxis() const { return type == ScrollType::Horizontal ? Axis::Horizontal : Axis::Vertical; }
    float Direction() const;
    Ref<Node> CreateItem() const;
    void ShowFrom(int index, bool fillAll);
    void OnScrollChange(Vec2);

    ItemRecycler items;
};

// On each item; a derived one shows the entry.
class ReuseItemBase : public Component {
    COMPONENT(ReuseItemBase)
public:
    Text fbId;
    int Index = INT_MIN;

    Ref<ReuseScrollView> GetInfinityScrollView() const { return scrollview; }
    virtual void Reload(Ref<ReuseScrollView> sv, int index);
    virtual void SelfReload() {}

private:
    Ref<ReuseScrollView> scrollview;
};

// Each resizes around the pivot.
class RectTransformExtensions {
public:
    static float GetHeight(Ref<Node> rect) { return rect->Height(); }
    static void SetSizeDelta(Ref<Node> rect, Vec2 size) { rect->SetSize(size); }
    static void SetWidth(Ref<Node> rect, float width) { rect->SetWidth(width); }
    static void SetHeight(Ref<Node> rect, float height) { rect->SetHeight(height); }
};

}  // namespace ui
