/*
 * Applies RECORD to the editor's row types and does the arithmetic of points and boxes. Size and
 * containment go through GetMin and GetMax, because a box may name its corners in any order.
 */
#include "game/config/spare/map_editor_rows.h"

#include <algorithm>

#include "engine/base/format.h"
#include "engine/base/record.h"

namespace config {

RECORD(MapCoord)
RECORD(MapRegion)
RECORD(Decoration)
RECORD(SupplyArea)

void MapCoord::DoOffset(float xOffset, float yOffset) {
    CoordX += xOffset;
    CoordY += yOffset;
}

Text MapCoord::ToString() const { return Format("x:{0} y:{1}", CoordX, CoordY); }

// Corners (5, 1) and (2, 4) give the minimum (2, 1) and the maximum (5, 4).
Vec2 MapRegion::GetMin() const { return {std::min(x, x1), std::min(y, y1)}; }
Vec2 MapRegion::GetMax() const { return {std::max(x, x1), std::max(y, y1)}; }

Rect MapRegion::GetRect() const {
    Vec2 centre = GetCenter(), size = getSize();
    return {centre.x, centre.y, size.x, size.y};
}

bool MapRegion::Contains(float pointX, float pointY) const {
    Vec2 min = GetMin(), max = GetMax();
    return pointX >= min.x && pointX <= max.x && pointY >= min.y && pointY <= max.y;
}

void MapRegion::DoOffset(float xOffset, float yOffset) {
    // Both corners have to move together; shifting one alone would resize the box.
    x += xOffset;
    x1 += xOffset;
    y += yOffset;
    y1 += yOffset;
}

}  // namespace config
