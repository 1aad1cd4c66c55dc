// Building without paying, for the console's options.
#pragma once

#include "game/deco/deco_area.h"

namespace debug {

// With its first look.
void debugNodeBuy(DecoNode& node);
void BuyAllNodes(const DecoArea& area);
// Of the town that is shown, in its order: those with restaurants that are unlocked.
List<Ref<DecoArea>> OpenAreas();

}  // namespace debug
