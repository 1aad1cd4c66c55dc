// The exclusive decoration: a chain of tasks, each drawn from its step's. Unlocking one chooses its prize, a look for
// red gems that the player lacks, and lends it to him until he has earned it. Where none is left, it pays red gems.
#pragma once

#include "game/core/events/cooking_events.h"
#include "game/events/exclusive_decoration/exclusive_decoration_config_manager.h"
#include "game/live/activity_entity.h"
#include "game/save/events/shop_records.h"

namespace events::exclusive_decoration {

using TaskData = StorageCookExclusiveDecorationActivityTaskData;

// Both are saved.
enum class TaskState { Ahead, Ready, Unlocking, Counting, Done, Claimed };
enum class TaskKind { Wins = 1, Orders, Dishes, Likes, WinsOrLevel, MoreWins, WinsInARow };

inline TaskState StateOf(const TaskData& task) { return TaskState(*task.State); }

class ExclusiveDecorationActivityModel : public ActivityEntityBaseModel<ExclusiveDecorationActivityModel> {
    COMPONENT(ExclusiveDecorationActivityModel)
public:
    static constexpr int MostSteps = 4;  // as many as its window has frames

    static const ExclusiveDecorationAcitivityConfig* ActivityConfig();
    static const ExclusiveDecorationTaskConfig* GetTaskConfig(int taskId);
    Text GetResFolder() const override { return "Prefabs/UI/Activities/ExclusiveDecoration" + SubActivityType; }
    void InitFromServerData(const ResActivity& entry) override;
    bool IsActivityOpened() override { return ActivityEntity::IsActivityOpened() && MeetsConditions(ActivityConfig()); }

    StorageCookExclusiveDecorationActivity& GetStorageActivityData();
    // That of the present step; null where there is none.
    TaskData* GetTaskData();
    bool CanShowRedPoint();

    // The unlock's animation begins, and has ended; or its window has gone before that.
    void PlayAnimation();
    void Unlock();
    void ForgetAnimation();
    void Claim();

    bool TryAutoOpen();
    // What was earned and not claimed in events that have ended.
    bool TryAutoClaim();
    void SendShowEntryBI();

    static bool IsFreeTrial(int buildingId);

    // For developers.
    void SetTaskProgress(int progress);
    void SetTaskId(int taskId);
    void Reset();

private:
    void InitImmediately() override;
    bool InitConfigs(TextView configJson) override;
    static void InitTaskData(StorageCookExclusiveDecorationActivity& record);

    TaskData* CountingTask();
    void Count(TaskKind kind, int amount);
    void OnLevelResult(const LevelResultEvent& result);
    void Refresh(int levelId);
};

inline ExclusiveDecorationActivityModel& Exclusive() { return ExclusiveDecorationActivityModel::Instance(); }

}  // namespace events::exclusive_decoration
