/*
 * Turns cells of text into numbers, lists, rewards, colours and vectors, and goes on with a
 * fallback where a text can't be read. Most lists are cut by Pieces, and whole numbers go through
 * WholeNumber, which also serves UIItemData::Parse by way of StringToInt. Nothing here keeps state
 * between calls.
 */
#include "game/core/utils/string_utils.h"

#include "engine/base/numbers.h"
#include "engine/base/strings.h"
#include "game/core/debug_util.h"
#include "game/net/messages/mail.h"

namespace core::StringUtils {

constexpr float FallbackFieldOfView = 55;

static void LogUnreadable(TextView text, TextView what) { DebugUtil::LogError("\"{0}\" is no {1}", text, what); }

// A text that is none is logged and has no pieces, whereas an empty one is still split.
static List<Text> Pieces(const Text& text, TextView separator) {
    if (!text.IsNone()) return Split(text, separator);
    DebugUtil::LogError("The text of a list is missing");
    return {};
}

template <class Number>
static Number WholeNumber(const Text& text) {
    if (text.IsNone()) return 0;
    // Read with 64 bits first, so that the range can be checked before narrowing: "3000000000"
    // passes as uint32_t, but as int it is logged and gives 0.
    std::optional<int64_t> number = ParseLong(text);
    if (number && std::in_range<Number>(*number)) return static_cast<Number>(*number);
    LogUnreadable(text, "whole number that fits");
    return 0;
}

int StringToInt(const Text& text) { return WholeNumber<int>(text); }
uint32_t StringToUInt(const Text& text) { return WholeNumber<uint32_t>(text); }

List<int> ParseToIntList(const Text& text) { return text.IsEmpty() ? List<int>() : StringToIntList(text); }

List<int> StringToIntList(const Text& text) {
    List<int> numbers;
    for (const Text& piece : Pieces(text, ",")) numbers.push_back(StringToInt(piece));
    return numbers;
}

List<Text> ParseToStringList(const Text& text) { return Pieces(text, "#"); }

List<Text> TryParse(TextView text, char separator) {
    return text.empty() ? List<Text>() : Split(text, TextView(&separator, 1));
}

List<UIItemData> StringToAwards(const Text& award) {
    List<UIItemData> items;
    for (const Text& entry : Pieces(award, ";")) items.push_back(UIItemData::Parse(entry));
    return items;
}

List<UIItemData> StringToAwards(const Text& award, char separator) {
    // A text that is none is passed on untouched, so that Pieces logs it. Entries parted by ";"
    // are split as well, since the other separator is merely turned into one.
    return StringToAwards(award.IsNone() ? award : Replace(award, TextView(&separator, 1), ";"));
}

UIItemData RewardsToAward(const net::Mail_Reward& reward) {
    if (reward.rewardType != "cur" && reward.rewardType != "item") return {};
    return {static_cast<ResourceId>(reward.rewardId), static_cast<int>(reward.rewardValue)};
}

Colour StringToColor(TextView hex) {
    std::optional<uint64_t> number = ParseHex(hex);
    // Two hexadecimal digits a channel, red highest: "FF8000" is 255, 128 and 0, which become 1,
    // about 0.5 and 0.
    if (number && std::in_range<uint32_t>(*number))
        return {(*number >> 16) / 255.0f, (*number >> 8 & 0xff) / 255.0f, (*number & 0xff) / 255.0f};
    LogUnreadable(hex, "colour");
    return {};
}

Vec3 StringToVector3(TextView text) {
    // "15,0,-20" is read as it stands and then becomes 1.5, 0 and -2.
    Vec3 tenths = StringToVector3Test2(text);
    return {tenths.x / 10, tenths.y / 10, tenths.z / 10};
}

Vec3 StringToVector3Test2(TextView text) {
    List<Text> parts = Split(text, ",");
    parts.resize(3);
    std::optional<float> x = ParseFloat(parts[0]), y = ParseFloat(parts[1]), z = ParseFloat(parts[2]);
    if (x && y && z) return {*x, *y, *z};
    LogUnreadable(text, "vector");
    return {};
}

bool ParsePosAndRot(TextView text, Vec3& position, Quat& rotation, float& fov) {
    // Written before the first return, so that the caller has a whole fallback view whenever this
    // gives false. For the same reason the field of view is read before position and rotation are
    // replaced.
    position = {1, 1, 1};
    rotation = {};
    fov = FallbackFieldOfView;
    List<Text> parts = Split(text, ";");
    if (parts.size() != 3) return false;
    std::optional<float> fieldOfView = ParseFloat(parts[2]);
    if (!fieldOfView) {
        LogUnreadable(parts[2], "field of view");
        return false;
    }
    position = StringToVector3(parts[0]);
    rotation = Quat::Euler(StringToVector3(parts[1]));
    fov = *fieldOfView;
    return true;
}

Text UPPER_UNDERLINE_2_UpperCamelCase(const Text& text) {
    if (text.IsEmpty()) return text;
    Text name = "";
    // Everything is lowered first, or the rest of each word would keep its capitals.
    for (const Text& word : Split(ToLower(text), "_")) name = name + ToUpper(Cut(word, 0, 1)) + Cut(word, 1);
    return name;
}

// A negative length would turn into a huge unsigned size, so it counts as 0.
Text GetDummyString(int length) { return std::string(std::max(length, 0), ' '); }

}  // namespace core::StringUtils
