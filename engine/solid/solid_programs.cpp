/*
 * Puts shader programs together from shared and own pieces of source, and makes one ready for a
 * draw call. UseSolidProgram builds a program when it is first needed in the present graphics
 * context, then sets its uniforms and points its inputs at two buffers, one read per point and the
 * other per copy. The vertex array, the texture and the draw call itself are left to the caller.
 */
#include "engine/solid/solid_programs.h"

#include <epoxy/gl.h>

#include "engine/draw/shaders.h"
#include "engine/draw/texture_body.h"
#include "engine/solid/shape.h"

namespace engine {

namespace {

// The locations must match the Feed calls in UseSolidProgram: 0 to 3 belong to a point, 4 to 11 to
// a copy.
constexpr const char* SolidVertexHead = R"(
layout(location = 0) in vec3 at;
layout(location = 1) in vec3 normal;
layout(location = 2) in vec3 own;
layout(location = 3) in vec2 finish;
layout(location = 4) in vec3 right;
layout(location = 5) in vec3 up;
layout(location = 6) in vec3 forward;
layout(location = 7) in vec3 origin;
layout(location = 8) in vec4 colour;
layout(location = 9) in vec4 first;
layout(location = 10) in vec4 picture;
layout(location = 11) in vec4 area;
uniform mat4 toClip;
uniform vec2 cameraRight;
)";

constexpr const char* LitVaryings = R"(
V vec3 vNormal; V vec4 vColour;
#ifdef SIGNED
V vec2 vPlace; flat V vec4 vPicture; flat V vec3 vTint;
#endif
)";
// The cross products keep normals upright on their surface under uneven scale, without a division.
// Scaled by 2 along x, the normal (1, 1, 0) becomes (1, 2, 0), which is still square to the
// stretched surface direction (2, -1, 0).
constexpr const char* LitVertex = R"(
vNormal = normalize(mat3(cross(up, forward), cross(forward, right), cross(right, up)) * normal);
vColour = vec4(own * mix(vec3(1.0), first.rgb, finish.x) * colour.rgb, finish.y);
#ifdef SIGNED
vec2 seen = vec2(dot(offset.xz, cameraRight), dot(offset.xz, vec2(-cameraRight.y, cameraRight.x)));
vPlace = (seen - area.xy) / area.zw;
vPicture = picture;
vTint = colour.rgb;
#endif
)";
// The sheet is read before the test of vPlace, since its derivatives are undefined inside a
// branch. Its colours count as already multiplied by their alpha. A sign hides the gloss under it.
// The shine is 0 until the dot product passes 10/11; at 0.98 it is 0.78 to the 8th power, about
// 0.14.
constexpr const char* LitFragment = R"(
vec3 n = normalize(vNormal);
vec3 base = vColour.rgb;
float gloss = vColour.a;
#ifdef SIGNED
vec4 printed = texture(sheet, vPicture.xy + vPlace * vPicture.zw, -0.5);
if (vPlace != clamp(vPlace, 0.0, 1.0) || n.y < 0.3) printed = vec4(0.0);
base = base * (1.0 - printed.a) + printed.rgb * vTint;
gloss *= 1.0 - printed.a;
#endif
base *= ambient + light * max(dot(n, towardsLight), 0.0);
// The 90th power, near enough, by multiplying: drawn in software that is far quicker.
float shine = max(1.0 - (1.0 - dot(n, halfway)) * 11.0, 0.0);
shine *= shine; shine *= shine; shine *= shine;
result = vec4(base + gloss * shine * (1.0 - base * 0.64), 1.0);
)";

// Centroid: a pixel at a square's edge must not read its neighbour in the texture.
constexpr const char* SquareVaryings = "centroid V vec2 vPlace; flat V vec4 vColour; flat V vec4 vFirst;\n";
// The colour is multiplied by its alpha here, so the fragment code fades it by scaling all four
// numbers. For a shadow vPlace is no texture place but the distance from its middle, in the units
// of its half size.
constexpr const char* SquareVertex = R"(
vPlace = picture.xy + at.xy * picture.zw;
vColour = vec4(colour.rgb * colour.a, colour.a);
vFirst = first;
)";

struct SolidSource {
    const char *defines, *varyings, *vertex, *fragment;
};

