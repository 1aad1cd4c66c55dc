// What is known about a type of value at run time: the one description that reading, writing, reset and inspector work
// from. Numbers, texts, lists and maps have theirs by themselves, a record gets it by one line (record.h).
#pragma once

#include <cstddef>
#include <cstdint>
#include <type_traits>

#include "engine/base/boxed.h"
#include "engine/base/enum.h"
#include "engine/base/list.h"
#include "engine/base/map.h"
#include "engine/base/text.h"

namespace engine {

struct RecordType;
struct AnyValue;

// Enumerations are whole numbers with names.
enum class ValueKind : uint8_t { Other, Bool, Int, UInt, Float, Text, List, Map, Boxed, Record, AnyValue };

struct ValueType {
    ValueKind kind = ValueKind::Other;
    uint8_t align = 0;
    uint32_t size = 0;
    const ValueType* element = nullptr;       // of a list, a map or a Boxed
    const ValueType* key = nullptr;           // of a map
    const RecordType& (*record)() = nullptr;  // of a record
    const EnumNames& (*names)() = nullptr;    // of an enumeration that has them
    bool isEnum = false;
};

// One member of a record.
struct RecordField {
    TextView Name() const { return {name, length}; }

    const char* name = nullptr;
    const ValueType* type = nullptr;
    uint32_t offset = 0;
    uint8_t length = 0;           // of the name
    bool lowerFirst : 1 = false;  // in JSON the name begins with a small letter
    bool isSaved : 1 = false;     // setting it is a change of the player's save
    bool writesNow : 1 = false;   // which is written in the next frame
    bool isComputed : 1 = false;  // neither read nor written
};

struct RecordType {
    TextView name;  // as the source says it, without its namespace
    const RecordField* fields;
    int count;
    const ValueType* type;
    void (*construct)(void* place);
    void (*destroy)(void* record);
    const RecordField* begin() const { return fields; }
    const RecordField* end() const { return fields + count; }
};

// If the linker misses a DescribeRecord, the record that it names has no RECORD line in any source file.
template <class T>
struct RecordTag {
    friend const RecordType& DescribeRecord(RecordTag);
};
template <class T>
const RecordType& RecordOf() {
    return DescribeRecord(RecordTag<T>());
}

template <class T>
constexpr ValueType DescribeValue(const T*) {
    ValueType type{ValueKind::Other, alignof(T), sizeof(T)};
    if constexpr (std::is_enum_v<T>) {
        type.kind = std::is_signed_v<std::underlying_type_t<T>> ? ValueKind::Int : ValueKind::UInt;
        type.isEnum = true;
        if constexpr (NamedEnum<T>) type.names = []() -> const EnumNames& { return NamesOf(T()); };
    } else if constexpr (std::is_same_v<T, bool>) {
        type.kind = ValueKind::Bool;
    } else if constexpr (std::is_integral_v<T>) {
        type.kind = std::is_signed_v<T> ? ValueKind::Int : ValueKind::UInt;
    } else if constexpr (std::is_floating_point_v<T>) {
        type.kind = ValueKind::Float;
    } else if constexpr (std::is_same_v<T, Text>) {
        type.kind = ValueKind::Text;
    } else if constexpr (std::is_same_v<T, AnyValue>) {
        type.kind = ValueKind::AnyValue;
    } else if constexpr (__is_aggregate(T)) {
        type.kind = ValueKind::Record;
        type.record = RecordOf<T>;
    }
    return type;
}
template <class T>
inline constexpr ValueType valueType = DescribeValue(static_cast<const T*>(nullptr));

template <class T>
constexpr ValueType DescribeValue(const List<T>*) {
    return {ValueKind::List, alignof(List<T>), sizeof(List<T>), &valueType<T>};
}
template <class K, class V>
constexpr ValueType DescribeValue(const Map<K, V>*) {
    static_assert(std::is_same_v<K, Text> || std::is_integral_v<K> || std::is_enum_v<K>);
    return {ValueKind::Map, alignof(Map<K, V>), sizeof(Map<K, V>), &valueType<V>, &valueType<K>};
}
template <class T>
constexpr ValueType DescribeValue(const Boxed<T>*) {
    return {ValueKind::Boxed, alignof(Boxed<T>), sizeof(Boxed<T>), &valueType<T>};
}

// A value whose type is known only at run time.
struct AnyValue {
    AnyValue() = default;
    AnyValue(const ValueType& type, void* place) : type(&type), place(place) {}
    template <class T>
        requires(!std::is_base_of_v<AnyValue, T>)
    AnyValue(T& value) : AnyValue(valueType<T>, &value) {}

    // The value itself, or null if it is of another type.
    template <class T>
    T* As() const {
        return type == &valueType<T> ? static_cast<T*>(place) : nullptr;
    }

    const ValueType* type = nullptr;
    void* place = nullptr;
};

}  // namespace engine
