// A map that is walked in the order in which its keys were added: setting a present key keeps its place, removing and
// adding it again puts it last. One that was never set is none, which reads as empty.
#pragma once

#include <cstddef>
#include <cstdint>
#include <iterator>
#include <new>
#include <type_traits>
#include <utility>

#include "engine/base/list.h"
#include "engine/base/text.h"

namespace engine {

// What maps of all types share: nodes that never move, linked in order and found by their key's hash.
struct MapNode {
    MapNode* next;
    MapNode* previous;
    MapNode* chain;  // the next one of the same bucket
    uint64_t hash;
};

class MapStore {
    friend struct ValueAccess;  // which knows the elements only at run time

public:
    int size() const;
    bool empty() const { return size() == 0; }
    bool IsNone() const { return !core; }
    // Empty, if it was none.
    void MakePresent() {
        if (!core) core = &emptyCore;
    }

protected:
    struct Core;
    using Same = bool (*)(const MapNode*, const void* key);  // none where equal hashes are equal keys
    using Destroyer = void (*)(MapNode*);                    // none where there is nothing to do

    MapNode* First() const;
    MapNode* Last() const;
    MapNode* Look(uint64_t hash, Same same, const void* key) const;
    void MakeRoom(int more);        // and the map present
    MapNode* NewNode(size_t size);  // to be filled, then linked
    void Link(MapNode* node, uint64_t hash);
    void Unlink(MapNode* node);  // after which its place may be used again
    void FreeAll(Destroyer destroy);
    [[noreturn]] static void RaiseEmpty();
    [[noreturn]] static void RaiseMissing(int64_t key);
    [[noreturn]] static void RaiseMissing(TextView key);

    static Core emptyCore;  // of all maps that are empty but not none
    Core* core = nullptr;
};

// How a key is looked up: whole numbers and enumerations by value, texts without making one, others by std::hash and
// ==.
template <class K>
struct MapKey {
    static constexpr bool isNumber = std::is_integral_v<K> || std::is_enum_v<K> || std::is_pointer_v<K>;
    using View = const K&;
    static uint64_t Hash(const K& key) {
        if constexpr (std::is_pointer_v<K>)
            return reinterpret_cast<uintptr_t>(key);
        else if constexpr (isNumber)
            return static_cast<uint64_t>(key);
        else
            return std::hash<K>()(key);
    }
};
template <>
struct MapKey<Text> {
    static constexpr bool isNumber = false;
    using View = const TextView&;
    static uint64_t Hash(TextView key) { return std::hash<TextView>()(key); }
};

// References to values hold until their key is removed, however the map grows. The entry at hand may be erased while
// the map is walked.
template <class K, class V>
class Map : public MapStore {
    using Key = typename MapKey<K>::View;

public:
    struct Entry {
        const K key;
        V value;
    };

private:
    struct Node : MapNode {
        Entry entry;
    };
    template <class E>
    class Walker {
    public:
        using value_type = Entry;
        using difference_type = std::ptrdiff_t;
        using reference = E&;
        using pointer = E*;
        using iterator_category = std::forward_iterator_tag;

        Walker(MapNode* node = nullptr) : node(node) {}
        E& operator*() const { return static_cast<Node*>(node)->entry; }
        E* operator->() const { return &**this; }
        Walker& operator++() {
            node = node->next;
            return *this;
        }
        Walker operator++(int) { return std::exchange(*this, Walker(node->next)); }
        bool operator==(const Walker& other) const { return node == other.node; }

    private:
        MapNode* node;
    };

public:
    using key_type = K;
    using mapped_type = V;
    using value_type = Entry;
    using iterator = Walker<Entry>;
    using const_iterator = Walker<const Entry>;

    Map() = default;
    Map(std::initializer_list<Entry> entries) {
        clear();
        for (const Entry& entry : entries) (*this)[entry.key] = entry.value;
    }
    Map(const Map& other) {
        if (!other.IsNone()) MakePresent();
        for (const Entry& entry : other) Append(entry.key, entry.value);
    }
    Map(Map&& other) noexcept { swap(other); }
    Map& operator=(Map other) noexcept {
        swap(other);
        return *this;
    }
    ~Map() { FreeAll(Destroy()); }

