/*
 * Turns a table of shader text into the programs that draw, and sets them up for a draw call.
 * Build joins a table entry with what the programs share, once for a combination of kind, effect
 * and clip. UseProgram has a missing one built at first use, then sets its uniforms and the layout
 * of the vertex buffer, which must be bound before. PrepareProgram goes the same way ahead of
 * time, one piece of work a call. Programs are kept along with their graphics context, and built
 * anew when that changes.
 */
#include "engine/draw/programs.h"

#include <epoxy/gl.h>

#include "engine/draw/shaders.h"
#include "engine/draw/texture_body.h"

namespace engine {

namespace {

// One input of the vertex shader. Its index in the list is the attribute number, and its offset is
// the sum of those before it, so the list must follow the corner struct without gaps.
struct CornerPart {
    const char* name;
    int count;
    bool packed;  // a colour
};

// `bytes` is the step from corner to corner, and the parts must add up to it: a sprite's take 8 +
// 8 + 4 + 4 = 24.
struct ProgramSource {
    int bytes;
    std::vector<CornerPart> parts;
    const char* varyings;
    const char* vertex;    // sets the varyings; `position` is taken care of
    const char* fragment;  // vec4 Paint()
};

// Serves Paint and the clip alike. Corner takes radii as upper left, upper right, lower right,
// lower left. Box with half size 10 by 10 and radius 2, at (12, 0): q is (4, -8), the distance 4 +
// 0 - 2 = 2.
constexpr const char* TestBox = R"(
// Distance to a box with round corners, below 0 inside.
float Box(vec2 p, vec2 halfSize, float radius) {
    vec2 q = abs(p) - halfSize + radius;
    return length(max(q, 0.0)) + min(max(q.x, q.y), 0.0) - radius;
}
float Corner(vec2 p, vec4 corners) {
    vec2 pair = p.x < 0.0 ? corners.xw : corners.yz;
    return p.y > 0.0 ? pair.x : pair.y;
}
// A soft edge close to a blurred one.
float Soft(float t) {
    t = clamp(t, 0.0, 1.0);
    return t * t * t * (t * (t * 6.0 - 15.0) + 10.0);
}
)";

const ProgramSource& Source(ProgramKind kind) {
    // In the order of ProgramKind, which is the index. One vec4 may gather several fields: a
    // shape's radii, ring and star arrive as `form`. A glyph with sharpness 8 and grow 0.25 gets 8
    // * texel + 2.5, so its edge, at 0.5, lies where the texture holds -0.25. With a ring of 4, d
    // = -2 becomes -2, inside, and d = -5 becomes 1, outside.
    static const ProgramSource sources[ProgramKinds] = {
        {sizeof(MeshCorner),
         {{"position", 2, false}, {"colour", 4, true}},
         "V vec4 vColour;",
         "vColour = colour;",
         "vec4 Paint() { return vColour; }"},

        {sizeof(SpriteCorner),
         {{"position", 2, false}, {"place", 2, false}, {"colour", 4, true}, {"flatColour", 4, true}},
         "V vec2 vPlace; V vec4 vColour; flat V vec4 vFlat;",
         "vPlace = place; vColour = colour; vFlat = flatColour;",
         R"(
uniform sampler2D picture;
vec4 Paint() {
    // Of two smaller copies always the larger one: the other would be enlarged, and blurred.
    vec4 texel = texture(picture, vPlace, -0.5);
    texel.rgb = mix(texel.rgb, vec3(dot(texel.rgb, vec3(0.299, 0.587, 0.114))), vFlat.a);
    return texel * vColour + vec4(vFlat.rgb * texel.a, 0.0);
})"},

        {sizeof(GlyphCorner),
         {{"position", 2, false}, {"place", 2, false}, {"edge", 2, false}, {"colour", 4, true}},
         "V vec2 vPlace; flat V vec2 vEdge; flat V vec4 vColour;",
         "vPlace = place; vEdge = vec2(edge.y, edge.x * edge.y + 0.5); vColour = colour;",
         R"(
uniform sampler2D picture;
vec4 Paint() { return vColour * clamp(texture(picture, vPlace).r * vEdge.x + vEdge.y, 0.0, 1.0); })"},

        {sizeof(ShapeCorner),
         {{"position", 2, false},
          {"local", 2, false},
          {"form", 4, false},
          {"look", 4, false},
          {"direction", 2, false},
          {"top", 4, true},
          {"bottom", 4, true}},
         "V vec2 vLocal; flat V vec4 vForm; flat V vec4 vLook; flat V vec2 vDirection; flat V vec4 vTop; flat V vec4 "
         "vBottom;",
         "vLocal = local; vForm = form; vLook = look; vDirection = direction; vTop = top; vBottom = bottom;",
         R"(
// Distance to a star of five points, folded onto half a point.
float Star(vec2 p, float radius, float inner) {
    const vec2 a = vec2(0.809016994, -0.587785252);
    const vec2 b = vec2(-0.809016994, -0.587785252);
    p.x = abs(p.x);
    p -= 2.0 * max(dot(a, p), 0.0) * a;
    p -= 2.0 * max(dot(b, p), 0.0) * b;
    p.x = abs(p.x);
    p.y -= radius;
    vec2 side = radius * vec2(inner * 0.587785252, inner * 0.809016994 - 1.0);
    vec2 off = p - side * clamp(dot(p, side) / dot(side, side), 0.0, 1.0);
    return length(off) * sign(p.y * side.x - p.x * side.y);
}
vec4 Paint() {
    vec2 radii = vForm.xy;
    vec2 scaled = vLocal / radii;
    float reach = length(scaled);
    float d = vForm.w > 0.0 ? Star(vLocal, radii.y, vForm.w)
                            : (reach - 1.0) * reach / max(length(scaled / radii), 1e-6);
    d -= vLook.x;
    if (vForm.z > 0.0) d = abs(d + vForm.z * 0.5) - vForm.z * 0.5;
    float cover = Soft(0.5 - d * vLook.y);
    if (vLook.w > 0.0) {
        float first = vLocal.x, last = vLocal.y * vDirection.x - vLocal.x * vDirection.y;
        float inside = vLook.w < 1.5 ? min(first, last) : max(first, last);
        cover *= Soft(0.5 + inside * vLook.y);
    }
    float t = clamp(vLook.z > 0.0 ? reach : 0.5 - 0.5 * scaled.y, 0.0, 1.0);
    return mix(vTop, vBottom, t) * cover;
})"},

        {sizeof(SurfaceCorner),
         {{"position", 2, false},
          {"local", 2, false},
          {"size", 4, false},
          {"corners", 4, false},
          {"lines", 4, false},
          {"gloss", 4, false},
          {"shadow", 4, false},
          {"top", 4, true},
          {"bottom", 4, true},
          {"shadowColour", 4, true},
          {"lipColour", 4, true},
          {"ringColour", 4, true},
          {"lightColour", 4, true},
          {"shadeColour", 4, true},
          {"edgeColour", 4, true},
          {"glossColour", 4, true}},
         "V vec2 vLocal; flat V vec4 vTop; flat V vec4 vBottom; flat V vec4 vSize; flat V vec4 vCorners; flat V vec4 "
         "vLines; flat V vec4 "
         "vGloss; flat V vec4 vShadow; flat V vec4 vShadowColour; flat V vec4 vLipColour; flat V vec4 vRingColour; "
         "flat V vec4 vLightColour; flat V vec4 vShadeColour; flat V vec4 vEdgeColour; flat V vec4 vGlossColour;",
         "vLocal = local; vTop = top; vBottom = bottom; vSize = size; vCorners = corners; vLines = lines; vGloss = "
         "gloss; vShadow = "
         "shadow; vShadowColour = shadowColour; vLipColour = lipColour; vRingColour = ringColour; vLightColour = "
         "lightColour; vShadeColour = shadeColour; vEdgeColour = edgeColour; vGlossColour = glossColour;",
         R"(
vec4 Over(vec4 under, vec4 colour, float cover) {
    colour *= cover;
    return under * (1.0 - colour.a) + colour;
}
vec4 Paint() {
    vec2 p = vLocal, halfSize = vSize.xy;
    float sharp = vSize.z;
    float radius = Corner(p, vCorners);
    float d = Box(p, halfSize, radius);

    vec2 below = vec2(p.x, p.y + vShadow.x);
    vec4 colour = vShadowColour * Soft(0.5 - Box(below, halfSize, max(radius, vShadow.y)) * vShadow.z);
    below.y = p.y + vSize.w;
    float lip = Box(below, halfSize, Corner(below, vCorners));
    colour = Over(colour, vLipColour, clamp(0.5 - lip * sharp, 0.0, 1.0));
    colour = Over(colour, vRingColour, clamp(0.5 - (d - vLines.x) * sharp, 0.0, 1.0));

    bool upper = p.y > 0.0;
    vec2 moved = vec2(p.x, upper ? p.y + vLines.y : p.y - vLines.z);
    float line = clamp(0.5 + Box(moved, halfSize, radius) * sharp, 0.0, 1.0);
    vec4 face = mix(vBottom, vTop, clamp(0.5 + 0.5 * p.y / halfSize.y, 0.0, 1.0));
    face = Over(face, upper ? vLightColour : vShadeColour, line);
    face = Over(face, vEdgeColour, clamp(0.5 + (d + vLines.w) * sharp, 0.0, 1.0));
    // The sheen's lower corners are tighter, and both may share its whole height.
    vec2 sheen = vec2(abs(p.x) - vGloss.x, p.y - vGloss.y);
    bool high = sheen.y > vGloss.z - vGloss.w;
    float round = high ? vGloss.w : vGloss.w * 0.6;
    vec2 q = vec2(sheen.x, (high ? sheen.y : -sheen.y) - vGloss.z) + round;
    float gloss = length(max(q, 0.0)) + min(max(q.x, q.y), 0.0) - round;
    face = Over(face, vGlossColour, clamp(0.5 - gloss * sharp, 0.0, 1.0));
    return Over(colour, face, clamp(0.5 - d * sharp, 0.0, 1.0)) * vShadow.w;
})"},
    };
    return sources[int(kind)];
}

struct BuiltProgram {
    int context = 0;
    unsigned name = 0;
    int target = -1, across = -1, place = -1, corners = -1, effect = -1;
};
// The second index is twice the effect, plus 1 with a clip: effect 1 clipped is at 3.
BuiltProgram builtPrograms[ProgramKinds][2 * EffectKinds];
// PrepareProgram builds the effects numbered below this ahead of time, so the common ones must
// have the lowest numbers; the rest wait for UseProgram.
constexpr int UsualEffects = 2;  // none, and a tint: the others are rare

// Both shaders contain the same line of varyings: V makes them outputs in one and inputs in the
// other, so the two can't disagree.
void Build(BuiltProgram& program, const ProgramSource& source, bool clipped, int effect) {
    std::string vertex = "#version 300 es\n#define V out\nuniform vec2 target;\n";
    std::string fragment = "#version 300 es\nprecision highp float;\n#define V in\nout vec4 result;\n";
    for (const CornerPart& part : source.parts)
        vertex += (part.count == 2 ? "in vec2 " : "in vec4 ") + std::string(part.name) + ";\n";
    // `target` holds 2 / size, which takes pixels to the range -1 to 1: on a target 800 wide, 400
    // becomes 400 * 0.0025 - 1 = 0.
    vertex += std::string(source.varyings) +
              "\nvoid main() {\ngl_Position = vec4(position * target - 1.0, 0.0, 1.0);\n" + source.vertex + "\n}\n";
    // GLSL wants functions declared before their use: the helpers come before Paint, and the
    // effect before main, which calls Finish.
    fragment += std::string(source.varyings) + "\n" + TestBox + source.fragment;
    fragment += EffectSource(effect);
    // `sharp` is target pixels to a unit of the area: with clipAcross.xy at (0.5, 0) it is 2, and
    // a point 0.25 units inside the edge is fully covered, 0.5 + 0.25 * 2 = 1. It comes from the x
    // axis alone, so both axes must share one scale. The lower bound avoids dividing by zero for
    // the empty clip of PrepareProgram.
    fragment += clipped ? R"(
uniform vec4 clipAcross, clipPlace, clipCorners;
void main() {
    vec2 p = vec2(dot(clipAcross.xy, gl_FragCoord.xy), dot(clipAcross.zw, gl_FragCoord.xy)) - clipPlace.xy;
    float sharp = inversesqrt(max(dot(clipAcross.xy, clipAcross.xy), 1e-12));
    float d = Box(p, clipPlace.zw, Corner(p, clipCorners));
    result = Finish(Paint()) * clamp(0.5 - d * sharp, 0.0, 1.0);
})"
                        : "\nvoid main() { result = Finish(Paint()); }\n";

