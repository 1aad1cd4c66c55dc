/*
 * Turns surfaces, sprites, text, curves and meshes, given in canvas units, into corners in pixels
 * of the target and hands them to the batches. Begin chooses the target and the view and resets
 * placement, tints and clips, so it goes before any drawing, and End closes the batches. In
 * between, a drawing method works out the area it touches, asks the batches for room and fills the
 * corners in place; where it gets none, it draws nothing. Placement, tint, glow and clip are
 * shared state that holds for what is drawn after it is set.
 */
#include "engine/draw/painter.h"

#include "engine/base/scratch.h"
#include "engine/draw/batches.h"
#include "engine/draw/foresight.h"
#include "engine/draw/glyph_atlas.h"
#include "engine/draw/outlines.h"
#include "engine/draw/picture_pages.h"
#include "engine/draw/rects.h"
#include "engine/draw/screen.h"

namespace engine {

namespace {

// A blurred edge is as wide as this many blurs, and an ordinary one as this many pixels.
constexpr float BlurWidth = 2.54f;
constexpr float EdgeWidth = 1.6f;
constexpr float GlossHeight = 0.4f;      // of the face
constexpr float WorthSplitting = 10000;  // pixels
constexpr float BentCell = 20;           // pixels that a bent sprite may stay straight for
constexpr Colour SpriteShadow{0, 0, 0, 0.22f};

// From canvas units to pixels of the target.
struct FlatPlacement {
    // Where one canvas unit to the right and one upwards lead, in pixels, and where the canvas
    // point (0, 0) lies.
    Vec2 right{1, 0}, up{0, 1}, origin;
    Vec2 operator*(Vec2 p) const { return right * p.x + up * p.y + origin; }
    // Pixels per unit, as a mean of both directions: a stretch by 2 across and 8 upwards gives 4.
    // It is 0 if the placement is squeezed into a line, and mirroring doesn't make it negative.
    float Scale() const { return std::sqrt(std::fabs(right.x * up.y - right.y * up.x)); }
    // Mirrored placements count as upright, but one turned by a quarter doesn't.
    bool IsUpright() const { return right.y == 0 && up.x == 0; }
};

Colour Mixed(const Colour& a, const Colour& b, float t) {
    return {a.r + (b.r - a.r) * t, a.g + (b.g - a.g) * t, a.b + (b.b - a.b) * t, a.a + (b.a - a.a) * t};
}

// Part of a polygon on one side of a line through a point.
Scratch<Vec2> CutPolygon(const std::vector<Vec2>& points, Vec2 through, Vec2 towards) {
    // Points on the line are kept. An edge that crosses it gives a new point at da / (da - db) of
    // its way: with distances 3 and -1, at three quarters. `towards` needs no particular length,
    // and the outcome is empty if all points lie on the other side.
    Scratch<Vec2> kept;
    for (size_t i = 0; i < points.size(); ++i) {
        Vec2 a = points[i], b = points[(i + 1) % points.size()];
        float da = Dot(a - through, towards), db = Dot(b - through, towards);
        if (da >= 0) kept.push_back(a);
        if ((da >= 0) != (db >= 0)) kept.push_back(a + (b - a) * (da / (da - db)));
    }
    return kept;
}

// `area` is in canvas units and `pixels` in the picture. A negative width of `pixels` reads the
// picture from right to left, which is how mirroring gets through to the corners.
struct SpritePart {
    Rect area, pixels;
};

// What an area shows of a picture whose clear margins have been cut off.
SpritePart WithoutMargins(const TextureRegion& picture, Rect area, bool mirrored) {
    // Units per pixel of the uncut picture. A picture 100 wide with a left margin of 10 and 70
    // pixels kept, shown from 0 to 200, has a unit of 2 and covers 20 to 160.
    Vec2 unit = area.Size() * Vec2{1 / picture.size.x, 1 / picture.size.y};
    Rect part{area.x + picture.margin.x * unit.x, area.y + picture.margin.y * unit.y, picture.pixels.width * unit.x,
              picture.pixels.height * unit.y};
    if (!mirrored) return {part, picture.pixels};
    // The margins swap sides as well: the part from 20 to 160 in an area from 0 to 200 moves to 40
    // to 180.
    part.x = area.x + area.Right() - part.Right();
    return {part, {picture.pixels.Right(), picture.pixels.y, -picture.pixels.width, picture.pixels.height}};
}

// No letter, with its accents and its outline, reaches further than twice its size from where it stands.
Rect ReachOfText(const TextBlock& block, Vec2 at, const TextLook& look) {
    // Reads the last line, so DrawText turns away a block without glyphs before it asks. The
    // rectangle goes a whole width to both sides of `at`, and so needs no regard for how the lines
    // are aligned.
    float size = 0;
    for (const PlacedGlyph& glyph : block.glyphs) size = std::max(size, glyph.size);
    float last = block.lines.back().baseline;
    return Grown({at.x - block.width, at.y + last, 2 * block.width, -last}, 2 * size + look.drop);
}

}  // namespace

struct Painter::Works {
    Batches batches;
    // `view` leads from the canvas to the target and stays the same from one Begin to the next;
    // `placement` is `view` with the matrix of the last Place in it.
    FlatPlacement view, placement;
    Matrix placedBy;
    float scale = 1;
    Colour tint;  // the two below in one
    Colour givenTint, effectTint;
    bool glow = false, isOnScreen = false;
    // What is open at present is at the back. The entry that Begin puts in is never taken out, so
    // there is always one to go back to.
    std::vector<int> clips;

