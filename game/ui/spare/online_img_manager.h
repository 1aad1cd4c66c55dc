// Pictures by their address on the web. Each is fetched once a run, and lies in the download folder from then on.
//
//     OnlineImgManager::Instance().LoadImage(address, [](bool success, Ref<Sprite> picture) { ... });
#pragma once

#include "engine/draw/atlas.h"
#include "game/core/singletons.h"

namespace ui {

class OnlineImgManager : public Singleton<OnlineImgManager> {
public:
    // The picture is none without success. One that is on the device comes within the call.
    void LoadImage(const Text& url, Function<void(bool, const Texture&)> callback, bool forceRefresh = false);
    // Its pivot is its lower left corner.
    void LoadImage(const Text& url, Function<void(bool, Ref<Sprite>)> callback, bool forceRefresh = false);
    void DownloadImage(const Text& url, Function<void(bool)> callback);

private:
    Texture LocalLoad(const Text& url) const;
    bool Save(const Text& url, BytesView picture);

    Map<Text, Text> onlineImgs;  // the files, by address
};

}  // namespace ui
