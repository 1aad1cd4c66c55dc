// The config of the dice board: its 24 cells, the boxes for laps, and its bundle.
#pragma once

#include "game/core/singletons.h"
#include "game/core/ui_item_data.h"

namespace events::dice_board {

constexpr int TotalPoints = 24;

struct FoodAdventureAcitivityConfig {
    int Id{};
    List<int> OpenType;
    List<int> OpenTypeParam;
    Text OutProbability;  // in percent: that the first, second … customer since the last coin brings one
    int MaxOut{};         // coins from which a level shows no more
    int RollCost{};
    int DisplayTime{};  // the last hours, in which levels show none
    int RVReward{};
};

enum class LapRewardType { Normal, Deco };

struct FoodAdventureLapRewardConfig {
    int Id{};
    int Type{};  // a LapRewardType
    int Lap{};
    Text Reward;  // items, or the id of a building
    int BoxType{};

    bool IsBuilding() const { return LapRewardType(Type) == LapRewardType::Deco; }
};

struct FoodAdventureBundleConfig {
    int Id{};
    int ShopId{};
    Text Reward;
    int BuyNum{};  // 1: it is sold only once
    Text Discount;
};

struct FoodAdventurePositionRewardConfig {
    int Id{};
    int Position{};
    Text Reward;  // one for each range of laps
    int Style{};
    Text Laps;  // "0,0;1,99"

    // "101,5"; empty where the cell pays nothing in that lap.
    Text CurrentRewardStr(int lap) const;
    std::optional<UIItemData> CurrentReward(int lap) const;
};

class FoodAdventureConfigManager : public Singleton<FoodAdventureConfigManager> {
public:
    // False for a broken one, which leaves the earlier one whole.
    bool InitConfigs(TextView configJson);
    const FoodAdventureAcitivityConfig* GetActivityConfig() const;

    List<FoodAdventureLapRewardConfig> LapRewardConfigs;            // at least one, by rising lap
    List<FoodAdventurePositionRewardConfig> PositionRewardConfigs;  // one for each cell, in their order
    List<FoodAdventureBundleConfig> BundleConfigs;                  // for the first purchase, and for all later ones

private:
    List<FoodAdventureAcitivityConfig> activityConfigs;
};

inline FoodAdventureConfigManager& BoardConfig() { return FoodAdventureConfigManager::Instance(); }

}  // namespace events::dice_board
