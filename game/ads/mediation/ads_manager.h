// The one place through which ads are played. Providers tell it what they have loaded and what became of a show; it
// keeps the ready units and answers its callers. Whether an ad may show is AdLogicManager's to say.
//
// Every play is answered exactly once, in a later frame: also when there is no ad, or another is still showing.
#pragma once

#include <memory>

#include "engine/base/map.h"
#include "game/analytics/plugins/ads_provider.h"
#include "game/core/singletons.h"

namespace ads {

struct AdDispatcher {
    // The highest floor first, then the highest weight.
    static void SortAdUnits(List<AdsUnitDefine>& units);
    static std::optional<AdsUnitDefine> PickAdsUnitDefine(List<AdsUnitDefine>& units, bool removeOriginAdsUnit);
};

class AdsManager : public Singleton<AdsManager> {
public:
    using Answer = Function<void(bool)>;

    AdsManager();
    void Initialize(bool isLowPowerDevice);
    // It hears no provider any more.
    void Clear();

    bool IsRewardReady() const { return IsReady(reward); }
    bool IsInterstitialReady() const { return IsReady(interstitial); }
    int RewardBufferCount() const { return reward.ready.size(); }
    int InterstitialBufferCount() const { return interstitial.ready.size(); }
    // "network | floor | weight", a line for each ready unit.
    Text RewardVideoStatus() const { return Listing(reward); }
    Text InterstitialStatus() const { return Listing(interstitial); }

    // Answers whether the reward was earned.
    void PlayReward(Answer callback, const Text& placement);
    // Answers whether it was shown, once it is closed.
    void PlayInterstitial(Answer callback, const Text& placement);

    bool IsOfferwallReady(TextView name) const;
    bool ShowOfferwall(const Text& name, int waitRequestMillisecond, Answer preCallback, Answer postCallback);

    // For the current provider; nothing without one.
    void HandleLoad(AD_Type type);
    void ShowBanner();
    void HideBanner();
    void ShowMrec();
    void HideMrec();
    void UpdateBannerPosition(float x, float y);
    void UpdateMRECPosition(float x, float y);
    void SetBannerWidth(float width);
    void SetMuted(bool muted);
    bool IsMuted() const;

    // For all providers.
    void SpendCurrency();
    void SetTestDeviceAdvertisingIdentifiers(const Text& adid);

private:
    // Rewarded videos, or interstitials.
    struct FullScreenAds {
        AD_Type type;
        List<AdsUnitDefine> ready{};  // one for each load, the best first
        std::optional<Answer> caller{};
    };

    IAdsProvider* Provider(TextView name) const;
    IAdsProvider* Current() const { return Provider(currentAdsPluginName); }
    bool IsReady(const FullScreenAds& ads) const;
    static Text Listing(const FullScreenAds& ads);
    void Play(FullScreenAds& ads, Answer callback, const Text& placement);
    void AnswerCaller(FullScreenAds& ads, bool result);
    void Deliver(float deltaTime);

    void Listen();
    void OnLoaded(const AdsUnitDefine& unit, const SDKError* error);
    void OnPlayFinished(const AdsUnitDefine& unit, const SDKError* error);
    void OnWatched(const AdsUnitDefine& unit);

    FullScreenAds reward{AD_Type::RewardVideo}, interstitial{AD_Type::Interstitial};
    Map<Text, std::unique_ptr<IAdsProvider>> pluginsMap;
    Text currentAdsPluginName = "";
    List<Function<void()>> callbackActionQueue;
};

}  // namespace ads
