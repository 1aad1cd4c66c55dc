/*
 * Keeps the score of one attempt and turns it into a result and rewards. The constructor takes the
 * chosen boosts; foods, orders and combos then raise CurrentScore in the unit of the pass type,
 * while prices, tips and combo coins are also summed apart from it, because the coins are paid
 * from those sums. OnGameEnd fixes IsSuccess and the rewards, so it has to run before OnWatchVideo
 * and CookerExp, which do nothing unless the level is won.
 */
#include "game/cooking/level/level_result.h"

#include "engine/base/numbers.h"
#include "game/config/cooking/level_progress.h"
#include "game/cooking/customers/customer.h"
#include "game/cooking/customers/order_frame_controller.h"
#include "game/cooking/events/activity_buff_model.h"
#include "game/cooking/events/activity_utils.h"
#include "game/cooking/level/adjust_level_manager.h"
#include "game/cooking/level/food_helper.h"
#include "game/cooking/level/game_bi_manager.h"
#include "game/cooking/level/game_const.h"
#include "game/cooking/level/game_helper.h"
#include "game/cooking/level/game_static_member_manager.h"
#include "game/cooking/level/in_level_events.h"
#include "game/cooking/level/level_collection.h"
#include "game/core/debug_util.h"
#include "game/core/settings/configuration_controller.h"
#include "game/live/activity_type.h"
#include "game/progress/client_mgr.h"
#include "game/progress/unlimit_buff_model.h"
#include "game/progress/upgrade_queries.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"
#include "game/store/store_ui_model.h"

