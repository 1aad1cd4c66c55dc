/*
 * Answers a tap on the entry by ticking it, turning the level window to its rebuild node and
 * announcing the click; OnClickMapIconEvent takes the tick away again.
 */
#include "game/home/level_window/map_level_coming_soon_view.h"

#include "game/home/level_window/level_property_controller.h"

namespace home {

void MapLevelComingSoonView::Created() {
    view.Bind(node);
    view.checkmark->SetActive(false);
    OnClick(view.button, this, &MapLevelComingSoonView::OnClickEntry);
}

void MapLevelComingSoonView::OnClickEntry() {
    view.checkmark->SetActive(true);
    LevelPropertyController::CanShowRebuildNode(true);
    EventDispatcher::Instance().DispatchEvent(EventEnum::ClickCoomingSoon);
}

}  // namespace home
