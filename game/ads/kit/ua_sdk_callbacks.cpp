/*
 * Turns an event's name and its text properties into a typed callback. ForwardEvent finds the
 * event through EventNamed, packs the properties into a UaAdInfo and queues the call for the main
 * thread, so the sender doesn't run the listeners itself.
 */
#include "game/ads/kit/ua_sdk_callbacks.h"

#include "engine/base/numbers.h"
#include "game/ads/kit/ua_sdk_utility.h"
#include "game/core/debug_util.h"

namespace ads {

// Names are compared whole, and an unknown one gives null. The table holds only addresses of this
// object's members, so the returned pointer stays good after the table is gone. A new event needs
// a row here before it can be forwarded.
const UaSdkCallbacks::AdEvent* UaSdkCallbacks::EventNamed(TextView name) const {
    const std::pair<TextView, const AdEvent*> events[] = {
        {"OnRewardedAdLoadedEvent", &Rewarded.OnAdLoadedEvent},
        {"OnRewardedAdLoadFailedEvent", &Rewarded.OnAdLoadFailedEvent},
        {"OnRewardedAdDisplayedEvent", &Rewarded.OnAdDisplayedEvent},
        {"OnRewardedAdFailedToDisplayEvent", &Rewarded.OnAdDisplayFailedEvent},
        {"OnRewardedAdClickedEvent", &Rewarded.OnAdClickedEvent},
        {"OnRewardedAdRevenuePaidEvent", &Rewarded.OnAdRevenuePaidEvent},
        {"OnRewardedAdReceivedRewardEvent", &Rewarded.OnAdReceivedRewardEvent},
        {"OnRewardedAdHiddenEvent", &Rewarded.OnAdHiddenEvent},
        {"OnInterstitialLoadedEvent", &Interstitial.OnAdLoadedEvent},
        {"OnInterstitialLoadFailedEvent", &Interstitial.OnAdLoadFailedEvent},
        {"OnInterstitialDisplayedEvent", &Interstitial.OnAdDisplayedEvent},
        {"OnInterstitialAdFailedToDisplayEvent", &Interstitial.OnAdDisplayFailedEvent},
        {"OnInterstitialClickedEvent", &Interstitial.OnAdClickedEvent},
        {"OnInterstitialAdRevenuePaidEvent", &Interstitial.OnAdRevenuePaidEvent},
        {"OnInterstitialHiddenEvent", &Interstitial.OnAdHiddenEvent},
        {"OnBannerAdLoadedEvent", &Banner.OnAdLoadedEvent},
        {"OnBannerAdLoadFailedEvent", &Banner.OnAdLoadFailedEvent},
        {"OnBannerAdClickedEvent", &Banner.OnAdClickedEvent},
        {"OnBannerAdRevenuePaidEvent", &Banner.OnAdRevenuePaidEvent}};
    for (auto [known, event] : events)
        if (known == name) return event;
    return nullptr;
}

void UaSdkCallbacks::ForwardEvent(const Text& eventName, const Map<Text, Text>& properties) {
    if (eventName == "OnInitialCallbackEvent") return DebugUtil::Log("Initial background callback.");
    // Handled before the lookup, because it concerns no ad and takes no arguments.
    if (eventName == "OnSdkInitializedEvent")
        return UaSdkUtility::EnqueueMainThreadTask([] { Instance().OnSdkInitializedEvent(); });

    const AdEvent* event = Instance().EventNamed(eventName);
    if (!event) return DebugUtil::LogWarning("Unknown UA Ads event fired: {0}", eventName);
    // A property that is absent becomes an empty text, and a revenue that can't be read as a
    // number becomes 0, so a sparse map still raises its event.
    UaAdInfo info{properties.Get("AdUnitIdentifier", ""), properties.Get("AdFormat", ""),
                  properties.Get("NetworkName", ""), properties.Get("Placement", ""),
                  ParseDouble(properties.Get("Revenue", "")).value_or(0)};
    DebugUtil::Log("Invoking event: {0}. Params: {1}", eventName, info.AdUnitIdentifier);
    // The info is copied, since the caller's map may be gone when the task runs. The event is held
    // by pointer, so the listeners called are those registered at that later moment.
    UaSdkUtility::EnqueueMainThreadTask([event, info] { (*event)(info.AdUnitIdentifier, info); });
}

}  // namespace ads
