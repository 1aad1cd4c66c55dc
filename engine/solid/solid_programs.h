// The shader programs of solids. One call of the graphics card draws many copies of a shape or of a square, each told
// apart by a Copy. For the sources of this room.
#pragma once

#include "engine/base/maths.h"

namespace engine {

// In the order in which they are drawn. Shapes are opaque; the others are squares that are blended over them.
// Those with a sign mostly lie on top, and spare the others their pixels.
enum class SolidProgram { SignedShape, Shape, Shadow, Sprite, Glyph };
constexpr int SolidPrograms = 5;

struct SolidCopy {
    Matrix place;  // of a square: of the one from (0, 0) to (1, 1)
    Colour colour;
    // A shape's paint. A shadow's half size, radius and softness. A glyph's growth.
    Vec4 first;
    // Where the picture lies in its texture.
    Vec4 picture;
    // Where a sign lies around its shape, as the camera's right and up see it from above.
    Vec4 area;
};

// What all copies of a picture share.
struct SolidScene {
    Vec4 toClip[4];  // rows
    Vec3 towardsLight, halfway, light, ambient;
    Vec2 right;  // the camera's, in the x-z plane
};

bool IsSolidProgramBuilt(SolidProgram program);
// With the points in one buffer, and the copies in another from a byte on.
void UseSolidProgram(SolidProgram program, const SolidScene& scene, unsigned points, unsigned copies, size_t firstByte);

}  // namespace engine
