// Sprites: pictures by name. Most lie in an atlas, each in a file of its own that is read when the sprite is drawn:
//
//     Ref<Sprite> burger = Assets::Current().Load<Sprite>("food/burger");
//
// The atlases are drawn when the game is built, from content/sprites. Any picture file is a sprite too, by its path.
#pragma once

#include <unordered_map>
#include <vector>

#include "engine/assets/assets.h"
#include "engine/draw/texture.h"

namespace engine {

class Sprite : public Asset {
public:
    static constexpr const char* AssetType = "Sprite";
    Text name;
    TextureRegion region;
    Vec2 pivot{0.5f, 0.5f};  // as a share of the size, from the lower left corner
    Border border;
    float pixelsPerUnit = 100;  // of the world; a canvas has 100 units to one of the world
    // Around what is opaque, in units of the world from the pivot. None: the sprite is touched anywhere on its box.
    std::vector<std::vector<Vec2>> outlines;

    // A sprite whose texture is gone draws nothing.
    bool IsMissing() const { return region.IsNone(); }
    Vec2 Size() const { return region.size / pixelsPerUnit; }  // in units of the world
    Vec2 NativeSize() const { return Size() * 100; }           // in units of a canvas
    // Whether the drawing, not just its box, is at a point, given in units of the world from the pivot.
    bool Contains(Vec2 point) const;
};

// A sprite made while the game runs. It lasts until it is unloaded, or until unused assets are.
Ref<Sprite> MakeSprite(const TextureRegion& region, Vec2 pivot = {0.5f, 0.5f}, float pixelsPerUnit = 100,
                       Border border = {});

class Atlas : public Asset {
public:
    static constexpr const char* AssetType = "Atlas";
    ~Atlas();

    // None when there is no such sprite, with one line in the log. Names compare exactly. An alias answers
    // with the sprite of the other atlas, which is loaded for it.
    Ref<Sprite> Find(TextView name) const;
    bool Has(TextView name) const { return byName.count(name) || aliases.count(name); }
    // Its own, in their order.
    std::vector<Ref<Sprite>> Sprites() const;
    // Put another picture, with all its facts, in the place of a sprite: whoever holds that one shows the new one from
    // now on. An unknown name is added.
    Ref<Sprite> Replace(TextView name, const Sprite& sprite);

private:
    friend Asset* ReadAtlas(const AssetRequest& request);
    std::vector<Texture> pictures;
    std::vector<std::unique_ptr<Sprite>> sprites;
    std::unordered_map<TextView, Sprite*> byName;  // the keys are the sprites' own names
    struct Alias {
        Text name, path;
        Ref<Sprite> found;
        bool isAsked = false;  // ends a ring of aliases
    };
    std::unordered_map<TextView, std::unique_ptr<Alias>> aliases;
};

}  // namespace engine
