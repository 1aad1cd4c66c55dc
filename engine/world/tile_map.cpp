/*
 * Turns a text of sprite names into tiles with a column and a row, and places each by its cell and
 * pivot. Bounds and drawing both go through Tiles, which reads the text again only when it or the
 * atlas has changed.
 */
#include "engine/world/tile_map.h"

#include "engine/base/strings.h"
#include "engine/draw/painter.h"
#include "engine/draw/rects.h"

namespace engine {

void TileMap::Fields(FieldList& f) {
    Renderer::Fields(f);
    f("atlas", atlas);
    f("tiles", tiles);
    f("cell", cell);
    f("grid", grid, {"rectangle", "isometric"});
}

const std::vector<TileMap::Tile>& TileMap::Tiles() const {
    // Without an atlas the comparison below may find nothing changed, so the old tiles have to go
    // first.
    if (!*atlas) read.clear();
    if (readAtlas == *atlas && readText == *tiles) return read;
    readAtlas = *atlas;
    readText = *tiles;
    read.clear();
    if (!readAtlas) return read;
    int column = 0, row = 0;
    for (const Text& name : Split(readText, " ", EmptyPieces::Drop)) {
        if (name == "/") {
            column = 0;
            ++row;
            continue;
        }
        if (Ref<Sprite> sprite = name == "." ? nullptr : readAtlas->Find(name)) read.push_back({sprite, column, row});
        // Also counts an empty cell, so what follows keeps its column.
        ++column;
    }
    return read;
}

Rect TileMap::AreaOf(const Tile& tile) const {
    float column = float(tile.column), row = float(tile.row);
    // Among diamonds, column 2 of row 0 lies at (1, -1) and column 0 of row 2 at (-1, -1), in
    // cells.
    Vec2 middle = grid == TileGrid::Isometric ? Vec2{column - row, -column - row} / 2 : Vec2{column, -row};
    Vec2 size = tile.sprite->Size(), corner = middle * *cell - tile.sprite->pivot * size;
    return {corner.x, corner.y, size.x, size.y};
}

Rect TileMap::LocalBounds() const {
    if (Tiles().empty()) return {};
    Rect bounds = AreaOf(read.front());
    for (const Tile& tile : read) bounds = Around(bounds, AreaOf(tile));
    return bounds;
}

void TileMap::Draw(Painter& painter) {
    for (const Tile& tile : Tiles()) painter.DrawSprite(tile.sprite->region, AreaOf(tile));
}

}  // namespace engine
