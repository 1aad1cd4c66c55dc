// Small things that every feature needs: enciphered preferences, time stamps, texts of numbers, draws by weight.
// Time stamps count from 1970-01-01 00:00 UTC, and days are UTC days.
#pragma once

#include "engine/base/calendar.h"
#include "engine/base/files.h"
#include "engine/base/function.h"
#include "engine/base/map.h"
#include "engine/scene/node.h"
#include "game/rooms.h"

namespace engine {
class Animator;
}

namespace core::Utils {

// Stored values

// Keeps a text enciphered among the preferences. An empty one raises an Error.
void SaveToLocal(TextView key, TextView data);
// The default when there is no such value, or when it is damaged, which is logged.
Text ReadFromLocal(TextView key, const Text& defaultData = "");

// Time

// Now; the seconds are rounded to the nearest.
int64_t TotalSeconds();
int64_t TotalMilliseconds();
DateTime Now();

// Now in milliseconds and in whole seconds, but as the local clock counts since the epoch: an hour ahead in summer.
int64_t GetTimeStamp();
int64_t GetTimeStampSeconds();
// Of a UTC date, and of a local one as the local clock counts; in milliseconds.
int64_t GetTimeStamp(DateTime date);
int64_t GetLocalTimeStamp(DateTime localDate);

// The UTC date of a time stamp, and of so many seconds from now.
DateTime ParseTime(int64_t seconds);
DateTime ParseTimeMilliSecond(int64_t milliseconds);
DateTime ParseTimeFromNow(int64_t countdown);

// Seconds until a UTC date or a time stamp in seconds, and since a UTC date.
double Countdown(DateTime date);
double Countdown(int64_t seconds);
double PastTime(DateTime pastTime);

int GetDayBySeconds(int64_t seconds);
// How many midnights lie between the two, in either order.
int GetDayInterval(int64_t seconds1, int64_t seconds2);
bool IsSameDay(int64_t seconds1, int64_t seconds2);
// The next midnight, in seconds.
int64_t GetTomorrowTimestamp();

// The local date and time: of now, and of a time stamp in milliseconds by the zone's present offset.
Text GetDateString();
Text GetTimeStampDateString(double timeStamp, TextView format);
// A duration: GetTimeString("%hh:%mm:%ss", 3725) is "01:02:05". There are %d, %h, %m and %s, doubled for two digits,
// and beside %mm also %ms. A unit takes all that the next larger one doesn't show.
Text GetTimeString(TextView format, int seconds);
// The same as every countdown shows it: "0:05", "12:05", "25:02:05".
Text ClockText(int64_t seconds);

// Numbers and codes

// A whole number as the player's language groups it: "1,235", in German "1.235".
Text FormatNumber(const FormatArg& number);
// What stands between its groups of digits from now on. LocalizationManager tells it with each language.
void SetDigitGroup(TextView sign);
// "$1,234.50" and "1.5M", in every language.
Text FormatMoney(float number);
Text FormatSize(float bytes);
// How many of something there are: "×1,400".
Text TimesText(const FormatArg& number);
// The last two digits of the id, as a number.
Text GetLevelDisplay(int levelId);
// A player's id as players see it, and back; what is no such text raises an Error.
Text PlayerIdToString(uint64_t playerId);
uint64_t StringToPlayerId(TextView text);
// In upper-case hexadecimal digits; letters outside ASCII count as "?".
Text GetMD5Hash(TextView input);

// Draws

// A key by its weight; the last one when nothing has any weight, and 0 of an empty map.
int RandomByWeight(const Map<int, int>& idWeights);
// An index by its weight; 0 when nothing has any.
int RandomByWeight(const List<int>& weights);
// All numbers from the first to the last, in random order.
List<int> GetRandomList(int first, int last);

// Texts

// Without control characters, invisible ones and most emoji.
Text Validate(TextView text);
Text RemoveEmoji(TextView text, TextView pattern);
// The values of each name in "page?a=1&b=2", as they are written there.
Map<Text, List<Text>> ParseQueryString(TextView query);
// The same JSON with one member a line. What is no JSON raises an Error.
Text ConvertJsonString(TextView json);

// Scene and platform

// Turns it about the upright axis to the nearest right angle.
void AmendBuildingRotation(Ref<Node> building);
void JumpToAnimation(Ref<Animator> animator, TextView stateName, float normalizedTime);
void GetADIDByPlatformAsync(Function<void(const Text& id, bool success, const Text& error)> callback);
inline bool IsDiskFull(FileResult result) { return result.kind == FileResult::DiskFull; }

}  // namespace core::Utils
