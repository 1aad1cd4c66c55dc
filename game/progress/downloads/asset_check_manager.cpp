/*
 * Works out which resources are missing for restaurants, town areas and live events, and downloads
 * them. The queries gather asset groups and pass them through resDownloadFitter, whose NeedSet
 * maps a path to an on-demand tag in ZUP mode and to an md5 otherwise; DownloadFiles takes that
 * set and fetches it in the matching way. Requests under way share their records through allTask
 * until they end. A failure leads to OnDownloadError, which empties that list and, if nobody is
 * playing, opens the network error window.
 */
#include "game/progress/downloads/asset_check_manager.h"

#include "game/account/windows/ui_network_error_controller.h"
#include "game/analytics/bi_util.h"
#include "game/assets/download_manager.h"
#include "game/assets/file_path_tools.h"
#include "game/assets/package/zup_res_legacy.h"
#include "game/assets/version_manager.h"
#include "game/config/decoration_config_manager.h"
#include "game/core/collections/collections.h"
#include "game/core/debug_util.h"
#include "game/core/events/event_dispatcher.h"
#include "game/framework/my_main.h"
#include "game/progress/asset_check_cooking.h"
#include "game/progress/downloads/town_resources.h"
#include "game/ui/home_screen.h"

namespace progress {

namespace {

using NeedSet = AssetCheckManager::NeedSet;

// How often DownloadLevelRequiredResAsync reports progress while it waits.
constexpr int CheckerPollMs = 100;
constexpr float BytesInMebibyte = 1024 * 1024;

NeedSet MissingTag(const AssetGroup& group) {
    if (!ZupResLegacy::NeedDownloadPath(group.resPath)) return {};
    return {{group.resPath, ZupResLegacy::OnDemandTagOf(group.resPath)}};
}

// Adds the group's file to the version manager's update list if it isn't named there and is absent
// on disk, unless the game is offline or has no remote version. The md5 comes from the remote
// version; without one the file is logged and left out, so it isn't downloaded.
NeedSet MissingBundles(const AssetGroup& group) {
    VersionManager& versions = VersionManager::Instance();
    NeedSet files = versions.GetUpdateFilesDict(group.groupName, group.resPath);
    const VersionInfo* remote = versions.GetRemoteVersion();
    if (!remote || versions.OfflineMode || files.contains(group.resPath) || FilePathTools::IsFileExists(group.resPath))
        return files;
    Text remoteName = remote->GetAssetBundleByKeyAndName(group.groupName, group.resPath);
    Text md5 = remote->GetAssetBundleMd5(group.groupName, remoteName);
    if (md5.IsEmpty())
        DebugUtil::LogError("资源检查Md5为null, remoteName:{0} group.resPath:{1}", remoteName, group.resPath);
    else
        files[group.resPath] = md5;
    return files;
}

void ReportDownloadStart(const DownloadInfo& info) {
    analytics::BiUtil::SendGameEvent(GameEventType::GameEventDownloadStart, info.fileName, ToText(info.downloadSize));
}

}  // namespace

Text DownloadStatus::ToString() const {
    return Format("DownloadRequired:{0} DownloadSuccess:{1}", DownloadRequired, DownloadSuccess);
}

AssetCheckManager::AssetCheckManager() {
    EventDispatcher::Instance().AddEventListener(EventEnum::DOWNLOAD_ERROR, this, &AssetCheckManager::OnDownloadError);
}

NeedSet AssetCheckManager::GetMapResNeedToDownload(int localMapId) const {
    return resDownloadFitter(progress::AssetCheckCooking::GetResRequired(localMapId));
}

// Covers the area's own resources and those of its restaurants. Merging into one set lists a
// shared file once.
NeedSet AssetCheckManager::GetAreaResNeedToDownload(int areaId) const {
    NeedSet needs = resDownloadFitter(TownResources::OfArea(areaId));
    if (const TableAreas* area = config::DecorationConfigManager::Instance().GetAreaConfig(areaId))
        for (int mapId : area->mapIds) CommonUtils::Merge(needs, GetMapResNeedToDownload(mapId));
    return needs;
}

NeedSet AssetCheckManager::NeedsOfAreas(const List<int>& areaIds) const {
    NeedSet needs;
    for (int areaId : areaIds) CommonUtils::Merge(needs, GetAreaResNeedToDownload(areaId));
    return needs;
}

NeedSet AssetCheckManager::GetActivityDecoResNeedToDownload(live::EActivityType activityType) const {
    return resDownloadFitter({TownResources::OfEvent(activityType)});
}

NeedSet AssetCheckManager::GetActivityDecoResNeedToDownload() const {
    return resDownloadFitter(TownResources::OfOwnedEvents());
}

NeedSet AssetCheckManager::resDownloadFitter(const List<AssetGroup>& groups) const {
    NeedSet needs;
    for (const AssetGroup& group : groups)
        if (!group.resPath.IsEmpty())
            CommonUtils::Merge(needs, VersionManager::ZupMode() ? MissingTag(group) : MissingBundles(group));
    return needs;
}

List<SharedDownload> AssetCheckManager::DownloadFiles(const NeedSet& files, Function<void(bool)> onFinish,
                                                      bool urgent) {
    // With nothing to fetch, onFinish runs before this returns, so the caller must be ready for it
    // beforehand.
    if (files.empty()) {
        onFinish(true);
        return {};
    }
    return VersionManager::ZupMode() ? DownloadTags(files, onFinish, urgent) : DownloadBundles(files, onFinish);
}

// Two requests count as the same when this text matches: the md5 of a bundle, or the tags joined
// by ";" in ZUP mode.
SharedDownload AssetCheckManager::Running(TextView md5) const {
    auto found = std::ranges::find_if(allTask, [&](const SharedDownload& info) { return info->fileMd5 == md5; });
    return found == allTask.end() ? nullptr : *found;
}

// Paths with the tags a, a and b make one request named a;b. An equal request under way lends its
// record and isn't reported again, but ZupRes::Download is still called, so that this caller's
// onFinish is passed on too.
List<SharedDownload> AssetCheckManager::DownloadTags(const NeedSet& files, Function<void(bool)> onFinish, bool urgent) {
    List<Text> tags;
    for (const auto& [name, tag] : files)
        if (!tags.Contains(tag)) tags.push_back(tag);
    SharedDownload info = Running(Join(tags, ";"));
    bool isNew = !info;
    if (isNew) {
        info = allTask.emplace_back(ZupResLegacy::RecordOf(tags));
        ReportDownloadStart(*info);
    }
    // The record leaves allTask before onFinish runs, so a caller that asks again from there
    // doesn't find the ended one.
    auto onEnded = [this, info, onFinish](bool hasArrived) {
        ZupResLegacy::Finish(*info, hasArrived);
        std::erase(allTask, info);
        onFinish(hasArrived);
        if (!hasArrived) OnDownloadError();
    };
    auto task = ZupRes::Download(tags, onEnded, urgent);
    if (isNew) ZupResLegacy::Mirror(info, task);
    return {info};
}

// One shared Request counts down over all files: for three files onFinish runs once, at the third
// end, and gets true only if all three arrived.
List<SharedDownload> AssetCheckManager::DownloadBundles(const NeedSet& files, Function<void(bool)> onFinish) {
    struct Request {
        int remaining;
        bool hasFailed = false, wasAborted = false;
    };
    auto request = std::make_shared<Request>(files.size());
    auto onEnded = [this, request, onFinish](DownloadInfo& info) {
        std::erase_if(allTask, [&](const SharedDownload& running) { return running.get() == &info; });
        // A forced abort spoils the request but isn't counted as a failure, so it doesn't call
        // OnDownloadError, which aborts downloads itself.
        if (info.result == DownloadResult::Success)
            VersionManager::Instance().RefreshRemoteToLocal({info.fileName});
        else
            (info.result == DownloadResult::ForceAbort ? request->wasAborted : request->hasFailed) = true;
        if (--request->remaining > 0) return;
        onFinish(!request->hasFailed && !request->wasAborted);
        if (request->hasFailed) OnDownloadError();
    };
    List<SharedDownload> downloads;
    for (const auto& [name, md5] : files) {
        // Also a file that is on its way is asked for: the queue shares its download, and tells us its end.
        SharedDownload asked = DownloadManager::Instance().DownloadInSeconds(name, md5, onEnded);
        // One record per md5 means that its start is reported once. Two names with the same md5
        // also add just one entry to the result, so the progress doesn't count it twice.
        if (!Running(md5)) ReportDownloadStart(*allTask.emplace_back(asked));
        if (!downloads.Contains(Running(md5))) downloads.push_back(Running(md5));
    }
    return downloads;
}

List<SharedDownload> AssetCheckManager::DownloadAreaFiles(int areaId, Function<void(bool)> onFinish) {
    return DownloadFiles(GetAreaResNeedToDownload(areaId), onFinish, true);
}

// An unknown world yields an empty set, which ends at once with true.
List<SharedDownload> AssetCheckManager::DownloadWorldFiles(int worldId, Function<void(bool)> onFinish) {
    const TableWorlds* world = config::DecorationConfigManager::Instance().GetWorldConfig(worldId);
    return DownloadFiles(world ? NeedsOfAreas(world->areaIds) : NeedSet(), onFinish, true);
}

// DownloadSuccess is false both after a failure and when nothing was needed; DownloadRequired
// tells the two apart.
Task<DownloadStatus> AssetCheckManager::DownloadLevelRequiredResAsync(OnProgress onProgress) {
    TaskSource<> versions;
    // The needs below are judged by the version data, so its loading is awaited first. Its outcome
    // is ignored: the check goes on either way.
    VersionManager::Instance().LoadVersionFile([versions](bool) { versions.Finish(); });
    co_await versions.GetTask();

    NeedSet needs = NeedsOfAreas(TownResources::VisibleAreas());
    CommonUtils::Merge(needs, GetActivityDecoResNeedToDownload());
    TaskSource<bool> ended;
    List<SharedDownload> downloads = DownloadFiles(needs, [ended](bool hasArrived) { ended.Finish(hasArrived); }, true);
    while (!ended.GetTask().IsDone()) {
        UpdateProgressFromDownloadInfoList(downloads, onProgress);
        co_await Milliseconds(CheckerPollMs);
    }
    if (!ended.GetTask().Result()) {
        VersionManager::Instance().EndProtect();
        co_return {.DownloadRequired = true, .DownloadSuccess = false};
    }
    onProgress(needs.empty() ? 0 : 1, "");
    co_return {.DownloadRequired = !needs.empty(), .DownloadSuccess = !needs.empty()};
}

// Files of 12 and 4 MiB with 3 and 1 arrived give 0.25 and "4.0M/16.0M". The text stays empty
// while a size is unknown, and nothing is reported until the total is above 0, which also avoids a
// division by zero.
void AssetCheckManager::UpdateProgressFromDownloadInfoList(const List<SharedDownload>& downloads,
                                                           const OnProgress& onProgress) {
    float total = 0, done = 0;
    bool areSizesKnown = true;
    for (const SharedDownload& info : downloads) {
        areSizesKnown &= info->downloadSize > 0;
        // More bytes than the stated size, such as 10 of a still unknown 0, would push the share
        // too high, so the record is left out.
        if (info->downloadSize < info->downloadedSize) continue;
        total += float(info->downloadSize);
        done += float(info->downloadedSize);
    }
    if (total <= 0) return;
    onProgress(done / total,
               areSizesKnown ? Format("{0:N1}M/{1:N1}M", done / BytesInMebibyte, total / BytesInMebibyte) : Text(""));
}

// The window leads back to the login. Who plays, in either game, isn't torn away for what arrives behind his back.
static bool IsPlaying() {
    using enum FsmStateType;
    // Non is none of the states below, so without a game only an open home screen counts as
    // playing.
    FsmStateType state = framework::Main::HasGame() ? framework::Main::Game().Fsm.CurrentType() : Non;
    return HomeScreen::Opened() || state == Cooking || state == BrenvikHome || state == Tessart;
}

void AssetCheckManager::OnDownloadError() {
    // Emptied also while someone plays, so that a later request gets a new record. In that case
    // nothing is aborted and no window opens.
    allTask.clear();
    if (IsPlaying()) return;
    if (!VersionManager::ZupMode()) DownloadManager::Instance().AbortAllDownloadTask();
    account::UINetworkErrorController::Open();
}

}  // namespace progress
