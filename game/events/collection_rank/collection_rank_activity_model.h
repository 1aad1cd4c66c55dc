// The collection ranking: the smiles of won levels are the player's score against robots that gain by the hour. They
// also fill a chain of tasks, and after the end his rank pays a box.
#pragma once

#include "game/events/collection_rank/collection_rank_activity_config_manager.h"
#include "game/live/activity_entity.h"
#include "game/save/events/competition_records.h"

namespace events::collection_rank {

enum class CollectionRankCollectionType { Smile = 1, Food, Drink };

inline CollectionRankActivityConfigManager& RankingTables() { return CollectionRankActivityConfigManager::Instance(); }

class CollectionRankActivityModel : public ActivityEntityBaseModel<CollectionRankActivityModel> {
    COMPONENT(CollectionRankActivityModel)
public:
    enum class TaskState { NoComplete = 1, CanClame, ClamedAll };
    struct RankData {
        int UserId, Score;
    };
    static constexpr int PlayersUserId = -1, TaskIdWhenAllAreClaimed = 99;

    int AddScoreInLevel = 0;  // by the last won level, until the button has shown it

    void InitFromServerData(const ResActivity& entry) override;
    bool IsActivityOpened() override;
    // A new one gets its robots.
    StorageCookCollectionRankActivity& GetStorageActivityData();

    bool CheckCollectionType(CollectionRankCollectionType type);
    void AddScore(int count);
    int GetScore() { return GetStorageActivityData().CollectionNumber; }

    // The ranking (collection_robots.cpp)

    // Credits the robots with the hours that have passed.
    void BuildRankList();
    // The best first; the player before robots with his score.
    List<RankData> GetRankList();
    int GetMyRank();

    // Tasks, from 1. What the config lacks is 0 or empty.

    static int GetTaskNumber();
    static int GetTaskCollectionNumber(int taskId);
    static Text GetTaskRewardString(int taskId);
    static int GetTaskBox(int taskId);
    TaskState GetTaskState();
    int GetCurrentTaskId();
    int GetCurrentTaskProgress() { return GetStorageActivityData().TaskCollectionNumber; }
    // Only the current one, when it is reached.
    bool ClameTaskReward(int taskId);

    // The rank's reward

    static Text GetRankRewardString(int rank);
    // 1 to 4, or 0 for a rank without one.
    static int GetRankBox(int rank);
    bool IsHaveRankReward();
    bool ClameRankReward();

    // Whether that window is due. The announcement is once in a run; the result once, or until its reward is claimed.
    bool TakeNotice() { return IsActivityOpened() && !std::exchange(IsShowedNotice, true); }
    bool IsTaskRewardDue();
    bool TakeResult();

private:
    bool InitConfigs(TextView configJson) override;
    void CreateRobots(StorageCookCollectionRankActivity& record) const;
    void GrantText(TextView rewards) const;

    bool IsShowedNotice = false;
};

inline CollectionRankActivityModel& Ranking() { return CollectionRankActivityModel::Instance(); }

}  // namespace events::collection_rank