// Indexed by SolidProgram, so the order must be the same. A shadow measures the distance to a
// rounded edge: with half size (1, 0.5) and radius 0.3, the place (1, 0) is at distance 0 and gets
// half the colour. A glyph's edge is where red plus growth is 0, and fwidth makes it about a pixel
// wide at any scale.
const SolidSource SolidSources[SolidPrograms] = {
    {"#define SIGNED\n", LitVaryings, LitVertex, LitFragment},
    {"", LitVaryings, LitVertex, LitFragment},
    {"", SquareVaryings, SquareVertex, R"(
vec2 q = abs(vPlace) - vFirst.xy + vFirst.z;
float outside = length(max(q, 0.0)) + min(max(q.x, q.y), 0.0) - vFirst.z;
result = vColour * (1.0 - smoothstep(-vFirst.w, vFirst.w, outside));
)"},
    {"", SquareVaryings, SquareVertex, "result = texture(sheet, vPlace, -0.5) * vColour;"},
    {"", SquareVaryings, SquareVertex, R"(
float inside = texture(sheet, vPlace).r + vFirst.x;
result = vColour * clamp(inside / max(fwidth(inside), 1e-5) + 0.5, 0.0, 1.0);
)"},
};

// A program's name means something only in the context that built it, so both are kept together.
struct BuiltSolidProgram {
    unsigned name = 0;
    int context = 0;
};
BuiltSolidProgram builtSolidPrograms[SolidPrograms];

// V turns the same varyings into outputs of one stage and inputs of the other, so the two can't
// differ. The defines come before them, as they decide which exist. The position stands left of
// toClip because its rows arrive as GLSL columns.
unsigned BuildSolidProgram(const SolidSource& source) {
    std::string head = std::string("#version 300 es\nprecision highp float;\n") + source.defines;
    std::string vertex = head + "#define V out\n" + SolidVertexHead + source.varyings +
                         "void main() {\nvec3 offset = mat3(right, up, forward) * at;\n"
                         "gl_Position = vec4(origin + offset, 1.0) * toClip;\n" +
                         source.vertex + "}\n";
    std::string fragment = head + "#define V in\nout vec4 result;\nuniform sampler2D sheet;\n" +
                           "uniform vec3 towardsLight, halfway, light, ambient;\n" + source.varyings +
                           "void main() {\n" + source.fragment + "}\n";
    return BuildShaderProgram(vertex, fragment);
}

// Reads from the buffer bound at this moment. With everyCopies 0 the input moves on per point,
// with 1 per copy.
void Feed(unsigned location, int count, size_t stride, size_t offset, unsigned everyCopies) {
    glEnableVertexAttribArray(location);
    glVertexAttribPointer(location, count, GL_FLOAT, false, int(stride), reinterpret_cast<void*>(offset));
    glVertexAttribDivisor(location, everyCopies);
}

}  // namespace

bool IsSolidProgramBuilt(SolidProgram program) { return builtSolidPrograms[int(program)].context == GraphicsContext(); }

void UseSolidProgram(SolidProgram program, const SolidScene& scene, unsigned points, unsigned copies,
                     size_t firstByte) {
    BuiltSolidProgram& built = builtSolidPrograms[int(program)];
    if (built.context != GraphicsContext()) built = {BuildSolidProgram(SolidSources[int(program)]), GraphicsContext()};
    glUseProgram(built.name);
    // A uniform that a program doesn't use gives -1, which the glUniform calls ignore.
    auto place = [&](const char* name) { return glGetUniformLocation(built.name, name); };
    glUniformMatrix4fv(place("toClip"), 1, false, &scene.toClip[0].x);
    glUniform2fv(place("cameraRight"), 1, &scene.right.x);
    glUniform3fv(place("towardsLight"), 1, &scene.towardsLight.x);
    glUniform3fv(place("halfway"), 1, &scene.halfway.x);
    glUniform3fv(place("light"), 1, &scene.light.x);
    glUniform3fv(place("ambient"), 1, &scene.ambient.x);

    glBindBuffer(GL_ARRAY_BUFFER, points);
    Feed(0, 3, sizeof(ShapePoint), offsetof(ShapePoint, at), 0);
    Feed(1, 3, sizeof(ShapePoint), offsetof(ShapePoint, normal), 0);
    Feed(2, 3, sizeof(ShapePoint), offsetof(ShapePoint, finish.colour), 0);
    // Reads two floats, so the gloss must lie right behind the paint in ShapePoint.
    Feed(3, 2, sizeof(ShapePoint), offsetof(ShapePoint, finish.paint), 0);
    glBindBuffer(GL_ARRAY_BUFFER, copies);
    // Walks the matrix as four Vec3 and then four Vec4 from colour on, so those members of
    // SolidCopy must keep their order and have no gaps.
    for (unsigned i = 0; i < 4; ++i) {
        Feed(4 + i, 3, sizeof(SolidCopy), firstByte + i * sizeof(Vec3), 1);
        Feed(8 + i, 4, sizeof(SolidCopy), firstByte + offsetof(SolidCopy, colour) + i * sizeof(Vec4), 1);
    }
}

}  // namespace engine
