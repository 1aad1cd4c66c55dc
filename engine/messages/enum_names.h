// The names of enumerators that come from schema files. Numbers without a name are valid values too.
#pragma once

#include <optional>

#include "engine/base/text.h"

namespace engine {

struct EnumType {
    struct Value {
        int number;
        const char* schemaName;  // "PLATFORM_GOOGLE"
        const char* name;        // "Google", as in the code
    };
    const Value* values;  // in the order of the schema
    int count;
};

Text NameOf(const EnumType& type, int number);
Text SchemaNameOf(const EnumType& type, int number);
std::optional<int> NumberOf(const EnumType& type, TextView name);

// "Google"; the digits for a number without a name.
template <class E>
Text NameOf(E value) {
    return NameOf(EnumTypeOf(value), static_cast<int>(value));
}
// "PLATFORM_GOOGLE"; the digits for a number without a name.
template <class E>
Text SchemaNameOf(E value) {
    return SchemaNameOf(EnumTypeOf(value), static_cast<int>(value));
}
// The value of a name in either form, or none.
template <class E>
std::optional<E> FindValue(TextView name) {
    std::optional<int> number = NumberOf(EnumTypeOf(E()), name);
    return number ? std::optional<E>(static_cast<E>(*number)) : std::nullopt;
}

}  // namespace engine
