#include "game/framework/game.h"

#include "engine/scene/engine.h"
#include "game/cooking/level/my_tiny_game.h"
#include "game/ui/state_curtain.h"

namespace framework {

Game::Game() : Fsm(std::make_unique<ui::StateCurtain>()) {}

void Game::Init() {
    tinyGame = Make<cooking::MyTinyGame>();
    subSystemManager.Init();
    OnInit();
}

void Game::Update() {
    float frameTime = Engine::Current().clock.frameTime;
    subSystemManager.Update(frameTime);
    Fsm.Update(frameTime);
    OnUpdate(frameTime);
}

}  // namespace framework
