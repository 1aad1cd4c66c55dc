// This game's application object, which every feature reaches as MyMain::myGame() (my_main.h). It knows all features,
// so its source is game/launch/application.cpp.
#pragma once

#include "game/framework/game.h"
#include "game/framework/module_manager.h"

// clang-format off
namespace assets  { class BackgroundTaskManager; }
namespace cooking { class GameGuideManager; class WorldGuideManagerQV3; }
namespace deco    { class DecoManager; }
namespace home    { class WorldGuideManager; }
namespace ui      { class ClientHelper; }
// clang-format on

namespace framework {

class SceneObjectPoolManager;

class MyGame : public Game {
public:
    static constexpr float UPDATE_INTERVAL = 1.0f / 30;  // the least seconds between two ticks of the modules

    ModuleManager ModuleMgr;
    Ref<deco::DecoManager> DecorationMgr;

    // These are none until the launch has called InitManagers.
    Ref<SceneObjectPoolManager> ObjectPoolMgr;
    Ref<assets::BackgroundTaskManager> BackgroundTaskMgr;
    Ref<ui::ClientHelper> ClientHelper;
    Ref<home::WorldGuideManager> WorldGuideMgr;
    Ref<cooking::GameGuideManager> GameGuideMgr;
    Ref<cooking::WorldGuideManagerQV3> WorldGuideQv3;

    MyGame();
    void InitManagers();

private:
    Ref<cooking::MyTinyGame> MakeTinyGame() override;
    void OnInit() override;
    void OnUpdate(float deltaTime) override;
    void InitSubSystems();
    void InitFsm();

    float elapsed = 0;  // since the modules' last tick
};

}  // namespace framework