    void Begin(int width, int height, Rect area, Colour background) {
        // A target of 1920 pixels for 960 units gives 2 pixels per unit. The origin is then set so
        // that the lower left corner of the area falls on pixel (0, 0).
        view.right = {width / area.width, 0};
        view.up = {0, height / area.height};
        view.origin = Vec2{-area.x, -area.y} * Vec2{view.right.x, view.up.y};
        tint = givenTint = effectTint = {};
        glow = false;
        clips.assign(1, 0);
        // Reads `view`, so it has to come after the lines that set it.
        Place({});
        batches.Begin(width, height, background);
    }

    void Place(const Matrix& m) {
        placedBy = m;
        // Directions are only scaled, whereas the origin is also moved by the view. Depth is
        // dropped. A placement replaces the last one and isn't added to it.
        placement.right = m.right.XY() * Vec2{view.right.x, view.up.y};
        placement.up = m.up.XY() * Vec2{view.right.x, view.up.y};
        placement.origin = view * m.origin.XY();
        scale = placement.Scale();
    }

    // A colour as the programs take it: tinted, multiplied by its opacity, and adding light if asked to.
    PackedColour Ink(Colour colour) const {
        // The colour is already multiplied by its opacity. Clearing the highest byte, which holds
        // the opacity, then leaves light that covers nothing of what is behind it.
        PackedColour ink = PackMultiplied(colour * tint);
        return glow ? ink & 0xFFFFFF : ink;
    }

    // The pixels that an area covers once placed.
    Rect Touched(Rect area) const {
        // For a turned area this is the upright box around it, and so larger than the area itself.
        Vec2 corners[4];
        CornersOf(area, corners);
        for (Vec2& corner : corners) corner = placement * corner;
        return BoundsOf(corners, 4);
    }

    bool IsOutOfSight(Rect area) const { return scale <= 0 || !Touch(Touched(area), batches.Clip().pixels); }

    // With all that lies this far around them, and the rim that smooths it.
    bool AreOutOfSight(const std::vector<Vec2>& points, float reach) const {
        // The scale is checked first because the next line divides by it to turn the rim's pixels
        // into units.
        if (points.empty() || scale <= 0) return true;
        return IsOutOfSight(Grown(BoundsOf(points.data(), points.size()), reach + EdgeWidth / scale));
    }

    // A shape of which all corners agree but for their places.
    void DrawShape(Vec2 centre, Rect around, ShapeCorner look) {
        if (scale <= 0) return;
        auto* corner = batches.AddQuads<ShapeCorner>(ProgramKind::Shape, 0, Touched(around), 1);
        if (!corner) return;
        Vec2 places[4];
        CornersOf(around, places);
        for (Vec2 place : places) {
            // `position` is in pixels and says where the corner goes; `local` is in units from the
            // centre and is what the shape itself is measured by, so turning the placement doesn't
            // distort it.
            look.position = placement * place;
            look.local = place - centre;
            *corner++ = look;
        }
    }

    // What the program needs to know to paint a surface.
    SurfaceCorner LookOf(Rect face, const SurfaceLook& s) const {
        // Starts out as zeros. A line without width or colour leaves its fields so, and
        // DrawSurface takes a colour of 0 to mean that there is no such part.
        SurfaceCorner look{};
        look.half = face.Size() * 0.5f;
        look.sharpness = scale;
        // The whole surface fades as one, so its opacity is left to the end.
        look.opacity = tint.a;
        // Has the tint's colour but not its opacity, which `opacity` carries. With a tint of half
        // opacity a full face is still packed as full.
        auto ink = [&](Colour colour) { return PackMultiplied(colour * tint.WithAlpha(1)); };
        auto line = [&](const Line& line, float& width, PackedColour& colour) {
            if (line.width <= 0 || line.colour.a <= 0) return;
            width = line.width;
            colour = ink(line.colour);
        };
        // No corner may be rounder than half the shorter side, or two would overlap: on a face of
        // 100 by 40 the limit is 20.
        float widest = std::min(look.half.x, look.half.y), sheen = 0;
        const float corners[] = {s.corners.topLeft, s.corners.topRight, s.corners.bottomRight, s.corners.bottomLeft};
        for (int i = 0; i < 4; ++i) look.corners[i] = Clamp(corners[i], 0.0f, widest);
        look.top = ink(s.face.top);
        look.bottom = ink(s.face.bottom);
        line(s.lip, look.lip, look.lipColour);
        line(s.ring, look.ring, look.ringColour);
        line(s.light, look.light, look.lightColour);
        line(s.shade, look.shade, look.shadeColour);
        line(s.edge, look.edge, look.edgeColour);
        // The width of the gloss isn't a thickness but its distance from the edges of the face,
        // kept in `sheen`.
        line(s.gloss, sheen, look.glossColour);
        float height = face.height * GlossHeight;
        look.glossHalfWidth = look.half.x - sheen;
        look.glossHalfHeight = height / 2;
        // Measured upwards from the middle of the face. With a height of 100 and a sheen of 4, the
        // gloss is 40 high around 50 - 4 - 20 = 26, and so reaches from 6 to 46.
        look.glossMiddle = look.half.y - sheen - height / 2;
        // Less round than the face by the distance between them, so that both curves run side by
        // side.
        look.glossCorner = Clamp(look.corners[0] - sheen, 0.0f, height / 1.6f);
        if (s.shadow.blur > 0 && s.shadow.colour.a > 0) {
            look.shadowDown = s.shadow.down;
            // Blurring makes corners rounder: one of 24 with a blur of 8 becomes hypot(24, 7) =
            // 25. The top left corner stands for all four here.
            look.shadowRadius = std::min(std::hypot(look.corners[0], 0.875f * s.shadow.blur), widest);
            look.shadowSharpness = 1 / (BlurWidth * s.shadow.blur);
            look.shadowColour = ink(s.shadow.colour);
        }
        return look;
    }

