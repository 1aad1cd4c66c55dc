// Small helpers that the second game has its own way of, or that the host lacks. For spans of time as they are shown
// see brenvik_time.h.
#pragma once

#include <stdexcept>

#include "engine/base/map.h"
#include "engine/base/random.h"
#include "engine/scene/node.h"
#include "engine/scene/routine.h"
#include "game/core/collections/collections.h"
#include "game/core/scene/hierarchy.h"
#include "game/core/utils/utils.h"
#include "game/second_game/config/game_rows.h"

namespace engine {
class Animator;
class Figure;
}  // namespace engine

namespace second_game {

namespace Brenvik::Utils {

// "1.5 KB"
Text FormatBytes(int64_t bytes);
// Only of a few well-known endings.
bool IsEmail(TextView inputData);
// The start of the next Sunday of UTC, in seconds.
int64_t GetWeekBegin(int64_t ts);
// Reads whatever it is given: what is no digit counts as the nearest one, and a first "-" as the sign.
float ToFloat(TextView text);
// "1,2.5,3"
Vec3 ToVector3(TextView text);
// "[11,5;12,1]"
Text ItemToString(const List<ItemAmount>& items);
using core::Utils::RandomByWeight;

// The nearest one that there is.
template <class T>
T ElementAtIndexSafety(const List<T>& list, int index) {
    return list.empty() ? T() : list[Clamp(index, 0, list.size() - 1)];
}
template <class T>
T ElementAtIndexSafety(const List<T>& list, int index, const T& fallback) {
    return index >= 0 && index < list.size() ? list[index] : fallback;
}
template <class T>
T GetRandomValue(const List<T>& list) {
    if (list.empty()) throw std::invalid_argument("列表不能为空或长度为0");
    return list[SharedRandom().IntBelow(0, list.size())];
}
// Of three or more, the first never stays in its place.
template <class T>
List<T> Shuffle(List<T> data) {
    if (data.size() == 2 && SharedRandom().IntBelow(0, 10000) < 5000) std::swap(data[0], data[1]);
    for (int i = 0; i < data.size() - 2; ++i) std::swap(data[i], data[SharedRandom().IntBelow(i + 1, data.size())]);
    return data;
}

}  // namespace Brenvik::Utils

namespace SceneToolExtension {

inline void Reset(Ref<Node> node) { core::TransformExtension::Reset(node); }
// Clockwise, in degrees.
Vec2 Rotation(Vec2 v, float angle);
// The point on the ground that lies so far to the node's right and front.
Vec3 Offset(const Node& node, Vec2 offset);
Quat ToRotation(Vec3 direction);
Rect GetWorldRect(const Node& node);
// Touching is not enough.
bool Overlaps(const Node& node, const Node& other);
inline void SetTop(Node& node, float newTop) { node.SetOffsets(node.OffsetMin(), {node.OffsetMax().x, -newTop}); }
inline void SetBottom(Node& node, float value) { node.SetOffsets({node.OffsetMin().x, value}, node.OffsetMax()); }

}  // namespace SceneToolExtension

namespace AnimatorExtension {

// Also over when another state takes its place, or the animator goes.
Routine PlayAnimAndWaitOver(Ref<Animator> animator, Text animName);

}  // namespace AnimatorExtension

namespace BrenvikHostFramework::Util {

// A term and what fills it; without parameters a finished text.
struct LeftTimeInfo {
    Text term;
    List<Text> parameter{};
};

// "62:05"
Text FormatTimeStrWithSecond(int64_t seconds);
LeftTimeInfo GetLeftTimeInfo(int64_t milliseconds, bool withClockIcon);
// Hours, minutes and seconds of two digits each; whole days are dropped.
List<Text> GetTimeParamInfo(int64_t milliseconds);
LeftTimeInfo FormatCommonRewardInfinityTimeWithSecond(int64_t seconds);
LeftTimeInfo FormatLifeTimeStrWithSecond(int64_t seconds);
// A key; the last when nothing weighs.
inline int RandomIndexByWeight(const Map<int, int>& idWeights) { return core::Utils::RandomByWeight(idWeights); }

// Every order is as likely.
template <class T>
void Shuffle(List<T>& list) {
    for (int k = list.size(); k > 1; --k) std::swap(list[SharedRandom().IntBelow(0, k)], list[k - 1]);
}

}  // namespace BrenvikHostFramework::Util

namespace BrenvikHostFramework::CommonUtils {

// In columns: what is not ASCII takes two, and so does "?".
int GetStringLength(TextView str);
// Against its name: true for a text of only Latin letters, digits, ideographs and spaces.
bool IsIllegalChar(TextView text);
bool ContainsEmoji(TextView text);
bool IsEmail(TextView email);
// Whether a later day of UTC has begun since that time in milliseconds.
bool IsDayAfter(int64_t time, bool useLocal);
// To the nearest; below 0, towards 0.
constexpr int UpToMultipleOf3(int value) { return (value / 3 + (value % 3 > 1)) * 3; }
void SetLayerRecursive(Node& obj, int layer);
// At the figure's speed; 0, with an error in the log, when it has no such animation.
float GetSkeletonAnimTime(const Figure& skeleton, TextView aniName);

// The last never stays in its place.
template <class T>
void ListRandom(List<T>& sources) {
    for (int i = 0; i < sources.size(); ++i)
        std::swap(sources[i], sources[SharedRandom().IntBelow(0, sources.size() - 1)]);
}
using ::CommonUtils::Merge;

}  // namespace BrenvikHostFramework::CommonUtils

}  // namespace second_game
