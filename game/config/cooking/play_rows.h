// What holds in every restaurant: rounds, boosts, combos, and the price of not waiting for an upgrade.
#pragma once

#include <climits>

#include "engine/base/enum.h"
#include "game/config/cooking/number_range.h"

namespace config {

ENUM(ERoundType, MainLevel, ExtraMode, SpringDay, SummerDay, ContinuousPass)

// A run of levels of one restaurant that is unlocked with keys.
struct RoundConfig {
    int Id{};
    int OldId{};  // as older saves know it
    int NextRoundId{};
    Text LevelRegion;
    int UnlockFragmentCount{};
    int MapId{};
    int WorldId{};
    bool IsFs{};
    int RoundType{};

    // Its first and last level id.
    NumberRange Levels() const { return NumberRange::Parse(LevelRegion); }
    ERoundType eRoundType() const { return static_cast<ERoundType>(RoundType); }
    bool IsMain() const { return eRoundType() == ERoundType::MainLevel; }
    bool IsExtraMode() const { return eRoundType() == ERoundType::ExtraMode; }
};

struct BoostConfig {
    int Id{};  // a BoostTypeEnum
    Text Name;
    int Duration{};  // seconds
    int UnlockLevel{};
    int CostDiamond{};
    int BuyCount{};
    Text DescCn;
    Text Image;
    int CanBuy{};
    Text Desc;
    bool IsFreeinTutorial{};
    int InitAmount{};
    int Index{};

    int Order() const { return Index < 0 ? INT_MAX : Index; }
    // How many of a kind came with purchases for money.
    static int GetBoostFromIAPCount(int id);
    bool IsBought() const { return GetBoostFromIAPCount(Id) > 0; }
    // One that was bought can be used before its level.
    bool IsUnlock() const;
};

ENUM(GameTemplateEnum, SmallFood = 1, BigFood, Combo3, Combo4, Combo5, Pay, Happy, FlyCoin, InstantCook, FlyDish,
     FlyPraise, Combo1, Combo2, FlySmile, FlyFoodAdventrue)

struct ComboConfig {
    int Id{};
    int ComboCount{};
    float Time{};  // seconds until it breaks
    int Score{};
    bool Display{};
    Text Audio;
    int ComboSlider{};
    config::GameTemplateEnum GameTemplateEnum{};  // the effect on the customer; 0 for none
};

// The gem price of finishing an upgrade that has from TimeMin to just under TimeMax minutes left.
struct SpeedUpConfig {
    int Id{};
    int TimeMin{};
    int TimeMax{};
    float Pricepermin{};
    float Price{};
};

}  // namespace config
