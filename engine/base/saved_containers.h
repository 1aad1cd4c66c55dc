// Lists and maps of the player's save. Every call that changes one is reported (saved.h); what it removes or puts in
// another order is logged as well, since it is the player's.
//
//     SavedMap<int, int> Parts;
//     SavedMap<Text, Text> Extensions{{.writeNow = true, .uploadNow = true}};
//     SavedList<StorageTask> Tasks;
//
// Numbers and texts are changed by Set. Records are changed where they are and report it themselves; a reference to one
// holds until it is removed. None is copied: add an empty one, and fill the reference that Add answers. Assigning a
// whole list or map removes all that it held, and leaves its urgency as it is.
#pragma once

#include <algorithm>

#include "engine/base/boxed.h"
#include "engine/base/list.h"
#include "engine/base/map.h"
#include "engine/base/saved.h"

namespace engine {

void WarnOfSavedDeletion();
void WarnOfSavedOrder();
[[noreturn]] void RaiseKeyIsThere();

inline void ReportAssignment(SaveUrgency urgency) {
    ReportChange({urgency.writeNow || urgency.writeNowWhenAssigned, urgency.uploadNow});
}

template <class T>
inline constexpr bool ChangesInPlace = std::is_class_v<T> && !std::is_same_v<T, Text>;

template <class T>
class SavedList {
    static constexpr bool isBoxed = ChangesInPlace<T>;
    using Element = std::conditional_t<isBoxed, Boxed<T>, T>;
    using Reference = std::conditional_t<isBoxed, T&, const T&>;

public:
    using Stored = List<Element>;
    static constexpr bool writesNow = false;

    class iterator {
    public:
        using value_type = T;
        using difference_type = std::ptrdiff_t;
        using reference = Reference;
        using pointer = std::remove_reference_t<Reference>*;
        using iterator_category = std::forward_iterator_tag;
        iterator(const Element* place = nullptr) : place(place) {}
        Reference operator*() const { return Open(*place); }
        pointer operator->() const { return &Open(*place); }
        iterator& operator++() { return ++place, *this; }
        iterator operator++(int) { return place++; }
        bool operator==(const iterator& other) const = default;

    private:
        const Element* place;
    };
    using const_iterator = iterator;
    using value_type = T;

    SavedList(SaveUrgency urgency = {}) : urgency(urgency) { items.MakePresent(); }
    SavedList(const SavedList&) = delete;
    SavedList(SavedList&& other) noexcept : SavedList(other.urgency) { items.swap(other.items); }
    SavedList& operator=(SavedList other) {
        if (!empty()) WarnOfSavedDeletion();
        items.swap(other.items);
        ReportAssignment(urgency);
        return *this;
    }

    iterator begin() const { return items.begin(); }
    iterator end() const { return items.end(); }
    int size() const { return items.size(); }
    bool empty() const { return items.empty(); }
    Reference operator[](int64_t index) const { return Open(items[index]); }
    // Records are found by being the same one, not by what they hold.
    int IndexOf(const T& value) const {
        for (int i = 0; i < size(); ++i)
            if (IsSame(items[i], value)) return i;
        return -1;
    }
    bool Contains(const T& value) const { return IndexOf(value) >= 0; }
    // A plain list of what the converter makes of each element.
    template <class Converter>
    auto ConvertAll(Converter convert) const {
        List<std::decay_t<std::invoke_result_t<Converter&, const T&>>> converted;
        for (const T& value : *this) converted.push_back(convert(value));
        return converted;
    }
    SaveUrgency& Urgency() { return urgency; }

    Reference Add(T value = {}) { return Insert(size(), std::move(value)); }
    Reference Insert(int index, T value) {
        items.insert(items.begin() + index, std::move(value));
        ReportChange(urgency);
        return Open(items[index]);
    }
    void AddRange(const List<T>& values) { InsertRange(size(), values); }
    void InsertRange(int index, const List<T>& values) {
        items.insert(items.begin() + index, values.begin(), values.end());
        ReportChange(urgency);
    }
    void Set(int index, T value) {
        if (IsSame(items[index], value)) return;
        items[index] = std::move(value);
        ReportChange(urgency);
    }

