// How many first, second and third stars the player has in a world. Each full set is a reward, claimed in order.
#pragma once

#include "game/config/cooking/world_rows.h"

namespace progress {

class WorldProgress {
public:
    explicit WorldProgress(const WorldConfig& world);

    int worldID;
    bool isUnlock;
    int totalLevelAmount;
    int oneStarAmount = 0, twoStarAmount = 0, threeStarAmount = 0;

    // The first set that is not full or not claimed, from 1; -1 when all are.
    int GetCurrStarStep() const;
    bool CanCliamReward() const;

private:
    bool IsFull(int step) const;
};

}  // namespace progress
