/*
 * Passes the game's calls to the native side through one shared Bridge. The first call that needs
 * the Bridge makes it: it sends this package's ad units with "initialize", then reads the version
 * and the device type, which later calls answer from memory. The sound, ad and app functions
 * forward their calls each time. Where the native side is absent, the clipboard and the access
 * token are looked up through the host device and the social network instead.
 */
#include "game/core/device/velmora_native_bridge.h"

#include "engine/assets/assets.h"
#include "engine/base/json.h"
#include "engine/base/wall_clock.h"
#include "engine/outside/native_side.h"
#include "engine/outside/sign_in.h"
#include "engine/scene/engine.h"
#include "game/core/audio/audio_manager.h"
#include "game/core/ciphers/encrypt_decrypt.h"
#include "game/core/debug_util.h"
#include "game/core/singletons.h"

namespace core::VelmoraNativeBridge {

namespace {

constexpr const char* AdSettingsFile = "AppLovinSetting.txt";

struct AdUnits {
    Text interstitial = "", rewarded = "";
};

// Reads, decrypts and parses the settings, then takes the first row whose "package" matches.
// Without the file or a matching row both units are empty, and the native side is still
// initialized with them.
AdUnits ReadAdUnits(TextView packageId) {
    std::optional<Bytes> enciphered = Assets::Current().ReadFile(AssetPath(AdSettingsFile));
    if (!enciphered) return {};
    Json rows;
    // rows gets its value only when decrypting and parsing have both succeeded.
    Guarded(AdSettingsFile, [&] { rows = Json::Parse(core::EncryptDecrypt::Decrypt(*enciphered)); });
    for (const Json& row : rows)
        if (row["package"].AsText() == packageId) return {row["inter-a"].AsText(""), row["rv-a"].AsText("")};
    return {};
}

// Members are set in the order in which they stand, so facts must come before the values copied
// from it. Those copies are what the getters answer when there is no native side.
struct Bridge : Singleton<Bridge> {
    NativeSide& native = Outside<NativeSide>();
    const DeviceFacts& facts = Outside<HostDevice>().Facts();
    Text versionName = facts.versionName, deviceType = facts.type;
    int versionCode = facts.versionCode;

