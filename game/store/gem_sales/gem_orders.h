// A gem pack is given as it was offered when its purchase began, however late that is delivered.
#pragma once

#include "game/store/product_kinds.h"

namespace store {

struct GemOrder {
    int packId = 0;
    Text saleInsId = "";  // of the sale that it counts for
    int multiplier = 1;
    bool hasNewChefBonus = false;
};

// For a pack, or for its discounted row.
Text NoteOfGemOrder(const TableShop& row);
std::optional<RewardSet> GrantPack(const Sale& sale);
std::optional<RewardSet> GrantDiscountedPack(const Sale& sale);

}  // namespace store
