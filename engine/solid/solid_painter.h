// Draws the solids that a camera sees into a picture of their own, with depth and smooth edges, and hands that to the
// flat painter. Copies of one shape take one call of the graphics card together.
#pragma once

#include "engine/draw/moved_places.h"
#include "engine/draw/painter.h"
#include "engine/solid/shape.h"
#include "engine/solid/solid_programs.h"

namespace engine {

class Camera;

class SolidPainter {
public:
    // There is one, since what it keeps belongs to the graphics card.
    static SolidPainter& Current();

    // In the middle of the flat painter's picture, which is as large as the camera's. Solids that look as they did in the
    // last one aren't drawn again.
    void Paint(const Camera& camera, Painter& painter);
    // After that picture has ended: the calls that its solids took, and how far they have moved.
    DrawnPicture EndPicture();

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
    // What one camera sees, and all that this depends on.
    struct Sight {
        std::vector<Texture> bands;
        std::vector<uint8_t> plan;
        MovedPlaces places;
    };
    // Several samples to a pixel, with their depths.
    struct Samples {
        unsigned canvas = 0, buffers[2] = {};
        Vec2 size;
    };

    SolidPainter();
    void Add(SolidProgram program, const SolidShape& shape, unsigned texture, const SolidCopy& copy);
    Rect Gather(const Camera& camera);
    void SortCopies();
    std::vector<uint8_t> PlanOf(Vec2 whole, Rect pixels) const;
    float Moved(Sight& sight, const Camera& camera) const;
    void Render(Texture& picture, Vec2 whole, float low, Vec2 size, Rect pixels);
    bool MayTakeLong();
    bool UseSamples(Vec2 size);
    void ReleaseSamples();
    void FollowContext();
    void SendCopies();
    void DrawGroups();
    static void PutOnCard(const SolidShape& shape);

    SolidShape square;
    SolidScene scene;
    std::vector<Group> groups;  // kept with their memory while there are solids
    std::vector<Sight> sights;  // of the present picture
    size_t sightsUsed = 0;
    uint64_t ownTextureChanges = 0;
    Samples samples;
    unsigned layout = 0, copyBuffer = 0;
    int context = 0;
    bool hasTakenLong = false;  // for the present picture
    DrawnPicture drawn;
};

}  // namespace engine
