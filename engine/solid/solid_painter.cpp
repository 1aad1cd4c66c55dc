/*
 * Draws the solids that a camera sees into multisampled buffers and hands the result to the flat
 * painter as sprites. Paint lets the solids add their copies to groups by program, shape and
 * texture, then compares the bytes of all that decides the picture with those of the last time,
 * and renders only when they differ. Its pictures are kept in a Sight, which is found by the order
 * of the Paint calls, so EndPicture must start the count again after each picture. Graphics
 * objects belong to one context and are made anew in another.
 */
#include "engine/solid/solid_painter.h"

#include <epoxy/gl.h>

#include "engine/draw/camera.h"
#include "engine/draw/foresight.h"
#include "engine/draw/glyph_atlas.h"
#include "engine/draw/painter.h"
#include "engine/draw/picture_pages.h"
#include "engine/draw/rects.h"
#include "engine/draw/texture_body.h"
#include "engine/draw/texture_page.h"
#include "engine/solid/solids.h"

namespace engine {

namespace {

constexpr int SamplesToAPixel = 4;
constexpr float MostSampled = 700'000;  // pixels at a time; a larger picture is drawn in bands
constexpr float ShadowDrift = 1.2f;     // times its softness
constexpr float PixelsAround = 12;      // for shadows that have drifted, and outlines
constexpr float LayOutSize = 100;       // fonts set text in canvas units

Vec4 AsVector(Rect rect) { return {rect.x, rect.y, rect.width, rect.height}; }
Vec3 AsVector(Colour colour) { return {colour.r, colour.g, colour.b}; }
// The product of such a row with a point and 1 is the point's distance from the eye along the
// axis, times the scale, plus `more`.
Vec4 Row(Vec3 axis, Vec3 eye, float scale, float more) {
    return {axis.x * scale, axis.y * scale, axis.z * scale, more - Dot(axis, eye) * scale};
}

SolidScene SceneOf(const Camera& camera) {
    const Node& node = *camera.node;
    Vec3 eye = node.Position(), forward = node.Forward();
    float near = camera.near, far = camera.far, up = 2 / camera.HeightAt(1), depth = far - near;
    SolidScene scene{.towardsLight = {0, 1, 0}, .ambient = {1, 1, 1}};
    scene.toClip[0] = Row(node.Right(), eye, up / camera.Aspect(), 0);
    scene.toClip[1] = Row(node.Up(), eye, up, 0);
    // Depth goes from -1 at the near plane to 1 at the far one. In perspective it is divided by
    // the distance, which the fourth row gives: with near 1 and far 3 the row is 2d - 3, so
    // distance 1 gives -1 / 1 and distance 3 gives 3 / 3.
    scene.toClip[2] = camera.orthographic ? Row(forward, eye, 2 / depth, -(far + near) / depth)
                                          : Row(forward, eye, (far + near) / depth, -2 * far * near / depth);
    scene.toClip[3] = camera.orthographic ? Vec4{0, 0, 0, 1} : Row(forward, eye, 1, 0);
    scene.right = Vec2{node.Right().x, node.Right().z}.Normalised();
    if (Ref<Light> light = Light::Current()) {
        scene.towardsLight = -light->node->Forward();
        scene.halfway = (scene.towardsLight - forward).Normalised();
        scene.light = AsVector(light->colour);
        scene.ambient = AsVector(light->ambient);
    }
    return scene;
}

// Where the kept part of a picture lies around the middle of the whole, at this width.
Rect AroundMiddle(const TextureRegion& picture, float width) {
    // For a picture of 100 by 50 pixels whose kept part is 80 by 40 behind a margin of (10, 5), a
    // width of 2 makes a pixel 0.02 large and the rectangle (-0.8, -0.4, 1.6, 0.8).
    float unit = width / picture.size.x;
    Vec2 low = (picture.margin - picture.size / 2) * unit;
    return {low.x, low.y, picture.pixels.width * unit, picture.pixels.height * unit};
}

// Takes the unit square to this area: (0, 0) lands on its lower left corner and (1, 1) on its
// upper right one.
Matrix SquareOver(Rect area, const Matrix& place) {
    return {place.right * area.width, place.up * area.height, place.forward, place.Point({area.x, area.y})};
}

// Whole pixels that cover a box, within the picture.
Rect PixelsOf(const Box& box, const Camera& camera) {
    Rect whole{0, 0, camera.PictureSize().x, camera.PictureSize().y};
    // In perspective the size of a pixel depends on the distance, so the whole picture is taken.
    if (!camera.orthographic) return whole;
    Box seen = PlacedBox(box, Matrix::Place(camera.node->Position(), camera.node->Rotation(), {1, 1, 1}).Inverse());
    Vec2 low = seen.low.XY() / camera.PixelAt(1) + whole.Centre(), size = seen.Size().XY() / camera.PixelAt(1);
    // Rounding the size by itself can fall a pixel short: low 1.5 and size 2 become 1 to 3, though
    // the box ends at 3.5. The pixels around make up for that.
    return Common(Grown({std::floor(low.x), std::floor(low.y), std::ceil(size.x), std::ceil(size.y)}, PixelsAround),
                  whole);
}

}  // namespace

// The one square behind shadows, sprites and glyphs. Its address also tells these blended copies
// from solid shapes.
SolidPainter::SolidPainter() : square({{{0, 0}}, {{0, 1}}, {{1, 1}}, {{1, 0}}}, {0, 1, 2, 0, 2, 3}) {}

SolidPainter& SolidPainter::Current() {
    // Never deleted, so no destructor runs for it when the program ends.
    static auto* painter = new SolidPainter;
    return *painter;
}

void SolidPainter::Paint(const Camera& camera, Painter& painter) {
    if (Solid::All().empty()) return;
    // Must come before Gather, as AddShadow reads the direction of the light from it.
    scene = SceneOf(camera);
    Rect pixels = Gather(camera);
    if (!(pixels.width > 0 && pixels.height > 0)) return;

    // The flat painter sends nothing before its end, and draws then where it was told to at its beginning.
    int flatCanvas = 0;
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &flatCanvas);
    painter.Place({});
    painter.Tint({});
    // Gather has looked up the pictures and glyphs by now, and PlanOf has yet to read the count of
    // texture changes.
    FillPages();
    FillGlyphs();
    SortCopies();
    // May clear the sights, so it comes before a reference to one is taken.
    FollowContext();
    if (sightsUsed == sights.size()) sights.emplace_back();
    Sight& sight = sights[sightsUsed++];
    drawn.moved = std::max(drawn.moved, Moved(sight, camera));
    // A picture of 1920 by 1080 has 2,073,600 pixels, which makes 3 bands of 360 rows. With uneven
    // heights the last band reaches past the top.
    Vec2 whole = camera.PictureSize(), band{whole.x, std::ceil(whole.y / std::ceil(whole.x * whole.y / MostSampled))};
    // While the buffers are put off, the solids are left out and the sight keeps its old plan and
    // bands.
    if (!UseSamples(band)) return glBindFramebuffer(GL_FRAMEBUFFER, flatCanvas);
    std::vector<uint8_t> plan = PlanOf(whole, pixels);
    bool isAsBefore = plan == sight.plan;
    if (!isAsBefore) SendCopies();
    sight.plan.swap(plan);
    sight.bands.resize(size_t(std::ceil(whole.y / band.y)));
    for (size_t i = 0; i < sight.bands.size(); ++i) {
        float low = float(i) * band.y;
        Rect part = Common(pixels, {0, low, band.x, band.y});
        if (!(part.height > 0)) continue;
        // The same pixels, counted from the foot of the band.
        Rect within{part.x, part.y - low, part.width, part.height};
        if (!isAsBefore) Render(sight.bands[i], whole, low, band, within);
        painter.DrawSprite({sight.bands[i], within}, part);
    }
    // Something was left out, so the next Paint has to render again. An empty plan equals no real
    // one, which holds at least the scene.
    if (foresight.isLacking) sight.plan.clear();
    glBindFramebuffer(GL_FRAMEBUFFER, flatCanvas);
}

