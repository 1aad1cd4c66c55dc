/*
 * Pack does the main work here: it gathers the distinct regions of a skin, cuts them out of their
 * pages, packs them into one atlas and points a copy of the pictures at their new places.
 * CombineGenSkin and CombineSkin only choose its size limit, padding and format. The skin given is
 * left unchanged, so a caller can go on replacing pictures in it with SetAttachment and pack it
 * again.
 */
#include "game/avatar/doll/doll_utility.h"

#include <algorithm>

#include "engine/base/numbers.h"
#include "engine/draw/texture_packer.h"
#include "engine/draw/texture_page.h"
#include "game/ui/quality_mgr.h"

namespace avatar::DollUtility {

// Takes the place of the caller's limit at low quality: 4096 asked for becomes 512.
constexpr int WeakDeviceAtlasSize = 512;

Texture GenTextureFromRegion(const TextureRegion& region, TextureFormat format) {
    if (region.IsNone() || region.pixels.width < 1 || region.pixels.height < 1) return {};
    // A region that covers its whole page in the wanted format needs no cutting. If StoredAgain
    // answers none, the pixels are read and copied below instead.
    if (region.pixels.Size() == region.texture.Size() && format == region.texture.Format())
        if (Texture whole = StoredAgain(region.texture); !whole.IsNone()) return whole;
    auto [x, y, width, height] = region.pixels;
    // The function holds its own copies of the page and the numbers, so it does not depend on
    // `region` outliving this call.
    Texture copy = ComposeTexture(width, height, format, [=, page = region.texture]() -> Texture {
        // Four bytes a pixel whatever `format` is: 64 by 32 pixels take 8192 bytes. The sides are
        // widened before they are multiplied, so that the product cannot overflow an int.
        std::vector<uint8_t> pixels(size_t(width) * size_t(height) * 4);
        if (!page.Read(x, y, width, height, pixels.data())) return {};
        Texture part(width, height, format);
        part.Write(0, 0, width, height, pixels.data());
        return part;
    });
    copy.SetSampling(region.texture.Sampling());
    return copy;
}

TextureRegion GenRegion(const Sprite& sprite) {
    TextureRegion region(GenTextureFromRegion(sprite.region));
    region.size = sprite.region.size;
    region.margin = sprite.region.margin;
    return region;
}

// `rect` is in shares of the page: 0.25 across a page 512 wide is pixel 128.
TextureRegion GetRegionFromRect(Rect rect, const TextureRegion& refRegion, const Texture& page) {
    TextureRegion region(page, {Round(rect.x * page.Width()), Round(rect.y * page.Height()),
                                Round(rect.width * page.Width()), Round(rect.height * page.Height())});
    // Not rounded: the layers of one drawing must go on covering each other.
    Vec2 scale{region.pixels.width / refRegion.pixels.width, region.pixels.height / refRegion.pixels.height};
    // If 200 pixels were packed into 100, the scale is 0.5 and a size of 220 becomes 110. The
    // picture's own area is not touched, so the doll stays as large as before.
    region.size = refRegion.size * scale;
    region.margin = refRegion.margin * scale;
    return region;
}

// The answer points into the skin's list, so use it before that list changes.
const Skeleton::Picture* GetAttachment(const DollSkin& skin, int slot, TextView name) {
    for (const Skeleton::Picture& picture : skin.pictures)
        if (picture.slot == slot && picture.name == name) return &picture;
    return nullptr;
}

// Keeps one picture for a slot and name, and moves it to the end of the list. `picture` must not
// come from this same list, because the old one is erased before the new one is copied.
void SetAttachment(DollSkin& skin, const Skeleton::Picture& picture) {
    std::erase_if(skin.pictures, [&](const auto& old) { return old.slot == picture.slot && old.name == picture.name; });
    skin.pictures.push_back(picture);
}

Skeleton::Picture CloneAttachment(const Skeleton::Picture& source, const TextureRegion& region, float pixelsPerUnit) {
    // At 50 pixels per unit a region 80 wide becomes 160 wide. Around a middle of 10 its corner
    // then lies at -70.
    Vec2 size = region.size * (100 / pixelsPerUnit), corner = source.area.Centre() - size / 2;
    return {source.slot, source.name, {}, {corner.x, corner.y, size.x, size.y}, source.mirrored, region};
}

static PackedSkin Pack(const DollSkin& skin, TextView skinName, int maxAtlasSize, int padding, TextureFormat format) {
    List<const TextureRegion*> regions;
    std::vector<Texture> textures;
    auto numberOf = [&](const TextureRegion& wanted) {
        // Regions are the same when they share a texture and the middle of their pixels. Such
        // regions get one place in the atlas.
        auto isSame = [&](const TextureRegion* met) {
            return met->texture == wanted.texture && met->pixels.Centre() == wanted.pixels.Centre();
        };
        // Answers the length of the list when the region has not been met, which is what the loop
        // below tests for.
        return std::ranges::find_if(regions, isSame) - regions.begin();
    };
    for (const Skeleton::Picture& picture : skin.pictures) {
        const TextureRegion& region = picture.region;
        if (region.IsNone() || numberOf(region) < regions.size()) continue;
        // `regions` and `textures` grow together, so one number finds a region, its texture and
        // its place in the atlas.
        regions.push_back(&region);
        textures.push_back(region.pixels.Size() == region.texture.Size() ? region.texture
                                                                         : GenTextureFromRegion(region));
    }

    PackedTextures atlas = PackTextures(textures, padding, std::min(maxAtlasSize, LargestTexture()), format);
    auto packed = std::make_shared<DollSkin>(DollSkin{Text(skinName), skin.pictures});
    // Without an atlas, the pictures keep the regions they came with.
    if (atlas.texture.IsNone()) return packed;
    // One texture has one sampling, so that of the first region decides for the whole atlas.
    atlas.texture.SetSampling(textures.front().Sampling());
    for (Skeleton::Picture& picture : packed->pictures)
        if (!picture.region.IsNone())
            picture.region = GetRegionFromRect(atlas.places[numberOf(picture.region)], picture.region, atlas.texture);
    return packed;
}

PackedSkin CombineGenSkin(const DollSkin& skin, TextView skinName, int maxAtlasSize, int padding,
                          TextureFormat format) {
    // Levels at or below Low override both the limit and the format asked for; the padding stays.
    if (QualityMgr::Instance().Level <= QualityMgr::QualityLevel::Low)
        return Pack(skin, skinName, WeakDeviceAtlasSize, padding, TextureFormat::Half);
    return Pack(skin, skinName, maxAtlasSize, padding, format);
}

PackedSkin CombineSkin(const DollSkin& skin, TextView skinName, int maxAtlasSize, TextureFormat format) {
    return Pack(skin, skinName, maxAtlasSize, 1, format);
}

Texture MainTexture(const DollSkin& skin) {
    // Blank pictures are passed over. The first one with a region is enough, since a packed skin
    // has its regions on one atlas.
    for (const Skeleton::Picture& picture : skin.pictures)
        if (!picture.region.IsNone()) return picture.region.texture;
    return {};
}

}  // namespace avatar::DollUtility
