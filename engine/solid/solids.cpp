/*
 * Keeps the lists of all solids and of the enabled lights, and gives each kind of solid its
 * fields, its local box and its way of drawing. Draw only hands the solid's values to the painter,
 * while HitBy tests the local box. The lists own nothing: solids enter and leave with their
 * lifetime, lights as they are enabled and disabled.
 */
#include "engine/solid/solids.h"

#include "engine/draw/font_asset.h"
#include "engine/solid/solid_painter.h"

namespace engine {

static std::vector<Solid*> allSolids;
static std::vector<Light*> enabledLights;

Solid::Solid() { allSolids.push_back(this); }

Solid::~Solid() { std::erase(allSolids, this); }

const std::vector<Solid*>& Solid::All() { return allSolids; }

void Solid::Fields(FieldList& f) { f("colour", colour); }

// Takes the ray into the solid's own space, where the box isn't turned. The direction is
// normalised before that and not after, so one step along it stays one unit of the world: at a
// scale of 2 it is 0.5 long.
std::optional<float> Solid::HitBy(const Ray& ray) const {
    Box box = LocalBounds();
    Matrix toLocal = node->FromWorld();
    Ray local{toLocal.Point(ray.origin), toLocal.Direction(ray.direction.Normalised())};
    // An empty text or a missing sprite has a box without size, which can't be hit. Flat cards
    // still can.
    if (box.Size().SquaredLength() < 1e-8f || local.direction == Vec3()) return std::nullopt;
    return local.Enters(box);
}

void ShapeRenderer::Fields(FieldList& f) {
    Solid::Fields(f);
    f("shape", shape);
    f("paint", paint);
    f("sign", sign);
    f("signSize", signSize);
}

Box ShapeRenderer::LocalBounds() const { return *shape ? (*shape)->Bounds() : Box(); }

void ShapeRenderer::Draw(SolidPainter& painter) const {
    const Sprite* printed = sign->Get();
    if (*shape)
        painter.AddShape(**shape, node->ToWorld(), colour, paint, printed ? &printed->region : nullptr, signSize);
}

void SpriteCard::Fields(FieldList& f) {
    Solid::Fields(f);
    f("sprite", sprite);
    f("width", width);
}

// The height follows from the picture: 64 by 32 at width 1 gives 1 by 0.5.
Box SpriteCard::LocalBounds() const {
    if (!*sprite || (*sprite)->IsMissing()) return {};
    Vec2 size = (*sprite)->Size();
    return Box::Around({}, size * (width / size.x));
}

void SpriteCard::Draw(SolidPainter& painter) const {
    if (*sprite && !(*sprite)->IsMissing()) painter.AddSprite((*sprite)->region, node->ToWorld(), width, colour);
}

void TextCard::Fields(FieldList& f) {
    Solid::Fields(f);
    f("text", text);
    f("size", size);
    f("outline", outline);
    f("outlineColour", outlineColour);
}

// No letter is wider than its size.
Box TextCard::LocalBounds() const { return Box::Around({}, {size * text->Length(), text->IsEmpty() ? 0 : *size}); }

void TextCard::Draw(SolidPainter& painter) const {
    // The outline is the same text grown, and is added before the letters that belong over it.
    if (outline > 0) painter.AddText(KitFont(), *text, node->ToWorld(), size, outline, outlineColour);
    painter.AddText(KitFont(), *text, node->ToWorld(), size, 0, colour);
}

void BlobShadow::Fields(FieldList& f) {
    Solid::Fields(f);
    f("size", size);
    f("radius", radius);
    f("softness", softness);
}

// The softness reaches out on both sides: size 1 with softness 0.22 gives 1.44.
Box BlobShadow::LocalBounds() const { return Box::Around({}, {size->x + 2 * softness, 0, size->y + 2 * softness}); }

void BlobShadow::Draw(SolidPainter& painter) const {
    painter.AddShadow(node->ToWorld(), size, radius, softness, colour);
}

void Light::Fields(FieldList& f) {
    f("colour", colour);
    f("ambient", ambient);
}

void Light::Enabled() {
    enabledLights.push_back(this);
    PictureChanged();
}

void Light::Disabled() {
    std::erase(enabledLights, this);
    PictureChanged();
}

// The light that has been enabled longest; one that is disabled and enabled again goes to the end.
Ref<Light> Light::Current() { return enabledLights.empty() ? nullptr : enabledLights.front(); }

}  // namespace engine
