/*
 * Reads the streak's configuration and answers from it, together with the saved count of wins, how
 * far the streak has come and which boosts it gives. Only the first row of the table is used. The
 * count itself lies in the event's record, while the streak member handles what is at stake during
 * a level.
 */
#include "game/events/win_streak/win_streak_activity_model.h"

#include "engine/base/record.h"
#include "game/config/events/event_config.h"
#include "game/save/events/storage_activity.h"

namespace events::win_streak {

RECORD(WinStreakConfig)

bool WinStreakConfigManager::InitConfigs(TextView configJson) {
    return ReadEventConfig(configJson, "活动---WinStreakConfig activity config error!",
                           [this](const ConfigDocument& event) {
                               WinStreakConfigs = event.Rows<WinStreakConfig>(ConfigConst::C_ActivityTableName);
                               AddEventTexts(event);
                           });
}

const WinStreakConfig* WinStreakConfigManager::GetWinStreakConfig() const { return FirstRowOf(WinStreakConfigs); }

static const WinStreakConfig* StreakRow() { return WinStreakConfigManager::Instance().GetWinStreakConfig(); }

bool WinStreakActivityModel::InitConfigs(TextView configJson) {
    // A table without rows fails just like a broken one, and MAX_LEVEL_MARK then keeps its earlier
    // value.
    if (!WinStreakConfigManager::Instance().InitConfigs(configJson) || !StreakRow()) return false;
    MAX_LEVEL_MARK = StreakRow()->MinWinLevelAmout;
    return true;
}

bool WinStreakActivityModel::IsMeetActivityOpenCondition() const {
    // Find can answer that there is no record. GetStorageActivityData returns a reference, so it
    // couldn't tell who has taken part.
    return StreakRow() &&
           (MeetsConditions(StreakRow()) || GetStorage<StorageActivity>().ActivityWinStreak.Find(StorageKey()));
}

StorageCookWinStreakActivity& WinStreakActivityModel::GetStorageActivityData() {
    return RecordIn(GetStorage<StorageActivity>().ActivityWinStreak);
}

int WinStreakActivityModel::GetLevelCountLimitWithReward() {
    // An open event implies that there is a row, so it can be read without a check.
    return IsActivityOpened() ? StreakRow()->MinWinLevelAmout : 0;
}

float WinStreakActivityModel::GetActivedPercent() {
    if (!IsActivityOpened()) return 0;
    int64_t wins = GetWinLevelContinuousAmount(), needed = StreakRow()->MinWinLevelAmout;
    // A goal of 0 counts as reached and is never divided by. Two wins of three give about 0.67.
    return wins >= needed ? 1 : float(wins) / float(needed);
}

List<BoostTypeEnum> WinStreakActivityModel::Prizes() {
    List<BoostTypeEnum> boosts;
    if (const WinStreakConfig* row = StreakRow())
        for (int id : row->BuffReward) boosts.push_back(BoostTypeEnum(id));
    return boosts;
}

List<BoostTypeEnum> WinStreakActivityModel::GetActivedBuffs() {
    // Reaching the goal yields exactly 1, so no rounding can hold the boosts back.
    return GetActivedPercent() >= 1 ? Prizes() : List<BoostTypeEnum>();
}

void WinStreakActivityModel::SaveCurrentWinCount() {
    if (IsActivityOpened()) streak.PutAtStake(GetStorageActivityData().WinLevelContinuousAmount);
}

void WinStreakActivityModel::RecoveryWinCount() {
    if (IsActivityOpened()) streak.Win(GetStorageActivityData().WinLevelContinuousAmount);
}

}  // namespace events::win_streak
