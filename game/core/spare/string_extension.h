// Texts as numbers, without a word of complaint: what is no number, or doesn't fit, gives 0.
#pragma once

#include "engine/base/maths.h"
#include "game/rooms.h"

namespace core::StringExtension {

// Tables write "none" for nothing.
inline bool IsEmptyString(TextView text) { return text.empty() || text == "none"; }

bool ToBool(TextView text);
uint8_t ToByte(TextView text);

// These also take "1,234", "7-" and "1.00".
int8_t ToSbyte(TextView text);
int16_t ToShort(TextView text);
uint16_t ToUShort(TextView text);
int ToInt(TextView text);
uint32_t ToUInt(TextView text);
int64_t ToLong(TextView text);
uint64_t ToULong(TextView text);

// A float has no groups. The other two also take the sign "¤", and "(5)" for -5.
float ToFloat(TextView text);
double ToDouble(TextView text);
double ToDecimal(TextView text);

// "RRGGBB" or "RRGGBBAA", without "#". This one raises an Error for anything else.
Colour HexToColor(TextView hex);

}  // namespace core::StringExtension
