// A picture that a camera draws into in the place of the screen. It is clear at first, and stays so in a game that is
// shown nowhere. Its memory goes with it, so a temporary one is a local:
//
//     RenderTarget portrait(256, 256);
//     Drawing::Current().Render(*camera, portrait);
//     std::string file = portrait.Picture().Jpeg();
#pragma once

#include "engine/draw/texture.h"
#include "engine/scene/object.h"
#include "engine/scene/picture.h"

namespace engine {

class RenderTarget : public Object {
public:
    RenderTarget(int width, int height, int depthBits = 0, int samples = 1)
        : depthBits(depthBits),
          samples(samples),
          picture(Texture::Later(width, height, [=] { return Texture(width, height); })) {}
    RenderTarget(const RenderTarget&) = delete;
    ~RenderTarget() override { Release(); }

    Text name;
    // As asked for. Flat things are sorted and smooth their own edges, so their picture depends on neither.
    int depthBits, samples;

    int Width() const { return picture.Width(); }
    int Height() const { return picture.Height(); }
    // To show, to read pixels from, to copy.
    const Texture& Picture() const { return picture; }
    // Give the memory back now: the picture is none from here on, and nothing is drawn into it.
    void Release() {
        picture.Release();
        PictureChanged();
    }

private:
    Texture picture;
};

}  // namespace engine
