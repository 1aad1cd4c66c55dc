/*
 * Answers questions about boosts, combos and kitchen areas from the level's config rows, and keeps
 * tutorial flags and entry counts in the save. The class holds no state: level data comes in as a
 * LevelCollection, while stock, progress, buffs and the save are read from singletons at each
 * call. An area's level rests on two checks, its foods and its own unlock rule. A combo's coins
 * pass through the difficulty, the buff and the map's multiplier, in that order.
 */
#include "game/cooking/level/game_helper.h"

#include "engine/base/numbers.h"
#include "game/config/cooking/find_row.h"
#include "game/config/cooking/level_ids.h"
#include "game/cooking/events/activity_buff_model.h"
#include "game/cooking/level/adjust_level_manager.h"
#include "game/cooking/level/food_helper.h"
#include "game/cooking/level/game_event_dispatcher.h"
#include "game/cooking/level/level_collection.h"
#include "game/core/debug_util.h"
#include "game/progress/client_mgr.h"
#include "game/progress/remote_map_ids.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"
#include "game/store/store_ui_model.h"

namespace cooking {

// --- boosts ----------------------------------------------------------------------------------------------------------

int GameHelper::GetBoostCount(BoostTypeEnum boost) { return store::StoreUIModel::Instance().BoostCount(int(boost)); }

int GameHelper::GetBoostCount(const List<BoostTypeEnum>& boosts) {
    int count = 0;
    for (BoostTypeEnum boost : boosts) count += GetBoostCount(boost);
    return count;
}

// The stock isn't lowered here: the event's listeners run before this returns, and true says only
// that the event was raised.
bool GameHelper::UseBoost(BoostTypeEnum boost) {
    if (GetBoostCount(boost) < 1) return false;
    GameEventDispatcher::Instance().Dispatch(GameEventConst::C_UseBoost, boost);
    return true;
}

std::optional<int> GameHelper::GetBoostPriceInGame(const LevelCollection& level, BoostTypeEnum boost) {
    const BoostConfig* row = level.GetBoostConfig(boost);
    if (!row || row->BuyCount < 1) return std::nullopt;
    // The cast comes first, since an integer division would drop the fraction before it could be
    // rounded up: 50 gems for 3 give 16.67, so 17.
    return ToInt(std::ceil(float(row->CostDiamond) / float(row->BuyCount)));
}

bool GameHelper::CheckIsBoostUnlock(const LevelCollection& level, BoostTypeEnum boost) {
    const BoostConfig* row = level.GetBoostConfig(boost);
    if (!row) return false;
    // Outside the main kitchen the level's own numbers don't count; progress in the main one does.
    // Either way a bought boost passes below its unlock level.
    int reached = level.IsMainKitchen() ? level.CurrentUnlockLevelId : progress::ClientMgr::Instance().MainMaxLevel();
    return reached >= row->UnlockLevel || row->IsBought();
}

bool GameHelper::CheckIfCanUseBoostWhenFailed(const LevelCollection& level) {
    const CopyConfig& row = level.CopyConfig;
    if (level.LevelResult.TriggeredFailedType != FailedType::Non)
        return !row.LevelFailType.empty() && CheckIsBoostUnlock(level, BoostTypeEnum::Resurgence);
    return CheckIsBoostUnlock(level, row.TimeOut >= 1 ? BoostTypeEnum::AddTime : BoostTypeEnum::AddCustomer);
}

// --- combos ----------------------------------------------------------------------------------------------------------

static int AdjustedComboScore(const CopyConfig& level, int comboCount, int score) {
    AdjustLevelManager& difficulty = AdjustLevelManager::Instance();
    int start = difficulty.GetAdjustComboStartValue(level);
    // A start of 0 turns the adjustment off; otherwise shorter combos keep their table score.
    if (start == 0 || comboCount < start) return score;
    int change = difficulty.GetAdjustComboChangeValue(level);
    // A change that isn't below the score is ignored, and the result never falls under 1: a score
    // of 5 becomes 3 with -2, 1 with -8, and stays 5 with 5 or more.
    return std::max(score > change ? score + change : score, 1);
}

int GameHelper::GetComboReward(const LevelCollection& level, int comboCount) {
    const ComboConfig* row = level.GetComboConfig(comboCount);
    if (!row) return 0;
    int score = AdjustedComboScore(level.CopyConfig, comboCount, row->Score);
    // Rounded up to a whole factor before it multiplies: 1.5 counts as 2, so a score of 3 on a map
    // with multiplier 1 pays 6.
    int buff = ToInt(std::ceil(ActivityBuffModel::Instance().AddComboReward(level)));
    DebugUtil::Log("Combo score {0}, adjusted {1}, buff {2}", row->Score, score, buff);
    return score * buff * level.WorldMapConfig->ComboMultiplier;
}

// --- areas -----------------------------------------------------------------------------------------------------------

static bool HasUnlockedFood(const LevelCollection& level, int areaId) {
    auto isUnlocked = [&](int foodId) { return FoodHelper::CheckFoodUnlock(level, foodId); };
    auto* cooker = FindRow(level.MapConfigSet->CookRegionConfigs(), &CookRegionConfig::AreaId, areaId);
    // One unlocked ingredient is enough for a cooker, and one with an empty list counts as locked.
    // An area in neither table passes.
    if (cooker && std::ranges::none_of(cooker->IngredientsList, isUnlocked)) return false;
    auto* spot = FindRow(level.MapConfigSet->FoodRegionConfigs(), &FoodRegionConfig::AreaId, areaId);
    return !spot || isUnlocked(spot->SupplyMaterial);
}

int GameHelper::GetAreaLevel(const LevelCollection& level, int areaId) {
    return CheckAreaUnlockForDecoration(level, areaId) ? level.AreaLevels.Get(areaId) : FoodHelper::Locked;
}

bool GameHelper::CheckAreaUnlockForDecoration(const LevelCollection& level, int areaId) {
    return HasUnlockedFood(level, areaId) && CheckRegionUnlockByAreaId(level, areaId, level.AreaLevels.Get(areaId));
}

bool GameHelper::CheckRegionUnlockByAreaId(const LevelCollection& level, int areaId, int upgradeLevel) {
    const UnlockRegionConfig* rule = level.MapConfigSet->GetUnlockRegionConfigByAreaId(areaId);
    if (!rule) return true;
    if (upgradeLevel < rule->Level || level.MaxLevelId < rule->LevelId) return false;
    // The range is held against the level being played, not the highest one reached, so an area
    // can be open in one level and shut in a later one. A list that isn't empty needs both ends.
    return rule->LevelRange.empty() || NumberRange{rule->LevelRange[0], rule->LevelRange[1]}.Contains(level.LevelId);
}

// --- the save --------------------------------------------------------------------------------------------------------

bool GameHelper::GetGameGuideState(int guideGroupId) {
    return GetStorage<StorageCook>().GameGuideData.GetOrAdd(ToText(guideGroupId));
}

void GameHelper::SaveGameGuide(int guideGroupId, bool isCompleted) {
    GetStorage<StorageCook>().GameGuideData.Set(ToText(guideGroupId), isCompleted);
}

int GameHelper::GetLevelEnterTime(int levelId) {
    const StorageCookUpgradeData* map = GetStorage<StorageCook>().FindMap(CommonUtils::GetMapIdByLevelId(levelId));
    return map ? map->LevelEnterTime.Get(ToText(levelId)) : 0;
}

void GameHelper::AddLevelEnterTime(int levelId) {
    Text mapId = ToText(CommonUtils::GetMapIdByLevelId(levelId));
    StorageCookUpgradeData& map = GetStorage<StorageCook>().UpgradeData.MapUpgradeData.GetOrAdd(mapId);
    // GetOrAdd has made the map's record by now, so the first entry on a map has a place to be
    // counted.
    map.LevelEnterTime.Set(ToText(levelId), GetLevelEnterTime(levelId) + 1);
}

Text GameHelper::GetGameBgmPathByMapId(int mapId) {
    return Format("bgm_map{0}/bgm_map{0}", CommonUtils::GetRemoteResMapId(mapId));
}

}  // namespace cooking
