/*
 * Sends events to the outside analytics service and turns ad revenue into extra events.
 * TrackAdRevenue adds a payment to two sums in the preferences, which outlast a run, and then
 * reports the impression itself. One sum fires and restarts when it reaches a small threshold; the
 * other grows through a local day and fires at each milestone it crosses. FireRevenueEvent sends
 * those events to analytics and, if the plugin exists, to attribution. FirebaseState's flag gates
 * all sending, but not the adding.
 */
#include "game/analytics/plugins/firebase_plugin.h"

#include "engine/base/preferences.h"
#include "engine/base/wall_clock.h"
#include "engine/scene/engine.h"
#include "game/analytics/plugins/adjust_plugin.h"
#include "game/analytics/plugins/sdk.h"
#include "game/analytics/routes.h"
#include "game/config/changeable_config.h"
#include "game/core/firebase_state.h"

namespace analytics {

constexpr const char* TAICHI_AC_30_AD_REVENUE_KEY = "taichi_ac_30_ad_revenue";
constexpr const char* TAICHI_AC_30_AD_REVENUE_EVENT = "Total_Ads_Revenue_001";
// In dollars. From a sum of 0.004, a payment of 0.007 makes 0.011: the event carries 0.011 and the
// sum restarts at 0, with no remainder kept.
constexpr float TAICHI_AC_30_AD_REVENUE_THRESHOLD = 0.01f;

constexpr const char* TAICHI_AC_25_AD_REVENUE_KEY = "taichi_ac_25_ad_revenue_per_day";
constexpr const char* TAICHI_AC_25_DATE_KEY = "taichi_ac_25_ad_revenue_date";
// Paired by index with the configured thresholds, so the order here must match the order there.
constexpr std::array TAICHI_AC_25_AD_REVENUE_EVENTS = {"AdLTV_OneDay_Top10Percent", "AdLTV_OneDay_Top20Percent",
                                                       "AdLTV_OneDay_Top30Percent", "AdLTV_OneDay_Top40Percent",
                                                       "AdLTV_OneDay_Top50Percent"};

static bool IsFirebaseReady() { return FirebaseState::Instance().Initialized; }

void FirebasePlugin::Initialize() {
    // Cleared first, so that events are dropped until the state is set to ready again.
    FirebaseState::Instance().Initialized = false;
    ChangeableConfig::Instance().payerPredicted.Add(this, [this] { TrackEvent("prediction_payer", {}); });
    HubHooks::AddFirebaseInitialiser(Node::Create("CrashlyticsInitializer"));
}

void FirebasePlugin::TrackEvent(const Text& eventId, int64_t, const Text& info) {
    TrackEvent(eventId, {{"param", info}});
}

void FirebasePlugin::TrackEvent(const Text& eventName, const List<AnalyticsParameter>& parameters) {
    if (IsFirebaseReady()) Outside<AnalyticsService>().LogEvent(eventName, parameters);
}

void FirebasePlugin::TrackAdRevenue(double revenue, const Text& network, const Text& adUnit, const Text&,
                                    const Text& adFormat) {
    // A negative revenue stays out of both sums, yet still goes out with the impression below.
    if (revenue >= 0) {
        TrackTaichiAC30AdRevenue(revenue);
        TrackTaichiAC25AdRevenue(revenue);
    }
    TrackEvent("ad_impression", {{"ad_platform", "AppLovin"},
                                 {"ad_source", network},
                                 {"ad_unit_name", adUnit},
                                 {"ad_format", adFormat},
                                 {"value", revenue},
                                 {"currency", "USD"}});
}

// Both sums are kept as floats, and reckoned with as doubles.
void FirebasePlugin::TrackTaichiAC30AdRevenue(double revenue) {
    Preferences& preferences = Engine::Current().preferences;
    double value = preferences.GetFloat(TAICHI_AC_30_AD_REVENUE_KEY) + revenue;
    DebugUtil::Log("taichi 3.0 current value: {0}", value);
    // While the service is not ready the sum keeps growing, and the first payment after that fires
    // one event for all of it.
    if (value >= TAICHI_AC_30_AD_REVENUE_THRESHOLD && IsFirebaseReady()) {
        FireRevenueEvent(TAICHI_AC_30_AD_REVENUE_EVENT, "3.0", value);
        value = 0;
    }
    preferences.SetFloat(TAICHI_AC_30_AD_REVENUE_KEY, float(value));
}

void FirebasePlugin::TrackTaichiAC25AdRevenue(double revenue) {
    Preferences& preferences = Engine::Current().preferences;
    Text today = ToText(Engine::Current().wallClock.Local(), "yyyyMMdd");
    // The default is no real date, so a first run counts as a new day and starts from 0.
    bool isSameDay = preferences.GetText(TAICHI_AC_25_DATE_KEY, "00000000") == today;
    preferences.SetText(TAICHI_AC_25_DATE_KEY, today);
    double before = isSameDay ? preferences.GetFloat(TAICHI_AC_25_AD_REVENUE_KEY) : 0, after = before + revenue;

    List<float> thresholds = ChangeableConfig::Instance().GetTaichiAC25Config().thresholds;
    // The shorter list sets the count, so a configuration with more or fewer than five thresholds
    // stays within both. A milestone passed while not ready is not made up for later.
    int count = IsFirebaseReady() ? std::min<int>(thresholds.size(), TAICHI_AC_25_AD_REVENUE_EVENTS.size()) : 0;
    // A threshold fires on the payment that crosses it. With thresholds 0.1, 0.2 and 0.3, going
    // from 0.05 to 0.25 fires the first two, each with its threshold as the value and not the sum.
    for (int i = 0; i < count; ++i)
        if (before < thresholds[i] && after >= thresholds[i])
            FireRevenueEvent(TAICHI_AC_25_AD_REVENUE_EVENTS[i], "2.5", thresholds[i]);
    DebugUtil::Log("taichi 2.5 current value: {0}", after);
    preferences.SetFloat(TAICHI_AC_25_AD_REVENUE_KEY, float(after));
}

void FirebasePlugin::FireRevenueEvent(const Text& name, TextView scheme, double value) {
    TrackEvent(name, {{"currency", "USD"}, {"value", value}});
    DebugUtil::Log("taichi {0} event fired: {1}", scheme, name);
    auto& attribution = SDK::GetInstance().adjustPlugin;
    // Analytics has its event by now; without the attribution plugin just the second copy is left
    // out.
    if (!attribution) return;
    attribution->TrackEvent(name, 0,
                            ParametersAsJson({{"fb_content_type", "ad_revenue"},
                                              {"fb_content_id", Format("taichi_{0}", scheme)},
                                              {"_valueToSum", value},
                                              {"fb_currency", "USD"}}));
}

}  // namespace analytics
