/*
 * One stop: goes home with pastLevel at 1013, opens the town photo window directly and names its
 * close button.
 */
#include "game/ui/tour.h"

#include "game/services/sharing/ui_finished_room_save_share_controller.h"
#include "game/ui/ui_manager.h"

namespace services {

TOUR_STOP(TownPhoto, UIFinishedRoomSaveShareController) {
    tour.Home({.pastLevel = 1013});
    UIManager::OpenWindow<UIFinishedRoomSaveShareController>(UIFinishedRoomSaveShareController::Path);
    tour.leftBy = {"Top/CloseButton"};
}

}  // namespace services
