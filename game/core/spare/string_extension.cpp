#include "game/core/spare/string_extension.h"

#include "engine/base/numbers.h"
#include "engine/base/strings.h"

namespace core::StringExtension {

constexpr double LargestDecimal = 7.9228162514264337e28;

template <class Number>
static Number Fitting(TextView text, Parsing parsing = Parsing::Tolerant) {
    int64_t number = ParseLong(text, parsing).value_or(0);
    // Out of range means 0, not the nearest limit or a wrapped value: "300" as uint8_t gives 0,
    // neither 255 nor 44.
    return std::in_range<Number>(number) ? static_cast<Number>(number) : 0;
}

bool ToBool(TextView text) { return ParseBool(text).value_or(false); }
uint8_t ToByte(TextView text) { return Fitting<uint8_t>(text, Parsing::Strict); }
int8_t ToSbyte(TextView text) { return Fitting<int8_t>(text); }
int16_t ToShort(TextView text) { return Fitting<int16_t>(text); }
uint16_t ToUShort(TextView text) { return Fitting<uint16_t>(text); }
int ToInt(TextView text) { return Fitting<int>(text); }
uint32_t ToUInt(TextView text) { return Fitting<uint32_t>(text); }
int64_t ToLong(TextView text) { return Fitting<int64_t>(text); }
uint64_t ToULong(TextView text) { return ParseULong(text, Parsing::Tolerant).value_or(0); }
float ToFloat(TextView text) { return ParseFloat(text).value_or(0); }

double ToDouble(TextView text) {
    Text number = Trim(ReplaceFirst(text, "¤", ""));
    // For "(5)" the length is 3, so one character from place 1 is kept and "-5" is parsed.
    if (StartsWith(number, "(") && EndsWith(number, ")")) number = "-" + Cut(number, 1, number.Length() - 2);
    return ParseDouble(number, Parsing::Tolerant).value_or(0);
}

double ToDecimal(TextView text) {
    double number = ToDouble(text);
    // NaN fails this comparison too, and becomes 0.
    return std::abs(number) <= LargestDecimal ? number : 0;
}

Colour HexToColor(TextView hex) {
    auto channel = [hex](size_t at) {
        // A pair that the text is too short for counts like one that isn't hexadecimal: both
        // throw.
        std::optional<uint64_t> value = at + 2 <= hex.size() ? ParseHex(hex.substr(at, 2)) : std::nullopt;
        if (!value) throw Error(Format("\"{0}\" is no colour", hex));
        return *value / 255.0f;
    };
    return {channel(0), channel(2), channel(4), hex.size() > 7 ? channel(6) : 1};
}

}  // namespace core::StringExtension