DrawnPicture SolidPainter::EndPicture() {
    // Without solids, Paint returns before it touches these, so the memory is given back here.
    if (Solid::All().empty() && !sights.empty()) {
        ReleaseSamples();
        sights.clear();
        groups.clear();
    }
    sightsUsed = 0;
    hasTakenLong = false;
    return std::exchange(drawn, {});
}

// Of what takes long, foresight does one thing a picture.
bool SolidPainter::MayTakeLong() {
    // With foresight on, the first call in a picture gets true and the later ones false, until
    // EndPicture resets the flag.
    if (!foresight.isOn || !std::exchange(hasTakenLong, true)) return true;
    foresight.isLacking = true;
    return false;
}

// Of two sprites that overlap, the farther one is blended first.
void SolidPainter::SortCopies() {
    // The third row points away from the camera, so the greatest product is the farthest. Copies
    // are sorted within their group; groups of different textures keep their order.
    Vec3 away(scene.toClip[2].x, scene.toClip[2].y, scene.toClip[2].z);
    for (Group& group : groups)
        if (group.program == SolidProgram::Sprite)
            std::ranges::sort(group.copies, {},
                              [&](const SolidCopy& copy) { return -Dot(away, copy.place.Point({0.5f, 0.5f, 0})); });
}

// Other textures may have changed what solids show of them.
std::vector<uint8_t> SolidPainter::PlanOf(Vec2 whole, Rect pixels) const {
    std::vector<uint8_t> plan;
    // Compares by bytes, pointers by their address. A new value that changes the picture must be
    // noted too, or the old picture stays.
    auto note = [&plan](const auto& part, size_t count = 1) {
        auto* bytes = reinterpret_cast<const uint8_t*>(&part);
        plan.insert(plan.end(), bytes, bytes + sizeof part * count);
    };
    // Rendering bands changes textures as well. Without taking these changes off, each rendering
    // would make the next plan differ.
    note(textureChanges - ownTextureChanges);
    note(scene);
    note(whole);
    note(pixels);
    for (const Group& group : groups) {
        if (group.copies.empty()) continue;
        note(group.program);
        note(group.shape);
        note(group.texture);
        note(group.copies[0], group.copies.size());
    }
    return plan;
}

