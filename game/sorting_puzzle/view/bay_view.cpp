/*
 * Builds the nodes of the bays and fits them to the belt and to each other. BayBuilder makes one
 * bay from the board's data and the look: collider, body, mechanisms and badge. PullToBelt then
 * slides the bay along its axis until it touches the belt, and JoinNeighbours links bays under a
 * shared carpet or tape. That order matters, because neighbours and tapes are measured from where
 * the bays stand. In a bay's own frame the belt lies towards negative z.
 */
#include "game/sorting_puzzle/view/bay_view.h"

#include "engine/base/strings.h"
#include "engine/world/colliders.h"
#include "game/core/debug_util.h"
#include "game/second_game/framework/res_tool.h"

namespace sorting_puzzle {
namespace {

constexpr TextView RailPoseVertical = "竖放餐车", RailPoseHorizontal = "横放餐车";
constexpr TextView FoodAtlas = "SpriteAtlasTessartHud";
constexpr float BadgeY = SlotHeight + BlockW / 2 + 0.05f, BadgeSize = 1.808f;
// PullToBelt tries places this far apart, so a bay may end up to 0.02 past the first touch.
constexpr float PullStep = 0.02f;

Ref<Node> MakeChild(TextView name, Ref<Node> parent) {
    Ref<Node> child = Node::Create(name, parent);
    child->SetLayer(parent->Layer());
    return child;
}

// In the frame of the bay's body.
Ref<Node> MakeArtMech(const BoardLook& look, TextView name, Ref<Node> pivot) {
    // A model that the look lacks is replaced by an empty node, so the result can be used
    // unchecked. With plates, the node takes the plate's place and scale, and whatever is laid
    // under it is measured in the plate's units.
    Ref<Node> mechanism = look.Instantiate(name, pivot);
    if (!mechanism) mechanism = MakeChild(name, pivot);
    mechanism->SetActive(false);
    if (!look.UsePlate()) return mechanism;
    mechanism->SetLocalPosition(look.PlateRootPos());
    mechanism->SetLocalScale(look.PlateScale);
    return mechanism;
}

RailRig::Pose PoseOf(const Node& node) { return {node.LocalPosition(), node.LocalScale(), node.LocalRotation()}; }

// Serves for one bay: it keeps references to the look and the bay, which must outlive it, and
// gathers the result in view.
class BayBuilder {
public:
    BayBuilder(const BoardLook& look, const BayRuntime& bay) : look(look), bay(bay) {}

    BayView Build(Vec3 place, Ref<Node> parent, float cameraYaw) {
        view.Id = bay.Id;
        view.Root = MakeChild("Bay_" + bay.Id, parent);
        view.Root->SetPosition(place);
        view.Root->SetRotation(Yaw(bay.Rot));
        BuildCollider();
        view.Pivot = MakeChild("Pivot", view.Root);
        BuildCarrierModel();
        BuildMechanisms(cameraYaw);
        BuildBadge();
        // Comes last, because it walks the finished tree for nodes tagged as billboards, the tag
        // icons and the badge among them.
        CollectBillboards(*view.Root);
        return view;
    }

private:
    void BuildCollider() {
        Ref<Node> node = MakeChild("Collider", view.Root);
        Ref<BoxCollider> box = node->Add<BoxCollider>();
        box->size = {BayW, BayH, BayL};
        // A box is placed by its centre. Half the height and half the length put its floor at y 0
        // and its near end at the root, so the bay stretches from its mouth towards positive z.
        box->centre = {0, BayH / 2, BayL / 2};
        node->Add<BayClickTarget>()->BayId = bay.Id;
    }

    void BuildCarrierModel() {
        view.ModelRoot = MakeArtMech(look, "Model Root", view.Pivot);
        view.ModelRoot->SetActive(true);
        // The tag's own plate needs a tag, a look with plates and the model itself; if one is
        // missing, the bay gets the plain plate or the carrier.
        bool hasTagPlate = !bay.Tag.IsNone() && look.UsePlate() && look.Model("TagPlate");
        look.Instantiate(hasTagPlate ? "TagPlate" : look.UsePlate() ? "Plate" : "Carrier", view.ModelRoot);
        look.TintArt(*view.ModelRoot, bay.Tag);
        // The icons come after this gathering and enter Body by themselves.
        for (Ref<ShapeRenderer> part : view.ModelRoot->AllBelow<ShapeRenderer>(true)) view.Body.push_back(part);
        if (hasTagPlate) AddTagSlotIcons();
    }

