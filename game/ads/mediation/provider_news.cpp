/*
 * Turns what a provider reports about an ad into an AdsUnitDefine with the provider's names and
 * hands it to the hub's dispatcher. Loads go through ProcessAdsLoaded, where a null error means
 * success; ends of a show go through TellEndOfShow. The dispatcher is used unchecked, so it has to
 * be set before the first call.
 */
#include "game/ads/mediation/provider_news.h"

#include "game/analytics/plugins/sdk.h"

namespace ads {

static AdsUnitDefine UnitOfProvider(const PluginDefine& provider, AD_Type type) {
    return {.pluginParam = provider.pluginParam, .pluginName = provider.pluginName, .type = type};
}

// For a rewarded video ProcessAdsWatched follows ProcessAdsPlayFinished even when there is an
// error, so the call alone doesn't mean that a reward was earned.
static void TellEndOfShow(const AdsUnitDefine& unit, const SDKError* error) {
    const AdsEventDispatcher& dispatcher = *SDK::GetInstance().adsDispather;
    dispatcher.ProcessAdsPlayFinished(unit, error);
    if (unit.type == AD_Type::RewardVideo) dispatcher.ProcessAdsWatched(unit);
}

void LogAdEvent(AD_Type type, AD_Event_Type event) {
    if (IUserLogin* login = SDK::GetInstance().loginService) login->LogAdEvent(type, event);
}

void TellAdLoaded(const PluginDefine& provider, AD_Type type) {
    SDK::GetInstance().adsDispather->ProcessAdsLoaded(UnitOfProvider(provider, type), nullptr);
}

void TellAdLoadFailed(const PluginDefine& provider, AD_Type type, const Text& message) {
    SDKError error{Constants::kErrorUnknown, 0, message};
    // The error is a local, so the pointer to it holds only until this function returns.
    SDK::GetInstance().adsDispather->ProcessAdsLoaded(UnitOfProvider(provider, type), &error);
}

void TellAdClosed(const PluginDefine& provider, AD_Type type, bool isRewardEarned) {
    AdsUnitDefine unit = UnitOfProvider(provider, type);
    // Set before telling, because the dispatcher's listeners get the unit as it is at that moment.
    unit.needReward = isRewardEarned;
    TellEndOfShow(unit, nullptr);
}

void TellAdNotShown(const PluginDefine& provider, AD_Type type) {
    SDKError error{Constants::kErrorUnknown, 0, "the ad was not displayed"};
    TellEndOfShow(UnitOfProvider(provider, type), &error);
}

}  // namespace ads
