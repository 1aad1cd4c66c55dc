// The plugin of an ad network, and how it tells the game what became of its ads.
#pragma once

#include "engine/scene/callbacks.h"
#include "game/analytics/plugins/service_provider.h"

namespace analytics {

enum class AD_PlayingProgress { Idle, Playing, Rewarded };

class IAdsProvider : public IServiceProvider {
public:
    int rewardWeight = 0, interstitialWeight = 0, maxRetryTimes = 0;
    float retryCacheWaitSeconds = 0, startPlayAdsTime = 0;
    AD_PlayingProgress videoPlayProgress = AD_PlayingProgress::Idle;

    Text ToString() const;

    virtual void Initialize() = 0;
    // True when the ad has begun to show.
    virtual bool PlayAds(const AdsUnitDefine& unit, const Text& placement) = 0;
    virtual bool DisposeAd(const AdsUnitDefine& unit) = 0;
    virtual bool IsAdsReady(const AdsUnitDefine& unit) = 0;
    // Starts loading, and may tell which units.
    virtual List<AdsUnitDefine> PreloadAds() = 0;

    // What not every network has.
    virtual void SpendCurrency() {}
    virtual void SetMuted(bool /*muted*/) {}
    virtual bool IsMuted() const { return false; }
    virtual void ShowBanner() {}
    virtual void HideBanner() {}
    virtual void ShowMRec() {}
    virtual void HideMRec() {}
    virtual void UpdateBannerPosition(float /*x*/, float /*y*/) {}
    virtual void UpdateMRECPosition(float /*x*/, float /*y*/) {}
    virtual void SetBannerWidth(float /*width*/) {}
    virtual void SetTestDeviceAdvertisingIdentifiers(const Text& /*adid*/) {}
    virtual void HandleLoad(AD_Type) {}
    virtual double GetLoadedAdRevenue(AD_Type) { return 0; }
};

// Asks its members in the order in which they were added.
class GroupAdsProvider : public GroupServiceProvider {
public:
    // Until one plays.
    bool PlayAds(const AdsUnitDefine& param);
    bool IsAdsReady(const AdsUnitDefine& adsUnit);
    void PreloadAds(const PreloadAdsParam& preParams);
};

// Providers raise, the ad manager listens. An error is null on success.
class AdsEventDispatcher {
public:
    Callbacks<const AdsUnitDefine&, const SDKError*> onAdsLoadFinish;
    Callbacks<const AdsUnitDefine&, bool> onAdsAvailabilityChanged;
    Callbacks<const AdsUnitDefine&> onAdsImpression;
    Callbacks<const AdsUnitDefine&> onAdsWatched;
    Callbacks<const AdsUnitDefine&, const SDKError*> onAdsPlayFinish;
    Callbacks<const AdsUnitDefine&> onAdsClick;

    void ProcessAdsLoaded(const AdsUnitDefine& unit, const SDKError* error) const { onAdsLoadFinish(unit, error); }
    void ProcessAdsAvailabilityChanged(const AdsUnitDefine& unit, bool newState) const {
        onAdsAvailabilityChanged(unit, newState);
    }
    void ProcessAdsImpression(const AdsUnitDefine& unit) const { onAdsImpression(unit); }
    void ProcessAdsWatched(const AdsUnitDefine& unit) const { onAdsWatched(unit); }
    void ProcessAdsPlayFinished(const AdsUnitDefine& unit, const SDKError* error) const {
        onAdsPlayFinish(unit, error);
    }
    void ProcessAdsClick(const AdsUnitDefine& unit) const { onAdsClick(unit); }
};

}  // namespace analytics