    void DrawSurfacePart(Rect face, Rect part, SurfaceCorner look) {
        auto* corner = batches.AddQuads<SurfaceCorner>(ProgramKind::Surface, 0, Touched(part), 1);
        if (!corner) return;
        Vec2 places[4];
        CornersOf(part, places);
        for (Vec2 place : places) {
            look.position = placement * place;
            // Measured from the middle of the whole face and not of the part, so that parts
            // painted one by one fit together without a seam.
            look.local = place - face.Centre();
            *corner++ = look;
        }
    }

    void DrawPlain(Rect area, const Gradient& fill) {
        auto* corner = batches.AddQuads<MeshCorner>(ProgramKind::Mesh, 0, Touched(area), 1);
        if (!corner) return;
        PackedColour top = Ink(fill.top), bottom = Ink(fill.bottom);
        Vec2 places[4];
        CornersOf(area, places);
        // CornersOf gives the two lower corners first.
        for (int i = 0; i < 4; ++i) *corner++ = {placement * places[i], i < 2 ? bottom : top};
    }

    void DrawSmooth(const SmoothMesh& mesh, const Gradient& fill) {
        if (mesh.points.empty()) return;
        Rect bounds = BoundsOf(mesh.points.data(), mesh.points.size());
        auto* corner = batches.Add<MeshCorner>(ProgramKind::Mesh, 0, Touched(bounds), int(mesh.points.size()),
                                               mesh.triangles.data(), int(mesh.triangles.size()));
        if (!corner) return;
        for (size_t i = 0; i < mesh.points.size(); ++i) {
            // The fill runs from the lowest to the highest point of the mesh, rim included. The
            // tiny least height keeps a flat mesh from dividing by zero.
            Colour colour =
                Mixed(fill.bottom, fill.top, (mesh.points[i].y - bounds.y) / std::max(bounds.height, 1e-6f));
            // Clear points lose their opacity here, and the fade across the rim comes from the
            // card, which blends between the corners.
            colour.a *= mesh.cover[i];
            *corner++ = {placement * mesh.points[i], Ink(colour)};
        }
    }

    void DrawSpritePolygon(unsigned texture, const std::vector<Vec2>& points, Rect area, Rect source,
                           const SpriteLook& look) {
        if (points.size() < 3) return;
        Scratch<uint32_t> fan;
        // Five points give the triangles 0 1 2, 0 2 3 and 0 3 4. This fills the outline only if no
        // corner points inwards, which holds for a rectangle and for what straight cuts leave of
        // it.
        for (uint32_t i = 2; i < points.size(); ++i) fan.insert(fan.end(), {0, i - 1, i});
        Scratch<Vec2> places;
        for (Vec2 point : points) places.push_back(placement * point);
        DrawSpriteMesh(texture, points, places, fan, Touched(area), area, source, look);
    }

    // Points of the area, and where they are on the target.
    void DrawSpriteMesh(unsigned texture, const std::vector<Vec2>& points, const std::vector<Vec2>& places,
                        const std::vector<uint32_t>& triangles, Rect touched, Rect area, Rect source,
                        const SpriteLook& look) {
        auto* corner = batches.Add<SpriteCorner>(ProgramKind::Sprite, texture, touched, int(points.size()),
                                                 triangles.data(), int(triangles.size()));
        if (!corner) return;
        Colour whole = look.tint * tint;
        // The flat colour takes its share from the picture's light but not from the opacity: with
        // a flat opacity of 0.25 the picture keeps 0.75 of its colour and covers as much as
        // before.
        float keep = 1 - look.flat.a;
        PackedColour colour = PackMultiplied({whole.r * keep, whole.g * keep, whole.b * keep, whole.a});
        Colour flat = look.flat * tint;
        float strength = look.flat.a * whole.a;
        // Packed without multiplying, as `strength` is in the colours already. The fourth place
        // isn't an opacity but carries `grey`, which is why glow clears only the other colour.
        PackedColour instead = Pack({flat.r * strength, flat.g * strength, flat.b * strength, look.grey});
        if (glow) colour &= 0xFFFFFF;
        for (size_t i = 0; i < points.size(); ++i) {
            corner->position = places[i];
            // Taken from the points before any bending, so the picture is stretched along with the
            // places. A negative source width makes it run backwards.
            Vec2 part{(points[i].x - area.x) / area.width, (points[i].y - area.y) / area.height};
            corner->texture = Vec2{source.x, source.y} + part * source.Size();
            corner->colour = colour;
            corner->flat = instead;
            ++corner;
        }
    }

