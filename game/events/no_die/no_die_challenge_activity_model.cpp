/*
 * Keeps the player's progress through the challenge and decides what is open, won or claimable.
 * Only a won flag for each level and a claimed flag for each egg are saved; the states of levels
 * and eggs are worked out from these and the tables at each call. Winning and falling back change
 * the level flags alone, while claiming changes the egg flags alone. The settings must have been
 * read first, as their getter throws without them.
 */
#include "game/events/no_die/no_die_challenge_activity_model.h"

#include "engine/base/numbers.h"
#include "game/config/time_conversions.h"
#include "game/core/debug_util.h"
#include "game/framework/rewards.h"
#include "game/net/messages/item_changes.h"
#include "game/progress/client_mgr.h"
#include "game/save/events/storage_activity.h"
#include "game/save/storage_manager.h"

namespace events::no_die {

// These keys stand in the player's save, so another format would lose sight of the eggs already
// claimed. Egg 2 has "milestone2Reward".
static Text KeyOfEgg(int eggIndex) { return Format("milestone{0}Reward", eggIndex); }

bool NoDieChallengeActivityModel::InitConfigs(TextView configJson) {
    // A config that reads well but has no settings row is refused too.
    return ChallengeTables().InitConfigs(configJson) && ChallengeTables().GetActivityConfig();
}

const NoDieChallengeConfig& NoDieChallengeActivityModel::GetActivityConfig() {
    const NoDieChallengeConfig* settings = ChallengeTables().GetActivityConfig();
    if (!settings) throw Error("The no-die challenge has no config");
    return *settings;
}

bool NoDieChallengeActivityModel::IsPlayerFarEnough() {
    return ClientMgr::Instance().MainMaxLevel() >= GetActivityConfig().PlayerMinLevel;
}

bool NoDieChallengeActivityModel::IsActivityOpened() {
    // The entity's own test comes first, so while it says no, the settings, which may throw, are
    // not touched.
    return ActivityEntity::IsActivityOpened() && MeetsConditions(&GetActivityConfig()) && IsPlayerFarEnough();
}

bool NoDieChallengeActivityModel::IsActivityInReward() {
    return ActivityEntity::IsActivityInReward() && HasUnCollectedReward() && IsPlayerFarEnough();
}

StorageCookNoDieChallengeActivity& NoDieChallengeActivityModel::GetStorageActivityData() {
    // The lambda gives a record its starting state: no level won, no egg claimed, full lives.
    return RecordIn(GetStorage<StorageActivity>().ActivityNoDieChallenge, [](auto& record) {
        for (const NoDieChallengeLevelConfig& level : ChallengeTables().ChallengeLevelConfigs)
            record.LevelResult.Set(ToText(level.ActivityLevelId), false);
        for (int egg = 1; egg <= GetMaxEggCount(); ++egg) record.RewardResult.Set(KeyOfEgg(egg), false);
        record.Energy = GetActivityConfig().MaxUserEnergy;
    });
}

void NoDieChallengeActivityModel::DEBUG_ClearStorageActivityData() {
    GetStorage<StorageActivity>().ActivityNoDieChallenge.Clear();
}

bool NoDieChallengeActivityModel::GetAoToOpenState() {
    if (!IsActivityOpened()) return false;
    // A reference into the record, so the assignment below changes the save. Asking thus uses up
    // the day's one true answer.
    Saved<int64_t>& last = GetStorageActivityData().LastDisplayEntryWindowTime;
    if (CommonUtils::IsToday(last)) return false;
    last = CommonUtils::GetTimeStamp();
    return true;
}

// --- levels ----------------------------------------------------------------------------------------------------------

int NoDieChallengeActivityModel::GetMaxLevelId() {
    int highest = 0;
    // Takes the highest won number, whether or not all below it are won. A key that is no number
    // counts as 0 and cannot raise the result.
    for (const auto& [id, isWon] : GetStorageActivityData().LevelResult)
        if (isWon) highest = std::max(highest, ParseInt(id).value_or(0));
    return highest;
}

int NoDieChallengeActivityModel::GetRecommendLevelId() {
    for (const NoDieChallengeLevelConfig& level : ChallengeTables().ChallengeLevelConfigs)
        if (!GetStorageActivityData().LevelResult.Get(ToText(level.ActivityLevelId))) return level.ActivityLevelId;
    return -1;
}

ActivityLevelState NoDieChallengeActivityModel::StateOfLevel(int levelId) {
    int highest = GetMaxLevelId();
    if (levelId <= highest) return ActivityLevelState::Passed;
    // With level 4 the highest won, 4 is Passed, 5 is Normal and 6 is Unlock.
    return levelId == highest + 1 ? ActivityLevelState::Normal : ActivityLevelState::Unlock;
}

void NoDieChallengeActivityModel::FinishLevel(int levelId) {
    // The earlier levels are set as well, because a fall back to the check point may have cleared
    // them. With blocks of 5, winning level 8 after such a fall restores 6 and 7.
    for (const NoDieChallengeLevelConfig& level : ChallengeTables().ChallengeLevelConfigs)
        if (level.ActivityLevelId <= levelId)
            GetStorageActivityData().LevelResult.Set(ToText(level.ActivityLevelId), true);
}

void NoDieChallengeActivityModel::ForceBackToCheckPoint(int levelId) {
    // With blocks of 5, level 8 gives (8 - 1) / 5 * 5 + 1 = 6, so 6 and all after it are cleared.
    // The egg flags stay.
    for (const NoDieChallengeLevelConfig& level : ChallengeTables().ChallengeLevelConfigs)
        if (level.ActivityLevelId >= CheckPointOf(levelId))
            GetStorageActivityData().LevelResult.Set(ToText(level.ActivityLevelId), false);
}

// --- eggs ------------------------------------------------------------------------------------------------------------

ChallengeEggState NoDieChallengeActivityModel::StateOfEgg(int eggIndex) {
    // The claimed flag is asked before the levels, so an opened egg stays opened when its block is
    // lost. Otherwise, with blocks of 5, egg 2 needs level 10.
    if (GetStorageActivityData().RewardResult.Get(KeyOfEgg(eggIndex))) return ChallengeEggState::Opened;
    return GetMaxLevelId() >= Step() * eggIndex ? ChallengeEggState::CanOpen : ChallengeEggState::Normal;
}

Map<ResourceId, int> NoDieChallengeActivityModel::RewardsOfEgg(int eggIndex) {
    const NoDieChallengeMilestoneConfig* row = ChallengeTables().GetMilestoneConfigByMilestoneId(eggIndex);
    return row ? CommonUtils::RewardStringToData(row->MilestoneReward) : Map<ResourceId, int>();
}

bool NoDieChallengeActivityModel::HasUnCollectedReward() {
    for (int egg = 1; egg <= GetMaxEggCount(); ++egg)
        if (StateOfEgg(egg) == ChallengeEggState::CanOpen) return true;
    return false;
}

void NoDieChallengeActivityModel::GetReward(int eggIndex) {
    // Egg 0 must be stopped here: it would need Step() * 0 = 0 levels, which even a new player has
    // won.
    if (eggIndex < 1 || eggIndex > GetMaxEggCount())
        return DebugUtil::LogError("活动---不死挑战  错误: 尝试领取一个没有初始化过的奖励");
    if (StateOfEgg(eggIndex) != ChallengeEggState::CanOpen) return;
    // Marked before anything is granted, so a repeated call ends at the state check above.
    GetStorageActivityData().RewardResult.Set(KeyOfEgg(eggIndex), true);
    for (auto [id, count] : RewardsOfEgg(eggIndex))
        CommonUtils::AddReward(id, count, {ItemChangeReason::Debug, "easter", ToText(eggIndex)}, true);
}

}  // namespace events::no_die
