/*
 * Sets the stage for the game and puts MyMain on it. Launch names the node layers, enters the
 * features, and builds the Main node with the UI root beneath it. createGame then hangs the
 * quality manager and the event handlers on MyMain's own node, and gives its caller the new MyGame
 * to own.
 */
#include "game/framework/my_main.h"

#include "engine/scene/layers.h"
#include "game/core/device/system_infomation.h"
#include "game/core/settings/configuration_controller.h"
#include "game/launch/application_handlers.h"
#include "game/launch/features.h"
#include "game/launch/start/sdk_events_handler.h"
#include "game/ui/canvas_rebuilt_monitor.h"
#include "game/ui/quality_mgr.h"
#include "game/ui/ui_root.h"

namespace framework {

void MyMain::Launch() {
    // Templates name them by their numbers.
    NodeLayers().Set({"Default", "UI", "Car", "Tessart", "TessartHighlight"});
    launch::EnterFeatures();
    SystemInfomation::OnRuntimeLoad();
    Ref<Node> main = Node::Create("Main");
    ui::UIRoot::Instance().node->SetParent(main);
    main->Add<MyMain>();
}

std::unique_ptr<Game> MyMain::createGame() {
    node->Add<ui::QualityMgr>();
    node->Add<launch::SDKEventsHandler>();
    node->Add<launch::OrientationHandler>();
    node->Add<launch::ApplicationEventHandler>();
    node->Add<launch::NativeMessageHandler>();
    // Added in development builds only; the components above are in all builds.
    if (ConfigurationController::Instance().IsDevelopment()) node->Add<ui::CanvasRebuiltMonitor>();
    return std::make_unique<MyGame>();
}

}  // namespace framework
