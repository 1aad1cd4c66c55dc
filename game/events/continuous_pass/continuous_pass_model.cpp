/*
 * Keeps a run of levels that have to be won one after the other, with the price of another try and
 * a reward claimed once. EnterGame moves the progress from storage into curLevelIndex and zeroes
 * the stored one, and Win writes it back raised by one, so leaving without a win starts the run
 * over. Win, CostNum and Replay rely on the index that EnterGame has set.
 */
#include "game/events/continuous_pass/continuous_pass_model.h"

#include "engine/base/record.h"
#include "game/config/events/event_config.h"
#include "game/events/continuous_pass/continuous_pass_reports.h"
#include "game/events/shared/event_rewards.h"
#include "game/framework/user_data_moudule.h"
#include "game/net/messages/item_changes.h"
#include "game/progress/cooking_data_utils.h"
#include "game/save/storage_manager.h"

namespace events::continuous_pass {

RECORD(ContinuousPassActivityConfig)

bool ContinuousPassConfigManager::InitConfigs(TextView configJson) {
    return ReadEventConfig(configJson, NoEventConfig, [this](const ConfigDocument& pass) {
        auto row = pass.FirstRow<ContinuousPassActivityConfig>(ConfigConst::C_ActivityTableName);
        // CostNum always picks an entry of this list, so an empty one is refused on reading.
        if (row.ReplayCost.empty()) throw Error("another try has no price");
        ContinuousPassConfigs = {row};
    });
}

const ContinuousPassActivityConfig* ContinuousPassConfigManager::GetActivityConfig() const {
    return FirstRowOf(ContinuousPassConfigs);
}

bool ContinuousPassModel::IsActivityOpened() {
    // The base check comes first, before the config is used. A claimed reward closes the event for
    // this player.
    return ActivityEntity::IsActivityOpened() && HasMapRes(ActivityConfig()->BindMapId) &&
           MeetsConditions(ActivityConfig()) && !GetStorageActivityData().IsClaimedReward;
}

StorageCookContinuousPassActivity& ContinuousPassModel::GetStorageActivityData() {
    return RecordIn(GetStorage<StorageActivity>().ActivityContinuousPass);
}

void ContinuousPassModel::Reset() { GetStorage<StorageActivity>().ActivityContinuousPass.Remove(StorageKey()); }

void ContinuousPassModel::SendShowEntryBI() {
    if (OnceADay(GetStorageActivityData().SendShowEntryBIDay)) ReportEntryShown();
}

// --- the five levels -------------------------------------------------------------------------------------------------

LevelModel* ContinuousPassModel::GetShouldPlayLevel() {
    return CookingDataUtils::FindContinuousPassLevel(GetCurIndex(false));
}

void ContinuousPassModel::EnterGame(int mapId) {
    if (!IsActivityMap(mapId)) return;
    curLevelIndex = GetCurIndex(false);
    // With 2 stored, entering keeps 2 in memory and stores 0; a win then stores 3.
    GetStorageActivityData().LevelIndex = 0;
}

void ContinuousPassModel::Win(int mapId) {
    if (IsActivityMap(mapId)) GetStorageActivityData().LevelIndex = curLevelIndex + 1;
}

int ContinuousPassModel::CostNum() const {
    const List<int>& prices = ActivityConfig()->ReplayCost;
    // With prices of 10, 20 and 30, the indices 0 and 1 cost 10, 2 costs 20, and 3 and above cost
    // 30.
    return prices[std::clamp<int>(curLevelIndex - 1, 0, prices.size() - 1)];
}

void ContinuousPassModel::Replay() {
    ReportReplayBought();
    // The level is sent counted from 1, while the index counts from 0.
    UserDataMoudule::CostRes(ResourceId::Gem, CostNum(),
                             {ItemChangeReason::ContinuousPassReplay, ToText(curLevelIndex + 1)}, true);
}

bool ContinuousPassModel::IsRewardDue() {
    // The config is tested first, which also lets TryClaimReward use it without a check.
    return ActivityConfig() && IsFinishAllLevels() && !GetStorageActivityData().IsClaimedReward;
}

bool ContinuousPassModel::TryClaimReward() {
    if (!IsRewardDue()) return false;
    ReportClaimed();
    // Marked before the grant, so that another call made during it finds nothing due.
    GetStorageActivityData().IsClaimedReward = true;
    Grant(Rewards(), {ItemChangeReason::ContinuousPassReward, ActivityConfig()->Reward});
    return true;
}

}  // namespace events::continuous_pass
