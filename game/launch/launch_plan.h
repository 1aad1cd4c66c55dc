// Where the game goes when it has started: home, unless a developer or a test says otherwise before.
#pragma once

#include <optional>

#include "game/core/singletons.h"
#include "game/framework/tiny_game_fsm_param.h"

namespace launch {

class LaunchPlan : public Singleton<LaunchPlan> {
public:
    // Straight into the game and without a server, as a developer's level, the tour and most tests want it.
    // No tutorial and no story meets the player, unless they are switched on again (guide/teaching.h).
    void Hurry();

    bool IsHurried = false;  // consent is taken as given, and no time goes to the loading screen or the introduction
    bool AsksServer = true;  // off: the launch fetches nothing, and the player goes in logged out
    bool StopsBeforeLogin = false;

    // Runs once, when the save is settled and before the game goes anywhere.
    Function<void()> WhenLoggedIn;

    // The next login starts this level, and books all levels before it as won.
    std::optional<framework::TinyGameFsmParam> Level;
    std::optional<uint64_t> Seed;  // of that level's draws
};

// As if the player had won all levels with a lower id, and had built the town that far.
void BookWinsBefore(int levelId);
// What the earlier levels of that level's restaurant have given for its part of the town, for a player who plays on.
void BookTownKeysBefore(int levelId);

}  // namespace launch