float SolidPainter::Moved(Sight& sight, const Camera& camera) const {
    sight.places.Begin();
    for (const Group& group : groups)
        for (const SolidCopy& copy : group.copies) {
            uint64_t mark = 0;
            // Eight bytes of the copy go along with its place on the screen as a mark.
            std::memcpy(&mark, group.shape == &square ? &copy.picture : &copy.first, sizeof mark);
            sight.places.Add(camera.ToScreen(copy.place.origin).XY(), mark);
        }
    return sight.places.Farthest(camera.PictureSize().y);
}

// Answers the pixels that they cover.
Rect SolidPainter::Gather(const Camera& camera) {
    // Groups that got no copies last time go; the others are only emptied, which keeps their
    // memory for the same solids.
    std::erase_if(groups, [](const Group& group) { return group.copies.empty(); });
    for (Group& group : groups) group.copies.clear();
    std::optional<Box> all;
    for (const Solid* solid : Solid::All()) {
        // Layer 3 is shown if bit 3 of the camera's layers is set.
        if (!solid->IsLive() || !(camera.layers >> solid->node->Layer() & 1)) continue;
        solid->Draw(*this);
        all = all ? all->Merged(solid->Bounds()) : solid->Bounds();
    }
    return all ? PixelsOf(*all, camera) : Rect();
}

void SolidPainter::Add(SolidProgram program, const SolidShape& shape, unsigned texture, const SolidCopy& copy) {
    // Stops at the group that fits or at the first one of a later program. A new group goes in
    // there, so groups stay sorted by program, and the order of the SolidProgram values is the
    // order of drawing.
    auto group = std::ranges::find_if(groups, [&](const Group& known) {
        return known.program > program ||
               (known.program == program && known.shape == &shape && known.texture == texture);
    });
    if (group == groups.end() || group->program != program) group = groups.insert(group, {program, &shape, texture});
    group->copies.push_back(copy);
}

void SolidPainter::AddShape(const SolidShape& shape, const Matrix& place, Colour colour, Colour paint,
                            const TextureRegion* sign, float signSize) {
    SolidCopy copy{place, colour, {paint.r, paint.g, paint.b}};
    StoredPicture stored = sign ? FindPicture(sign->texture, sign->pixels) : StoredPicture();
    if (stored.texture) {
        copy.picture = AsVector(stored.Part(sign->pixels));
        // The sign's size is in the shape's own units, so it grows with the scale along its right
        // axis.
        copy.area = AsVector(AroundMiddle(*sign, signSize * place.right.Length()));
    }
    Add(stored.texture ? SolidProgram::SignedShape : SolidProgram::Shape, shape, stored.texture, copy);
}

