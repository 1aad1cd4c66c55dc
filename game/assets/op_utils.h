// Gives back the memory of art that a screen has finished with.
#pragma once

#include "engine/base/text.h"
#include "game/rooms.h"

namespace assets {

class OpUtils {
public:
    // Frees the asset at that path, also under those who still use it. A failure is logged.
    static void UnloadObjFromBundleManager(TextView path);
    // It goes with the next unused assets, unless something still shows it.
    static void UnloadSpriteAtlas(TextView atlasName);
};

}  // namespace assets
