// Plays the merge game to its last order with one finger: it follows the guides, drags equal items together, taps the
// machine, and clears what is in the way. Where a player would go and cook, it is credited a win's tickets, or stops.
#pragma once

#include "game/merge/board/merge_board.h"

namespace merge {

struct MergeRobotReport {
    bool completed = false;
    int orders = 0, merges = 0, taps = 0, clears = 0, wins = 0;
    int fewestEmptyCells = MergeManager::BOARD_WIDTH * MergeManager::BOARD_HEIGHT;
    double gameSeconds = 0;
};

class MergeRobot : public Manager<MergeRobot> {
    COMPONENT(MergeRobot)
public:
    // From the home screen, or from any of the event's windows. Without credit it ends with the player's own tickets.
    void Play(bool withCredit = true);
    void Stop() { playing.Stop(); }
    // Also when it has found no move for a long while.
    bool HasEnded() const { return !playing.IsRunning(); }
    MergeRobotReport Report;

    // One line of JSON.
    Text ReportAsJson() const;

private:
    Routine PlayToTheEnd();
    Routine LeaveWindow();
    Routine Move(Ref<MergeBoard> board);
    Routine Tap(Ref<Node> target);
    Routine Drag(Vec3 from, Vec3 to);

    RunningRoutine playing;
    bool isCredited = true, isOutOfTickets = false;
};

}  // namespace merge
