// This game's application object, which every feature reaches as MyMain::myGame() (my_main.h). It knows all features,
// so its source is game/launch/my_game.cpp.
#pragma once

#include "game/framework/game.h"
#include "game/framework/module_manager.h"

// clang-format off
namespace assets  { class BackgroundTaskManager; }
namespace cooking { class GameGuideManager; class WorldGuideManagerQV3; }
namespace deco    { class DecoManager; }
namespace home    { class WorldGuideManager; class WorldGuideBIManager; }
// clang-format on

namespace framework {

class ClientHelper;
class SceneObjectPoolManager;

class MyGame : public Game {
public:
    static constexpr float UPDATE_INTERVAL = 1.0f / 30;  // the least seconds between two ticks of the modules

    ModuleManager ModuleMgr;
    Ref<deco::DecoManager> DecorationMgr;

    // These are none until the launch has called InitManagers.
    Ref<SceneObjectPoolManager> ObjectPoolMgr;
    Ref<assets::BackgroundTaskManager> BackgroundTaskMgr;
    Ref<framework::ClientHelper> ClientHelper;
    Ref<home::WorldGuideManager> WorldGuideMgr;
    Ref<home::WorldGuideBIManager> WorldGuideBIMgr;
    Ref<cooking::GameGuideManager> GameGuideMgr;
    Ref<cooking::WorldGuideManagerQV3> WorldGuideQv3;

    void InitManagers();

private:
    void OnInit() override;
    void OnUpdate(float deltaTime) override;
    void InitSubSystems();
    void InitFsm();

    float elapsed = 0;  // since the modules' last tick
};

}  // namespace framework
