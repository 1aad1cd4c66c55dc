// The hub of the plugins through which the game reaches outside services. It starts them once, in a fixed order, and
// holds them for the run. Any of them may be missing, so ask first:
//
//     if (auto& attribution = SDK::GetInstance().adjustPlugin) attribution->TrackEvent("social_login", 0, "{}");
//
// Which of them a build has stands in its plugin configuration (plugins_info_manager.h).
#pragma once

#include <memory>

#include "game/analytics/plugins/ads_provider.h"
#include "game/analytics/plugins/user_login.h"
#include "game/core/debug_util.h"
#include "game/core/hook.h"

// clang-format off
namespace ads   { class AdsManager; }
namespace store { class IAPManager; }
// clang-format on

namespace analytics {

class AdjustPlugin;
class AppleSignInPlugin;
class FacebookSDKPlugin;
class FirebasePlugin;

// What the rooms above add to the hub's start.
namespace HubHooks {

inline Hook<void()> StartDeepLinks;
// Adds the component that brings the Firebase services up and sets FirebaseState.
inline Hook<void(Ref<Node> host)> AddFirebaseInitialiser;
// Sets the hub's adsManager, then starts it.
inline Hook<void(bool isLowPowerDevice)> StartAds;
inline Hook<void()> ClearAds;
// Sets the hub's iapManager.
inline Hook<void()> CreateStore;

}  // namespace HubHooks

enum class LogType { Error, Assert, Warning, Log, Exception };

class SDK : public Singleton<SDK> {
public:
    SDK();
    ~SDK() override;
    static SDK& GetInstance() { return Instance(); }

    // Only the first call counts. It raises no error: what fails is logged, and stays null.
    void Initialize(bool isLowPowerDevice);
    void LoadConfig();
    bool GetiOSAddSignInWithAppleState() const;
    void DisposePlugin(const Text& pluginId);
    void Clear() {}
    // Reports an exception among the log's lines to analytics.
    void LogMessageReceived(const Text& message, const Text& stackTrace, LogType type);

    // There from the start on.
    std::unique_ptr<UserLoginDispatcher> loginDispatcher, AppleLoginDispatcher;
    std::unique_ptr<AdsEventDispatcher> adsDispather;
    std::unique_ptr<GroupLogProvider> logService;

    // There if the build has them, even when their start has failed.
    std::unique_ptr<FirebasePlugin> firebasePlugin;
    std::unique_ptr<AdjustPlugin> adjustPlugin;
    ads::AdsManager* adsManager = nullptr;

    // There once they have started.
    IDataStatProvider *firebase = nullptr, *dataProvider = nullptr;
    IUserLogin *loginService = nullptr, *AppleLoginService = nullptr;
    std::unique_ptr<FacebookSDKPlugin> facebookPlugin;  // the loginService, for what only it can do
    store::IAPManager* iapManager = nullptr;

    // Log lines in a frame of asterisks.
    static void FormatDebug(TextView format, const auto&... args) { DebugUtil::Log(Framed("log", format), args...); }
    static void FormatWarning(TextView format, const auto&... args) {
        DebugUtil::LogWarning(Framed("warning", format), args...);
    }
    static void FormatError(TextView format, const auto&... args) {
        DebugUtil::LogError(Framed("error", format), args...);
    }

private:
    static Text Framed(TextView level, TextView format);
    void InitializeAllServices(bool isLowPowerDevice);
    void StartFirebase();
    void StartFacebook();
    void StartAppleSignIn();
    void StartAdjust();

    bool initialized = false;
    std::unique_ptr<AppleSignInPlugin> applePlugin;
};

}  // namespace analytics
