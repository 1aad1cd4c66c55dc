/*
 * Finds a board's models by path and derives copies, shapes, sizes, tints and resting places from
 * them. A missing model is an ordinary case: lookups answer with null, no tint or a unit box, and
 * callers go on without it. Which models exist also sets the mode, as ItemScale and SlotY branch
 * on whether there are items or a plate. The plate's position comes from its bounds, and SlotY
 * builds on that position, so a change to the plate's numbers moves the blocks with it.
 */
#include "game/sorting_puzzle/view/board_look.h"

namespace sorting_puzzle {

constexpr float BlockOnPlateScale = 0.6333333f;

// The quoted names differ from some members: keyScale stands for ArtKeyScale. A member that is not
// listed, such as KeyFlyTime, is not offered to the list.
void BoardLook::Fields(FieldList& f) {
    f("models", Models);
    f("itemScaleBoost", ItemScaleBoost);
    f("itemStretch", ItemStretch);
    f("lateralSpread", LateralSpread);
    f("streamHeightRatio", StreamHeightRatio);
    f("plateScale", PlateScale);
    f("plateItemHalf", PlateItemHalf);
    f("plateFloorY", PlateFloorY);
    f("plateFarSlotZ", PlateFarSlotZ);
    f("plateSlotPitch", PlateSlotPitch);
    f("tagSlotIconSize", TagSlotIconSize);
    f("keyScale", ArtKeyScale);
    f("keyLift", ArtKeyLift);
    f("keyScreenUp", ArtKeyScreenUp);
    f("keyScreenRight", ArtKeyScreenRight);
    f("tapeY", ArtTapeY);
    f("tunnelRiseDepth", TunnelRiseDepth);
    f("beltScale", ArtBeltScale);
    f("portalOffset", ArtPortalOffset);
    f("beltColour", BeltColour);
    f("beltInnerColour", BeltInnerColour);
    f("beltRimColour", BeltRimColour);
    f("arrowSpacing", ArrowSpacing);
    f("arrowSize", ArrowSize);
    f("bayPullMax", BayPullMax);
    f("bayRockGap", BayRockGap);
}

Ref<Node> BoardLook::Instantiate(TextView path, Ref<Node> parent) const {
    Ref<Node> model = Model(path);
    if (!model) return nullptr;
    Ref<Node> copy = model->CopyInto(parent);
    copy->SetName(model->Name());
    SetLayerBelow(*copy, parent->Layer());
    return copy;
}

Ref<SolidShape> BoardLook::ShapeOf(TextView path) const {
    Ref<Node> model = Model(path);
    Ref<ShapeRenderer> renderer = model ? model->GetBelow<ShapeRenderer>(true) : nullptr;
    return renderer ? *renderer->shape : nullptr;
}

Box BoardLook::BoundsOf(TextView path) const {
    Ref<SolidShape> shape = ShapeOf(path);
    return shape ? shape->Bounds() : Box::Around({}, {1, 1, 1});
}

Ref<Node> BoardLook::BlockModel(const Text& color, bool hidden) const {
    Ref<Node> models = Model(ItemMode() ? "Items" : "Blocks");
    if (!models || color.IsEmpty()) return nullptr;
    // A hidden block has the same model whatever its colour, but an empty colour yields none even
    // then.
    return models->Find(hidden ? TextView("hidden") : color.View());
}

// Without a plate an item is given a block's volume, but no more than its box, and is then stretched towards that.
Vec3 BoardLook::ItemScale(const Node& item) const {
    Ref<ShapeRenderer> renderer = item.GetBelow<ShapeRenderer>(true);
    if (!ItemMode() || !renderer) return item.LocalScale() * (UsePlate() ? BlockOnPlateScale : 1);
    if (UsePlate()) return item.LocalScale() * PlateScale;
    Vec3 size = renderer->LocalBounds().Size();
    // Each part is the factor that would fill the block's box along that axis; the lower limit
    // guards against flat items.
    Vec3 fit(BlockW / std::max(size.x, 1e-4f), BlockW / std::max(size.y, 1e-4f), BlockD / std::max(size.z, 1e-4f));
    // The cube root is the one factor that gives the item's box the block's volume. A unit cube
    // has fits of 1.503, 1.503 and 1.002, and its boosted 1.51 is cut to 1.002. The default
    // stretch of 0.35 then widens x and y to about 1.18.
    float even = std::min({std::cbrt(fit.x * fit.y * fit.z) * ItemScaleBoost, fit.x, fit.y, fit.z});
    return item.LocalScale() * Lerp(Vec3(even, even, even), fit, ItemStretch);
}

std::optional<Colour> BoardLook::TintOf(const Text& color) const {
    // The tint is read from the open model, so a hidden block does not change it.
    Ref<Node> model = BlockModel(color, false);
    Ref<ShapeRenderer> renderer = model ? model->GetBelow<ShapeRenderer>(true) : nullptr;
    return renderer ? std::optional(*renderer->paint) : std::nullopt;
}

void BoardLook::TintArt(const Node& art, const Text& color) const {
    std::optional<Colour> tint = TintOf(color);
    if (!tint) return;
    for (Ref<ShapeRenderer> renderer : art.AllBelow<ShapeRenderer>(true)) renderer->paint = *tint;
    // Shapes all take the paint, but a sprite card does so just when it is tagged for it.
    for (Ref<SpriteCard> card : art.AllBelow<SpriteCard>(true))
        if (card->node->Tag() == "Painted") card->colour = *tint;
}

// Its underside lies on the ground, and its far slot where a plain bay has it.
Vec3 BoardLook::PlateRootPos() const {
    // The lowest point is scaled like the plate, which puts the underside at PlateBaseY. By
    // default z is 3.59 - 0.925 * 1.855, about 1.87.
    return {0, PlateBaseY() - BoundsOf("Plate").low.y * PlateScale, SlotFarthest - PlateScale * PlateFarSlotZ};
}

float BoardLook::SlotY() const {
    // The floor is in model units and gets scaled; the item's half height is a world length and is
    // added as it is.
    return UsePlate() ? PlateRootPos().y + PlateFloorY * PlateScale + PlateItemHalf : SlotHeight;
}

void SetLayerBelow(Node& root, int layer) {
    if (root.Layer() != layer) root.SetLayer(layer);
    // The walk goes on below a node whose layer already fits, since its children may differ.
    for (int i = 0; i < root.ChildCount(); ++i) SetLayerBelow(*root.Child(i), layer);
}

std::optional<Box> ShownBounds(const Node& root) {
    // Starting from no box, not an empty one at the origin, keeps the origin out of the result.
    std::optional<Box> all;
    for (Ref<ShapeRenderer> shape : root.AllBelow<ShapeRenderer>())
        all = all ? all->Merged(shape->Bounds()) : shape->Bounds();
    return all;
}

}  // namespace sorting_puzzle
