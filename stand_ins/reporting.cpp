/*
 * Analytics, crash reports and attribution all end in WriteReport, which appends one line of JSON
 * to a file they share. The remote settings go the other way: Fetch reads a file into fetched, and
 * Keys and TextOf show none of it until Activate copies it into active.
 */
#include "stand_ins/reporting.h"

#include "engine/base/files.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/base/wall_clock.h"
#include "engine/scene/engine.h"
#include "game/analytics/routes.h"

namespace stand_ins {

constexpr int64_t LargestReportsFile = 1 << 20;  // then it is kept once, as ".old"

// Time, service and event come first in each line, then the details of the caller.
static void WriteReport(const char* service, const Text& what, List<AnalyticsParameter> details) {
    Files& files = Engine::Current().files;
    std::optional<FileEntry> file = files.Find(OutsideReportsFile);
    // The size is checked before the line is added, so the file can pass the limit by its last
    // line. If it can't be moved aside, the report is dropped and the file grows no further.
    if (file && file->size > LargestReportsFile && !files.Rename(file->path, file->path + ".old")) return;
    List<AnalyticsParameter> line = {{"at", Engine::Current().wallClock.UtcMs()}, {"to", service}, {"what", what}};
    line.insert(line.end(), details.begin(), details.end());
    if (!files.Append(OutsideReportsFile, ParametersAsJson(line) + "\n"))
        LogOnce(LogLevel::Warning, Format("{0} can't be written", OutsideReportsFile));
}

void DemoAnalytics::SetUserId(const Text& id) { WriteReport("analytics", "user", {{"id", id}}); }

void DemoAnalytics::LogEvent(const Text& name, const List<AnalyticsParameter>& parameters) {
    WriteReport("analytics", name, parameters);
}

void DemoCrashReports::RecordError(const Text& error) { WriteReport("crashes", "error", {{"text", error}}); }

void DemoAttribution::Track(const AttributedEvent& event) {
    List<AnalyticsParameter> details;
    for (const auto& [name, value] : event.partnerParameters) details.push_back({name, value});
    // Without a revenue the line has no such key, which keeps it apart from a revenue of 0.
    if (event.revenue) details.push_back({"revenue", *event.revenue});
    WriteReport("attribution", event.token, details);
}

void DemoAttribution::TrackAdRevenue(const AttributedAdRevenue& revenue) {
    WriteReport("attribution", "ad revenue", {{"revenue", revenue.revenue}, {"placement", revenue.placement}});
}

Task<bool> DemoRemoteSettings::Fetch(int) {
    // Emptied first, so that values of an earlier fetch don't mix with the new ones.
    fetched.clear();
    // A missing file reads as an empty object and is a successful fetch without settings. The
    // cache time is ignored: each call reads the file.
    bool isRead = ReadJson(Engine::Current().files.Read("persistent/remote_settings.json").value_or("{}"), fetched);
    last = {isRead ? FetchStatus::Success : FetchStatus::Failure, FetchFailure::Error,
            Engine::Current().wallClock.UtcMs()};
    return AnswerNextFrame(isRead);
}

Task<bool> DemoRemoteSettings::Activate() {
    // The maps are compared as JSON texts. A second Activate with no Fetch in between answers
    // false.
    bool hasChanged = WriteJson(active) != WriteJson(fetched);
    active = fetched;
    return AnswerNextFrame(hasChanged);
}

}  // namespace stand_ins
