// The configuration of each outside service, member by member as its document spells it.
#pragma once

#include "engine/base/map.h"
#include "engine/base/value_type.h"
#include "game/analytics/plugins/plugin_constants.h"

namespace analytics {

// Used in lists and not as a map, so the order of the document and repeated keys are kept.
struct KVPair {
    Text key, value;
};

struct PluginsInfoBase {
    virtual ~PluginsInfoBase() = default;
    Text pluginName;

    // The members by name, for reading and writing: these records derive from each other, which a RECORD can't.
    virtual Map<Text, AnyValue> Fields() { return {{"pluginName", pluginName}}; }

protected:
    // Adds a record's own members to those of its base. The names come as one text, separated by
    // commas, and the first name belongs to the first member, and so on.
    static Map<Text, AnyValue> With(Map<Text, AnyValue> fields, TextView names, const List<AnyValue>& members);
};

// The arguments are used twice, as text for the names and as values for the members, so the two
// can't get out of step. A member that is declared but not listed is missing from Fields(), and
// renaming one renames its key in the document. Base must be the direct base: AdmobConfigInfo gets
// pluginName, the twelve members of AdsPluginInfoBase and its own two, fifteen in all. Naming
// PluginsInfoBase there would lose the twelve.
#define PLUGIN_FIELDS(Base, ...) \
    Map<Text, AnyValue> Fields() override { return With(Base::Fields(), #__VA_ARGS__, {__VA_ARGS__}); }

// Ad networks. In their lists a key is the id of an ad unit, and its value the eCPM floor.

struct AdsPluginInfoBase : PluginsInfoBase {
    // Zero unless the document gives a weight.
    int adsWeight = 0, interstitialWeight = 0;
    // Each kind of ad has one list for iOS and one for Android, and both are read whatever the
    // platform of the build.
    List<KVPair> iOSInterstitialPlacementsWithEcpmFloor, AndroidInterstitialPlacementsWithEcpmFloor;
    List<KVPair> iOSRewardedPlacementsWithEcpmFloor, AndroidRewardedPlacementsWithEcpmFloor;
    List<KVPair> iOSOfferWallPlacements, AndroidOfferWallPlacements;
    List<KVPair> iOSBannerPlacementsWithEcpmFloor, AndroidBannerPlacementsWithEcpmFloor;
    List<KVPair> iOSMRECPlacementsWithEcpmFloor, AndroidMRECPlacementsWithEcpmFloor;
    PLUGIN_FIELDS(PluginsInfoBase, adsWeight, interstitialWeight, iOSInterstitialPlacementsWithEcpmFloor,
                  AndroidInterstitialPlacementsWithEcpmFloor, iOSRewardedPlacementsWithEcpmFloor,
                  AndroidRewardedPlacementsWithEcpmFloor, iOSOfferWallPlacements, AndroidOfferWallPlacements,
                  iOSBannerPlacementsWithEcpmFloor, AndroidBannerPlacementsWithEcpmFloor,
                  iOSMRECPlacementsWithEcpmFloor, AndroidMRECPlacementsWithEcpmFloor)
};

struct AdColonyConfigInfo : AdsPluginInfoBase {
    // The name belongs to the root record, so a derived one can't give it a default where it is
    // declared and sets it in its constructor. The records below do the same.
    AdColonyConfigInfo() { pluginName = Constants::AdColony; }
    Text iOSAppID, iOSZoneID, AndroidAppID, AndroidZoneID;
    PLUGIN_FIELDS(AdsPluginInfoBase, iOSAppID, iOSZoneID, AndroidAppID, AndroidZoneID)
};

struct AdmobConfigInfo : AdsPluginInfoBase {
    AdmobConfigInfo() { pluginName = Constants::Admob; }
    Text iOSAppID, AndroidAppID;
    PLUGIN_FIELDS(AdsPluginInfoBase, iOSAppID, AndroidAppID)
};

struct ChartboostConfigInfo : AdsPluginInfoBase {
    ChartboostConfigInfo() { pluginName = Constants::Chartboost; }
    Text iOSAppID, iOSAppSecret, AndroidAppID, AndroidAppSecret;
    // Both stay off unless the document turns them on.
    bool supportRewardVideo = false, supportInterstitial = false;
    PLUGIN_FIELDS(AdsPluginInfoBase, iOSAppID, iOSAppSecret, AndroidAppID, AndroidAppSecret, supportRewardVideo,
                  supportInterstitial)
};

struct EngineAdsConfigInfo : AdsPluginInfoBase {
    EngineAdsConfigInfo() { pluginName = Constants::EngineAds; }
    Text iOSAppID, AndroidAppID;
    PLUGIN_FIELDS(AdsPluginInfoBase, iOSAppID, AndroidAppID)
};

struct IronSourceConfigInfo : AdsPluginInfoBase {
    IronSourceConfigInfo() { pluginName = Constants::IronSource; }
    Text iOSAppKey, AndroidAppKey;
    // The spelling is also the key in the document, so correcting it here alone would leave the
    // value unread.
    bool ExclusivehMaxiOS = false, ExclusivehMaxAndroid = false;
    PLUGIN_FIELDS(AdsPluginInfoBase, iOSAppKey, AndroidAppKey, ExclusivehMaxiOS, ExclusivehMaxAndroid)
};

struct AudienceConfigInfo : AdsPluginInfoBase {
    // Without members of its own it needs no PLUGIN_FIELDS: the inherited Fields() already gives
    // everything.
    AudienceConfigInfo() { pluginName = Constants::Audience; }
};

struct AppLovinConfigInfo : AdsPluginInfoBase {
    AppLovinConfigInfo() { pluginName = Constants::AppLovin; }
    // One key serves both platforms, unlike the pairs of most other networks here.
    Text SDKKey;
    PLUGIN_FIELDS(AdsPluginInfoBase, SDKKey)
};

struct MAXConfigInfo : AdsPluginInfoBase {
    MAXConfigInfo() { pluginName = Constants::MAX; }
    Text SDKKey;
    PLUGIN_FIELDS(AdsPluginInfoBase, SDKKey)
};

struct TapjoyConfigInfo : AdsPluginInfoBase {
    TapjoyConfigInfo() { pluginName = Constants::Tapjoy; }
    Text iOSSDKKey, AndroidSDKKey;
    PLUGIN_FIELDS(AdsPluginInfoBase, iOSSDKKey, AndroidSDKKey)
};

// The others.

struct AdjustConfigInfo : PluginsInfoBase {
    AdjustConfigInfo() { pluginName = Constants::Adjust; }
    Text appToken, appTokenAmazon;
    // Lists of names with their tokens, kept apart for the Amazon store, which has its own app
    // token too.
    List<KVPair> events, trackers, eventsAmazon, trackersAmazon;
    // The order differs from the declarations, which is harmless because names and members are
    // both taken from this list.
    PLUGIN_FIELDS(PluginsInfoBase, appToken, events, trackers, appTokenAmazon, eventsAmazon, trackersAmazon)

    Text GetAppToken() const { return appToken; }
    // The token of the first event, or tracker, of that name; empty without one.
    Text GetValue(TextView key) const;
    Text GetTrackerToken(TextView name) const;
};

struct OneSignalConfigInfo : PluginsInfoBase {
    OneSignalConfigInfo() { pluginName = Constants::OneSignal; }
    Text appID;
    PLUGIN_FIELDS(PluginsInfoBase, appID)
};

struct FacebookConfigInfo : PluginsInfoBase {
    FacebookConfigInfo() { pluginName = Constants::FaceBook; }
    Text AppID, ClientToken;
    PLUGIN_FIELDS(PluginsInfoBase, AppID, ClientToken)
};

struct FirebaseConfigInfo : PluginsInfoBase {
    // Carries just its name, so Fields() has the single entry pluginName.
    FirebaseConfigInfo() { pluginName = Constants::FireBase; }
};

struct APTPluginInfo : PluginsInfoBase {
    APTPluginInfo() { pluginName = Constants::APT; }
    Text APIKey;
    PLUGIN_FIELDS(PluginsInfoBase, APIKey)
};

struct APSConfigInfo : PluginsInfoBase {
    APSConfigInfo() { pluginName = Constants::APS; }
    // A row for each store, with the app id first and then one slot for each kind of ad. A new
    // kind of ad needs a member in all three rows, and an entry below for each.
    Text iOSAppId, iOSInterstitialSlotId, iOSRewardedSlotId, iOSBannerSlotId;
    Text GoogleAppId, GoogleInterstitialSlotId, GoogleRewardedSlotId, GoogleBannerSlotId;
    Text AmazonAppId, AmazonInterstitialSlotId, AmazonRewardedSlotId, AmazonBannerSlotId;
    PLUGIN_FIELDS(PluginsInfoBase, iOSAppId, iOSInterstitialSlotId, iOSRewardedSlotId, iOSBannerSlotId, GoogleAppId,
                  GoogleInterstitialSlotId, GoogleRewardedSlotId, GoogleBannerSlotId, AmazonAppId,
                  AmazonInterstitialSlotId, AmazonRewardedSlotId, AmazonBannerSlotId)

    Text GetAppId() const { return GoogleAppId; }
    // Like GetAppId, the slot getters give the Google ids whatever the platform. Code for iOS or
    // Amazon has to read those members directly.
    Text GetInterstitialSlotId() const { return GoogleInterstitialSlotId; }
    Text GetRewardedSlotId() const { return GoogleRewardedSlotId; }
    Text GetBannerSlotId() const { return GoogleBannerSlotId; }
};

#undef PLUGIN_FIELDS

// The plugins of a build, as build tools describe them.
struct PluginJsonConfig {
    // A plain struct outside the family above: it has no Fields(), and so no access to its members
    // by name.
    Text id, className;
    List<int> services;
    Text appId;
};
struct SDKJsonConfig {
    List<PluginJsonConfig> managed, native;
};

}  // namespace analytics
