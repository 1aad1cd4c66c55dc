// The provider over our own kit. It keeps a video loading, and an interstitial once it has been asked for one. The
// AdsManager does not install it.
#pragma once

#include "game/ads/kit/ua_sdk.h"
#include "game/ads/kit/ua_sdk_callbacks.h"
#include "game/analytics/plugins/ads_provider.h"

namespace ads {

// An initialization comes first: the events that drive reloading and results are not heard before
// Initialize has registered the handlers.
class UaPlugin : public IAdsProvider {
public:
    void Initialize() override;
    bool IsAdsReady(const AdsUnitDefine& unit) override;
    bool PlayAds(const AdsUnitDefine& unit, const Text& placement) override;
    void HandleLoad(AD_Type type) override;
    // The mute state lives in the shared UaSdk and not here, so IsMuted also sees changes made
    // elsewhere.
    void SetMuted(bool muted) override { UaSdk::Instance().muted = muted; }
    bool IsMuted() const override { return UaSdk::Instance().muted; }

    // The two units last as long as the plugin, so nothing is disposed of singly and nothing is
    // listed for preloading.
    void DisposePlugin(const Text&) override {}
    bool DisposeAd(const AdsUnitDefine&) override { return false; }
    List<AdsUnitDefine> PreloadAds() override { return {}; }

private:
    // One ad format, with its kind for the kit and its type for the game, and the state of its
    // retries.
    struct Unit {
        UaAdvertisementType kind;
        AD_Type type;
        const char *id, *loadFailure;
        // Failed loads since the last success; it sets the length of the next wait.
        int retryCount = 0;
        // None means that no reload is waiting, which differs from 0, where the countdown is still
        // running.
        std::optional<int> ticksToReload{};
    };

    // Null for formats other than video and interstitial.
    Unit* UnitOf(AD_Type type);
    void Listen(UaSdkCallbacks::AdEvents& events, Unit* unit);
    void OnLoadFailed(Unit& unit, const Text& unitId);
    void OnHidden(Unit& unit, const Text& unitId);
    void Tick();
    static void Load(const Unit& unit);

    Unit interstitial{UaAdvertisementType::Interstitial, AD_Type::Interstitial, "test-interstitial-unit-id",
                      "ua interstitial load fail"};
    Unit rewarded{UaAdvertisementType::RewardVideo, AD_Type::RewardVideo, "test-rewarded-video-unit-id",
                  "ua rewarded load fail"};
    // Set by the reward event, used up by OnHidden, and cleared when PlayAds begins.
    bool receiveReward = false;
};

}  // namespace ads
