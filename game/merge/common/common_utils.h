// Where the merge game counts time, writes it and draws lots otherwise than the rest of the game. For all else it uses
// ::CommonUtils, which this namespace passes on.
#pragma once

#include "engine/base/calendar.h"
#include "engine/base/random.h"
#include "game/core/utils/time_utils.h"
#include "game/store/store_utils.h"
#include "game/ui/layout_utils.h"

namespace merge::KD4::CommonUtils {

using namespace ::CommonUtils;

// --- time ------------------------------------------------------------------------------------------------------------

// The merge clock: milliseconds since 1970 as the local clock counts them, so an hour ahead in summer.
int64_t GetTimeStamp();
// What the local clock showed at a time of the merge clock.
DateTime ConvertFromUnixTimestamp(uint64_t timestamp);
int64_t ConvertDateTimeToTimeStamp(DateTime local);
bool IsSameDayWithToday(uint64_t milliseconds);
// UTC, by the device.
int64_t GetTimeStampSecond();
// The merge clock as it would be without a time zone.
int64_t GetUTCTime();
// Whether that time of the merge clock lies before today's local midnight.
bool IsBeforeToday(int64_t timestamp);

core::TimeUtils::TimeUnits UnitsInPlayersLanguage();
// "02:05", "01:02:05", "1d 01h", "2d"
Text DisplayTimeStr(int second);
// "01:02:05"; from a day on "1d 01:02" in full, else "1d 1h" or "1d".
Text FormatLongToTimeStr(int64_t milliseconds, bool usingFullFormat);
// Until that second of the server's clock; `finishStr` from then on.
Text CountDown(int64_t endSeconds, bool& isCountEnd, const Text& finishStr);

// --- lots: -1 where nothing can be drawn -----------------------------------------------------------------------------

int RandomIndexByWeight(const List<int>& weights);
// By a fraction of their sum, rounded up.
int RandomIndexByProbability(const List<int>& weights);

template <class T, class WeightOf>
T RandomOneByWeight(const List<T>& data, WeightOf getWeight) {
    List<int> weights;
    for (const T& element : data) weights.push_back(getWeight(element));
    int drawn = RandomIndexByWeight(weights);
    return drawn < 0 ? T() : data[drawn];
}

// --- texts and the player --------------------------------------------------------------------------------------------

// "201,100;101,5,3": the smaller of two amounts counts, and the id -1 is left out. An Error for what is no number.
Map<int, int> RewardStringToData(TextView rewardString, char splitChar1, char splitChar2);
bool IsEmail(TextView email);

// --- the screen ------------------------------------------------------------------------------------------------------

float GetScreenRatio();  // the longer side by the shorter
bool IsPad();
// The larger half of the pixels that a notch takes from the top.
int SafeAreaOffset();
inline bool IsNotch() { return SafeAreaOffset() > 0; }
// Lowers the node's upper edge by so much, or below a notch, if there is one.
void NotchAdapte(Ref<Node> rect, float offsetSet);
void NotchAdapte(Ref<Node> rect);
// Pixels and dp, of which 160 are an inch on any screen.
float Px2Dp(float px);
float Dp2Px(float dp);

// Grows from nothing with a swing; on a squarish screen to a little less, if asked.
void TweenOpen(Ref<Node> node, bool adjustPad);

// --- nodes -----------------------------------------------------------------------------------------------------------

// None, and a line in the log, where there is none at that path.
Ref<Node> FindObject(Ref<Node> root, TextView name);
// Of the children "Item1", "Item2" and so on, as far as they have one.
template <class T>
List<Ref<T>> FindChildren(Ref<Node> root, TextView prefixKey, int startIdx) {
    List<Ref<T>> found;
    for (int number = startIdx; root && number <= root->ChildCount(); ++number)
        if (Ref<Node> child = root->Find(Format("{0}{1}", prefixKey, number)); child && child->Get<T>())
            found.push_back(child->Get<T>());
    return found;
}
// A copy of that template shows below the node for so long.
void PlayOneShotParticle(Ref<Node> parent, TextView path, float delayDestroy);
// Brings one of its corners to a point of its parent: (0, 0) is the bottom left one, (1, 1) the top right one.
void SetCornerPosition(Ref<Node> rect, Vec2 corner, Vec2 point);
// Calls when so many frames have ended.
Routine DelayWorkFrame(int delayFrame, Function<void()> action);

}  // namespace merge::KD4::CommonUtils
