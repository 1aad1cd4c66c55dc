// Why the player got or spent something. It goes with every grant and every payment, and ends in analytics:
//
//     UserDataMoudule::AddRes(ResourceId::Coin, 50, {ItemChangeReason::PassLevel, ToText(levelId)});
#pragma once

#include "game/net/messages/item_changes.h"
#include "game/rooms.h"

namespace analytics {

struct ItemChangeReasonArgs {
    ItemChangeReason reason = ItemChangeReason::Debug;
    Text data1{}, data2{}, data3{};  // details, whose meaning depends on the reason
    uint32_t boostId = 0;
    uint64_t cardId = 0;
};

}  // namespace analytics
