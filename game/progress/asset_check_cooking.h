// The bundles that a restaurant needs before it can be played. No restaurant uses another one's pictures yet.
#pragma once

#include "engine/base/format.h"
#include "engine/base/list.h"
#include "game/assets/asset_group.h"

namespace progress {

class AssetCheckCooking {
public:
    static List<AssetGroup> GetResRequired(int localMapId) {
        List<AssetGroup> groups;
        for (const char* path : {"spriteatlas/cooking/map{0}atlas.ab", "spriteatlas/cooking/map{0}gameatlas.ab",
                                 "audios/bgm/bgm_map{0}.ab", "prefabs/ui/cooking/map{0}.ab", "textures/mapbg/{0}.ab"})
            groups.push_back({"MapRes", Format(path, localMapId)});
        return groups;
    }
};

}  // namespace progress
