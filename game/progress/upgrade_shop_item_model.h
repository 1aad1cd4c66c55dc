// One dish or cooker of a kitchen, and its upgrades. Only experience pays for them yet.
#pragma once

#include "game/config/cooking/kitchen_rows.h"

namespace progress {

class UpgradeShopItemModel {
public:
    UpgradeShopItemModel(int mapId, int id);

    // At the top level, that one's row.
    const UpgradeConfig& GetNextConfig() const { return *Configs[std::min(Level + 1, UpgradeConfig::MaxLevel)]; }
    // With too little experience it logs an error and changes nothing.
    void UpgradeWithCookerExp();

    int Mapid, ID, Level;
    List<const UpgradeConfig*> Configs;  // by level
};

}  // namespace progress
