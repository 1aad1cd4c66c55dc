// The bundles that a restaurant needs before it can be played. Its background is always its own.
#pragma once

#include "engine/base/format.h"
#include "game/assets/asset_group.h"
#include "game/core/settings/asset_bundle_enum.h"
#include "game/progress/remote_map_ids.h"

namespace progress {

class AssetCheckCooking {
public:
    static List<AssetGroup> GetResRequired(int localMapId) {
        List<AssetGroup> groups;
        for (const char* path : {"spriteatlas/cooking/map{0}atlas.ab", "spriteatlas/cooking/map{0}gameatlas.ab",
                                 "audios/bgm/bgm_map{0}.ab", "prefabs/ui/cooking/map{0}.ab", "textures/mapbg/{1}.ab"})
            groups.push_back(
                {AssetBundleEnum::MapGroup(), Format(path, CommonUtils::GetRemoteResMapId(localMapId), localMapId)});
        return groups;
    }
};

}  // namespace progress
