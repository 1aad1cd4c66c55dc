/*
 * Turns floating-point values into whole numbers without overflow, and text into numbers. Parsing
 * gives no value unless the whole text is a number that fits the type. Tolerant parsing only
 * rewrites the text first and then takes the same path as strict parsing, so both end in the same
 * checks.
 */
#include "engine/base/numbers.h"

#include <charconv>
#include <cmath>
#include <limits>

namespace engine {

namespace {

// Cuts off the fraction, so -2.7 gives -2. NaN gives 0 and values out of range give the nearest
// limit, since a plain cast is undefined for them.
template <class Whole>
Whole Truncated(double value) {
    using Limits = std::numeric_limits<Whole>;
    if (std::isnan(value)) return 0;
    if (value <= static_cast<double>(Limits::min())) return Limits::min();
    // The largest int64_t becomes 2^63 as a double, one more than fits, so equality must be caught
    // here as well.
    if (value >= static_cast<double>(Limits::max())) return Limits::max();
    return static_cast<Whole>(value);
}

bool IsDigit(char c) { return c >= '0' && c <= '9'; }
bool IsBlank(char c) { return c == ' ' || (c >= '\t' && c <= '\r'); }

TextView WithoutBlanks(TextView text) {
    while (!text.empty() && IsBlank(text.front())) text.remove_prefix(1);
    while (!text.empty() && IsBlank(text.back())) text.remove_suffix(1);
    return text;
}

// Without blanks and a plus; none unless digits follow, for the standard library also reads words such as "inf".
TextView BareNumber(TextView text) {
    text = WithoutBlanks(text);
    bool negative = text.starts_with('-');
    if (text.starts_with('+')) text.remove_prefix(1);
    // Skips the minus, if there is one. "+-5" still has its minus at this point and is refused.
    // The empty view returned for bad text makes from_chars fail.
    TextView digits = text.substr(negative);
    return !digits.empty() && (IsDigit(digits.front()) || digits.front() == '.') ? text : TextView();
}

template <class Number>
std::optional<Number> ParseWhole(TextView text) {
    text = BareNumber(text);
    Number value;
    auto [end, problem] = std::from_chars(text.data(), text.data() + text.size(), value);
    // Leftover characters count as failure, so "12a" and "12.5" are no whole numbers. A minus is
    // refused for unsigned types.
    if (problem != std::errc() || end != text.data() + text.size()) return {};
    return value;
}

template <class Number>
std::optional<Number> ParseReal(TextView text) {
    text = BareNumber(text);
    Number value;
    auto [end, problem] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (problem == std::errc::invalid_argument || end != text.data() + text.size()) return {};
    if (problem == std::errc()) return value;
    // Out of range. Too small for the type is as good as 0; too large is no answer.
    double wide = INFINITY;
    // Reading again as double shows which side was missed: for a float "1e-50" gives 0 and "1e50"
    // gives none. "1e400" leaves wide at infinity and so gives none too.
    std::from_chars(text.data(), end, wide);
    return std::abs(wide) < 1 ? std::optional<Number>(0) : std::nullopt;
}

// What a tolerant reader overlooks, taken out: the sign goes to the front, and groups go.
std::string WithoutGroups(TextView text) {
    text = WithoutBlanks(text);
    std::string strict;
    // A sign at the end moves to the front: "1,234.5-" becomes "-1234.5". With signs at both ends
    // two stand in front, and parsing refuses them.
    if (!text.empty() && (text.back() == '-' || text.back() == '+')) {
        strict = text.back();
        text.remove_suffix(1);
    }
    // Commas go only from the whole part, wherever they stand in it. One after the decimal point
    // stays and makes parsing fail.
    size_t wholeEnd = std::min(text.find_first_not_of("+-0123456789,"), text.size());
    for (char c : text.substr(0, wholeEnd)) {
        if (c != ',') strict += c;
    }
    return strict.append(text.substr(wholeEnd));
}

std::string WithoutZeroDecimals(std::string text) {
    size_t point = text.find('.');
    // "12.00" and "12." become "12", while "12.50" stays and is then refused as a whole number.
    if (point != std::string::npos && point > 0 && text.find_first_not_of('0', point + 1) == std::string::npos)
        text.resize(point);
    return text;
}

template <class Number>
std::optional<Number> ParseWhole(TextView text, Parsing parsing) {
    if (parsing == Parsing::Strict) return ParseWhole<Number>(text);
    // Groups go first, because that also moves a trailing sign: in "12.00-" the minus would hide
    // that the decimals are all zero.
    return ParseWhole<Number>(WithoutZeroDecimals(WithoutGroups(text)));
}

template <class Number>
std::optional<Number> ParseReal(TextView text, Parsing parsing) {
    if (parsing == Parsing::Strict) return ParseReal<Number>(text);
    return ParseReal<Number>(WithoutGroups(text));
}

}  // namespace

// In the default rounding mode halves go to the even neighbour: 2.5 gives 2 and 3.5 gives 4.
float Round(float value) { return std::nearbyint(value); }
double Round(double value) { return std::nearbyint(value); }
int RoundToInt(double value) { return ToInt(Round(value)); }
int64_t RoundToLong(double value) { return ToLong(Round(value)); }

double Round(double value, int decimals) {
    double scale = std::pow(10.0, decimals);
    double scaled = value * scale;
    // If scaling overflows, the value is returned as it was. Negative decimals round before the
    // point: 1234.5 with -2 gives 1200.
    return std::isfinite(scaled) ? Round(scaled) / scale : value;
}

int ToInt(double value) { return Truncated<int>(value); }
int64_t ToLong(double value) { return Truncated<int64_t>(value); }

std::optional<int> ParseInt(TextView text, Parsing parsing) { return ParseWhole<int>(text, parsing); }
std::optional<int64_t> ParseLong(TextView text, Parsing parsing) { return ParseWhole<int64_t>(text, parsing); }
std::optional<uint64_t> ParseULong(TextView text, Parsing parsing) { return ParseWhole<uint64_t>(text, parsing); }
std::optional<float> ParseFloat(TextView text, Parsing parsing) { return ParseReal<float>(text, parsing); }
std::optional<double> ParseDouble(TextView text, Parsing parsing) { return ParseReal<double>(text, parsing); }

std::optional<uint64_t> ParseHex(TextView text) {
    uint64_t value;
    // Takes digits only: "ff" gives 255, but a prefix as in "0x1F", blanks or a sign give none.
    auto [end, problem] = std::from_chars(text.data(), text.data() + text.size(), value, 16);
    if (problem != std::errc() || end != text.data() + text.size()) return {};
    return value;
}

std::optional<bool> ParseBool(TextView text) {
    text = WithoutBlanks(text);
    auto is = [text](TextView word) {
        // Setting bit 32 turns ASCII capitals into small letters, so the word to compare with must
        // be in small letters.
        return text.size() == word.size() &&
               std::equal(text.begin(), text.end(), word.begin(), [](char a, char b) { return (a | 32) == b; });
    };
    if (is("true")) return true;
    if (is("false")) return false;
    return {};
}

}  // namespace engine
