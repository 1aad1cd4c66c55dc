/*
 * Writes numbers, sizes and player ids for display, and cleans or takes apart texts such as
 * queries and JSON. The sign between groups of digits is the one state shared by calls:
 * SetDigitGroup stores it, and FormatNumber reads it, also for TimesText. Money and sizes don't
 * use it, so they look the same in every language.
 */
#include "engine/base/ciphers.h"
#include "engine/base/json.h"
#include "engine/base/numbers.h"
#include "engine/base/pattern.h"
#include "engine/base/strings.h"
#include "game/core/debug_util.h"
#include "game/core/singletons.h"
#include "game/core/utils/utils.h"

namespace core::Utils {

constexpr float Kilobyte = 1024, Megabyte = 1024 * 1024;
constexpr uint64_t ShownPlayerIdOffset = 0xa3c5e1;
constexpr int JsonIndent = 4;

namespace {

struct NumberStyle : Singleton<NumberStyle> {
    Text digitGroup = ",";
};

}  // namespace

Text FormatNumber(const FormatArg& number) {
    // "N0" writes no decimals, so each comma in the text parts two groups and can be replaced:
    // with "." set, 1235 goes from "1,235" to "1.235".
    return Replace(ToText(number, "N0"), ",", NumberStyle::Instance().digitGroup);
}

void SetDigitGroup(TextView sign) { NumberStyle::Instance().digitGroup = sign; }

Text TimesText(const FormatArg& number) { return "×" + FormatNumber(number); }
Text FormatMoney(float number) { return ToText(number, "C2"); }

Text FormatSize(float bytes) {
    if (bytes <= 0) return "0K";
    // Less than a tenth of a kilobyte could round to "0.0K", which would look like nothing at all.
    if (bytes < Kilobyte / 10) return "0.1K";
    return bytes < Megabyte ? Format("{0:F1}K", bytes / Kilobyte) : Format("{0:F1}M", bytes / Megabyte);
}

// There is no leading zero: 1205 gives "5".
Text GetLevelDisplay(int levelId) { return ToText(levelId % 100); }

// The offset is added before writing in hexadecimal, so id 1 shows as "a3c5e2". Unsigned sums wrap
// around, and the subtraction in StringToPlayerId therefore restores even the largest ids.
// Changing the offset would make texts already handed out stand for other players.
Text PlayerIdToString(uint64_t playerId) { return ToText(playerId + ShownPlayerIdOffset, "x"); }

uint64_t StringToPlayerId(TextView text) {
    std::optional<uint64_t> shown = ParseHex(text);
    if (!shown) throw Error(Format("\"{0}\" is no player's id", text));
    return *shown - ShownPlayerIdOffset;
}

Text GetMD5Hash(TextView input) {
    Bytes ascii;
    for (char16_t unit : ToUtf16(input)) ascii += unit < 0x80 ? static_cast<char>(unit) : '?';
    return UpperHex(Md5(ascii));
}

static Text Without(const Pattern& pattern, TextView text) {
    return pattern.Replace(text, [](TextView) { return Text(""); });
}

Text Validate(TextView text) {
    static const Pattern unprintable(R"([^\pL\pM\pN\pP\pS\pZ]|[\x{10000}-\x{10FFFF}])");
    return Without(unprintable, text);
}

Text RemoveEmoji(TextView text, TextView pattern) { return Without(Pattern(pattern), text); }

Map<Text, List<Text>> ParseQueryString(TextView query) {
    if (size_t mark = query.find('?'); mark != TextView::npos) query.remove_prefix(mark + 1);
    Map<Text, List<Text>> values;
    for (const Text& pair : Split(query, "&")) {
        DebugUtil::Log("vp = {0}", pair);
        List<Text> parts = Split(pair, "=");
        // Without exactly one "=" the value is empty, but the name is still entered.
        Text value = parts.size() == 2 ? parts[1] : "";
        DebugUtil::Log("key = {0} value = {1}", parts[0], value);
        // A name that comes again adds to its list: "a=1&a=2" gives "a" two values.
        values[parts[0]].push_back(value);
    }
    return values;
}

static void WriteIndented(const Json& value, int depth, std::string& out) {
    // Plain values and empty objects or lists stay on one line, which also ends the recursion.
    if (value.size() == 0) {
        out += value.ToText().View();
        return;
    }
    bool isObject = value.GetKind() == Json::Kind::Object;
    const char* before = isObject ? "{\n" : "[\n";
    for (const Json& part : value) {
        // The first part is preceded by the opening bracket, and each later one by a comma, so
        // none follows the last part.
        out.append(std::exchange(before, ",\n")).append((depth + 1) * JsonIndent, ' ');
        if (isObject) out.append(ToJson(part.Name())).append(": ");
        WriteIndented(part, depth + 1, out);
    }
    out.append("\n").append(depth * JsonIndent, ' ').append(isObject ? "}" : "]");
}

Text ConvertJsonString(TextView json) {
    Text error;
    Json document = Json::Parse(json, &error);
    if (document.IsNone()) RaiseJson(error);
    // The JSON word null is a valid document, unlike the none of a failed parse, and is given back
    // as it was written.
    if (document.GetKind() == Json::Kind::Null) return json;
    std::string indented;
    WriteIndented(document, 0, indented);
    return indented;
}

}  // namespace core::Utils
