// The race against four robots. Each won level is points. The robots score at moments that are drawn when the player
// first sees the track, and the faster he is, the more. Points pay boxes on the way, and the final rank pays one more.
#pragma once

#include "engine/base/calendar.h"
#include "game/events/race/race_config.h"
#include "game/live/activity_entity.h"
#include "game/save/events/competition_records.h"

namespace events::race {

enum class ActivityState { None, Open, Reward };

// A racer as the track shows him.
struct ExpressCompete2021PlayerEntry {
    Text m_PlayerName, m_HeadImage;
    uint64_t m_Score = 0;
    bool m_IsSelf = false;
    int m_RankIndex = 0;  // equal points share it, but for none
};

class ExpressCompete2021ActivityModel : public ActivityEntityBaseModel<ExpressCompete2021ActivityModel> {
    COMPONENT(ExpressCompete2021ActivityModel)
public:
    using Record = StorageCookExpressCompete2021Activity;
    using Reward = ExpressCompete2021RewardConfig;

    // The last look at the track has started the race.
    bool IsFirstOpenMain = false;

    bool IsActivityOpened() override { return ActivityEntity::IsActivityOpened() && IsActivityAvailable(); }
    bool IsActivityInReward() override { return ActivityEntity::IsActivityInReward() && IsActivityAvailable(); }
    ActivityState CurrentState();
    // To the end of the present state; empty without one.
    Text GetLeftTimeStr();
    Text GetResFolder() const override { return "Prefabs/UI/Activities/ExpressCompete" + SubActivityType; }
    static Text GetAtlas() { return "ExpressCompeteAtlas"; }
    // Under the bare id. A new one gets its racers.
    Record& GetExpressCompete2021Storage();

    // Who has joined keeps the race, whatever becomes of its conditions.
    bool GetInvolvedActivity() const;
    void SetInvolvedActivity() { GetExpressCompete2021Storage().InvolvedInActivityID = ActivityId; }

    // The player's points. Only a level that was started while the race was open has any.

    void AddEnterGameTimes(int levelId);
    uint64_t GetPlayerScore(int levelId);
    void AddPlayerScore(uint64_t addScore);
    uint64_t GetCurrTurnTotalScore() { return GetExpressCompete2021Storage().TotalScore; }
    // Down to tens, as the track shows points.
    static uint64_t ParseScore(uint64_t score) { return score / 10 * 10; }

    // The track (race_robots.cpp)

    // Brings the race up to now, starts it if need be, and saves the player's rank. He comes first.
    List<ExpressCompete2021PlayerEntry> LookAtTrack();
    // As he last saw it; 0 without points.
    int GetCurRank() { return GetExpressCompete2021Storage().Rank; }
    // After the race: the rank in which he ended, also when he hasn't looked since his last wins.
    void SettleRank();
    static List<uint64_t> CulAddTime(uint64_t beginTime, uint64_t endTime, int timesADay, int64_t marginMs);

    // Rewards

    // The last box that is reached and not claimed, or -1.
    int TryGetScoreRewardID();
    bool HasScoreReward(int id) { return GetExpressCompete2021Storage().GetScoreRewardIDs.Contains(id); }
    // Grants all that are, and answers what they held.
    List<UIItemData> GetScoreReward();
    static uint64_t GetMaxScoreReward();
    bool IsRankRewardDue();
    // Grants that of his rank, once, and answers what it held.
    List<UIItemData> GetRankReward();
    bool CanShowRedPoint();

    // Whether the announcement is due, which it is once in a race.
    bool TakeNotice();
    // The same once a day of the server's, for an announcement that no flow shows.
    bool ShouldPopNoticeUI();
    void SaveLastPopTimestamp() { GetExpressCompete2021Storage().LastPopNoticeUITimestamp = ServerTime() / SecondMs; }
    void ResetLastPopTimestamp();

    // For developers

    void Reset();
    void RestGuideStep() { GetExpressCompete2021Storage().GuideStep = 0; }
    // By his lane, from 0.
    void SetRobotScore(int index, uint64_t score);

private:
    bool InitConfigs(TextView configJson) override;
    bool IsActivityAvailable() const;
    List<Reward> DueScoreRewards();

    static void CreatePlayers(Record& record);
    void InitStartTime();
    void AllNPCTryGetScore();
};

inline ExpressCompete2021ActivityModel& Race() { return ExpressCompete2021ActivityModel::Instance(); }

}  // namespace events::race
