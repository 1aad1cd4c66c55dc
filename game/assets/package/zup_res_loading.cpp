/*
 * Finds, loads and holds assets of the package by path. FindLocation tells whether a path exists,
 * and the loads ask it before they go to the engine. Load and LoadAsync also keep a handle in
 * PackageLoads, which holds the asset until Release or ReleaseUnder erases it; the detached loads
 * keep none. DownloadLocation fetches a missing asset in the background and notes its address in
 * PackageLoads, so that it isn't fetched twice at once.
 */
#include <unordered_set>

#include "engine/assets/asset_handle.h"
#include "engine/base/map.h"
#include "engine/base/strings.h"
#include "game/assets/package/zup_res.h"
#include "game/core/debug_util.h"
#include "game/core/singletons.h"

namespace assets {

namespace {

constexpr TextView AddressRoot = "assets/export/";

struct PackageLoads : Singleton<PackageLoads> {
    Map<Text, HeldAsset> handles;  // by class, ":" and path
    std::unordered_set<Text> downloading;
};

// A path or an address as the engine knows it.
Text BelowExportRoot(TextView asked) {
    Text path = AssetPath(asked);
    return StartsWith(path, AddressRoot) ? Text(path.View().substr(AddressRoot.size())) : path;
}

// The same in the caller's spelling, by which the sprites of an atlas are known.
Text PathToLoad(TextView asked) {
    // The test uses the engine's form, but the 14 characters of the root are cut from the caller's
    // spelling: "Assets\Export\UI//Shop" gives "UI/Shop". Empty pieces are dropped first, or the
    // cut could fall in the wrong place.
    Text path = Join(Split(Replace(asked, "\\", "/"), "/", EmptyPieces::Drop), "/");
    return StartsWith(AssetPath(path), AddressRoot) ? Text(path.View().substr(AddressRoot.size())) : path;
}

Text HandleKey(TextView path, AssetClass type) { return Text(type.name) + ":" + BelowExportRoot(path); }

const char* WhyNotLoaded(const Text& location) {
    return ZupRes::Package()->NeedsDownload(BelowExportRoot(location)) ? "it is not downloaded" : "it can't be read";
}

Text LocationOrComplaint(TextView path, AssetClass type) {
    Text location = ZupRes::FindLocation(path, type);
    if (location.IsNone()) DebugUtil::LogError("[ZupRes] 地址不存在：{0}（{1}）", path, type.name);
    return location;
}

void KeepLoaded(TextView path, AssetClass type) {
    // One handle for each class and path, however often it is loaded, so a single Release undoes
    // all those loads.
    HeldAsset& handle = PackageLoads::Instance().handles[HandleKey(path, type)];
    if (!handle) handle = HeldAsset(type.name, PathToLoad(path));
}

// Takes both parameters by value, because the caller returns while the download still runs. The
// address is erased after a failure too, so the asset can be asked for again.
Task<> DownloadBehindTheGame(Text location, Downloader download) {
    DebugUtil::Log("[ZupRes] 后台下载 {0}（{1} 字节）", location, download.TotalBytes());
    PackageLoads::Instance().downloading.insert(location);
    download.Begin();
    co_await download.End();
    PackageLoads::Instance().downloading.erase(location);
    ZupRes::InvalidateDownloadCache();
}

}  // namespace

Text ZupRes::FindLocation(TextView path, AssetClass type) {
    if (!Ready() || path.empty()) return {};
    // The first file that is known wins, so the order of FilesOf decides between several
    // extensions.
    for (const Text& file : type.FilesOf(BelowExportRoot(path)))
        if (HasBundles() ? Package()->Knows(file) : Assets::Current().HasFile(file)) return Text(AddressRoot) + file;
    return {};
}

Ref<Asset> ZupRes::Load(TextView path, AssetClass type) {
    if (path.empty()) return nullptr;
    if (!Ready()) {
        DebugUtil::LogError("[ZupRes] 包还没初始化好就加载 {0}", path);
        return nullptr;
    }
    Text location = LocationOrComplaint(path, type);
    if (location.IsNone()) return nullptr;
    Ref<Asset> asset = Assets::Current().Load(type.name, PathToLoad(path));
    if (asset)
        KeepLoaded(path, type);
    else
        DebugUtil::LogError("[ZupRes] 加载失败 {0}：{1}", location, WhyNotLoaded(location));
    return asset;
}

void ZupRes::LoadAsync(TextView path, AssetClass type, AssetCallback onLoaded) {
    // Unlike Load, this is silent when the package isn't ready or the path is empty; the callback
    // still gets null.
    Text location = Ready() && !path.empty() ? LocationOrComplaint(path, type) : Text();
    if (location.IsNone()) return onLoaded(nullptr);
    // What is already held is loaded on the spot, so the callback comes before the call returns.
    if (const HeldAsset* kept = PackageLoads::Instance().handles.Find(HandleKey(path, type)); kept && *kept)
        return onLoaded(Load(path, type));
    // The path is copied into a Text, as the caller's view may be gone when the load ends.
    type.loadAsync(PathToLoad(path), [path = Text(path), type, location, onLoaded](Ref<Asset> asset) {
        if (asset)
            KeepLoaded(path, type);
        else
            DebugUtil::LogError("[ZupRes] 异步加载失败 {0}：{1}", location, WhyNotLoaded(location));
        onLoaded(asset);
    });
}

Ref<Asset> ZupRes::LoadDetached(TextView path, AssetClass type) {
    Text location = FindLocation(path, type);
    if (location.IsNone()) return nullptr;
    Ref<Asset> asset = Assets::Current().Load(type.name, PathToLoad(path));
    if (!asset) DebugUtil::LogError("[ZupRes] 加载失败 {0}：{1} {2}", location, "Failed", WhyNotLoaded(location));
    return asset;
}

void ZupRes::LoadDetachedAsync(TextView path, AssetClass type, AssetCallback onLoaded) {
    Text location = FindLocation(path, type);
    if (location.IsNone()) return onLoaded(nullptr);
    type.loadAsync(PathToLoad(path), [location, onLoaded](Ref<Asset> asset) {
        if (!asset)
            DebugUtil::LogError("[ZupRes] 异步加载失败 {0}：{1} {2}", location, "Failed", WhyNotLoaded(location));
        onLoaded(asset);
    });
}

void ZupRes::Release(TextView path, AssetClass type) { PackageLoads::Instance().handles.erase(HandleKey(path, type)); }

void ZupRes::ReleaseUnder(TextView prefix) {
    Text start = AssetPath(prefix);
    int released = PackageLoads::Instance().handles.RemoveIf([&](const auto& handle) {
        // Skips the class in the key, so "sprite:ui/shop" is compared as "ui/shop". The prefix is
        // plain text: "ui/shop" also takes "ui/shopping".
        return StartsWith(handle.key.View().substr(handle.key.View().find(':') + 1), start);
    });
    if (released > 0) Assets::Current().UnloadUnused(start);
}

void ZupRes::UnloadUnusedAssets() {
    if (Ready()) Assets::Current().UnloadUnused();
}

bool ZupRes::IsAvailableAt(const Text& location) {
    return !location.IsNone() && (Simulated() || !Package()->NeedsDownload(BelowExportRoot(location)));
}

void ZupRes::DownloadLocation(const Text& location) {
    if (location.IsNone() || IsAvailableAt(location) || PackageLoads::Instance().downloading.contains(location)) return;
    DownloadBehindTheGame(location, Package()->FetchAddress(BelowExportRoot(location)));
}

}  // namespace assets
