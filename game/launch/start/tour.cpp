#include "game/ui/tour.h"

#include "game/launch/start/login_controller.h"

namespace launch {

TOUR_STOP(Login, LoginController) {
    LoginController::Open();
    tour.stays = true;
}

}  // namespace launch
