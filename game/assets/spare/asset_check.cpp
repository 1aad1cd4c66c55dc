/*
 * Checks asset bundles from a screen that takes over from the running game. EnterAssetCheck counts
 * taps and calls CheckStart, which clears the game away and creates the screen; its first frame
 * starts Check. That routine awaits its steps in order: read both versions, copy and check the
 * shipped bundles, download the remote ones, check those. Steps report through Log and Fail, and a
 * failure past the version step does not end the run but sets the flag that decides the last line.
 */
#include "game/assets/spare/asset_check.h"

#include "engine/assets/bundle.h"
#include "engine/assets/template_check.h"
#include "engine/scene/fields.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas.h"
#include "game/assets/asset_config_controller.h"
#include "game/assets/download_manager.h"
#include "game/assets/file_path_tools.h"
#include "game/assets/legacy/asset_utils.h"
#include "game/assets/legacy/version_files.h"
#include "game/assets/package/bundle_crypto.h"
#include "game/assets/resources_manager.h"
#include "game/assets/version_manager.h"
#include "game/core/events/event_manager.h"
#include "game/core/events/sdk_events.h"
#include "game/core/settings/configuration_controller.h"

namespace assets {

constexpr const char* AssetCheckTemplate = "AssetCheck/AssetCheck";
constexpr const char* CopyProgress = "copy progress：{0:F1}%";
constexpr const char* DownloadProgressLine = "download progress：{0:F1}%";
constexpr const char* OpenProgress = "load bundle progress：{0:F1}%";
constexpr const char* ObjectProgress = "Object progress：{0:F1}% ";
constexpr const char* CloseProgress = "unload bundle progress：{0:F1}%";

// -- The way in -------------------------------------------------------------------------------------------------------

void EnterAssetCheck::LeftOnClick() {
    ++leftCnt;
    Enter();
}

void EnterAssetCheck::RightOnClick() {
    ++rightCnt;
    Enter();
}

void EnterAssetCheck::Enter() {
    // The counts must be exact, and they go back to zero just when both match. A sixth tap on one
    // side while the other is still short therefore blocks the way in.
    if (enter || leftCnt != RequiredTaps || rightCnt != RequiredTaps) return;
    leftCnt = rightCnt = 0;
    // loopTime starts at 1: the first full round compares 1 < 1 and leaves 0, the second compares
    // 0 < 1 and opens the screen. After that, enter makes further taps do nothing.
    enter = loopTime-- < 1;
    if (enter) AssetCheck::CheckStart();
}

void AssetCheck::CheckStart() {
    EventManager& bus = EventManager::Instance();
    if (!ConfigurationController::Instance().IsDevelopment())
        return bus.Trigger<ConfirmWindowEvent>()
            .Data({.DescString = "Not supported on the current platform"})
            .Trigger();
    bus.Trigger<AssetCheckClearEvent>().Trigger();
    ResourcesManager::Instance().Clear();
    for (const Ref<Node>& root : Scene::Current().Roots())
        if (root && root->GetBelow<Canvas>()) root->SetActive(false);
    // Comes after the loop that hides every root with a canvas, or the new screen would be hidden
    // with them.
    CreateFromTemplate(AssetCheckTemplate, nullptr);
}

void AssetCheck::Fields(FieldList& f) {
    f("scrollControl", scrollControl);
    f("text", text);
}

// -- The log ----------------------------------------------------------------------------------------------------------

void AssetCheck::Log(TextView value, bool refreshEndLine) {
    // The exchange has to stand on the left, so that it runs for plain lines too. After a
    // refreshed 10% and a plain "done", the flag is false and a following 20% is appended. With
    // the operands swapped, the plain line would leave the flag true and the 20% would overwrite
    // "done".
    if (std::exchange(lastRefreshEndLine, refreshEndLine) && refreshEndLine) logValue.resize(lastIndex);
    lastIndex = logValue.size();
    logValue.append(value).append("\n");
    text->text = logValue;
    Start(ScrollToBottom());
}

Routine AssetCheck::ScrollToBottom() {
    // Waits for the end of the frame, so that the position is set after the longer text has been
    // laid out.
    co_await EndOfFrame();
    scrollControl->SetPosition(Axis::Vertical, 0);
}

void AssetCheck::Fail(TextView value) {
    Log(Format("<color=#880000FF>{0}</color>", value));
    // Nothing here sets it back, so one failure anywhere turns the final result red.
    fail = true;
}

void AssetCheck::Warning(TextView value) { Log(Format("<color=#CCCC00FF>{0}</color>", value)); }
void AssetCheck::Result() { Log(fail ? "<color=#880000FF>fail!!!</color>" : "<color=#00FF00FF>success!!!</color>"); }
void AssetCheck::BeginProgress(TextView pattern) { Log(Format(pattern, 0.0)); }

void AssetCheck::LogProgress(TextView pattern, int done, int total) {
    // The comparison also covers an empty phase, where 0 of 0 gives 100 instead of a division by
    // zero. 3 of 8 gives 37.5.
    Log(Format(pattern, done < total ? 100.0 * done / total : 100.0), true);
}

// -- The steps --------------------------------------------------------------------------------------------------------

Routine AssetCheck::Check() {
    co_await InitVersion();
    // InitVersion has written the reason by then, and the later steps read both versions without
    // checking them.
    if (!localVersion || !remoteVersion) co_return;
    // Has to run before the downloads, since it empties the folder into which the bundles go.
    co_await CheckInitPackage();
    co_await DownLoadAllAsset();
    co_await CheckAllAsset();
    Result();
}

Routine AssetCheck::InitVersion() {
    localVersion = VersionFiles::Packaged();
    if (!localVersion) co_return Fail(Format("can not load {0}", VersionFiles::PackagedPath));
    VersionFiles::Fetched fetched = co_await VersionFiles::FetchRemote();
    remoteVersion = fetched.version;
    if (!remoteVersion) co_return Fail(fetched.error);
    // Downloads take their addresses from there.
    VersionManager::Instance().SetRemoteVersion(*remoteVersion);
    Log("init version done");
}

Routine AssetCheck::CheckInitPackage() {
    AssetUtils::Empty(FilePathTools::persistentDataPath_Platform);
    Log("clean initpackage done");

    List<Text> files, digests;
    for (const BundleGroup& group : AssetConfigController::Instance().Groups) {
        for (const Text& path : group.GetInInitialPacketPaths()) {
            files.push_back(path + ".ab");
            // Kept in step with files: the same index gives a file and its expected digest.
            digests.push_back(localVersion->GetAssetBundleMd5(group.GroupName, files.back()));
        }
    }
    BeginProgress(CopyProgress);
    for (int i = 0; i < files.size(); ++i) {
        if (CopyShipped(files[i], digests[i])) LogProgress(CopyProgress, i + 1, files.size());
        // One file a frame, so that the log is drawn in between and the screen does not freeze for
        // the whole phase.
        co_await NextFrame();
    }
    // Brings the line to 100 even if there were no files or the last copy failed, which logs no
    // progress.
    LogProgress(CopyProgress, 1, 1);
    Log("copy initpackage done");
    co_await CheckAsset(files);
    Log("check initpackage done");
}

// The result tells whether the file was copied, not whether it is right: a wrong digest is
// reported as a failure but still returns true. The digest is taken from the copy, so damage done
// while copying shows up as well.
bool AssetCheck::CopyShipped(TextView file, TextView md5) {
    Text source = PathBelow(FilePathTools::streamingAssetsPath_Platform, file);
    Text copy = FilePathTools::GetBundleLoadPath(file);
    if (!FilePathTools::CopyFile(source, copy)) {
        Fail(Format("can not copy file : {0}", source));
        return false;
    }
    if (AssetUtils::BuildFileMd5(copy) != md5) Fail(Format("{0} md5 not equal version record", source));
    return true;
}

Routine AssetCheck::DownLoadAllAsset() {
    Map<Text, Text> bundles;
    // Collected by name, so a bundle that several groups list is downloaded once, with the digest
    // of the last group.
    for (const auto& [key, group] : remoteVersion->ResGroups)
        for (const auto& [name, bundle] : group.AssetBundles) bundles[name] = bundle.Md5;

    auto ended = std::make_shared<int>(0);
    for (const auto& [name, md5] : bundles) {
        DownloadManager::Instance().DownloadInSeconds(name, md5, [self = Ref(this), ended](DownloadInfo& info) {
            // Counts failures too, or the loop below would wait forever. The count is shared with
            // the callbacks, so it stays valid even if one runs after this screen is gone.
            ++*ended;
            if (self && info.result != DownloadResult::Success) self->Fail(Format("can not download : {0}", info.url));
        });
    }
    BeginProgress(DownloadProgressLine);
    while (*ended < bundles.size()) {
        LogProgress(DownloadProgressLine, *ended, bundles.size());
        co_await NextFrame();
    }
    LogProgress(DownloadProgressLine, 1, 1);
    Log("download all asset done");
}

Routine AssetCheck::CheckAllAsset() {
    List<Text> names;
    for (const auto& [key, group] : remoteVersion->ResGroups)
        for (const auto& bundle : group.AssetBundles) names.push_back(bundle.key);
    co_await CheckAsset(names);
    Log("check all asset done");
}

// -- Inside the bundles -----------------------------------------------------------------------------------------------

// All are open together, since a template may be made of another bundle's pieces.
Routine AssetCheck::CheckAsset(List<Text> bundleNames) {
    // Takes just the bundles that did open, so the two later passes count up to open.size() and a
    // bundle that failed is reported once.
    List<std::pair<Text, AssetSource*>> open;
    BeginProgress(OpenProgress);
    for (int i = 0; i < bundleNames.size(); ++i) {
        const Text& name = bundleNames[i];
        Text file = FilePathTools::GetBundleLoadPath(name);
        if (AssetSource* bundle = Assets::Current().AddSource(OpenBundle(BundleCrypto::CryptoStream::Open(file))))
            open.push_back({name, bundle});
        else
            Fail(Format("can not load bundle file : {0}", name));
        LogProgress(OpenProgress, i + 1, bundleNames.size());
        co_await NextFrame();
    }
    LogProgress(OpenProgress, 1, 1);

    BeginProgress(ObjectProgress);
    for (int i = 0; i < open.size(); ++i) {
        CheckObjects(*open[i].second, open[i].first);
        LogProgress(ObjectProgress, i + 1, open.size());
        co_await NextFrame();
    }
    LogProgress(ObjectProgress, 1, 1);

    BeginProgress(CloseProgress);
    for (int i = 0; i < open.size(); ++i) {
        Assets::Current().RemoveSource(open[i].second);
        LogProgress(CloseProgress, i + 1, open.size());
        co_await NextFrame();
    }
    LogProgress(CloseProgress, 1, 1);
    co_await NextFrame();
}

void AssetCheck::CheckObjects(AssetSource& bundle, TextView bundleName) {
    for (const Text& name : bundle.List("")) {
        std::optional<Bytes> content = bundle.Read(name);
        if (!content)
            Fail(Format("null in bundle load : {0}", bundleName));
        else if (EndsWith(name, ".xml"))
            CheckTemplateIn(bundleName, name, *content);
    }
}

// Builds the template, then copies the result, because a template can be read and still fail to be
// copied. Missing components are a failure but do not stop the copy from being tried. Root and
// copy are destroyed at once, so the templates of a large bundle do not pile up and none outlives
// the bundles it came from.
void AssetCheck::CheckTemplateIn(TextView bundleName, TextView name, TextView xml) {
    auto [root, missingComponents] = CheckTemplate(Assets::Current(), xml, name);
    if (!root) return Fail(Format("{0} convert Prefab fail in bundle ：{1}", name, bundleName));
    if (missingComponents > 0) Fail(Format("{0} prefab exist null component in bundle ：{1}", name, bundleName));
    if (Ref<Node> copy = root->CopyInto(nullptr))
        copy->DestroyNow();
    else
        Fail(Format("{0} instance is null inbundle ：{1}", name, bundleName));
    root->DestroyNow();
}

}  // namespace assets
