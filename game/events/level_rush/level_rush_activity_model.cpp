/*
 * Keeps the player's way through the steps in a stored record and pays the boxes. State names the
 * step being worked toward, and ClaimedList holds the Ids of the paid ones. ProgressAfterWin and
 * StepsOfNextWin forecast a win without changing progress, and AddProgress applies that same
 * forecast, so the win window can show beforehand what will be credited.
 */
#include "game/events/level_rush/level_rush_activity_model.h"

#include "game/config/events/event_config.h"
#include "game/framework/rewards.h"
#include "game/net/messages/item_changes.h"
#include "game/save/events/storage_activity.h"
#include "game/save/storage_manager.h"

namespace events::level_rush {

static const LevelRushActivityConfig* RushRow() {
    return LevelRushConfigManager::Instance().GetLevelRushActivityConfig();
}

bool LevelRushActivityModel::InitConfigs(TextView configJson) {
    // A config without an activity row is refused too, since the forecasts dereference RushRow()
    // unchecked.
    return LevelRushConfigManager::Instance().InitConfigs(configJson) && RushRow();
}

bool LevelRushActivityModel::IsActivityOpened() {
    return ActivityEntity::IsActivityOpened() && MeetsConditions(RushRow());
}

StorageCookLevelRushActivity& LevelRushActivityModel::GetStorageActivityData() {
    // Steps are numbered from 1, so a new record starts there.
    return RecordIn(GetStorage<StorageActivity>().ActivityLevelRush, [](auto& record) { record.State = 1; });
}

void LevelRushActivityModel::Reset() { GetStorage<StorageActivity>().ActivityLevelRush.Remove(StorageKey()); }

const Step* LevelRushActivityModel::GetStateRewardConfig(int state) { return FirstRowOf(Steps(), &Step::State, state); }

// With steps needing 3 and 8, the way to the second begins at 3 and the way to the first at 0.
int LevelRushActivityModel::StartOf(const Step& step) {
    const Step* before = GetStateRewardConfig(step.State - 1);
    return before ? before->NeedProgress : 0;
}

const Step* LevelRushActivityModel::LastPaidStep() {
    const StorageCookLevelRushActivity& record = GetStorageActivityData();
    if (record.ClaimedList.empty()) return nullptr;
    // State is normally one past the last paid step, but stays put after the final one. Of four
    // steps, two claims with State 3 give step 2, while four claims with State 4 give step 4.
    return GetStateRewardConfig(record.ClaimedList.size() == MaxState() ? MaxState() : std::max(1, record.State - 1));
}

int LevelRushActivityModel::ProgressAfterWin() {
    // The last win may overshoot: 9 of 10 with 2 for each win becomes 11, and then it stays.
    return Progress() + (Progress() < RushRow()->MaxProgress ? RushRow()->Progress : 0);
}

List<Step> LevelRushActivityModel::StepsOfNextWin() {
    List<Step> due;
    if (Progress() >= RushRow()->MaxProgress) return due;
    // One win can pay several steps: from 4 to 7 it reaches those needing 5 and 6. The claimed
    // check keeps a final step, where State stays, from being paid twice.
    for (const Step* step = GetCurrentStateRewardConfig();
         step && step->NeedProgress <= ProgressAfterWin() && !IsClaimedReward(step->Id);
         step = GetStateRewardConfig(step->State + 1))
        due.push_back(*step);
    return due;
}

void LevelRushActivityModel::AddProgress() {
    if (!IsActivityOpened()) return;
    // Gathered before the record changes; afterwards it would forecast the win after this one.
    List<Step> due = StepsOfNextWin();
    StorageCookLevelRushActivity& record = GetStorageActivityData();
    record.Progress = ProgressAfterWin();
    for (const Step& step : due) {
        record.ClaimedList.Add(step.Id);
        if (const Step* next = GetStateRewardConfig(step.State + 1)) record.State = next->State;
        for (auto [id, count] : step.RewardList())
            CommonUtils::AddReward(id, count, {ItemChangeReason::LevelrushReward, NameOf(id)}, false);
    }
}

}  // namespace events::level_rush