    // In the order of the parts, since UseProgram addresses attributes by that index.
    std::vector<const char*> inputs;
    for (const CornerPart& part : source.parts) inputs.push_back(part.name);
    program.name = BuildShaderProgram(vertex, fragment, inputs);
    program.target = glGetUniformLocation(program.name, "target");
    program.across = glGetUniformLocation(program.name, "clipAcross");
    program.place = glGetUniformLocation(program.name, "clipPlace");
    program.corners = glGetUniformLocation(program.name, "clipCorners");
    program.effect = glGetUniformLocation(program.name, "effect");
}

}  // namespace

PackedColour Pack(Colour c) {
    auto byte = [](float part) { return uint32_t(Clamp01(part) * 255 + 0.5f); };
    return byte(c.r) | byte(c.g) << 8 | byte(c.b) << 16 | byte(c.a) << 24;
}

// White at opacity 0.5 becomes 128 in all four bytes. The shaders count on this form: Over adds a
// colour without multiplying it by its opacity.
PackedColour PackMultiplied(Colour c) { return Pack({c.r * c.a, c.g * c.a, c.b * c.a, c.a}); }

int CornerBytes(ProgramKind kind) { return Source(kind).bytes; }

// The attributes keep pointing into the buffer that is bound during this call, so another buffer
// needs another call. Binding textures is left to the caller.
void UseProgram(ProgramKind kind, int width, int height, const RoundClip* clip, const PlacedEffect& effect) {
    const ProgramSource& source = Source(kind);
    BuiltProgram& program = builtPrograms[int(kind)][2 * effect.kind + (clip != nullptr)];
    // Names from an earlier context mean nothing in this one. The old program isn't deleted, since
    // its name could belong to another here.
    if (program.context != GraphicsContext()) {
        program = {.context = GraphicsContext()};
        Build(program, source, clip != nullptr, effect.kind);
    }
    glUseProgram(program.name);
    glUniform2f(program.target, 2.0f / width, 2.0f / height);
    if (effect.kind) glUniform4fv(program.effect, PlacedEffect::Rows, &effect.numbers[0].x);
    if (clip) {
        glUniform4fv(program.across, 1, clip->across);
        glUniform4fv(program.place, 1, clip->place);
        glUniform4fv(program.corners, 1, clip->corners);
    }
    size_t offset = 0;
    // A surface takes all sixteen, as many as OpenGL ES 3.0 guarantees. Those left over are
    // switched off: after a surface, a mesh turns off fourteen that would otherwise still read
    // from the earlier buffer.
    for (unsigned i = 0; i < 16; ++i) {
        if (i >= source.parts.size()) {
            glDisableVertexAttribArray(i);
            continue;
        }
        const CornerPart& part = source.parts[i];
        glEnableVertexAttribArray(i);
        glVertexAttribPointer(i, part.count, part.packed ? GL_UNSIGNED_BYTE : GL_FLOAT, part.packed, source.bytes,
                              reinterpret_cast<void*>(offset));
        offset += part.packed ? 4 : part.count * 4;
    }
}

