// The plugin of the outside analytics service. Until FirebaseState says that it is ready, events are dropped; the sums
// of ad revenue grow all the same.
#pragma once

#include "engine/outside/reporting.h"
#include "game/analytics/plugins/service_provider.h"

namespace analytics {

class FirebasePlugin : public IDataStatProvider {
public:
    void Initialize() override;
    void DisposePlugin(const Text&) override { pluginDefine = {}; }
    Text GetTrackeeID() const override { return "firebase"; }
    Text GetTrackerUrl(const Text&) const override { return ""; }

    // The info goes as the one parameter "param".
    void TrackEvent(const Text& eventId, int64_t secondsInUTC, const Text& info) override;
    void TrackEvent(const Text& eventName, const List<AnalyticsParameter>& parameters);

    // One paid impression, in US dollars. It also counts towards an event for every cent, and towards the milestones
    // of the day; those two kinds go to the attribution service as well.
    void TrackAdRevenue(double revenue, const Text& network, const Text& adUnit, const Text& placement,
                        const Text& adFormat);

private:
    void TrackTaichiAC30AdRevenue(double revenue);
    void TrackTaichiAC25AdRevenue(double revenue);
    void FireRevenueEvent(const Text& name, TextView scheme, double value);
};

}  // namespace analytics
