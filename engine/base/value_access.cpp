/*
 * Builds, fills and destroys values in raw memory, led by a ValueType instead of a C++ type.
 * Construct and Destroy are what the list, map and Boxed functions call for the values within, so
 * nesting is followed to its end. Map keys arrive as text and become a hash, which finds the entry
 * and, for whole numbers, is the key itself. Each place must hold the type it is passed with.
 */
#include "engine/base/value_access.h"

#include "engine/base/numbers.h"

namespace engine {

static ListStore& AsList(void* place) { return *static_cast<ListStore*>(place); }

void ValueAccess::Construct(const ValueType& type, void* place) {
    if (type.kind == ValueKind::Record)
        type.record().construct(place);
    else
        std::memset(place, 0, type.size);
}

// The bytes left behind are no value any more: the place needs Construct before it is used again,
// as Reset does.
void ValueAccess::Destroy(const ValueType& type, void* place) {
    if (type.kind == ValueKind::Text) {
        static_cast<Text*>(place)->~Text();
    } else if (type.kind == ValueKind::Record) {
        type.record().destroy(place);
    } else if (type.kind == ValueKind::List) {
        ListStore& list = AsList(place);
        // The order of the kinds matters: those before Text have nothing to destroy, so their
        // elements need no walk.
        if (type.element->kind >= ValueKind::Text)
            for (int i = 0; i < list.count; ++i) Destroy(*type.element, Element(type, place, i));
        list.FreeItems();
    } else if (type.kind == ValueKind::Map) {
        // The node must outlive its key and value, as the next step still reads its `next`.
        for (MapNode* entry = nullptr; (entry = NextEntry(place, entry));) {
            if (type.key->kind == ValueKind::Text) Destroy(*type.key, Key(entry));
            Destroy(*type.element, Value(type, entry));
        }
        static_cast<MapStore*>(place)->FreeAll(nullptr);
    } else if (type.kind == ValueKind::Boxed) {
        void*& value = *static_cast<void**>(place);
        if (!value) return;
        Destroy(*type.element, value);
        ::operator delete(value);
    }
}

void ValueAccess::Reset(const ValueType& type, void* place) {
    Destroy(type, place);
    Construct(type, place);
}

// Owned pointers change places along with the bytes, so no owner count changes and nothing is made
// or destroyed.
void ValueAccess::Swap(const ValueType& type, void* a, void* b) {
    std::swap_ranges(static_cast<char*>(a), static_cast<char*>(a) + type.size, static_cast<char*>(b));
}

void* ValueAccess::MakeBoxed(const ValueType& type, void* place) {
    void*& value = *static_cast<void**>(place);
    if (!value) Construct(*type.element, value = ::operator new(type.element->size));
    return value;
}

// Takes the low bytes on a little-endian machine: 300 put into one byte would leave 44, so ask
// FitsWhole first.
void ValueAccess::SetWhole(const ValueType& type, void* place, int64_t value) { std::memcpy(place, &value, type.size); }

bool ValueAccess::FitsWhole(const ValueType& type, int64_t value) {
    if (type.size == 8) return true;
    // One bit less for the sign: a one-byte Int takes -128 to 127, a one-byte UInt 0 to 255.
    int bits = type.size * 8 - (type.kind == ValueKind::Int);
    return value < int64_t(1) << bits && value >= (type.kind == ValueKind::Int ? -(int64_t(1) << bits) : 0);
}

void* ValueAccess::Element(const ValueType& type, const void* list, int index) {
    return static_cast<char*>(static_cast<const ListStore*>(list)->items) + index * size_t(type.element->size);
}

void ValueAccess::MakePresent(const ValueType& type, void* place) {
    if (type.kind == ValueKind::List) AsList(place).MakePresent();
    if (type.kind == ValueKind::Map) static_cast<MapStore*>(place)->MakePresent();
    if (type.kind == ValueKind::Text && IsNone(type, place)) *static_cast<Text*>(place) = "";
}

void ValueAccess::MakeRoom(const ValueType& type, void* place, int more) {
    if (type.kind == ValueKind::List)
        AsList(place).Reserve(AsList(place).count + more, type.element->size, nullptr);
    else
        static_cast<MapStore*>(place)->MakeRoom(more);
}

void* ValueAccess::AddElement(const ValueType& type, void* place) {
    ListStore& list = AsList(place);
    // May move the items, so earlier element pointers end here and the new place is computed
    // afterwards.
    if (list.count == list.room) list.Reserve(list.count + 1, type.element->size, nullptr);
    void* element = Element(type, place, list.count);
    Construct(*type.element, element);
    ++list.count;
    return element;
}

static size_t NodeSize(const ValueType& type) {
    // Rounded up to the strictest alignment: if a MapNode took 16 bytes, a 4-byte key and an
    // 8-byte value aligned to 8 would give offset 24 and size 32.
    size_t align = std::max({alignof(MapNode), size_t(type.key->align), size_t(type.element->align)});
    return ValueAccess::Aligned(ValueAccess::ValueOffset(type) + type.element->size, align);
}

MapNode* ValueAccess::NextEntry(const void* map, const MapNode* entry) {
    return entry ? entry->next : static_cast<const MapStore*>(map)->First();
}

static bool HasTextKey(const MapNode* entry, const void* key) {
    return *reinterpret_cast<const Text*>(entry + 1) == *static_cast<const TextView*>(key);
}

// The hash that Map<K, V> gives the key of this text; none if it is no such key.
static std::optional<uint64_t> HashOfKey(const ValueType& key, TextView text) {
    if (key.kind == ValueKind::Text) return MapKey<Text>::Hash(text);
    if (key.kind == ValueKind::UInt && key.size == 8) return ParseULong(text);
    std::optional<int64_t> number = ParseLong(text);
    // For a one-byte UInt "255" is a key, while "256" and "-1" are none.
    if (!number || !ValueAccess::FitsWhole(key, *number)) return {};
    return static_cast<uint64_t>(*number);
}

bool ValueAccess::IsKey(const ValueType& type, TextView key) { return HashOfKey(*type.key, key).has_value(); }

// Different texts may share a hash and need comparing; a whole number is its own hash, so an equal
// hash is an equal key.
static auto SameKey(const ValueType& type) { return type.key->kind == ValueKind::Text ? &HasTextKey : nullptr; }

void* ValueAccess::FindEntry(const ValueType& type, const void* place, TextView key) {
    std::optional<uint64_t> hash = HashOfKey(*type.key, key);
    if (!hash) return nullptr;
    MapNode* entry = static_cast<const MapStore*>(place)->Look(*hash, SameKey(type), &key);
    return entry ? Value(type, entry) : nullptr;
}

void* ValueAccess::SetEntry(const ValueType& type, void* place, TextView key) {
    std::optional<uint64_t> hash = HashOfKey(*type.key, key);
    if (!hash) return nullptr;
    MapStore& map = *static_cast<MapStore*>(place);
    if (MapNode* entry = map.Look(*hash, SameKey(type), &key)) {
        Reset(*type.element, Value(type, entry));
        return Value(type, entry);
    }
    MapNode* entry = map.NewNode(NodeSize(type));
    if (type.key->kind == ValueKind::Text)
        new (Key(entry)) Text(key);
    else
        SetWhole(*type.key, Key(entry), static_cast<int64_t>(*hash));
    Construct(*type.element, Value(type, entry));
    // Linked last, so the map never holds an entry whose key or value isn't made yet.
    map.Link(entry, *hash);
    return Value(type, entry);
}

void ValueAccess::RemoveEntry(const ValueType& type, void* map, MapNode* entry) {
    // Key and value are reached after this, so Unlink has to leave the node's memory in place.
    static_cast<MapStore*>(map)->Unlink(entry);
    Destroy(*type.key, Key(entry));
    Destroy(*type.element, Value(type, entry));
}

}  // namespace engine
