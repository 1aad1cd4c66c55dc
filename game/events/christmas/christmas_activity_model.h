// The Christmas tasks, one after the other. Only the current one counts what the player does; which that is, is worked
// out at home. What is left to claim at the end is sent.
#pragma once

#include "game/core/events/cooking_events.h"
#include "game/events/christmas/christmas_config_manager.h"
#include "game/live/activity_entity.h"
#include "game/save/events/season_records.h"

namespace events::christmas {

// Nothing feeds PassN.
enum class ChristmasTaskType { None, PassCount, OrderFinish, ProvideFood, Like, PassN, PassCountInActivity, WinStreak };

// A task as it stands.
struct ChristmasTaskItemData {
    ChristmasTaskConfig TaskConfig;
    ChristmasTaskState TaskState;
    int TaskCompleteNumber;

    float Progress() const { return float(TaskCompleteNumber) / TaskConfig.RequiredNumber(); }
};

class ChristmasActivityModel : public ActivityEntityBaseModel<ChristmasActivityModel> {
    COMPONENT(ChristmasActivityModel)
public:
    static constexpr int Area = 102;

    void InitFromServerData(const ResActivity& entry) override;
    bool IsActivityOpened() override;
    Text GetResFolder() const override { return "Prefabs/UI/Activities/Christmas2022" + SubActivityType; }
    static Text GetAtlas() { return "Christmas2022Atlas"; }
    StorageCookChristmasActivity& Storage();

    // --- Tasks; their ids count from 1 ---

    static const List<ChristmasTaskConfig>& Tasks() { return ChristmasConfigManager::Instance().TaskConfigList(); }
    ChristmasTaskItemData TaskItemData(int id);
    ChristmasTaskItemData CurrentTaskItemData() { return TaskItemData(currentTaskId); }
    // Unlocks what has been reached, and moves on to the last of those.
    void UpdateCurrentTaskItemData();
    bool IsRewardExist();
    static List<int> BuildingList();

    // Grants and shows its reward; nothing unless it is Available.
    void Claim(int id);
    // What ended events still owe, each by its own tasks. True when that is shown.
    bool TryAutoClaim();
    // The announcement, once a day, which answers true; or else the main window, when the current task is a new one.
    bool TryAutoOpenMain();
    // Reports the entry, once a local day.
    void InitUIModels();

    // --- For the developers ---

    void Reset();
    void SetCurrentNumber(int number);  // on top of its count
    void SetCurrentTaskDone();
    // Of all tasks at once. The second also empties the record, once the event is over or as if it were.
    void GetAllAvailableReward();
    void GetAllAvailableRewardOnActivityEnd(bool isSimulate);

    // Shown bars begin where the last one has ended.
    float ShownProgress = 0;

private:
    bool InitConfigs(TextView configJson) override {
        return ChristmasConfigManager::Instance().InitConfigs(configJson);
    }
    void RegisterEvent();
    void OnLevelResult(const LevelResultEvent& result);
    void OnLikeReceived(const LikeReceivedEvent& likes);
    // To the current task, if it is of that type.
    void Count(ChristmasTaskType type, int count);
    void SetCount(int id, int count);
    void ConfirmState(int id);
    void UpdateAndSendRefreshEvent();

    int currentTaskId = 0;  // 0 until there are tasks
    bool isTaskChange = false, isListening = false;
};

inline ChristmasActivityModel& Christmas() { return ChristmasActivityModel::Instance(); }

}  // namespace events::christmas
