// Builds a cooking level, pays for it, runs it frame by frame and tears it down. There is one for the whole run, and
// the cooking state drives it:
//
//     Ref<MyTinyGame> play = MyMain::myGame().GetTinyGame();      // in a level also level.SceneFsmGame
//
// All else reaches it over the level's bus: pause and resume, what is served, boosts, the end and the retry.
#pragma once

#include <memory>

#include "engine/base/map.h"
#include "game/cooking/level/tiny_game_fsm_param.h"

namespace cooking {

class ComboManager;
class Customer;
class CustomerManager;
class LevelCollection;
class RobotController;

class MyTinyGame : public Object {
public:
    bool IsPause = false;
    float SceneTotalElapseTime = 0;  // the level's clock; the screen holds it at 0 until the first order
    std::shared_ptr<RobotController> robotController;

    // A level that can't be built ends the task with an error, and leaves nothing behind and nothing paid.
    Task<> Enter(TinyGameFsmParam enterGameParm);
    void Update(float deltaTime);
    // Does nothing when there is no level.
    void Exit();

    // The level that is played, or that was played last. None before the first.
    Ref<LevelCollection> Level() const;

    // Keeps taps from the desk, or lets them through again.
    void PuaseTouch(bool pause);
    // Only a ratio above 0 is taken. Every attempt begins at 1.
    void SetSpeedRatio(float speed) {
        if (speed > 0) gameSpeedRatio = speed;
    }
    float GetSpeedRatio() const { return gameSpeedRatio; }
    void ResetSceneTotalElapseTime() { SceneTotalElapseTime = 0; }

    // Tells analytics of a won level that is a milestone.
    void SendCompleteLevelBI();

private:
    float gameSpeedRatio = 0;
};

}  // namespace cooking
