/*
 * Starts the outside services in one routine and leaves whatever depends on the player to Frame.
 * The callbacks for tokens and messages only note what has come, in unsavedToken, tokenUpdated and
 * pushedAddress. Frame then looks at these each time until the save, the login, the network or the
 * home screen allows the next step.
 */
#include "game/ads/outside/crashlytics_init.h"

#include "engine/motion/tween.h"
#include "engine/outside/arrivals.h"
#include "engine/outside/device.h"
#include "engine/outside/remote_settings.h"
#include "engine/outside/reporting.h"
#include "game/analytics/bi_manager.h"
#include "game/analytics/loaded_save.h"
#include "game/config/changeable_config.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/debug_util.h"
#include "game/core/events/sdk_events.h"
#include "game/core/firebase_state.h"
#include "game/net/api_manager.h"
#include "game/net/login_state.h"
#include "game/net/messages/account.h"
#include "game/save/storage_common.h"
#include "game/ui/common_windows.h"
#include "game/ui/home_screen.h"
#include "game/ui/notice_controller.h"

namespace ads {

constexpr float TokenRetrySeconds = 10;

Routine CrashlyticsInit::StartServices() {
    PushService& push = Outside<PushService>();
    bool isAvailable = co_await push.CheckDependencies();
    const char* status = isAvailable ? "Available" : "Unavailable";
    DebugUtil::Log("Firebase dependencies: {0}", status);
    // Without the dependencies no service is started here and Initialized is not set, so
    // GiveUserId keeps returning early.
    if (!isAvailable) co_return DebugUtil::LogError("Could not resolve all Firebase dependencies: {0}", status);

    Outside<AnalyticsService>().Start();
    Outside<CrashReports>().Start();
    Outside<RemoteSettings>().Start();
    // Both handlers are added before Start, so that a token or message delivered while the service
    // starts finds a listener.
    push.tokenReceived.Add(this, &CrashlyticsInit::OnTokenReceived);
    push.messageReceived.Add(this, &CrashlyticsInit::OnMessageReceived);
    push.Start();
    // GiveUserId waits for this flag, so it must follow the start of analytics and crash reports,
    // which receive the id.
    FirebaseState::Instance().Initialized = true;
    ChangeableConfig::Instance().FetchDataAsync(false);
}

// Each step returns without clearing its mark while its conditions are not met, and so is tried
// again in the next frame.
void CrashlyticsInit::Frame() {
    if (!userIdSet) GiveUserId();
    if (tokenUpdated) UploadToken();
    if (!pushedAddress.IsEmpty()) OfferPushedAddress();
}

void CrashlyticsInit::GiveUserId() {
    const StorageCommon* player = IfLoaded<StorageCommon>();
    // A PlayerId of 0 means that the save has no id yet; passing it on would set userIdSet and
    // stop the real one from being given.
    if (!player || !FirebaseState::Instance().Initialized || player->PlayerId == 0) return;
    Text id = ToText(uint64_t(player->PlayerId));
    Outside<AnalyticsService>().SetUserId(id);
    Outside<CrashReports>().SetUserId(id);
    userIdSet = true;
}

// --- push messages ---------------------------------------------------------------------------------------------------

// The token stays out of the log: whoever has it can address this device.
void CrashlyticsInit::OnTokenReceived(const Text& token) {
    DebugUtil::Log("Firebase Received Registration Token");
    EventManager::Instance().Trigger<FirebaseInstanceIdReceived>().Data(token).Trigger();
    BIManager::Instance().SendCommonGameEvent(CommonGameEventType::FirebaseIdUpdated, {token});
    // The save may not be loaded yet, so the token waits here. A second token simply replaces the
    // first.
    unsavedToken = token;
    tokenUpdated = true;
}

void CrashlyticsInit::UploadToken() {
    StorageCommon* player = IfLoaded<StorageCommon>();
    if (!player) return;
    // The token moves to the save before login and network are checked, so it is kept even when it
    // can't be sent now. Later attempts find unsavedToken empty and send the one in the save.
    if (!unsavedToken.IsNone()) player->FirebaseInstanceId = std::exchange(unsavedToken, {});
    if (!LoginState::HasLogin() || !APIManager::Instance().HasNetwork()) return;
    // Cleared before sending, or Frame would send the request again while the first is under way.
    // Only a failure, after 10 seconds, or a new token sets it again.
    tokenUpdated = false;
    CBindFirebase request;
    request.firebaseInstanceId = player->FirebaseInstanceId;
    APIManager::Instance().Send<CBindFirebase, SBindFirebase>(
        request, [](const SBindFirebase&) { DebugUtil::Log("new firebase token sent to server"); },
        [this](ErrorCode, const Text&, const auto&) {
            DebugUtil::Log("new firebase token sent to server failed, retrying");
            CallAfter(this, TokenRetrySeconds, [this] { tokenUpdated = true; });
        });
}

void CrashlyticsInit::OnMessageReceived(const Map<Text, Text>& data) {
    Text address = data.Get("MarketingURL");
    // Messages without a MarketingURL ask nothing of the player. A newer address replaces one that
    // is still waiting.
    if (address.IsEmpty()) return;
    DebugUtil::Log("FireBase Notice Open Url: {0}", address);
    pushedAddress = address;
}

// A message takes nobody out of the game by itself: the player is asked, at a quiet moment at home.
void CrashlyticsInit::OfferPushedAddress() {
    Ref<HomeScreen> home = HomeScreen::Opened();
    if (!home || home->Pausing) return;
    // The exchange empties pushedAddress as the window is made, so the question comes once per
    // message, and refusing it drops the address.
    CommonUtils::OpenCommonConfirmWindow(
        {.DescString = LocalizationManager::Instance().GetLocalizedString("UI_push_open_link"),
         .OKCallback = [address = std::exchange(pushedAddress, {})] { Outside<HostDevice>().OpenAddress(address); },
         .HasCancelButton = true});
}

}  // namespace ads
