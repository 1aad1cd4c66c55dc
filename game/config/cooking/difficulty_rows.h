// How levels adapt to a player who keeps winning or losing.
#pragma once

#include "engine/base/enum.h"
#include "game/config/cooking/level_rows.h"
#include "game/config/cooking/number_range.h"

namespace config {

ENUM(AdjustLevelMode, Worse = -1, Normal, Better_1, Better_2, Best)

// Players who have spent more than the minimum and at most the maximum.
struct AdjustLevelUserGroupConfig {
    int Id{};
    Text PaymentAmountMax;  // dollars
    Text PaymentAmountMin;
    Text SourceCampaign;
    int GroupId{};
    Text Desc;

    double RevenueUSDCentsMin() const;
    double RevenueUSDCentsMax() const;
};

// When a group leaves a mode in some restaurants, and which mode it really plays while in it.
struct StandardConfig {
    int Standard{};
    int UpgradeLevels{};                    // wins in a row
    int DowngradeLevels{};                  // losses in a row
    Text ChooseDifficultyProbabilityRange;  // ranges of a roll from 1 to 100: "[1,50];[51,100]"
    Text ChooseDifficultyRange;             // the mode for each: "0;2"
    List<int> MapRange;
    int DifficultyId{};  // the group

    config::AdjustLevelMode AdjustLevelMode() const { return static_cast<config::AdjustLevelMode>(Standard); }
    List<Text> ChooseDifficultyList() const;
    List<Text> ChooseDifficultyProbabilityList() const;
    const List<int>& MapIds() const { return MapRange; }
};

// What a mode changes in one kind of level. Of every "Group" customers, "GroupChoose" get the change.
struct DifficultyConfig {
    int Id{};
    config::LevelPassType LevelPassType{};
    bool HasTimelimit{};
    int Standard{};
    int PatienceChange{};
    int IntervalGroup{};
    int IntervalGroupChoose{};
    int IntervalChange{};  // milliseconds
    int FoodGroup{};
    int FoodGroupChoose{};
    Text FoodRange;  // sizes of the orders that may change
    int FoodChange{};
    float TipChange{};
    int ComboStart{};
    int ComboChange{};

    config::AdjustLevelMode AdjustLevelMode() const { return static_cast<config::AdjustLevelMode>(Standard); }
};

// How the customers of a timeline of some length are reordered.
struct ShuffleConfig {
    Text CustomerRange;
    int CustomerFixed{};  // the first ones stay
    int CustomerGroup{};
    int CustomerGroupChoose{};

    int MinCustomerCount() const { return NumberRange::Parse(CustomerRange).start; }
    int MaxCustomerCount() const { return NumberRange::Parse(CustomerRange).end; }
};

}  // namespace config
