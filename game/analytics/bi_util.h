// Reports what happens in the game to the analytics service.
//
//     BiUtil::SendGameEvent(GameEventType::GameEventShopOpen, placement);
//
// Nothing is sent yet.
#pragma once

#include "engine/messages/message.h"
#include "game/analytics/item_change_reason_args.h"
#include "game/net/messages/game_events.h"
#include "game/net/messages/ops_events.h"

namespace analytics {

class BiUtil {
public:
    using ItemChangeReasonArgs = analytics::ItemChangeReasonArgs;

    static void SendEvent(const Message&) {}
    static void SendGameEvent(GameEventType, TextView /*data1*/ = {}, TextView /*data2*/ = {}, TextView /*data3*/ = {},
                              TextView /*data4*/ = {}, TextView /*status*/ = {}, uint64_t /*duration*/ = 0,
                              bool /*isAuto*/ = false, bool /*sendOnce*/ = false) {}
    static void SendOpsEvent(OpsEventType, OpsEventAction, TextView /*eventId*/, TextView /*data1*/ = {},
                             TextView /*data2*/ = {}, bool /*isAuto*/ = false, uint32_t /*round*/ = 0) {}
    // The amount is negative for what was spent; `current` is what the player holds afterwards.
    static void SendItemChangeEvent(Item, int64_t /*amount*/, uint64_t /*current*/, const ItemChangeReasonArgs&) {}
};

}  // namespace analytics
