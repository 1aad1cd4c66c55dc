/*
 * Keeps one stock of video ads for each type and plays them on a web page. Load asks the server,
 * OnAnswer puts the offered ads into the stock and into a download queue shared by both types, and
 * Show takes a downloaded ad out and hands it to the web view. InitializeSdk must run first, as it
 * sets up the page and the tick that serves the queue. A new request goes out only when a stock is
 * empty and none is pending.
 */
#include "game/ads/kit/ua_sdk.h"

#include "engine/base/ciphers.h"
#include "engine/base/escape.h"
#include "engine/base/strings.h"
#include "engine/draw/display.h"
#include "engine/outside/device.h"
#include "game/ads/kit/ua_sdk_callbacks.h"
#include "game/ads/kit/ua_sdk_utility.h"
#include "game/ads/kit/ua_sdk_web_view_utility.h"
#include "game/analytics/plugins/adjust_plugin.h"
#include "game/analytics/plugins/sdk.h"
#include "game/net/api_manager.h"
#include "game/net/messages/ua_platform_api.h"
#include "game/save/storage_common.h"
#include "game/save/storage_manager.h"

namespace ads {

// Handed to the page's playVideo as its second argument.
constexpr int KitVideoSeconds = 30, KitInterstitialSeconds = 5;
constexpr const char* AndroidAppStore = "2";

// The name is put together from the type and the step: "LoadFailed" gives
// "OnRewardedAdLoadFailedEvent" for a rewarded ad and "OnInterstitialLoadFailedEvent" for the
// other. The result must be in the table of UaSdkCallbacks, or the event ends as a warning in the
// log.
void UaAdvertisement::Forward(TextView step, const Text& placement) const {
    bool isRewarded = Type == UaAdvertisementType::RewardVideo;
    UaSdkCallbacks::ForwardEvent(Format("On{0}{1}Event", isRewarded ? "RewardedAd" : "Interstitial", step),
                                 {{"AdUnitIdentifier", AdUnitIdentifier},
                                  {"NetworkName", "UA"},
                                  {"Revenue", "0.0"},
                                  {"Placement", placement},
                                  {"AdType", isRewarded ? "RewardedVideo" : "Interstitial"}});
}

void UaSdk::InitializeSdk() {
    FetchAdjustParameters();
    SetupTemplates();
    UaSdkUtility::AddLooseUpdateListener([this] { OnTickUpdate(); }, 1);
    UaSdkCallbacks::ForwardEvent("OnSdkInitializedEvent");
    isInitialized = true;
}

void UaSdk::FetchAdjustParameters() {
    const auto& attribution = SDK::GetInstance().adjustPlugin;
    // Without the plugin both ids keep their values, which are empty at first. Load comes back
    // here as long as adid is empty.
    if (!attribution) return;
    adid = attribution->GetTrackeeID();
    gpsAdid = attribution->GetGoogleAdid();
}

Text UaSdk::GetCountryCode() {
    const Text& region = Outside<HostDevice>().Facts().region;
    return region.IsEmpty() ? "US" : region;
}

// --- asking for ads --------------------------------------------------------------------------------------------------

void UaSdk::Load(UaAdvertisementType type, const Text& unitId) {
    Stock& stock = StockOf(type);
    // Ads that are still downloading count too. With three ads in stock nothing is requested until
    // all three have left it.
    if (!stock.ads.empty() || stock.isRequesting) return;
    DebugUtil::Log("[UaSdk] Request more {0} ads for {1}", stock.word, unitId);
    if (adid.IsEmpty()) FetchAdjustParameters();
    // The id may arrive after the start, so it was fetched once more just above. If it is still
    // missing nothing is sent, and isRequesting stays false so that a later Load can try again.
    if (adid.IsEmpty()) {
        DebugUtil::Log("[UaSdk] Adjust adid is null, retry later.");
        return UaAdvertisement{type, ""}.Forward("LoadFailed");
    }

    CGetAdvertisement request;
    request.appStore = AndroidAppStore;
    request.deliveryRange = type == UaAdvertisementType::RewardVideo ? "1" : "2";
    FillExtraRequestParams(request);
    // Set before Send: if an answer came at once, setting it afterwards would leave it true and
    // block every later request of this type.
    stock.isRequesting = true;
    // The failure callback may hold the stock by reference, because it is an element of this
    // singleton's own array.
    APIManager::Instance().Send<CGetAdvertisement, SGetAdvertisement>(
        request, [=, this](const SGetAdvertisement& answer) { OnAnswer(type, unitId, answer); },
        [=, &stock](ErrorCode code, const Text& text, const auto&) {
            DebugUtil::LogError("[UaSdk] Request for {0} ads failed: {1} - {2}", stock.word, NameOf(code), text);
            // Cleared before the event is raised, so a listener that reacts with another Load
            // isn't turned away.
            stock.isRequesting = false;
            UaAdvertisement{type, unitId}.Forward("LoadFailed");
        });
}

void UaSdk::FillExtraRequestParams(CGetAdvertisement& request) const {
    const DeviceFacts& device = Outside<HostDevice>().Facts();
    request.deviceId = device.uniqueId;
    request.deviceModel = request.deviceName = EscapeForm(device.model);
    request.deviceType = EscapeForm(device.type);
    request.adId = adid;
    request.gaId = gpsAdid;
    request.viewWidth = int64_t(Display::Current().Size().x);
    request.viewHeight = int64_t(Display::Current().Size().y);
    const StorageCommon& player = GetStorage<StorageCommon>();
    // The id is unsigned in the save and signed in the request. From 2^63 upwards it turns
    // negative but keeps its bits: 2^64 - 1 is sent as -1.
    request.playerId = int64_t(uint64_t(player.PlayerId));
    request.country = EscapeForm(Text(player.Country));
    request.region = EscapeForm(Text(player.Region));
    request.timeZone = EscapeForm(Text(player.TimeZone));
}

void UaSdk::OnAnswer(UaAdvertisementType type, const Text& unitId, const SGetAdvertisement& answer) {
    Stock& stock = StockOf(type);
    stock.isRequesting = false;
    for (const auto& offered : answer.advertisement) {
        if (offered.adUrl.IsEmpty()) {
            DebugUtil::LogWarning("[UaSdk] Empty advertisement URL for {0}", offered.adId);
            continue;
        }
        // One object is shared by the stock and the download queue, so Loaded, once set through
        // the queue, is seen by IsReady and Show.
        Ad ad(new UaAdvertisement{type, unitId, offered.adUrl, offered.adjustViewUrl, offered.adjustClickUrl});
        stock.ads.push_back(ad);
        downloadTasks.push_back(ad);
    }
    DebugUtil::Log("[UaSdk] {0} more {1} ads requested", stock.ads.size(), stock.word);
    // An ad without an address was skipped above, so a full answer can still leave the stock
    // empty. Then the server is asked again after 600 seconds, and Load repeats its own checks at
    // that time.
    if (!stock.ads.empty()) return;
    DebugUtil::Log("[UaSdk] No {0} ads valid, retry in {1} seconds.", stock.word, RetryDelayWhenNoAds);
    UaSdkUtility::DelayCall([=, this] { Load(type, unitId); }, RetryDelayWhenNoAds);
}

// --- showing them ----------------------------------------------------------------------------------------------------

bool UaSdk::IsReady(UaAdvertisementType type) const {
    // An ad in the stock isn't enough: its video must have been downloaded.
    return std::ranges::any_of(stocks[int(type)].ads, [](const Ad& ad) { return ad->Loaded; });
}

void UaSdk::Show(UaAdvertisementType type, const Text& unitId, const Text& placement) {
    bool isRewarded = type == UaAdvertisementType::RewardVideo;
    Ad newest;
    // The loop runs to the end on purpose, since new ads are appended. With A and B loaded and C
    // still downloading, it picks B.
    for (const Ad& ad : StockOf(type).ads)
        if (ad->Loaded) newest = ad;
    if (!newest) {
        DebugUtil::LogError("[UaSdk] {0} video ads is not ready yet.", isRewarded ? "Rewarded" : "Interstitial");
        return Load(type, unitId);
    }
    // Taken out before it plays, so no ad is shown twice and an emptied stock can be filled again.
    // The local pointer keeps the ad alive for the call below.
    StockOf(type).ads.Remove(newest);
    // In Base64 no link of the server's can end its quotes.
    Text play = Format("playVideo('videos/{0}', {1}, {2}, '{3}', '{4}')", newest->VideoName(),
                       isRewarded ? KitVideoSeconds : KitInterstitialSeconds, muted ? "true" : "false",
                       Base64(AppendAdvertisingParameters(newest->AdjustViewUrl)),
                       Base64(AppendAdvertisingParameters(newest->AdjustClickUrl)));
    UaSdkWebViewUtility::Instance().ShowWebView(*newest, placement, play);
}

// Adds the ids that the link lacks and that are known. With the ids A and G, "view" becomes
// "view?adid=A&gps_adid=G" and "view?x=1" becomes "view?x=1&adid=A&gps_adid=G". It has to happen
// before the Base64 step, as an encoded link can't be extended.
Text UaSdk::AppendAdvertisingParameters(const Text& url) const {
    auto has = [&](TextView part) { return url.View().find(part) != TextView::npos; };
    List<Text> added;
    if (!has("adid=") && !adid.IsEmpty()) added.push_back("adid=" + adid);
    if (!has("gps_adid=") && !gpsAdid.IsEmpty()) added.push_back("gps_adid=" + gpsAdid);
    return added.empty() ? url : url + (has("?") ? "&" : "?") + Join(added, "&");
}

}  // namespace ads
