// Textures that others are copied into, side by side, while the game runs.
#pragma once

#include "engine/draw/texture.h"

namespace engine {

// Clear, and without smaller copies of itself: in those, neighbours would run into each other. None when the device
// can't draw one so large.
Texture MakeTexturePage(int width, int height, TextureFormat format, bool smooth);

// One of that kind that is drawn on before it is shown: whatever lies there until then.
Texture MakeCanvasPage(int width, int height);

// A texture that is put together from others, which may go afterwards. As long as nothing is drawn, its pixels wait
// until they are needed: most never are. If the others are `stored`, so is this one.
Texture ComposeTexture(int width, int height, TextureFormat format, Function<Texture()> compose, bool stored = false);

// A picture of a known size in a file: what is drawn for the first time in one frame is decoded on all cores.
Texture StoredInFile(int width, int height, Function<Bytes()> read);

// The same picture once more, which outlives the other; none unless its pixels can be fetched again and again.
Texture StoredAgain(const Texture& texture);

// "OpenGL ES 3.2 ...", or "none" without a screen.
Text GraphicsApiName();

}  // namespace engine
