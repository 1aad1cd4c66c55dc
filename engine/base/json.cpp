/*
 * Finds and converts the values of a parsed tree: a search that finds nothing gives one shared
 * none without parts, so a path can go on past a gap and end in the caller's fallback.
 */
#include "engine/base/json.h"

#include "engine/base/numbers.h"

namespace engine {

static const Json noJson{};

const Json& Json::operator[](int index) const { return index >= 0 && index < size() ? parts[index] : noJson; }

const Json& Json::operator[](TextView member) const {
    if (kind != Kind::Object) return noJson;
    // Of two members with the same name the first one counts.
    for (const Json& part : parts)
        if (part.name == member) return part;
    return noJson;
}

bool Json::AsBool(bool fallback) const {
    if (kind == Kind::Bool) return truth;
    if (kind == Kind::Text) return ParseBool(text).value_or(fallback);
    return fallback;
}

int64_t Json::AsInt(int64_t fallback) const {
    if (kind == Kind::Int || kind == Kind::UInt) return whole;
    if (kind == Kind::Float) return ToLong(real);
    if (kind == Kind::Text) return ParseLong(text).value_or(fallback);
    return fallback;
}

double Json::AsFloat(double fallback) const {
    if (kind == Kind::Float) return real;
    if (kind == Kind::Int) return static_cast<double>(whole);
    // A UInt lies in whole as the same 64 bits, so 2 to the power of 64 less 1 is -1 there; the
    // cast brings it back.
    if (kind == Kind::UInt) return static_cast<double>(static_cast<uint64_t>(whole));
    if (kind == Kind::Text) return ParseDouble(text).value_or(fallback);
    return fallback;
}

Text Json::AsText(const engine::Text& fallback) const {
    if (kind == Kind::Text) return text;
    return kind == Kind::None || kind == Kind::Null ? fallback : ToText();
}

}  // namespace engine
