/*
 * Plugs the level window into the hooks through which other rooms open it, focus it on a level or
 * ask for finished upgrades. EnterLevelWindow makes all the connections and also has the templates
 * loaded when the home screen is shown.
 */
#include "game/home/level_window/level_window_hooks.h"

#include "engine/assets/template.h"
#include "game/assets/resources_manager.h"
#include "game/cooking/start/fc_upgrade_guider.h"
#include "game/home/level_window/level_cell_controller.h"
#include "game/home/level_window/level_property_controller.h"
#include "game/home/upgrades/upgrade_notices.h"
#include "game/progress/progress_hooks.h"
#include "game/ui/home_screen.h"

namespace home {

// Reading them takes most of a frame, so that happens behind the curtain, once.
struct LevelWindowTemplates : Singleton<LevelWindowTemplates> {
    void Load() {
        // The home screen can be shown many times; a filled list means that the work is done.
        if (!kept.empty()) return;
        for (const char* path : {LevelPropertyView::TemplatePath, LevelCellView::TemplatePath})
            kept.push_back(ResourcesManager::Instance().LoadResource<Template>(path));
    }
    List<Ref<Template>> kept;
};

// Never opens the window: false tells the caller that none was there to focus.
static bool FocusIfOpen(Ref<LevelModel> level) {
    Ref window = UIManager::GetOpenedWindow<LevelPropertyController>();
    if (window) window->FocusOnLevel(level);
    return bool(window);
}

static bool ShowFinishedUpgrades() {
    // If the guider takes the callback, the notice comes later and the answer is false, since
    // nothing is on screen yet. Otherwise it is tried at once.
    bool isLater = FCUpgradeGuider::Instance().Postpone([] { LevelPropertyUpgradeNoticeController::OpenIfOwed(); });
    return !isLater && LevelPropertyUpgradeNoticeController::OpenIfOwed();
}

void EnterLevelWindow() {
    HomeHooks::Instance().Shown.Add(&LevelWindowTemplates::Instance(), &LevelWindowTemplates::Load);
    OpenLevelWindow.Enter(LevelPropertyController::Open);
    FocusLevelWindow.Enter(FocusIfOpen);
    TryShowFinishedUpgrades.Enter(ShowFinishedUpgrades);
}

}  // namespace home
