/*
 * Searches, cuts, trims and converts texts that are stored as UTF-8 but indexed in UTF-16 units.
 * BytesOf turns a count of units into a byte offset, and Utf16Length turns offsets back for the
 * caller. TakeLetter steps through whole letters and underlies trimming, case changes and
 * conversions.
 */
#include "engine/base/strings.h"

#include <utf8proc.h>

#include <climits>

namespace engine {

namespace {

constexpr char32_t BrokenLetter = 0xFFFD;

// Takes the first letter off a text.
char32_t TakeLetter(TextView& text) {
    utf8proc_int32_t letter;
    auto bytes = utf8proc_iterate(reinterpret_cast<const utf8proc_uint8_t*>(text.data()),
                                  static_cast<utf8proc_ssize_t>(text.size()), &letter);
    // A byte that starts no valid letter goes alone, so loops move on even in broken text. The
    // text must not be empty.
    text.remove_prefix(bytes > 0 ? bytes : 1);
    return bytes > 0 ? letter : BrokenLetter;
}

void AppendLetter(std::string& out, char32_t letter) {
    utf8proc_uint8_t bytes[4];
    out.append(reinterpret_cast<char*>(bytes), utf8proc_encode_char(static_cast<utf8proc_int32_t>(letter), bytes));
}

// How many bytes the first units take, whole letters only; `half` tells that the last unit would cut one in two.
size_t BytesOf(TextView text, int units, bool* half = nullptr) {
    size_t at = 0;
    while (at < text.size() && units > 0) {
        auto lead = static_cast<unsigned char>(text[at]);
        // Four bytes in UTF-8 are a pair of units in UTF-16. For "a😀b" and 2 units, the "a" takes
        // one, the pair doesn't fit into the other, and the answer is 1 byte with `half` set.
        int width = lead >= 0xF0 ? 2 : 1;
        if (width > units) {
            if (half) *half = true;
            break;
        }
        units -= width;
        for (++at; at < text.size() && (text[at] & 0xC0) == 0x80;) ++at;
    }
    return at;
}

bool IsWhiteSpace(char32_t letter) {
    // Tab to carriage return and 0x85 are control characters by category, so they are listed by
    // hand. The range from ZS to ZP covers space, line and paragraph separators.
    return letter == ' ' || (letter >= '\t' && letter <= '\r') || letter == 0x85 ||
           (letter >= 0xA0 && utf8proc_category(static_cast<utf8proc_int32_t>(letter)) >= UTF8PROC_CATEGORY_ZS &&
            utf8proc_category(static_cast<utf8proc_int32_t>(letter)) <= UTF8PROC_CATEGORY_ZP);
}

Text WithEachLetter(TextView text, utf8proc_int32_t (*change)(utf8proc_int32_t)) {
    std::string out;
    out.reserve(text.size());
    while (!text.empty()) AppendLetter(out, static_cast<char32_t>(change(static_cast<int>(TakeLetter(text)))));
    return out;
}

}  // namespace

int IndexOf(TextView text, TextView part, int from) {
    // A negative start counts as 0, and one past the end as the end. In "äöx" the "x" is at byte
    // 4, but the answer is 2.
    size_t at = text.find(part, BytesOf(text, from));
    return at == TextView::npos ? -1 : Utf16Length(text.substr(0, at));
}

int LastIndexOf(TextView text, TextView part) {
    size_t at = text.rfind(part);
    return at == TextView::npos ? -1 : Utf16Length(text.substr(0, at));
}

Text Cut(TextView text, int start, int length) {
    // Units before the start use up length: from -2, a length of 5 leaves 3. INT_MAX stands for
    // "to the end" and isn't shortened.
    if (start < 0) length = length == INT_MAX ? length : length + start;
    bool half = false;
    text.remove_prefix(BytesOf(text, start, &half));
    // A start inside a pair drops the whole letter, and its second half still counts: "😀ab" from 1
    // with length 2 gives "a". A pair cut by the end is left out too.
    if (half) {
        TakeLetter(text);
        --length;
    }
    return text.substr(0, BytesOf(text, length));
}

Text Cut(TextView text, int start) { return Cut(text, start, INT_MAX); }

char16_t UnitAt(TextView text, int index) {
    if (index < 0) return 0;
    bool second = false;
    text.remove_prefix(BytesOf(text, index, &second));
    if (text.empty()) return 0;
    std::u16string units = ToUtf16(text.substr(0, BytesOf(text, 2)));
    // Index 1 of "😀" stops in front of the letter with `second` set, which as an index picks the
    // second unit of the pair.
    return units[second];
}

Text Trim(TextView text) {
    // The condition takes a letter off `rest`, and `text` follows only if that was white space.
    for (TextView rest = text; !rest.empty() && IsWhiteSpace(TakeLetter(rest));) text = rest;
    while (!text.empty()) {
        size_t last = text.size() - 1;
        while (last > 0 && (text[last] & 0xC0) == 0x80) --last;
        TextView letter = text.substr(last);
        if (!IsWhiteSpace(TakeLetter(letter))) break;
        text.remove_suffix(text.size() - last);
    }
    return text;
}

Text TrimStart(TextView text, TextView letters) {
    for (TextView rest = text; !rest.empty(); text = rest) {
        TakeLetter(rest);
        // The letters are a set, looked up one whole letter at a time: "xy" trims "yxa" to "a".
        if (!Contains(letters, text.substr(0, text.size() - rest.size()))) break;
    }
    return text;
}

Text TrimEnd(TextView text, TextView letters) {
    while (!text.empty()) {
        // Steps back over continuation bytes to the lead byte, so that no letter is split.
        size_t last = text.size() - 1;
        while (last > 0 && (text[last] & 0xC0) == 0x80) --last;
        if (!Contains(letters, text.substr(last))) break;
        text.remove_suffix(text.size() - last);
    }
    return text;
}

Text Replace(TextView text, TextView part, TextView by) {
    std::string out;
    size_t at = 0;
    // An empty part would match forever without moving on, so it replaces nothing. The search
    // resumes behind each match and never looks into `by`: "aaa" with "aa" replaced by "b" gives
    // "ba".
    while (!part.empty()) {
        size_t next = text.find(part, at);
        if (next == TextView::npos) break;
        out.append(text, at, next - at).append(by);
        at = next + part.size();
    }
    return out.append(text.substr(at));
}

Text ReplaceFirst(TextView text, TextView part, TextView by) {
    size_t at = text.find(part);
    if (part.empty() || at == TextView::npos) return text;
    return std::string(text).replace(at, part.size(), by);
}

List<Text> Split(TextView text, TextView separator, EmptyPieces emptyPieces) {
    List<Text> pieces;
    // There is one piece more than separators: "a,,b" gives three with Keep, two without. An empty
    // text gives one empty piece with Keep; an empty separator leaves the text whole.
    for (bool more = true; more;) {
        size_t end = separator.empty() ? TextView::npos : text.find(separator);
        more = end != TextView::npos;
        TextView piece = text.substr(0, end);
        if (!piece.empty() || emptyPieces == EmptyPieces::Keep) pieces.push_back(piece);
        if (more) text.remove_prefix(end + separator.size());
    }
    return pieces;
}

Text Join(const List<Text>& pieces, TextView separator) {
    std::string out;
    for (const Text& piece : pieces) {
        // Compares addresses, so a later piece equal to the first still gets its separator.
        if (&piece != pieces.begin()) out += separator;
        out += piece.View();
    }
    return out;
}

Text ToUpper(TextView text) { return WithEachLetter(text, utf8proc_toupper); }
Text ToLower(TextView text) { return WithEachLetter(text, utf8proc_tolower); }

std::u16string ToUtf16(TextView text) {
    std::u16string units;
    units.reserve(text.size());
    while (!text.empty()) {
        char32_t letter = TakeLetter(text);
        // 0x1F600 less 0x10000 is 0xF600; its upper bits, 0x3D, give 0xD83D, and the lower ten,
        // 0x200, give 0xDE00.
        if (letter >= 0x10000) {
            units += static_cast<char16_t>(0xD800 + ((letter - 0x10000) >> 10));
            letter = 0xDC00 + (letter & 0x3FF);
        }
        units += static_cast<char16_t>(letter);
    }
    return units;
}

std::u32string ToLetters(TextView text) {
    std::u32string letters;
    while (!text.empty()) letters += TakeLetter(text);
    return letters;
}

Text FromLetters(std::u32string_view letters) {
    std::string out;
    for (char32_t letter : letters) AppendLetter(out, letter);
    return out;
}

Text FromUtf16(std::u16string_view units) {
    std::string out;
    for (size_t i = 0; i < units.size(); ++i) {
        char32_t letter = units[i];
        bool first = letter >= 0xD800 && letter < 0xDC00, second = letter >= 0xDC00 && letter < 0xE000;
        // Joins a pair and skips its second unit: 0xD83D and 0xDE00 give 0x1F600 again. A half
        // without its partner becomes BrokenLetter, since UTF-8 has no valid form for it.
        if (first && i + 1 < units.size() && units[i + 1] >= 0xDC00 && units[i + 1] < 0xE000) {
            letter = 0x10000 + ((letter - 0xD800) << 10) + (units[++i] - 0xDC00);
        } else if (first || second) {
            letter = BrokenLetter;
        }
        AppendLetter(out, letter);
    }
    return out;
}

}  // namespace engine
