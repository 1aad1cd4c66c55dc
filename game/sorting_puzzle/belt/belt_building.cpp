/*
 * Builds the still parts of a belt in world coordinates, under one parent node. BuildBelt calls
 * one short-lived BeltBuilder for the floor, for either the art model or plain coloured ribbons,
 * and for the shadows; bodies are added only outside item mode, and portals only where the path
 * has ends. The visible belt is swept along the frames from Way, which sit at the path's own
 * samples. The physics cuts the path into equal steps instead, so its fineness is set apart from
 * the looks.
 */
#include "game/sorting_puzzle/belt/belt_building.h"

#include <cfloat>

#include "engine/base/numbers.h"
#include "engine/physics/bodies.h"
#include "engine/solid/shape_builder.h"

namespace sorting_puzzle {
namespace {

constexpr float WallHeight = 2.6f, WallThickness = 0.3f, WallOverlap = 1.35f, LowestWall = 0.2f;
// Puts the inner face of a wall exactly on the belt's edge.
constexpr float WallOffset = BeltHalfW + WallThickness / 2;
constexpr float CapBeyondEnd = 0.34f;
constexpr float OverheadFrom = 0.3f, OverheadClearance = 0.3507f;
constexpr float BeltShadowEvery = 0.9f;

class BeltBuilder {
public:
    BeltBuilder(const BoardLook& look, const BeltTrack& track, Ref<Node> parent)
        : look(look), track(track), path(track.Path), parent(parent) {}

    void BuildFloor() const {
        Ref<Node> floor = look.Instantiate("Floor", parent);
        if (!floor) return;
        // The box starts at a point of the belt, not at the origin, which would otherwise be drawn
        // into it. Heights are left out, as only its width and depth are used.
        Box around{track.Lane(0, 0, 0), track.Lane(0, 0, 0)};
        for (Vec2 point : path.SampleEven(96)) around = around.Merged(track.ToWorld(point, 0));
        // The inset is taken off at both sides, hence twice.
        float inset = 2 * LayoutUnit * look.FloorInset;
        Vec3 size(around.Size().x - inset, 0.12f * LayoutUnit, around.Size().z - inset);
        // A single straight belt along one axis spans nothing across it, so no floor is left after
        // the inset.
        if (size.x <= 0 || size.z <= 0) return floor->DestroyNow();
        floor->SetPosition({around.Centre().x, path.MinHeight() - 0.09f * LayoutUnit, around.Centre().z});
        floor->SetLocalScale(size);
    }

    // The model is a short straight piece along x, with its running surface at ArtBeltSurfaceY.
    void BuildArtBelt() const {
        Ref<SolidShape> model = look.ShapeOf("ArtBelt");
        std::vector<ShapePoint> section;
        for (const ShapePoint& point : model->Points()) {
            // Only the points of the end face at the lowest x are kept. They make the
            // cross-section: the model's z becomes the place across the belt, mirrored, and its y
            // the height, counted from the running surface so that this ends up at the path's
            // height.
            if (point.at.x - model->Bounds().low.x > 0.001f) continue;
            Vec3 at = Vec3(-point.at.z, point.at.y - ArtBeltSurfaceY) * look.ArtBeltScale;
            section.push_back({at, {-point.normal.z, point.normal.y}, point.finish});
        }
        ShapeBuilder builder;
        builder.AddSweep(section, Way());
        Show("BeltArt", builder);
    }

    void BuildRibbons() const {
        float high = look.BeltWallHeight, outer = BeltHalfW + look.BeltRim;
        ShowRibbons("BeltSurface", look.BeltInnerColour, {{-BeltHalfW, 0}, {BeltHalfW, 0}});
        // Two ribbons, one for each side. In every pair the space above the belt lies to the left
        // on the way from the first edge to the second; swapping the two would turn the ribbon
        // over.
        ShowRibbons("BeltSides", look.BeltColour,
                    {{-BeltHalfW, high}, {-BeltHalfW, 0}, {BeltHalfW, 0}, {BeltHalfW, high}});
        ShowRibbons("BeltRims", look.BeltRimColour,
                    {{-outer, high}, {-BeltHalfW, high}, {BeltHalfW, high}, {outer, high}});
    }

    // One under each straight piece, and a row of them around a bend.
    void BuildShadows() const {
        std::vector<Matrix> way = Way();
        for (size_t from = 0, to = 1; to < way.size() && look.Model("BeltShadow"); ++to) {
            Vec3 along = way[to].origin - way[from].origin;
            // Short steps are gathered until they span 0.9 or the path ends. In a bend with
            // samples about 0.4 apart, the distance grows to 0.4, 0.8 and 1.2, so the third sample
            // closes a shadow. A long straight piece is one step and gets a shadow of its own.
            if (along.Length() < BeltShadowEvery && to + 1 < way.size()) continue;
            Ref<Node> shadow = look.Instantiate("BeltShadow", parent);
            Vec3 middle = way[from].origin + along / 2;
            shadow->SetPosition({middle.x, look.PlateBaseY(), middle.z});
            shadow->SetRotation(Quat::Look({along.x, 0, along.z}));
            Ref<BlobShadow> blob = shadow->Get<BlobShadow>();
            // Only the length follows the belt; the width stays that of the model.
            blob->size = Vec2{blob->size->x, along.Length()};
            from = to;
        }
    }

