/*
 * Stages the window for a newly unlocked area: from home, each node of the first area goes through
 * DebugBuildNode before the unlock is triggered.
 */
#include "game/ui/tour.h"

#include "game/deco/debug_building.h"
#include "game/deco/deco_manager.h"
#include "game/deco/widgets/ui_world_new_area_unlock_controller.h"

namespace deco {

TOUR_STOP(NewAreaUnlock, UIWorldNewAreaUnlockController) {
    tour.Home();
    DecoArea& area = *DecoWorld::AreaLib().at(TownIds::FirstArea);
    for (Ref<DecoNode> node : area.Nodes()) DebugBuildNode(*node);
    DecoManager::Current()->TriggerAreaUnlock(area.Config.storyId);
    tour.leftBy = {"UIWorldNewAreaUnlock(Clone)"};
}

}  // namespace deco
