// Textures that others are copied into, side by side, while the game runs.
#pragma once

#include "engine/draw/texture.h"

namespace engine {

// Clear, and without smaller copies of itself: in those, neighbours would run into each other. None when the device
// can't draw one so large.
Texture MakeTexturePage(int width, int height, TextureFormat format, bool smooth);

// A texture that is put together from others, which may go afterwards. As long as nothing is drawn, its pixels wait
// until they are needed: most never are.
Texture ComposeTexture(int width, int height, TextureFormat format, Function<Texture()> compose);

// "OpenGL ES 3.2 ...", or "none" without a screen.
Text GraphicsApiName();

}  // namespace engine
