// A real level in the whole application, started as `./play --level` starts it, for a player who has won all before it:
//
//     LevelGame game({.levelId = 1011, .seed = 7});
//     game.TapStation("BunTub");
//     game.CookFor(20);
//     EXPECT_GT(game.Result().CurrentScore, 0);
#pragma once

#include "game/cooking/level/level_collection.h"
#include "game/cooking/level/my_tiny_game.h"
#include "game/ui/ui_manager.h"
#include "tests/support/running_game.h"

namespace cooking {

class BaseComponent;

struct LevelPlan {
    int levelId = 1011;
    Function<void(CopyConfig&)> row;  // changes that of the level
    uint64_t seed = 1;
    List<BoostTypeEnum> boosts;
    Function<void(TestGame&)> before;  // when the game has launched: may change assets, tables and the save
    bool skipsTarget = true;           // on: it is run until the level's target has been shown and the kitchen runs
    Vec2 screen{1334, 750};
    std::optional<float> robotSkill;  // with one, the robot plays in the player's place
    bool isChallenge = false;
    Function<void(TestGame&)> around;  // before the launch: may add files
};

class LevelGame : public RunningGame {
public:
    explicit LevelGame(const LevelPlan& plan = {});

    MyTinyGame& Play() const { return *MyMain::myGame().GetTinyGame(); }
    LevelCollection& Level() const { return *Play().Level(); }
    LevelResult& Result() const { return Level().LevelResult; }

    // Those that take taps.
    List<Ref<BaseComponent>> OpenStations() const;
    // A real touch on the station of that node's name. The test fails when it takes no taps.
    void TapStation(TextView name);
    // A tireless, blind cook, who taps all stations in turn. He stops when the level does.
    void CookFor(float seconds);
    // The test fails when it hasn't come true in time.
    void RunUntil(const Function<bool()>& isSo, float atMostSeconds = 10, float step = 1.0f / 30);
    void RunUntilPlaying();

    // The window of that class, if it is open.
    template <class Window>
    Ref<Window> Opened() const {
        Ref<Window> window = UIManager::GetOpenedWindow<Window>();
        return window && window->IsWindowOpened() ? window : nullptr;
    }

private:
    const LevelPlan plan;
    int turn = 0;
};

}  // namespace cooking
