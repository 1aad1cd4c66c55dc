// Paints sprites on a grid of rectangles or diamonds, one child named "cell" each. It is a tool for laying a town out;
// a finished ground is drawn faster by the engine's TileMap.
#pragma once

#include "engine/base/list.h"
#include "engine/draw/atlas.h"
#include "engine/scene/node.h"
#include "game/rooms.h"

namespace deco {

enum class TileMapCellLayout { Rectangle, Isometric };

struct TileMapCell {
    Text gridKey;
    Ref<Node> cellObject;
    Text spriteName;
};

class TileMapComponent : public Component {
    COMPONENT(TileMapComponent)
public:
    static constexpr const char *CellName = "cell", *PreviewCellName = "previewCell";

    Ref<Atlas> TileSpriteAtalas;
    Ref<Sprite> CurrentSprite;
    TileMapCellLayout CellLayout = TileMapCellLayout::Rectangle;
    Vec2 CellSize{1, 1};

    // The middle of the cell at a point; both count from this node.
    Vec3 WorldPositionToGridPosition(Vec3 worldPosition) const;
    static Text GridPositionToGridKey(Vec3 gridPosition);
    static Vec3 GridKeyToGridPosition(TextView gridKey);

    // At points of the world. A cell that is there already only gets the sprite.
    void AddCell(Vec3 position, Ref<Sprite> sprite);
    void RemoveCell(Vec3 position);
    void ShowPreviewCell(Vec3 position, Ref<Sprite> sprite);
    void RemovePreviewCell();
    // In the order of painting.
    const List<TileMapCell>& Cells() const { return cellList; }

    void Fields(FieldList& f) override;
    void Created() override;
    void Enabled() override;

private:
    Vec2 GridPositionAt(Vec3 position) const { return WorldPositionToGridPosition(position - node->Position()).XY(); }
    TileMapCell* CellAt(Vec3 position);

    Ref<Node> previewCell;
    List<TileMapCell> cellList;
};

}  // namespace deco
