/*
 * Sets the game up and advances its parts with one shared frame time.
 */
#include "game/framework/game.h"

#include "engine/scene/engine.h"

namespace framework {

void Game::Init() {
    // Made first, so GetTinyGame already answers while the subsystems start up.
    tinyGame = MakeTinyGame();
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
