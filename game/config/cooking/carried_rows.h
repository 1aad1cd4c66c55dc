// Tables that the game document carries and no feature reads.
#pragma once

#include "engine/base/list.h"
#include "engine/base/text.h"
#include "game/rooms.h"

namespace config {

// The braces set each number to 0, here and in the structs below, so a row that nothing fills
// holds no random values.
struct BonusConfig {
    int Id{};
    Text Type;
    int Average{};
    int Difference{};
    int Min{};
    int Max{};
    Text Image;
    int LimitId{};
};

struct BonusLimitConfig {
    int Id{};
    Text Type;
    int Limit{};
    int Life{};
};

struct RecommendedLevelConfig {
    int Id{};
    int FromLevel{};
    int ToLevel{};
};

struct AchievementConfig {
    int Id{};
    int Type{};
    Text Title;
    Text Desc;
    List<int> DescArg1;
    Text Arg1;
    List<int> Targets;
    List<int> CoinSteps;
    List<int> DiamondSteps;
    Text Translation;
    Text AchievementIcon;
    int CardId1{};
    int CardId2{};
    int CardId3{};
};

struct TaskConfigQV3 {
    int Id{};
    Text Type;
    int Category{};
    int Count{};
    Text Name;
    Text Desc;
    int Coin{};
    int Diamond{};
    int Probability{};
    Text Image;
    Text Hint;
    int Valid{};
    Text TaskIcon;
};

// Has the columns of BonusConfig, with BoostId and Probability in place of LimitId.
struct TaskBonusConfig {
    int Id{};
    // The number of a ResourceId, as boost ids are in the tables.
    int BoostId{};
    Text Type;
    int Average{};
    int Difference{};
    int Min{};
    int Max{};
    int Probability{};
    Text Image;
};

struct HelpConfig {
    int Id{};
    // The prefix is needed in this struct: it has a member called Text, which would otherwise
    // clash with the type of that name.
    engine::Text Key;
    engine::Text Type;
    engine::Text Title;
    engine::Text Text;
    engine::Text Sprite;
};

}  // namespace config