// The card may have programs of its own for smaller copies, and for smooth edges of what is solid. It builds them when
// they are first wanted.
static void PrepareSmallCopies() {
    unsigned texture = 0;
    glGenTextures(1, &texture);
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexStorage2D(GL_TEXTURE_2D, 3, GL_RGBA8, 7, 5);
    glGenerateMipmap(GL_TEXTURE_2D);
    glDeleteTextures(1, &texture);
}

static void PrepareSmoothEdges() {
    constexpr int Width = 7, Height = 5, Samples = 4;
    int present = 0;
    // Bound again at the end, for reading too, so that later drawing reaches the target that was
    // in use.
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &present);
    unsigned canvases[2], buffers[2];
    glGenFramebuffers(2, canvases);
    glGenRenderbuffers(2, buffers);
    for (int i = 0; i < 2; ++i) {
        glBindFramebuffer(i ? GL_READ_FRAMEBUFFER : GL_DRAW_FRAMEBUFFER, canvases[i]);
        glBindRenderbuffer(GL_RENDERBUFFER, buffers[i]);
        // The first gets 0 samples and is drawn to, the second gets 4 and is read from.
        glRenderbufferStorageMultisample(GL_RENDERBUFFER, i * Samples, GL_RGBA8, Width, Height);
        glFramebufferRenderbuffer(i ? GL_READ_FRAMEBUFFER : GL_DRAW_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER,
                                  buffers[i]);
    }
    // A blit from several samples to one resolves them; it demands the same area and format on
    // both sides. The contents don't matter, as both buffers are thrown away.
    glBlitFramebuffer(0, 0, Width, Height, 0, 0, Width, Height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
    glBindFramebuffer(GL_FRAMEBUFFER, unsigned(present));
    glDeleteRenderbuffers(2, buffers);
    glDeleteFramebuffers(2, canvases);
}