    Bridge() {
        if (!native.IsPresent()) return;
        AdUnits units = ReadAdUnits(facts.packageId);
        // Runs before the questions below and before whatever Native() and Call send, since both
        // reach the native side through the finished instance.
        native.Call("initialize", {units.interstitial, units.rewarded});
        versionName = native.AskText("getVersionName");
        versionCode = native.AskNumber("getVersionCode");
        deviceType = native.AskText("getDeviceType");
    }
};

NativeSide& Native() { return Bridge::Instance().native; }
void Call(const Text& operation, const List<NativeValue>& arguments = {}) { Native().Call(operation, arguments); }

// Taking the callback by value keeps it alive in the coroutine while the two refreshes are
// awaited; a reference could dangle, as the caller doesn't wait.
Task<> RefreshTokenTwice(Function<void(int)> callback) {
    co_await Outside<SocialNetwork>().RefreshToken();
    co_await Outside<SocialNetwork>().RefreshToken();
    // Asked only after both refreshes, so that the answer reflects them. Without a native side the
    // question gives false, and the callback gets 1. An empty callback is allowed.
    if (callback) callback(isFacebookDataAccessExpired() ? 0 : 1);
}

}  // namespace

Text GetVersionName() { return Bridge::Instance().versionName; }
int GetVersionCode() { return Bridge::Instance().versionCode; }
Text getDeviceType() { return Bridge::Instance().deviceType; }
Text getDeivceId() { return Native().AskText("getDeviceId"); }
Text getIMEI() { return Native().AskText("getIMEI"); }
Text getAndroidID() { return Native().AskText("getAndroidID"); }
Text getMacAddress() { return Native().AskText("getMacAddress"); }
int GetAndroidSDKVersion() { return Bridge::Instance().facts.apiLevel; }
ScreenOrientation GetScreenOrientation() { return Outside<HostDevice>().Orientation(); }
void RequestInAppUpdate() { Call("RequestAppUpdate"); }

void Copy(const Text& text) {
    // Copy and Paste choose by the same test, so a text is pasted from the clipboard that it was
    // copied to.
    if (!Native().IsPresent()) return Outside<HostDevice>().SetClipboard(text);
    Call("copy", {text});
}
Text Paste() { return Native().IsPresent() ? Native().AskText("paste") : Outside<HostDevice>().Clipboard(); }

bool IsUserNotificationEnabled() { return Native().AskBool("isUserNotificationEnabled"); }
void OpenNotifycationSetting() { Call("openNotificationSetting"); }
void ShowPrivacy(const Text& title, const Text& message, const Text& linkTitle, const Text& linkUrl,
                 const Text& agreeTitle, const Text& cancelTitle, const Text& receiverName) {
    Call("popupPrivacy", {title, message, linkTitle, linkUrl, agreeTitle, cancelTitle, receiverName});
}

bool IsAppInstalled(const Text& packageName) { return Native().AskBool("isAppInstalled", {packageName}); }
bool IsFacebookInstalled() { return Native().AskBool("isFacebookInstalled"); }
void OpenFacebookAndroid(const Text& facebookUrl, const Text& pageId) {
    Call("openFacebookPage", {facebookUrl, pageId});
}
void OpenTwitterAndroid(const Text& name, const Text& pageId) { Call("openTwitterPage", {name, pageId}); }
void OpenInstagramAndroid(const Text& name, const Text& pageId) { Call("openInstagramPage", {name, pageId}); }
bool FBMessagerShare(const Text& linkUrl, const Text& imageUrl, const Text& pageId, const Text& title,
                     const Text& subTitle, const Text& buttonText) {
    return Native().AskBool("FBMessagerShare", {linkUrl, imageUrl, pageId, title, subTitle, buttonText});
}
bool isFaceBookAccessTokenActive() {
    if (Native().IsPresent()) return Native().AskBool("isFaceBookAccessTokenActive");
    std::optional<SocialToken> token = Outside<SocialNetwork>().Token();
    // No token gives false. The expiry must lie ahead of the clock: at 1000 ms a token that
    // expires at 1000 is over, and one that expires at 1001 is active.
    return token && token->expiresUtcMs > Engine::Current().wallClock.UtcMs();
}
bool isFacebookDataAccessExpired() { return Native().AskBool("isFacebookDataAccessExpired"); }
void ReauthorizeFacebookDataAccess(Function<void(int)> callback) {
    Call("reauthorizeFacebookDataAccess");
    // The task is not awaited, so a caller must rely on the callback and not on the return to know
    // that the refreshes are done.
    RefreshTokenTwice(std::move(callback));
}

void InitSound(const Text& path) {
    DebugUtil::Log("JJJJ initing Sound");
    Call("initSoundPool", {path});
}
int LoadSound(const Text& soundName) { return Native().AskNumber("loadSound", {soundName}); }
int PlaySound(const Text& soundName, bool loop) {
    // With sounds off the native side isn't asked at all; -1 also differs from the 0 that an
    // absent native side answers.
    return AudioManager::SoundClose() ? -1 : Native().AskNumber("playSound", {soundName, loop});
}
void StopSound(int soundId) { Call("stopSound", {soundId}); }
void PauseAllSound() { Call("pauseAllSound"); }
void ResumeAllSound() { Call("resumeAllSound"); }
void ReleaseSoundPool() { Call("releaseSoundPool"); }
void TestSound() { Call("testSound"); }

void RequestAndLoadInterstitialAd() { Call("requestAndLoadInterstitialAd"); }
bool IsInterstitialAdReady() { return Native().AskBool("isInterstitialAdReady"); }
void TryShowInterstitialAd() { Call("tryShowInterstitialAd"); }
void RequestAndLoadRVAd() { Call("requestAndLoadRVAd"); }
bool IsRVAdReady() { return Native().AskBool("isRVAdReady"); }
void TryShowRVAd() { Call("tryShowRVAd"); }

}  // namespace core::VelmoraNativeBridge
