/*
 * Writes numbers and texts by patterns and formats. FormatList copies the plain parts of a
 * pattern, reads each place between braces and lets FormatWriter append the value, then fills it
 * up to its width. Apart from hexadecimal and whole numbers without a format, finite numbers
 * become a Decimal, a row of digits with a point, which is rounded and laid out by a Layout;
 * rounding and grouping thus work on text and not on binary fractions. FormatWriter stands outside
 * the unnamed namespaces because FormatArg names it as a friend.
 */
#include "engine/base/format.h"

#include <charconv>
#include <cmath>

#include "engine/base/error.h"
#include "engine/base/numbers.h"

namespace engine {

namespace {

constexpr int MostDigits = 99;  // that a format may ask for
constexpr int MostWidth = 999;

// A number as decimal digits: 0.0123 is "123" with its point at -1.
struct Decimal {
    bool negative = false;
    std::string digits;
    int point = 0;  // how many digits stand before it

    // Keeps the first point + decimals digits. As digits hold no sign, halves go away from zero.
    // 9.96 to one decimal: "996" with point 1 keeps two digits, the 6 rounds up, both nines fall
    // away, and "1" with point 2 is left, which reads as 10.0.
    void RoundTo(int decimals) {
        int kept = point + decimals;
        if (kept >= static_cast<int>(digits.size())) return;
        // With kept at 0 the first digit still decides: 0.05 to one decimal becomes 0.1. Below 0
        // the number is less than a tenth of the last place and becomes zero.
        bool up = kept >= 0 && digits[kept] >= '5';
        digits.resize(std::max(kept, 0));
        if (!up) return;
        while (!digits.empty() && digits.back() == '9') digits.pop_back();
        if (digits.empty()) {
            digits = "1";
            ++point;
        } else {
            ++digits.back();
        }
    }
    // Rounding may leave no digits at all, and that counts as zero too.
    bool IsZero() const { return digits.find_first_not_of('0') == std::string::npos; }
    char DigitAt(int place) const {
        return place >= 0 && place < static_cast<int>(digits.size()) ? digits[place] : '0';
    }
};

// Goes through the scientific form: 0.0123 is written as "1.23e-02", which gives the digits "123"
// and the point -2 + 1 = -1. The value must be finite, since infinity and NaN have no exponent to
// read.
template <class Number>
Decimal ShortestDecimal(Number value) {
    char buffer[64];
    auto end = std::to_chars(buffer, buffer + sizeof buffer, std::abs(value), std::chars_format::scientific).ptr;
    TextView text(buffer, end - buffer);
    size_t exponentAt = text.find('e');
    Decimal decimal{std::signbit(value), std::string(text.substr(0, exponentAt)), 0};
    if (decimal.digits.size() > 1) decimal.digits.erase(1, 1);
    decimal.point = *ParseInt(text.substr(exponentAt + 1)) + 1;
    return decimal;
}

Decimal WholeDecimal(uint64_t magnitude, bool negative) {
    Decimal decimal{negative, std::to_string(magnitude), 0};
    decimal.point = static_cast<int>(decimal.digits.size());
    return decimal;
}

struct Layout {
    int wholeDigits = 1;  // at least
    int decimals = 0;     // at least
    int mostDecimals = 0;
    bool groups = false;
};

// Digits by a layout, without the sign.
void AppendDigits(std::string& out, const Decimal& number, const Layout& layout) {
    // Zero counts as having no whole digits, so "#" writes nothing for it and "0" writes one.
    int whole = std::max(number.IsZero() ? 0 : number.point, layout.wholeDigits);
    for (int left = whole; left > 0; --left) {
        // Places before the first digit read as '0', which pads on the left: 42 with 5 whole
        // digits runs from place -3 to 1 and gives "00042".
        out += number.DigitAt(number.point - left);
        // In a number of 7 whole digits, commas follow the ones where left is 7 and 4:
        // "1,234,567". No comma follows the last digit.
        if (layout.groups && left > 1 && left % 3 == 1) out += ',';
    }
    // Zeros at the end go, down to the least number of decimals: under "0.0##", 1.5 gives "1.5"
    // and 2 gives "2.0".
    int decimals = layout.mostDecimals;
    while (decimals > layout.decimals && number.DigitAt(number.point + decimals - 1) == '0') --decimals;
    if (decimals > 0) out += '.';
    for (int i = 0; i < decimals; ++i) out += number.DigitAt(number.point + i);
}

void AppendRounded(std::string& out, Decimal number, const Layout& layout, TextView currency = {}) {
    number.RoundTo(layout.mostDecimals);
    // Asked after rounding, so that -0.001 with two decimals gives "0.00" without a minus. The
    // sign goes before the currency: "-$5.00".
    if (number.negative && !number.IsZero()) out += '-';
    out += currency;
    AppendDigits(out, number, layout);
}

// Digit by digit: "0" is always written, "#" only if there is something to write.
bool ReadPicture(TextView picture, Layout& layout) {
    if (picture.empty() || picture.find_first_not_of("0#.") != TextView::npos) return false;
    size_t point = std::min(picture.find('.'), picture.size());
    // substr throws when it starts past the end, hence the min for a picture without a point.
    TextView whole = picture.substr(0, point), decimals = picture.substr(std::min(point + 1, picture.size()));
    if (decimals.find('.') != TextView::npos || picture.size() > MostDigits) return false;
    // From the first "0" on, each whole place is written, even a "#": "#0#" asks for at least 2
    // digits.
    size_t firstZero = std::min(whole.find('0'), whole.size());
    layout.wholeDigits = static_cast<int>(whole.size() - firstZero);
    // Without a "0", find_last_of gives npos, and adding 1 wraps it to 0.
    layout.decimals = static_cast<int>(decimals.find_last_of('0') + 1);
    layout.mostDecimals = static_cast<int>(decimals.size());
    return true;
}

}  // namespace

// Writes values by their formats.
class FormatWriter {
public:
    // False when the format does not suit the value.
    static bool Append(std::string& out, const FormatArg& value, TextView format) {
        if (value.kind == FormatArg::Kind::Text) {
            out += value.text;
            return true;
        }
        // Must come before anything that makes a Decimal, which only finite numbers can become.
        if (IsReal(value) && !std::isfinite(value.real)) {
            out += std::isnan(value.real) ? "NaN" : value.real < 0 ? "-Infinity" : "Infinity";
            return true;
        }
        if (format.empty()) {
            AppendPlain(out, value);
            return true;
        }
        Layout picture;
        // Pictures and letter formats can't be confused, as a picture holds nothing but "0", "#"
        // and ".".
        if (ReadPicture(format, picture)) {
            AppendRounded(out, DecimalOf(value), picture);
            return true;
        }
        return AppendStandard(out, value, format);
    }

private:
    static bool IsReal(const FormatArg& value) {
        return value.kind == FormatArg::Kind::Float || value.kind == FormatArg::Kind::Double;
    }

