/*
 * Holds the table of routes and forwards game events by it to Firebase, Adjust and Facebook.
 * Events arrive through onSendEvent, onThirdPartyTracking or TrackIAPLTV, and all of them end in
 * ThirdPartyTrack, which looks up the route and calls the plugins it enables. The routes have to
 * be added first, since an event without one is dropped silently.
 */
#include "game/analytics/routes.h"

#include "engine/assets/settings.h"
#include "engine/base/calendar.h"
#include "engine/base/json.h"
#include "engine/base/record.h"
#include "engine/base/strings.h"
#include "game/analytics/bi_manager.h"
#include "game/analytics/loaded_save.h"
#include "game/analytics/plugins/adjust_plugin.h"
#include "game/analytics/plugins/facebook_sdk_plugin.h"
#include "game/analytics/plugins/firebase_plugin.h"
#include "game/analytics/plugins/sdk.h"
#include "game/net/messages/qv6_bi.h"
#include "game/save/storage_common.h"

namespace analytics {

struct ThirdPartyTracking {
    List<ThirdPartyTrackingConfig> routes;
};

}  // namespace analytics

RECORD(analytics::ThirdPartyTrackingConfig)
RECORD(analytics::ThirdPartyTracking)

namespace analytics {

// --- the table -------------------------------------------------------------------------------------------------------

// So that "GAME_EVENT_PASS_LV15_1" and "GameEventPassLv151" are one name.
static Text RouteKey(TextView eventName) { return ToLower(Replace(eventName, "_", "")); }

void BIManager::AddShippedRoutes() {
    // Each route is guarded by itself, so a duplicate name is logged and costs only that entry.
    for (const ThirdPartyTrackingConfig& route : Settings<ThirdPartyTracking>("Settings/ThirdPartyTracking").routes)
        Guarded("The routes", [&] { AddThirdPartyTrackingConfig(route.eventName, route); });
}

void BIManager::AddThirdPartyTrackingConfig(TextView gameEvent, const ThirdPartyTrackingConfig& config) {
    // Names that differ only in case or underscores share a key and therefore clash here.
    if (!thirdPartyTrackingConfigs.Add(RouteKey(gameEvent), config))
        throw Error(Format("There is a route for {0} already", gameEvent));
}

const ThirdPartyTrackingConfig* BIManager::GetThirdPartyTrackingConfig(TextView gameEvent) const {
    return thirdPartyTrackingConfigs.Find(RouteKey(gameEvent));
}

// --- forwarding ------------------------------------------------------------------------------------------------------

Text ParametersAsJson(const List<AnalyticsParameter>& parameters) {
    // A value of 4.99 and a currency of USD give {"value":4.99,"currency":"USD"}; an empty list
    // gives {}.
    List<Text> members;
    for (const auto& [name, value] : parameters)
        members.push_back(ToJson(name) + ":" + std::visit([](const auto& known) { return ToJson(known); }, value));
    return "{" + Join(members, ",") + "}";
}

void BIManager::onThirdPartyTracking(const Text& gameEventType) { ThirdPartyTrack(gameEventType, {}); }

void BIManager::ThirdPartyTrack(const Text& eventName, const List<AnalyticsParameter>& parameters) {
    const ThirdPartyTrackingConfig* route = GetThirdPartyTrackingConfig(eventName);
    if (!route) return;
    SDK& hub = SDK::GetInstance();
    if (route->enableFirebase && hub.firebasePlugin) hub.firebasePlugin->TrackEvent(eventName, parameters);
    // A route may enable Adjust without having a token yet; such an event is not sent there.
    if (route->enableAdjust && !route->adjustEventToken.IsEmpty() && hub.adjustPlugin)
        hub.adjustPlugin->TrackEvent(eventName, 0, ParametersAsJson(parameters));
    if (route->enableFacebook && hub.facebookPlugin)
        hub.facebookPlugin->LogAppEvent(
            {eventName, parameters.empty() ? std::nullopt : std::optional(0.0), parameters});
}

void BIManager::onSendEvent(const Message& message) {
    // Messages of another type, and envelopes with another payload, leave event null and are not
    // forwarded.
    const auto* envelope = message.As<BiEventQV6>();
    if (const auto* event = envelope ? envelope->payload.As<BiEventQV6::GameEvent>() : nullptr)
        onThirdPartyTracking(NameOf(event->gameEventType));
}

void BIManager::TrackIAPLTV(const Text& eventName, int64_t revenue, uint64_t threshold, uint32_t day) {
    const StorageCommon* common = IfLoaded<StorageCommon>();
    if (!common) return;
    uint64_t installed = common->InstalledAt, updated = common->UpdatedAt, total = common->RevenueUSDCents;
    // Only the first `day` days after installation count. The first comparison keeps the unsigned
    // subtraction from wrapping when the update time is the earlier one.
    if (installed < updated && updated - installed >= uint64_t(day) * DayMs) return;
    uint64_t paid = revenue;
    // The total must already include this payment. The second test keeps total - paid below from
    // wrapping.
    if (total < threshold || total < paid) return;
    // The payment that reaches the threshold reports the whole total, later ones only themselves.
    // With a threshold of 1000, a payment of 500 that brings the total to 1200 reports 12.00; the
    // next one of 300 reports 3.00, so the reports add up to the total of 1500.
    uint64_t cents = total - paid >= threshold ? paid : total;
    ThirdPartyTrack(eventName, {{"value", double(cents) / 100}, {"currency", "USD"}});
}

}  // namespace analytics
