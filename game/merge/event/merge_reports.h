// What analytics are told of the merge game.
#pragma once

#include "game/analytics/bi_util.h"
#include "game/merge/event/merge_activity_model.h"

namespace merge {

inline void ReportOfMerge(CommonOpsEventAction action, const List<Text>& args = {}) {
    BiUtil::SendCommonOpsEvent(CommonOpsEventType::Merge, action, Activity().ActivityId, args);
}

inline void ReportEntryShown() { ReportOfMerge(CommonOpsEventAction::ShowEntry); }
inline void ReportMachineTapped() { ReportOfMerge(CommonOpsEventAction::Play); }
inline void ReportTaskReward(int taskId) { ReportOfMerge(CommonOpsEventAction::Reward, {ToText(taskId)}); }

// A new player's first steps. Only a step whose item or task has been given an event here is reported.
class MergeFtueBiManager : public Singleton<MergeFtueBiManager> {
public:
    enum class SendType { Product, Merge, FinishTask, TouchProduct };

    static void SendFtueBi(SendType kind, int number) {
        if (const GameEventType* event = Instance().Events[kind].Find(number)) BiUtil::SendGameEvent(*event);
    }

    Map<SendType, Map<int, GameEventType>> Events;
};

}  // namespace merge
