/*
 * Turns what the game reports into BiEventQV6 records and hands them to BIManager's queue. Most
 * builders fill one record and pass it to BiUtil::SendEvent, which wraps it in an envelope
 * together with the player's balances, level, language and room at that moment. Common live events
 * and outside tracking skip that envelope and go straight to BIManager. Events that go out once
 * are remembered in the save's BiEvents, which SendGameEvent consults before sending and marks
 * afterwards. The last two functions translate between event types and their names.
 */
#include "game/analytics/bi_util.h"

#include "engine/base/strings.h"
#include "game/analytics/bi_manager.h"
#include "game/analytics/loaded_save.h"
#include "game/core/debug_util.h"
#include "game/core/resource_id.h"
#include "game/core/utils/string_utils.h"
#include "game/net/api_manager.h"
#include "game/net/messages/qv6_bi.h"
#include "game/save/storage_common.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_currency.h"
#include "game/save/storage_global.h"

namespace analytics {

// Sent as the current room while CurrentTownStage has no answer.
constexpr int StageWithoutTown = 10101;

// Reads the save as it is now, so a report made after a payment shows the balance that is left.
static void WritePlayerState(BiEventQV6::Common& state) {
    const StorageCurrency& currency = GetStorage<StorageCurrency>();
    auto balance = [&](ResourceId id) {
        const StorageSafeCount* count = currency.UserResourceDic.Find(int(id));
        // A resource the player never had has no entry, and counts as 0.
        return count ? count->GetValue() : 0;
    };
    state.diamond = balance(ResourceId::Gem);
    state.coin1 = balance(ResourceId::Coin);
    // The record has names of its own: RedGem goes out as star, Coin as coin1 and Gem as diamond.
    state.star = balance(ResourceId::RedGem);
    state.unlockKey = balance(ResourceId::Key);
    state.newUnlockKey = balance(ResourceId::NewKey);
    state.energy = int(currency.Energy);
    state.maxLevel = GetStorage<StorageCook>().MaxLevel;
    state.settingLanguage = GetStorage<StorageCommon>().Locale;
    state.usergroupad = GetStorage<StorageGlobal>().Ad.UserGroup;
    state.currentRoomId = CurrentTownStage().value_or(StageWithoutTown);
    state.offline = !APIManager::Instance().HasNetwork();
}

// Place puts the message into the envelope's slot for its type and returns false if there is none.
// The error for that is raised inside Guarded, so it does not reach the feature that reports.
void BiUtil::SendEvent(const Message& message) {
    Guarded("BI SendEvent", [&] {
        BiEventQV6 envelope;
        WritePlayerState(envelope.common.Make());
        if (!envelope.Place(message)) throw Error(Format("{0} is no record of a game event", message.Name()));
        BIManager::Instance().SendEvent(envelope);
    });
}

// --- the builders ----------------------------------------------------------------------------------------------------

void BiUtil::SendGameEvent(GameEventType type, TextView data1, TextView data2, TextView data3, TextView data4,
                           TextView status, uint64_t duration, bool isAuto, bool sendOnce) {
    // A name with "Fte" in it makes a type go out once without the flag. For other types sendOnce
    // binds only the calls that pass it: a call without it neither looks for a mark nor leaves
    // one.
    bool isOnce = sendOnce || isFirstBI(type);
    if (isOnce && onceBiFinished(type)) return;

    BiEventQV6::GameEvent event;
    event.gameEventType = type;
    event.isAuto = isAuto;
    event.duration = duration;
    event.data1 = data1;
    event.data2 = data2;
    event.data3 = data3;
    event.data4 = data4;
    event.status = status;
    DebugUtil::Log("----->BI-GameEvent:{0}", NameOf(type));
    SendEvent(event);
    // Marked after the event is handed over. While the save is not loaded there is nowhere to keep
    // the mark.
    if (isOnce) setOnceBIFinished(type);
}

// Spending 50 of 120 coins is an amount of -50 with a current of 70. The reason and its details
// are copied flat into the record.
void BiUtil::SendItemChangeEvent(Item item, int64_t amount, uint64_t current, const ItemChangeReasonArgs& args) {
    BiEventQV6::ItemChange change;
    change.item = item;
    change.boostId = args.boostId;
    change.cardId = args.cardId;
    change.amount = amount;
    change.current = current;
    change.reason = args.reason;
    change.data1 = args.data1;
    change.data2 = args.data2;
    change.data3 = args.data3;
    SendEvent(change);
}

// The item and amount are what the purchase gives. A caller that leaves them and the texts out
// gets zeros and empty texts in the record.
void BiUtil::SendIAPEvent(MonetizationIAPEventType eventType, MonetizationIAPEventPlacement eventPlacement,
                          MonetizationIAPEventReason eventReason, Item item, int64_t amount, TextView productId,
                          TextView transctionId, TextView data1, TextView data2, TextView data3) {
    BiEventQV6::MonetizationIAPEvent event;
    event.monetizationEventType = eventType;
    event.placement = eventPlacement;
    event.reason = eventReason;
    event.rewardItemType = item;
    event.rewardAmount = amount;
    event.productId = productId;
    event.transctionId = transctionId;
    event.data1 = data1;
    event.data2 = data2;
    event.data3 = data3;
    SendEvent(event);
}

// All three are ints, so swapped arguments still compile: the step comes before the position.
void BiUtil::SendStoryEvent(int storyId, int skipStep, int position) {
    BiEventQV6::Story story;
    story.storyId = storyId;
    story.triggerposition = position;
    story.skipStep = skipStep;
    SendEvent(story);
}

// One record serves nodes, items and stages, and what a caller has no value for goes as 0.
// ChangeItem(7, -1) sends change_style with roomId 7, roomItemId 0, since negative items are
// raised to 0, and roomLevel 0.
static void SendDecoration(const char* feature, int nodeId, int itemId, int stageId) {
    BiEventQV6::Decoration decoration;
    decoration.feature = feature;
    decoration.roomId = nodeId;
    decoration.roomItemId = std::max(itemId, 0);
    decoration.roomLevel = stageId;
    BiUtil::SendEvent(decoration);
}

// The feature texts differ from the method names: buying a node goes out as enter_room, finishing
// a stage as complete_room.
void BiUtil::SendDecoEvent_BuyNode(int nodeId) { SendDecoration("enter_room", nodeId, 0, 0); }
void BiUtil::SendDecoEvent_PurcharseItem(int itemId) { SendDecoration("purchase_style", 0, itemId, 0); }
void BiUtil::SendDecoEvent_ChangeItem(int nodeId, int itemId) { SendDecoration("change_style", nodeId, itemId, 0); }
void BiUtil::SendDecoEvent_FinishStage(int stageId) { SendDecoration("complete_room", 0, 0, stageId); }

void BiUtil::SendOpsEvent(OpsEventType type, OpsEventAction eventAction, TextView eventId, TextView data1,
                          TextView data2, bool isAuto, uint32_t round) {
    BiEventQV6::OpsEvent event;
    event.eventType = type;
    event.eventId = eventId;
    event.eventAction = eventAction;
    event.data1 = data1;
    event.data2 = data2;
    event.round = round;
    event.isAuto = isAuto;
    SendEvent(event);
}

// Carries no player state, unlike SendOpsEvent. The type goes as its name, and BIManager takes the
// id before the action, the reverse of the order here. Guarded is needed because BIManager's
// common senders can raise errors.
void BiUtil::SendCommonOpsEvent(CommonOpsEventType type, CommonOpsEventAction eventAction, TextView eventId,
                                const List<Text>& args) {
    Guarded("BI SendCommonOpsEvent",
            [&] { BIManager::Instance().SendCommonOpsEvent(NameOf(type), eventId, eventAction, args); });
}

// The name is logged whether or not a route exists for it.
void BiUtil::onThirdPartyTracking(const Text& gameEventType) {
    DebugUtil::Log("onThirdPartyTracking: {0}", gameEventType);
    BIManager::Instance().onThirdPartyTracking(gameEventType);
}

// --- events that go out once -----------------------------------------------------------------------------------------

bool BiUtil::isFirstBI(GameEventType type) { return Contains(NameOf(type), "Fte"); }

// The marks are kept by the type's number, so renumbering the enum would apply old marks to other
// events. Without a loaded save nothing counts as sent.
bool BiUtil::onceBiFinished(GameEventType type) {
    const StorageGlobal* global = IfLoaded<StorageGlobal>();
    return global && global->BiEvents.contains(int(type));
}

// BiEvents serves as a set: the value only repeats the key, and a type that is already in it is
// not added again.
void BiUtil::setOnceBIFinished(GameEventType type) {
    StorageGlobal* global = IfLoaded<StorageGlobal>();
    if (global && !global->BiEvents.contains(int(type))) global->BiEvents.Add(int(type), int(type));
}

// --- names -----------------------------------------------------------------------------------------------------------

bool BiUtil::TryParseGameEventType(const Text& name, GameEventType& gameEventType) {
    // "GAME_EVENT_FTE_LAUNCH_APP" is looked up as "GameEventFteLaunchApp".
    std::optional<GameEventType> found = FindValue<GameEventType>(StringUtils::UPPER_UNDERLINE_2_UpperCamelCase(name));
    if (!found) DebugUtil::LogError("TryParseGameEventType, parse error, string : {0}", name);
    // The output is written on failure too, with a real event type, so callers must go by the
    // returned flag.
    gameEventType = found.value_or(GameEventType::GameEventAlbumOpen);
    return found.has_value();
}

// The name counts only if looking it up finds a type; otherwise the caller's text becomes "ERROR".
bool BiUtil::TryParseGameEventType(GameEventType gameEventType, Text& name) {
    name = SchemaNameOf(gameEventType);
    if (FindValue<GameEventType>(name)) return true;
    DebugUtil::LogError("TryParseGameEventType, parse error, event : {0}", name);
    name = "ERROR";
    return false;
}

}  // namespace analytics
