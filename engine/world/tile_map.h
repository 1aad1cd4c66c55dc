// Sprites of one atlas on a grid: a lawn, a paved square. Each has its pivot on the middle of its cell.
//
//     <TileMap atlas="sprites/town" cell="0.5 0.5" tiles="tulip rose tulip / rose . rose"/>
#pragma once

#include "engine/draw/atlas.h"
#include "engine/world/renderer.h"

namespace engine {

enum class TileGrid { Rectangle, Isometric };

class TileMap : public Renderer {
    COMPONENT(TileMap)
public:
    Shown<Ref<Atlas>> atlas;
    // Names of sprites in rows, the farthest first; "/" ends a row, "." is an empty cell. The first cell is on the
    // node.
    Shown<Text> tiles;
    Shown<Vec2> cell{{1, 1}};
    // Rows run to the right and follow each other downwards; among diamonds, down to the right and down to the left.
    Shown<TileGrid> grid{TileGrid::Rectangle};

    void Fields(FieldList& f) override;
    Rect LocalBounds() const override;
    void Draw(Painter& painter) override;

private:
    struct Tile {
        Ref<Sprite> sprite;
        int column, row;
    };
    const std::vector<Tile>& Tiles() const;
    Rect AreaOf(const Tile& tile) const;

    mutable std::vector<Tile> read;
    mutable Text readText;
    mutable Ref<Atlas> readAtlas;
};

}  // namespace engine
