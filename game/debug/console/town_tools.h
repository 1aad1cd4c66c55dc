// Building without paying, for the console's options.
#pragma once

#include "game/deco/deco_area.h"

namespace debug {

// With its first look.
void debugNodeBuy(DecoNode& node);
void BuyAllNodes(const DecoArea& area);
// Of the unlocked areas with restaurants in the town that is shown. Or none.
Ref<DecoArea> FirstUnfinishedArea();

}  // namespace debug
