#include "game/ui/tour.h"

#include "game/account/ui_network_error_controller.h"

namespace account {

TOUR_STOP(NetworkError, UINetworkErrorController) { UINetworkErrorController::Open(); }

}  // namespace account