    // In the order of insertion: for (auto& [key, value] : map).
    iterator begin() { return First(); }
    iterator end() { return {}; }
    const_iterator begin() const { return First(); }
    const_iterator end() const { return {}; }
    Entry& front() { return FrontOrBack(First()); }
    const Entry& front() const { return FrontOrBack(First()); }
    Entry& back() { return FrontOrBack(Last()); }
    const Entry& back() const { return FrontOrBack(Last()); }

    // The value of a key, or null.
    V* Find(Key key) { return ValueOf(Look(key)); }
    const V* Find(Key key) const { return ValueOf(Look(key)); }
    bool contains(Key key) const { return Look(key); }
    // The value of a key, or the fallback.
    V Get(Key key, V fallback = V()) const {
        const V* value = Find(key);
        return value ? *value : fallback;
    }
    // The value of a key that must be there: raises an error if it is not.
    V& at(Key key) {
        MapNode* node = Look(key);
        return node ? *ValueOf(node) : Missing(key);
    }
    const V& at(Key key) const { return const_cast<Map*>(this)->at(key); }
    // The value of a key, added at the end if it is new.
    V& operator[](Key key) {
        MapNode* node = Look(key);
        return node ? *ValueOf(node) : Append(key);
    }
    // Add a new key; false, and nothing changes, if it is there already.
    bool Add(Key key, V value) {
        if (Look(key)) return false;
        Append(key, std::move(value));
        return true;
    }

    bool erase(Key key) {
        MapNode* node = Look(key);
        if (node) Remove(node);
        return node;
    }
    // Remove every entry that the condition holds for; how many that were.
    template <class Condition>
    int RemoveIf(Condition condition) {
        int before = size();
        for (MapNode* node = First(); node; node = node->next)
            if (condition(std::as_const(static_cast<Node*>(node)->entry))) Remove(node);
        return before - size();
    }
    // Empty afterwards, but not none: for that, assign {}.
    void clear() {
        FreeAll(Destroy());
        MakePresent();
    }
    void swap(Map& other) noexcept { std::swap(core, other.core); }

    List<K> Keys() const {
        List<K> keys;
        keys.reserve(size());
        for (const Entry& entry : *this) keys.push_back(entry.key);
        return keys;
    }

    // Equal when both have the same entries, in whatever order.
    friend bool operator==(const Map& a, const Map& b) {
        if (a.size() != b.size()) return false;
        for (const Entry& entry : a) {
            const V* value = b.Find(entry.key);
            if (!value || !(*value == entry.value)) return false;
        }
        return true;
    }

private:
    static Entry& FrontOrBack(MapNode* node) {
        if (!node) RaiseEmpty();
        return static_cast<Node*>(node)->entry;
    }
    [[noreturn]] static V& Missing(Key key) {
        if constexpr (MapKey<K>::isNumber)
            RaiseMissing(static_cast<int64_t>(MapKey<K>::Hash(key)));
        else if constexpr (std::is_same_v<K, Text>)
            RaiseMissing(key);
        else
            RaiseMissing("of this kind");
    }
    static V* ValueOf(MapNode* node) { return node ? &static_cast<Node*>(node)->entry.value : nullptr; }
    MapNode* Look(Key key) const {
        uint64_t hash = MapKey<K>::Hash(key);
        if constexpr (MapKey<K>::isNumber)
            return MapStore::Look(hash, nullptr, nullptr);
        else
            return MapStore::Look(hash, IsSame, &key);
    }
    static bool IsSame(const MapNode* node, const void* key) {
        return static_cast<const Node*>(node)->entry.key == *static_cast<std::remove_reference_t<Key>*>(key);
    }
    template <class... Args>
    V& Append(Key key, Args&&... value) {
        static_assert(alignof(Node) <= alignof(std::max_align_t));
        Node* node = static_cast<Node*>(NewNode(sizeof(Node)));
        new (&node->entry) Entry{K(key), V(std::forward<Args>(value)...)};
        Link(node, MapKey<K>::Hash(key));
        return node->entry.value;
    }
    void Remove(MapNode* node) {
        Unlink(node);
        static_cast<Node*>(node)->entry.~Entry();
    }
    static void DestroyEntry(MapNode* node) { static_cast<Node*>(node)->entry.~Entry(); }
    static constexpr Destroyer Destroy() {
        if constexpr (__is_trivially_destructible(Entry))
            return nullptr;
        else
            return DestroyEntry;
    }
};

template <class K, class V>
inline constexpr bool MovesAsBytes<Map<K, V>> = true;

}  // namespace engine