    void AddTagSlotIcons() {
        Ref<Sprite> sprite = ResTool::GetSprite(FoodAtlas, "qz_food_dark_" + ToLower(bay.Tag));
        // Runs from the far slot towards the belt: icon 0 lies at PlateFarSlotZ, icon 3 three
        // pitches nearer. Without a sprite the loop does not start.
        for (int i = 0; sprite && i < 4; ++i) {
            Ref<Node> icon = MakeChild(Format("TagSlotIcon{0}", i), view.ModelRoot);
            icon->SetLocalPosition(
                {0, look.PlateFloorY + look.TagSlotIconLift, look.PlateFarSlotZ - look.PlateSlotPitch * i});
            icon->SetTag("Billboard");
            Ref<SpriteCard> card = icon->Add<SpriteCard>();
            card->sprite = sprite;
            card->width = look.PlateSlotPitch * look.TagSlotIconSize;
            card->colour = Colour().WithAlpha(0.5f);
            view.Body.push_back(card);
        }
    }

    Ref<Node> Mechanism(TextView name, bool isWanted) {
        // The model is checked first, since MakeArtMech would put an empty node in its place. Null
        // tells later code that the bay has no such mechanism.
        return isWanted && look.Model(name) ? MakeArtMech(look, name, view.Pivot) : nullptr;
    }

    void BuildMechanisms(float cameraYaw) {
        view.Lid = Mechanism("Mech_Lid", true);
        view.Ice = Mechanism("Mech_Ice", !bay.Ice.empty());
        view.Lock = Mechanism("Mech_Lock", !bay.Lock.IsNone());
        view.Curtain = Mechanism("Mech_Curtain", !bay.Curtain.IsNone());
        view.Barrier = Mechanism("Mech_Barrier", bay.Rock);
        view.Carpet = Mechanism("Mech_Carpet", bay.CarpetCovered);
        view.Tunnel = Mechanism("Mech_Tunnel", bay.Tunnel);
        // The difference is the bay's turn as the camera sees it.
        if (view.Lid) UprightLidBell(bay.Rot - cameraYaw);
        if (view.Lock) look.TintArt(*view.Lock, bay.Lock);
        if (view.Curtain) ShowCurtainsFood();
        if (view.Barrier && look.UsePlate()) BuildRail();
        if (view.Tunnel) FindTunnelsParts();
        if (bay.CarpetCovered && look.UsePlate() && look.Model("Carpets")) BuildCarpetPieces();
    }

    // The tick on a lid reads the same way in every row.
    void UprightLidBell(float bayYaw) {
        for (TextView name : {"order1", "order2"})
            if (Ref<Node> part = view.Lid->FindDescendant(name))
                part->SetLocalRotation(Yaw(-bayYaw) * part->LocalRotation());
    }

    // By its sprite, or else by its item.
    void ShowCurtainsFood() {
        look.TintArt(*view.Curtain, bay.Curtain);
        Ref<SpriteCard> card = view.Curtain->GetBelow<SpriteCard>(true);
        if (!card) return;
        card->sprite = ResTool::GetSprite(FoodAtlas, "qz_food_" + ToLower(bay.Curtain));
        // The item is made only when the sprite is missing. It takes the card's place under the
        // same parent, at 0.55 of its own scale.
        Ref<Node> item = *card->sprite ? nullptr : look.Instantiate("Items/" + bay.Curtain, card->node->Parent());
        if (!item) return;
        item->SetName("CurtainIcon");
        item->SetLocalPosition(card->node->LocalPosition());
        item->SetLocalScale(item->LocalScale() * 0.55f);
    }

    void BuildRail() {
        Ref<Node> vertical = view.Barrier->Find(RailPoseVertical), horizontal = view.Barrier->Find(RailPoseHorizontal);
        // One node is enough: a missing pose is taken from the other. If both are missing, Rail
        // stays empty, and BayReach then reckons without a barrier.
        Ref<Node> rail = vertical ? vertical : horizontal;
        if (!rail)
            return DebugUtil::LogError("[Tessart] Mech_Barrier 里找不到「竖放餐车」「横放餐车」节点，路障不显示");
        // Both poses are read before the horizontal node is destroyed; from then on the one bar
        // moves between them.
        view.Rail = {rail, PoseOf(*rail), PoseOf(horizontal ? *horizontal : *rail)};
        if (vertical && horizontal) horizontal->DestroyNow();
    }

    void FindTunnelsParts() {
        view.TunnelSpawn = view.Tunnel->FindDescendant("FoodSpawn");
        view.TunnelCount = view.Tunnel->GetBelow<TextCard>(true);
    }

    void BuildCarpetPieces() {
        view.Carpet = MakeArtMech(look, "Mech_Carpet", view.Pivot);
        // One copy of each piece in the Carpets model, all hidden at first.
        for (Ref<Node> piece : look.Model("Carpets")->Children())
            look.Instantiate("Carpets/" + piece->Name(), view.Carpet)->SetActive(false);
    }

