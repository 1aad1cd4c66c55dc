// Readers of what tables write into one text: numbers, lists, rewards, colours, places. None of them fails: what can't
// be read is logged, and counts as 0 or as nothing.
#pragma once

#include "engine/base/list.h"
#include "engine/base/maths.h"
#include "game/core/ui_item_data.h"

namespace net {
struct Mail_Reward;  // game/net/messages/mail.h
}

namespace core::StringUtils {

// A text that is none gives 0 without a word.
int StringToInt(const Text& text);
uint32_t StringToUInt(const Text& text);

// "1,2,3". Of an empty text the first makes an empty list, the second a list with one 0.
List<int> ParseToIntList(const Text& text);
List<int> StringToIntList(const Text& text);

// "a#b#c"; an empty text is one empty piece.
List<Text> ParseToStringList(const Text& text);
// The pieces between separators; an empty text has none.
List<Text> TryParse(TextView text, char separator);

// Rewards as "101,5;201,100": an id and a count each. Entries may also be parted by another separator.
List<UIItemData> StringToAwards(const Text& award);
List<UIItemData> StringToAwards(const Text& award, char separator);
inline List<UIItemData> StringToRewardDatas(const Text& award) { return StringToAwards(award); }
// What a mail has attached; nothing unless it is a currency or an item.
UIItemData RewardsToAward(const net::Mail_Reward& reward);

// "FF8000"; white for anything else.
Colour StringToColor(TextView hex);

// "15,0,-20" in tenths, and the same in whole units.
Vec3 StringToVector3(TextView text);
Vec3 StringToVector3Test2(TextView text);
// A camera's "position;angles;field of view", the first two in tenths. False, and a fallback view, for anything else.
bool ParsePosAndRot(TextView text, Vec3& position, Quat& rotation, float& fov);

// "LEVEL_START" becomes "LevelStart".
Text UPPER_UNDERLINE_2_UpperCamelCase(const Text& text);
// So many blanks.
Text GetDummyString(int length);

}  // namespace core::StringUtils
