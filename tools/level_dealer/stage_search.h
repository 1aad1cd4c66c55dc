// Finds the pace and the target with which a stage is as hard as planned, by what the robot makes of it at three
// skills.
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
    int tries;                // of each candidate
    float weight;             // of what it misses
    Band first, usual, hard;  // in the first restaurant, in ordinary stages of the others, and in their hard ones
};
constexpr Hand Hands[] = {
    {"slow", 0, 12, 1, {93, 100}, {65, 85}, {25, 50}},
    {"ordinary", 0.625f, 24, 3, {97, 100}, {85, 95}, {55, 75}},
    {"quick", 0.9375f, 8, 1, {100, 100}, {97, 100}, {85, 95}},
};
constexpr int FirstRestaurant = 1;

inline Band BandOf(const Hand& hand, const CopyConfig& level) {
    bool isFirst = level.RestaurantId() == FirstRestaurant, isHard = level.LevelMode() != LevelMode::Normal;
    return isFirst && !isHard ? hand.first : isFirst == isHard ? hand.usual : hand.hard;
}

struct DealtStage {
    CopyConfig level;
    List<Wave> waves;
    float pace = 0;
    float misfit = 0;                // squares of what the hands miss their bands by
    float wins[std::size(Hands)]{};  // of a hundred
};

// `level` has all but its target, its clock and its pace.
DealtStage FindStage(TrialKitchen& kitchen, const StagePlan& plan, CopyConfig level, GuestRules rules,
                     const Map<int, int>& upgrades);

}  // namespace cooking
