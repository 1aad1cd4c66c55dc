// Textures for pictures that arrive as bytes.
#pragma once

#include "engine/draw/texture.h"
#include "game/core/singletons.h"

namespace framework {

class Texture2DFactory : public Singleton<Texture2DFactory> {
public:
    // Small and clear: it stands in until Texture::Decode gives the real one.
    Texture CreateTexture() const { return Texture(2, 2); }
    // Lets go of it. The picture ends with its last owner.
    void DestroyTexture(Texture& texture) const { texture = {}; }
};

}  // namespace framework
