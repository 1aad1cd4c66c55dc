// Rows of the play beside the main levels: extra levels and the sorting puzzle.
#pragma once

#include "engine/base/list.h"
#include "engine/base/text.h"
#include "game/rooms.h"

namespace config {

// How a restaurant's extra levels are made. The changes are lists written as texts.
struct TableCreate {
    int id{};
    int levelPassType{};  // level target kind of the extra level
    Text mapId;           // map id
    Text ValueChange;
    Text RandomTimeChange;
    Text RandomValueChange;
};

// How those levels grow harder.
struct TableDifficulty {
    int id{};
    int levelPassType{};  // level target kind of the extra level
    int hasTimelimit{};   // timed when not 0
    Text mapId;           // map id
    Text PatienceChangeProbability;
    Text PatienceChange;
    Text IntervalChangeProbability;
    Text IntervalChange;
};

// The price of going on in a lost puzzle.
struct TableLPReviveConfig {
    int id{};
    int reason{};      // reason of the revive (row selector)
    int reviveTime{};  // revive count (row selector)
    int reviveCost{};
    int reviveGiveItem{};  // item granted with the revive
};

}  // namespace config