void SolidPainter::AddShadow(const Matrix& place, Vec2 size, float radius, float softness, Colour colour) {
    Vec2 half = size / 2;
    Rect area = Grown({-half.x, -half.y, size.x, size.y}, softness);
    // Away from the light over the ground, and none when it shines straight down. With the light
    // towards (0.6, 0.8, 0) and a softness of 0.5, x moves by 0.6 * -1.2 * 0.5 = -0.36.
    Vec3 drift = Vec3(scene.towardsLight.x, 0, scene.towardsLight.z) * (-ShadowDrift * softness);
    // Up and forward change places, so that the square lies flat.
    Matrix lying{place.right, place.forward, place.up, place.origin + drift};
    Add(SolidProgram::Shadow, square, 0,
        {SquareOver(area, lying), colour, {half.x, half.y, radius, std::max(softness, 1e-3f)}, AsVector(area)});
}

void SolidPainter::AddSprite(const TextureRegion& picture, const Matrix& place, float width, Colour colour) {
    StoredPicture stored = FindPicture(picture.texture, picture.pixels);
    Add(SolidProgram::Sprite, square, stored.texture,
        {SquareOver(AroundMiddle(picture, width), place), colour, {}, AsVector(stored.Part(picture.pixels))});
}

void SolidPainter::AddText(const Font& font, TextView text, const Matrix& place, float size, float grow,
                           Colour colour) {
    TextBlock block = font.LayOut(text, LayOutSize, {.align = TextAlign::Centre});
    for (const PlacedGlyph& placed : block.glyphs) {
        const StoredGlyph& glyph = FindGlyph(font, placed.glyph);
        if (!glyph.texture) continue;
        // Divided by the size of the layout, places count in font sizes: a glyph at 50 is at 0.5,
        // which a text size of 0.2 puts at 0.1.
        Vec2 at = (placed.at + Vec2{0, block.BaselineFromCentre()}) / LayOutSize;
        const Rect& shape = glyph.shape;
        Rect area{(at.x + shape.x) * size, (at.y + shape.y) * size, shape.width * size, shape.height * size};
        Add(SolidProgram::Glyph, square, glyph.texture,
            {SquareOver(area, place), colour, {font.Bold(placed.glyph) + grow}, AsVector(glyph.stored)});
    }
}

// Of a whole picture this band, from `low` on. `pixels` are those of the band that matter.
void SolidPainter::Render(Texture& picture, Vec2 whole, float low, Vec2 size, Rect pixels) {
    uint64_t changes = textureChanges;
    if (picture.Size() != size) {
        // Until its texture may be made, the band stays as it is; Paint then forgets the plan and
        // tries again.
        if (!MayTakeLong()) return;
        picture = MakeCanvasPage(int(size.x), int(size.y));
    }
    DrawInto(picture.Inside());
    // Counts what happened since `changes` was read, the new page included, and one more for the
    // drawing itself.
    ownTextureChanges += ++textureChanges - changes;
    UseSamples(size);
    // The viewport spans the whole picture, moved down until the band starts at row 0: for the
    // band from 360 on, row 360 lands on 0.
    glViewport(0, -int(low), int(whole.x), int(whole.y));
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    glClearColor(0, 0, 0, 0);
    glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
    DrawGroups();

    int left = int(pixels.x), bottom = int(pixels.y), right = int(pixels.Right()), top = int(pixels.Top());
    // The samples stay bound for reading. The blit merges them into single pixels, for which both
    // rectangles must have the same size.
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, picture.Inside()->canvas);
    glBlitFramebuffer(left, bottom, right, top, left, bottom, right, top, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

// Answers whether they are there.
bool SolidPainter::UseSamples(Vec2 size) {
    if (samples.size != size) {
        ReleaseSamples();
        samples.size = size;
        glGenFramebuffers(1, &samples.canvas);
    }
    glBindFramebuffer(GL_FRAMEBUFFER, samples.canvas);
    const unsigned formats[] = {GL_RGBA8, GL_DEPTH_COMPONENT24}, uses[] = {GL_COLOR_ATTACHMENT0, GL_DEPTH_ATTACHMENT};
    for (int i = 0; i < 2; ++i) {
        // Buffers made in an earlier picture are kept, so with foresight the colours can come in
        // one picture and the depth in a later one.
        if (samples.buffers[i]) continue;
        if (!MayTakeLong()) return false;
        glGenRenderbuffers(1, &samples.buffers[i]);
        glBindRenderbuffer(GL_RENDERBUFFER, samples.buffers[i]);
        glRenderbufferStorageMultisample(GL_RENDERBUFFER, SamplesToAPixel, formats[i], int(size.x), int(size.y));
        glFramebufferRenderbuffer(GL_FRAMEBUFFER, uses[i], GL_RENDERBUFFER, samples.buffers[i]);
    }
    return true;
}

void SolidPainter::ReleaseSamples() {
    // In another context these names could belong to other objects, so there they are only
    // forgotten.
    if (samples.canvas && context == GraphicsContext()) {
        glDeleteFramebuffers(1, &samples.canvas);
        glDeleteRenderbuffers(2, samples.buffers);
    }
    samples = {};
}

void SolidPainter::PutOnCard(const SolidShape& shape) {
    // Sent once to a context; the points and triangles do not change after a shape is made.
    if (shape.context == GraphicsContext()) return;
    shape.context = GraphicsContext();
    glGenBuffers(2, shape.buffers);
    glBindBuffer(GL_ARRAY_BUFFER, shape.buffers[0]);
    glBufferData(GL_ARRAY_BUFFER, shape.points.size() * sizeof(ShapePoint), shape.points.data(), GL_STATIC_DRAW);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, shape.buffers[1]);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, shape.triangles.size() * 4, shape.triangles.data(), GL_STATIC_DRAW);
}

