// How a board looks: the models that it is made of, and the lengths and times that go with them. A look is a template
// of models, each a child by its name; what it lacks is left out without a word. Tessart/Prefabs/Cakes is the one that
// is played, Tessart/Prefabs/Cubes the one whose blocks burst into rigid bodies.
//
//     Items/CODE, Items/hidden    one item for a block; without any, Blocks/CODE and Chunks/Round, Corner, Middle,
//     Plain Plate, TagPlate             a bay's body, around its middle; without a plate, Carrier from the bay's mouth
//     Mech_Ice, Mech_Lock, …      in the frame of that body. One with an animator leaves by its state "open"
//     Carpets/…, Tapes/…          pieces that join over several bays
//     ArtBelt, ArtPortal          a cross-section and a hood; without them ribbons and gates
//     Key, Arrow, CheckMark, Badges/NAME, Floor, BeltMeter
//
// A bay's own frame has its mouth at z 0 and runs along z, away from the belt. Slot 0 is the far one.
#pragma once

#include "engine/assets/template.h"
#include "engine/solid/solids.h"
#include "game/rooms.h"

namespace sorting_puzzle {

constexpr float BlockW = 1.503f, BlockD = 1.002f;
constexpr float BayW = 2.26f, BayH = 2.526f, BayL = 4.844f;
constexpr float SlotPitch = 1.002f, SlotHeight = 1.7f, SlotFarthest = 3.59f;
constexpr float BeltW = 1.207f, BeltHalfW = BeltW / 2;
constexpr float LayoutUnit = 2.32f;
constexpr float ArtBeltSurfaceY = 0.383f, ArtBeltHalfWidth = 0.531f;  // before ArtBeltScale

constexpr Vec3 WorldUp{0, 1, 0};
inline Quat Yaw(float degrees) { return Quat::AngleAxis(degrees, WorldUp); }
// 0 at both ends of a share from 0 to 1, and 1 in its middle.
inline float Hump(float share) { return std::sin(share * static_cast<float>(M_PI)); }
inline float SmoothShare(float share) { return share * share * (3 - 2 * share); }

class BoardLook : public Component {
    COMPONENT(BoardLook)
public:
    Ref<Template> Models;

    float ItemScaleBoost = 1.15f, ItemStretch = 0.35f;  // of items without a plate
    float LateralSpread = 0.3f;                         // of chunks on the belt, in its widths
    float StreamHeightRatio = 0.16f;                    // of their middles, in a block's widths

    // Of the plate, in its model's units, but for the half height of an item.
    float PlateScale = 0.925f, PlateItemHalf = 0.45f, PlateFloorY = 0.195f, PlateFarSlotZ = 1.855f;
    float PlateSlotPitch = 1.1f, TagSlotIconSize = 0.9f, TagSlotIconLift = 0.02f;

    float ArtKeyScale = 0.7f, ArtKeyLift = 0.5f, ArtKeyScreenUp = 0.35f, ArtKeyScreenRight = 0;
    float ArtTapeY = 0.55f, ArtFaceYaw = 0;
    float TunnelRiseDelay = 0.2f, TunnelRiseTime = 0.3f, TunnelRiseDepth = 0.8f;
    float TapeShrinkTime = 0.35f, CarpetShrinkTime = 0.35f;

    float ArtBeltScale = 0.925f, ArtPortalOffset = 0.62f;
    Colour BeltColour, BeltInnerColour, BeltRimColour;  // of the ribbons and gates
    float BeltWallHeight = 0.34f, BeltRim = 0.33f, PortalPostWidth = 0.34f, PortalHeight = 1.6f, FloorInset = 0.5f;
    float BeltFriction = 0.1f, ChunkFriction = 0.3f;
    float ArrowSpacing = 2.4f, ArrowSize = 0.38f;  // in belt widths
    float ArrowSpeedIdle = 0.25f, ArrowSpeedLoaded = 0.375f, ArrowSpeedLerp = 0.5f;
    float BayPullMax = 2, BayRockGap = 0.1f;

    Vec3 ArtBeltMeterScreenCenter{0, 1.74f, -0.03f};
    float ArtBeltMeterScreenHalfW = 0.55f, ArtBeltMeterWidth = 1.62f;

    float ShuffleMoveTime = 0.45f, ShuffleHop = 1.1f, ShuffleBackHopRatio = 0.4f, ShuffleStagger = 0.04f;
    float TapGapTolerance = 0.35f;
    float KeyFlyDelay = 0.2f, KeyFlyTime = 0.45f, KeyFlyArc = 1.5f, KeyFlyStagger = 0.08f;
    float KeyVanishTime = 0.15f, KeyLandLift = 0.3f;

    void Fields(FieldList& f) override;

    Ref<Node> Model(TextView path) const { return Models ? Models->root->Find(path) : nullptr; }
    // A copy under the model's own name, on its parent's layer; none without that model.
    Ref<Node> Instantiate(TextView path, Ref<Node> parent) const;
    Ref<SolidShape> ShapeOf(TextView path) const;
    Box BoundsOf(TextView path) const;  // of its first shape; without one, of the unit cube

    bool UsePlate() const { return bool(Model("Plate")); }
    bool UseArtBelt() const { return bool(Model("ArtBelt")); }
    bool ItemMode() const { return bool(Model("Items")); }

    Ref<Node> BlockModel(const Text& color, bool hidden) const;
    Vec3 ItemScale(const Node& item) const;
    std::optional<Colour> TintOf(const Text& color) const;
    // Paints what takes paint, in a node and below it.
    void TintArt(const Node& art, const Text& color) const;

    float PlateBaseY() const { return UseArtBelt() ? -ArtBeltSurfaceY * ArtBeltScale : 0; }
    Vec3 PlateRootPos() const;
    float PlateTipZ() const { return PlateRootPos().z + BoundsOf("Plate").low.z * PlateScale; }
    float PlateNearSlotZ() const { return PlateFarSlotZ - 3 * PlateSlotPitch; }
    float SlotY() const;  // of a block's middle
    float StreamLateral() const { return LateralSpread * BeltW; }
    float StreamHeight() const { return BlockW * StreamHeightRatio; }
};

void SetLayerBelow(Node& root, int layer);
// Around the shapes in a node and below it that are shown; none without any.
std::optional<Box> ShownBounds(const Node& root);

}  // namespace sorting_puzzle
