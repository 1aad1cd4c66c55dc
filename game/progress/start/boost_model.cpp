/*
 * Works out how a boost stands for the player, from its unlocking, events, unlimited time and the
 * owned count, and which boost suits a level. The outcome is stored, so it is only as fresh as the
 * last Refresh.
 */
#include "game/progress/start/boost_model.h"

#include "game/progress/start/level_start_model.h"
#include "game/progress/unlimit_buff_model.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"

namespace progress {

BoostModel::BoostModel(const BoostConfig& config, int mapId)
    : StaticData(&config), TheBoostType(BoostTypeEnum(config.Id)), mapId(mapId) {
    Refresh();
}

void BoostModel::Refresh() {
    // The count comes first, because StateNow reads it.
    Count = GetBoostCount(StaticData->Id);
    TheBoostState = StateNow();
}

// The first match wins: a locked boost stays locked even when an event gives it, and the owned
// count matters only for one that is not free.
BoostState BoostModel::StateNow() const {
    if (!StaticData->IsUnlock()) return BoostState::Locked;
    if (IsBoostGivenByEvent(TheBoostType, mapId)) return BoostState::UnlimitedWithoutTime;
    if (UnlimitBuffModel::Instance().IsHaveUnlimitBuff(TheBoostType)) return BoostState::Unlimited;
    return Count < 1 ? BoostState::NeedBuy : BoostState::Enough;
}

int BoostModel::GetBoostCount(int id) { return GetStorage<StorageCook>().BoostsData.Get(ToText(id)); }

// The scorch rule goes before the target, so a coin level with that rule recommends SupperCook
// alone. Without the rule, a coin level gets AutoServe if it is timed and DoubleProfit if not.
bool BoostModel::IsRecommend(BoostTypeEnum boost, const LevelStartModel& level) {
    if (level.MatchFailedType(FailedType::Scorch)) return boost == BoostTypeEnum::SupperCook;
    if (level.ThePassType == LevelPassType::Like) return boost == BoostTypeEnum::InstantCook;
    if (level.ThePassType != LevelPassType::Coin) return false;
    bool isTimed = level.TheGlobalLimitType == GlobalLimitType::TimeOut;
    return boost == (isTimed ? BoostTypeEnum::AutoServe : BoostTypeEnum::DoubleProfit);
}

}  // namespace progress