    // How many pixels of a picture lie side by side on one of the target, in the direction where those are more.
    float Shrink(Rect from, Rect to) const {
        // 200 pixels shown on 50 units at 2 pixels per unit give 2. The width may be negative for
        // a mirrored picture, hence the absolute value.
        return std::max(std::fabs(from.width) / (to.width * placement.right.Length()),
                        std::fabs(from.height) / (to.height * placement.up.Length()));
    }

    void DrawBent(unsigned texture, Rect area, Rect source, const SpriteLook& look, const Function<Vec2(Vec2)>& bend) {
        // A sprite 90 pixels wide gets 5 columns, none of them wider than 20 pixels before it is
        // bent.
        uint32_t columns = uint32_t(std::ceil(area.width * scale / BentCell));
        uint32_t rows = uint32_t(std::ceil(area.height * scale / BentCell));
        Scratch<Vec2> points, places;
        Scratch<uint32_t> triangles;
        for (uint32_t row = 0; row <= rows; ++row)
            for (uint32_t column = 0; column <= columns; ++column) {
                points.push_back({area.x + area.width * column / columns, area.y + area.height * row / rows});
                // `bend` takes and gives canvas units, and the placement comes after it.
                places.push_back(placement * bend(points.back()));
                // The last row and column only close the cells before them and begin none.
                if (row == rows || column == columns) continue;
                // Points lie row by row with one more than there are columns. With 5 columns, row
                // 1 and column 2 give corner 8, and the point above it is 14.
                uint32_t corner = row * (columns + 1) + column, above = corner + columns + 1;
                triangles.insert(triangles.end(), {corner, corner + 1, above + 1, corner, above + 1, above});
            }
        DrawSpriteMesh(texture, points, places, triangles, BoundsOf(places.data(), places.size()), area, source, look);
    }

    void DrawSpritePart(const TextureRegion& picture, Rect area, Rect pixels, const SpriteLook& look) {
        // Drops the parts of a bordered sprite that have no room, and keeps Shrink from dividing
        // by zero.
        if (area.width <= 0 || area.height <= 0) return;
        StoredPicture stored = FindPicture(picture.texture, pixels, Shrink(pixels, area));
        if (!stored.texture) return;
        Scratch<Vec2> points;
        points.resize(4);
        CornersOf(area, points.data());
        DrawSpritePolygon(stored.texture, points, area, stored.Part(pixels), look);
    }

    // The border keeps its width, and what lies between is stretched.
    void DrawBordered(const TextureRegion& picture, Rect area, const SpriteLook& look) {
        const Border& b = look.border;
        // The border shrinks if the area is too small for it. With 10 left and 30 right on a width
        // of 30, the fit is at most 0.75, and both sides meet at 7.5 with nothing between them.
        float fit = std::min({look.borderScale, area.width / std::max(1e-6f, b.left + b.right),
                              area.height / std::max(1e-6f, b.bottom + b.top)});
        const float x[] = {area.x, area.x + b.left * fit, area.Right() - b.right * fit, area.Right()};
        const float y[] = {area.y, area.y + b.bottom * fit, area.Top() - b.top * fit, area.Top()};
        const Rect& p = picture.pixels;
        // The same four lines within the picture. These are not scaled by `fit`, as it changes
        // only the size at which the border is shown.
        const float u[] = {p.x, p.x + b.left, p.Right() - b.right, p.Right()};
        const float v[] = {p.y, p.y + b.bottom, p.Top() - b.top, p.Top()};
        for (int j = 0; j < 3; ++j)
            for (int i = 0; i < 3; ++i)
                DrawSpritePart(picture, {x[i], y[j], x[i + 1] - x[i], y[j + 1] - y[j]},
                               {u[i], v[j], u[i + 1] - u[i], v[j + 1] - v[j]}, look);
    }

