// Finds the target, the patience and the clock with which a stage is as hard as planned, by what the robot makes of it
// at three skills.
#pragma once

#include "tools/level_dealer/guests.h"
#include "tools/level_dealer/trial_kitchen.h"

namespace cooking {

// How often of a hundred each hand is to win.
struct Band {
    int least, most;
};
struct Hand {
    const char* name;
    float skill;
    int tries;                // of each candidate, and some times as many of the one that is taken
    float weight;             // of what it misses
    Band first, usual, hard;  // in the first restaurant, in ordinary stages of the others, and in their hard ones
};
constexpr Hand Hands[] = {
    {"slow", 0, 16, 1, {93, 100}, {72, 88}, {25, 50}},
    {"ordinary", 0.625f, 24, 3, {97, 100}, {85, 95}, {55, 75}},
    {"quick", 0.9375f, 8, 1, {100, 100}, {97, 100}, {85, 95}},
};
constexpr int OrdinaryHand = 1, QuickHand = 2, FirstRestaurant = 1;

inline Band BandOf(const Hand& hand, const CopyConfig& level) {
    bool isFirst = level.RestaurantId() == FirstRestaurant, isHard = level.LevelMode() != LevelMode::Normal;
    return isFirst && !isHard ? hand.first : isFirst == isHard ? hand.usual : hand.hard;
}

// The first levels of a restaurant must be won by whoever brings no coins.
inline bool NeedsUpgrades(const CopyConfig& level) {
    constexpr int LevelsForThePoor = 3;
    return level.RestaurantId() != FirstRestaurant && level.LevelId % 1000 / 10 > LevelsForThePoor;
}

struct DealtStage {
    CopyConfig level;
    List<Wave> waves;
    float seconds = 0;               // until the quick hand has won
    float unseen = 0;                // of a hundred guests, who come too late for the ordinary hand's win
    int shortestClock = 0;           // with which all winners of the tries would still have won
    float misfit = 0;                // squares of what the hands miss their bands by
    float wins[std::size(Hands)]{};  // of a hundred
};

// `level` has all but its target, with the usual clock and patience.
DealtStage FindStage(TrialKitchen& kitchen, const StagePlan& plan, const CopyConfig& level, GuestRules rules,
                     const Map<int, int>& upgrades);

}  // namespace cooking
