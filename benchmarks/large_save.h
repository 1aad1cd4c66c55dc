/*
 * Fills the cooking part of a save with 62 maps of 180 won levels each, 11,160 in all.
 */
#pragma once

#include "game/save/storage_cook.h"

namespace save {

// Makes the save a megabyte long.
inline void PlayEveryLevel(StorageCook& cook) {
    constexpr int Maps = 62, Levels = 180;
    for (int map = 1; map <= Maps; ++map) {
        StorageCookUpgradeData& kitchen = cook.UpgradeData.MapUpgradeData.Add(std::to_string(map));
        for (int level = 0; level < Levels; ++level) {
            // Three sub-levels to a level, both counted from 1: on map 1, level 0 becomes 1011,
            // level 4 becomes 1022 and level 179 becomes 1603.
            Text id = std::to_string(map * 1000 + (level / 3 + 1) * 10 + level % 3 + 1);
            kitchen.LevelResults.Add(id).Success = true;
            kitchen.LevelEnterTime.Add(id, level % 9 + 1);
        }
    }
}

}  // namespace save