    // The amount goes by the whole area, of which the picture without its margins takes a part.
    void DrawFilledPart(const TextureRegion& picture, Rect area, Rect part, Rect pixels, const SpriteLook& look) {
        // Called with an amount between 0 and 1, both left out: DrawSprite deals with the rest.
        StoredPicture stored = FindPicture(picture.texture, pixels, Shrink(pixels, part));
        if (!stored.texture) return;
        Rect source = stored.Part(pixels);
        Scratch<Vec2> points;
        points.resize(4);
        CornersOf(part, points.data());
        auto cut = [&](Vec2 through, Vec2 towards) { CutPolygon(points, through, towards).swap(points); };
        // In an area from 0 to 100 an amount of 0.3 cuts at 30. If a margin of 10 is missing on
        // the left, the picture shows from 10 to 30.
        float across = area.width * look.amount, high = area.height * look.amount;
        switch (look.fill) {
            case SpriteFill::FromLeft:
                cut({area.x + across, 0}, {-1, 0});
                break;
            case SpriteFill::FromRight:
                cut({area.Right() - across, 0}, {1, 0});
                break;
            case SpriteFill::FromBottom:
                cut({0, area.y + high}, {0, -1});
                break;
            case SpriteFill::FromTop:
                cut({0, area.Top() - high}, {0, 1});
                break;
            default: {  // as the hand of a clock sweeps: the right half, then the left
                float turn = look.amount * 2 * float(M_PI);
                // `before` points to the side that the hand has already passed. At a quarter turn
                // it is (0, 1), which keeps the upper part of the right half.
                Vec2 middle = area.Centre(), before{-std::cos(turn), std::sin(turn)};
                Scratch<Vec2> right = CutPolygon(points, middle, {1, 0});
                // A straight cut can't leave more than half a turn, so beyond that the right half
                // is drawn whole and the cut falls on the left one. At 0.75 `before` is (0, -1)
                // and keeps the lower left quarter.
                if (look.amount > 0.5f) {
                    DrawSpritePolygon(stored.texture, right, part, source, look);
                    cut(middle, {-1, 0});
                } else {
                    points.swap(right);
                }
                cut(middle, before);
            }
        }
        DrawSpritePolygon(stored.texture, points, part, source, look);
    }

