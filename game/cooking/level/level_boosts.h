// Boosts that are bought or switched on while a level is under way.
#pragma once

#include "game/config/cooking/boost_type.h"

namespace cooking {

class LevelCollection;

// Of the four that last for a whole level.
bool IsBoostInUse(const LevelCollection& level, BoostTypeEnum boost);
// Takes one of those four from the stock and lets it work from now on. False when it works already, or there is none.
bool StartBoostHalfway(LevelCollection& level, BoostTypeEnum boost);
// A win streak or a mystery box makes it free.
bool IsGrantedByEvent(BoostTypeEnum boost);

// Puts one into the stock for gems. False when they lack, or it isn't for sale.
bool BuyBoostInLevel(const LevelCollection& level, BoostTypeEnum boost);

}  // namespace cooking