    void BuildPortals() const {
        Ref<Node> portals = Child("Portals", parent);
        for (bool isEntry : {true, false}) {
            // Blocks leave the belt at its end, so the portal they go into stands at 1 and the one
            // they come out of at 0. At the start, forward points onto the belt, so it is negated
            // below to make both art portals look away from it.
            Matrix end = track.FrameOnCurve(isEntry ? 1 : 0);
            Ref<Node> portal = look.Model("ArtPortal")
                                   ? MakeArtPortal(portals, end.origin, isEntry ? end.forward : -end.forward)
                                   : MakePortalGate(portals, end);
            portal->SetName(isEntry ? "PortalIn" : "PortalOut");
        }
    }

    void BuildPhysics(float bayPitch) const {
        Ref<FixedBodies> bodies = Child("BeltPhysics", parent)->Add<FixedBodies>();
        bodies->friction = look.BeltFriction;
        // A path 60 long with a pitch of 1 gives 200 steps. If it has slopes, that would be 800,
        // which is cut to 640; the finer steps let floor and walls follow the height.
        int count = Clamp(RoundToInt(path.TotalLength() / (bayPitch * 0.3f)), 24, 220);
        if (path.HasElevation()) count = std::min(4 * count, 640);
        AddBeltFloor(*bodies, count);
        for (int i = 0; i < count; ++i)
            for (int side : {-1, 1}) AddWall(*bodies, static_cast<float>(i) / count, side, count);
        // A closed belt has no ends to shut. On an open one the tangent at the start is reversed,
        // so that both caps lie outside the belt.
        if (path.Closed()) return;
        AddCap(*bodies, path.EndPoint(), path.EndTangent());
        AddCap(*bodies, path.StartPoint(), -path.StartTangent());
    }

private:
    static Ref<Node> Child(TextView name, Ref<Node> above) {
        Ref<Node> child = Node::Create(name, above);
        child->SetLayer(above->Layer());
        return child;
    }

    // The path is straight between its samples, so those are all that a shape needs.
    std::vector<Matrix> Way() const {
        std::vector<Matrix> way;
        for (float t : path.CurveTs(1)) way.push_back(track.FrameOnCurve(t));
        return way;
    }

    void Show(TextView name, ShapeBuilder& builder) const {
        Child(name, parent)->Add<ShapeRenderer>()->shape = builder.Keep();
    }

    // Two edges to each, as places across and above the belt.
    void ShowRibbons(TextView name, Colour colour, const List<Vec2>& edges) const {
        ShapeBuilder builder;
        for (int i = 0; i + 1 < edges.size(); i += 2)
            builder.AddSweep(Profile().To(edges[i], {colour}).To(edges[i + 1], {colour}), Way());
        Show(name, builder);
    }

    Ref<Node> MakeArtPortal(Ref<Node> portals, Vec3 end, Vec3 outwards) const {
        Ref<Node> portal = look.Instantiate("ArtPortal", portals);
        // Both shifts are in the model's own units, so they are scaled with it. Lowering it by the
        // surface height brings its running surface level with the belt's, as in BuildArtBelt.
        portal->SetPosition(end + (outwards * look.ArtPortalOffset - WorldUp * ArtBeltSurfaceY) * look.ArtBeltScale);
        portal->SetRotation(Quat::Look(outwards));
        portal->SetLocalScale(look.ArtBeltScale);
        return portal;
    }

    Ref<Node> MakePortalGate(Ref<Node> portals, const Matrix& end) const {
        float post = look.PortalPostWidth, inner = BeltHalfW + look.BeltRim;
        ShapeBuilder builder;
        auto add = [&](Vec3 foot, Vec3 size) {
            builder.place.origin = foot;
            builder.AddBox(size, 0.04f, 0.04f, {look.BeltRimColour});
        };
        // The posts stand just outside the rims, with their inner faces on the rims' outer edges.
        // The beam below spans both posts, and its top is level with theirs.
        for (float side : {-1.0f, 1.0f}) add({side * (inner + post / 2), 0}, {post, look.PortalHeight, post});
        add({0, look.PortalHeight - post}, {2 * (inner + post), post, post});
        Ref<Node> gate = Child("Gate", portals);
        // The gate stands at height 0, whatever the height of the belt's end.
        gate->SetPosition({end.origin.x, 0, end.origin.z});
        gate->SetRotation(Quat::Look(end.forward));
        gate->Add<ShapeRenderer>()->shape = builder.Keep();
        return gate;
    }

