/*
 * Decides whether an event's resources are on the device and fetches those that are missing, by
 * one of two roads that VersionManager::ZupMode() chooses between. With the package, events are
 * known by tags, readiness is worked out at each question, and a failed fetch is repeated by a
 * timer. On the older road Track notes the files of an event, CheckActivityResState compares them
 * with marker files and stores the result, and Pull downloads what has no marker; OnDownLoadFinish
 * then writes it.
 */
#include "game/live/activity_res_hot_update.h"

#include "engine/base/strings.h"
#include "engine/scene/engine.h"
#include "game/assets/file_path_tools.h"
#include "game/assets/package/zup_res.h"
#include "game/assets/version_manager.h"
#include "game/core/debug_util.h"
#include "game/core/events/activity_events.h"
#include "game/core/events/app_events.h"

namespace live {

namespace {

constexpr int PullRetrySeconds = 30;

// IsReadyZup is part of the open tests and may be asked very often; this list keeps it to one
// warning for each tag.
struct WarnedTags : Singleton<WarnedTags> {
    List<Text> tags;
};

// For what becomes a piece of a path or of an address.
bool IsPlainName(TextView name) {
    // The parameter is unsigned because std::isalnum is undefined for negative values, which a
    // plain char can have.
    auto isPlain = [](unsigned char c) { return std::isalnum(c) || c == '-' || c == '_' || c == '.'; };
    return !name.empty() && !name.starts_with('.') && std::ranges::all_of(name, isPlain);
}

// "a_b_7_<md5>.ab" is there once "a/b.ab.7" is. None for a name of another form, or one that would lead elsewhere.
Text MarkerOf(const Text& fileNameWithMd5) {
    TextView name = fileNameWithMd5;
    if (!name.ends_with(".ab")) return {};
    List<Text> parts = Split(name.substr(0, name.size() - 3), "_");
    // Three parts are the least: a name, the version and the hash. "fair_3_<md5>.ab" gives
    // "fair.ab.3"; the hash does not enter the marker.
    if (parts.size() < 3 || !std::ranges::all_of(parts, IsPlainName)) return {};
    Text version = parts[parts.size() - 2];
    parts.resize(parts.size() - 2);
    return PathBelow(FilePathTools::persistentDataPath_Platform, Format("{0}.ab.{1}", Join(parts, "/"), version));
}

}  // namespace

bool ActivityResHotUpdate::IsActivityResourcesDownloaded(const Text& activityId) {
    if (activityId.IsEmpty()) return false;
    return VersionManager::ZupMode() ? IsReadyZup(activityId) : activityResDownloadedDict.Get(activityId);
}

void ActivityResHotUpdate::Track(const Text& activityId, const List<Text>* files) {
    // Without a list, the files noted earlier for this event stay.
    if (files) activityResDict[activityId] = *files;
    activityResDownloadedDict.Add(activityId, false);
}

void ActivityResHotUpdate::Pull(ActivityResType resType) {
    if (VersionManager::ZupMode()) return PullZup();
    for (const auto& [activityId, files] : activityResDict) {
        for (const Text& file : files) {
            if (MarkerOf(file).IsNone() || !IsPlainName(activityId)) {
                DebugUtil::LogError("{0} names a file that can't be fetched: {1}", activityId, file);
            } else if (DownloadTest(file)) {
                DownloadManager::Instance().DownloadInSeconds(activityId, file, resType, [file](DownloadInfo& ended) {
                    if (ended.result == DownloadResult::Success) return OnDownLoadFinish(file);
                    if (ended.result != DownloadResult::ForceAbort)
                        DebugUtil::LogError("can not download : {0}", ended.url);
                });
            }
        }
    }
}

// --- from the package ------------------------------------------------------------------------------------------------

bool ActivityResHotUpdate::IsReadyZup(const Text& id) {
    List<Text> tags = ZupTagsOf(id);
    // Absent tags are those of an event ended by hand, which is not ready; an empty list passes at
    // the end.
    if (tags.IsNone()) return false;
    if (!ZupRes::HasBundles()) return true;
    for (const Text& tag : tags) {
        List<Text>& warned = WarnedTags::Instance().tags;
        if (ZupRes::HasTag(tag) || warned.Contains(tag)) continue;
        warned.push_back(tag);
        DebugUtil::LogWarning("The package has no tag {0}, so the resources of {1} are taken to be installed", tag, id);
    }
    return tags.empty() || !ZupRes::NeedDownload(tags);
}

void ActivityResHotUpdate::PullZup() {
    for (const Text& id : ZupIds()) {
        List<Text> tags = ZupTagsOf(id);
        if (tags.empty() || pulling.Contains(id) || !ZupRes::NeedDownload(tags)) continue;
        DebugUtil::Log("Fetching the resources of {0}: {1}", id, Join(tags, ","));
        // Noted before the download starts, so that OnTagsPulled finds it even if the answer comes
        // at once. Until then further pulls skip this event.
        pulling.push_back(id);
        ZupRes::Download(tags, [this, isAlive = Ref(&life), id](bool haveArrived) {
            // The answer may come after this object is gone, so nothing of it is touched before
            // this test.
            if (isAlive) OnTagsPulled(id, haveArrived);
        });
    }
}

void ActivityResHotUpdate::OnTagsPulled(const Text& id, bool haveArrived) {
    pulling.Remove(id);
    if (haveArrived) {
        EventDispatcher::Instance().DispatchEvent(ActivityUpdateEvent());
        EventDispatcher::Instance().DispatchEvent(DownloadFinishEvent());
        return;
    }
    DebugUtil::LogError("The resources of {0} did not arrive; they are tried again in {1} seconds", id,
                        PullRetrySeconds);
    // One timer serves all failures: if three events fail within the 30 seconds, a single PullZup
    // goes through them again.
    if (std::exchange(isRetryDue, true)) return;
    retry = OneShot(PullRetrySeconds * 1000, [this] {
        isRetryDue = false;
        PullZup();
    });
}

// --- on the older road -----------------------------------------------------------------------------------------------

void ActivityResHotUpdate::CheckActivityResState() {
    if (VersionManager::ZupMode()) return;
    for (auto& [activityId, isDownloaded] : activityResDownloadedDict) {
        bool isReady = IsActivityResReady(activityId);
        if (isDownloaded && !isReady) DebugUtil::LogError("The resources of {0} have changed", activityId);
        // Readiness on the older road is read from this table, so a marker written later counts
        // only after the next check.
        isDownloaded = isReady;
    }
}

bool ActivityResHotUpdate::IsActivityResReady(const Text& activityId) const {
    const List<Text>* files = activityResDict.Find(activityId);
    // DownloadTest is true for a missing file. An empty list is therefore ready, while an event
    // without a list is not.
    return files && std::ranges::none_of(*files, DownloadTest);
}

bool ActivityResHotUpdate::DownloadTest(const Text& fileNameWithMd5) {
    if (Engine::Current().files.Exists(MarkerOf(fileNameWithMd5))) return false;
    DebugUtil::Log("An event's resource must be downloaded: {0}", fileNameWithMd5);
    return true;
}

void ActivityResHotUpdate::OnDownLoadFinish(const Text& fileNameWithMd5) {
    Text marker = MarkerOf(fileNameWithMd5);
    Files& files = Engine::Current().files;
    // The marker is empty because only its existence is ever tested.
    if (!files.Exists(marker) && files.Write(marker, ""))
        DebugUtil::Log("ActivityResHotUpdate DownLoadPost : {0}", marker);
}

}  // namespace live
