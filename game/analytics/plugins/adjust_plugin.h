// The plugin of the attribution service, which knows what brought the player to install. It tells the service of events
// and ad revenue, and copies the ids and the origin that it learns into the save, where that has none yet.
#pragma once

#include "engine/base/boxed.h"
#include "engine/outside/reporting.h"
#include "game/analytics/plugins/service_provider.h"

namespace analytics {

struct AdjustConfigInfo;

// All that the service has told so far.
struct AdjustAttributionData {
    Text adid, network, adgroup, campaign, creative, clickLabel, trackerName, trackerToken, costType;
    Boxed<double> costAmount;
    Text costCurrency, inviteCode, idfa, idfv, googleAdId, amazonAdId;
};

class AdjustPlugin : public IDataStatProvider {
public:
    static constexpr const char* AdjustAdRevenueSourceAppLovinMax = "applovin_max_sdk";

    Function<void(const InstallOrigin&)> OnAttributionChangedCallback;

    void Initialize() override;
    void DisposePlugin(const Text&) override { pluginDefine = {}; }

    // An event without a token is dropped. "purchase" needs price, currency, transactionId and isTest in its info.
    void TrackEvent(const Text& eventName, int64_t secondsInUTC, const Text& info) override;
    void TrackEventWithToken(const Text& eventToken);
    // In US dollars, of one impression.
    void TrackAdRevenue(double revenue, const Text& network, const Text& adUnit, const Text& placement);

    // These go with everything that is tracked later.
    void SetPartnerParameter(const Text& key, const Text& value);
    void SetSessionParameter(const Text& key, const Text& value);
    void SetPushToken(const Text& token);

    // From the plugin's configuration, else from the routes; none for an unknown name.
    Text GetTrackerToken(const Text& trackerName) const;
    Text GetTrackerUrl(const Text& name) const override;

    // What the service has told; empty until then.
    Text GetTrackeeID() const override { return cachedAdjustId; }
    const std::optional<InstallOrigin>& GetAdjustAttribution() const { return attributionData; }
    Text GetGoogleAdid() const { return record.googleAdId; }
    Text GetAmazonAdId() const { return record.amazonAdId; }
    Text GetIdfa() const { return record.idfa; }
    Text GetInviteCode() const { return record.inviteCode; }

private:
    using Id = AttributionService::Id;
    void OnTestGroupAssigned(const Text& group);
    void RequestIdentifiers();
    Task<> RequestId(Id which);
    void TakeId(Id which, const Text& id);
    void AttributionChangedCallback(const InstallOrigin& attribution);
    void UpdateAdjustAttributionData(const InstallOrigin& attribution);
    void PersistAttributionDataSnapshot();
    void UpdateCommonStorage();

    const AdjustConfigInfo* configInfo = nullptr;
    std::optional<InstallOrigin> attributionData;
    AdjustAttributionData record;
    Text cachedAdjustId;
    List<Id> requestedIds;  // not answered yet
};

}  // namespace analytics
