// Rewards as tables and the server describe them, and their way to whoever keeps them.
//
//     for (auto [id, amount] : CommonUtils::GetProceedsList("201,100#302,1800"))
//         CommonUtils::AddReward(id, amount, {ItemChangeReason::DailyBonus}, true);
//
// Texts with ";" between their entries are read by StringUtils::StringToAwards.
#pragma once

#include "game/analytics/item_change_reason_args.h"
#include "game/core/proceeds.h"

namespace config {
struct TableGlobalItem;
}

namespace CommonUtils {

// Grants through the resource's owner: purse, lives, boosts or tickets. What lasts for a time is given in seconds. With
// `dispatchEvent` the bars are told. An id without a row in the table of items is skipped.
void AddReward(ResourceId rewardId, int64_t value, const ItemChangeReasonArgs& reason, bool dispatchEvent);
void AddReward(const TableGlobalItem& item, int64_t value, const ItemChangeReasonArgs& reason, bool dispatchEvent);

// What the player holds of it; of what lasts for a time, the milliseconds left. The coins of the gacha, the roulette,
// the summer day, Halloween and the merge event read as 0: ask UserDataMoudule for those.
int64_t GetRewardById(ResourceId rewardId);

// Both read "201,100#101,5", and log and skip an entry that is no id with an amount.
// In the order of the text, with repeated ids.
List<Proceeds> GetProceedsList(TextView text);
// The last entry of an id wins, id 0 is left out, and a third number caps the amount.
Map<ResourceId, int> RewardStringToData(TextView text, char entrySeparator = '#', char pairSeparator = ',');

// Pairs the two by their index; the last of an id wins.
Map<ResourceId, int> RewardDoubleListToDictionary(const List<int>& ids, const List<int>& amounts);

}  // namespace CommonUtils
