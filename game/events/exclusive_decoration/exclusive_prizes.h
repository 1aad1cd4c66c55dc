// The prizes of the exclusive decoration: which there are, and how they come to the player.
#pragma once

#include "game/store/product_kinds.h"

namespace events::exclusive_decoration {

struct Prizes {
    List<int> buildings;
    RewardSet rewards;
};

// The looks of the lowest quality that red gems buy, which he lacks and has the place for. The first step has those
// that cost one red gem, the others the rest.
List<int> PrizesToBeHad(bool isFirstStep);

// Grants them; then shows the resources, the buildings, and those in the town. True when a window has opened.
bool ClaimReward(const Prizes& prizes);

}  // namespace events::exclusive_decoration
