// What the map editor writes down about a restaurant: places and areas. The running game reads none of it.
#pragma once

#include "engine/base/list.h"
#include "engine/base/maths.h"
#include "engine/base/text.h"
#include "game/rooms.h"

namespace config {

struct MapCoord {
    float CoordX{};
    float CoordY{};

    void DoOffset(float xOffset, float yOffset);
    MapCoord GetCopy() const { return *this; }
    Text ToString() const;
};

// A box by two opposite corners, in any order.
struct MapRegion {
    float x{}, y{};
    float x1{}, y1{};

    Vec2 GetMin() const;
    Vec2 GetMax() const;
    Vec2 GetCenter() const { return {(x + x1) / 2, (y + y1) / 2}; }
    Vec2 getSize() const { return GetMax() - GetMin(); }
    // Its x and y are the centre, not a corner.
    Rect GetRect() const;
    // The edges belong to it.
    bool Contains(float pointX, float pointY) const;
    void DoOffset(float xOffset, float yOffset);
};

struct Decoration {
    int DecorationId{};
    List<Text> SrcList;
    float CoordX{};
    float CoordY{};
    int ZOrder{};
};

struct SupplyArea {
    int AreaId{};
    Text CCBName;
    Text AreaName;
    int ZOrder{};
    List<MapRegion> ResponseRegions;
    MapCoord AnchorTile;
    MapCoord ProgressTile;
};

}  // namespace config
