/*
 * Keeps the player's candy and claims, and decides what is due. Box states, progress and water are
 * not stored but worked out at each call from the candy total, the claimed stages and the config.
 * A claim tests the state, marks the record and then pays, so a second call finds nothing due and
 * returns false.
 */
#include "game/events/candy/halloween_candy_model.h"

#include "game/config/events/event_config.h"
#include "game/cooking/customers/avatar_config.h"
#include "game/cooking/level/in_level_events.h"
#include "game/framework/rewards.h"
#include "game/net/messages/item_changes.h"
#include "game/save/events/storage_activity.h"
#include "game/save/storage_manager.h"

namespace events::candy {

using enum HalloweenCandyStageBoxState;

static HalloweenCandyActivityConfigManager& Tables() { return HalloweenCandyActivityConfigManager::Instance(); }

// Its window has a place for each box, and for no more.
bool HalloweenCandyModel::InitConfigs(TextView configJson) {
    // The loops below run to StageCount too, and Stage() raises an error beyond the last row.
    return Tables().InitConfigs(configJson) && Tables().HalloweenCandyStateConfigs.size() == StageCount;
}

void HalloweenCandyModel::InitFromServerData(const ResActivity& entry) {
    ActivityEntity::InitFromServerData(entry);
    AvatarConfig::InitActivity(NameOf(ActivityType), HalloweenCandyInLevel::AvatarName);
}

bool HalloweenCandyModel::IsActivityOpened() {
    return ActivityEntity::IsActivityOpened() && MeetsConditions(GetActivityConfig());
}

// Unlike the open state, this does not ask for the player's conditions, but for something to
// claim. It therefore turns false with the last claim, even if days are left.
bool HalloweenCandyModel::IsActivityInReward() {
    return ActivityEntity::IsActivityInReward() && GetActivityConfig() && HasClaimingBox();
}

const HalloweenCandyActivityConfig* HalloweenCandyModel::GetActivityConfig() {
    return FirstRowOf(Tables().HalloweenCandyActivityConfigs);
}

StorageCookHalloweenCandyActivity& HalloweenCandyModel::GetStorageActivityData() {
    return RecordIn(GetStorage<StorageActivity>().ActivityHalloweenCandy);
}

void HalloweenCandyModel::ResetStorageActivityData() {
    GetStorage<StorageActivity>().ActivityHalloweenCandy.Remove(StorageKey());
}

void HalloweenCandyModel::AddScoreCount(int score) {
    GetStorageActivityData().CandyCount = GetStorageActivityData().CandyCount + score;
}

void HalloweenCandyModel::Pay(const Text& rewards) const {
    for (auto [id, count] : CommonUtils::RewardStringToData(rewards))
        CommonUtils::AddReward(id, count, {ItemChangeReason::Debug, ActivityId}, true);
}

// --- boxes -----------------------------------------------------------------------------------------------------------

int HalloweenCandyModel::GetOneStageCandyProgress(int stageId) {
    // Every stage is measured against the same total, as candy is not spent. With 30 candies, a
    // stage that needs 20 gives 20 and one that needs 50 gives 30.
    return std::min(*GetStorageActivityData().CandyCount, Stage(stageId).NeedCandy);
}

// The claim is tested first: a claimed box still has its candy and would otherwise come out as
// FIHISH again.
HalloweenCandyStageBoxState HalloweenCandyModel::GetStageBoxState(int stageId) {
    if (GetOneStageClaimedState(stageId)) return CLAIMED;
    return GetOneStageCandyProgress(stageId) >= Stage(stageId).NeedCandy ? FIHISH : DOING;
}

int HalloweenCandyModel::GetClaimStageCount() {
    int count = 0;
    for (int stageId = 1; stageId <= StageCount; ++stageId) count += GetOneStageClaimedState(stageId);
    return count;
}

bool HalloweenCandyModel::ClaimStageReward(int stageId) {
    if (GetStageBoxState(stageId) != FIHISH) return false;
    GetStorageActivityData().ClaimedStage.Set(ToText(stageId), true);
    Pay(Stage(stageId).Reward);
    return true;
}

bool HalloweenCandyModel::HasClaimingBox() {
    for (int stageId = 1; stageId <= StageCount; ++stageId)
        if (GetStageBoxState(stageId) == FIHISH) return true;
    // No box waits here, so what is left is the final reward, which needs all six boxes claimed.
    return GetClaimStageCount() == StageCount && !GetFinalRewardClaimedState();
}

// --- the pumpkin -----------------------------------------------------------------------------------------------------

int HalloweenCandyModel::GetHasWater() {
    // The sum over claimed stages only. If stages 1 and 2 are claimed and give 10 and 15, the
    // pumpkin has 25.
    int water = 0;
    for (int stageId = 1; stageId <= StageCount; ++stageId)
        if (GetOneStageClaimedState(stageId)) water += Stage(stageId).Water;
    return water;
}

bool HalloweenCandyModel::ClaimFinalReward() {
    if (!IsFinalRewardDue()) return false;
    GetStorageActivityData().ClaimedFinalReward = true;
    Pay(GetActivityConfig()->FinalReward);
    return true;
}

}  // namespace events::candy
