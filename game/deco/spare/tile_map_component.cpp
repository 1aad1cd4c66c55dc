/*
 * Keeps a list of painted cells in step with the child nodes that show them. A world point is made
 * relative to this node, snapped to the middle of its cell and turned into a text key, by which
 * cells are found; so two points in one cell mean the same entry. Created rebuilds the list from
 * the children, and Enabled then fetches their sprites again by name from the atlas. The preview
 * is a child too, but stays out of the list.
 */
#include "game/deco/spare/tile_map_component.h"

#include <algorithm>

#include "engine/base/numbers.h"
#include "engine/base/strings.h"
#include "engine/world/sprite_renderer.h"
#include "game/core/debug_util.h"

namespace deco {

constexpr float PreviewTileOpacity = 0.6f, PreviewTileZ = -1;

void TileMapComponent::Fields(FieldList& f) {
    f("atlas", TileSpriteAtalas);
    f("sprite", CurrentSprite);
    f("layout", CellLayout, {"rectangle", "isometric"});
    f("cell", CellSize);
}

// The cells that a template or a copy brings are its children.
void TileMapComponent::Created() {
    for (Ref<Node> child : node->Children()) {
        Ref<SpriteRenderer> renderer = child->Name() == CellName ? child->Get<SpriteRenderer>() : nullptr;
        // A child without a sprite can't be listed, as the sprite's name is what Enabled searches
        // the atlas for.
        if (!renderer || !*renderer->sprite) continue;
        cellList.push_back(
            {GridPositionToGridKey(GridPositionAt(child->Position())), child, (*renderer->sprite)->name});
    }
}

void TileMapComponent::Enabled() {
    RemovePreviewCell();
    DebugUtil::Log("{0}_cellList: {1}", node->Name(), cellList.size());
    // Without an atlas the cells keep the sprites that they have.
    if (!TileSpriteAtalas) return;
    for (const TileMapCell& cell : cellList)
        cell.cellObject->Get<SpriteRenderer>()->sprite = TileSpriteAtalas->Find(cell.spriteName);
}

// --- the grid --------------------------------------------------------------------------------------------------------

Vec3 TileMapComponent::WorldPositionToGridPosition(Vec3 worldPosition) const {
    Vec2 half = CellSize / 2;
    if (CellLayout == TileMapCellLayout::Rectangle) {
        // Floor, not truncation, keeps cells below zero the same size: with cells of 1 by 1, (2.3,
        // -0.4) falls in cell (2, -1), whose middle is (2.5, -0.5).
        Vec2 cell{std::floor(worldPosition.x / CellSize.x), std::floor(worldPosition.y / CellSize.y)};
        return {half + cell * CellSize, worldPosition.z};
    }
    // In half cells, a diamond's middle has one even and one odd number; else it is a corner, and the nearer one wins.
    float u = worldPosition.x / half.x, v = worldPosition.y / half.y;
    int i = RoundToInt(u), j = RoundToInt(v);
    // An even sum is a corner, so one step along the axis with the larger remainder leads to the
    // nearest middle. With cells of 2 by 1, the point (0.3, 0.1) gives u = 0.3 and v = 0.2; i and
    // j round to 0, i becomes 1, and the middle is (1, 0).
    if ((i + j) % 2 == 0) {
        if (std::abs(u - i) > std::abs(v - j))
            i += u >= i ? 1 : -1;
        else
            j += v >= j ? 1 : -1;
    }
    return {half.x * i, half.y * j, worldPosition.z};
}

Text TileMapComponent::GridPositionToGridKey(Vec3 gridPosition) {
    // Rounding to two decimals lets tiny float differences still give the same key. Middles less
    // than a hundredth apart could share one, so cells must not be that small.
    return Format("{0:#0.00}#{1:#0.00}", gridPosition.x, gridPosition.y);
}

Vec3 TileMapComponent::GridKeyToGridPosition(TextView gridKey) {
    // Expects a key in the form that GridPositionToGridKey writes. A part that isn't a number
    // counts as 0, and the depth is not in the key.
    List<Text> parts = Split(gridKey, "#");
    return {ParseFloat(parts[0]).value_or(0), ParseFloat(parts[1]).value_or(0)};
}

// --- painting --------------------------------------------------------------------------------------------------------

TileMapCell* TileMapComponent::CellAt(Vec3 position) {
    auto cell = std::ranges::find(cellList, GridPositionToGridKey(GridPositionAt(position)), &TileMapCell::gridKey);
    // The pointer leads into cellList, so it holds only until an entry is added or removed.
    return cell == cellList.end() ? nullptr : cell;
}

void TileMapComponent::AddCell(Vec3 position, Ref<Sprite> sprite) {
    TileMapCell* cell = CellAt(position);
    if (!cell) {
        Vec2 grid = GridPositionAt(position);
        cell = &cellList.emplace_back(TileMapCell{GridPositionToGridKey(grid), Node::Create(CellName, node), {}});
        cell->cellObject->SetPosition(node->Position() + grid);
    }
    cell->cellObject->GetOrAdd<SpriteRenderer>()->sprite = sprite;
    // The name has to follow the sprite, or the next Enabled would bring the old picture back.
    cell->spriteName = sprite->name;
}

void TileMapComponent::RemoveCell(Vec3 position) {
    TileMapCell* cell = CellAt(position);
    if (!cell) return;
    // The node goes first, because erasing the entry makes the pointer to it useless.
    cell->cellObject->DestroyNow();
    cellList.erase(cell);
}

void TileMapComponent::ShowPreviewCell(Vec3 position, Ref<Sprite> sprite) {
    // A preview that came along with a copied node is taken over instead of making a second one.
    if (!previewCell) previewCell = node->Find(PreviewCellName);
    if (!previewCell) {
        previewCell = Node::Create(PreviewCellName, node);
        previewCell->Add<SpriteRenderer>()->colour = Colour().WithAlpha(PreviewTileOpacity);
    }
    previewCell->Get<SpriteRenderer>()->sprite = sprite;
    previewCell->SetPosition({node->Position().XY() + GridPositionAt(position), PreviewTileZ});
}

void TileMapComponent::RemovePreviewCell() {
    if (Ref<Node> preview = std::exchange(previewCell, nullptr)) preview->DestroyNow();
}

}  // namespace deco
