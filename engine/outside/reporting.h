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

class AttributionService : public OutsideService {
public:
    enum class Id { Own, Advertising, OtherStoreAdvertising };

    Callbacks<const InstallOrigin&> originChanged;

    virtual Task<bool> Start(const Text& /*appToken*/) { return AnswerNextFrame(false); }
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
};

}  // namespace engine
