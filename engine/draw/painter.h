// Draws everything that the player sees. Lengths are canvas units, y points up, and a rectangle is given by its lower
// left corner; pixels, density and the graphics card stay inside. Between Begin and End things are drawn one over the
// other:
//
//     painter.Begin(screen, {0, 0, 1334, 750});
//     painter.DrawSurface({40, 40, 300, 112}, button);
//     painter.DrawText(font, "Play", 48, {190, 101}, white);
//     painter.End();
#pragma once

#include <vector>

#include "engine/draw/font.h"
#include "engine/draw/surface.h"
#include "engine/draw/texture.h"

namespace engine {

struct Effect;
class Screen;

// Part of a sprite that is drawn, for bars and clocks.
enum class SpriteFill { Whole, FromLeft, FromRight, FromBottom, FromTop, Clockwise };

struct SpriteLook {
    Colour tint;              // times the picture's colours
    Colour flat{1, 1, 1, 0};  // takes their place, as far as it is opaque
    float grey = 0;           // 1: without colour
    bool mirrored = false;
    SpriteFill fill = SpriteFill::Whole;
    float amount = 1;  // of the fill, 0 to 1
    Border border;
    float borderScale = 1;  // canvas units to a pixel of the border
    float shadow = 0;       // the same shape in soft black, this much lower
};

struct TextLook {
    Colour colour;
    Line outline;               // outside the letter
    float drop = 0;             // a copy of the outline, this much lower
    std::vector<Colour> spans;  // colours of the single spans; those beyond the list have the one above
    std::vector<float> fatter;  // added around the letters of the single spans, times their size
};

struct MeshPoint {
    Vec2 at, texture;  // texture: 0 to 1 from its lower left corner
    Colour colour;
};

struct DrawnPicture {
    bool isNew = false;   // else the screen shows the same already, and nothing was done
    bool isLate = false;  // neither, because much is lacking: it must be drawn once more
    int calls = 0;        // of the graphics card
    size_t bytes = 0;     // sent to it
    double pixels = 0;    // painted, counting those that are covered later
    float moved = 0;      // pixels that the quickest thing has gone since the last one
};

class Painter {
public:
    Painter();
    ~Painter();
    Painter(const Painter&) = delete;

    // Begin a picture: `view` is the part of the canvas that fills it.
    void Begin(Screen& screen, Rect view, Colour background = {0, 0, 0, 1});
    void Begin(Texture& target, Rect view, Colour background = {0, 0, 0, 0});
    // Finish it. If it may be late, it waits for what would take long.
    DrawnPicture End(bool mayBeLate = false);

    // What is drawn between these two isn't seen. Its pictures and letters are made ready meanwhile, without waiting for
    // them; the end answers whether all are there.
    void BeginForesight();
    void ForeseeGrowth(float times);  // of what follows
    bool EndForesight();

    // How what follows is drawn, until the next Begin.
    void Place(const Matrix& placement);  // seen from the front
    Matrix Placement() const;
    void Tint(Colour colour);      // times every colour
    void TintMore(Colour colour);  // and times this one
    void Glow(bool on);            // light that is added to what lies below; surfaces stay as they are

    // An effect on all that follows, in the place of the one before. It is given in the units of the present place.
    void UseEffect(const Effect& effect);
    void CloseEffect();

    // Only draw within this area, and within those that are still open. What lies wholly outside is not painted.
    void OpenClip(Rect area, Corners corners = {});
    void CloseClip();

    void DrawSurface(Rect face, const SurfaceLook& surface);
    void DrawSprite(const TextureRegion& picture, Rect area, const SpriteLook& look = {});

    // A whole sprite of which each point goes where `bend` sends it.
    void DrawBentSprite(const TextureRegion& picture, Rect area, const SpriteLook& look,
                        const Function<Vec2(Vec2)>& bend);

    // A block of text with its first baseline at `at`.
    void DrawText(const Font& font, const TextBlock& block, Vec2 at, const TextLook& look);
    // One line, centred on its capitals.
    void DrawText(const Font& font, TextView text, float size, Vec2 centre, const TextLook& look);

    // `blur` softens the edge, as for a shadow on the ground.
    void DrawEllipse(Vec2 centre, Vec2 radii, const Gradient& fill, float blur = 0);
    // Light that fades from the centre to the rim.
    void DrawGlow(Vec2 centre, Vec2 radii, Colour inner, Colour outer);
    // A ring that lies within the radius; a part of it runs clockwise from the top.
    void DrawRing(Vec2 centre, float radius, float width, const Gradient& fill, float part = 1);
    // Five points. `inner` is the inner radius as part of the outer; corners are round by `grow`, which is added
    // outside.
    void DrawStar(Vec2 centre, float radius, float inner, float grow, const Gradient& fill);
    void DrawPolygon(const std::vector<Vec2>& points, const Gradient& fill);
    void DrawPolygon(std::initializer_list<Vec2> points, const Gradient& fill);
    // A line with round ends and bends. With a dash it has gaps.
    void DrawCurve(const std::vector<Vec2>& points, float width, const Gradient& fill, float dash = 0, float gap = 0);
    void DrawCurve(std::initializer_list<Vec2> points, float width, const Gradient& fill);
    // Triangles, three indices each. Without a texture they have the colours of their points.
    void DrawMesh(const std::vector<MeshPoint>& points, const std::vector<uint32_t>& triangles, const Texture& texture);

private:
    struct Works;
    Works* works;
};

}  // namespace engine
