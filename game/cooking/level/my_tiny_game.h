// Builds a cooking level, pays for it, runs it frame by frame and tears it down. There is one for the whole run, and
// the cooking state drives it:
//
//     Ref<MyTinyGame> play = MyMain::myGame().GetTinyGame();      // in a level also level.SceneFsmGame
//
// All else reaches it over the level's bus: pause and resume, what is served, boosts, the end and the retry.
#pragma once

#include <memory>

#include "game/framework/tiny_game_fsm_param.h"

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
    bool IsBuilt() const { return isInit; }
    // It still stands, and is won or lost.
    bool HasEnded() const { return isInit && hasEnded; }

    // Keeps taps from the desk, or lets them through again.
    void PuaseTouch(bool pause);
    // Only a ratio above 0 is taken. Every attempt begins at 1.
    void SetSpeedRatio(float speed) {
        if (speed > 0) gameSpeedRatio = speed;
    }
    float GetSpeedRatio() const { return gameSpeedRatio; }
    void ResetSceneTotalElapseTime() { SceneTotalElapseTime = 0; }
    void PlayMapMusic() const;

    // Tells analytics of a won level that is a milestone.
    void SendCompleteLevelBI();

private:
    // Building and resetting (my_tiny_game.cpp).
    Task<> Init();
    void Gather();
    void Build();
    void ApplyEventBuffs();
    void Listen();
    void OnGameReset(const List<BoostTypeEnum>& boosts);
    void TearDown();

    void Pause();
    void Resume();
    void OnTopUIAppear();

    // What happens in a level, and its end (my_tiny_game_outcome.cpp).
    void OnProvideFood(int foodId, Ref<Customer> customer);
    void OnCombo(Ref<Customer> customer, int comboCount);
    void OnOrderFinish(Ref<Customer> customer);
    void OnOrderHalfDone(Ref<Customer> customer);
    void OnUseBoost(BoostTypeEnum boostType);
    void OnUseVideoBoost(BoostTypeEnum boostType);
    bool PayBoost(BoostTypeEnum boostType) const;
    void UseFoodBoost(BoostTypeEnum boostType);
    void GoOnWith(BoostTypeEnum boostType, bool isFromVideo);
    void OnGameEnd();
    void OnGameWin();
    void OnGameFail();
    void ShowFailedUI();

    // Analytics (my_tiny_game_analytics.cpp).
    void SendBiEvent() const;
    void ParseWinStreakBI();
    void SaveWinStreakBI() const;

    TinyGameFsmParam param;
    std::shared_ptr<LevelCollection> level;
    std::shared_ptr<CustomerManager> customers;
    std::shared_ptr<ComboManager> combo;

    bool isInit = false;    // a level stands, from its building to its exit
    bool hasEnded = false;  // won or lost: only a second chance or a retry lets it run again
    float gameSpeedRatio = 0;
    // The boosts that the two streaks have granted this play, or 0.
    uint32_t winStreakBoost = 0, mysteryBoxBoost = 0;
};

}  // namespace cooking
