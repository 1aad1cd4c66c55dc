/*
 * Hands out pictures by address, as textures or as sprites made from them. A picture whose file is
 * known is decoded from it; otherwise it is downloaded, written to a file and read back. The map
 * from address to file lives only in memory, so files of an earlier run are not looked for.
 */
#include "game/ui/spare/online_img_manager.h"

#include "engine/base/ciphers.h"
#include "engine/scene/engine.h"
#include "game/assets/custom_download_subsystem.h"
#include "game/assets/file_path_tools.h"
#include "game/core/debug_util.h"

namespace ui {

void OnlineImgManager::LoadImage(const Text& url, Function<void(bool, const Texture&)> callback, bool forceRefresh) {
    // A saved file that can't be read or decoded gives no texture, and so leads to a new download
    // just as forceRefresh does.
    if (Texture saved = forceRefresh ? Texture() : LocalLoad(url); !saved.IsNone()) return callback(true, saved);
    DownloadImage(url, [this, url, callback](bool success) {
        // Success here means only that the file was written. An answer that isn't a picture is
        // found out by decoding, and reported as a failure.
        Texture texture = success ? LocalLoad(url) : Texture();
        callback(!texture.IsNone(), texture);
    });
}

void OnlineImgManager::LoadImage(const Text& url, Function<void(bool, Ref<Sprite>)> callback, bool forceRefresh) {
    auto asSprite = [url, callback](bool success, const Texture& texture) {
        Ref<Sprite> sprite = success ? MakeSprite(texture, {0, 0}) : nullptr;
        if (sprite) sprite->name = url;
        callback(success, sprite);
    };
    LoadImage(url, asSprite, forceRefresh);
}

void OnlineImgManager::DownloadImage(const Text& url, Function<void(bool)> callback) {
    CustomDownloadSubsystem::Instance().Download(url, [this, url, callback](bool success, const HttpAnswer* response) {
        // The answer is touched only after success, as the && stops before Save otherwise.
        callback(success && Save(url, response->body));
    });
}

Texture OnlineImgManager::LocalLoad(const Text& url) const {
    const Text* file = onlineImgs.Find(url);
    std::optional<Bytes> bytes = file ? Engine::Current().files.Read(*file) : std::nullopt;
    return bytes ? Texture::Decode(*bytes) : Texture();
}

// Named by a digest: many addresses end alike, and none may choose its own path.
bool OnlineImgManager::Save(const Text& url, BytesView picture) {
    Text file = Format("{0}/room_img/{1}", FilePathTools::persistentDataPath_Platform, Hex(Sha256(url)));
    if (!Engine::Current().files.Write(file, picture)) return false;
    // Entered only once the file is written, so a failed write leaves an earlier entry as it was.
    onlineImgs[url] = file;
    DebugUtil::Log("file saved, url = {0}, file = {1}", url, file);
    return true;
}

}  // namespace ui
