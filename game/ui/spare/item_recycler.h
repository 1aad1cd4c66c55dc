// A few alike nodes that take turns in showing the entries of a long list.
#pragma once

#include "engine/base/list.h"
#include "engine/scene/node.h"
#include "game/ui/lists/cell_range.h"

namespace ui {

class ItemRecycler {
public:
    int Count() const { return items.size(); }
    void Add(Ref<Node> node) { items.push_back({node}); }
    void Clear() { items.clear(); }
    bool Shows(int index) const { return Find(index) >= 0; }

    // Items outside the range go to the indices that lack one, and are filled: `fill(node, index)`. The rest hide.
    template <class Fill>
    void Show(CellRange range, bool fillAll, Fill fill) {
        for (Item& item : items)
            if (!range.Contains(item.index)) item.index = Free;
        for (int index = range.first; index <= range.last; ++index) {
            int kept = Find(index), taken = kept >= 0 ? kept : Find(Free);
            if (taken < 0) continue;
            items[taken].index = index;
            items[taken].node->SetActive(true);
            if (kept < 0 || fillAll) fill(items[taken].node, index);
        }
        for (Item& item : items)
            if (item.index == Free) item.node->SetActive(false);
    }

private:
    static constexpr int Free = -1;
    struct Item {
        Ref<Node> node;
        int index = Free;
    };
    int Find(int index) const {
        for (int i = 0; i < items.size(); ++i)
            if (items[i].index == index) return i;
        return -1;
    }
    List<Item> items;
};

}  // namespace ui
