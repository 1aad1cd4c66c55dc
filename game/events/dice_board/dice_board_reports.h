// What analytics are told of the dice board.
#pragma once

#include "game/analytics/bi_util.h"
#include "game/events/dice_board/food_adventure_model.h"

namespace events::dice_board {

// Adds the board's event type and activity id, so the reports below differ only in action and
// arguments.
inline void ReportOfBoard(CommonOpsEventAction action, const List<Text>& args = {}) {
    BiUtil::SendCommonOpsEvent(CommonOpsEventType::FoodAdventrue, action, Board().ActivityId, args);
}

inline void ReportEntryShown() { ReportOfBoard(CommonOpsEventAction::ShowEntry); }
inline void ReportBoxClaimed(const Text& reward) { ReportOfBoard(CommonOpsEventAction::Reward, {reward}); }
// Sends the reward of the current lap: with Laps "0,0;1,99" and Reward "101,5;102,1", lap 3 sends
// "102,1". A cell without any Reward sends no argument.
inline void ReportLanded(const FoodAdventurePositionRewardConfig& cell) {
    ReportOfBoard(CommonOpsEventAction::Play,
                  cell.Reward.IsEmpty() ? List<Text>() : List<Text>{cell.CurrentRewardStr(Board().CurrentLap())});
}

}  // namespace events::dice_board
