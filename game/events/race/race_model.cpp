/*
 * Keeps the player's side of the race: its saved record, its state, his points and what they pay.
 * Most methods go through GetExpressCompete2021Storage, which makes the record and its racers on
 * first use. A level's start is noted by AddEnterGameTimes, and its win is priced by
 * GetPlayerScore and booked by AddPlayerScore. Rewards follow from the saved total and rank, and a
 * claim is recorded before its items are granted.
 */
#include "game/events/race/race_model.h"

#include "engine/base/calendar.h"
#include "game/core/utils/utils.h"
#include "game/framework/rewards.h"
#include "game/net/messages/item_changes.h"
#include "game/save/events/storage_activity.h"
#include "game/save/storage_manager.h"

namespace events::race {

constexpr uint64_t MostPoints = std::numeric_limits<int>::max();

static auto& RaceRecords() { return GetStorage<StorageActivity>().ActivityExpressCompete2021; }

bool ExpressCompete2021ActivityModel::InitConfigs(TextView configJson) {
    // A config without an activity row is refused too, because GetPlayerScore dereferences that
    // row unchecked.
    return RaceTables().InitConfigs(configJson) && RaceTables().GetActivityConfig();
}

auto ExpressCompete2021ActivityModel::GetExpressCompete2021Storage() -> Record& {
    // Records are found by activity id, so another race begins with a fresh one. The racers are
    // made whenever the list is empty, which also covers a record that was saved without them.
    Record* record = RaceRecords().Find(ActivityId);
    if (!record) record = &RaceRecords().Add(ActivityId);
    if (record->PlayerList.empty()) CreatePlayers(*record);
    return *record;
}

void ExpressCompete2021ActivityModel::Reset() { RaceRecords().Remove(ActivityId); }

void ExpressCompete2021ActivityModel::SetRobotScore(int index, uint64_t score) {
    auto& racers = GetExpressCompete2021Storage().PlayerList;
    // An index outside the list is ignored. It counts within PlayerList, where CreatePlayers puts
    // the player at 0 and the robots after him.
    if (index >= 0 && index < racers.size()) racers[index].Score = score;
}

// --- its state -------------------------------------------------------------------------------------------------------

bool ExpressCompete2021ActivityModel::GetInvolvedActivity() const {
    // Looks without creating. IsActivityOpened gets here through IsActivityAvailable, so a mere
    // question about the state must not leave a record behind.
    const Record* record = RaceRecords().Find(ActivityId);
    return record && *record->InvolvedInActivityID == ActivityId;
}

bool ExpressCompete2021ActivityModel::IsActivityAvailable() const {
    return GetInvolvedActivity() || MeetsConditions(RaceTables().GetActivityConfig());
}

ActivityState ExpressCompete2021ActivityModel::CurrentState() {
    if (IsActivityOpened()) return ActivityState::Open;
    return IsActivityInReward() ? ActivityState::Reward : ActivityState::None;
}

Text ExpressCompete2021ActivityModel::GetLeftTimeStr() {
    if (IsActivityOpened()) return GetActivityLeftTimeString();
    return IsActivityInReward() ? GetActivityRewardLeftTimeString() : "";
}

bool ExpressCompete2021ActivityModel::TakeNotice() {
    // The state is asked first, so that a closed race isn't given a record.
    if (!IsActivityOpened() || GetExpressCompete2021Storage().IsFirstOpenNotice) return false;
    GetExpressCompete2021Storage().IsFirstOpenNotice = true;
    return true;
}

bool ExpressCompete2021ActivityModel::ShouldPopNoticeUI() {
    return !Utils::IsSameDay(GetExpressCompete2021Storage().LastPopNoticeUITimestamp, ServerTime() / SecondMs);
}

void ExpressCompete2021ActivityModel::ResetLastPopTimestamp() {
    // A day and an hour back is an earlier day at whatever time it is called, so ShouldPopNoticeUI
    // says yes again at once.
    GetExpressCompete2021Storage().LastPopNoticeUITimestamp = (ServerTime() - DayMs - HourMs) / SecondMs;
}

// --- the player's points ---------------------------------------------------------------------------------------------

void ExpressCompete2021ActivityModel::AddEnterGameTimes(int levelId) {
    SavedMap<int, int>& starts = GetExpressCompete2021Storage().LevelRecord;
    starts.Set(levelId, starts.Get(levelId) + 1);
}

uint64_t ExpressCompete2021ActivityModel::GetPlayerScore(int levelId) {
    // Only the presence of the level matters, not its count: five starts pay the same as one. The
    // reward period still pays, as its state isn't None.
    if (CurrentState() == ActivityState::None || !GetExpressCompete2021Storage().LevelRecord.Find(levelId)) return 0;
    // A negative value would turn into a huge unsigned number, hence the floor of 0.
    return std::max(RaceTables().GetActivityConfig()->Attenuation, 0);
}

void ExpressCompete2021ActivityModel::AddPlayerScore(uint64_t addScore) {
    if (CurrentState() == ActivityState::None) return;
    Record& record = GetExpressCompete2021Storage();
    // Capped at the largest int: a total of 2147483640 and a win of 100 give 2147483647.
    record.TotalScore = std::min(*record.TotalScore + addScore, MostPoints);
    // The total stays exact and only the racer's score is cut to tens, always from the whole
    // total, so remainders add up: three wins of 15 make 45 and show 40, where cutting each win
    // would show 30.
    for (auto& racer : record.PlayerList)
        if (racer.Isme) racer.Score = ParseScore(record.TotalScore);
}

// --- rewards ---------------------------------------------------------------------------------------------------------

static void GrantRow(const ExpressCompete2021RewardConfig& row, ItemChangeReason reason) {
    for (auto [id, count] : row.Items()) CommonUtils::AddReward(id, count, {reason, ToText(row.Id)}, true);
}

auto ExpressCompete2021ActivityModel::DueScoreRewards() -> List<Reward> {
    List<Reward> due = RaceTables().ScoreRewards();
    // With boxes at 50, 100 and 200, a total of 120 and the first one claimed, only the box at 100
    // stays. The cast keeps the comparison signed.
    due.RemoveIf([this](const Reward& row) {
        return int64_t(GetCurrTurnTotalScore()) < row.RewardLevel || HasScoreReward(row.Id);
    });
    return due;
}

int ExpressCompete2021ActivityModel::TryGetScoreRewardID() {
    List<Reward> due = DueScoreRewards();
    // The last in table order, which is the highest box only if the table rises by points.
    return due.empty() ? -1 : due.back().Id;
}

List<UIItemData> ExpressCompete2021ActivityModel::GetScoreReward() {
    List<UIItemData> granted;
    for (const Reward& row : DueScoreRewards()) {
        // Marked before it is granted, so the box no longer counts as due while its items are
        // handed out. The loop runs over copies, which this doesn't disturb.
        GetExpressCompete2021Storage().GetScoreRewardIDs.Add(row.Id);
        GrantRow(row, ItemChangeReason::ExpressCompleteScoreReward);
        for (const UIItemData& item : row.Items()) granted.push_back(item);
    }
    return granted;
}

uint64_t ExpressCompete2021ActivityModel::GetMaxScoreReward() {
    int most = 0;
    for (const Reward& row : RaceTables().ScoreRewards()) most = std::max(most, row.RewardLevel);
    return most;
}

bool ExpressCompete2021ActivityModel::IsRankRewardDue() {
    // Goes by the rank saved at the last look at the track, so SettleRank has to run first for
    // later wins to count.
    return IsActivityInReward() && !GetExpressCompete2021Storage().GetRankReward &&
           RaceTables().RewardOfRank(GetCurRank());
}

List<UIItemData> ExpressCompete2021ActivityModel::GetRankReward() {
    if (!IsRankRewardDue()) return {};
    // This also freezes the track: AllNPCTryGetScore adds nothing once it is set.
    GetExpressCompete2021Storage().GetRankReward = true;
    const Reward& row = *RaceTables().RewardOfRank(GetCurRank());
    GrantRow(row, ItemChangeReason::ExpressCompleteRankReward);
    return row.Items();
}

bool ExpressCompete2021ActivityModel::CanShowRedPoint() {
    // The answer -1 means that no box is due, so ids have to be above 0 to light the point.
    return IsActivityOpened() ? TryGetScoreRewardID() > 0 : IsRankRewardDue();
}

}  // namespace events::race
