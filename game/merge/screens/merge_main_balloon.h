// A balloon that sinks through the main window with the items of a task which the player can't make of what he has.
// Amounts are counted in items of level 1: each level is worth two of the one below.
#pragma once

#include "game/merge/model/merge_manager.h"

namespace merge {

class MergeMainBalloon : public Component {
    COMPONENT(MergeMainBalloon)
public:
    // First a task whose line has no producer, the highest items first; else a hard one that is out of reach.
    void Check();

    // Of what lies on the board and in the bag, and what the producers there can still give.
    static bool IsCanCreateItem(int itemId);
    // Some open task, also with the energy that its producers would take.
    static bool CanFinishTask();
    static bool IsHaveProductBuilding(const MergeLine& line);

private:
    void Show(const StorageTaskItem& task);

    bool isMoving = false;  // it stays so once a tap has stopped it
};

}  // namespace merge
