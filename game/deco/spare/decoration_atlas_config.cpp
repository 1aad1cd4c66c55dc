/*
 * Searches a group for the atlas that holds a depth, and adds up atlases by area and by world.
 */
#include "game/deco/spare/decoration_atlas_config.h"

namespace deco {

bool DecorationAtlasGroup::TryFindAtlasIndex(const DecorationAtlasGroup& atlasGroup, int intZ, int& index) {
    // The caller's index is the loop's counter, so on a hit it already holds the answer.
    for (index = 0; index < atlasGroup.AtlasList.size(); ++index)
        if (atlasGroup.AtlasList[index].IntZSet.contains(intZ)) return true;
    index = -1;
    return false;
}

int DecorationAtlasArea::CalculateAtlasCount() const {
    return SpriteRendererAtlasGroup.AtlasList.size() + TileMapAtlasGroup.AtlasList.size() +
           InInitiaSpriteRendererAtlasGroup.AtlasList.size() + InInitiaTileMapAtlasGroup.AtlasList.size();
}

// With 4 atlases on the surface, 3 in area 101 and 2 in area 102, all gives 9; with only 101
// marked it is 3.
int DecorationAtlasWorld::CalculateAtlasCount(bool isAll, const Map<int, bool>& areaDict) const {
    int count = isAll ? Surface.CalculateAtlasCount() : 0;
    for (const auto& [areaId, area] : AreaDict)
        if (isAll || areaDict.Get(areaId)) count += area.CalculateAtlasCount();
    return count;
}

}  // namespace deco
