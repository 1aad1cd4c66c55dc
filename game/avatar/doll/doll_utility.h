// Turns sprites into the pictures of a doll's skin, and packs a skin into one texture, so that a doll is one draw call
// and keeps none of the wardrobe's large pages in memory.
#pragma once

#include <memory>

#include "engine/draw/atlas.h"
#include "engine/motion/skeleton.h"
#include "game/rooms.h"

namespace avatar {

using DollSkin = Skeleton::Skin;
// Never changed once it is packed, so dolls share it. Its texture ends with its last holder.
using PackedSkin = std::shared_ptr<const DollSkin>;

namespace DollUtility {

// The stored pixels of a region, as a texture of their own.
Texture GenTextureFromRegion(const TextureRegion& region, TextureFormat format = TextureFormat::Full);
// The sprite on a texture of its own. Clear margins stay cut off, and count in its size.
TextureRegion GenRegion(const Sprite& sprite);
// What takes the place of `refRegion`, whose pixels the packer has put at that share of the page, perhaps smaller.
TextureRegion GetRegionFromRect(Rect rect, const TextureRegion& refRegion, const Texture& page);

// Null when the skin has no such picture.
const Skeleton::Picture* GetAttachment(const DollSkin& skin, int slot, TextView name);
void SetAttachment(DollSkin& skin, const Skeleton::Picture& picture);
// A copy that shows this region, around the same middle, as large as it was drawn for.
Skeleton::Picture CloneAttachment(const Skeleton::Picture& source, const TextureRegion& region, float pixelsPerUnit);

// Pictures that share a region share it afterwards. Weak devices get a small texture of few colours.
PackedSkin CombineGenSkin(const DollSkin& skin, TextView skinName, int maxAtlasSize, int padding,
                          TextureFormat format = TextureFormat::Full);
// The same as asked for on every device, with one pixel between the pictures.
PackedSkin CombineSkin(const DollSkin& skin, TextView skinName, int maxAtlasSize,
                       TextureFormat format = TextureFormat::Full);
// That of a packed skin; none when it shows nothing.
Texture MainTexture(const DollSkin& skin);

}  // namespace DollUtility

}  // namespace avatar
