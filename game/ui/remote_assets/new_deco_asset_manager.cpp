/*
 * Fetches single decoration files by key and keeps a counted record for each asset built from
 * them. A download first gets the digest text, then the file that is checked against it. Loaded
 * assets enter through BuildAssetData, and a routine started by Init regularly drops records
 * without holders. Init must run before Download, since it sets the address that the digests are
 * fetched from.
 */
#include "game/ui/remote_assets/new_deco_asset_manager.h"

#include "engine/scene/engine.h"
#include "game/assets/custom_download_subsystem.h"
#include "game/assets/download_manager.h"
#include "game/assets/file_path_tools.h"
#include "game/assets/path_manager.h"
#include "game/core/debug_util.h"
#include "game/core/routine_manager.h"
#include "game/ui/global.h"

namespace ui {

constexpr const char* AllDynResPath[] = {"ui/remotedyn", "scene/remotedyn"};
constexpr int DecoDownloadsAtOnce = 4;

void NewDecoAssetManager::Init() {
    // Whatever an earlier run left in these folders is deleted, so it can't be taken for a current
    // file.
    for (const char* folder : AllDynResPath) Engine::Current().files.Delete(PathBelow(PersistentFolder, folder));
    allRes.clear();
    httpsHeadPath = Format("{0}/{1}", FilePathTools::AssetBundleDownloadPath(), PathManager::dynSubPath);
    RoutineManager::Instance().StartRoutine(CleanForEver(this));
    DownloadManager::Instance().SetMaxDownloadsCount(DecoDownloadsAtOnce);
}

// --- fetching --------------------------------------------------------------------------------------------------------

static void DownResources(const Text& path, const Text& md5, Function<void(bool)> callback) {
    auto ended = [callback](DownloadInfo& download) {
        bool success = download.result == DownloadResult::Success;
        if (!success) DebugUtil::Log("下载失败");
        callback(success);
    };
    DownloadManager::Instance().DownloadInSeconds(PathManager::dynSubPath, path, md5, ended, nullptr);
}

void NewDecoAssetManager::Download(const Text& resKey, Function<void(bool)> callback) {
    // The table is asked with the key in lower case. An empty path counts as a missing resource.
    Text path = GlobalData::Instance().g_pathFile.DicPathFile.Get(ToLower(resKey)).path;
    if (path.IsEmpty()) {
        DebugUtil::LogWarning("缺少资源: {0}", resKey);
        return callback(false);
    }
    // Here, as with a missing key, the callback runs before Download returns; callers must be
    // ready for that.
    if (FilePathTools::IsFileExists(path)) return callback(true);
    TextView stem = path.View().substr(0, path.Bytes() - FilePathTools::GetFileExtension(path).Bytes());
    // The path and callback are captured by value because the answer may come after this call has
    // returned. Without a digest the file itself isn't requested.
    auto digestArrived = [path, callback](bool success, const HttpAnswer* response) {
        if (!success) return callback(false);
        // Trimmed, since a line break at the end of the text file would otherwise become part of
        // the digest.
        DownResources(path, Trim(response->body), callback);
    };
    CustomDownloadSubsystem::Instance().Download(Format("{0}/{1}.txt", httpsHeadPath, stem), digestArrived);
}

// --- keeping ---------------------------------------------------------------------------------------------------------

Ref<AssetData> NewDecoAssetManager::BuildAssetData(const Text& resKey, Ref<Asset> asset) {
    // A reference to the map's own slot, so a new record is stored at once. An existing one stays
    // the same object: its holders' pointers and its refCount outlast the change of asset.
    std::unique_ptr<AssetData>& record = allRes[resKey];
    if (!record) record = std::make_unique<AssetData>();
    record->resKey = resKey;
    record->asset = asset;
    return record.get();
}

Ref<Sprite> NewDecoAssetManager::LoadSpriteFromByte(const Text& name, BytesView bytes) {
    Texture texture = Texture::Decode(bytes);
    if (texture.IsNone()) {
        DebugUtil::LogError("{0} is no picture", name);
        return nullptr;
    }
    Ref<Sprite> sprite = MakeSprite(texture, {0, 0});
    sprite->name = name;
    return sprite;
}

Routine NewDecoAssetManager::CleanForEver(Ref<NewDecoAssetManager> manager) {
    // The reference is tested after each wait, before it is used, so the loop ends once the
    // manager is gone.
    for (co_await Seconds(cleanInterval); manager; co_await Seconds(cleanInterval))
        manager->CleanUnusedAsset(savedAssetOnClean);
}

void NewDecoAssetManager::CleanUnusedAsset(int keep) {
    List<AssetData*> toBeCleaned;
    for (const auto& [key, record] : allRes)
        if (record->refCount < 1) toBeCleaned.push_back(record.get());
    if (toBeCleaned.size() <= keep) return;
    // Oldest release first. With keep 3 and release times 0, 4, 7, 9 and 12, those of 0 and 4 go.
    // A record that was never held still has time 0 and goes early.
    std::ranges::stable_sort(toBeCleaned, {}, &AssetData::lastUsingTime);
    // The key is copied because erasing destroys the record that contains it.
    for (int i = 0; i < toBeCleaned.size() - keep; ++i) allRes.erase(Text(toBeCleaned[i]->resKey));
    // Comes after the erasing, when the dropped records no longer refer to their assets.
    Assets::Current().UnloadUnused();
}

}  // namespace ui
