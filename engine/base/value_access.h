// For code that knows values only by their type at run time: reader, writer, reset and inspector. Values within records
// can all be moved as bytes, and all but records begin as zero bytes.
#pragma once

#include "engine/base/value_type.h"

namespace engine {

struct ValueAccess {
    static void Construct(const ValueType& type, void* place);
    static void Destroy(const ValueType& type, void* place);
    static void Reset(const ValueType& type, void* place);  // as a new one
    static void Swap(const ValueType& type, void* a, void* b);

    // Texts, lists, maps and the like are none while they begin with null; other kinds never are.
    static bool IsNone(const ValueType& type, const void* place) {
        return type.kind >= ValueKind::Text && type.kind != ValueKind::Record && !*static_cast<void* const*>(place);
    }
    static void MakePresent(const ValueType& type, void* place);  // a text, list or map that is none becomes empty
    static void* MakeBoxed(const ValueType& type, void* place);   // the value within, a new one if there was none

    static int64_t Whole(const ValueType& type, const void* place) {
        if (type.size == 4) return WholeAt<int32_t>(type, place);
        if (type.size == 8) return WholeAt<int64_t>(type, place);
        return type.size == 2 ? WholeAt<int16_t>(type, place) : WholeAt<int8_t>(type, place);
    }
    static bool FitsWhole(const ValueType& type, int64_t value);
    static void SetWhole(const ValueType& type, void* place, int64_t value);

    static void* Element(const ValueType& type, const void* list, int index);
    static void MakeRoom(const ValueType& type, void* place, int more);  // and the list or map present
    static void* AddElement(const ValueType& type, void* list);          // a new one

    // Entries are walked from null to null. Each stands behind its node, the key first, as in Map<K, V>::Node.
    static MapNode* NextEntry(const void* map, const MapNode* entry);
    static void* Key(MapNode* entry) { return entry + 1; }
    static void* Value(const ValueType& type, MapNode* entry) {
        return reinterpret_cast<char*>(entry) + ValueOffset(type);
    }
    static size_t ValueOffset(const ValueType& type) {
        return Aligned(sizeof(MapNode) + type.key->size, type.element->align);
    }
    static size_t Aligned(size_t size, size_t align) { return (size + align - 1) & ~(align - 1); }
    static bool IsKey(const ValueType& type, TextView key);
    static void* FindEntry(const ValueType& type, const void* map, TextView key);  // its value, or null
    static void* SetEntry(const ValueType& type, void* map, TextView key);         // a new value, or null
    static void RemoveEntry(const ValueType& type, void* map, MapNode* entry);     // which the walk may be at

private:
    template <class Signed>
    static int64_t WholeAt(const ValueType& type, const void* place) {
        if (type.kind == ValueKind::Int) return *static_cast<const Signed*>(place);
        return static_cast<int64_t>(*static_cast<const std::make_unsigned_t<Signed>*>(place));
    }
};

}  // namespace engine
