/*
 * Keeps the rules of a lap board that is rolled for with coins. In a level, Init clears the
 * counters, CanShowCoin draws which customers show a coin, OnOrderFinish counts them and AddCoin
 * pays the count into the purse. On the board, Roll takes the price, moves the piece and grants
 * cell and box at once, while Lap stays behind until Refresh derives it from Position. CurrentLap,
 * PlayingLapConfig and GetProgress all read that older Lap, so a window can still show a roll as
 * it was paid. PurchasedSuccessfully records a purchase, and that record decides which bundle is
 * offered next.
 */
#include "game/events/dice_board/food_adventure_model.h"

#include "engine/base/calendar.h"
#include "engine/base/random.h"
#include "game/config/events/event_config.h"
#include "game/core/debug_util.h"
#include "game/core/events/event_dispatcher.h"
#include "game/core/utils/string_utils.h"
#include "game/events/dice_board/dice_board_reports.h"
#include "game/events/shared/event_purchase.h"
#include "game/events/shared/event_rewards.h"
#include "game/events/shared/town_prizes.h"
#include "game/framework/user_data_moudule.h"
#include "game/net/messages/item_changes.h"
#include "game/save/events/storage_activity.h"
#include "game/save/storage_manager.h"

namespace events::dice_board {

static SavedMap<Text, StorageCookFoodAdventureActivity>& AllBoards() {
    return GetStorage<StorageActivity>().ActivityFoodAdventure;
}

// IsCheckEnd lets each record empty the purse once. Without it, an event settled long ago would
// wipe the coins of the running one on every Clear.
static void TakeCoinsOf(StorageCookFoodAdventureActivity& ended) {
    if (ended.IsCheckEnd) return;
    ended.IsCheckEnd = true;
    UserDataMoudule::SetRes(DiceCoin, 0, true);
}

StorageCookFoodAdventureActivity& FoodAdventureModel::GetStorageActivityData() {
    // All boards have one purse: the earlier ones are settled before this one pays into it.
    StorageCookFoodAdventureActivity& record = RecordIn(AllBoards(), [](StorageCookFoodAdventureActivity& made) {
        // The new record is told from the earlier ones by its address, since it may already stand
        // in the same map.
        for (auto& [key, earlier] : AllBoards())
            if (&earlier != &made) TakeCoinsOf(earlier);
    });
    // Written on every call, so the record follows the end that the event has now.
    record.EndTime = int64_t(EndTime);
    return record;
}

void FoodAdventureModel::Clear() {
    for (StorageCookFoodAdventureActivity* ended : EndedRecordsIn(AllBoards())) TakeCoinsOf(*ended);
}

// Removes the record of this event alone; the coins lie in the user data and stay.
void FoodAdventureModel::Reset() { AllBoards().Remove(StorageKey()); }

void FoodAdventureModel::SendShowEntryBI() {
    // The day is kept in the record, so however often the button is built, one report goes out a
    // day.
    if (OnceADay(GetStorageActivityData().SendShowEntryBIDay)) ReportEntryShown();
}

// --- in a level ------------------------------------------------------------------------------------------------------

void FoodAdventureModel::Init() {
    currentCustomerIndex = OutputCoinNum = 0;
    showCoinList.clear();
}

bool FoodAdventureModel::IsDisplayTime() {
    // True in the last DisplayTime hours: the time left is in milliseconds, hence HourMs. From
    // then on customers bring no new coins, though rolls still work.
    return int64_t(GetActivityLeftTime()) <= ActivityConfig()->DisplayTime * int64_t(HourMs);
}

// The chance depends on how many customers in a row brought nothing. With chances of 10, 50 and
// 100, the first draws against 10, the next after a miss against 50, the third is certain, and a
// hit starts again at 10.
bool FoodAdventureModel::CanShowCoin(int customerIndex) {
    if (!IsActivityOpened() || IsDisplayTime()) return false;
    List<int> chances = StringUtils::ParseToIntList(ActivityConfig()->OutProbability);
    // A miss on the last entry leaves the index past the list, and no more coins come until Init.
    if (currentCustomerIndex >= chances.size() || OutputCoinNum >= ActivityConfig()->MaxOut) return false;
    // The index moves on before the result is known, so a miss needs no further step; a hit sets
    // it back below.
    if (SharedRandom().IntUpTo(1, 100) > chances[currentCustomerIndex++]) return false;
    currentCustomerIndex = 0;
    if (showCoinList.Contains(customerIndex))
        DebugUtil::LogError("已经存在了{0}", customerIndex);
    else
        showCoinList.push_back(customerIndex);
    return true;
}

// The coin is earned here, when the order is done, not when it is shown. Customers without a coin
// change nothing.
void FoodAdventureModel::OnOrderFinish(int customerIndex) {
    if (showCoinList.Contains(customerIndex)) ++OutputCoinNum;
}

void FoodAdventureModel::AddCoin() {
    if (OutputCoinNum == 0) return;
    // Called for its effect: making the record empties the purse of earlier events. Were the coins
    // added first, they would be wiped along with the old ones.
    GetStorageActivityData();
    // OutputCoinNum is not cleared here but in Init, so a second call in the same level would pay
    // again.
    UserDataMoudule::AddRes(DiceCoin, OutputCoinNum, {ItemChangeReason::PassLevel}, true);
}

// --- the board -------------------------------------------------------------------------------------------------------

int FoodAdventureModel::CoinNum() const { return UserDataMoudule::GetRes(DiceCoin); }

// Expects CanRoll to have been true. All that the roll wins is granted before it returns, so the
// windows only play it back and an interrupted animation loses nothing.
RollResult FoodAdventureModel::Roll() {
    StorageCookFoodAdventureActivity& record = GetStorageActivityData();
    RollResult roll{record.Position % TotalPoints, DiceRandomNum != 0 ? DiceRandomNum : SharedRandom().IntUpTo(1, 6)};
    // IsFree false means that the free roll is still to be had; the first roll sets it, and later
    // ones pay RollCost.
    if (record.IsFree)
        UserDataMoudule::CostRes(DiceCoin, ActivityConfig()->RollCost, {ItemChangeReason::FoodAdventrueRoll}, true);
    record.IsFree = true;
    // Position is a running total that does not wrap at the end of a lap. Laps come from dividing
    // it by TotalPoints, the cell from the remainder.
    record.Position = record.Position + roll.DiceNum;
    // CurrentLap has not moved yet, so a roll across the start pays what the cell showed before
    // it.
    Grant(RewardSetOf(BoardConfig().PositionRewardConfigs[roll.Landing()].CurrentRewardStr(CurrentLap())),
          {ItemChangeReason::FoodAdventruePositionReward, ToText(roll.Landing() + 1)});
    // Claiming does not change Lap, so the second PlayingLapConfig still names the box just paid.
    if (ClaimLapRewards(PlayingLapConfig())) roll.LapReward = PlayingLapConfig();
    StorageManager::Instance().SaveToLocal();
    return roll;
}

bool FoodAdventureModel::ClaimLapRewards(const FoodAdventureLapRewardConfig& box) {
    StorageCookFoodAdventureActivity& record = GetStorageActivityData();
    // After the last box PlayingLapConfig keeps returning it, and the claimed list stops it from
    // being paid again. The distance is read from Position, not from Lap, which still lags here.
    if (IsClaimedLapReward(box.Lap) || record.Position < box.Lap * TotalPoints) return false;
    ReportBoxClaimed(box.Reward);
    record.ClaimedLapList.Add(box.Lap);
    // For a building, Reward holds its number; for other boxes it is a list of rewards.
    if (box.IsBuilding())
        TownPrizes::UnlockDecoBuilding(StringUtils::StringToInt(box.Reward));
    else
        Grant(RewardSetOf(box.Reward), {ItemChangeReason::FoodAdventrueBoxReward, ToText(box.Id)});
    return true;
}

void FoodAdventureModel::Refresh() {
    // Were TotalPoints 20, a Position of 43 would be 2 laps.
    int laps = GetStorageActivityData().Position / TotalPoints;
    if (laps == CurrentLap()) return;
    // Stored before the event goes out, because the listeners read CurrentLap to redraw the cells.
    GetStorageActivityData().Lap = laps;
    EventDispatcher::Instance().DispatchEvent(EventEnum::FoodAdventrueRefreshLapRewards);
}

// Needs the rows in rising order of Lap, and at least one row. A box whose lap has just been
// counted gives way to the next.
const FoodAdventureLapRewardConfig& FoodAdventureModel::PlayingLapConfig() {
    for (const FoodAdventureLapRewardConfig& box : BoardConfig().LapRewardConfigs)
        if (CurrentLap() < box.Lap) return box;
    return BoardConfig().LapRewardConfigs.back();
}

// Whole boxes passed plus the share of the way to the next. With boxes at 2 and 5 laps, 3 laps
// give 1 + (3 - 2) / (5 - 2), about 1.33; from 5 laps on the result stays 2.
float FoodAdventureModel::GetProgress(int neeAdd) {
    int laps = CurrentLap() + neeAdd, boxes = 0, lapOfLast = 0;
    for (const FoodAdventureLapRewardConfig& box : BoardConfig().LapRewardConfigs) {
        if (laps < box.Lap) return boxes + float(laps - lapOfLast) / (box.Lap - lapOfLast);
        ++boxes;
        lapOfLast = box.Lap;
    }
    return boxes;
}

// --- the bundle ------------------------------------------------------------------------------------------------------

const FoodAdventureBundleConfig* FoodAdventureModel::CurrentBundleConfig() {
    const List<FoodAdventureBundleConfig>& bundles = BoardConfig().BundleConfigs;
    // The second bundle takes over after the first purchase of any bundle; with a single row that
    // one stays on offer.
    return bundles.size() > 1 && !GetStorageActivityData().PurchasedList.empty() ? &bundles[1] : FirstRowOf(bundles);
}

void FoodAdventureModel::Purchase(RewardSource source) {
    if (const FoodAdventureBundleConfig* bundle = CurrentBundleConfig())
        PurchaseFor(*this, bundle->ShopId, MonetizationIAPEventPlacement::PlacementFoodAdventrueBundle, source);
}

Text FoodAdventureModel::RewardOfBundle(int shopId) {
    // The bundle on offer goes first, because two rows may share a shop id; the search through the
    // rows is for an id that is not on offer now.
    const FoodAdventureBundleConfig* bundle = Board().CurrentBundleConfig();
    if (!bundle || bundle->ShopId != shopId)
        bundle = FirstRowOf(BoardConfig().BundleConfigs, &FoodAdventureBundleConfig::ShopId, shopId);
    return bundle ? bundle->Reward : Text("");
}

std::optional<RewardSet> FoodAdventureModel::PurchasedSuccessfully(int shopId, const Text& note) {
    // The note kept with the payment wins over the config. The reward must be settled before the
    // id is added below, since that may switch CurrentBundleConfig to the second row.
    Text reward = note.IsEmpty() ? RewardOfBundle(shopId) : note;
    if (reward.IsEmpty()) return std::nullopt;
    SavedList<int>& bought = GetStorageActivityData().PurchasedList;
    // Each id is kept once, so buying the same bundle again leaves the list as it is but still
    // yields its reward.
    if (!bought.Contains(shopId)) bought.Add(shopId);
    EventDispatcher::Instance().DispatchEvent(EventEnum::RefreshUI);
    return RewardSetOf(reward);
}

}  // namespace events::dice_board
