/*
 * Passes one operation, given as a member pointer, to the streak events that are present.
 */
#include "game/cooking/level/level_hooks.h"

#include "game/events/activity_buff_model.h"
#include "game/events/continuous_pass_model.h"

namespace cooking {

void LevelHooks::TellStreaks(int mapId, void (StreakEvent::*operation)()) const {
    if (WinStreak) ((*WinStreak).*operation)();
    bool isOfEvent = events::ActivityBuffModel::Instance().IsActivityRestaurant(mapId) ||
                     events::ContinuousPassModel::Instance().IsActivityMap(mapId);
    // The mystery box sits out event restaurants and continuous pass maps; the win streak doesn't.
    if (MysteryBox && !isOfEvent) ((*MysteryBox).*operation)();
}

}  // namespace cooking
