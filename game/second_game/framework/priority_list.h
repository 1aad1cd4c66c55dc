// Items by ascending priority; those of equal priority in the order in which they came.
#pragma once

#include "engine/base/list.h"
#include "game/rooms.h"

namespace second_game {

template <class TItem>
struct PriorityNode {
    TItem Item;
    int Priority;
};

template <class TItem>
class PriorityList {
public:
    using Entry = PriorityNode<TItem>;

    int Count() const { return entries.size(); }
    const Entry& operator[](int index) const { return entries[index]; }
    const Entry* begin() const { return entries.begin(); }
    const Entry* end() const { return entries.end(); }

    void Enqueue(TItem item, int priority) {
        const Entry* place = end();
        while (place != begin() && place[-1].Priority > priority) --place;
        entries.insert(place, Entry{std::move(item), priority});
    }
    // These two answer the empty item when there is none.
    TItem Peek() const { return entries.empty() ? TItem() : entries.front().Item; }
    TItem Dequeue() {
        TItem first = Peek();
        if (!entries.empty()) entries.RemoveAt(0);
        return first;
    }

    int IndexOf(const TItem& item) const {
        return FirstWhere([&](const Entry& e) { return e.Item == item; });
    }
    bool Contains(const TItem& item) const { return IndexOf(item) >= 0; }
    // Changes no place, so it may be called while the list is walked.
    void ResetItem(TItem oldItem, const TItem& newItem) {
        for (Entry& entry : entries)
            if (entry.Item == oldItem) entry.Item = newItem;
    }

    // All answer whether something was removed.
    bool Remove(const TItem& item) { return RemoveAt(IndexOf(item)); }
    bool Remove(const TItem& item, int priority) {
        return RemoveAt(FirstWhere([&](const Entry& e) { return e.Item == item && e.Priority == priority; }));
    }
    bool RemoveAll(const std::predicate<const Entry&> auto& test) { return entries.RemoveIf(test) > 0; }
    bool RemoveAll(const TItem& item) {
        return RemoveAll([&](const Entry& e) { return e.Item == item; });
    }
    bool RemoveAll(const TItem& item, int priority) {
        return RemoveAll([&](const Entry& e) { return e.Item == item && e.Priority == priority; });
    }
    void Clear() { entries.clear(); }

private:
    int FirstWhere(const auto& test) const {
        for (int i = 0; i < Count(); ++i)
            if (test(entries[i])) return i;
        return -1;
    }
    bool RemoveAt(int index) {
        if (index >= 0) entries.RemoveAt(index);
        return index >= 0;
    }

    List<Entry> entries;
};

}  // namespace second_game
