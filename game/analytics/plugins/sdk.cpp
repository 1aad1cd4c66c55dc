/*
 * Starts the outside services one after another and publishes them through the hub's members.
 * Initialize loads the configuration, then InitializeAllServices asks it which plugins to start.
 * Each start is guarded by itself, so one that fails is logged and the next still runs. Owning
 * pointers keep the plugins alive, while firebase, dataProvider and the login services are plain
 * pointers to the same objects.
 */
#include "game/analytics/plugins/sdk.h"

#include "engine/base/http.h"
#include "engine/base/strings.h"
#include "engine/scene/engine.h"
#include "game/analytics/bi_manager.h"
#include "game/analytics/plugins/adjust_plugin.h"
#include "game/analytics/plugins/apple_sign_in_plugin.h"
#include "game/analytics/plugins/facebook_sdk_plugin.h"
#include "game/analytics/plugins/firebase_plugin.h"
#include "game/analytics/plugins/plugins_info_manager.h"
#include "game/core/device/device_helper.h"
#include "game/net/messages/bi.h"

namespace analytics {

SDK::SDK() = default;
SDK::~SDK() = default;

void SDK::Initialize(bool isLowPowerDevice) {
    // The flag is set before the work, so a start that failed is not tried again by a later call.
    if (std::exchange(initialized, true)) return;
    Guarded("exceptions :", [&] {
        LoadConfig();
        InitializeAllServices(isLowPowerDevice);
    });
}

// Fetched only for its side effect: the constructor reads the configuration, so its errors come up
// before any service starts.
void SDK::LoadConfig() { PluginsInfoManager::Instance(); }

bool SDK::GetiOSAddSignInWithAppleState() const { return Outside<SystemSignIn>().IsSupported(); }

// Each dispatcher is there before whoever raises on it or listens to it starts.
void SDK::InitializeAllServices(bool isLowPowerDevice) {
    const PluginsInfoManager& plugins = PluginsInfoManager::Instance();
    HubHooks::StartDeepLinks();
    if (plugins.UsePlugin(Constants::FireBase)) Guarded("Firebase初始化失败 原因：", [this] { StartFirebase(); });
    loginDispatcher = std::make_unique<UserLoginDispatcher>();
    if (plugins.UsePlugin(Constants::FaceBook)) Guarded("Facebook初始化失败 原因：", [this] { StartFacebook(); });
    AppleLoginDispatcher = std::make_unique<UserLoginDispatcher>();
    if (GetiOSAddSignInWithAppleState()) Guarded("AppleSignInPlugin初始化失败 原因：", [this] { StartAppleSignIn(); });
    if (plugins.UsePlugin(Constants::Adjust)) Guarded("Adjust初始化失败 原因：", [this] { StartAdjust(); });
    adsDispather = std::make_unique<AdsEventDispatcher>();
    Guarded("广告系统初始化失败 原因：", [&] { HubHooks::StartAds(isLowPowerDevice); });
    logService = std::make_unique<GroupLogProvider>();
    Guarded("IAP初始化失败 原因：", HubHooks::CreateStore);
    Engine::Current().http.SetUserAgent(DeviceHelper::GetUserAgent());
}

void SDK::StartFirebase() {
    // Stored before it starts, so firebasePlugin stays set even if Initialize throws; firebase is
    // set only after a success.
    firebasePlugin = std::make_unique<FirebasePlugin>();
    firebasePlugin->Initialize();
    firebase = firebasePlugin.get();
}

void SDK::StartFacebook() {
    // The local pointer owns the plugin until it has started. If Initialize throws, the plugin is
    // destroyed and both members stay null.
    auto plugin = std::make_unique<FacebookSDKPlugin>();
    plugin->Initialize();
    loginService = plugin.get();
    facebookPlugin = std::move(plugin);
}

void SDK::StartAppleSignIn() {
    auto plugin = std::make_unique<AppleSignInPlugin>();
    plugin->Initialize();
    AppleLoginService = plugin.get();
    applePlugin = std::move(plugin);
}

void SDK::StartAdjust() {
    adjustPlugin = std::make_unique<AdjustPlugin>();
    adjustPlugin->Initialize();
    dataProvider = adjustPlugin.get();
}

void SDK::DisposePlugin(const Text& pluginId) {
    if (loginService) loginService->DisposePlugin(pluginId);
    // The ads are cleared whatever the id is.
    if (adsManager) HubHooks::ClearAds();
    if (logService) logService->DisposePlugin(pluginId);
    FormatDebug("Ostrik.DisposePlugin ----> {0} is disposed!", pluginId);
}

void SDK::LogMessageReceived(const Text& message, const Text& stackTrace, LogType type) {
    if (type != LogType::Exception) return;
    BiEventCommon::ErrorEvent event;
    event.errmsg = message;
    event.logType = "Exception";
    event.stacks = Split(stackTrace, "\n");
    BIManager::Instance().SendErrorEvent(event);
}

Text SDK::Framed(TextView level, TextView format) {
    Text line = std::string(49, '*') + "\n";
    // The caller's format goes in as an argument, so its own {0} is left for DebugUtil to fill.
    // Two rows of 49 asterisks stand above the text and two below.
    return Format("{0}{0}      [Ostrik {1}]      {2}\n{0}{0}", line, level, format);
}

}  // namespace analytics