    void AddBeltFloor(FixedBodies& bodies, int count) const {
        std::vector<Vec3> points;
        std::vector<uint32_t> triangles;
        // One row of two points more than there are steps: 24 steps make 50 points and 48
        // triangles. On a closed belt the last row lies on the first, so the indices need not wrap
        // around.
        for (int i = 0; i <= count; ++i) {
            Matrix frame = track.FrameOnCurve(static_cast<float>(i) / count);
            auto first = static_cast<uint32_t>(points.size());
            points.insert(points.end(), {frame.Point({-BeltHalfW, 0}), frame.Point({BeltHalfW, 0})});
            if (i < count)
                triangles.insert(triangles.end(), {first, first + 2, first + 1, first + 1, first + 2, first + 3});
        }
        bodies.AddTriangles(points, triangles);
    }

    void AddWall(FixedBodies& bodies, float t, int side, int count) const {
        Matrix frame = track.FrameOnCurve(t);
        Vec3 foot = frame.Point({side * WallOffset, 0});
        float height = WallBlocksOtherLane(foot, t) ? 0 : WallHeightCapped(foot, count);
        // Leaves out walls that another lane rules out, and those that a stretch overhead would
        // cut down to a stump.
        if (height < LowestWall) return;
        // The middle is at 0.4 of the height, so a full wall of 2.6 reaches from 0.26 below the
        // belt to 2.34 above it and leaves no gap at its foot. Each box is 1.35 steps long, so
        // that neighbours overlap in a bend.
        bodies.AddBox(foot + WorldUp * (0.4f * height), Quat::Look(frame.forward),
                      {WallThickness, height, track.WorldLength() / count * WallOverlap});
    }

    // Where two stretches of the belt run side by side, there is no wall between them.
    bool WallBlocksOtherLane(Vec3 foot, float t) const {
        Vec2 place = track.ToGrid(foot);
        float reach = WallOffset / track.GridScale, nearest = path.ClosestT(place.x, place.y);
        // Beside a straight stretch the wall's own belt is just this far away, so only something
        // nearer can be another lane.
        if ((path.PointOnCurve(nearest) - place).Length() >= reach) return false;
        // A stretch well above or below is no neighbour; WallHeightCapped deals with those
        // overhead.
        if (std::abs(path.HeightOnCurve(nearest) - foot.y) > BayH / 2) return false;
        float apart = std::abs(nearest - t);
        // Inside a bend the wall's own stretch can come nearer too, so the place found must also
        // be far away along the path. On a closed belt the shorter way round counts: 0.02 and 0.98
        // are 0.04 apart, not 0.96.
        return (path.Closed() ? std::min(apart, 1 - apart) : apart) * path.TotalLength() > 4 * reach;
    }

    // A wall ends below a stretch that passes over it.
    float WallHeightCapped(Vec3 foot, int count) const {
        float height = WallHeight;
        // Every wall looks through the whole path, which is skipped for a flat belt, as nothing
        // can pass over it.
        for (int i = 0; i <= count && hasElevation; ++i) {
            float t = static_cast<float>(i) / count;
            Vec3 way = track.ToWorld(path.PointOnCurve(t), path.HeightOnCurve(t)) - foot;
            // The least height leaves out the wall's own stretch, which is about level with its
            // foot. A stretch 1.5 above caps the wall at 1.1493; one 0.5 above leaves 0.1493,
            // which is under LowestWall, so AddWall builds none.
            if (way.y > OverheadFrom && Vec2{way.x, way.z}.Length() <= WallOffset + BeltHalfW)
                height = std::min(height, way.y - OverheadClearance);
        }
        return height;
    }

    void AddCap(FixedBodies& bodies, Vec2 end, Vec2 outwards) const {
        Vec3 way = BeltTrack::Level(outwards);
        // The cap's middle is 0.34 beyond the end and its inner face 0.19, and it covers the rims
        // as well as the belt.
        bodies.AddBox(track.ToWorld(end, 0.4f * WallHeight) + way * CapBeyondEnd, Quat::Look(way),
                      {BeltW + 2 * look.BeltRim, WallHeight, WallThickness});
    }

    // The builder only refers to the look and the track, so it must not outlive them.
    const BoardLook& look;
    const BeltTrack& track;
    const BeltPath& path;
    Ref<Node> parent;
    // Worked out once, as it is needed for every wall. It reads path, so it has to be declared
    // after it.
    bool hasElevation = path.HasElevation();
};

}  // namespace

void BuildBelt(const BoardLook& look, const BeltTrack& track, float bayPitch, Ref<Node> parent) {
    BeltBuilder builder(look, track, parent);
    builder.BuildFloor();
    if (look.UseArtBelt())
        builder.BuildArtBelt();
    else
        builder.BuildRibbons();
    builder.BuildShadows();
    if (!look.ItemMode()) builder.BuildPhysics(bayPitch);  // items are no bodies
    if (!track.Path.Closed()) builder.BuildPortals();
}

}  // namespace sorting_puzzle
