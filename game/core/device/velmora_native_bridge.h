// The calls into the native code that a phone's build has beside the game. It is started by the first of them. Where
// there is none, as on a desk, calls are skipped and answer "", 0 and false; what the device itself knows (version,
// type, clipboard) it is asked for instead. An error of the native side reaches the caller.
#pragma once

#include "engine/base/function.h"
#include "engine/outside/device.h"
#include "game/rooms.h"

namespace core::VelmoraNativeBridge {

// The application and the device. The first three are read once.
Text GetVersionName();
int GetVersionCode();
Text getDeviceType();
Text getDeivceId();
Text getIMEI();
Text getAndroidID();
Text getMacAddress();
int GetAndroidSDKVersion();
ScreenOrientation GetScreenOrientation();
void RequestInAppUpdate();

// The clipboard.
void Copy(const Text& text);
Text Paste();

// Notifications and consent. The dialog's answer comes as a native message to the node of the receiver's name.
bool IsUserNotificationEnabled();
void OpenNotifycationSetting();
void ShowPrivacy(const Text& title, const Text& message, const Text& linkTitle, const Text& linkUrl,
                 const Text& agreeTitle, const Text& cancelTitle, const Text& receiverName);

// Other apps and the social networks.
bool IsAppInstalled(const Text& packageName);
bool IsFacebookInstalled();
void OpenFacebookAndroid(const Text& facebookUrl, const Text& pageId);
void OpenTwitterAndroid(const Text& name, const Text& pageId);
void OpenInstagramAndroid(const Text& name, const Text& pageId);
// True when the messenger has taken it.
bool FBMessagerShare(const Text& linkUrl, const Text& imageUrl, const Text& pageId, const Text& title,
                     const Text& subTitle, const Text& buttonText);
// Without a native side, the social network itself is asked.
bool isFaceBookAccessTokenActive();
bool isFacebookDataAccessExpired();
// Calls back with 1 when there is access again, else with 0.
void ReauthorizeFacebookDataAccess(Function<void(int)> callback);

// The native pool of short sounds. Loading and playing answer the sound's id; with sounds switched off playing gives
// -1.
void InitSound(const Text& path);
int LoadSound(const Text& soundName);
int PlaySound(const Text& soundName, bool loop);
void StopSound(int soundId);
void PauseAllSound();
void ResumeAllSound();
void ReleaseSoundPool();
void TestSound();

// The native interstitial and rewarded video, with the units that the resource "AppLovinSetting" has for this package.
void RequestAndLoadInterstitialAd();
bool IsInterstitialAdReady();
void TryShowInterstitialAd();
void RequestAndLoadRVAd();
bool IsRVAdReady();
void TryShowRVAd();

// What only other phones have: these answers are fixed, and these requests do nothing.
inline bool IsNotificationPermissionOpen() { return true; }
inline Text GetDataFromKeyChain(TextView /*key*/) { return ""; }
inline void SaveDataToKeyChain(TextView /*key*/, TextView /*data*/) {}
inline void OpenSettingIOS() {}
inline void OpenAppStoreRate(TextView /*rateUrl*/) {}
inline void ShowRateUsViewController(TextView /*url*/, TextView /*title*/, TextView /*message*/,
                                     TextView /*rateButtonText*/, TextView /*laterButtonText*/,
                                     TextView /*noButtonText*/, TextView /*receiverName*/) {}
inline bool NeedTrackingAuthorization() { return false; }
inline int ATTStatus() { return -1; }
inline void RequestTrackingAuthorization(TextView /*receiverName*/) {}
inline bool IOSSAvailableFourteenFive() { return false; }

}  // namespace core::VelmoraNativeBridge
