// A scroll view with a grid of equal items, of which it makes only those that fit and three lines more.
//
//     grid->Initialize();
//     grid->Refresh(heads.size(), [=](Ref<Node> item, std::optional<int> index) { … });
#pragma once

#include "game/second_game/spare/kit_widgets.h"
#include "game/ui/spare/item_recycler.h"

namespace second_game {

class ListView : public NestedScrollRect {
    COMPONENT(ListView)
public:
    // Without an index the item is to look empty.
    using Fill = Function<void(Ref<Node> item, std::optional<int> index)>;

    Ref<Node> itemTemplate;
    Vec2 spacing;
    Vec4 padding;                 // left, right, top, bottom
    bool autoAlignCenter = true;  // across the direction of scrolling
    bool autoFillByEmpty = true;  // up to the end of the last line, and of the view
    // The index of the first item, before and after; at every move.
    Callbacks<int, int> OnListChanged;

    // Once, before the first Refresh; and again after Release.
    void Initialize(const Function<void(Ref<Node>)>& onCreate = {});
    // Both go back to the start.
    void Refresh(int count, Fill fill);
    void Refresh();
    void Release();

    int CurrentItemsCount() const { return count; }
    // Its line becomes the first, as far as the list reaches.
    void GoToIndex(int idx);
    int GetLineIndex(int itemIndex) const { return std::max(itemIndex, 0) / perLine; }
    int GetMinDisplayingIndex() const { return startIndex; }
    int GetMaxDisplayingIndex() const { return startIndex + linesInView * perLine - 1; }
    bool IsTargetIndexDisplaying(int index) const { return index > startIndex && index <= GetMaxDisplayingIndex(); }

    void Fields(FieldList& f) override;

private:
    // Sizes are worked with as (across, along).
    Vec2 Turned(Vec2 size) const { return horizontal ? Vec2{size.y, size.x} : size; }
    Vec2 Pitch() const { return Turned(itemTemplate->Size() + spacing); }
    Vec2 Lead() const { return Turned({padding.x, padding.z}); }
    int Lines() const;
    void ShowItems(bool fillAll);
    void OnScroll(Vec2);

    ItemRecycler items;
    List<Ref<Node>> made;
    Fill fillItem;
    int count = 0, perLine = 1, linesInView = 1, startIndex = 0;
};

}  // namespace second_game
