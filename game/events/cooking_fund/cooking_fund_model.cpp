/*
 * Keeps the fund's clock, scores, claims and tickets in the cooking save, and works out from them
 * and the config what the player can do now. The first question about time that passes the opening
 * conditions stamps the start, and both periods are measured from that stamp. Score is the sum of
 * a based and a purchased part, compared with the UnlockScore of each stage. CanClaim joins score,
 * ticket, earlier claims and time, and Claim marks a reward before it grants it. A bought ticket
 * comes in through BuyTicketSuccess; TakeReachedGold serves one that comes after the claiming has
 * ended.
 */
#include "game/events/cooking_fund/cooking_fund_model.h"

#include "game/config/cooking/cf_config_manager.h"
#include "game/config/events/event_config.h"
#include "game/config/texts/localization_manager.h"
#include "game/config/time_conversions.h"
#include "game/framework/red_point_center.h"
#include "game/framework/rewards.h"
#include "game/framework/user_data_moudule.h"
#include "game/live/activity_model.h"
#include "game/net/messages/item_changes.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/start/restaurant_utils.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"
#include "game/store/store_ui_model.h"

namespace events::cooking_fund {

// The first holds the answer, the second that an older save has been judged. A save marked by
// MarkCFNewPlayer has just the first.
constexpr const char *NewPlayerKey = "CFNewPlayer", *ClassifiedKey = "CFInitOldPlayer";

static StorageCook& Cook() { return GetStorage<StorageCook>(); }
// Empty without its config. The two questions about time check that before they go on to IsWithin,
// which reads it unchecked.
static const std::optional<CFNormalConfig>& Rules() { return CFConfigManager::Instance().NormalConfig; }

const List<CFTabConfig>& CookingFundModel::Tabs() { return CFConfigManager::Instance().TabConfigs; }

const CFTabConfig* CookingFundModel::TabOf(int mapId) { return FirstRowOf(Tabs(), &CFTabConfig::BindCookingId, mapId); }

int CookingFundModel::ScoreRatio() { return Rules() ? Rules()->ScoreRatio : 0; }

// --- its time --------------------------------------------------------------------------------------------------------

void CookingFundModel::MarkCFNewPlayer() { CookingDataUtils::SetStorageExtensionData(NewPlayerKey, "true"); }

// An older save counts as new, once and for all, while a restaurant with a fund still lies ahead of it.
bool CookingFundModel::IsCFNewPlayer() {
    if (CookingDataUtils::GetStorageExtensionData(NewPlayerKey) == "true") return true;
    // A judged save stays as it was judged, even if tabs are added to the config later.
    if (CookingDataUtils::GetStorageExtensionData(ClassifiedKey) == "true") return false;
    int mapId = CookingDataUtils::GetCurrentMapId();
    // The current restaurant counts as well as later ones: if the last fund belongs to restaurant
    // 5, a save at 5 is new and one at 6 is not. A map id of 0 is not new.
    bool isNew =
        mapId > 0 && std::ranges::any_of(Tabs(), [&](const CFTabConfig& tab) { return tab.BindCookingId >= mapId; });
    CookingDataUtils::SetStorageExtensionData(ClassifiedKey, "true");
    CookingDataUtils::SetStorageExtensionData(NewPlayerKey, isNew ? "true" : "false");
    return isNew;
}

bool CookingFundModel::HasStarted() { return Cook().CookingFundStartTime > 0; }

// In milliseconds, and negative once the time is over. Started at 1,000,000 with 60 seconds to
// run, it gives 20,000 at 1,040,000.
static int64_t MsLeftOf(int64_t seconds) {
    return Cook().CookingFundStartTime + seconds * SecondMs - CommonUtils::GetTimeStamp();
}

// The claiming follows the scoring, so its end is the sum of both, counted from the same start.
// The cast widens the sum before it can overflow an int.
static int64_t SecondsToEnd() { return int64_t(Rules()->OpenTime) + Rules()->ClaimTime; }

bool CookingFundModel::IsWithin(int64_t seconds) {
    // This is asked on each call, not just before the start: for a player who isn't new, a fund
    // that is running stops answering as soon as its conditions fail.
    if (!IsCFNewPlayer() && !ActivityModel::CheckOpenType(Rules()->OpenType, Rules()->OpenTypeParam, "CookingFund"))
        return false;
    // This makes a plain question write to the save. Code that must not start the fund has to ask
    // HasStarted first.
    if (!HasStarted()) Cook().CookingFundStartTime = CommonUtils::GetTimeStamp();
    return MsLeftOf(seconds) >= 0;
}

bool CookingFundModel::IsCanAddBaseScore() { return Rules() && IsWithin(Rules()->OpenTime); }

// True during the scoring too, since its span begins at the same start and merely ends later.
bool CookingFundModel::IsCanClaim() { return Rules() && IsWithin(SecondsToEnd()); }

// Needs the config to be there, as both branches read it.
Text CookingFundModel::LeftTimeString() {
    return CommonUtils::FormatLongToTimeStr(MsLeftOf(IsCanAddBaseScore() ? Rules()->OpenTime : SecondsToEnd()), false);
}

Text CookingFundModel::GetTotalLastTimeString() {
    LocalizationManager& texts = LocalizationManager::Instance();
    // Scoring has to be asked about first: IsCanClaim is true then as well, and the text would
    // speak of the claiming too early.
    if (IsCanAddBaseScore()) return LeftTimeString();
    if (!IsCanClaim()) return texts.GetLocalizedString("&key.UI_Food_Street_Ended");
    return texts.GetLocalizedString("&key.UI_Cooking_Fund_Countdown_text") + " : " + LeftTimeString();
}

// --- score -----------------------------------------------------------------------------------------------------------

static int WorthOfStars(int mapId) {
    return RestaurantUtils::FindFinishedLevelCount(mapId) * CookingFundModel::ScoreRatio();
}

static void Raise(SavedMap<Text, int>& scores, int mapId, int by) {
    scores.Set(ToText(mapId), scores.Get(ToText(mapId)) + by);
}

void CookingFundModel::InitBasedScore(int mapId) {
    // GetScore comes through here on each read that asks for it, so without this check the worth
    // of the stars would be added again every time.
    if (!Cook().CookingFundBasedScore.contains(ToText(mapId)))
        Raise(Cook().CookingFundBasedScore, mapId, WorthOfStars(mapId));
    // Adding 0 leaves a purchased score as it is and gives a new restaurant its entry.
    Raise(Cook().CookingFundPurchasedScore, mapId, 0);
}

void CookingFundModel::AddBasedScore(int mapId) {
    if (!IsCanAddBaseScore()) return;
    // The stars must be counted in before the win. Otherwise Raise would make the entry, and the
    // check in InitBasedScore would then skip them for good. With a ratio of 10 and 4 finished
    // levels, a new entry gets 40 and then becomes 50.
    InitBasedScore(mapId);
    Raise(Cook().CookingFundBasedScore, mapId, ScoreRatio());
}

void CookingFundModel::AddPurchasedScore(int mapId, int score) {
    // Unlike a win, this doesn't ask for the time. Bought score has its own map, so
    // SetBasedScoreForDebug leaves it alone.
    InitBasedScore(mapId);
    Raise(Cook().CookingFundPurchasedScore, mapId, score);
}

bool CookingFundModel::BuyScore(int mapId, const CFSaleScoreConfig& offer) {
    // The gems go first, and the score follows only if they could be taken.
    if (!UserDataMoudule::CostRes(ResourceId::Gem, offer.DiamondCost, {ItemChangeReason::Debug, ToText(mapId)}, true))
        return false;
    AddPurchasedScore(mapId, offer.Score);
    return true;
}

int CookingFundModel::GetScore(int mapId, bool needInit) {
    // Without needInit this is a pure read; with it, a restaurant's first read writes its entries
    // to the save.
    if (needInit) InitBasedScore(mapId);
    return Cook().CookingFundBasedScore.Get(ToText(mapId)) + Cook().CookingFundPurchasedScore.Get(ToText(mapId));
}

FundProgress CookingFundModel::GetCurrentStageConfig(int mapId) {
    const CFTabConfig* tab = TabOf(mapId);
    if (!tab || tab->RewardsConfigs.empty()) return {};
    int score = GetScore(mapId, true), reached = 0;
    // Relies on the stages being in rising order of UnlockScore. With stages at 100 and 300 and a
    // score of 150, the first is passed and reached becomes 100; the second then gives "50/200"
    // and a ratio of 0.25. A need above have, which isn't negative, also keeps the division from
    // being by zero.
    for (const CFStageRewardsConfig& stage : tab->RewardsConfigs) {
        int have = score - reached, need = stage.UnlockScore - reached;
        if (have < need) return {stage.Id, Format("{0}/{1}", have, need), float(have) / need};
        reached = stage.UnlockScore;
    }
    return {tab->RewardsConfigs.back().Id};
}

void CookingFundModel::SetBasedScoreForDebug() {
    for (const CFTabConfig& tab : Tabs())
        Cook().CookingFundBasedScore.Set(ToText(tab.BindCookingId), WorthOfStars(tab.BindCookingId));
}

// --- rewards ---------------------------------------------------------------------------------------------------------

static Text ClaimKey(int mapId, int stageId, bool isGold) {
    // Restaurant 2, stage 5 gives "2_5_0" for gold and "2_5_1" for free. These keys are in
    // players' saves, so another format would lose their claims.
    return Format("{0}_{1}_{2}", mapId, stageId, isGold ? 0 : 1);
}

// The lower bound of 1 keeps every tab locked while the current map id is 0.
bool CookingFundModel::IsTabUnlock(int mapId) { return CookingDataUtils::GetCurrentMapId() >= std::max(mapId, 1); }

bool CookingFundModel::IsStageUnlock(int mapId, int stageId) {
    const CFTabConfig* tab = TabOf(mapId);
    const CFStageRewardsConfig* stage =
        tab ? FirstRowOf(tab->RewardsConfigs, &CFStageRewardsConfig::Id, stageId) : nullptr;
    return stage && GetScore(mapId, true) >= stage->UnlockScore;
}

bool CookingFundModel::IsClaimed(int mapId, int stageId, bool isGold) {
    return Cook().CookingFundRewards.Get(ClaimKey(mapId, stageId, isGold));
}

RewardSet CookingFundModel::RewardsOf(const CFStageRewardsConfig& stage, bool isGold) {
    // The lists ending in 1 are the golden ones and those in 2 the free ones, unlike the 0 and 1
    // of ClaimKey.
    return isGold ? CommonUtils::RewardDoubleListToDictionary(stage.RewardItemList1, stage.RewardItemCountList1)
                  : CommonUtils::RewardDoubleListToDictionary(stage.RewardItemList2, stage.RewardItemCountList2);
}

bool CookingFundModel::CanClaim(int mapId, int stageId, bool isGold) {
    return (!isGold || IsHaveTicket(mapId)) && !IsClaimed(mapId, stageId, isGold) && IsStageUnlock(mapId, stageId) &&
           IsCanClaim();
}

RewardSet CookingFundModel::Claim(int mapId, const CFStageRewardsConfig& stage, bool isGold) {
    if (!CanClaim(mapId, stage.Id, isGold)) return {};
    // Marked before anything is granted, so a second call, even one set off by the granting, finds
    // it claimed and answers nothing.
    Cook().CookingFundRewards.Set(ClaimKey(mapId, stage.Id, isGold), true);
    RewardSet rewards = RewardsOf(stage, isGold);
    for (auto [id, count] : rewards)
        CommonUtils::AddReward(id, count, {ItemChangeReason::Debug, ToText(mapId), isGold ? "gold" : "normal"}, true);
    return rewards;
}

int CookingFundModel::ClaimableCount(const CFTabConfig& tab) {
    if (!IsTabUnlock(tab.BindCookingId)) return 0;
    int count = 0;
    // The two rows count separately, so a stage adds 0, 1 or 2.
    for (const CFStageRewardsConfig& stage : tab.RewardsConfigs)
        count += CanClaim(tab.BindCookingId, stage.Id, true) + CanClaim(tab.BindCookingId, stage.Id, false);
    return count;
}

int CookingFundModel::ClaimableCount() {
    int count = 0;
    for (const CFTabConfig& tab : Tabs()) count += ClaimableCount(tab);
    return count;
}

// No method here calls it, so whoever changes a score, claim or ticket has to.
void CookingFundModel::RefreshRedPoint() { RedPointCenter::Instance().Set("cookingFund", ClaimableCount() > 0); }

// --- the gold ticket -------------------------------------------------------------------------------------------------

bool CookingFundModel::IsHaveTicket(int mapId) { return Cook().CookingFundTickets.Get(ToText(mapId)); }

void CookingFundModel::PurchaseTicket(const CFTabConfig& tab) {
    // This just begins the purchase. The ticket is set in BuyTicketSuccess, when the sale is
    // granted.
    StoreUIModel::Instance().Purchase(
        tab.ShopItemId, {MonetizationIAPEventPlacement::PlacementCookingFundPurchase, ToText(tab.BindCookingId)},
        RewardSource::Other);
}

const CFTabConfig* CookingFundModel::BuyTicketSuccess(const TableShop& row) {
    const CFTabConfig* tab = FirstRowOf(Tabs(), &CFTabConfig::ShopItemId, row.id);
    if (tab) Cook().CookingFundTickets.Set(ToText(tab->BindCookingId), true);
    return tab;
}

// The restaurant must have a tab. Neither ticket nor time is checked here: the caller has settled
// both.
RewardSet CookingFundModel::TakeReachedGold(int mapId) {
    RewardSet sum;
    for (const CFStageRewardsConfig& stage : TabOf(mapId)->RewardsConfigs) {
        if (IsClaimed(mapId, stage.Id, true) || !IsStageUnlock(mapId, stage.Id)) continue;
        Cook().CookingFundRewards.Set(ClaimKey(mapId, stage.Id, true), true);
        // Stages may hold the same item, so counts add up: 10 and 20 of one id become a single 30.
        for (auto [id, count] : RewardsOf(stage, true)) sum[id] += count;
    }
    return sum;
}

}  // namespace events::cooking_fund
