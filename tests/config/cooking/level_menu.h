// What a kitchen can serve in one level without any upgrade, worked out from the tables: tubs, machines and plates hand
// on what they can until nothing new comes of it.
#pragma once

#include <set>

#include "game/config/cooking/map_config_set.h"

namespace config {

class LevelMenu {
public:
    LevelMenu(const MapConfigSet& map, int levelId);
    bool Has(int foodId) const { return served.contains(foodId); }

private:
    bool IsUnlocked(int foodId) const;
    bool IsOpen(int areaId) const;
    bool HasSpotFor(int foodId) const;
    void TakeFromTubs();
    void Cook(const CookRegionConfig& machine, int supply);
    void Assemble(const PlateRegionConfig& plate);
    const FoodConfig* WithOneMore(const FoodConfig& dish, int part) const;

    const MapConfigSet& map;
    int levelId;
    std::set<int> forMachines, forPlates, served;
};

}  // namespace config