    static Decimal DecimalOf(const FormatArg& value) {
        switch (value.kind) {
            case FormatArg::Kind::Float:
                // Back to float first, for the shortest digits of that type: 0.1f held as a double
                // would come out as 0.10000000149011612.
                return ShortestDecimal(static_cast<float>(value.real));
            case FormatArg::Kind::Double:
                return ShortestDecimal(value.real);
            case FormatArg::Kind::ULong:
                return WholeDecimal(static_cast<uint64_t>(value.whole), false);
            default: {
                // Negated as an unsigned number, because the lowest int64_t has no positive
                // counterpart and negating it would overflow.
                auto bits = static_cast<uint64_t>(value.whole);
                return WholeDecimal(value.whole < 0 ? 0 - bits : bits, value.whole < 0);
            }
        }
    }

    static void AppendPlain(std::string& out, const FormatArg& value) {
        if (!IsReal(value)) {
            char buffer[24];
            char* end = value.kind == FormatArg::Kind::ULong
                            ? std::to_chars(buffer, buffer + sizeof buffer, static_cast<uint64_t>(value.whole)).ptr
                            : std::to_chars(buffer, buffer + sizeof buffer, value.whole).ptr;
            out.append(buffer, end);
            return;
        }
        Decimal number = DecimalOf(value);
        // Long rows of zeros are written as a power of ten, and still read back.
        bool asPower = !number.IsZero() && (number.point > 16 || number.point < -4);
        // Taken before the point is moved: 1.5e20 has its point at 21, so the exponent is 20, and
        // "15" with the point at 1 gives "1.5E+20". 0.00001 has its point at -4 and is still
        // written out.
        int exponent = number.point - 1;
        if (asPower) number.point = 1;
        // Asks for just the digits behind the point, so nothing is rounded off: "12" with its
        // point at 4 asks for no decimals and gives "1200".
        AppendRounded(out, number, {1, 0, std::max(0, static_cast<int>(number.digits.size()) - number.point)});
        if (asPower) out.append(exponent < 0 ? "E-" : "E+").append(std::to_string(std::abs(exponent)));
    }

