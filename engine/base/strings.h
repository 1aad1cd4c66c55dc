// What is asked of texts all day. Positions and lengths count UTF-16 units; comparison is exact, letter by letter.
// Whether a text is none or empty, ask it: text.IsEmpty().
#pragma once

#include <string>

#include "engine/base/format.h"
#include "engine/base/list.h"
#include "engine/base/text.h"

namespace engine {

inline bool StartsWith(TextView text, TextView start) { return text.starts_with(start); }
inline bool EndsWith(TextView text, TextView end) { return text.ends_with(end); }
inline bool Contains(TextView text, TextView part) { return text.find(part) != TextView::npos; }

// Where a part first stands at or behind a position, or last stands at all; -1 when it doesn't.
int IndexOf(TextView text, TextView part, int from = 0);
int LastIndexOf(TextView text, TextView part);

// A piece of a text, as far as it reaches. A letter that would be cut in half is left out.
Text Cut(TextView text, int start, int length);
Text Cut(TextView text, int start);
// The UTF-16 unit at a position, 0 outside the text.
char16_t UnitAt(TextView text, int index);

// Without white space at the ends, or without the given letters there: TrimEnd(folder, "/").
Text Trim(TextView text);
Text TrimStart(TextView text, TextView letters);
Text TrimEnd(TextView text, TextView letters);

// With every occurrence replaced, or the first one.
Text Replace(TextView text, TextView part, TextView by);
Text ReplaceFirst(TextView text, TextView part, TextView by);

// The pieces between the separators: "a,,b" has three, and "" has one, which is empty.
enum class EmptyPieces { Keep, Drop };
List<Text> Split(TextView text, TextView separator, EmptyPieces emptyPieces = EmptyPieces::Keep);

Text Join(const List<Text>& pieces, TextView separator);
template <class Value>
Text Join(const List<Value>& values, TextView separator) {
    List<Text> pieces;
    for (const Value& value : values) pieces.push_back(ToText(value));
    return Join(pieces, separator);
}

// In every alphabet that has cases, by the same rules on every device.
Text ToUpper(TextView text);
Text ToLower(TextView text);

// For what works on UTF-16 units. What is no valid text comes out as U+FFFD.
std::u16string ToUtf16(TextView text);
Text FromUtf16(std::u16string_view units);
// Likewise for what works on whole letters.
std::u32string ToLetters(TextView text);
Text FromLetters(std::u32string_view letters);

}  // namespace engine
