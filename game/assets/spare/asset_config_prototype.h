// For packing: the bundle groups as patterns of folders, from which the configuration's lists of bundles are made.
#pragma once

#include "game/assets/asset_config_controller.h"

namespace assets {

struct AssetConfigPrototype {
    static constexpr const char* Path = "Settings/AssetConfigPrototype";

    // A path's last part is a pattern for the names of folders. A path with "\/" in it is one for whole paths.
    List<BundleGroup> Groups;

    static AssetConfigPrototype& Instance();

    // Replaces the configuration's groups by what the patterns find below the export root. Without `includeOutside` its
    // bundles of the public library stay as they are.
    void Modify(AssetConfigController& config, bool includeOutside) const;
};

}  // namespace assets
