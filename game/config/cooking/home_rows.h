// Small tables of the home screen: the hourly bonus, the guide's tips, decoration fragments.
#pragma once

#include "engine/base/list.h"
#include "engine/base/text.h"
#include "game/rooms.h"

namespace config {

struct HourlyBonusConfig {
    int Id{};  // the level of the bonus
    int CostDiamond{};
    int ProduceCount{};
    int RefreshInterval{};  // hours
    int SmallMagicFoodMaxCount{};
};

// The gem price of claiming the bonus more than TimeMin and at most TimeMax minutes early.
struct HourlyBonusPriceConfig {
    int Id{};
    Text TimeMin;
    Text TimeMax;
    Text PriceArgu;
    Text Price;

    int64_t SecondsMin() const;
    int64_t SecondsMax() const;
    float PricePerMinute() const;
    float PriceAccumulate() const;
    bool IsInterval(int64_t seconds) const { return SecondsMin() < seconds && seconds <= SecondsMax(); }
    int GetPrice(int64_t seconds) const;
};

struct TutorialConfig {
    int Id{};
    Text Tips = "";
    List<int> Pos = List<int>(0);
};

struct FragementConfig {
    int Id{};
    int AreaId{};
    int Type{};
    int Weight{};
    int UpperLimit{};
    int Building{};
};

}  // namespace config