// Does one piece of work and returns: the first program not yet built in this context, or else one
// of the extras at the end.
void PrepareProgram(int width, int height, const unsigned (&textures)[ProgramKinds]) {
    // Runs through the kinds first, then the forms: 7 is kind 2 in form 1, a clipped glyph without
    // effect. It starts from 0 at each call, so a kind passed over for want of a texture is tried
    // again later.
    for (int which = 0; which < UsualEffects * 2 * ProgramKinds; ++which) {
        auto [kind, form] = std::pair(ProgramKind(which % ProgramKinds), which / ProgramKinds);
        bool isTextured = kind == ProgramKind::Sprite || kind == ProgramKind::Glyph;
        if (builtPrograms[int(kind)][form].context == GraphicsContext() || (isTextured && !textures[int(kind)]))
            continue;
        std::vector<uint8_t> onePoint(size_t(3 * CornerBytes(kind)));
        unsigned buffer = 0;
        glGenBuffers(1, &buffer);
        glBindBuffer(GL_ARRAY_BUFFER, buffer);
        glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(onePoint.size()), onePoint.data(), GL_STREAM_DRAW);
        RoundClip clip{};
        UseProgram(kind, width, height, form % 2 ? &clip : nullptr, {.kind = form / 2});
        glBindTexture(GL_TEXTURE_2D, textures[int(kind)]);
        glDrawArrays(GL_TRIANGLES, 0, 3);
        glDeleteBuffers(1, &buffer);
        return;
    }
    constexpr void (*Others[])() = {PrepareSmallCopies, PrepareSmoothEdges};
    static int context = 0;
    static size_t prepared = 0;
    // `exchange` stores the current context and returns the one before; if they differ, the extras
    // start over.
    if (std::exchange(context, GraphicsContext()) != GraphicsContext()) prepared = 0;
    if (prepared < std::size(Others)) Others[prepared++]();
}

}  // namespace engine
