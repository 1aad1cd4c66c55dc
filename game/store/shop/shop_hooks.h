// What the shop asks of the features above it.
#pragma once

#include "engine/scene/node.h"
#include "game/core/hook.h"
#include "game/store/product_type.h"
#include "game/ui/bars/res_bar.h"
#include "game/ui/doors.h"

namespace config {
struct TableShop;
}

namespace store {

namespace ShopHooks {

struct PassState {
    bool isOpen = false, isReallyOpen = false, isActivedTicket = false, isWillUnlockAllLevels = false;
};
inline Hook<PassState()> Pass;
// Below an empty node of 130 x 50.
inline Hook<Ref<ResBar>(Ref<Node> place)> AddPassBar;
// The ticket's among the bundles, 532 high; that of the coins among the packs, 184 x 254.
inline Hook<void(const TableShop& row, Ref<Node> parent, ItemEffectType)> CreatePassCell;

inline Hook<bool()> IsHalloweenOpen;

// The player is cooking: a level runs, and isn't paused.
inline Hook<bool()> IsLevelRunning;

// The tutorial that leads to the first boost's free pack.
inline Hook<bool()> IsBoostGuideOn;
inline Hook<void(Ref<Node> target, Function<void()> onTap)> ShowBoostGuide;
inline Hook<void()> EndBoostGuide;

}  // namespace ShopHooks

}  // namespace store
