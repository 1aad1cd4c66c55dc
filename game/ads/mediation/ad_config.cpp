/*
 * Fills the three weight tables and the floors, and writes the tables back. For each table Reload
 * prefers what the preferences hold and turns to the plugin configuration when nothing readable is
 * there. Both a reload and an accepted update end in SyncAdConfig, which stores all three tables
 * together.
 */
#include "game/ads/mediation/ad_config.h"

#include "engine/base/json.h"
#include "engine/base/numbers.h"
#include "game/analytics/plugins/plugins_info_manager.h"
#include "game/core/debug_util.h"
#include "game/core/utils/utils.h"

namespace ads {

// Replaces the table whole or not at all: {a: 3, b: 0} leaves {a: 3}, whatever was there before,
// while {b: 0} changes nothing and gives false.
static bool TakePositiveWeights(AdConfig::Weights& table, const AdConfig::Weights& given) {
    AdConfig::Weights kept;
    for (const auto& [name, weight] : given)
        if (weight > 0) kept[name] = weight;
    if (!kept.empty()) table = kept;
    return !kept.empty();
}

void AdConfig::ReloadConfigs() {
    using C = Constants;
    const List<Text> networks = {C::Admob,    C::Chartboost, C::IronSource, C::EngineAds,
                                 C::AdColony, C::Audience,   C::AppLovin};
    Reload(adWeight, AD_GLOBAL_KEY, networks, &AdsPluginInfoBase::adsWeight);
    Reload(interstitialWeight, AD_INTERSIT_GLOBAL, networks, &AdsPluginInfoBase::interstitialWeight);
    Reload(offerwallWeight, AD_OFFERWALL_GLOBAL, {C::Tapjoy, C::IronSource}, &AdsPluginInfoBase::adsWeight);
    SyncAdConfig();
}

void AdConfig::Reload(Weights& table, TextView key, const List<Text>& networks, int AdsPluginInfoBase::* weight) {
    if (Text stored = Utils::ReadFromLocal(key); !stored.IsEmpty()) {
        Weights read;
        // Readable weights end the reload here, even if none is above 0; the table then stays as
        // it was.
        if (ReadJson(stored, read)) return void(TakePositiveWeights(table, read));
        DebugUtil::LogError("The weights under {0} are no object of numbers", key);
    }
    table.clear();
    const PluginsInfoManager& plugins = PluginsInfoManager::Instance();
    for (const Text& name : networks) {
        const auto* config = plugins.UsePlugin(name) ? plugins.GetPluginConfig<AdsPluginInfoBase>(name) : nullptr;
        if (!config || config->*weight <= 0) continue;
        table[name] = config->*weight;
        if (&table != &offerwallWeight) ProcessEcpmInfo(*config);
    }
}

void AdConfig::ProcessEcpmInfo(const AdsPluginInfoBase& config) {
    for (const auto& [unit, floor] : config.AndroidInterstitialPlacementsWithEcpmFloor) {
        // A floor that is no number is logged and skipped; the other units still get theirs.
        if (std::optional<float> value = ParseFloat(floor))
            adUnitPlacementEcpmDic[unit] = *value;
        else
            DebugUtil::LogError("placement {0} ecpm value format error. value is {1}. error is {2}", unit, floor,
                                "not a number");
    }
}

void AdConfig::Update(Weights& table, const Weights& newConfig) {
    if (TakePositiveWeights(table, newConfig)) SyncAdConfig();
}

void AdConfig::SyncAdConfig() const {
    // An empty table is stored as `{}` and not as empty text, which Reload would take for nothing
    // stored.
    auto store = [](TextView key, Weights table) { Utils::SaveToLocal(key, table.empty() ? "{}" : WriteJson(table)); };
    store(AD_GLOBAL_KEY, adWeight);
    store(AD_INTERSIT_GLOBAL, interstitialWeight);
    store(AD_OFFERWALL_GLOBAL, offerwallWeight);
}

}  // namespace ads
