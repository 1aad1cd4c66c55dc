// What a texture is made of, for the sources of this room.
#pragma once

#include "engine/base/function.h"
#include "engine/draw/texture.h"

namespace engine {

struct Texture::Body {
    int owners = 1;
    int width = 0, height = 0;
    TextureFormat format = TextureFormat::Full;
    TextureSampling sampling;
    std::vector<uint8_t> pixels;  // until they are on the graphics card
    unsigned name = 0;            // on the graphics card, 0 when not there yet
    unsigned canvas = 0;          // what draws into it, 0 when nobody has
    int context = 0;              // the graphics context that knows these names
    bool small = false;           // its smaller copies are up to date
    bool hasSmall = true;         // it has any
    bool released = false;
    Function<Texture()> fetch;  // gives the pixels when they are first needed
};

// The texture on the graphics card, put there if need be; 0 when it is none.
unsigned TextureOnCard(Texture::Body* body);
// Draw into the texture from now on. Its smaller copies are made anew when it is next drawn.
bool DrawInto(Texture::Body* body);

// Counts the graphics contexts of this run; 0 as long as there is none. Names of an earlier one are void.
int GraphicsContext();
void SetGraphicsContext(int number);
bool IsDrawnInWindow();

}  // namespace engine
