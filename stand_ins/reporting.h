// The services that are told what happens in the game. Here they tell nobody: each call is a line of JSON in
// outside_reports.jsonl beside the save.
#pragma once

#include "engine/outside/arrivals.h"
#include "engine/outside/remote_settings.h"
#include "engine/outside/reporting.h"
#include "stand_ins/room.h"

namespace stand_ins {

constexpr const char* OutsideReportsFile = "persistent/outside_reports.jsonl";

class DemoAnalytics : public AnalyticsService {
public:
    Task<bool> Start() override { return AnswerNextFrame(true); }
    void SetUserId(const Text& id) override;
    void LogEvent(const Text& name, const List<AnalyticsParameter>& parameters) override;
};

class DemoCrashReports : public CrashReports {
public:
    Task<bool> Start() override { return AnswerNextFrame(true); }
    void RecordError(const Text& error) override;
};

// It knows of no campaign, and no id for advertising.
class DemoAttribution : public AttributionService {
public:
    Task<bool> Start(const Text&) override { return AnswerNextFrame(true); }
    Task<Text> AskId(Id which) override { return AnswerNextFrame(Text(which == Id::Own ? "desktop-stand-in" : "")); }
    void Track(const AttributedEvent& event) override;
    void TrackAdRevenue(const AttributedAdRevenue& revenue) override;
};

// No token and no message ever comes. It lets the services above start.
class DemoPush : public PushService {
public:
    Task<bool> CheckDependencies() override { return AnswerNextFrame(true); }
};

// Its values are the texts of a JSON object in remote_settings.json beside the save, if there is one.
class DemoRemoteSettings : public RemoteSettings {
public:
    Task<bool> Start() override { return AnswerNextFrame(true); }
    Task<bool> Fetch(int cacheSeconds) override;
    Task<bool> Activate() override;
    SettingsFetch LastFetch() const override { return last; }
    List<Text> Keys() const override { return active.Keys(); }
    Text TextOf(const Text& key) const override { return active.Get(key, ""); }

private:
    Map<Text, Text> fetched, active;
    SettingsFetch last;
};

}  // namespace stand_ins
