// What a person says of a restaurant's levels, in plans/map1.json and so on; the dealer finds the guests for it. A row:
//
//     {"Level": 4, "New": ["Tomato"], "Stages": ["likes, calm fad mixed, key", "coins, clock, rush feast mixed, hard"]}
//
// A stage is words in any order: its target (coins, dishes, likes, combos), one act for each of its thirds, and what
// else holds of it.
#pragma once

#include <optional>

#include "engine/base/list.h"
#include "game/config/cooking/level_rows.h"

namespace cooking {

// How the guests of a third come and what they ask for.
ENUM(Act,
     calm,   // one after the other, a dish each
     mixed,  // one or two at a time, with one or two dishes
     rush,   // a full counter at once, a dish each, then a breath
     feast,  // two or three dishes each
     fad     // all want the same
)

struct LevelPlan {
    int Level{};
    List<Text> New;  // foods that come up more often here than others, by their names in the table
    List<Text> Stages;
};

struct StagePlan {
    LevelPassType target{};
    List<Act> acts;
    FailedType forbidden{};
    LevelMode mode{};
    bool hasClock = false;
    bool isHasty = false;  // the guests have less patience
    bool givesKey = false;

    // Raises an error that names the word which says nothing.
    static StagePlan Parse(TextView text);
};

}  // namespace cooking
