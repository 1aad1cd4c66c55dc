// Services that are told what happens in the game. Absent, they don't start, and what they are told is dropped.
#pragma once

#include <variant>

#include "engine/base/map.h"
#include "engine/outside/service.h"
#include "engine/scene/callbacks.h"

namespace engine {

struct AnalyticsParameter {
    Text name;
    std::variant<Text, int64_t, double> value;
    friend bool operator==(const AnalyticsParameter&, const AnalyticsParameter&) = default;
};

class AnalyticsService : public OutsideService {
public:
    virtual Task<bool> Start() { return AnswerNextFrame(false); }
    virtual void SetUserId(const Text&) {}
    // LogEvent("level_won", {{"level", 12}, {"dish", "soup"}})
    virtual void LogEvent(const Text& /*name*/, const List<AnalyticsParameter>&) {}
};

class CrashReports : public OutsideService {
public:
    virtual Task<bool> Start() { return AnswerNextFrame(false); }
    virtual void SetUserId(const Text&) {}
    virtual void RecordError(const Text&) {}
};

struct AttributedEvent {
    Text token;
    Map<Text, Text> callbackParameters, partnerParameters;
    std::optional<double> revenue;
    Text currency, transactionId;
};

struct AttributedAdRevenue {
    Text source;
    double revenue = 0;
    Text currency;
    int impressions = 1;
    Text network, unit, placement;
};

// What brought the player to install the game.
struct InstallOrigin {
    Text trackerName, trackerToken, network, campaign, adGroup, creative, clickLabel, installReferrer;
    Text costType, costCurrency;
    std::optional<double> costAmount;
};

// What the service made of an event or a session that it was told. Each text may be missing.
struct AttributionReceipt {
    bool isSession = false, isSuccess = false, willRetry = false;
    Text message, timestamp, adid, eventToken, callbackId, jsonResponse;
};

class AttributionService : public OutsideService {
public:
    enum class Id { Own, Advertising, OtherStoreAdvertising };

    Callbacks<const InstallOrigin&> originChanged;
    Callbacks<const AttributionReceipt&> receiptArrived;
    // A link that was tapped before the game was installed. The service opens it by itself.
    Callbacks<const Text&> deferredLinkArrived;

    virtual Task<bool> Start(const Text& /*appToken*/) { return AnswerNextFrame(false); }
    // To which a tracker's token is appended.
    virtual Text TrackerLinkBase() const { return ""; }
    virtual void Track(const AttributedEvent&) {}
    virtual void TrackAdRevenue(const AttributedAdRevenue&) {}
    // These two go with everything that is tracked later.
    virtual void SetCallbackParameter(const Text& /*key*/, const Text& /*value*/) {}
    virtual void SetPartnerParameter(const Text& /*key*/, const Text& /*value*/) {}
    virtual void SetPushToken(const Text&) {}
    // Empty when the service has none.
    virtual Task<Text> AskId(Id) { return AnswerNextFrame(Text("")); }

    // What the service reports, from any thread.
    void ReportOrigin(InstallOrigin origin) {
        Post([this, origin] { originChanged(origin); });
    }
    void ReportReceipt(AttributionReceipt receipt) {
        Post([this, receipt] { receiptArrived(receipt); });
    }
    void ReportDeferredLink(Text address) {
        Post([this, address] { deferredLinkArrived(address); });
    }
};

}  // namespace engine
