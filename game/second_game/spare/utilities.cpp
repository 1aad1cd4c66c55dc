/*
 * Formats, parses and checks small values, and adds a few helpers for nodes, animators and
 * skeletons. The functions stand alone and keep no results between calls; their only statics are
 * patterns, built once. Time helpers cut a span into whole units, rounding down, and mostly return
 * a term with its parameters rather than finished text. There are two IsEmail functions with
 * different rules, so the namespace matters.
 */
#include "game/second_game/spare/utilities.h"

#include <numbers>
#include "engine/base/pattern.h"
#include "engine/base/strings.h"
#include "engine/base/wall_clock.h"
#include "engine/motion/animator.h"
#include "engine/motion/figure.h"
#include "engine/scene/engine.h"
#include "game/core/debug_util.h"
#include "game/second_game/framework/brenvik_time.h"
#include "game/second_game/services/brenvik_env.h"

namespace second_game {

namespace Brenvik::Utils {

Text FormatBytes(int64_t bytes) {
    constexpr std::pair<int64_t, TextView> Units[] = {{1 << 30, "GB"}, {1 << 20, "MB"}, {1 << 10, "KB"}, {1, "B"}};
    // The units run from large to small, so the first that fits is the largest: 1536 bytes miss GB
    // and MB and become 1536 / 1024 = 1.5 KB. Zero and negative sizes fit none.
    for (auto [size, unit] : Units)
        if (bytes >= size) return Format("{0:##.##} {1}", double(bytes) / size, unit);
    return "0 B";
}

bool IsEmail(TextView inputData) {
    static const Pattern email(R"([-_\pL\p{Nd}]+@[-_\pL\p{Nd}]+\.(com|net|org|edu|mil|tv|biz|info))");
    return email.MatchesAll(inputData);
}

int64_t GetWeekBegin(int64_t ts) {
    constexpr int FirstDayIsThursday = 4;
    int64_t day = ts / BrenvikTime::DaySeconds;
    // Day 0 of the Unix epoch was a Thursday, so adding 4 makes Sunday 0 in the remainder. Day 0
    // gives 0 + 7 - 4 = 3, the first Sunday. A time on a Sunday gives the Sunday after: day 3
    // leads to day 10.
    return (day + 7 - (day + FirstDayIsThursday) % 7) * BrenvikTime::DaySeconds;
}

float ToFloat(TextView text) {
    size_t point = std::min(text.find('.'), text.size());
    double value = 0, weight = 1;
    for (size_t i = 0; i < text.size(); ++i) {
        // Characters below "0", such as "-", count as 0, and letters as 9. The cast keeps bytes
        // above 127 from turning negative. In "-1.5" the sign adds 0, then come 1 and 5 * 0.1, and
        // the result is negated at the end.
        int digit = std::clamp<int>(uint8_t(text[i]), '0', '9') - '0';
        if (i < point) value = value * 10 + digit;
        if (i > point) value += digit * (weight /= 10);
    }
    return float(text.starts_with('-') ? -value : value);
}

Vec3 ToVector3(TextView text) {
    List<Text> pieces = Split(text, ",");
    // The fallback version is used, as the other would repeat the last number for a missing one.
    auto at = [&](int i) { return ToFloat(ElementAtIndexSafety(pieces, i, Text(""))); };
    return {at(0), at(1), at(2)};
}

Text ItemToString(const List<ItemAmount>& items) {
    List<Text> pairs;
    for (auto [id, count] : items) pairs.push_back(Format("{0},{1}", id, count));
    return items.empty() ? "" : "[" + Join(pairs, ";") + "]";
}

}  // namespace Brenvik::Utils

namespace SceneToolExtension {

Vec2 Rotation(Vec2 v, float angle) { return (Quat::Euler({0, 0, -angle}) * Vec3(v)).XY(); }

Vec3 Offset(const Node& node, Vec2 offset) {
    // Only the turn about the vertical axis counts, and the node's height is kept. At 90 degrees
    // an offset of (0, 2) becomes (2, 0), which moves the point 2 along x.
    Vec2 turned = Rotation(offset, node.Rotation().EulerDegrees().y);
    return node.Position() + Vec3(turned.x, 0, turned.y);
}

Quat ToRotation(Vec3 direction) { return direction.Normalised() == Vec3() ? Quat() : Quat::Look(direction); }

Rect GetWorldRect(const Node& node) {
    Rect local = node.LocalRect();
    // Only two opposite corners are carried over, so the result fits nodes that are not turned in
    // the plane.
    Vec3 low = node.ToWorld().Point({local.x, local.y}), high = node.ToWorld().Point({local.Right(), local.Top()});
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}

bool Overlaps(const Node& node, const Node& other) {
    Rect a = GetWorldRect(node), b = GetWorldRect(other);
    return a.x < b.Right() && b.x < a.Right() && a.y < b.Top() && b.y < a.Top();
}

}  // namespace SceneToolExtension

Routine AnimatorExtension::PlayAnimAndWaitOver(Ref<Animator> animator, Text animName) {
    if (!animator) co_return;
    animator->Play(animName);
    animator->Evaluate();
    // At least one frame passes before the first check. The animator is tested again after each
    // wait, as it may have gone meanwhile.
    do co_await NextFrame();
    while (animator && animator->State() == animName && animator->NormalisedTime() <= 1);
}

namespace BrenvikHostFramework::Util {

constexpr int64_t Minute = 60, Hour = 3600, Day = BrenvikTime::DaySeconds;

static Text TwoDigits(int64_t number) { return Format("{0:D2}", number); }

Text FormatTimeStrWithSecond(int64_t seconds) {
    seconds = std::max<int64_t>(seconds, 0);
    return Format("{0}:{1:D2}", seconds / Minute, seconds % Minute);
}

LeftTimeInfo GetLeftTimeInfo(int64_t milliseconds, bool withClockIcon) {
    int64_t s = std::max<int64_t>(milliseconds, 0) / SecondMs;
    auto term = [&](TextView units) { return Format("UI_common_time_{0}{1}", units, withClockIcon ? "_1" : ""); };
    // The two largest units are shown, and only the second is padded: 90061 seconds give "1" day
    // and "01" hour, the rest being dropped.
    if (s >= Day) return {term("h_d"), {ToText(s / Day), TwoDigits(s / Hour % 24)}};
    if (s >= Hour) return {term("h_m"), {ToText(s / Hour), TwoDigits(s / Minute % 60)}};
    if (s >= Minute) return {term("m_s"), {ToText(s / Minute), TwoDigits(s % Minute)}};
    return {term("s"), {TwoDigits(s)}};
}

List<Text> GetTimeParamInfo(int64_t milliseconds) {
    int64_t s = std::max<int64_t>(milliseconds, 0) / SecondMs;
    return {TwoDigits(s / Hour % 24), TwoDigits(s / Minute % 60), TwoDigits(s % Minute)};
}

LeftTimeInfo FormatCommonRewardInfinityTimeWithSecond(int64_t seconds) {
    if (seconds >= Hour) return {"UI_common_time_h", {ToText(seconds / Hour)}};
    return {"UI_common_time_m", {ToText(seconds / Minute)}};
}

LeftTimeInfo FormatLifeTimeStrWithSecond(int64_t seconds) {
    if (seconds >= Day) return {"UI_common_time_d", {ToText(seconds / Day)}};
    // From an hour up only the hour branch of the called function can apply. Below that the term
    // itself is the finished text, such as "2:05" for 125 seconds, and has no parameters.
    return seconds >= Hour ? FormatCommonRewardInfinityTimeWithSecond(seconds)
                           : LeftTimeInfo{FormatTimeStrWithSecond(seconds)};
}

}  // namespace BrenvikHostFramework::Util

namespace BrenvikHostFramework::CommonUtils {

int GetStringLength(TextView str) {
    int length = 0;
    // Counts UTF-16 units, so a character outside the basic plane is a surrogate pair and takes 4
    // columns.
    for (char16_t unit : ToUtf16(str)) length += unit > 0x7F || unit == u'?' ? 2 : 1;
    return length;
}

bool IsIllegalChar(TextView text) {
    static const Pattern plain(R"([0-9a-zA-Z\x{4E00}-\x{9FA5} ]+)");
    return plain.MatchesAll(text);
}

bool ContainsEmoji(TextView text) {
    static const Pattern emoji(
        R"(1/[\x{1F300}-\x{1F3FF}]|[\x{1F400}-\x{1F64F}\x{1F680}-\x{1F6FF}]|[\x{2600}-\x{2B55}]/g)");
    return emoji.IsIn(text);
}

bool IsEmail(TextView email) {
    constexpr int LongestName = 64, LongestHost = 255;
    size_t at = email.find('@');
    // The "@" is checked first because both substr calls depend on its place. The limits count
    // UTF-16 units, and the pattern check comes last.
    return at != email.npos && Utf16Length(email.substr(0, at)) <= LongestName &&
           Utf16Length(email.substr(at + 1)) <= LongestHost && engine::IsEmail(email);
}

bool IsDayAfter(int64_t time, bool useLocal) {
    int64_t now = useLocal ? Engine::Current().wallClock.UtcMs() : BrenvikEnv::GetCurrentTimestampMs();
    // Whole days are compared, not 24 hours elapsed: from 23:59 to 00:01 is already a later day.
    // useLocal chooses the clock, not a time zone.
    return now / DayMs > time / DayMs;
}

void SetLayerRecursive(Node& obj, int layer) {
    obj.SetLayer(layer);
    for (Ref<Node> child : obj.Children()) SetLayerRecursive(*child, layer);
}

float GetSkeletonAnimTime(const Figure& skeleton, TextView aniName) {
    Ref<Skeleton> data = skeleton.skeleton;
    const Skeleton::Animation* animation = data ? data->FindAnimation(aniName) : nullptr;
    if (!animation) DebugUtil::LogError("Animation '{0}' not found.", aniName);
    // A speed of 0, as on a paused figure, counts as 1, which avoids dividing by zero. Two seconds
    // at speed 2 give 1.
    return animation ? animation->seconds / (skeleton.speed > 0 ? skeleton.speed : 1) : 0;
}

}  // namespace BrenvikHostFramework::CommonUtils

}  // namespace second_game