    // Reported even if there was no such element.
    bool Remove(const T& value) {
        int index = IndexOf(value);
        WarnOfSavedDeletion();
        ReportChange(urgency);
        if (index >= 0) items.RemoveAt(index);
        return index >= 0;
    }
    template <class Condition>
    int RemoveIf(Condition condition) {
        WarnOfSavedDeletion();
        ReportChange(urgency);
        return items.RemoveIf([&](const Element& element) { return condition(std::as_const(Open(element))); });
    }
    void RemoveAt(int index) { RemoveRange(index, 1); }
    void RemoveRange(int index, int count) {
        WarnOfSavedDeletion();
        items.erase(items.begin() + index, items.begin() + index + count);
        ReportChange(urgency);
    }
    void Clear() { RemoveRange(0, size()); }

    void Reverse() {
        WarnOfSavedOrder();
        std::reverse(items.begin(), items.end());
        ReportChange(urgency);
    }
    // isBefore(a, b) tells whether a belongs in front of b.
    template <class Order>
    void Sort(Order isBefore) {
        WarnOfSavedOrder();
        std::stable_sort(items.begin(), items.end(),
                         [&](const Element& a, const Element& b) { return isBefore(Open(a), Open(b)); });
        ReportChange(urgency);
    }

private:
    static Reference Open(const Element& element) {
        if constexpr (isBoxed)
            return *const_cast<Element&>(element);
        else
            return element;
    }
    static bool IsSame(const Element& element, const T& value) {
        if constexpr (isBoxed)
            return &*element == &value;
        else
            return IsSameSaved(element, value);
    }
    List<Element> items;
    SaveUrgency urgency;  // right behind, where ClearSaved finds it
};

template <class K, class V>
class SavedMap {
    using Value = std::conditional_t<ChangesInPlace<V>, V, const V>;
    using Key = typename MapKey<K>::View;

public:
    using Stored = Map<K, V>;
    static constexpr bool writesNow = false;
    using Entry = std::conditional_t<ChangesInPlace<V>, typename Stored::Entry, const typename Stored::Entry>;
    using iterator = std::conditional_t<ChangesInPlace<V>, typename Stored::iterator, typename Stored::const_iterator>;
    using const_iterator = iterator;
    using value_type = Entry;

    SavedMap(SaveUrgency urgency = {}) : urgency(urgency) { entries.MakePresent(); }
    SavedMap(const SavedMap&) = delete;
    SavedMap(SavedMap&& other) noexcept : SavedMap(other.urgency) { entries.swap(other.entries); }
    SavedMap& operator=(SavedMap other) {
        if (!empty()) WarnOfSavedDeletion();
        entries.swap(other.entries);
        ReportAssignment(urgency);
        return *this;
    }

    iterator begin() const {
        return const_cast<std::conditional_t<ChangesInPlace<V>, Stored, const Stored>&>(entries).begin();
    }
    iterator end() const { return {}; }
    int size() const { return entries.size(); }
    bool empty() const { return entries.empty(); }
    bool contains(Key key) const { return entries.contains(key); }
    Value* Find(Key key) const { return const_cast<Stored&>(entries).Find(key); }  // or null
    V Get(Key key, V fallback = V()) const { return entries.Get(key, std::move(fallback)); }
    List<K> Keys() const { return entries.Keys(); }
    SaveUrgency& Urgency() { return urgency; }
    // The value of a key that must be there: raises an error if it is not.
    Value& operator[](Key key) const { return const_cast<Stored&>(entries).at(key); }

    // Add a new key; raises an error if it is there.
    Value& Add(Key key, V value = V()) {
        if (!entries.Add(key, std::move(value))) RaiseKeyIsThere();
        ReportChange(urgency);
        return *Find(key);
    }
    // The value of a key, added if it is new.
    Value& GetOrAdd(Key key) {
        Value* value = Find(key);
        return value ? *value : Add(key);
    }
    void Set(Key key, V value) {
        V* present = entries.Find(key);
        if constexpr (!ChangesInPlace<V>)
            if (present && IsSameSaved(*present, value)) return;
        if (present)
            std::destroy_at(present), new (present) V(std::move(value));  // an assignment would report on its own
        else
            entries.Add(key, std::move(value));
        ReportChange(urgency);
    }

    // Reported even if there was no such key.
    bool Remove(Key key) {
        WarnOfSavedDeletion();
        ReportChange(urgency);
        return entries.erase(key);
    }
    void Clear() {
        WarnOfSavedDeletion();
        entries.clear();
        ReportChange(urgency);
    }

private:
    Map<K, V> entries;
    SaveUrgency urgency;  // right behind, where ClearSaved finds it
};

}  // namespace engine