    void BuildBadge() {
        if (!look.Model("Badges")) return;
        // Hangs from Root and not from Pivot, so it does not follow when the body moves on its
        // pivot.
        view.Badge = MakeChild("Badge", view.Root);
        view.Badge->SetLocalPosition({0, BadgeY, BayL / 2});
        view.Badge->SetTag("Billboard");
        view.Badge->Add<SpriteCard>()->width = BadgeSize;
        view.Badge->SetActive(false);
    }

    void CollectBillboards(const Node& node) {
        if (node.Tag() == "Billboard") view.Billboards.push_back(&node);
        for (Ref<Node> child : node.Children()) CollectBillboards(*child);
    }

    const BoardLook& look;
    const BayRuntime& bay;
    BayView view;
};

// How far towards the belt the barrier reaches, in the bay's frame, in either pose.
float RailMinZ(const BayView& view) {
    float lowest = FLT_MAX;
    // Both poses are measured on the real bar, which is left in the vertical one, as share 0 comes
    // last.
    for (float share : {1.0f, 0.0f}) {
        view.Rail.Place(share);
        for (Ref<ShapeRenderer> part : view.Rail.Rail->AllBelow<ShapeRenderer>(true))
            lowest =
                std::min(lowest, PlacedBox(part->LocalBounds(), view.Root->FromWorld() * part->node->ToWorld()).low.z);
    }
    // A bar without shapes counts as reaching to 0.
    return lowest == FLT_MAX ? 0 : lowest;
}

// From the belt's middle to the plate's tip.
float BayReach(const BoardLook& look, const BayView& view) {
    if (!view.Rail.Rail) return look.ArtBeltScale * ArtBeltHalfWidth;
    float half = std::max(ArtBeltHalfWidth, look.BoundsOf("ArtBelt").Size().z / 2);
    // Only what sticks out beyond the plate is added. With the tip at -1.0, a bar down to -1.4
    // adds 0.4, and one down to -0.8 adds nothing.
    return look.BayRockGap + std::max(look.PlateTipZ() - RailMinZ(view), 0.0f) + half * look.ArtBeltScale;
}

float DistToPath(const List<Vec2>& points, Vec3 place) {
    // Squares are compared, and the root is taken once at the end. The path's y is the world's z,
    // and height is ignored. The distance is to the points, not to the lines between them; without
    // points it is huge, so the bay is not pulled.
    float nearest = FLT_MAX;
    for (const Vec2& point : points) {
        float dx = point.x - place.x, dz = point.y - place.z;
        if (dx * dx + dz * dz < nearest) nearest = dx * dx + dz * dz;
    }
    return std::sqrt(nearest);
}

// Only a bay that stands clearly beside another, turned alike, is its neighbour.
BaySides SidesOf(int index, const BoardLook& look, const List<BayRuntime>& bays, const List<BayView>& views,
                 const Function<bool(const BayRuntime&)>& isLinked) {
    BaySides sides;
    for (int i = 0; i < bays.size(); ++i) {
        if (i == index || !isLinked(bays[i]) || std::abs(ShortestTurn(bays[i].Rot, bays[index].Rot)) > 1) continue;
        // The other bay's place in this bay's frame, in the plate's units: x says which side, z
        // how far it is out of line.
        Vec3 place = views[index].Root->FromWorld().Point(views[i].Root->Position()) / look.PlateScale;
        float& known = place.x < 0 ? sides.LeftDist : sides.RightDist;
        // The sideways distance must be at least four times the offset in depth: at x 2, a z of
        // 0.4 passes and 0.6 does not. Since known starts at FLT_MAX and shrinks, the nearest bay
        // on each side wins.
        if (std::abs(place.x) < 4 * std::abs(place.z) || std::abs(place.x) >= known) continue;
        known = std::abs(place.x);
        (place.x < 0 ? sides.Left : sides.Right) = bays[i].Id;
    }
    return sides;
}

// Half a slot before the nearest one. It meets a neighbour's halfway, and has an end where there is none.
void BuildArtTape(const BoardLook& look, BayView& view) {
    const BaySides& sides = view.TapeSides;
    view.Tape = MakeArtMech(look, "Mech_Tape", view.Pivot);
    // The cap's half width is measured on the left end and serves for the right one too.
    float half = look.BoundsOf("Plate").Size().x / 2, cap = look.BoundsOf("Tapes/LeftEnd").Size().x / 2;
    float left = sides.Left.IsNone() ? -half : -sides.LeftDist / 2;
    float right = sides.Right.IsNone() ? half : sides.RightDist / 2;
    auto lay = [&](TextView piece, float x) {
        Ref<Node> laid = look.Instantiate(piece, view.Tape);
        laid->SetLocalPosition({x, look.ArtTapeY, look.PlateNearSlotZ() - look.PlateSlotPitch / 2});
        return laid;
    };
    // One piece is stretched over the whole span: from -1 to 1.5 it lies at 0.25 and is scaled to
    // a length of 2.5.
    lay("Tapes/Middle", (left + right) / 2)
        ->SetLocalScale({(right - left) / look.BoundsOf("Tapes/Middle").Size().x, 1, 1});
    if (sides.Left.IsNone()) lay("Tapes/LeftEnd", left - cap);
    if (sides.Right.IsNone()) lay("Tapes/RightEnd", right + cap);
}

// Bays that were pulled apart still have their tape in one line.
void LineUpTapes(const List<BayRuntime>& bays, List<BayView>& views) {
    Map<int, List<BayView*>> groups;
    for (int i = 0; i < bays.size(); ++i)
        if (views[i].Tape) groups[bays[i].TapeGroup].push_back(&views[i]);
    for (auto& [number, group] : groups) {
        Vec3 forward = group.front()->Root->Forward();
        float mean = 0;
        // Each tape's place is projected on the first bay's forward axis, and only the difference
        // from the mean is moved. Tapes at 2.0 and 2.2 both come to 2.1.
        for (const BayView* view : group) mean += Dot(view->Tape->Position(), forward) / group.size();
        for (BayView* view : group) {
            Node& tape = *view->Tape;
            tape.SetPosition(tape.Position() + forward * (mean - Dot(tape.Position(), forward)));
            // Taken after the move, so the rest position includes the lining up.
            view->TapeRest = tape.LocalPosition();
        }
    }
}

}  // namespace

// Share 0 is the vertical pose and 1 the horizontal one.
void RailRig::Place(float horizontalShare) const {
    Rail->SetAnchoredPosition3D(Lerp(Vertical.position, Horizontal.position, horizontalShare));
    Rail->SetLocalRotation(Slerp(Vertical.rotation, Horizontal.rotation, Clamp01(horizontalShare)));
    Rail->SetLocalScale(Lerp(Vertical.scale, Horizontal.scale, horizontalShare));
}

void RailRig::Face(const Node& camera) const {
    auto onGround = [](Vec3 direction) { return Vec3(direction.x, 0, direction.z).Normalised(); };
    // Taken from the parent, because the bar's own axes change with its pose. A bay along the
    // camera's view has its right side square to it and gives 0; one lying across gives 1,
    // whichever way it faces; at 45 degrees it is about 0.71.
    Place(std::abs(Dot(onGround(Rail->Parent()->Right()), onGround(camera.Forward()))));
}

BayView BayView::Build(const BoardLook& look, const BayRuntime& bay, Vec3 place, Ref<Node> parent, float cameraYaw) {
    return BayBuilder(look, bay).Build(place, parent, cameraYaw);
}

void BayView::PullToBelt(const BoardLook& look, const List<Vec2>& beltPoints) {
    Vec3 back = -Root->Forward(), tip = Root->Position() - back * look.PlateTipZ();
    float reach = BayReach(look, *this), gap = DistToPath(beltPoints, tip) - reach;
    // A negative gap means that the bay stands too close, and it is pushed back by that much, at
    // most by BayPullMax. A positive gap becomes 0 here and is left to the search below.
    float pull = Clamp(gap, -look.BayPullMax, 0.0f);
    // Walks towards the belt to the first place within reach. Head-on with a gap of 0.05, steps
    // 0.02 and 0.04 fall short and 0.06 is taken. If none reaches within BayPullMax, the bay stays
    // where it is.
    for (float way = PullStep; gap >= 0 && pull == 0 && way <= look.BayPullMax; way += PullStep)
        if (DistToPath(beltPoints, tip + back * way) <= reach) pull = way;
    Root->SetPosition(Root->Position() + back * pull);
}

void JoinNeighbours(const BoardLook& look, const List<BayRuntime>& bays, List<BayView>& views) {
    if (!look.UsePlate()) return;
    // Bays and views are matched by index, so both lists must have the same order.
    for (int i = 0; i < bays.size(); ++i) {
        const BayRuntime& bay = bays[i];
        auto sharesCarpet = [&](const BayRuntime& other) {
            return other.CarpetCovered && other.CarpetRun == bay.CarpetRun;
        };
        auto sharesTape = [&](const BayRuntime& other) { return other.Tape && other.TapeGroup == bay.TapeGroup; };
        // Stands before the skip below, so that a bay with a carpet but no tape still gets its
        // neighbours.
        if (bay.CarpetCovered) views[i].CarpetSides = SidesOf(i, look, bays, views, sharesCarpet);
        if (!bay.Tape || !look.Model("Tapes")) continue;
        views[i].TapeSides = SidesOf(i, look, bays, views, sharesTape);
        BuildArtTape(look, views[i]);
    }
    LineUpTapes(bays, views);
}

}  // namespace sorting_puzzle
