// Where the robot tries a level, many times a minute: the real game without a window, in this process.
//
//     TrialKitchen kitchen;
//     TrialEnd end = kitchen.Play({.level = row, .timeline = customers, .skill = 0.5f, .seed = 7});
//
// With a target that is out of reach a level goes on until its guests or its time have run out. So one trial tells of
// every target whether it would have been reached.
#pragma once

#include "engine/platform/driver.h"
#include "game/config/cooking/boost_type.h"
#include "game/config/cooking/level_rows.h"
#include "game/cooking/robot/robot_settings.h"

namespace cooking {

struct Trial {
    CopyConfig level;
    TimelineConfig timeline;
    Map<int, int> upgrades;  // their levels, by id; without those that nobody has bought
    float skill = RobotSettings::Best;
    uint64_t seed = 1;
    bool isNextTry = false;  // the losses before ease it
    List<BoostTypeEnum> boosts;
};

struct TrialEnd {
    bool isWon = false;
    int score = 0;        // until the end, or until something went wrong that the level forbids
    int coins = 0;        // that it pays as a win
    int worth = 0;        // of all dishes that are ordered, with these upgrades
    List<int> scores;     // second by second
    List<int> unseen;     // of a hundred guests, second by second: who hadn't come by then
    int longestLull = 0;  // seconds with nobody at the counter
};

// How good a day a hand has comes from the seed: with the same ones everywhere it would be the same in all stages.
constexpr uint64_t FirstSeedOf(int levelId) { return uint64_t(levelId) * 1000; }

class TrialKitchen {
public:
    static constexpr int OutOfReach = 1'000'000;

    TrialKitchen();
    TrialEnd Play(const Trial& trial);
    // Whoever loses tries again, which the game then makes easier. After some losses he takes the boost that helps most;
    // and whom not even that brings through is stuck.
    bool IsStuckIn(Trial trial);

private:
    void Run(float seconds);

    engine::Driver driver;
    const Trial* current = nullptr;
};

}  // namespace cooking
