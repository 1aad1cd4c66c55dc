// How a town's pictures are grouped into atlases by their depth, for a tool that packs them. Depths are whole numbers
// here: DecorationPropertyComponent::FloatZToIntZ.
#pragma once

#include <set>

#include "engine/base/list.h"
#include "engine/base/map.h"
#include "engine/draw/atlas.h"
#include "game/rooms.h"

namespace deco {

struct DecorationAtlas {
    std::set<int> IntZSet;
    // A tile is a sprite on a grid. The maps lead from what was drawn to what is packed.
    List<Ref<Sprite>> SpriteSet, TileSet;
    Map<const Sprite*, Ref<Sprite>> SpriteDict, TileDict;
};

struct DecorationAtlasGroup {
    // The first atlas that has this depth; without one the index is -1.
    static bool TryFindAtlasIndex(const DecorationAtlasGroup& atlasGroup, int intZ, int& index);

    Text GroupName;
    List<DecorationAtlas> AtlasList;
};

struct DecorationAtlasArea {
    int CalculateAtlasCount() const;

    Text AreaName;
    DecorationAtlasGroup SpriteRendererAtlasGroup, TileMapAtlasGroup;
    DecorationAtlasGroup InInitiaSpriteRendererAtlasGroup, InInitiaTileMapAtlasGroup;  // before anything is built
};

struct DecorationAtlasWorld {
    // Of the surface and all areas, or only of the areas that are marked.
    int CalculateAtlasCount(bool isAll, const Map<int, bool>& areaDict) const;

    DecorationAtlasArea Surface;
    Map<int, DecorationAtlasArea> AreaDict;
};

// One atlas, told flat.
struct DecorationAtlasConfig {
    int AreaId = 0;
    bool IsHD = false;
    int AtlasIndex = 0, AllAtlasIndex = 0;  // in its area; among all
    float MinZ = 0, MaxZ = 0;
    List<Text> Sprites{};
};

}  // namespace deco
