/*
 * Keeps the Easter event's progress, prizes and purchase in a saved record. Wins reach levels, and
 * each reached level gets one entry on the free line and one on the golden line. An entry moves
 * from Locked or WillUnlock to Unlocked and then Claimed; WillUnlock means that the window still
 * has an animation to play, after which Refresh makes the prize claimable. Buying turns reached
 * golden entries from Locked to WillUnlock, or pays them out directly if the event is over.
 */
#include "game/events/easter/easter_day_model.h"

#include "engine/base/numbers.h"
#include "game/assets/resources_manager.h"
#include "game/core/events/event_dispatcher.h"
#include "game/deco/deco_world.h"
#include "game/events/easter/easter_day_main_controller.h"
#include "game/events/easter/easter_notices.h"
#include "game/events/easter/easter_reports.h"
#include "game/events/shared/event_purchase.h"
#include "game/events/shared/event_rewards.h"
#include "game/events/shared/town_prizes.h"
#include "game/net/messages/item_changes.h"
#include "game/save/events/storage_activity.h"
#include "game/save/storage_manager.h"

namespace events::easter {

using Record = StorageCookEasterDayActivity;
using Entries = SavedMap<int, StorageCookEasterDayRewardData>;

static EasterDayConfigManager& Tables() { return EasterDayConfigManager::Instance(); }
static Entries& EntriesOf(Record& record, bool isFree) {
    return isFree ? record.NormalRewards : record.PurchaseRewards;
}

static bool IsIn(const StorageCookEasterDayRewardData& entry, TrackState state) { return entry.State == int(state); }

static void Store(Record& record, const EasterDayUIModel& reward) {
    // An entry is keyed by level Id, so storing again overwrites it. Rewards, type and need are
    // copied from the config, which lets a late purchase be paid from the record alone.
    StorageCookEasterDayRewardData& entry = EntriesOf(record, reward.IsFree).GetOrAdd(reward.Config.Id);
    entry.Level = reward.Config.Id;
    entry.State = int(reward.State);
    entry.Rewards = reward.Rewards();
    entry.RewardType = int(reward.RewardType());
    entry.UpgradeNeed = reward.Config.UpgradeNeed;
}

// Writes both lines at once, so a level in one map is in the other too. Without the ticket the
// golden entry is stored as Locked: that marks it as reached but unpaid, whereas an unreached
// level has no entry.
static void Reach(Record& record, const EasterDayActivityLevelConfig& level, TrackState state) {
    record.Level = level.Id;
    Store(record, {level, true, state});
    Store(record, {level, false, record.IsPurchased ? state : TrackState::Locked});
}

List<UIItemData> EasterDayUIModel::RewardList() const {
    return RewardType() == EasterDayRewardType::Deco ? List<UIItemData>() : ItemsOf(RewardSetOf(Rewards()));
}

// Text that isn't a number gives 0, just like a reward that is no building.
int EasterDayUIModel::BuildingId() const {
    return RewardType() == EasterDayRewardType::Deco ? ParseInt(Rewards()).value_or(0) : 0;
}

Ref<Sprite> EasterDayUIModel::Picture() const {
    return ResourcesManager::Instance().GetSpriteVariant(
        EasterDayModel::GetAtlas(), RewardType() == EasterDayRewardType::Deco ? Config.DecoIcon : Config.BoxIcon);
}

bool EasterDayModel::InitConfigs(TextView configJson) { return Tables().InitConfigs(configJson); }

bool EasterDayModel::IsActivityOpened() {
    if (!ActivityEntity::IsActivityOpened()) return false;
    // Asked before the conditions and kept in a variable, so the call is made even when the
    // conditions then fail.
    bool hasDeco = HasDecoRes();
    return MeetsConditions(Tables().GetActivityConfig()) && hasDeco;
}

Record& EasterDayModel::GetStorageActivityData() {
    return RecordIn(GetStorage<StorageActivity>().ActivityEasterDay, [](Record& made) {
        // Goes straight to Unlocked, so a level that took no win has no unlock animation. The
        // config must be loaded before the record is first made, or this level is passed over
        // here.
        if (!Levels().empty() && Levels().front().UpgradeNeed == 0) Reach(made, Levels().front(), TrackState::Unlocked);
    });
}

void EasterDayModel::Reset() {
    if (IsActivityOpened()) GetStorage<StorageActivity>().ActivityEasterDay.Remove(StorageKey());
}

// --- levels ----------------------------------------------------------------------------------------------------------

int EasterDayModel::GetMaxLevel() { return Levels().empty() ? 0 : std::ranges::max(Levels(), {}, &LevelRow::Id).Id; }

void EasterDayModel::AddProgress(int finishNum) {
    if (!IsActivityOpened()) return;
    Record& record = GetStorageActivityData();
    record.FinishedLevelNum = record.FinishedLevelNum + finishNum;
    for (const LevelRow& level : Levels()) {
        // Stopping here relies on rows sorted by rising need. With needs 0, 3 and 7 and wins going
        // from 2 to 3, the second row is reached and the third ends the loop. A large step can
        // reach several rows in one call.
        if (level.UpgradeNeed > record.FinishedLevelNum) return;
        // The free entry tells whether a level was reached before; without this check a claimed
        // prize would become claimable again.
        if (!record.NormalRewards.Find(level.Id)) Reach(record, level, TrackState::WillUnlock);
    }
}

std::optional<EasterDayModel::Way> EasterDayModel::WayToNextLevel() {
    const LevelRow* reached = Tables().GetLevelConfig(CurrentLevel());
    // The next level is found as Id plus one, so Ids must run without gaps. At the last level both
    // rows are the same and the need comes out as 0.
    const LevelRow* next = Tables().GetLevelConfig(std::min(GetMaxLevel(), CurrentLevel() + 1));
    if (!reached || !next) return std::nullopt;
    // If the reached level needs 3 wins, the next 7, and 5 are won, this gives 2 done of 4.
    return Way{std::max(GetStorageActivityData().FinishedLevelNum - reached->UpgradeNeed, 0),
               next->UpgradeNeed - reached->UpgradeNeed};
}

void EasterDayModel::Refresh() {
    if (!IsActivityOpened()) return;
    // Walks both lines, so prizes waiting for either animation become claimable together. The
    // event goes out even if no entry changed.
    for (bool isFree : {true, false})
        for (auto& [level, entry] : EntriesOf(GetStorageActivityData(), isFree))
            if (IsIn(entry, TrackState::WillUnlock)) entry.State = int(TrackState::Unlocked);
    EventDispatcher::Instance().DispatchEvent(EventEnum::RefreshEasterDay);
}

TrackAnimation EasterDayModel::GetLevelAnimationType() {
    if (!IsActivityOpened()) return TrackAnimation::None;
    Record& record = GetStorageActivityData();
    for (auto& [level, free] : record.NormalRewards) {
        // The ticket comes before the level's own unlock, as long as its animation hasn't been
        // played. Indexing the golden map by a free entry's level works because both are stored
        // together.
        if (!record.IsPlayPurchasedAnimation && IsIn(record.PurchaseRewards[level], TrackState::WillUnlock))
            return TrackAnimation::TicketUnlock;
        if (IsIn(free, TrackState::WillUnlock)) return TrackAnimation::LevelUnlock;
    }
    return TrackAnimation::None;
}

void EasterDayModel::OnActivedTicketAnimationEnd() {
    // Set before Refresh, whose event makes the window read this state again.
    GetStorageActivityData().IsPlayPurchasedAnimation = true;
    Refresh();
}

float EasterDayModel::GetLevelProgressToValue() {
    std::optional<Way> way = WayToNextLevel();
    if (!way) return 0;
    // Whole steps for the levels reached after the first, plus the share of the way to the next.
    // With two levels reached and 2 of 4 wins done this is 1 + 0.5 = 1.5. The lower bound of 1
    // avoids dividing by zero at the last level.
    return float(way->done) / std::max(way->need, 1) + std::max(GetStorageActivityData().NormalRewards.size() - 1, 0);
}

// -1 without one.
static int LastPlaceIn(Entries& entries, TrackState state) {
    // Counts places in the map's own order, so the result is a position among the saved entries
    // and not a level Id.
    int place = 0, last = -1;
    for (auto& [level, entry] : entries) {
        if (IsIn(entry, state)) last = place;
        ++place;
    }
    return last;
}

int EasterDayModel::GetAutoScrollCellIndex(bool scroll2AnimationCell) {
    Record& record = GetStorageActivityData();
    TrackState wanted = scroll2AnimationCell ? TrackState::WillUnlock : TrackState::Unlocked;
    int golden = LastPlaceIn(record.PurchaseRewards, wanted), free = LastPlaceIn(record.NormalRewards, wanted);
    // When scrolling to an animation, a golden cell wins over a later free one. Otherwise the
    // later of the two counts: claimable prizes at free place 1 and golden place 3 give 3.
    int place = scroll2AnimationCell && golden >= 0 ? golden : std::max(golden, free);
    // With nothing wanted, falls back to the last reached place, or 0 when no level is reached.
    return place >= 0 ? place : std::max(record.NormalRewards.size() - 1, 0);
}

// --- rewards ---------------------------------------------------------------------------------------------------------

EasterDayUIModel EasterDayModel::RewardOf(const LevelRow& level, bool isFree) {
    // A level without an entry has not been reached and counts as Locked, the same as a golden one
    // that is reached but unpaid.
    const StorageCookEasterDayRewardData* entry = EntriesOf(GetStorageActivityData(), isFree).Find(level.Id);
    return {level, isFree, entry ? TrackState(*entry->State) : TrackState::Locked};
}

bool EasterDayModel::HasCanClaim() {
    Record& record = GetStorageActivityData();
    return LastPlaceIn(record.NormalRewards, TrackState::Unlocked) >= 0 ||
           LastPlaceIn(record.PurchaseRewards, TrackState::Unlocked) >= 0;
}

void EasterDayModel::Claim(const EasterDayUIModel& reward) {
    bool isBuilding = reward.RewardType() == EasterDayRewardType::Deco;
    // The state is read again from the record, as the caller's copy may be out of date; a second
    // claim of the same prize ends here.
    if (RewardOf(reward.Config, reward.IsFree).State != TrackState::Unlocked) return;
    // Checked before the window closes or anything is saved, so the prize keeps its Unlocked
    // state.
    if (isBuilding && !DecoWorld::ItemLib().contains(reward.BuildingId())) return;
    UIManager::CloseWindow<EasterDayMainController>();
    // Saved as Claimed before the reward is given, so that it can't be claimed again while it is
    // being presented.
    Store(GetStorageActivityData(), {reward.Config, reward.IsFree, TrackState::Claimed});
    if (isBuilding) {
        TownPrizes::UnlockDecoBuilding(reward.BuildingId());
        TownPrizes::Present({reward.BuildingId()});
    } else {
        ClaimAndReturn(RewardSetOf(reward.Rewards()), {ItemChangeReason::Easter2022Reward},
                       &EasterDayMainController::Open);
    }
    Refresh();
}

void EasterDayModel::Purchase() {
    const EasterDayActivityConfig* row = Tables().GetActivityConfig();
    if (!row) return;
    // Nothing is marked as bought here; that waits for PurchasedSuccessfully.
    ReportTicketWanted(GetStorageActivityData().FinishedLevelNum);
    PurchaseFor(*this, row->ShopId, MonetizationIAPEventPlacement::PlacementEaster2022Ticket);
}

static RewardSet TakeReachedGold(Record& record) {
    RewardSet taken;
    record.IsPurchased = true;
    for (auto& [level, golden] : record.PurchaseRewards) {
        // Locked entries are those reached without the ticket. Each turns to Claimed as it is
        // taken, so a second call finds nothing more to pay.
        if (!IsIn(golden, TrackState::Locked)) continue;
        golden.State = int(TrackState::Claimed);
        if (golden.RewardType == int(EasterDayRewardType::Deco))
            TownPrizes::UnlockDecoBuilding(ParseInt(*golden.Rewards).value_or(0));
        else
            for (auto [id, count] : RewardSetOf(golden.Rewards)) taken[id] += count;
    }
    return taken;
}

std::optional<RewardSet> EasterDayModel::PurchasedSuccessfully(const Text& boughtIn) {
    if (!IsActivityOpened()) {
        // An event that may still open gives no record here, so the payment stays owed. Once it is
        // over, the record is looked up by the key it was bought under, and a missing one leaves
        // the payment owed too.
        Record* ended = MayStillOpen(*this) ? nullptr : GetStorage<StorageActivity>().ActivityEasterDay.Find(boughtIn);
        return ended ? std::optional(TakeReachedGold(*ended)) : std::nullopt;
    }
    Record& record = GetStorageActivityData();
    record.IsPurchased = true;
    for (auto& [level, golden] : record.PurchaseRewards)
        if (IsIn(golden, TrackState::Locked)) golden.State = int(TrackState::WillUnlock);
    EventDispatcher::Instance().DispatchEvent(EventEnum::PlayActivedTicketAnimation);
    EventDispatcher::Instance().DispatchEvent(EventEnum::RefreshEasterDay);
    // An empty set, unlike none, settles the payment: the golden prizes are claimed on the track
    // and not paid here.
    return RewardSet();
}

// --- what opens by itself --------------------------------------------------------------------------------------------

bool EasterDayModel::TryAutoOpenMain() {
    if (!CheckIfCanAutoOpenMain()) return false;
    EasterDayMainController::Open();
    return true;
}

bool EasterDayModel::TryAutoOpenAnnouncement() {
    // The order matters: the once-a-day mark is only consulted while the event is open, so a
    // closed event doesn't use up the day's announcement.
    if (!IsActivityOpened() || !OnceADay(GetStorageActivityData().AutoOpenAnnouncementDay)) return false;
    OpenOfEaster<EasterDayNoticeController>("EasterDayNotice");
    return true;
}

void EasterDayModel::SendShowEntryBI() {
    if (OnceADay(GetStorageActivityData().SendShowEntryBIDay)) ReportEntryShown();
}

}  // namespace events::easter
