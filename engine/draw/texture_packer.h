// Many small textures made into one, so that they are drawn in one call.
#pragma once

#include <vector>

#include "engine/draw/texture.h"

namespace engine {

struct PackedTextures {
    Texture texture;
    std::vector<Rect> places;  // of each picture, in their order, as a share of the texture: 0 to 1
};

// The gap stays clear between neighbours. What does not fit into the largest side is made smaller, all by the same
// factor. None when there is nothing to pack.
PackedTextures PackTextures(const std::vector<Texture>& textures, int gap, int largestSide,
                            TextureFormat format = TextureFormat::Full);

}  // namespace engine
