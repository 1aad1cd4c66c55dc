#include "engine/base/enum.h"

#include "engine/base/numbers.h"

namespace engine {

// The values that are being listed at the moment.
static thread_local List<int64_t>* listedEnumValues;

EnumValue::EnumValue() : EnumValue(listedEnumValues->empty() ? 0 : listedEnumValues->back() + 1, true) {}
EnumValue::EnumValue(int64_t value, bool) : value(value) { listedEnumValues->push_back(value); }

// The declaration is the text between the braces, "Common, Rare = 5, Epic": each name begins a part of it.
EnumNames::EnumNames(TextView declaration, void (*listValues)()) {
    List<int64_t> values;
    listedEnumValues = &values;
    listValues();
    listedEnumValues = nullptr;

    int depth = 0;  // of brackets within a value
    size_t start = 0;
    for (size_t i = 0; i <= declaration.size(); ++i) {
        char c = i < declaration.size() ? declaration[i] : ',';
        depth += (c == '(') - (c == ')');
        if (c != ',' || depth > 0) continue;
        TextView member = declaration.substr(start, i - start);
        member.remove_prefix(member.find_first_not_of(' '));
        members.push_back({values[members.size()], member.substr(0, member.find_first_of(" ="))});
        start = i + 1;
    }
}

Text EnumNames::NameOf(int64_t value) const {
    for (const Member& member : members)
        if (member.value == value) return member.name;
    return std::to_string(value);
}

std::optional<int64_t> EnumNames::Parse(TextView text) const {
    for (const Member& member : members)
        if (member.name == text) return member.value;
    return ParseLong(text);
}

}  // namespace engine
