// The words and numbers that the game and its plugins agree on.
#pragma once

#include <array>

#include "game/rooms.h"

namespace analytics {

// clang-format off
struct Constants {
    // The plugins, as the configuration calls them.
    static constexpr const char
        *Admob = "Admob", *AdColony = "AdColony", *Audience = "AudienceNetWork", *Chartboost = "Chartboost",
        *AppLovin = "AppLovin", *Adjust = "Adjust", *IronSource = "IronSource", *EngineAds = "EngineAds",
        *FaceBook = "FaceBook", *FireBase = "FireBase", *OneSignal = "OneSignal", *MAX = "MAX", *UA = "UA",
        *HybridAds = "HybridAds", *Apple = "Apple", *Tapjoy = "Tapjoy", *APT = "AndroidPerformanceTuner", *APS = "APS";

    static constexpr float GLOBAL_AD_REQUEST_CD = 30;  // seconds
    // The length follows from the list, so a new placement needs no other change here.
    static constexpr std::array Placements = {"InTheMap", "GameFailed"};

    static constexpr int
        kUnknownService = 0, kOSUtilService = 1, kPayService = 2, kUserLoginService = 3, kAdsService = 4,
        kDataStatService = 5, kLogService = 6;
    // Facebook's plugin answers with 0, 3, 8 and 10 of these; 8 carries the network's own error
    // text.
    static constexpr int
        kErrorSuccess = 0, kErrorHasInProgress = 1, kErrorNetworkError = 2, kErrorUserCanceled = 3,
        kErrorParameterError = 4, kErrorUnknown = 5, kErrorPluginMalformed = 6, kErrorNotSupported = 7,
        kErrorChannelError = 8, kErrorNotInitialize = 9, kErrorNotLogin = 10, kErrorTokenExpired = 11,
        kErrorTargetNotFound = 12, kErrorDelayed = 13, kErrorNotReady = 14, kErrorAppleCredentialsRevoked = 15;
    // Zero means not logged in, and unknown is 3, so a status left at zero does not read as
    // unknown.
    static constexpr int
        kLoginStatusNotLogin = 0, kLoginStatusGuestLogin = 1, kLoginStatusUserLogin = 2, kLoginStatusUnknown = 3;
    // DecodePermission turns 2 into public_profile and email, 3 into publish_actions and 4 into
    // user_friends; 1 has no counterpart there.
    static constexpr int
        kUserPermissionLoginToken = 1, kUserPermissionBasicInfo = 2, kUserPermissionPublish = 3,
        kUserPermissionFriendList = 4;
    // Starts at 1 and ends with unknown, so zero is none of these.
    static constexpr int kProductTypeSubscript = 1, kProductTypeConsume = 2, kProductTypeUnknown = 3;
    // The count includes unknown and must stay one above the highest type: types 0 to 5 make 6.
    static constexpr int
        kAdsTypeUnknown = 0, kAdsTypeInterstitial = 1, kAdsTypeRewardVideo = 2, kAdsTypeCrossPromotion = 3,
        kAdsTypeBanner = 4, kAdsTypeOfferWall = 5, kAdsTypeCount = 6;
    // The smaller the number, the more urgent.
    static constexpr int kUrgentLevelCrash = 1, kUrgentLevelError = 2, kUrgentLevelWarning = 3, kUrgentLevelDefect = 4;
    static constexpr int
        kNetworkStatusUnknown = 0, kNetworkStatusNoNetwork = 1, kNetworkStatusCellular = 2, kNetworkStatusWifi = 3;
    // A higher number means a smaller audience.
    static constexpr int kSocialPrivacyEveryone = 1, kSocialPrivacyFriendOnly = 2, kSocialPrivacyMeOnly = 3;
    // Pointers to characters: compare them as Text, since == between two of them compares
    // addresses.
    static constexpr const char
        *kEventTypePurchase = "inAppPurchase", *kEventTypeLogin = "login", *kEventTypeLaunch = "launchApp";

    // For native plugins, see native_messages.h.
    static constexpr const char *kStructDelimiter = "\x01", *kNativeMessageDelimiter = "\x02";
    // The object and method that messages are addressed to by name, so both ends must spell them
    // alike.
    static constexpr const char
        *kMessageReceiverName = "__PLUGIN_RECEIVER__", *kMessageReceiverMethod = "OnPluginMessage";
    // Numbers 1 to 4 mirror the answers of a login plugin, 5 to 9 concern payment, 10 to 13 ads
    // and 14 the network. A new type should take a new number, because both ends of a message have
    // to read it alike.
    static constexpr int
        kMessageTypeLoginOver = 1, kMessageTypeLogoutOver = 2, kMessageTypeRefreshUserInfoOver = 3,
        kMessageTypeChangePermissionOver = 4, kMessageTypePayOver = 5, kMessageTypeRestoreOver = 6,
        kMessageTypeConsumeOver = 7, kMessageTypeGetUnfinishedOver = 8, kMessageTypeGetProductListOver = 9,
        kMessageTypeAdsLoaded = 10, kMessageTypeAdsWatched = 11, kMessageTypeAdsPlayFinished = 12,
        kMessageTypeAdsAvailabilityChanged = 13, kMessageTypeNetworkStatusChanged = 14;
};
// clang-format on

}  // namespace analytics
