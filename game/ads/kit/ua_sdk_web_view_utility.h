// Plays an ad on the kit's own page (content/ua). Once that has loaded it gets the call `playVideo`, and then reports
// "OnUASdkAdsShown", "OnUASdkAdsClicked", "OnUASdkAdsRewarded" and "OnUASdkAdsClosed". No other page is loaded or
// heard.
//
// Every show ends in one hidden event, also when the page fails or falls silent.
#pragma once

#include "engine/base/threads.h"
#include "game/ads/kit/ua_sdk.h"

namespace ads {

class UaSdkWebViewUtility : public Singleton<UaSdkWebViewUtility> {
public:
    void ShowWebView(const UaAdvertisement& ad, const Text& placement, const Text& playStatement);
    void HideWebView();

private:
    struct Showing {
        UaAdvertisement ad;
        Text placement;
        Text playStatement;  // until it has run
    };

    void OnPageLoaded();
    void OnEvent(const Text& page, const Text& name);
    static bool MayLoad(const Text& address);
    void HideAfter(int milliseconds);

    std::optional<Showing> showing;
    OneShot limit;
};

}  // namespace ads
