// Reports what happens in the game. Each event takes the player's state along, is queued (bi_manager.h), and never
// fails its caller. A feature gives each of its reports a named function in a file of its own:
//
//     void ReportShopOpened(TextView from) { BiUtil::SendGameEvent(GameEventType::GameEventShopOpen, from); }
//
// Numbers go as decimal text, flags as "True" and "False": ToText does both. Tests read what was reported with
// tests/support/reports.h.
#pragma once

#include <optional>

#include "game/analytics/item_change_reason_args.h"
#include "game/core/hook.h"
#include "game/net/messages/common_events.h"
#include "game/net/messages/game_events.h"
#include "game/net/messages/ops_events.h"
#include "game/net/messages/purchase_events.h"

namespace analytics {

// The stage of the town that the player is building; none while no world is shown.
inline Hook<std::optional<int>()> CurrentTownStage;

class BiUtil {
public:
    using ItemChangeReasonArgs = analytics::ItemChangeReasonArgs;

    // Any record that a BiEventQV6 has a place for, such as a LevelInfo.
    static void SendEvent(const Message& message);

    // A first-time type, and any with sendOnce, goes out once in the life of the save. The duration is in seconds.
    static void SendGameEvent(GameEventType type, TextView data1 = {}, TextView data2 = {}, TextView data3 = {},
                              TextView data4 = {}, TextView status = {}, uint64_t duration = 0, bool isAuto = false,
                              bool sendOnce = false);
    // The amount is negative for what was spent; `current` is what the player holds afterwards.
    static void SendItemChangeEvent(Item item, int64_t amount, uint64_t current, const ItemChangeReasonArgs& args);
    static void SendIAPEvent(MonetizationIAPEventType eventType, MonetizationIAPEventPlacement eventPlacement,
                             MonetizationIAPEventReason eventReason, Item item = {}, int64_t amount = 0,
                             TextView productId = {}, TextView transctionId = {}, TextView data1 = {},
                             TextView data2 = {}, TextView data3 = {});
    static void SendStoryEvent(int storyId, int skipStep, int position);

    static void SendDecoEvent_BuyNode(int nodeId);
    static void SendDecoEvent_PurcharseItem(int itemId);
    static void SendDecoEvent_ChangeItem(int nodeId, int itemId);
    static void SendDecoEvent_FinishStage(int stageId);

    // Live events have two vocabularies: this game's own, and the one common to all games.
    static void SendOpsEvent(OpsEventType type, OpsEventAction eventAction, TextView eventId, TextView data1 = {},
                             TextView data2 = {}, bool isAuto = false, uint32_t round = 0);
    static void SendCommonOpsEvent(CommonOpsEventType type, CommonOpsEventAction eventAction, TextView eventId,
                                   const List<Text>& args = {});

    // Tells the outside services that have a route for this name (routes.h).
    static void onThirdPartyTracking(const Text& gameEventType);

    static bool isFirstBI(GameEventType type);
    static bool onceBiFinished(GameEventType type);
    static void setOnceBIFinished(GameEventType type);

    // Between a type and its name in tables, "GAME_EVENT_FTE_LAUNCH_APP". A failure is logged.
    static bool TryParseGameEventType(const Text& name, GameEventType& gameEventType);
    static bool TryParseGameEventType(GameEventType gameEventType, Text& name);
};

}  // namespace analytics