    // Fatter by a share of its size.
    void DrawGlyph(const StoredGlyph& glyph, Vec2 from, float size, float grow, Colour colour) {
        // Only as much around the letter as can be seen.
        float spare = GlyphReach - grow - 1 / (size * scale);
        Rect shape = glyph.shape, stored = glyph.stored;
        if (spare > 0) {
            // Takes the same share off the letter and off its place in the texture, so it neither
            // moves nor changes size. A spare of 0.1 on a shape 1 wide, stored 0.05 wide, cuts
            // 0.005 from each side there.
            Vec2 cut{spare * stored.width / shape.width, spare * stored.height / shape.height};
            shape = Grown(shape, -spare);
            stored = {stored.x + cut.x, stored.y + cut.y, stored.width - 2 * cut.x, stored.height - 2 * cut.y};
        }
        Rect area{from.x + shape.x * size, from.y + shape.y * size, shape.width * size, shape.height * size};
        auto* corner = batches.AddQuads<GlyphCorner>(ProgramKind::Glyph, glyph.texture, Touched(area), 1);
        if (!corner) return;
        // `grow` is a share of the letter's size, and the value after it is that size in pixels.
        GlyphCorner letter{{}, {}, grow, size * scale, Ink(colour)};
        Vec2 places[4], parts[4];
        CornersOf(area, places);
        CornersOf(stored, parts);
        for (int i = 0; i < 4; ++i) {
            letter.position = placement * places[i];
            letter.texture = parts[i];
            *corner++ = letter;
        }
    }
};

Painter::Painter() : works(new Works) {}
Painter::~Painter() { delete works; }

// The screen has to be made the target before the batches begin.
void Painter::Begin(Screen& screen, Rect view, Colour background) {
    screen.DrawHere();
    works->isOnScreen = true;
    works->Begin(screen.Width(), screen.Height(), view, background);
}

// Begins on a texture, whose former pixels are given up first. It is counted in `textureChanges`
// even if nothing is drawn afterwards.
void Painter::Begin(Texture& target, Rect view, Colour background) {
    ForgetPixels(target.Inside());
    DrawInto(target.Inside());
    ++textureChanges;
    works->isOnScreen = false;
    works->Begin(target.Width(), target.Height(), view, background);
}

DrawnPicture Painter::End(bool mayBeLate) { return works->batches.End(works->isOnScreen, mayBeLate); }

// Replaces the whole foresight, so ForeseeGrowth has to come after it to have an effect.
void Painter::BeginForesight() { foresight = {.isOn = true}; }

void Painter::ForeseeGrowth(float times) { foresight.growth = times; }

// True if nothing was marked as lacking since BeginForesight. It also switches foresight off, so
// the answer can be had once.
bool Painter::EndForesight() { return !std::exchange(foresight, {}).isLacking; }

void Painter::Place(const Matrix& placement) { works->Place(placement); }
Matrix Painter::Placement() const { return works->placedBy; }

// Replaces the last tint and whatever TintMore added to it, but keeps that of the effect.
void Painter::Tint(Colour colour) {
    works->givenTint = colour;
    works->tint = colour * works->effectTint;
}

// Changes just the outcome and not `givenTint`, so the next Tint, UseEffect or CloseEffect drops
// it.
void Painter::TintMore(Colour colour) { works->tint = works->tint * colour; }
void Painter::Glow(bool on) { works->glow = on; }

// A tint that only darkens goes into the corners' colours, and so costs no call of its own.
void Painter::UseEffect(const Effect& effect) {
    const FlatPlacement& place = works->placement;
    const Colour& tint = effect.tint;
    bool onlyDarkens = effect.change.index() == 0 && std::max({tint.r, tint.g, tint.b}) <= 1;
    works->effectTint = onlyDarkens ? tint : Colour();
    // Works out the tint again with the new effect's share in it. Without this the former effect's
    // colour would stay.
    Tint(works->givenTint);
    // 0 if the placement is squeezed into a line. There is then no way back from pixels to units,
    // and the effect is left out.
    float turn = place.right.x * place.up.y - place.right.y * place.up.x;
    if (onlyDarkens || turn == 0) return works->batches.UseEffect({});
    // The way back from pixels to units. At 2 pixels per unit `turn` is 4, x is (0.5, 0) and y is
    // (0, 0.5). The placement of this moment is handed over, so Place has to come before
    // UseEffect.
    Vec2 x = Vec2{place.up.y, -place.up.x} / turn, y = Vec2{-place.right.y, place.right.x} / turn;
    works->batches.UseEffect(PlaceEffect(effect, {x.x, x.y, y.x, y.y}, {Dot(x, place.origin), Dot(y, place.origin)}));
}

void Painter::CloseEffect() { UseEffect({}); }

void Painter::OpenClip(Rect area, Corners corners) {
    const FlatPlacement& place = works->placement;
    Rect touched = works->Touched(area);
    ClipArea clip;
    // Both edges are rounded, and the size is the difference between them, so clips that share an
    // edge meet without a gap. From 10.4 to 20.6 becomes 10 to 21, which is 11 wide.
    float left = std::floor(touched.x + 0.5f), low = std::floor(touched.y + 0.5f);
    clip.pixels = {left, low, std::floor(touched.Right() + 0.5f) - left, std::floor(touched.Top() + 0.5f) - low};
    float turn = place.right.x * place.up.y - place.right.y * place.up.x;
    // A turned clip needs the exact test even with square corners, as `pixels` is only the upright
    // box around it.
    clip.round = turn != 0 && (!place.IsUpright() || corners.topLeft > 0 || corners.topRight > 0 ||
                               corners.bottomRight > 0 || corners.bottomLeft > 0);
    if (clip.round) {
        // From pixels back to units, as in UseEffect. A pixel can then be compared with the
        // middle, half the size and the corners, which are all in units of the area.
        Vec2 x = Vec2{place.up.y, -place.up.x} / turn, y = Vec2{-place.right.y, place.right.x} / turn;
        Vec2 middle = place * area.Centre();
        clip.corners = {{x.x, x.y, y.x, y.y},
                        {Dot(x, middle), Dot(y, middle), area.width / 2, area.height / 2},
                        {corners.topLeft, corners.topRight, corners.bottomRight, corners.bottomLeft}};
    }
    works->clips.push_back(works->batches.AddClip(clip));
    works->batches.UseClip(works->clips.back());
}

void Painter::CloseClip() {
    // One CloseClip too many changes nothing, because the first entry stays.
    if (works->clips.size() > 1) works->clips.pop_back();
    works->batches.UseClip(works->clips.back());
}

void Painter::DrawSurface(Rect face, const SurfaceLook& s) {
    if (works->scale <= 0 || face.width <= 0 || face.height <= 0) return;
    float pixel = 1 / works->scale;
    SurfaceCorner look = works->LookOf(face, s);
    // Gathers all that may be painted: the ring on every side, the lip below the face, and the
    // shadow with half of its blurred edge, moved down. A blur of 10 adds 12.7 to each side.
    Rect around = Grown(face, look.ring);
    if (look.lip > look.ring) around = Around(around, {face.x, face.y - look.lip, face.width, face.height});
    if (look.shadowColour) {
        Rect shadow = Grown(face, s.shadow.blur * BlurWidth / 2);
        shadow.y -= s.shadow.down;
        around = Around(around, shadow);
    }
    around = Grown(around, pixel);
    if (works->IsOutOfSight(around)) return;

    // Most of a large face is nothing but its gradient, which is painted far quicker on its own.
    float round = *std::max_element(look.corners, look.corners + 4);
    // How far down from the top the gloss reaches. On a face 100 high with a gloss width of 4 this
    // is 4 + 40 = 44.
    float sheen = look.glossColour ? s.gloss.width + 2 * look.glossHalfHeight : 0;
    float side = look.edge + pixel;
    float high = std::max({look.edge, look.light, round, sheen}) + pixel;
    float low = std::max({look.edge, look.shade, round}) + pixel;
    Rect plain{face.x + side, face.y + low, face.width - 2 * side, face.height - low - high};
    // DrawPlain paints the face alone. A face that can be seen through would lack the shadow, lip
    // or ring beneath it there, so splitting needs either a full face or nothing under it.
    bool hasNothingUnder = !look.shadowColour && !look.lipColour && !look.ringColour;
    bool showsOnlyFace = s.face.top.a == s.face.bottom.a && (s.face.top.a == 1 || hasNothingUnder);
    // The least size is in pixels, and `pixel` squared turns it into units: at 2 pixels per unit,
    // 2500 square units. A turned surface is painted whole.
    bool split = plain.width > 0 && plain.height > 0 && plain.width * plain.height > WorthSplitting * pixel * pixel &&
                 showsOnlyFace && works->placement.IsUpright();
    if (!split) return works->DrawSurfacePart(face, around, look);
    // Below and above over the full width, then left and right between them. The parts must not
    // overlap, or see-through colours would be laid on twice.
    works->DrawSurfacePart(face, {around.x, around.y, around.width, plain.y - around.y}, look);
    works->DrawSurfacePart(face, {around.x, plain.Top(), around.width, around.Top() - plain.Top()}, look);
    works->DrawSurfacePart(face, {around.x, plain.y, plain.x - around.x, plain.height}, look);
    works->DrawSurfacePart(face, {plain.Right(), plain.y, around.Right() - plain.Right(), plain.height}, look);
    if (s.face.top.a == 0) return;
    // The gradient belongs to the whole face, so the plain part takes the colours found at its own
    // ends. On a face 100 high, from 10 to 50, these are the shares 0.1 and 0.5.
    works->DrawPlain(plain, {Mixed(s.face.bottom, s.face.top, (plain.Top() - face.y) / face.height),
                             Mixed(s.face.bottom, s.face.top, low / face.height)});
}

void Painter::DrawSprite(const TextureRegion& picture, Rect area, const SpriteLook& look) {
    if (picture.IsNone() || works->scale <= 0) return;
    if (look.shadow > 0) {
        // Drawn before the sprite so that it lies beneath. Its own shadow is set to 0, which ends
        // the recursion after one step, and a flat colour of full strength leaves only the outline
        // of the picture. A tint of half opacity halves the shadow's 0.22 to 0.11.
        SpriteLook shadow = look;
        shadow.shadow = 0;
        shadow.tint = SpriteShadow.WithAlpha(SpriteShadow.a * look.tint.a);
        shadow.flat = {0, 0, 0, 1};
        DrawSprite(picture, {area.x, area.y - look.shadow, area.width, area.height}, shadow);
    }
    if (!look.border.IsNone()) return works->DrawBordered(picture, area, look);
    auto [part, source] = WithoutMargins(picture, area, look.mirrored);
    // A fill of 1 or more is drawn as a whole picture, and one of 0 or less not at all.
    if (look.fill == SpriteFill::Whole || look.amount >= 1) return works->DrawSpritePart(picture, part, source, look);
    if (look.amount > 0) works->DrawFilledPart(picture, area, part, source, look);
}

void Painter::DrawBentSprite(const TextureRegion& picture, Rect area, const SpriteLook& look,
                             const Function<Vec2(Vec2)>& bend) {
    // Of the look only mirroring, tint, flat colour and grey count here. `bend` is given places in
    // the area in canvas units.
    if (picture.IsNone() || works->scale <= 0 || area.width <= 0 || area.height <= 0) return;
    auto [part, source] = WithoutMargins(picture, area, look.mirrored);
    StoredPicture stored = FindPicture(picture.texture, source, works->Shrink(source, part));
    if (stored.texture) works->DrawBent(stored.texture, part, stored.Part(source), look, bend);
}

void Painter::DrawText(const Font& font, TextView text, float size, Vec2 centre, const TextLook& look) {
    // Lays the text out at each call; the other DrawText takes a block that is ready.
    TextBlock block = font.LayOut(text, size, {.align = TextAlign::Centre});
    DrawText(font, block, {centre.x, centre.y + block.BaselineFromCentre()}, look);
}

void Painter::DrawText(const Font& font, const TextBlock& block, Vec2 at, const TextLook& look) {
    if (block.glyphs.empty() || works->IsOutOfSight(ReachOfText(block, at, look))) return;
    // One pass over all letters after the other, so that no outline covers the letter before it.
    auto pass = [&](float down, float outline, const Colour* colour) {
        for (const PlacedGlyph& placed : block.glyphs) {
            if (placed.size <= 0 || placed.isGap) continue;
            const StoredGlyph& glyph = FindGlyph(font, placed.glyph);
            if (!glyph.texture) continue;
            // A span without an entry of its own is no fatter, and below it takes the colour of
            // the whole text.
            float fatter = placed.span < int(look.fatter.size()) ? look.fatter[placed.span] : 0;
            // The outline's width is in units and is turned into a share of the letter: 2 on a
            // size of 40 gives 0.05. The sum is held to GlyphReach, so a thicker outline stops
            // growing there.
            float grow = std::min(font.Bold(placed.glyph) + fatter + outline / placed.size, GlyphReach);
            Colour own = colour                                 ? *colour
                         : placed.span < int(look.spans.size()) ? look.spans[placed.span]
                                                                : look.colour;
            works->DrawGlyph(glyph, at + placed.at - Vec2{0, down}, placed.size, grow, own);
        }
    };
    // From back to front: the lowered outline, the outline, the letters. Without an outline `drop`
    // paints nothing.
    if (look.outline.width > 0) {
        if (look.drop > 0) pass(look.drop, look.outline.width, &look.outline.colour);
        pass(0, look.outline.width, &look.outline.colour);
    }
    pass(0, 0, nullptr);
}

void Painter::DrawEllipse(Vec2 centre, Vec2 radii, const Gradient& fill, float blur) {
    // A blur of 10 makes the edge 25.4 units wide; without one it is 1.6 pixels, or 0.8 units at a
    // scale of 2. Half of it lies outside the radii. The tiny least scale only avoids dividing by
    // zero, as DrawShape then draws nothing.
    float edge = std::max(BlurWidth * blur, EdgeWidth / std::max(works->scale, 1e-6f));
    Rect around = Grown({centre.x - radii.x, centre.y - radii.y, radii.x * 2, radii.y * 2}, edge / 2);
    works->DrawShape(
        centre, around,
        {.radii = radii, .sharpness = 1 / edge, .top = works->Ink(fill.top), .bottom = works->Ink(fill.bottom)});
}

void Painter::DrawGlow(Vec2 centre, Vec2 radii, Colour inner, Colour outer) {
    // The area ends at the radii and isn't grown for an edge. `top` and `bottom` carry the inner
    // and outer colours, as `radial` is set.
    works->DrawShape(centre, {centre.x - radii.x, centre.y - radii.y, radii.x * 2, radii.y * 2},
                     {.radii = radii,
                      .sharpness = works->scale / EdgeWidth,
                      .radial = 1,
                      .top = works->Ink(inner),
                      .bottom = works->Ink(outer)});
}

void Painter::DrawRing(Vec2 centre, float radius, float width, const Gradient& fill, float part) {
    if (part <= 0) return;
    // `part` is the share of a full turn, from the top and clockwise: a quarter gives the
    // direction (1, 0), to the right. A full ring isn't cut, and one beyond half a turn is told
    // apart from a shorter one, since the direction alone doesn't say which side stays.
    float edge = EdgeWidth / std::max(works->scale, 1e-6f), turn = part * 2 * float(M_PI);
    works->DrawShape(centre, Grown({centre.x, centre.y, 0, 0}, radius + edge / 2),
                     {.radii = {radius, radius},
                      .ring = width,
                      .sharpness = 1 / edge,
                      .cut = part >= 1     ? 0.0f
                             : part > 0.5f ? 2.0f
                                           : 1.0f,
                      .cutDirection = {std::sin(turn), std::cos(turn)},
                      .top = works->Ink(fill.top),
                      .bottom = works->Ink(fill.bottom)});
}

void Painter::DrawPolygon(const std::vector<Vec2>& points, const Gradient& fill) {
    // The check comes first because it also refuses a scale of 0, by which the rim is divided. The
    // rim is half a pixel wide.
    if (!works->AreOutOfSight(points, 0)) works->DrawSmooth(FillPolygon(points, 0.5f / works->scale), fill);
}

void Painter::DrawPolygon(std::initializer_list<Vec2> points, const Gradient& fill) {
    Scratch<Vec2> corners;
    corners.assign(points);
    DrawPolygon(corners, fill);
}

void Painter::DrawCurve(std::initializer_list<Vec2> points, float width, const Gradient& fill) {
    Scratch<Vec2> course;
    course.assign(points);
    DrawCurve(course, width, fill);
}

void Painter::DrawCurve(const std::vector<Vec2>& points, float width, const Gradient& fill, float dash, float gap) {
    // The whole width is allowed for on each side, though the line takes only half of it.
    if (works->AreOutOfSight(points, width)) return;
    if (dash <= 0 || gap <= 0) return works->DrawSmooth(ThickLine(points, width, 1 / works->scale), fill);
    DashedLine dashes = Dashes(points, dash, gap);
    Scratch<Vec2> piece;
    size_t begin = 0;
    for (size_t end : dashes.ends) {
        // The ends 2 and 4 give the points 0 and 1, then 2 and 3.
        piece.assign(dashes.points.data() + std::exchange(begin, end), dashes.points.data() + end);
        // Without a dash this goes straight to ThickLine. Each dash is a mesh of its own, so it
        // has round ends, is checked for sight by itself, and its fill runs over its own height.
        DrawCurve(piece, width, fill);
    }
}

void Painter::DrawMesh(const std::vector<MeshPoint>& points, const std::vector<uint32_t>& triangles,
                       const Texture& texture) {
    if (points.empty()) return;
    Scratch<Vec2> places;
    // The points are placed first because the area they touch has to be known before the batches
    // give room.
    for (const MeshPoint& point : points) places.push_back(works->placement * point.at);
    Rect touched = BoundsOf(places.data(), places.size());
    int count = int(points.size()), indices = int(triangles.size());
    if (texture.IsNone()) {
        auto* corner = works->batches.Add<MeshCorner>(ProgramKind::Mesh, 0, touched, count, triangles.data(), indices);
        if (!corner) return;
        for (int i = 0; i < count; ++i) *corner++ = {places[i], works->Ink(points[i].colour)};
        return;
    }
    unsigned name = TextureOnCard(texture.Inside());
    auto* corner =
        works->batches.Add<SpriteCorner>(ProgramKind::Sprite, name, touched, count, triangles.data(), indices);
    if (!corner) return;
    // The 0 means no flat colour and no grey, so the texture shows with nothing but the tinted
    // colour of the point.
    for (int i = 0; i < count; ++i) *corner++ = {places[i], points[i].texture, works->Ink(points[i].colour), 0};
}

void Painter::DrawStar(Vec2 centre, float radius, float inner, float grow, const Gradient& fill) {
    float edge = EdgeWidth / std::max(works->scale, 1e-6f);
    // `grow` reaches beyond the radius, so the area has to be larger by it, and by half the edge.
    works->DrawShape(centre, Grown({centre.x, centre.y, 0, 0}, radius + grow + edge / 2),
                     {.radii = {radius, radius},
                      .star = inner,
                      .grow = grow,
                      .sharpness = 1 / edge,
                      .top = works->Ink(fill.top),
                      .bottom = works->Ink(fill.bottom)});
}

}  // namespace engine
