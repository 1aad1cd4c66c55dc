// Rounding, conversion to whole numbers, and numbers read from text. One culture everywhere, whatever the device says:
// "." before decimals, "," between groups.
#pragma once

#include <cstdint>
#include <optional>

#include "engine/base/text.h"

namespace engine {

// To the nearest whole number; halves go to the even neighbour, so 2.5 gives 2 and 3.5 gives 4.
float Round(float value);
double Round(double value);
double Round(double value, int decimals);
int RoundToInt(double value);
int64_t RoundToLong(double value);

// Cut off the decimals: 2.9 gives 2 and -2.9 gives -2. What is too large gives the largest or smallest number that
// fits, and "not a number" gives 0, where a plain cast would give anything.
int ToInt(double value);
int64_t ToLong(double value);

// Strict: decimal digits with an optional sign before them and blanks around them.
// Tolerant: also groups ("1,234"), a sign behind the digits, and decimals if they are all 0 ("5.00").
enum class Parsing { Strict, Tolerant };

// None when the text is anything else or the number does not fit the type: ParseInt(text).value_or(0).
std::optional<int> ParseInt(TextView text, Parsing parsing = Parsing::Strict);
std::optional<int64_t> ParseLong(TextView text, Parsing parsing = Parsing::Strict);
std::optional<uint64_t> ParseULong(TextView text, Parsing parsing = Parsing::Strict);

// Decimals and an exponent may follow ("-1.5e3"); tolerant, groups and a sign behind the number may too.
std::optional<float> ParseFloat(TextView text, Parsing parsing = Parsing::Strict);
std::optional<double> ParseDouble(TextView text, Parsing parsing = Parsing::Strict);

// Hexadecimal digits of either case, without a sign or prefix.
std::optional<uint64_t> ParseHex(TextView text);

// "true" or "false" in any case, blanks around it.
std::optional<bool> ParseBool(TextView text);

}  // namespace engine
