// The shader programs, one for each kind of thing that is drawn, and the corners that they take. For the sources of
// this room.
#pragma once

#include <cstdint>

#include "engine/draw/effect_programs.h"

namespace engine {

enum class ProgramKind { Mesh, Sprite, Glyph, Shape, Surface };
constexpr int ProgramKinds = 5;

// Red, green, blue, opacity: 8 bits each.
using PackedColour = uint32_t;
PackedColour Pack(Colour colour);
// The same with the colour already multiplied by its opacity.
PackedColour PackMultiplied(Colour colour);

// Every corner begins with its place on the target, in pixels from the lower left.
struct MeshCorner {
    Vec2 position;
    PackedColour colour;  // multiplied
};

struct SpriteCorner {
    Vec2 position, texture;
    PackedColour colour;  // multiplied; times the texture's
    PackedColour flat;    // instead of the texture's colour, within its outline; its opacity is how grey the rest gets
};

struct GlyphCorner {
    Vec2 position, texture;
    float grow, sharpness;  // in letter sizes outwards, and pixels to a letter size
    PackedColour colour;    // multiplied
};

struct ShapeCorner {
    Vec2 position, local;
    Vec2 radii;
    float ring, star;  // width of a ring, 0 if filled; inner radius of a star as part of the outer, 0 for an ellipse
    float grow, sharpness;
    float radial, cut;  // 1: colours run from the centre outwards; 1 or 2: a sector below or above half a turn
    Vec2 cutDirection;
    PackedColour top, bottom;
};

struct SurfaceCorner {
    Vec2 position, local;
    Vec2 half;
    float sharpness, lip;
    float corners[4];
    float ring, light, shade, edge;
    float glossHalfWidth, glossMiddle, glossHalfHeight, glossCorner;
    float shadowDown, shadowRadius, shadowSharpness, opacity;
    PackedColour top, bottom, shadowColour, lipColour, ringColour, lightColour, shadeColour, edgeColour, glossColour;
};

// Use a program for corners in the buffer that is bound. `clip` is the round-cornered area that cuts it, none if null.
struct RoundClip {
    float across[4];  // target pixels to the area's own units: x and y axis
    float place[4];   // where the area's centre lies for them; half its size
    float corners[4];
};
void UseProgram(ProgramKind kind, int width, int height, const RoundClip* clip, const PlacedEffect& effect);
int CornerBytes(ProgramKind kind);

// Builds one that will be needed, if there is any left, and draws a triangle of no size with it: drivers do most of their
// work only then. Called after each picture, it has them all before the first screen is loaded. `textures` are some that
// such programs draw with, as far as there are any.
void PrepareProgram(int width, int height, const unsigned (&textures)[ProgramKinds]);

}  // namespace engine
