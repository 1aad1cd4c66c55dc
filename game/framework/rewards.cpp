/*
 * Finds the keeper of a resource and grants or reads through it, and turns reward texts into ids
 * and amounts. AddReward and GetRewardById share RewardOwnerOf, so an id it doesn't know can be
 * neither granted nor counted. Both text readers build on ReadRewardEntries, which passes on only
 * entries made wholly of numbers, and they differ in how they treat repeated ids and a third
 * number.
 */
#include "game/framework/rewards.h"

#include "engine/base/numbers.h"
#include "engine/base/strings.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/core/debug_util.h"
#include "game/core/events/resource_events.h"
#include "game/framework/reward_owners.h"
#include "game/framework/user_data_moudule.h"

namespace CommonUtils {
namespace {

void GrantByPurse(ResourceId id, int amount, const ItemChangeReasonArgs& reason) {
    UserDataMoudule::AddRes(id, amount, reason, true);
}

// clang-format off
constexpr RewardOwner Purse{
    GrantByPurse,
    [](ResourceId id) -> int64_t { return UserDataMoudule::GetRes(id); }};
// Grants just as Purse does, but reports 0 whatever the purse holds.
constexpr RewardOwner UntoldPurse{
    GrantByPurse,
    [](ResourceId) -> int64_t { return 0; }};
// clang-format on

// Null for what can't be a reward.
const RewardOwner* RewardOwnerOf(ResourceId id) {
    using enum ResourceId;
    // Owners that entered themselves come first, so they also take over ids listed below.
    if (const RewardOwner* owner = RewardOwners::Instance().Find(id)) return owner;
    // Needs the ids of these coins to lie together in the enum, with no other resource between
    // them.
    if (id >= BattlePassEventCoin && id <= BattlePassEventCoin_12) return &Purse;
    switch (id) {
        case Gem:
        case Coin:
        case Key:
        case NewKey:
        case RedGem:
        case SpringDayTicket:
        case SummerDayTicket:
        case FoodAdventureCoin:
            return &Purse;
        case GachaCoin:
        case RouletteDrawDiamondCoin:
        case RouletteDrawBoostCoin:
        case SummerDayCoin:
        case HalloweenCoin:
        case MergeEventCoin:
            return &UntoldPurse;
        default:
            return nullptr;
    }
}

// The numbers of each entry that has at least two, and nothing else.
List<List<int>> ReadRewardEntries(TextView text, char entrySeparator, char pairSeparator) {
    List<List<int>> entries;
    if (text.empty()) return entries;
    for (const Text& entry : Split(text, {&entrySeparator, 1})) {
        List<Text> parts = Split(entry, {&pairSeparator, 1});
        List<int> numbers;
        for (const Text& part : parts)
            if (std::optional<int> number = ParseInt(part)) numbers.push_back(*number);
        // A part that is no number is missing from the numbers, so the counts differ and the whole
        // entry is dropped: "201,100,x" has three parts but two numbers.
        if (numbers.size() >= 2 && numbers.size() == parts.size())
            entries.push_back(std::move(numbers));
        else
            DebugUtil::LogError("Skipped \"{0}\" in the rewards \"{1}\"", entry, text);
    }
    return entries;
}

}  // namespace

void AddReward(ResourceId rewardId, int64_t value, const ItemChangeReasonArgs& reason, bool dispatchEvent) {
    if (const TableGlobalItem* item = GameConfigManager::Instance().GetResConfigById(int(rewardId)))
        AddReward(*item, value, reason, dispatchEvent);
}

void AddReward(const TableGlobalItem& item, int64_t value, const ItemChangeReasonArgs& reason, bool dispatchEvent) {
    auto id = ResourceId(item.id);
    // Owners take an int, so the value is held in range first: -5 grants 0, and 3000000000 grants
    // 2147483647 instead of overflowing.
    if (const RewardOwner* owner = RewardOwnerOf(id))
        owner->grant(id, int(std::clamp<int64_t>(value, 0, INT32_MAX)), reason);
    else
        DebugUtil::LogError("ResourceId = {0}加资源失败", NameOf(id));
    if (dispatchEvent) EventDispatcher::Instance().DispatchEvent(ResChangeEvent(id, ResHostUI::None));
}

int64_t GetRewardById(ResourceId rewardId) {
    const RewardOwner* owner = RewardOwnerOf(rewardId);
    // The row in the table of items is required here too, as it is for granting by id.
    return owner && GameConfigManager::Instance().GetResConfigById(int(rewardId)) ? owner->holding(rewardId) : 0;
}

List<Proceeds> GetProceedsList(TextView text) {
    List<Proceeds> rewards;
    // Numbers after the second are ignored: "201,100,50" gives 100 here, but 50 in
    // RewardStringToData.
    for (const List<int>& entry : ReadRewardEntries(text, '#', ','))
        rewards.push_back({ResourceId(entry[0]), entry[1]});
    return rewards;
}

Map<ResourceId, int> RewardStringToData(TextView text, char entrySeparator, char pairSeparator) {
    Map<ResourceId, int> rewards;
    // With two numbers the last is the amount itself, so the minimum changes nothing; "201,100,50"
    // gives 50. Entries of more than three numbers are left out without a log.
    for (const List<int>& entry : ReadRewardEntries(text, entrySeparator, pairSeparator))
        if (entry[0] != 0 && entry.size() <= 3) rewards[ResourceId(entry[0])] = std::min(entry[1], entry.back());
    return rewards;
}

Map<ResourceId, int> RewardDoubleListToDictionary(const List<int>& ids, const List<int>& amounts) {
    Map<ResourceId, int> rewards;
    // The amounts must be at least as many as the ids, whose count rules the loop; surplus amounts
    // are ignored.
    for (int i = 0; i < ids.size(); ++i) rewards[ResourceId(ids[i])] = amounts[i];
    return rewards;
}

}  // namespace CommonUtils
