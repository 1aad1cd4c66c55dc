// The weights of the ad networks and the eCPM floors of their units. The weights are kept in the preferences, begin as
// the plugin configuration has them, and may be replaced from afar. With a single network nothing is chosen by them.
#pragma once

#include "engine/base/map.h"
#include "game/core/singletons.h"

namespace analytics {
struct AdsPluginInfoBase;
}

namespace ads {

class AdConfig : public Singleton<AdConfig> {
public:
    using Weights = Map<Text, int>;  // by the network's name
    static constexpr const char *AD_GLOBAL_KEY = "ad/global", *AD_INTERSIT_GLOBAL = "ad/globalinterstitial",
                                *AD_OFFERWALL_GLOBAL = "ad/globalofferwall";

    AdConfig() { ReloadConfigs(); }
    void ReloadConfigs();
    void SyncAdConfig() const;

    const Weights& GetAdWeight() const { return adWeight; }
    const Weights& GetInterstitialWeight() const { return interstitialWeight; }
    const Weights& GetOfferwallWeight() const { return offerwallWeight; }
    // 0 for what is not known.
    int GetAdWeightByPluginName(TextView name) const { return adWeight.Get(name); }
    int GetInterstitialWeightByPluginName(TextView name) const { return interstitialWeight.Get(name); }
    float GetEcpmFloorByAdPlacementID(TextView id) const { return adUnitPlacementEcpmDic.Get(id); }

    // Only weights above 0 count; without any, nothing changes.
    void UpdateAdConfig(const Weights& newConfig) { Update(adWeight, newConfig); }
    void UpdateInterstitialConfig(const Weights& newConfig) { Update(interstitialWeight, newConfig); }
    void UpdateOfferwallConfig(const Weights& newConfig) { Update(offerwallWeight, newConfig); }

    void ProcessEcpmInfo(const AdsPluginInfoBase& config);

private:
    void Reload(Weights& table, TextView key, const List<Text>& networks, int AdsPluginInfoBase::* weight);
    void Update(Weights& table, const Weights& newConfig);

    Weights adWeight, interstitialWeight, offerwallWeight;
    Map<Text, float> adUnitPlacementEcpmDic;
};

}  // namespace ads
