/*
 * Puts the game's main component on a new node, and beside it the helpers for quality and SDK
 * events, with a canvas monitor only in development.
 */
#include "game/framework/my_main.h"

#include "game/core/settings/configuration_controller.h"
#include "game/framework/sdk_events_handler.h"
#include "game/ui/canvas_rebuilt_monitor.h"
#include "game/ui/quality_mgr.h"

namespace framework {

void MyMain::Launch() { Node::Create("Main")->Add<MyMain>(); }

std::unique_ptr<Game> MyMain::createGame() {
    node->Add<ui::QualityMgr>();
    node->Add<SDKEventsHandler>();
    if (ConfigurationController::Instance().IsDevelopment()) node->Add<ui::CanvasRebuiltMonitor>();
    return std::make_unique<MyGame>();
}

}  // namespace framework
