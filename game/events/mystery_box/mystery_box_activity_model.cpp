/*
 * Counts wins in a row in the saved record and draws the boost that they earn. A won level adds to
 * the streak, and the win that exactly meets the mark draws by weight among the boosts the player
 * has unlocked. The result stays in the record until Reset() clears it together with the streak.
 */
#include "game/events/mystery_box/mystery_box_activity_model.h"

#include "game/events/mystery_box/mystery_box_reports.h"
#include "game/events/shared/weighted_draw.h"
#include "game/save/events/storage_activity.h"
#include "game/save/storage_cook.h"
#include "game/store/store_ui_model.h"

namespace events::mystery_box {

StorageCookMysteryBoxActivity& MysteryBoxActivityModel::GetStorageActivityData() {
    return RecordIn(GetStorage<StorageActivity>().ActivityMysteryBox);
}

void MysteryBoxActivityModel::TrySendShowIconBI() {
    if (OnceADay(GetStorage<StorageCook>().SendShowMysteryBoxActivityIconBIDay)) ReportEntryShown();
}

int MysteryBoxActivityModel::GetLevelCountLimitWithReward() {
    // 0 for a closed event equals an empty streak, so TryShowReward() would then be true; callers
    // check that the event is open first.
    return IsActivityOpened() ? MysteryBoxConfigManager::Instance().GetMysteryBoxConfig()->MinWinLevelAmout : 0;
}

// --- its boost -------------------------------------------------------------------------------------------------------

Map<int, int> MysteryBoxActivityModel::Candidates() const {
    Map<int, int> weights;
    const MysteryBoxRandomConfig* draw = MysteryBoxConfigManager::Instance().GetMysteryBoxRandomConfig();
    // Locked boosts are left out, and a boost listed twice gets the sum of its weights: 10 and 5
    // make 15.
    for (int i = 0; draw && i < draw->ItemType.size(); ++i)
        if (StoreUIModel::Instance().IsBoostUnlocked(draw->ItemType[i]))
            weights[draw->ItemType[i]] += draw->ItemWeight[i];
    return weights;
}

void MysteryBoxActivityModel::GeneralBoostBuff() {
    Map<int, int> candidates = Candidates();
    List<int> weights;
    for (auto [boost, weight] : candidates) weights.push_back(weight);
    std::optional<int> drawn = DrawByWeight(weights);
    // The draw gives a position in the weights, which were filled in the order of the map's keys,
    // so the same position finds the boost. Without a draw 0 is saved, which reads as an empty
    // box.
    GetStorageActivityData().ActivedBoostId = drawn ? candidates.Keys()[*drawn] : 0;
    if (drawn) ReportDrawn(BoostTypeEnum(candidates.Keys()[*drawn]));
}

List<BoostTypeEnum> MysteryBoxActivityModel::GetActivedBuffs() {
    // Makes up for a draw that gave nothing, for instance because no listed boost was unlocked at
    // the time.
    if (IsActivedBoostBuff() && GetActivedBuff() < 1) GeneralBoostBuff();
    return GetActivedBuff() < 1 ? List<BoostTypeEnum>() : List{BoostTypeEnum(GetActivedBuff())};
}

// --- the streak ------------------------------------------------------------------------------------------------------

void MysteryBoxActivityModel::SaveCurrentWinCount() {
    if (IsActivityOpened()) streak.PutAtStake(GetStorageActivityData().WinLevelContinuousAmount);
}

void MysteryBoxActivityModel::RecoveryWinCount() {
    if (!IsActivityOpened()) return;
    streak.Win(GetStorageActivityData().WinLevelContinuousAmount);
    // With a mark of 3 the third win draws; the fourth no longer equals the mark, so the boost
    // stays the same.
    if (TryShowReward()) GeneralBoostBuff();
}

void MysteryBoxActivityModel::Reset() {
    if (!IsActivityOpened()) return;
    GetStorageActivityData().WinLevelContinuousAmount = 0;
    GetStorageActivityData().ActivedBoostId = 0;
}

}  // namespace events::mystery_box