void SolidPainter::FollowContext() {
    if (context == GraphicsContext()) return;
    context = GraphicsContext();
    // Dropped without deleting, as the old names mean nothing in the new context. ReleaseSamples
    // would delete them here, since `context` is already the new one.
    samples = {};
    sights.clear();
    glGenVertexArrays(1, &layout);
    glGenBuffers(1, &copyBuffer);
}

void SolidPainter::SendCopies() {
    Scratch<SolidCopy> copies;
    // In the order of the groups, which DrawGroups relies on when it counts bytes.
    for (const Group& group : groups) copies.insert(copies.end(), group.copies.begin(), group.copies.end());
    glBindBuffer(GL_ARRAY_BUFFER, copyBuffer);
    glBufferData(GL_ARRAY_BUFFER, copies.size() * sizeof(SolidCopy), copies.data(), GL_STREAM_DRAW);
}

void SolidPainter::DrawGroups() {
    glBindVertexArray(layout);
    glEnable(GL_DEPTH_TEST);
    // Shapes have their triangles clockwise as seen from outside.
    glFrontFace(GL_CW);
    size_t firstByte = 0;
    for (const Group& group : groups) {
        if (group.copies.empty()) continue;
        if (!IsSolidProgramBuilt(group.program) && !MayTakeLong()) {
            // The copies of a group left out are in the buffer all the same, so those after it
            // start later.
            firstByte += group.copies.size() * sizeof(SolidCopy);
            continue;
        }
        // Shapes write depth and hide their back faces. Squares are blended, seen from both sides
        // and tested against the depth, but do not write it, so they cannot hide each other.
        bool isOpaque = group.shape != &square;
        glDepthMask(isOpaque);
        (isOpaque ? glEnable : glDisable)(GL_CULL_FACE);
        (isOpaque ? glDisable : glEnable)(GL_BLEND);
        PutOnCard(*group.shape);
        UseSolidProgram(group.program, scene, group.shape->buffers[0], copyBuffer, firstByte);
        if (group.texture) glBindTexture(GL_TEXTURE_2D, group.texture);
        // PutOnCard binds the indices only when it sends them, so they are bound here for shapes
        // already on the card.
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, group.shape->buffers[1]);
        glDrawElementsInstanced(GL_TRIANGLES, int(group.shape->triangles.size()), GL_UNSIGNED_INT, nullptr,
                                int(group.copies.size()));
        firstByte += group.copies.size() * sizeof(SolidCopy);
        ++drawn.calls;
    }
    // Clearing the depth obeys this mask too. Left off by a square, it would keep the old depth in
    // the next band.
    glDepthMask(true);
}

}  // namespace engine
