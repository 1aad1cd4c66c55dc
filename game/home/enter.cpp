// How this room is tied into those below it.
#include "game/home/level_window/level_window_hooks.h"
#include "game/home/ui_world_main_controller.h"

namespace home {

void EnterFeature() { EnterLevelWindow(); }

}  // namespace home
