// How this room is tied into those below it.
#include "game/home/ui_world_main_controller.h"

namespace home {

void EnterFeature() {}

}  // namespace home
