// JSON. Records, lists and maps are read and written by their descriptions (record.h); documents without a record of
// their own are read as a tree.
//
//     ShopRow row;
//     if (!ReadJson(text, row)) return;           // row is as it was
//     Text again = ToJson(row);
#pragma once

#include <cstdint>

#include "engine/base/list.h"
#include "engine/base/text.h"
#include "engine/base/value_type.h"

namespace engine {

struct JsonRules {
    bool anyCase = false;  // "id" fills a member called Id, if none is called id
    TextView member = {};  // read this member of the document, not the whole; where it is missing, lists stay none
};

// Read a value anew: what the text does not mention is as in a new one, what no member is called is passed over.
// Numbers and bools may also come as texts. A malformed text, or a value of another kind than its member, fails the
// whole: then the value stays as it was, and `error` says what was wrong and where.
[[nodiscard]] bool ReadJson(TextView text, AnyValue into, const JsonRules& rules = {}, Text* error = nullptr);

// Read into what is there: null and missing members keep their values, lists are appended to, entries of maps are set
// by key, records within records are filled likewise. Fails as a whole, too.
[[nodiscard]] bool FillJson(TextView text, AnyValue into, const JsonRules& rules = {}, Text* error = nullptr);

// Read the rows of a table: the text is a list, or an object whose member "v" is one.
[[nodiscard]] bool ReadTable(TextView text, AnyValue rows, JsonRules rules = {}, Text* error = nullptr);

[[noreturn]] void RaiseJson(const Text& error);
// The value that a text holds. Raises an error where ReadJson fails.
template <class T>
T FromJson(TextView text, const JsonRules& rules = {}) {
    T value{};
    Text error;
    if (!ReadJson(text, value, rules, &error)) RaiseJson(error);
    return value;
}

enum class JsonNone { LeftOut, Null };  // what becomes of members that are none

// Compact, members in the order of their declaration, enumerations as numbers.
Text WriteJson(AnyValue value, JsonNone none = JsonNone::LeftOut);
template <class T>
Text ToJson(const T& value, JsonNone none = JsonNone::LeftOut) {
    return WriteJson(const_cast<T&>(value), none);
}

// A document as a tree, its members in their order.
class Json {
public:
    enum class Kind : uint8_t { None, Null, Bool, Int, UInt, Float, Text, List, Object };

    // None, if the text is malformed.
    static Json Parse(TextView text, Text* error = nullptr);

    Kind GetKind() const { return kind; }
    bool IsNone() const { return kind == Kind::None; }

    // Of a list or an object. What is not there is none, so that a path can be followed without asking at every step.
    int size() const { return parts.size(); }
    const Json* begin() const { return parts.begin(); }
    const Json* end() const { return parts.end(); }
    const Json& operator[](int index) const;
    const Json& operator[](TextView name) const;
    const Text& Name() const { return name; }  // within its object

    // What is of another kind gives the fallback. Texts that hold a number or a bool count as one.
    bool AsBool(bool fallback = false) const;
    int64_t AsInt(int64_t fallback = 0) const;
    double AsFloat(double fallback = 0) const;
    Text AsText(const Text& fallback = {}) const;

    Text ToText() const;

private:
    friend struct JsonTree;
    Kind kind = Kind::None;
    union {
        bool truth;
        int64_t whole = 0;
        double real;
    };
    Text text;
    Text name;
    List<Json> parts;
};

}  // namespace engine
