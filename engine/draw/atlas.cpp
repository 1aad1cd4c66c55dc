/*
 * Reads atlases from XML and answers for sprites by name, from an atlas or from a picture file.
 * ReadAtlas fills an atlas through Replace, and each sprite with a file gets a texture that knows
 * its size now and reads its bytes through a callback. Find looks among the atlas's own sprites
 * first, then follows an alias by loading its path, which may lead into another atlas. The two
 * kinds at the end hand these readers to the asset system. The lookup tables are keyed by views
 * into names that the sprites and aliases own, so a name must not change while it is a key.
 */
#include "engine/draw/atlas.h"

#include <charconv>
#include <pugixml.hpp>

#include "engine/base/format.h"
#include "engine/base/geometry.h"
#include "engine/base/log.h"
#include "engine/draw/atlas_hook.h"
#include "engine/draw/texture_page.h"

namespace engine {

namespace {

// Numbers with blanks between them, as the tool that draws the atlases writes them.
std::vector<float> SpriteNumbers(const char* text) {
    std::vector<float> numbers;
    const char* end = text + std::strlen(text);
    // The parser takes no leading blanks; the step of the loop skips the single one after a
    // number. Two in a row, or anything else that is no number, end the list with what was read so
    // far.
    for (float number; text < end; ++text) {
        auto [rest, error] = std::from_chars(text, end, number);
        if (error != std::errc()) break;
        numbers.push_back(number);
        text = rest;
    }
    return numbers;
}

template <size_t Count>
std::array<float, Count> SpriteNumbers(pugi::xml_node node, const char* name) {
    std::vector<float> numbers = SpriteNumbers(node.attribute(name).value());
    // Lacking numbers stay 0 and surplus ones are dropped. So a sprite without a "pivot" turns
    // about its lower left corner, not about the middle that Sprite starts with.
    std::array<float, Count> wanted{};
    std::copy_n(numbers.begin(), std::min(Count, numbers.size()), wanted.begin());
    return wanted;
}

std::unique_ptr<Sprite> ReadSprite(pugi::xml_node node, const AssetRequest& request, std::vector<Texture>& pictures) {
    auto sprite = std::make_unique<Sprite>();
    sprite->name = node.attribute("name").value();
    if (pugi::xml_attribute file = node.attribute("file")) {
        // The file is named relative to the atlas's folder: "a.png" in "sprites/food" becomes
        // "sprites/a.png". Without a slash, rfind's npos + 1 wraps to 0 and the folder is empty.
        Text path = AssetPath(request.path.View().substr(0, request.path.View().rfind('/') + 1) + Text(file.value()));
        auto [width, height] = SpriteNumbers<2>(node, "stored");
        // May run long after this function has returned, so it keeps its own copy of the path. The
        // assets are held by reference and must outlive it.
        auto read = [&assets = request.assets, path] {
            std::optional<Bytes> bytes = assets.ReadFile(path);
            if (!bytes) LogOnce(LogLevel::Warning, Format("missing: a sprite's picture \"{0}\"", path));
            return bytes.value_or(Bytes());
        };
        // Must come before size and margin are set, since it overwrites the whole region.
        sprite->region = pictures.emplace_back(StoredInFile(int(width), int(height), read));
    }
    auto [fullWidth, fullHeight] = SpriteNumbers<2>(node, "size");
    sprite->region.size = {fullWidth, fullHeight};
    auto [left, bottom] = SpriteNumbers<2>(node, "margin");
    sprite->region.margin = {left, bottom};
    auto [pivotX, pivotY] = SpriteNumbers<2>(node, "pivot");
    sprite->pivot = {pivotX, pivotY};
    auto border = SpriteNumbers<4>(node, "border");
    sprite->border = {border[0], border[1], border[2], border[3]};
    sprite->pixelsPerUnit = node.attribute("scale").as_float(1) * 100;
    for (pugi::xml_node outline : node.children("outline")) {
        std::vector<float> numbers = SpriteNumbers(outline.text().get());
        std::vector<Vec2>& corners = sprite->outlines.emplace_back();
        // From pixels to units of the world around the pivot: in a picture of 200 x 100 with a
        // central pivot and 100 pixels per unit, the corner (200, 100) becomes (1, 0.5). An odd
        // last number is left out.
        for (size_t i = 0; i + 1 < numbers.size(); i += 2)
            corners.push_back((Vec2{numbers[i], numbers[i + 1]} - sprite->pivot * sprite->region.size) /
                              sprite->pixelsPerUnit);
    }
    return sprite;
}

Ref<AtlasHook> atlasHook;

bool IsPictureFile(Assets& assets, TextView path) {
    Text file = AssetPath(path);
    return assets.HasFile(file) || assets.HasFile(file + ".png") || assets.HasFile(file + ".jpg");
}

// "food/burger" is the sprite "burger" of the atlas "sprites/food", or of the one that the hook knows as "food".
Ref<Asset> FindSpriteInAtlas(Assets& assets, TextView path) {
    size_t slash = path.rfind('/');
    if (slash == TextView::npos) return nullptr;
    Text atlasPath = Text("sprites/") + AssetPath(path.substr(0, slash));
    Ref<Atlas> atlas;
    // An atlas file comes before the hook. The hook is asked only for paths with a single slash
    // that don't name a picture file themselves.
    if (assets.HasFile(atlasPath + ".atlas"))
        atlas = assets.Load<Atlas>(atlasPath);
    else if (atlasHook && slash == path.find('/') && !IsPictureFile(assets, path))
        atlas = atlasHook->find(path.substr(0, slash));
    TextView name = path.substr(slash + 1);
    // Has is asked first because Find would log a warning for an unknown name.
    return atlas && atlas->Has(name) ? atlas->Find(name) : nullptr;
}

Asset* ReadSpriteFromPicture(const AssetRequest& request) {
    std::optional<Bytes> file = request.ReadFile({"png", "jpg"});
    Texture texture = file ? Texture::Decode(*file) : Texture();
    if (texture.IsNone()) return nullptr;
    auto* sprite = new Sprite;
    sprite->name = request.path.View().substr(request.path.View().rfind('/') + 1);
    sprite->region = texture;
    return sprite;
}

}  // namespace

void AtlasHook::Created() { atlasHook = Ref(this); }

bool Sprite::Contains(Vec2 point) const {
    if (outlines.empty()) {
        Vec2 corner = -pivot * Size();
        return Rect{corner.x, corner.y, Size().x, Size().y}.Contains(point);
    }
    return std::any_of(outlines.begin(), outlines.end(),
                       [&](const std::vector<Vec2>& outline) { return PolygonContains(outline, point); });
}

Ref<Sprite> MakeSprite(const TextureRegion& region, Vec2 pivot, float pixelsPerUnit, Border border) {
    auto sprite = std::make_unique<Sprite>();
    sprite->region = region;
    sprite->pivot = pivot;
    sprite->pixelsPerUnit = pixelsPerUnit;
    sprite->border = border;
    return Assets::Current().Keep(std::move(sprite));
}

// Whoever holds a copy of a picture beyond the atlas shows nothing from now on.
Atlas::~Atlas() {
    for (Texture& picture : pictures) picture.Release();
}

Ref<Sprite> Atlas::Find(TextView name) const {
    auto found = byName.find(name);
    if (found != byName.end()) return found->second;
    if (auto named = aliases.find(name); named != aliases.end()) {
        Alias& alias = *named->second;
        // While the load runs, a ring of aliases that comes back here finds isAsked set and gets
        // none instead of recursing forever. The mark is cleared afterwards, so a failed load is
        // tried again at the next call.
        if (!alias.found && !std::exchange(alias.isAsked, true)) {
            alias.found = Assets::Current().Load<Sprite>(alias.path);
            alias.isAsked = false;
        }
        return alias.found;
    }
    LogOnce(LogLevel::Warning, Format("no sprite \"{0}\" in atlas \"{1}\"", name, Path()));
    return nullptr;
}

std::vector<Ref<Sprite>> Atlas::Sprites() const {
    std::vector<Ref<Sprite>> all;
    for (const auto& sprite : sprites) all.push_back(sprite.get());
    return all;
}

Ref<Sprite> Atlas::Replace(TextView name, const Sprite& sprite) {
    // A copy, since the given name may be a view into the very sprite that is overwritten below.
    Text sameName = name;
    auto found = byName.find(sameName);
    // The sprites lie on the heap one by one, so growing the list moves none of them, and the
    // pointers and key views in byName stay valid. A known sprite keeps its address, which is how
    // its holders come to see the new picture.
    Sprite* place = found == byName.end() ? sprites.emplace_back(std::make_unique<Sprite>()).get() : found->second;
    // The old key is a view into the name that the assignment overwrites, so it has to go first.
    // It is added again once the name is back in place.
    byName.erase(sameName);
    *place = sprite;
    place->name = sameName;
    place->whole = this;
    byName[place->name] = place;
    return place;
}

Asset* ReadAtlas(const AssetRequest& request) {
    std::optional<Bytes> file = request.ReadFile({"atlas"});
    if (!file) return nullptr;
    pugi::xml_document document;
    pugi::xml_parse_result result = document.load_buffer(file->data(), file->size());
    if (!result) {
        LogError(Format("damaged atlas \"{0}\": {1}", request.path, result.description()));
        return nullptr;
    }
    auto atlas = std::make_unique<Atlas>();
    for (pugi::xml_node node : document.child("atlas").children("sprite"))
        atlas->Replace(node.attribute("name").value(), *ReadSprite(node, request, atlas->pictures));
    for (pugi::xml_node node : document.child("atlas").children("alias")) {
        auto alias = std::make_unique<Atlas::Alias>(node.attribute("name").value(), node.attribute("is").value());
        // The view stays good after the move, because only the pointer moves and not the Alias. Of
        // two aliases with one name the first stays, while of two sprites the later replaces the
        // earlier.
        TextView name = alias->name;
        atlas->aliases.try_emplace(name, std::move(alias));
    }
    return atlas.release();
}

namespace {
const AssetKind atlasKind(Atlas::AssetType, &ReadAtlas);
const AssetKind spriteKind(Sprite::AssetType, &ReadSpriteFromPicture, &FindSpriteInAtlas);
}  // namespace

}  // namespace engine
