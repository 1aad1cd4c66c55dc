// The settings of the assets. It knows only the application's version code yet.
#pragma once

#include "game/rooms.h"

namespace assets {

struct AssetConfigController {
    static constexpr const char* Path = "Settings/AssetConfigController";

    Text VersionCode = "1";

    static AssetConfigController& Instance();
};

}  // namespace assets
