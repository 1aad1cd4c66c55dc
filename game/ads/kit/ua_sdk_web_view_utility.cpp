/*
 * Runs one ad show at a time in the web view and turns what its page reports into the ad's events.
 * ShowWebView fills `showing` and opens the page; the page's load and its reports count only while
 * `showing` is set. Closing, failing and running out of time all lead to HideWebView, the one
 * place where a show ends.
 */
#include "game/ads/kit/ua_sdk_web_view_utility.h"

#include "engine/base/strings.h"
#include "engine/outside/device.h"
#include "engine/outside/web_view.h"
#include "game/ads/kit/ua_sdk_utility.h"
#include "game/core/debug_util.h"

namespace ads {

constexpr int LongestPageStartMs = 15'000, LongestKitAdMs = 180'000;
constexpr TextView StoreWebPage = "https://play.google.com/store/apps/details", StoreAppPage = "market://details";

void UaSdkWebViewUtility::ShowWebView(const UaAdvertisement& ad, const Text& placement, const Text& playStatement) {
    // A show still running gets its Hidden event before its data is replaced.
    HideWebView();
    showing = Showing{ad, placement, playStatement};
    HideAfter(LongestPageStartMs);
    Outside<WebView>().Open(UaSdk::PlayerPage,
                            {.loaded = [this] { OnPageLoaded(); },
                             .failed = [this] { HideWebView(); },
                             .closed = [this] { HideWebView(); },
                             .message = [this](const Text& page, const Text& name) { OnEvent(page, name); },
                             .mayLoad = &MayLoad});
}

void UaSdkWebViewUtility::HideWebView() {
    if (!showing) return;
    limit.Stop();
    showing->ad.Forward("Hidden", showing->placement);
    // Emptied before Close: if closing calls back into HideWebView, the check at its top ends that
    // call, and Hidden isn't sent twice.
    showing.reset();
    Outside<WebView>().Close();
}

void UaSdkWebViewUtility::HideAfter(int milliseconds) {
    limit.Stop();
    limit = OneShot(milliseconds, [this] { HideWebView(); });
}

void UaSdkWebViewUtility::OnPageLoaded() {
    // The exchange leaves the statement empty, so a page that reports its load twice starts the
    // video once.
    if (showing && !showing->playStatement.IsEmpty()) Outside<WebView>().Run(std::exchange(showing->playStatement, {}));
}

void UaSdkWebViewUtility::OnEvent(const Text& page, const Text& name) {
    if (!showing || page != UaSdk::PlayerPage) return;
    DebugUtil::Log("[UASdk] WebView event received: {0}", name);
    const UaAdvertisement& ad = showing->ad;
    if (name == "OnUASdkAdsShown") {
        // From here the page has 180 seconds, in place of what was left of the 15 for starting.
        HideAfter(LongestKitAdMs);
        ad.Forward("Displayed", showing->placement);
    } else if (name == "OnUASdkAdsClicked") {
        ad.Forward("Clicked", showing->placement);
    } else if (name == "OnUASdkAdsRewarded" && ad.Type == UaAdvertisementType::RewardVideo) {
        ad.Forward("ReceivedReward", showing->placement);
    } else if (name == "OnUASdkAdsClosed") {
        HideWebView();
    }
}

// Any other link goes to the system: a page of the store to the store's app, if that takes it.
bool UaSdkWebViewUtility::MayLoad(const Text& address) {
    if (address == UaSdk::PlayerPage) return true;
    UaSdkUtility::EnqueueMainThreadTask([address] {
        HostDevice& device = Outside<HostDevice>();
        // Only what follows the web prefix is kept, so `?id=a.b` is put behind the app's address.
        // When OpenAddress returns false, the web address is opened instead.
        bool isInStore = StartsWith(address, StoreWebPage) &&
                         device.OpenAddress(Text(StoreAppPage) + address.View().substr(StoreWebPage.size()));
        if (!isInStore) device.OpenAddress(address);
    });
    return false;
}

}  // namespace ads
