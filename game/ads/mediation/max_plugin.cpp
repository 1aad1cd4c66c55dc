/*
 * Drives the ad network's four units: rewarded videos, interstitials, banner and MREC. Initialize
 * reads their ids; StartService then waits for the network, listens to it and asks for the first
 * loads. Each load goes through Load, which debounces, and BidAndLoad, which may first fetch a
 * bid. Hear takes in the network's news, passes it on and orders the next load, so videos and
 * interstitials refill themselves after a show or a failure. Units are told apart by address, so
 * they have to be passed by reference or pointer and not copied.
 */
#include "game/ads/mediation/max_plugin.h"

#include "engine/base/numbers.h"
#include "engine/base/preferences.h"
#include "engine/draw/display.h"
#include "engine/scene/engine.h"
#include "game/ads/max_tracking_manager.h"
#include "game/ads/mediation/provider_news.h"
#include "game/analytics/loaded_save.h"
#include "game/analytics/plugins/adjust_plugin.h"
#include "game/analytics/plugins/firebase_plugin.h"
#include "game/analytics/plugins/plugins_info_manager.h"
#include "game/analytics/plugins/sdk.h"
#include "game/core/timers/keyed_actions.h"
#include "game/core/timers/timer_manager.h"
#include "game/save/storage_common.h"

