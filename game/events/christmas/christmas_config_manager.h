// The config of the Christmas tasks. It is kept in the event's record as well, so that the tasks are known after a
// restart, before the server has told of the event again.
#pragma once

#include "game/config/events/activity_config.h"
#include "game/core/singletons.h"

namespace events::christmas {

struct ChristmasTaskConfig {
    int Id{};
    Text Icon;
    Text Desc;        // a text's key
    Text RewardItem;  // the decorations that it unlocks, with "," between
    int TaskType{};
    Text TaskParam;     // the number to reach
    int UnlockTime{};   // the event's day, from 1
    int CameraScale{};  // of the preview in the town
    int RewardType{};
    Text Reward;
    Text BoxIcon;

    enum class RewardStyle { Building = 1, Boost, Box };
    RewardStyle Style() const { return RewardStyle(RewardType); }
    List<int> ItemIdList() const;
    int RequiredNumber() const;
};

class ChristmasConfigManager : public Singleton<ChristmasConfigManager> {
public:
    // Reads a config from the server, and saves it if it can be read. Without a text the saved one serves. False where
    // it is broken, or there are no tasks.
    bool InitConfigs(TextView configJson);
    // Of another event's saved config; none where that can't be read.
    static List<ChristmasTaskConfig> TasksOf(TextView configJson);
    // Only reads. False for an empty text, or one that is logged as unreadable.
    bool DeserilizeConfig(TextView configJson);
    // Reads the saved config, unless there are tasks already.
    void UpdateConfig();

    // None while no config has come and none is saved.
    const List<ChristmasTaskConfig>& TaskConfigList();
    // Each is the first row that fits, or null.
    const ChristmasTaskConfig* GetTaskConfig(int id) const;
    const config::ActivityConfig* ActivityConfig() const;

    List<config::ActivityConfig> ActivityConfigList;

private:
    List<ChristmasTaskConfig> tasks;
};

}  // namespace events::christmas
