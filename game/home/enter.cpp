// How this room is tied into those below it.
#include "game/home/ui_world_main_controller.h"
#include "game/ui/ui_manager.h"

namespace home {

void EnterFeature() {
    HomeScreen.Enter([]() -> IHomeScreen* { return UIManager::GetOpenedWindow<UIWorldMainController>().Get(); });
}

}  // namespace home
