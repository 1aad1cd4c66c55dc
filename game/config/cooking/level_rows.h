// The levels of a restaurant: their targets, who comes and orders what, and which kitchen areas are open in them.
// A level that is played works on copies of its rows.
#pragma once

#include "engine/base/enum.h"
#include "engine/base/record.h"
#include "game/rooms.h"

namespace config {

ENUM(LevelMode, Normal, Hard, SuperHard)
ENUM(LevelPassType, Coin, Dish, Like, Combocoins)
ENUM(FailedType, Non, Throw, Scorch, Angry, All)

constexpr int SubLevelCount = 3;

// One sub-level. Three rows that follow each other are one level.
struct CopyConfig {
    int LevelId{};
    Text LvName1;
    Text MapId;
    int UnlockFragment{};   // keys for the win
    int ShuffleTimeline{};  // 0: the customers come in random order
    int OverlappedDefaultPatience{};
    int LevelPassValue{};   // the target
    int LevelPassValue2{};  // the further stars of event restaurants
    int LevelPassValue3{};
    int BonusDiamond{};
    int BonusFsStar{};
    bool InvalidExtraLevel{};  // never locked again for a replay
    config::LevelPassType LevelPassType{};
    int TimeOut{};  // seconds; with 0 the level ends with its last customer
    List<FailedType> LevelFailType;
    int CookerExp{};
    int LevelDifficult{};

    Computed fromHere;
    int Idx{};        // the level's number in its world
    int GlobalIdx{};  // and over all worlds
    Text DisplayID;   // "5-3"
    // Overrides for single customers; no table fills them.
    List<int> PromptLocation;
    List<int> PatientTime;
    List<float> CustomerGapTime;

    config::LevelMode LevelMode() const { return static_cast<config::LevelMode>(LevelDifficult); }
    int RestaurantId() const;
    CopyConfig Clone() const { return *this; }
    void SetIdx(int index, int globalIndex);
    // Whether the row names this very type; one that names none matches Non.
    bool MatchFailedType(FailedType failedType) const;
};

struct TimelineCustomerInfo {
    float Time{};     // seconds after the customer before
    List<int> Foods;  // without any, nobody comes

    TimelineCustomerInfo Clone() const { return *this; }
};

struct TimelineConfig {
    int LevelId{};
    List<TimelineCustomerInfo> Infos;

    TimelineConfig DeepClone() const { return *this; }
};

// What an area needs to be open. One without such a row always is.
struct UnlockRegionConfig {
    int Id{};              // the area
    int Level{};           // of its upgrade
    int LevelId{};         // that the player has reached
    List<int> LevelRange;  // if given, the first and last level that have it
};

}  // namespace config