namespace ads {

constexpr Vec2 WideVideoBid{480, 320}, TallVideoBid{320, 480}, BannerBid{320, 50};
// Both by AdKind.
constexpr const char* BidRequestNames[] = {"APSVideoAdRequest", "APSInterstitialAdRequest", "APSBannerAdRequest"};
constexpr const char* AdFormatNames[] = {"REWARDED", "INTER", "BANNER", "MREC"};

// Only the first unit of each list is used; an empty list gives an empty id.
static Text FirstUnitOf(const List<KVPair>& units) { return units.empty() ? Text() : units.front().key; }

// --- the start -------------------------------------------------------------------------------------------------------

void MaxPlugin::Initialize() {
    const PluginsInfoManager& plugins = PluginsInfoManager::Instance();
    const auto* config =
        plugins.UsePlugin(Constants::MAX) ? plugins.GetPluginConfig<MAXConfigInfo>(Constants::MAX) : nullptr;
    const auto* bidder =
        plugins.UsePlugin(Constants::APS) ? plugins.GetPluginConfig<APSConfigInfo>(Constants::APS) : nullptr;
    if (bidder) {
        rewarded.bidSlot = bidder->GetRewardedSlotId();
        interstitial.bidSlot = bidder->GetInterstitialSlotId();
        banner.bidSlot = bidder->GetBannerSlotId();
        DebugUtil::Log("MAX Use APS.");
    }
    if (!config) return DebugUtil::LogError("MAX config is null. please check SDKEditor");

    pluginDefine = {config->SDKKey, Constants::MAX, "1.0"};
    rewarded.id = FirstUnitOf(config->AndroidRewardedPlacementsWithEcpmFloor);
    interstitial.id = FirstUnitOf(config->AndroidInterstitialPlacementsWithEcpmFloor);
    banner.id = FirstUnitOf(config->AndroidBannerPlacementsWithEcpmFloor);
    mrec.id = FirstUnitOf(config->AndroidMRECPlacementsWithEcpmFloor);
    // Both are required, banner and MREC are not: LoadOverlay and ShowOverlay pass over an empty
    // id. The throw comes before either network is started.
    if (rewarded.id.IsEmpty() || interstitial.id.IsEmpty())
        throw Error("a unit for videos or interstitials is lacking");

    if (bidder) {
        Outside<BiddingNetwork>().Start(bidder->GetAppId());
        DebugUtil::Log("MAX APS Initialize TestMode : {0}.", Outside<BiddingNetwork>().IsTestMode());
    }
    // The task isn't awaited, so Initialize can return before the network has started.
    StartService(config->SDKKey);
}

Task<> MaxPlugin::StartService(Text key) {
    isStarted = co_await Outside<AdNetwork>().Start(key);
    if (!isStarted) co_return;
    DebugUtil::Log("Max SDK init successfully");
    Outside<AdNetwork>().news.Add(this, &MaxPlugin::Hear);
    Load(rewarded);
    // A wish given to HandleLoad before the start is made good here.
    if (wantsInterstitials) Load(interstitial);
    LoadOverlay(banner);
    LoadOverlay(mrec);
    TimerManager::Instance().AddDelegate(this, &MaxPlugin::GiveUserId);
    MaxTrackingManager::Instance().TrackLaunching();
}

// Asked again at each timer call until the save is loaded and PlayerId isn't 0; then userIdSet
// makes the later calls do nothing.
void MaxPlugin::GiveUserId(float) {
    if (userIdSet) return;
    const StorageCommon* player = IfLoaded<StorageCommon>();
    if (!player || player->PlayerId == 0) return;
    Outside<AdNetwork>().SetUserId(ToText(uint64_t(player->PlayerId)));
    userIdSet = true;
}

void MaxPlugin::SetTestDeviceAdvertisingIdentifiers(const Text& adid) {
    if (!adid.IsEmpty()) Outside<AdNetwork>().SetTestDevices({adid});
}

void MaxPlugin::DisposePlugin(const Text&) { throw Error("not implemented"); }
bool MaxPlugin::DisposeAd(const AdsUnitDefine&) { throw Error("not implemented"); }
double MaxPlugin::GetLoadedAdRevenue(AD_Type) { throw Error("not implemented"); }

// --- loading ---------------------------------------------------------------------------------------------------------

void MaxPlugin::HandleLoad(AD_Type type) {
    if (type != AD_Type::Interstitial) return;
    wantsInterstitials = true;
    if (isStarted) Load(interstitial);
}

// Requests that come close together become one.
void MaxPlugin::Load(Unit& unit, int afterMs) {
    // The id is the key of the debounce, so units with different ids don't hold back one another.
    // The lambda keeps a reference, so the unit has to outlive the delay.
    DelayActionManager::Instance().DebounceInMainThread(unit.id, afterMs, [this, &unit] { BidAndLoad(&unit); });
}

void MaxPlugin::LoadOverlay(Unit& unit) {
    if (unit.id.IsEmpty()) return;
    DebugUtil::Log("MaxPlugin : plan to load {0} adUnit {1}.", &unit == &banner ? "banner" : "mrec", unit.id);
    Load(unit);
}

// Only videos depend on the screen: 1080 by 1920 gives 320 by 480, and a square screen counts as
// wide. Kinds other than video and banner get a default Vec2.
static Vec2 SizeOfBid(AdKind kind) {
    if (kind != AdKind::Rewarded) return kind == AdKind::Banner ? BannerBid : Vec2();
    Vec2 screen = Display::Current().Size();
    DebugUtil::Log("MaxPlugin : APS portrait : {0}", screen.y > screen.x);
    return screen.y > screen.x ? TallVideoBid : WideVideoBid;
}

Task<> MaxPlugin::BidAndLoad(Unit* unit) {
    AdNetwork& network = Outside<AdNetwork>();
    // The exchange uses up the slot: only a unit's first load waits for a bid, later ones go
    // straight to the network.
    if (Text slot = std::exchange(unit->bidSlot, {}); !slot.IsEmpty()) {
        AdBid bid = co_await Outside<BiddingNetwork>().Bid(unit->kind, slot, SizeOfBid(unit->kind));
        // There is no bid name for MREC; Initialize gives that unit no slot, so it doesn't get
        // here.
        DebugUtil::Log(bid.isSuccess ? "MaxPlugin : APS {0} success." : "MaxPlugin : APS {0} error : {1}.",
                       BidRequestNames[int(unit->kind)], bid.content);
        // Set before the load so that the request can carry it. A failed bid is passed on as an
        // error, and the load goes ahead.
        network.SetExtraParameter(unit->id, bid.isSuccess ? "amazon_ad_response" : "amazon_ad_error", bid.content);
    }
    if (unit == &banner || unit == &mrec)
        network.CreateOverlay(unit->kind, unit->id, unit == &banner ? "MY_BANNER_PLACEMENT" : "");
    else
        network.Load(unit->kind, unit->id);
}

void MaxPlugin::OnLoaded(Unit& unit, double revenue) {
    unit.failedLoads = 0;
    TellAdLoaded(pluginDefine, unit.type);
    unit.revenue = revenue;
    Engine::Current().preferences.SetText(&unit == &rewarded ? RewardedVideoRevenueKey : InterstitialRevenueKey,
                                          ToText(revenue));
}

void MaxPlugin::OnLoadFailed(Unit& unit) {
    TellAdLoadFailed(pluginDefine, unit.type,
                     &unit == &rewarded ? "max rewarded load fail" : "max interstitial load fail");
    // The count goes up after it is read: the first failure in a row asks SecondsBeforeReload for
    // 0, the second for 1. The factor turns seconds into milliseconds.
    Load(unit, 1000 * SecondsBeforeReload(unit.failedLoads++));
}

// --- showing ---------------------------------------------------------------------------------------------------------

MaxPlugin::Unit* MaxPlugin::UnitOf(AD_Type type) {
    // Null stands for a type that isn't played through here; IsAdsReady then says false, which
    // also keeps PlayAds from using the null.
    return type == AD_Type::RewardVideo ? &rewarded : type == AD_Type::Interstitial ? &interstitial : nullptr;
}

bool MaxPlugin::IsAdsReady(const AdsUnitDefine& define) {
    const Unit* unit = UnitOf(define.type);
    return unit && Outside<AdNetwork>().IsReady(unit->id);
}

bool MaxPlugin::PlayAds(const AdsUnitDefine& define, const Text& placement) {
    if (!IsAdsReady(define)) return false;
    // Cleared before Show, so a reward left from an earlier video can't count for this one.
    if (define.type == AD_Type::RewardVideo) needReward = false;
    const Unit& unit = *UnitOf(define.type);
    Outside<AdNetwork>().Show(unit.kind, unit.id, placement);
    return true;
}

void MaxPlugin::ShowOverlay(const Unit& unit, bool isShown) {
    if (!unit.id.IsEmpty()) Outside<AdNetwork>().ShowOverlay(unit.id, isShown);
}

static void ReportAdRevenue(const AdNews& ad) {
    const SDK& hub = SDK::GetInstance();
    if (hub.adjustPlugin) hub.adjustPlugin->TrackAdRevenue(ad.revenue, ad.network, ad.unit, ad.placement);
    if (hub.firebasePlugin)
        hub.firebasePlugin->TrackAdRevenue(ad.revenue, ad.network, ad.unit, ad.placement, AdFormatNames[int(ad.kind)]);
}

void MaxPlugin::Hear(const AdNews& news) {
    // Revenue is reported for every kind, so it is dealt with before banners and MREC are dropped.
    if (news.what == AdNews::Revenue) return ReportAdRevenue(news);
    if (news.kind != AdKind::Rewarded && news.kind != AdKind::Interstitial) return;
    Unit& unit = news.kind == AdKind::Rewarded ? rewarded : interstitial;
    switch (news.what) {
        case AdNews::Loaded:
            return OnLoaded(unit, news.revenue);
        case AdNews::LoadFailed:
            return OnLoadFailed(unit);
        case AdNews::Displayed:
            LogAdEvent(unit.type, AD_Event_Type::Impression);
            return MaxTrackingManager::Instance().TrackAdView();
        case AdNews::Clicked:
            LogAdEvent(unit.type, AD_Event_Type::Click);
            return MaxTrackingManager::Instance().TrackAdClicked();
        case AdNews::Reward:
            // Only noted; the reward is told when the ad is hidden.
            needReward = true;
            return;
        case AdNews::DisplayFailed:
            TellAdNotShown(pluginDefine, unit.type);
            return Load(unit);
        case AdNews::Hidden:
            // The reward is taken and cleared in one step, and the order of the test matters: an
            // interstitial that closes doesn't touch needReward.
            TellAdClosed(pluginDefine, unit.type, &unit == &rewarded && std::exchange(needReward, false));
            return Load(unit);
        case AdNews::Revenue:
            return;
    }
}

}  // namespace ads