namespace cooking {

using live::EActivityType;

constexpr int CookerExpOfReplay = 2;

// --- boosts ----------------------------------------------------------------------------------------------------------

LevelResult::LevelResult(cooking::LevelCollection& level)
    : LevelCollection(&level),
      LevelId(level.LevelId),
      PassType(level.CopyConfig.LevelPassType),
      NeedScore(level.CopyConfig.LevelPassValue) {
    // These flags say that a boost was chosen, whether it was free or not; paidBoosts alone tells
    // what came out of the stock.
    bought.supperCook = TakeBoost(BoostTypeEnum::SupperCook);
    bought.doubleCoin = TakeBoost(BoostTypeEnum::DoubleProfit);
    bought.instant = TakeBoost(BoostTypeEnum::InstantCook);
    bought.autoServe = TakeBoost(BoostTypeEnum::AutoServe);
    ReportStart();
}

bool LevelResult::TakeBoost(BoostTypeEnum boost) {
    const cooking::LevelCollection& level = *LevelCollection;
    if (!level.BoostIds.Contains(boost)) return false;
    // A free boost does not count on an activity timeline, where the boost is paid for; an
    // unlimited buff covers it in either case.
    bool isFree = (level.IsHaveFreeBoost(boost) && !level.IsUseActivityTimeline()) ||
                  progress::UnlimitBuffModel::Instance().IsHaveUnlimitBuff(boost);
    // Noted only when the stock was really charged, so that RefundBoosts cannot hand out a boost
    // that was free.
    if (!isFree && store::StoreUIModel::Instance().UseBoost(int(boost), 1, level.Reason(), true))
        paidBoosts.push_back(boost);
    return true;
}

void LevelResult::RefundBoosts() {
    // The exchange empties the list before the loop, so a second call gives nothing back.
    for (BoostTypeEnum boost : std::exchange(paidBoosts, {}))
        store::StoreUIModel::Instance().AddBoost(int(boost), 1, LevelCollection->Reason(), true);
}

void LevelResult::InitActivityBuff() {
    ActivityBuffModel& buffs = ActivityBuffModel::Instance();
    // Assigned, not merged into bought: each call replaces what an earlier buff granted and leaves
    // the player's own choice alone.
    granted.autoServe = buffs.IsActivedAutoServeBuff(*LevelCollection);
    granted.instant = buffs.IsActivedInstantCookBuff(*LevelCollection);
    granted.supperCook = buffs.IsActivedSupperCookBuff(*LevelCollection);
    buffs.UseBoost(*LevelCollection);
}

bool LevelResult::UsedAnyBuff() const {
    return useInLevelBuff || UseSupperCookBoost() || UseDoubleCoinBoost() || UseInstantBoost() || UseAutoServeBoost();
}

void LevelResult::OnUseBoost(BoostTypeEnum boostType) {
    // The score stays as it was, so a level that had reached its target counts as won again at the
    // next IsLevelSuccess.
    if (boostType == BoostTypeEnum::Resurgence) TriggeredFailedType = FailedType::Non;
}

// --- scoring ---------------------------------------------------------------------------------------------------------

void LevelResult::OnProvideFood(int foodId) {
    // A food without a config is left out of the count by name, but still scores in a dish level.
    if (const FoodConfig* food = LevelCollection->MapConfigSet->GetFoodConfigByFoodId(foodId))
        ++ServeFoodCountMap[food->Name];
    if (PassType == LevelPassType::Dish) ++CurrentScore;
}

static int TipFor(const LevelCollection& level, int price, float patience) {
    // Rounded up twice, first the tip and then its adjusted value. With a ratio of 0.2, a price of
    // 12 and patience 0.5, the tip is 1.2 and becomes 2; an adjustment of 1.5 makes it 3.
    float tip = std::ceil(GameCommonConst::C_TipRatio * float(price) * patience);
    int adjusted = ToInt(std::ceil(AdjustLevelManager::Instance().GetAdjustTipsChangeValue(level.CopyConfig) * tip));
    DebugUtil::Log("Tip {0}, adjusted {1}", tip, adjusted);
    return adjusted;
}

static bool CountsAsSmile(const LevelCollection& level, float patience) {
    Ref ranking = InLevelEvents::Instance().RankingOf(level);
    // Without a ranking, or without a threshold in it, no order counts as a smile. Patience equal
    // to the threshold does.
    std::optional<float> least = ranking ? ranking->SmilePatience() : std::nullopt;
    return least && patience >= *least;
}

void LevelResult::OnOrderFinish(const Customer& customer) {
    // What counts of the customer is copied into a FinishedOrder, so BookOrder needs no customer.
    // The events are told afterwards and find the order already booked.
    BookOrder({.ServedFoods = customer.OrderController->GetDoneFoods(),
               .Patience = customer.CurrentProcess,
               .IsHappy = customer.GetCurrentPatienceStage() == PatienceStageEnum::E_Happy,
               .IsProvideAll = customer.OrderController->IsProvideAll()});
    ActivityUtils::OnOrderFinished(*this, customer);
}

void LevelResult::BookOrder(const FinishedOrder& order) {
    const cooking::LevelCollection& level = *LevelCollection;
    int price = 0;
    for (int foodId : order.ServedFoods) price += FoodHelper::GetFoodPrice(level, foodId);
    int tip = TipFor(level, price, order.Patience);
    // Summed for every pass type, without buff or doubling; CoinsEarned applies the doubling
    // itself.
    newOrderFoodPrices += price;
    newTips += tip;

    if (PassType == LevelPassType::Coin) {
        // The buff is rounded up to a whole factor, so 1.2 counts as 2. It multiplies the price
        // only: foods worth 25, a buff of 2 and a tip of 3 give 53, or 106 with double coins.
        // TipCoin grows by the plain 3.
        int buff = ToInt(std::ceil(ActivityBuffModel::Instance().AddFoodReward(level)));
        CurrentScore += ProfitFactor() * (price * buff + tip);
        TipCoin += tip;
    }
    if (PassType == LevelPassType::Like && order.IsHappy) ++CurrentScore;
    if (order.IsProvideAll) ++ServeCustomerCount;
    if (CountsAsSmile(level, order.Patience)) ++CurrentSmileCount;
}

// Assumes full patience and that each food brings the reward of the last combo row. Three foods
// give 3 in a dish level and 1 in a like level. In a coin level with a price of 30, a tip of 6, no
// buff or doubling and a combo reward of 5, they give 36 + 15 = 51.
int LevelResult::MostFromOrder(const List<int>& foods) const {
    const cooking::LevelCollection& level = *LevelCollection;
    if (PassType == LevelPassType::Dish) return foods.size();
    if (PassType == LevelPassType::Like) return 1;
    const ComboConfig* longest = level.GetLastComboConfig();
    // Without a combo row there is nothing to add. As in OnCombo, combo rewards are not doubled.
    int combos = longest ? foods.size() * GameHelper::GetComboReward(level, longest->ComboCount) : 0;
    if (PassType == LevelPassType::Combocoins) return combos;
    int price = 0;
    for (int foodId : foods) price += FoodHelper::GetFoodPrice(level, foodId);
    int buff = ToInt(std::ceil(ActivityBuffModel::Instance().AddFoodReward(level)));
    return ProfitFactor() * (price * buff + TipFor(level, price, 1)) + combos;
}

void LevelResult::OnCombo(int comboCount) {
    ++ComboCountMap[comboCount];
    int reward = GameHelper::GetComboReward(*LevelCollection, comboCount);
    // Counted in every pass type, since CoinsEarned pays from it even where combos do not score.
    ComboCoin += reward;
    if (PassType == LevelPassType::Coin || PassType == LevelPassType::Combocoins) CurrentScore += reward;

    uint32_t& best = GameBIManager::Instance().LevelInfo.comboMax;
    best = std::max(best, uint32_t(comboCount));
}

// --- the end ---------------------------------------------------------------------------------------------------------

bool LevelResult::IsLevelSuccess() {
    // The assignment is intended: IsSuccess follows the latest call and falls back to false when a
    // failure comes after the target was reached.
    return IsSuccess = CurrentScore >= NeedScore && TriggeredFailedType == FailedType::Non;
}

bool LevelResult::IsPlayedOut() {
    if (!IsLevelSuccess()) return false;
    // With a target of 100 and a LevelPassValue3 of 200, a score of 150 ends the level only if no
    // stars are played for; at 200 it ends in either case.
    return CurrentScore >= LevelCollection->CopyConfig.LevelPassValue3 ||
           !InLevelEvents::Instance().AreStarsPlayedFor();
}

bool LevelResult::OnGameEnd() {
    IsLevelSuccess();
    // An endless level ignores the score. It is lost only if a failure stands and the second
    // chances used are still below the maximum.
    if (LevelCollection->ActivityType == EActivityType::OPS_EVENT_TYPE_ENDLESS)
        IsSuccess =
            TriggeredFailedType == FailedType::Non ||
            GameStaticMemberManager::Instance().SecondChanceBoostTime >= GameCommonConst::C_MaxSecondChanceBoostTime;

    // Cleared first, because GradeSummerDay runs only for a win in the summer day's restaurant.
    AddSummerDayCoinNum = 0;
    SummerDayStarLevel = NoStars;
    if (IsSuccess && IsSummerDayLevel()) GradeSummerDay();
    RewardCoins = CoinsEarned();
    SetGemsAndKeys();
    return IsSuccess;
}

bool LevelResult::IsSummerDayLevel() const {
    return InLevelEvents::Instance().SummerDay.IfOpen() &&
           ActivityBuffModel::Instance().IsActivityRestaurant(LevelCollection->MapId);
}

void LevelResult::GradeSummerDay() {
    const CopyConfig& row = LevelCollection->CopyConfig;
    int grade = CurrentScore >= row.LevelPassValue3 ? 2 : CurrentScore >= row.LevelPassValue2 ? 1 : 0;
    // IfOpen is used here without a test; the caller has made sure of it through IsSummerDayLevel.
    SavedMap<int, int>& bestGrades = InLevelEvents::Instance().SummerDay.IfOpen()->LevelResults();
    int best = bestGrades.Get(LevelId, NoStars);
    SummerDayStarLevelFrom = best;
    SummerDayStarLevelTo = SummerDayStarLevel = grade;
    // NoStars is -1, so a first win at grade 0 earns 1 and a first win at grade 2 earns 3. Going
    // from a best of 1 to 2 earns 1, and a worse or equal play earns 0.
    AddSummerDayCoinNum = std::max(0, grade - best);
    bestGrades.Set(LevelId, std::max(best, grade));
}

int LevelResult::CoinsEarned() const {
    const cooking::LevelCollection& level = *LevelCollection;
    if (level.IsExtraMode() || level.IsActivityRestaurant()) return 0;
    // Double coins apply to food and tips, not to combo coins or the basic reward. With combos of
    // 10, food of 80 and tips of 5 the doubled takings are 180; at a ratio of 0.5 and a basic
    // reward of 20 that pays 110.
    int takings = ComboCoin + ProfitFactor() * (newOrderFoodPrices + newTips);
    int basic = level.WorldMapConfig->BasicCoinReward[int(level.CopyConfig.LevelMode())];
    int coins = basic + ToInt(level.WorldMapConfig->CoinRewardRatio * float(takings));
    DebugUtil::Log("Takings {0}, coins {1}", takings, coins);
    return coins;
}

void LevelResult::SetGemsAndKeys() {
    // For such a level both rewards keep their value, which is 0 on a new sheet.
    if (CommonUtils::IsReunlockLevel(LevelId)) return;
    RewardDiamond = LevelCollection->CopyConfig.BonusDiamond;
    RewardFragment = LevelCollection->CopyConfig.UnlockFragment;
}

void LevelResult::OnWatchVideo() {
    if (!IsSuccess) return;
    // Each call doubles again, and a later OnGameEnd would work RewardCoins out afresh. The flag
    // in ClientMgr stays set until the next Enter clears it.
    RewardCoins *= 2;
    ComboCoin *= 2;
    progress::ClientMgr::Instance().IsDoubleCoin = true;
}

int LevelResult::CookerExpGain() const {
    return CommonUtils::IsReunlockLevel(LevelId) ? CookerExpOfReplay : LevelCollection->CopyConfig.CookerExp;
}

void LevelResult::CookerExp() {
    if (!IsSuccess) return;
    const cooking::LevelCollection& level = *LevelCollection;
    int exp = CookerExpGain();
    StorageCookUpgradeData& kitchen =
        GetStorage<StorageCook>().UpgradeData.MapUpgradeData.GetOrAdd(ToText(level.MapId));

    List<int> given;
    for (const UpgradeConfig& row : level.MapConfigSet->UpgradeConfigs()) {
        // Only rows below the top level count, and only once their unlock level is reached: a row
        // that unlocks at 30 gets nothing from level 29 and is served from level 30 on.
        if (row.Level >= UpgradeConfig::MaxLevel || CommonUtils::GetUnlockLevelId(row, level.MapId) > LevelId) continue;
        Text id = ToText(row.Id);
        // Only the row at the kitchen's stored level gets experience. With no level stored, Get
        // falls back on row.Level and any row of the id would match; given then keeps the
        // experience to the first one.
        if (given.Contains(row.Id) || kitchen.UpgradeLevels.Get(id, row.Level) != row.Level) continue;
        given.push_back(row.Id);
        kitchen.CookerExps.Set(id, kitchen.CookerExps.Get(id) + exp);
        // From one point on the level is written down, so later lookups no longer rest on that
        // fallback.
        if (kitchen.CookerExps.Get(id) >= 1) kitchen.UpgradeLevels.Set(id, row.Level);
    }
}

void LevelResult::DebugForceSuccess(int star) {
    if (!ConfigurationController::Instance().IsDevelopment()) return;
    const CopyConfig& row = LevelCollection->CopyConfig;
    const WorldMapConfig& map = *LevelCollection->WorldMapConfig;
    IsSuccess = true;
    TriggeredFailedType = FailedType::Non;
    CurrentScore = NeedScore;
    if (IsSummerDayLevel() && star > 0) CurrentScore = star == 1 ? row.LevelPassValue2 : row.LevelPassValue3;

    switch (PassType) {
        case LevelPassType::Coin:
            // With 10 combo coins and a target of 100, the doubled score is 210 and the reward
            // 220.
            if (UseDoubleCoinBoost()) CurrentScore = ComboCoin + 2 * NeedScore;
            RewardCoins = ComboCoin + CurrentScore;
            break;
        case LevelPassType::Dish:
            RewardCoins = CurrentScore * map.DishPriceMultiplier * ProfitFactor();
            break;
        case LevelPassType::Like:
            RewardCoins = CurrentScore * map.LikePriceMultiplier * ProfitFactor();
            break;
        case LevelPassType::Combocoins:
            RewardCoins = ComboCoin = NeedScore;
            break;
    }
    // CoinsEarned works from this sum, so an OnGameEnd that follows still has takings to pay from.
    newOrderFoodPrices = RewardCoins;
    SetGemsAndKeys();
}

}  // namespace cooking
