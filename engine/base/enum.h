// Enumerations that know the names of their members. One line defines the enumeration and its names:
//
//     ENUM(Rarity, Common, Rare = 5, Epic)
//
// NameOf(Rarity::Rare) is "Rare"; a number without a name gives its digits.
#pragma once

#include <cstdint>
#include <optional>

#include "engine/base/list.h"
#include "engine/base/text.h"

namespace engine {

// The members in the order of their declaration.
class EnumNames {
public:
    struct Member {
        int64_t value;
        Text name;
    };
    EnumNames(TextView declaration, void (*listValues)());

    const List<Member>& Members() const { return members; }
    Text NameOf(int64_t value) const;
    // By its exact name or a decimal number.
    std::optional<int64_t> Parse(TextView text) const;

private:
    List<Member> members;
};

// Stands in for each member once, to learn its value where the compiler works it out.
class EnumValue {
public:
    EnumValue();
    template <class Number>
    EnumValue(Number value) : EnumValue(static_cast<int64_t>(value), true) {}
    EnumValue(const EnumValue& other) : EnumValue(other.value, true) {}
    operator int64_t() const { return value; }

private:
    EnumValue(int64_t value, bool);
    int64_t value;
};

#define ENUM(Name, ...)                                                                            \
    enum class Name { __VA_ARGS__ };                                                               \
    template <class Value>                                                                         \
    void ListValuesOf##Name() {                                                                    \
        Value __VA_ARGS__;                                                                         \
    }                                                                                              \
    inline const engine::EnumNames& NamesOf(Name) {                                                \
        static const engine::EnumNames names(#__VA_ARGS__, ListValuesOf##Name<engine::EnumValue>); \
        return names;                                                                              \
    }

template <class E>
concept NamedEnum = requires { NamesOf(E()); };

template <NamedEnum E>
Text NameOf(E value) {
    return NamesOf(value).NameOf(static_cast<int64_t>(value));
}
// The value of a member's exact name or of a decimal number, or none.
template <NamedEnum E>
std::optional<E> FindValue(TextView text) {
    std::optional<int64_t> value = NamesOf(E()).Parse(text);
    return value ? std::optional<E>(static_cast<E>(*value)) : std::nullopt;
}
// All members, in the order of their declaration.
template <NamedEnum E>
List<E> ValuesOf() {
    List<E> values;
    for (const EnumNames::Member& member : NamesOf(E()).Members()) values.push_back(static_cast<E>(member.value));
    return values;
}

}  // namespace engine
