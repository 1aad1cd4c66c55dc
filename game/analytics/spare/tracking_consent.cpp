/*
 * Decides when the game may raise the permission to track, and passes the request on to the
 * system. IDFAManager lays the server's JSON over its defaults, and weighs the native bridge's
 * answer against the player's level for its yes-or-no questions. iOSATTManager works from the
 * preferences: a switch that forbids the automatic request, a mark that the system was answered,
 * and a short text fetched from the resource host. The two managers share no fields, and both
 * reach the system through VelmoraNativeBridge.
 */
#include "game/analytics/spare/tracking_consent.h"

#include "engine/base/http.h"
#include "engine/base/json.h"
#include "engine/base/numbers.h"
#include "engine/base/preferences.h"
#include "engine/base/strings.h"
#include "engine/scene/engine.h"
#include "game/config/table_manager.h"
#include "game/config/tables/global_tables.h"
#include "game/core/debug_util.h"
#include "game/core/device/velmora_native_bridge.h"
#include "game/core/settings/configuration_controller.h"
#include "game/net/api_manager.h"
#include "game/net/messages/others.h"
#include "game/save/storage_cook.h"
#include "game/save/storage_manager.h"

namespace analytics {

constexpr int TrackingIsAuthorised = 3;
constexpr int LongestATTState = 256;

// --- when to bring it up ---------------------------------------------------------------------------------------------

void IDFAManager::GetServerConfig() {
    // The flag is set only at the end of ApplyServerConfig, so a call after a failed, empty or
    // unreadable answer sends the request again.
    if (fetchServerFinish) return;
    CGetConfig request;
    request.route = "idfa";
    APIManager::Instance().Send<CGetConfig, SGetConfig>(request,
                                                        [self = Ref(this)](const SGetConfig& answer) {
                                                            // Leaves the flag false and the present values as
                                                            // they are.
                                                            if (!answer.config || answer.config->json.IsEmpty())
                                                                return DebugUtil::LogWarning("idfa服务器配置为空！");
                                                            self->ApplyServerConfig(answer.config->json);
                                                        },
                                                        {});
}

static Text ConsentText(const Json& value) { return value.AsText(value.ToText()); }

// Turns a failed parse into an error that names the value. The throw leaves ApplyServerConfig
// before the fetch is marked as finished.
template <class Value>
static Value ConsentValue(std::optional<Value> read, const Json& value) {
    if (!read) throw Error(Format("\"{0}\" of the idfa configuration can't be read", value.Name()));
    return *read;
}

static int ConsentNumber(const Json& value) { return ConsentValue(ParseInt(ConsentText(value)), value); }

// A value that can't be read raises an error; what came before it stays.
void IDFAManager::ApplyServerConfig(const Text& json) {
    Json config = Json::Parse(json);
    if (config.GetKind() != Json::Kind::Object) throw Error("The idfa configuration is no JSON object");
    // A key that is absent leaves its member alone: on a fresh manager, {"show": false} turns the
    // switch off and keeps 8 hours and level 1.
    if (const Json& show = config["show"]; !show.IsNone())
        idfaSwitch = ConsentValue(ParseBool(ConsentText(show)), show);
    if (const Json& hours = config["showIntervalHour"]; !hours.IsNone()) showIntervalHour = ConsentNumber(hours);
    if (const Json& level = config["showLevelId"]; !level.IsNone()) showLevelId = ConsentNumber(level);
    if (const Json& rewards = config["rewards"]; !rewards.IsNone()) {
        // The server's list replaces the earlier one as a whole. Each key is a resource id with an
        // object below it: {"101": {"count": 5}} becomes 101 -> 5.
        rewardsDic.clear();
        for (const Json& reward : rewards)
            rewardsDic.Add(ConsentValue(ParseInt(reward.Name()), reward), ConsentNumber(reward["count"]));
    }
    if (const Json& version = config["showVersion"]; !version.IsNone()) minVersion = ConsentText(version);
    fetchServerFinish = true;
}

void IDFAManager::RequestPermision() { VelmoraNativeBridge::RequestTrackingAuthorization(""); }
void IDFAManager::GotoSetting() { VelmoraNativeBridge::OpenSettingIOS(); }
bool IDFAManager::NeedRequestMission() const { return VelmoraNativeBridge::NeedTrackingAuthorization(); }

static bool HasReachedConsentLevel() {
    // Only the first row counts, and an empty table means that the level is not reached. With an
    // unlockLevel of 10, a MaxLevel of 9 fails and 10 passes.
    List<TableIDFAConfig> rows = TableManager::Instance().GetTable<TableIDFAConfig>();
    return !rows.empty() && GetStorage<StorageCook>().MaxLevel >= rows[0].unlockLevel;
}

bool IDFAManager::canRequestPermission() const { return NeedRequestMission() && HasReachedConsentLevel(); }

// Unlike canRequestPermission, this doesn't ask whether a request is needed: any status but the
// authorised one will do, once the level is reached.
bool IDFAManager::CanShowIDFAIcon() const {
    return VelmoraNativeBridge::ATTStatus() != TrackingIsAuthorised && HasReachedConsentLevel();
}

void IDFAManager::TryToShowPermissionRequestWindow() {
    if (canRequestPermission()) DebugUtil::LogWarning("There is no window that asks for the permission to track");
}

// --- asking the system -----------------------------------------------------------------------------------------------

void iOSATTManager::AutoTracking() {
    if (Engine::Current().preferences.GetInt(KEY_ATT_FORBID) == 1)
        return DebugUtil::Log("[iOSATTManager] alrady forbid.");
    if (GetNeedTrackingAuthorizationType() == NeedTrackingType::NEED)
        VelmoraNativeBridge::RequestTrackingAuthorization("");
}

// The state is kept as 1 or 0, and AutoTracking compares it with 1.
void iOSATTManager::SetForbidAutoModeState(bool state) { Engine::Current().preferences.SetInt(KEY_ATT_FORBID, state); }

static Text ATTStateAddress() {
    List<Text> pieces = Split(ConfigurationController::Instance().ResServerURL(), "/");  // "https:", "", the host, ...
    // Keeps the scheme, the empty piece between the slashes and the host: "https:", "", "cdn",
    // "res", "v1" loses its last two. The configured address must therefore begin with a scheme.
    pieces.resize(3);
    return Join(pieces, "/") + "/att.version";
}

Routine iOSATTManager::RequestATTState() {
    Text address = ATTStateAddress();
    DebugUtil::Log("[iOSATTManager] Star Request {0}", address);
    TaskSource<HttpAnswer> arrival;
    Engine::Current().http.Send({.address = address}, [arrival](const HttpAnswer& answer) { arrival.Finish(answer); });
    // The routine sleeps here until the callback finishes its copy of the task source. A failed or
    // empty answer then leaves the text kept earlier untouched.
    HttpAnswer answer = co_await arrival.GetTask();
    if (!answer.IsSuccess()) {
        DebugUtil::LogError("[iOSATTManager] Error : {0}", answer.error);
    } else if (answer.body.empty()) {
        DebugUtil::LogError("[iOSATTManager] text is null");
    } else {
        // Bounds what goes into the preferences, however long the body is.
        Text state = Cut(answer.body, 0, LongestATTState);
        Engine::Current().preferences.SetText(KEY_ATT_STATE_VALUE, state);
        DebugUtil::Log("[iOSATTManager] State Value : {0}", state);
    }
}

void iOSATTManager::OnATTAccepted(const Text&) {
    // OnATTRefused writes the same "1", so this key tells that an answer came, but not which.
    Engine::Current().preferences.SetText(KEY_ATT_REQUEST_ALREADY, "1");
    DebugUtil::Log("[iOSATTManager] OnATTAccepted");
}

void iOSATTManager::OnATTRefused(const Text&) {
    Engine::Current().preferences.SetText(KEY_ATT_REQUEST_ALREADY, "1");
    DebugUtil::Log("[iOSATTManager] OnATTRefused");
}

}  // namespace analytics
