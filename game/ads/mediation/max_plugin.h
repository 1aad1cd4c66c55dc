// The provider over the mediation service (engine/outside/ads.h). It keeps a video loaded or loading from the start on,
// and an interstitial once it has been asked for one. If the build has a bidding network, that bids for the first ad of
// each format.
#pragma once

#include "engine/outside/ads.h"
#include "game/analytics/plugins/ads_provider.h"
#include "game/rooms.h"

namespace ads {

class MaxPlugin : public IAdsProvider {
public:
    static constexpr const char *RewardedVideoRevenueKey = "ADS_REWARDED_VIDEO_REVENUE",
                                *InterstitialRevenueKey = "ADS_INTERSTITIAL_REVENUE";

    // Raises an error if the configuration lacks the unit of the videos or of the interstitials.
    void Initialize() override;
    bool IsAdsReady(const AdsUnitDefine& unit) override;
    bool PlayAds(const AdsUnitDefine& unit, const Text& placement) override;
    void HandleLoad(AD_Type type) override;
    List<AdsUnitDefine> PreloadAds() override { return {}; }

    void SetMuted(bool muted) override { Outside<AdNetwork>().SetMuted(muted); }
    bool IsMuted() const override { return Outside<AdNetwork>().IsMuted(); }
    void SetTestDeviceAdvertisingIdentifiers(const Text& adid) override;

    void ShowBanner() override { ShowOverlay(banner, true); }
    void HideBanner() override { ShowOverlay(banner, false); }
    void ShowMRec() override { ShowOverlay(mrec, true); }
    void HideMRec() override { ShowOverlay(mrec, false); }
    void UpdateBannerPosition(float x, float y) override { Outside<AdNetwork>().MoveOverlay(banner.id, {x, y}); }
    void UpdateMRECPosition(float x, float y) override { Outside<AdNetwork>().MoveOverlay(mrec.id, {x, y}); }
    void SetBannerWidth(float width) override { Outside<AdNetwork>().SetOverlayWidth(banner.id, width); }

    // What the last loaded ad is expected to earn, in US dollars.
    double GetRewardedVideoRevenue() const { return rewarded.revenue; }
    double GetInterstitialRevenue() const { return interstitial.revenue; }

    // The service can't do these: each raises an error.
    void DisposePlugin(const Text&) override;
    bool DisposeAd(const AdsUnitDefine&) override;
    double GetLoadedAdRevenue(AD_Type) override;

private:
    struct Unit {
        AdKind kind;
        AD_Type type;
        Text id{};
        Text bidSlot{};  // until its first load
        int failedLoads = 0;
        double revenue = 0;
    };

    Unit* UnitOf(AD_Type type);
    Task<> StartService(Text key);
    void GiveUserId(float deltaTime);

    void Load(Unit& unit, int afterMs = 1);
    Task<> BidAndLoad(Unit* unit);
    void LoadOverlay(Unit& unit);
    static void ShowOverlay(const Unit& unit, bool isShown);

    void Hear(const AdNews& news);
    void OnLoaded(Unit& unit, double revenue);
    void OnLoadFailed(Unit& unit);

    Unit rewarded{AdKind::Rewarded, AD_Type::RewardVideo}, interstitial{AdKind::Interstitial, AD_Type::Interstitial};
    Unit banner{AdKind::Banner, AD_Type::Banner}, mrec{AdKind::Box, AD_Type::Mrec};
    bool isStarted = false, wantsInterstitials = false;
    bool needReward = false, userIdSet = false;
};

}  // namespace ads
