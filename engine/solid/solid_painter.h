// Draws the solids that a camera sees into a picture of their own, with depth and smooth edges, and hands that to the
// flat painter. Copies of one shape take one call of the graphics card together.
#pragma once

#include "engine/draw/texture.h"
#include "engine/solid/shape.h"
#include "engine/solid/solid_programs.h"

namespace engine {

class Camera;
class Font;
class Painter;

class SolidPainter {
public:
    // There is one, since what it keeps belongs to the graphics card.
    static SolidPainter& Current();

    // In the middle of the flat painter's picture, which is as large as the camera's.
    void Paint(const Camera& camera, Painter& painter);
    // After that picture has ended. How many calls of the graphics card its solids took.
    int EndPicture();

    // For solids to draw themselves with.
    void AddShape(const SolidShape& shape, const Matrix& place, Colour colour, Colour paint, const TextureRegion* sign,
                  float signSize);
    void AddShadow(const Matrix& place, Vec2 size, float radius, float softness, Colour colour);
    void AddSprite(const TextureRegion& picture, const Matrix& place, float width, Colour colour);
    void AddText(const Font& font, TextView text, const Matrix& place, float size, float grow, Colour colour);

private:
    struct Group {
        SolidProgram program;
        const SolidShape* shape;
        unsigned texture;
        std::vector<SolidCopy> copies;
    };
    // Several samples to a pixel, with their depths.
    struct Samples {
        unsigned canvas = 0, buffers[2] = {};
        Vec2 size;
    };

    SolidPainter();
    void Add(SolidProgram program, const SolidShape& shape, unsigned texture, const SolidCopy& copy);
    Rect Gather(const Camera& camera);
    const Texture& Render(Vec2 whole, float low, Vec2 size, Rect pixels);
    void UseSamples(Vec2 size);
    void ReleaseSamples();
    void SendCopies();
    void DrawGroups();
    static void PutOnCard(const SolidShape& shape);

    SolidShape square;
    SolidScene scene;
    std::vector<Group> groups;  // kept with their memory while there are solids
    std::vector<Texture> pictures;
    size_t picturesUsed = 0;
    Samples samples;
    unsigned layout = 0, copyBuffer = 0;
    int context = 0, calls = 0;
};

}  // namespace engine
