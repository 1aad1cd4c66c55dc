// Single decorations that lie on the content server outside of all packages, each with its digest in a text file beside
// it. It fetches them, and keeps what was loaded from them until nobody has held it for a while.
//
// The game has no such decorations, and doesn't register it.
#pragma once

#include "game/core/sub_system.h"
#include "game/ui/remote_assets/res_object.h"

namespace ui {

class NewDecoAssetManager : public GlobalSystem<NewDecoAssetManager>, public IInitable {
public:
    static constexpr float cleanInterval = 3;
    static constexpr int savedAssetOnClean = 3;

    void Init() override;

    // Sees to it that the file of a key of the path table is in the download folder.
    void Download(const Text& resKey, Function<void(bool success)> callback);

    // The record of a key, new or with this in the place of its asset. Give it to a ResObject.
    Ref<AssetData> BuildAssetData(const Text& resKey, Ref<Asset> asset);
    // With its pivot at the lower left corner; none, with an error in the log, when the bytes are no picture.
    static Ref<Sprite> LoadSpriteFromByte(const Text& name, BytesView bytes);

    // Drops the records that nobody holds, but for so many that were held last.
    void CleanUnusedAsset(int keep);

private:
    static Routine CleanForEver(Ref<NewDecoAssetManager> manager);

    Map<Text, std::unique_ptr<AssetData>> allRes;
    Text httpsHeadPath;
};

}  // namespace ui
