/*
 * Carries events, purchases and ad revenue to the attribution service, and brings back the ids and
 * install origin that it reports. Going out, an event name becomes a token and its JSON info
 * becomes partner parameters. Coming in, ids and origin arrive separately and are gathered in
 * record, which is written whole to the preferences and then copied into the save, if one is
 * loaded. Initialize has to run first, because it finds the configuration, adds the handlers and
 * starts the service.
 */
#include "game/analytics/plugins/adjust_plugin.h"

#include "engine/base/json.h"
#include "engine/base/numbers.h"
#include "engine/base/preferences.h"
#include "engine/base/record.h"
#include "engine/scene/engine.h"
#include "game/analytics/bi_manager.h"
#include "game/analytics/loaded_save.h"
#include "game/analytics/plugins/plugins_info_manager.h"
#include "game/config/changeable_config.h"
#include "game/core/debug_util.h"
#include "game/net/api_manager.h"
#include "game/save/player_refresh.h"
#include "game/save/storage_common.h"

RECORD(analytics::AdjustAttributionData)

namespace analytics {

constexpr const char* AttributionSnapshotKey = "__AdjustAttributionData";

static AttributionService& Attribution() { return Outside<AttributionService>(); }

static void LogIfKnown(TextView name, const Text& value) {
    if (!value.IsEmpty()) DebugUtil::Log("{0}: {1}", name, value);
}

static void LogReceipt(const AttributionReceipt& receipt) {
    DebugUtil::Log("{0} {1}!", receipt.isSession ? "Session" : "Event",
                   receipt.isSuccess ? "tracked successfully" : "tracking failed");
    LogIfKnown("Message", receipt.message);
    LogIfKnown("Timestamp", receipt.timestamp);
    LogIfKnown("Adid", receipt.adid);
    LogIfKnown("EventToken", receipt.eventToken);
    LogIfKnown("CallbackId", receipt.callbackId);
    LogIfKnown("JsonResponse", receipt.jsonResponse);
    if (!receipt.isSuccess) DebugUtil::Log("WillRetry: {0}", receipt.willRetry);
}

static void LogDeferredLink(const Text& url) {
    DebugUtil::Log("Deferred deeplink reported!");
    DebugUtil::Log(url.IsNone() ? "Deeplink URL is null!" : "Deeplink URL: {0}", url);
}

void AdjustPlugin::Initialize() {
    configInfo = PluginsInfoManager::Instance().GetPluginConfig<AdjustConfigInfo>(Constants::Adjust);
    Text appToken = configInfo ? configInfo->GetAppToken() : "";
    pluginDefine = {appToken, Constants::Adjust, "1.0"};
    APIManager::Instance().heartBeatSent.Add(this, [this] { TrackEvent("heart_beat", 0, "{}"); });
    ChangeableConfig::Instance().groupAssigned.Add(this, &AdjustPlugin::OnTestGroupAssigned);
    // The handlers are added before Start, so that whatever the service reports while starting
    // already finds its listener.
    Attribution().originChanged.Add(this, &AdjustPlugin::AttributionChangedCallback);
    Attribution().receiptArrived.Add(this, [](const AttributionReceipt& receipt) { LogReceipt(receipt); });
    Attribution().deferredLinkArrived.Add(this, [](const Text& url) { LogDeferredLink(url); });
    Attribution().Start(appToken);
    RequestIdentifiers();
    DebugUtil::Log("AdjustPlugin.Initialize ----> the adjust appId is {0}", appToken);
}

// --- telling the service ---------------------------------------------------------------------------------------------

Text AdjustPlugin::GetTrackerToken(const Text& trackerName) const {
    // The plugin's own configuration wins over the routes. An empty entry counts as absent and
    // lets the search go on, and if nothing is found the empty result makes TrackEvent drop the
    // event.
    if (configInfo)
        for (Text token : {configInfo->GetValue(trackerName), configInfo->GetTrackerToken(trackerName)})
            if (!token.IsEmpty()) return token;
    const ThirdPartyTrackingConfig* route = BIManager::Instance().GetThirdPartyTrackingConfig(trackerName);
    return route ? route->adjustEventToken : Text();
}

Text AdjustPlugin::GetTrackerUrl(const Text& name) const {
    return Attribution().TrackerLinkBase() + GetTrackerToken(name);
}

// Flattens the info into text pairs: a text member loses its quotes, another kind is turned into
// text, so {"id":"a","count":2} gives a and 2. An empty object gives no parameters, as with the
// heartbeat; an array or bare value raises an error that TrackEvent catches.
static Map<Text, Text> PartnerParametersIn(const Text& info) {
    Json object = Json::Parse(info);
    if (object.GetKind() != Json::Kind::Object) throw Error("no JSON object");
    Map<Text, Text> parameters;
    for (const Json& member : object)
        parameters[member.Name()] = member.GetKind() == Json::Kind::Text ? member.AsText() : member.ToText();
    return parameters;
}

// All four values are read before the test flag is obeyed, so a test purchase needs a readable
// price too. With price 4.99 and isTest false the revenue is 4.99; with isTest true the event is
// still tracked, but without revenue.
static void AddPurchaseRevenue(AttributedEvent& event) {
    const Map<Text, Text>& purchase = event.partnerParameters;
    std::optional<double> price = ParseDouble(purchase.at("price"));
    std::optional<bool> isTest = ParseBool(purchase.at("isTest"));
    Text currency = purchase.at("currency"), transactionId = purchase.at("transactionId");
    if (!price || !isTest) throw Error("price or isTest can't be read");
    if (*isTest) return;
    event.revenue = price;
    event.currency = currency;
    event.transactionId = transactionId;
}

void AdjustPlugin::TrackEvent(const Text& eventName, int64_t, const Text& info) {
    AttributedEvent event{.token = GetTrackerToken(eventName)};
    if (event.token.IsEmpty()) return DebugUtil::LogWarning("config not contain the event : {0}", eventName);
    // Tracking comes after this block, so info that can't be read drops the whole event instead of
    // sending it half filled.
    try {
        event.partnerParameters = PartnerParametersIn(info);
        if (eventName == "purchase") AddPurchaseRevenue(event);
    } catch (const Error& error) {
        DebugUtil::LogWarning("adjust send event invalid json");
        return DebugUtil::Log("Error is {0}", error.Message());
    }
    const StorageCommon* common = IfLoaded<StorageCommon>();
    // A player id of 0 counts as none, and the event then goes without playerId, as it does when
    // no save is loaded.
    if (common && common->PlayerId != 0) event.callbackParameters["playerId"] = std::to_string(common->PlayerId);
    Attribution().Track(event);
}

void AdjustPlugin::TrackEventWithToken(const Text& eventToken) { Attribution().Track({.token = eventToken}); }

void AdjustPlugin::TrackAdRevenue(double revenue, const Text& network, const Text& adUnit, const Text& placement) {
    // Only a negative revenue is left out; 0 is still reported.
    if (revenue < 0) return;
    Attribution().TrackAdRevenue({.source = AdjustAdRevenueSourceAppLovinMax,
                                  .revenue = revenue,
                                  .currency = "USD",
                                  .network = network,
                                  .unit = adUnit,
                                  .placement = placement});
}

void AdjustPlugin::SetPartnerParameter(const Text& key, const Text& value) {
    Attribution().SetPartnerParameter(key, value);
}

void AdjustPlugin::OnTestGroupAssigned(const Text& group) {
    SetPartnerParameter("abtests", group);
    DebugUtil::Log("Sync ABTest to adjust {0}", group);
}

void AdjustPlugin::SetSessionParameter(const Text& key, const Text& value) {
    Attribution().SetCallbackParameter(key, value);
}

void AdjustPlugin::SetPushToken(const Text& token) {
    if (!token.IsEmpty()) Attribution().SetPushToken(token);
}

// --- learning from it ------------------------------------------------------------------------------------------------

void AdjustPlugin::RequestIdentifiers() {
    for (Id which : {Id::Own, Id::Advertising, Id::OtherStoreAdvertising})
        if (!requestedIds.Contains(which)) RequestId(which);
}

Task<> AdjustPlugin::RequestId(Id which) {
    // Noted before the wait, because a change of origin can run RequestIdentifiers again while the
    // answer is on its way. It is removed even after an empty answer, otherwise that id could not
    // be asked for again.
    requestedIds.push_back(which);
    Text id = co_await Attribution().AskId(which);
    requestedIds.Remove(which);
    if (!id.IsEmpty()) TakeId(which, id);
}

void AdjustPlugin::TakeId(Id which, const Text& id) {
    if (which == Id::Own) {
        cachedAdjustId = id;
        // The record keeps the first own id it was given, while cachedAdjustId and a loaded save
        // take the newest.
        if (record.adid.IsEmpty()) record.adid = id;
        if (StorageCommon* common = IfLoaded<StorageCommon>()) common->AdjustId = id;
    } else {
        (which == Id::Advertising ? record.googleAdId : record.amazonAdId) = id;
    }
    PersistAttributionDataSnapshot();
}

// The stored origin is brought up to date first, so that whoever hears of the change through the
// event or the callback reads the new one from the getters.
void AdjustPlugin::AttributionChangedCallback(const InstallOrigin& attribution) {
    DebugUtil::Log("Attribution changed!");
    attributionData = attribution;
    UpdateAdjustAttributionData(attribution);
    LogIfKnown("Tracker name", attribution.trackerName);
    LogIfKnown("Tracker token", attribution.trackerToken);
    LogIfKnown("Network", attribution.network);
    LogIfKnown("Campaign", attribution.campaign);
    LogIfKnown("Adgroup", attribution.adGroup);
    LogIfKnown("Creative", attribution.creative);
    LogIfKnown("Click label", attribution.clickLabel);
    LogIfKnown("ADID", cachedAdjustId);
    BIManager::Instance().SendCommonGameEvent(CommonGameEventType::AdjustIdUpdated, {cachedAdjustId});
    OnAttributionChangedCallback(attribution);
}

void AdjustPlugin::UpdateAdjustAttributionData(const InstallOrigin& attribution) {
    record.trackerName = attribution.trackerName;
    record.trackerToken = attribution.trackerToken;
    record.network = attribution.network;
    record.campaign = attribution.campaign;
    record.adgroup = attribution.adGroup;
    record.creative = attribution.creative;
    record.clickLabel = attribution.clickLabel;
    record.costType = attribution.costType;
    // A missing cost stays empty instead of becoming 0, which would read as an install that cost
    // nothing.
    record.costAmount = attribution.costAmount ? Boxed<double>(*attribution.costAmount) : Boxed<double>();
    record.costCurrency = attribution.costCurrency;
    // For an invitation the click label is the code: network Invite with label AB12 sets
    // inviteCode to AB12. Another origin leaves an earlier code as it was, though the fields above
    // are overwritten even with empty values.
    if (attribution.network == "Invite" && !attribution.clickLabel.IsEmpty())
        record.inviteCode = attribution.clickLabel;
    PersistAttributionDataSnapshot();
    RequestIdentifiers();
}

// The preferences get the record even when no save is loaded. The save's copy is then made by the
// next call that finds one, since the record still holds what was learned before.
void AdjustPlugin::PersistAttributionDataSnapshot() {
    Engine::Current().preferences.SetText(AttributionSnapshotKey, ToJson(record, JsonNone::Null));
    UpdateCommonStorage();
}

void AdjustPlugin::UpdateCommonStorage() {
    StorageCommon* common = IfLoaded<StorageCommon>();
    if (!common) return;
    FillOnce(common->AdjustId, record.adid);
    FillOnce(common->InviteCode, record.inviteCode);
    FillOnce(common->Idfa, record.idfa);
    FillOnce(common->Idfv, record.idfv);
    FillOnce(common->Gaid, record.googleAdId);
    // Google's id stands in when there is no Amazon id, so with only googleAdId known, Gaid and
    // Adid are offered the same value.
    FillOnce(common->Adid, record.amazonAdId.IsEmpty() ? record.googleAdId : record.amazonAdId);
    StorageMarketing& marketing = common->Marketing;
    FillOnce(marketing.Tracker, record.trackerName);
    FillOnce(marketing.Network, record.network);
    FillOnce(marketing.Campaign, record.campaign);
    FillOnce(marketing.AdGroup, record.adgroup);
    FillOnce(marketing.Creative, record.creative);
    FillOnce(marketing.ClickLabel, record.clickLabel);
}

}  // namespace analytics
