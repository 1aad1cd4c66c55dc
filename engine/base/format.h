// Numbers and texts put together for the player: Format("{0} of {1:N0}", done, all).
//
// After the index may stand a width ("{0,7}" fills up on the left, "{0,-7}" on the right) and a number format:
//   D2 whole number, at least 2 digits    N0 N1 N2 with groups "1,234.5"    F0 F1 without groups    C2 "$1,234.50"
//   x X hexadecimal    0 #0 #0.00 ##.## digit by digit: "0" is always written, "#" only if there is something to write
// Halves round away from zero. Without a format, numbers take their shortest text ("4.99", "12") and bools "True" or
// "False". Texts ignore formats. "{{" and "}}" write braces.
#pragma once

#include <cstdint>
#include <type_traits>

#include "engine/base/text.h"

namespace engine {

// One value on its way into a text, valid during the call. Enumerations come as numbers.
class FormatArg {
public:
    FormatArg(int value) : kind(Kind::Int), whole(value) {}
    FormatArg(unsigned value) : kind(Kind::Long), whole(value) {}
    FormatArg(long value) : kind(Kind::Long), whole(value) {}
    FormatArg(long long value) : kind(Kind::Long), whole(value) {}
    FormatArg(unsigned long value) : kind(Kind::ULong), whole(static_cast<int64_t>(value)) {}
    FormatArg(unsigned long long value) : kind(Kind::ULong), whole(static_cast<int64_t>(value)) {}
    FormatArg(float value) : kind(Kind::Float), real(value) {}
    FormatArg(double value) : kind(Kind::Double), real(value) {}
    FormatArg(bool value) : kind(Kind::Text), text(value ? "True" : "False") {}
    FormatArg(TextView value) : kind(Kind::Text), text(value) {}
    FormatArg(const Text& value) : kind(Kind::Text), text(value) {}
    FormatArg(const std::string& value) : kind(Kind::Text), text(value) {}
    FormatArg(const char* value) : kind(Kind::Text), text(value ? value : "") {}
    template <class Enum>
        requires std::is_enum_v<Enum>
    FormatArg(Enum value) : FormatArg(static_cast<std::underlying_type_t<Enum>>(value)) {}
    FormatArg(char) = delete;  // a letter or a number? Say which
    template <class Other>
    FormatArg(Other*) = delete;

private:
    friend class FormatWriter;
    enum class Kind : uint8_t { Int, Long, ULong, Float, Double, Text };
    Kind kind;
    int64_t whole = 0;
    double real = 0;
    TextView text;
};

Text FormatList(TextView pattern, const FormatArg* args, size_t count);

// Fill the numbered places of a pattern. A pattern that is malformed or asks for a value that is not there, or a format
// that does not suit its value, raises an Error.
template <class... Args>
Text Format(TextView pattern, const Args&... args) {
    const FormatArg list[] = {FormatArg(args)..., FormatArg(0)};
    return FormatList(pattern, list, sizeof...(args));
}

// The text of one value, by a format as above if there is one: ToText(price, "N2").
Text ToText(const FormatArg& value, TextView format = {});

}  // namespace engine
