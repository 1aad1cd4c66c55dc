// What the town asks of features above it.
#pragma once

#include "game/core/hook.h"
#include "game/core/ui_item_data.h"

namespace deco::DecoHooks {

// The exclusive decorations' event lends this item until its task is claimed.
inline Hook<bool(int itemId)> IsFreeTrial;

// What an item costs in its event's shop.
inline Hook<UIItemData(int itemId)> HalloweenBuildingCost;
inline Hook<UIItemData(int itemId)> SummerDayBuildingCost;

// The town's own tutorial has the camera.
inline Hook<bool()> IsWorldGuideRunning;

}  // namespace deco::DecoHooks
