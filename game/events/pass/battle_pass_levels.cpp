// How the pass's coins become levels, and what its window is told about them.
#include "game/config/decoration_config_manager.h"
#include "game/core/events/resource_events.h"
#include "game/events/pass/battle_pass_activity_model.h"
#include "game/events/pass/pass_reports.h"
#include "game/framework/user_data_moudule.h"
#include "game/net/messages/item_changes.h"
#include "game/progress/client_mgr.h"

namespace events::pass {

// Progress is saved as whole hundredths of a level: 2.5 becomes 250, and anything finer is cut
// off.
constexpr float SavedProgressSteps = 100;

// --- counting --------------------------------------------------------------------------------------------------------

int BattlePassActivityModel::GetMaxLevel() const {
    // Looks at each row and so doesn't depend on their order; 0 without levels.
    int highest = 0;
    for (const LevelRow& row : Levels()) highest = std::max(highest, row.Id);
    return highest;
}

// Each row holds the cost of its own level, not a running total. With costs of 0, 10 and 20 for
// levels 1 to 3, level 2 needs 10 and level 3 needs 30; a higher level also gives 30. The loop
// stops at the first higher Id, so the rows must be in ascending order.
int BattlePassActivityModel::NeedUpTo(int level) const {
    int sum = 0;
    for (const LevelRow& row : Levels()) {
        if (row.Id > level) break;
        sum += row.UpgradeNeedEventCoin;
    }
    return sum;
}

// Pays for the levels in turn until the coins run out. With the same costs, 25 coins leave 15
// after level 2 and fall short of level 3, so the result is 2.
int BattlePassActivityModel::LevelReachedBy(int coins) const {
    int reached = 0;
    for (const LevelRow& row : Levels()) {
        if ((coins -= row.UpgradeNeedEventCoin) < 0) break;
        reached = row.Id;
    }
    return reached;
}

bool BattlePassActivityModel::IsWillUnlockAllLevels() {
    // Without levels the need is 0 and any total would do, hence the first check. This goes by the
    // total, so it can be true while CurrentLevel still waits for the window.
    return !Levels().empty() && GetTotalEventCoinNumber() >= GetTotalNeedEventCoinNumber();
}

// The row after the last one reached, found by Id so that gaps don't matter. When all are reached,
// it is the last level itself.
int BattlePassActivityModel::GetLevelWithCoinNum() {
    int reached = LevelReachedBy(GetTotalEventCoinNumber());
    for (const LevelRow& row : Levels())
        if (row.Id > reached) return row.Id;
    return reached;
}

int BattlePassActivityModel::GetCurrentLeftEventCoin() {
    // With 25 coins and costs of 0, 10 and 20, level 3 is filling and NeedUpTo(2) is 10, so its
    // bar holds 15.
    return Levels().empty() ? 0 : std::max(GetTotalEventCoinNumber() - NeedUpTo(GetLevelWithCoinNum() - 1), 0);
}

// Measured from the current level, so levels that are reached but not yet shown count as well. At
// level 1 with a total of 25, 5 more coins reach level 3 and the answer is 2.
int BattlePassActivityModel::CanUpLevel(int eventCoin) {
    return LevelReachedBy(GetTotalEventCoinNumber() + eventCoin) - CurrentLevel();
}

// --- coins come in ---------------------------------------------------------------------------------------------------

BattlePassActivityModel::StoredReward& BattlePassActivityModel::Store(StorageCookBattlePassActivity& record,
                                                                      const LevelRow& level, bool isFree,
                                                                      TrackState state) {
    // The level's content is copied, so the record can tell its rewards without the config.
    // Storing a level again overwrites its state too.
    StoredReward& stored = (isFree ? record.NormalRewards : record.PurchaseRewards).GetOrAdd(level.Id);
    stored.Level = level.Id;
    stored.State = int(state);
    stored.Rewards = isFree ? level.NormalRewards : level.PurchaseRewards;
    stored.RewardType = isFree ? level.NormalRewardType : level.PurchaseRewardType;
    stored.StageId = level.ActivityAreaStageId;
    stored.StageIcon = level.ActivityAreaStageIcon;
    stored.UpgradeNeedEventCoin = level.UpgradeNeedEventCoin;
    return stored;
}

// Turns a new total into stored levels. TotalEventCoin only grows, while EventCoin is what remains
// towards the next level. With costs of 0, 10 and 20 and level 1 stored, going from 5 coins to 25
// stores level 2 and leaves EventCoin at 15.
void BattlePassActivityModel::InitStorageBattlePassRewardData(int coinNum) {
    StorageCookBattlePassActivity& record = GetStorageActivityData();
    record.EventCoin += coinNum;
    record.TotalEventCoin += coinNum;
    int reached = LevelReachedBy(record.TotalEventCoin);
    for (const LevelRow& row : Levels()) {
        // An entry in NormalRewards marks a level as handled. Without this check each new coin
        // would set it back to WillUnlock and take its cost again.
        if (row.Id > reached || record.NormalRewards.contains(row.Id)) continue;
        Store(record, row, true, TrackState::WillUnlock);
        // Golden rewards wait for the window only if the ticket is there; otherwise they stay
        // Locked.
        Store(record, row, false, record.IsActivedTicket ? TrackState::WillUnlock : TrackState::Locked);
        // The comparison keeps EventCoin from going below zero.
        if (record.EventCoin >= row.UpgradeNeedEventCoin) record.EventCoin -= row.UpgradeNeedEventCoin;
    }
}

// Fills both counts: the purse here, and the record through the call that also serves callers who
// have filled the purse themselves.
void BattlePassActivityModel::AddEventCoin(int coinNum, ItemChangeReason reason) {
    UserDataMoudule::AddRes(EventCoinId(), coinNum, {reason});
    EventCoinPurchasedSuccessfully(coinNum);
}

void BattlePassActivityModel::AddEventCoinWhenLevelWin() {
    if (IsActivityRealOpened() && !IsWillUnlockAllLevels())
        AddEventCoin(AddEventCoinNum(), ItemChangeReason::PassLevel);
}

void BattlePassActivityModel::EventCoinPurchasedSuccessfully(int coinNum) {
    if (IsActivityRealOpened()) InitStorageBattlePassRewardData(coinNum);
}

bool BattlePassActivityModel::CanOpenForceLevelUp() {
    auto isFinished = [](int mapId) { return ClientMgr::Instance().IsFinishedRestaurant(mapId, true); };
    return IsActivityRealOpened() &&
           std::ranges::all_of(DecorationConfigManager::Instance().GetAllMaps(), isFinished) &&
           !IsWillUnlockAllLevels();
}

void BattlePassActivityModel::ForceUnlcokAllLevels() {
    // Adds the whole need on top of what is there, so the last level is reached from any total: 25
    // of 30 becomes 55.
    AddEventCoin(GetTotalNeedEventCoinNumber(), ItemChangeReason::BattlepassForceLevelUp);
}

bool BattlePassActivityModel::CanAford(int targetLevel) {
    return UserDataMoudule::CanAford(ResourceId::Gem, CostDiamondNum(targetLevel));
}

bool BattlePassActivityModel::BuyLevel(int targetLevel) {
    // Both are taken before the coins come in, since the higher total would make them 0. At 25
    // coins, level 3 of the example lacks 5, which cost 10 gems when GemsForACoin is 2.
    int price = CostDiamondNum(targetLevel), missing = GetUpgradeNeedEventCoin(targetLevel);
    if (!CanBuyLevel() || !IsActivityRealOpened()) return false;
    // A price of 0, for a level already reached, skips the payment. If the gems can't be taken, no
    // coins are added.
    if (price > 0 && !UserDataMoudule::CostRes(ResourceId::Gem, price, {ItemChangeReason::BattlepassExchangeLevel}))
        return false;
    EventDispatcher::Instance().DispatchEvent(ResChangeEvent(ResourceId::Gem, ResHostUI::None));
    AddEventCoin(missing, ItemChangeReason::BattlepassExchangeLevel);
    // CurrentLevel is still the level from before the purchase, because adding coins only marks
    // levels and Refresh moves on to them.
    ReportLevelsBought(CurrentLevel(), targetLevel, price);
    return true;
}

// --- showing them ----------------------------------------------------------------------------------------------------

void BattlePassActivityModel::Refresh() {
    if (!IsActivityOpened()) return;
    StorageCookBattlePassActivity& record = GetStorageActivityData();
    for (auto& [level, free] : record.NormalRewards) {
        // The state changes in the same step as the purse pays, so calling Refresh again doesn't
        // charge twice. Level ends up at the last one unlocked here.
        if (StateOf(free) == TrackState::WillUnlock) {
            free.State = int(TrackState::Unlocked);
            const LevelRow* row = BattlePassConfigManager::Instance().GetLevelConfig(level);
            if (row)
                UserDataMoudule::CostRes(EventCoinId(), row->UpgradeNeedEventCoin,
                                         {ItemChangeReason::BattlepassLevelUp});
            record.Level = level;
        }
        // Outside the check above, because a ticket bought late makes golden rewards wait at
        // levels whose free ones were unlocked long ago.
        StoredReward& golden = record.PurchaseRewards[level];
        if (StateOf(golden) == TrackState::WillUnlock) golden.State = int(TrackState::Unlocked);
    }
    // Sent even if nothing has changed.
    EventDispatcher::Instance().DispatchEvent(EventEnum::RefreshBattlePassUI);
}

void BattlePassActivityModel::OnActivedTicketAnimationEnd() {
    // The flag is set first, so that GetLevelAnimationType no longer asks for the ticket's
    // animation.
    GetStorageActivityData().IsPlayActivedTicketAnimation = true;
    Refresh();
}

TrackAnimation BattlePassActivityModel::GetLevelAnimationType() {
    if (!IsActivityRealOpened()) return TrackAnimation::None;
    StorageCookBattlePassActivity& record = GetStorageActivityData();
    for (const auto& [level, free] : record.NormalRewards) {
        // Within a level the ticket's animation goes before the level's own. Once it has been
        // played, golden rewards no longer call for one, and only free ones that are waiting do.
        if (!record.IsPlayActivedTicketAnimation && StateOf(record.PurchaseRewards[level]) == TrackState::WillUnlock)
            return TrackAnimation::TicketUnlock;
        if (StateOf(free) == TrackState::WillUnlock) return TrackAnimation::LevelUnlock;
    }
    return TrackAnimation::None;
}

float BattlePassActivityModel::GetLevelProgressFromVaule() {
    return GetStorageActivityData().LastLevelProgress / SavedProgressSteps;
}

float BattlePassActivityModel::GetLevelProgressToValue() {
    const StorageCookBattlePassActivity& record = GetStorageActivityData();
    int reached = 0;
    for (int level : record.NormalRewards.Keys()) reached = std::max(reached, level);
    // Past the last level the highest one is used again, so there is a row to measure against.
    const LevelRow* next = BattlePassConfigManager::Instance().GetLevelConfig(std::min(GetMaxLevel(), reached + 1));
    if (!next) return 0;
    // A free level has no bar to fill, and dividing by its cost must be avoided.
    float fraction = next->UpgradeNeedEventCoin > 0 ? float(record.EventCoin) / next->UpgradeNeedEventCoin : 0;
    // One unit for each stored level after the first, plus the part of the next. With levels 1 and
    // 2 stored and 15 of 20 coins for level 3, this is 1.75.
    return fraction + std::max(record.NormalRewards.size() - 1, 0);
}

void BattlePassActivityModel::SaveLastLevelProgress(float progress) {
    GetStorageActivityData().LastLevelProgress = int(progress * SavedProgressSteps);
}

// Among the stored rewards; -1 when none is in that state.
static int LastIndexIn(TrackState state, const SavedMap<int, StorageCookBattlePassRewardData>& rewards) {
    // The index is the position among the stored levels and not the level's Id: if levels 1 to 3
    // are stored and all match, it is 2.
    int index = 0, last = -1;
    for (const auto& [level, reward] : rewards) {
        if (StateOf(reward) == state) last = index;
        ++index;
    }
    return last;
}

int BattlePassActivityModel::GetAutoScrollCellIndex(bool scroll2AnimationCell) {
    const StorageCookBattlePassActivity& record = GetStorageActivityData();
    TrackState wanted = scroll2AnimationCell ? TrackState::WillUnlock : TrackState::Unlocked;
    int free = LastIndexIn(wanted, record.NormalRewards), golden = LastIndexIn(wanted, record.PurchaseRewards);
    // For an animation a waiting golden reward wins even when a free one is further on; otherwise
    // the further of the two does. With free at 4 and golden at 2, that is 2 or 4.
    int found = scroll2AnimationCell && golden >= 0 ? golden : std::max(free, golden);
    // If none is in the wanted state, the last stored level is taken, or 0 when nothing is stored.
    return found >= 0 ? found : std::max(record.NormalRewards.size() - 1, 0);
}

}  // namespace events::pass
