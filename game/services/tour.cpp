#include "game/ui/tour.h"

#include "game/services/common_discard_controller.h"

namespace services {

TOUR_STOP(DiscardTaps, CommonDiscardController) {
    tour.Level(2011);
    tour.Tap("PauseButton");
    tour.Tap("DiscardButton");
}

}  // namespace services
