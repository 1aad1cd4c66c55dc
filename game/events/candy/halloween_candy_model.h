// Halloween's candy: customers in costume bring some, a won level keeps it, and the total opens boxes. Each box waters
// a pumpkin, which holds the last reward. Candy is never spent.
#pragma once

#include "game/analytics/item_change_reason_args.h"
#include "game/events/candy/halloween_candy_activity_config_manager.h"
#include "game/live/activity_entity.h"
#include "game/save/events/season_records.h"

namespace events::candy {

enum class HalloweenCandyStageBoxState { DOING, FIHISH, CLAIMED };

class HalloweenCandyModel : public ActivityEntityBaseModel<HalloweenCandyModel> {
    COMPONENT(HalloweenCandyModel)
public:
    static constexpr int StageCount = 6;

    void InitFromServerData(const ResActivity& entry) override;
    bool IsActivityOpened() override;
    // Only while something waits to be claimed.
    bool IsActivityInReward() override;
    static const HalloweenCandyActivityConfig* GetActivityConfig();
    StorageCookHalloweenCandyActivity& GetStorageActivityData();

    void AddScoreCount(int score);

    // --- Boxes, by their stages from 1 ---

    static const HalloweenCandyStageConfig& Stage(int stageId) {
        return HalloweenCandyActivityConfigManager::Instance().GetStageConfig(stageId);
    }
    int GetOneStageCandyProgress(int stageId);
    bool GetOneStageClaimedState(int stageId) { return GetStorageActivityData().ClaimedStage.Get(ToText(stageId)); }
    HalloweenCandyStageBoxState GetStageBoxState(int stageId);
    int GetClaimStageCount();
    // Notes and grants it. False unless it waits.
    bool ClaimStageReward(int stageId);

    // --- The pumpkin ---

    int GetHasWater();
    static int WaterLimit() { return HalloweenCandyActivityConfigManager::Instance().GetWaterLimit(); }
    bool IsFullWater() { return GetHasWater() >= WaterLimit(); }
    bool GetFinalRewardClaimedState() { return GetStorageActivityData().ClaimedFinalReward; }
    bool IsFinalRewardDue() { return IsFullWater() && !GetFinalRewardClaimedState(); }
    // False unless it is due.
    bool ClaimFinalReward();

    bool HasClaimingBox();

    // For the developers.
    void ResetStorageActivityData();

private:
    bool InitConfigs(TextView configJson) override;
    void Pay(const Text& rewards) const;
};

inline HalloweenCandyModel& Candy() { return HalloweenCandyModel::Instance(); }

}  // namespace events::candy
