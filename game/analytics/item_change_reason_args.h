// Why the player got or spent something. It goes with every grant and every payment, and ends in analytics:
//
//     UserDataMoudule::AddRes(ResourceId::Coin, 50, {ItemChangeReason::PassLevel, ToText(levelId)});
//
// Whoever names a reason or an item includes game/net/messages/item_changes.h, so that a new one compiles little anew.
#pragma once

#include "game/rooms.h"

namespace net {
enum class Item : int32_t;
enum class ItemChangeReason : int32_t;
}  // namespace net

namespace analytics {

struct ItemChangeReasonArgs {
    ItemChangeReason reason{};
    Text data1{}, data2{}, data3{};  // details, whose meaning depends on the reason
    uint32_t boostId = 0;
    uint64_t cardId = 0;
};

}  // namespace analytics