    static bool AppendStandard(std::string& out, const FormatArg& value, TextView format) {
        char letter = format.front();
        // -1 means that no number was given; a number that can't be read or is too large, as in
        // "N100", makes the format unfit.
        int digits = -1;
        if (format.size() > 1) {
            digits = ParseInt(format.substr(1)).value_or(-1);
            if (digits < 0 || digits > MostDigits) return false;
        }
        int decimals = digits < 0 ? 2 : digits;
        switch (letter) {
            case 'D':
            case 'd':
                if (IsReal(value)) return false;
                AppendRounded(out, DecimalOf(value), {std::max(digits, 1)});
                return true;
            case 'N':
            case 'n':
                AppendRounded(out, DecimalOf(value), {1, decimals, decimals, true});
                return true;
            case 'F':
            case 'f':
                AppendRounded(out, DecimalOf(value), {1, decimals, decimals});
                return true;
            case 'C':
            case 'c':
                AppendRounded(out, DecimalOf(value), {1, decimals, decimals, true}, "$");
                return true;
            case 'X':
            case 'x':
                if (IsReal(value)) return false;
                AppendHex(out, value, digits, letter == 'X');
                return true;
            default:
                return false;
        }
    }

    static void AppendHex(std::string& out, const FormatArg& value, int digits, bool capitals) {
        auto bits = static_cast<uint64_t>(value.whole);
        // An int is widened to 64 bits in FormatArg; cut back to 32, -1 gives "ffffffff" and not
        // sixteen digits.
        if (value.kind == FormatArg::Kind::Int) bits = static_cast<uint32_t>(bits);
        char buffer[16];
        char* end = std::to_chars(buffer, buffer + sizeof buffer, bits, 16).ptr;
        if (capitals) std::transform(buffer, end, buffer, [](char c) { return c >= 'a' ? c - 32 : c; });
        // Negative when no number of digits was given, and then nothing is filled up.
        int missing = digits - static_cast<int>(end - buffer);
        if (missing > 0) out.append(missing, '0');
        out.append(buffer, end);
    }
};

namespace {

// One "{index,width:format}" of a pattern.
struct Place {
    size_t index = 0;
    int width = 0;
    TextView format;
};

// Reads what stands between the braces.
bool ReadPlace(TextView inside, Place& place) {
    // The format is split off first, so that only a comma before the colon counts as the start of
    // a width: "0,-7:N2" is index 0, width -7 and format "N2".
    size_t colon = inside.find(':');
    if (colon != TextView::npos) place.format = inside.substr(colon + 1);
    inside = inside.substr(0, colon);
    size_t comma = inside.find(',');
    if (comma != TextView::npos) {
        std::optional<int> width = ParseInt(inside.substr(comma + 1));
        if (!width || std::abs(*width) > MostWidth) return false;
        place.width = *width;
    }
    std::optional<int> index = ParseInt(inside.substr(0, comma));
    if (!index || *index < 0) return false;
    place.index = *index;
    return true;
}

void FillUp(std::string& out, size_t from, int width) {
    // Counts UTF-16 units, not bytes, so "ü" takes one place of the width. A text longer than the
    // width stays whole.
    int missing = std::abs(width) - Utf16Length(TextView(out).substr(from));
    if (missing > 0) out.insert(width > 0 ? from : out.size(), missing, ' ');
}

}  // namespace

Text FormatList(TextView pattern, const FormatArg* args, size_t count) {
    std::string out;
    out.reserve(pattern.size() + count * 8);
    auto fail = [pattern](const char* why) -> Error {
        return Error(Text("Cannot format \"") + pattern + "\": " + why);
    };
    size_t at = 0;
    while (at < pattern.size()) {
        size_t brace = std::min(pattern.find_first_of("{}", at), pattern.size());
        out.append(pattern, at, brace - at);
        if (brace == pattern.size()) break;
        // Doubled braces are looked for before places, so "{{0}}" writes "{0}" and reads no value.
        if (pattern.substr(brace + 1).starts_with(pattern[brace])) {
            out += pattern[brace];
            at = brace + 2;
            continue;
        }
        // The first closing brace ends the place, so a format can't hold one.
        size_t end = pattern.find('}', brace);
        Place place;
        if (pattern[brace] == '}' || end == TextView::npos ||
            !ReadPlace(pattern.substr(brace + 1, end - brace - 1), place))
            throw fail("a brace stands alone, or what it holds is no place for a value");
        // The count leaves out the extra element that Format adds to its list, which keeps the
        // array from being empty when there are no values.
        if (place.index >= count) throw fail("it asks for more values than there are");
        // Marks where this value begins, so that FillUp measures it alone and not the text before
        // it.
        size_t from = out.size();
        if (!FormatWriter::Append(out, args[place.index], place.format)) throw fail("a format does not suit its value");
        if (place.width) FillUp(out, from, place.width);
        at = end + 1;
    }
    return out;
}

Text ToText(const FormatArg& value, TextView format) {
    std::string out;
    if (!FormatWriter::Append(out, value, format))
        throw Error(Text("The format \"") + format + "\" does not suit its value");
    return out;
}

}  // namespace engine
