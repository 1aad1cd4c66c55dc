/*
 * Gathers corners into one list per program kind, groups them into batches, and draws each batch
 * with one call. A picture runs from Begin through clips, effects and added corners to End, which
 * fills the textures, writes the plan and compares it with the last one drawn. If something
 * differs, End moves on to the next set of buffers, sends the changed blocks and calls Draw.
 * Batches hold indices only, and WritePlan strings these together in the order in which Draw walks
 * through them.
 */
#include "engine/draw/batches.h"

#include <epoxy/gl.h>

#include "engine/draw/foresight.h"
#include "engine/draw/glyph_atlas.h"
#include "engine/draw/picture_pages.h"
#include "engine/draw/rects.h"

namespace engine {

namespace {

// Limits the search for each added piece; a fitting batch further back is not found, which costs a
// call but never the order.
constexpr int BatchesLookedAt = 24;
constexpr size_t BlockBytes = 2048;  // compared and sent as one

}  // namespace

bool CardBuffer::Holds(const std::vector<uint8_t>& content) const {
    // Only the beginning has to match, since the buffer may still hold the tail of a longer
    // picture. The plan has the index counts, so a shorter picture is not taken for the same.
    return content.size() <= held.size() && std::equal(content.begin(), content.end(), held.begin());
}

size_t CardBuffer::Send(unsigned target, const std::vector<uint8_t>& content) {
    glBindBuffer(target, name);
    // New storage has undefined content, so what was known of the old is forgotten and every block
    // counts as different. The extra half saves a new allocation each time the content grows a
    // little.
    if (content.size() > room) {
        room = content.size() * 3 / 2;
        glBufferData(target, GLsizeiptr(room), nullptr, GL_DYNAMIC_DRAW);
        held.clear();
    }
    size_t sent = 0, known = std::min(held.size(), content.size());
    // Never shrinks: bytes beyond this content are still on the card and may match a later, longer
    // picture.
    held.resize(std::max(held.size(), content.size()));
    auto differs = [&](size_t start) {
        size_t end = std::min(start + BlockBytes, content.size());
        // A block that reaches past what is known of the card is sent without comparing.
        return end > known || std::memcmp(&held[start], &content[start], end - start) != 0;
    };
    for (size_t start = 0; start < content.size(); start += BlockBytes) {
        if (!differs(start)) continue;
        size_t end = start + BlockBytes;
        while (end < content.size() && differs(end)) end += BlockBytes;
        end = std::min(end, content.size());
        std::copy(&content[start], content.data() + end, &held[start]);
        glBufferSubData(target, GLintptr(start), GLsizeiptr(end - start), &content[start]);
        sent += end - start;
        // The block at this place was just found equal, or the content ends here, so the loop may
        // step over it. If only the blocks at 2048 and 4096 differ, one call sends 4096 bytes and
        // the search goes on at 8192.
        start = end;
    }
    return sent;
}

void Batches::Begin(int newWidth, int newHeight, Colour newBackground) {
    width = newWidth;
    height = newHeight;
    background = newBackground;
    pixels = 0;
    used = 0;
    // Entry 0 is the whole target, and entry 0 of the effects is none; both are in force until
    // another is chosen.
    clips.assign(1, {{0, 0, float(width), float(height)}});
    effects.assign(1, {});
    currentClip = currentEffect = 0;
    for (auto& list : contents) list.clear();
}

int Batches::AddClip(const ClipArea& clip) {
    clips.push_back(clip);
    // Cut by the clip in force, so a nested clip can only shrink. It counts only once UseClip is
    // given the returned number.
    clips.back().pixels = Common(clip.pixels, Clip().pixels);
    return int(clips.size()) - 1;
}

void Batches::UseEffect(const PlacedEffect& effect) {
    // Each effect gets a number of its own, so pieces under two equal effects set one after the
    // other don't share a batch.
    currentEffect = effect.kind == 0 ? 0 : int(effects.size());
    if (currentEffect) effects.push_back(effect);
}

// The earliest batch of its kind that nothing in between hides or is hidden by.
Batches::Batch& Batches::Choose(ProgramKind kind, unsigned texture, Rect touched) {
    Batch* chosen = nullptr;
    // Walks from the latest batch to the earlier ones and keeps the last match. A batch that
    // overlaps may still be chosen itself, as new pieces are drawn after its old ones, but nothing
    // before it may. A sprite thus joins the sprites before some letters unless it touches those
    // letters.
    for (int i = used - 1; i >= 0 && i >= used - BatchesLookedAt; --i) {
        Batch& batch = batches[i];
        if (batch.kind == kind && batch.texture == texture && batch.clip == currentClip &&
            batch.effect == currentEffect)
            chosen = &batch;
        if (Touch(batch.whole, touched) &&
            std::any_of(batch.parts.begin(), batch.parts.end(), [&](const Rect& part) { return Touch(part, touched); }))
            break;
    }
    if (chosen) {
        chosen->whole = Around(chosen->whole, touched);
        return *chosen;
    }
    if (used == int(batches.size())) batches.emplace_back();
    Batch& batch = batches[used++];
    batch.kind = kind;
    batch.texture = texture;
    batch.clip = currentClip;
    batch.effect = currentEffect;
    batch.whole = touched;
    batch.parts.clear();
    batch.indices.clear();
    return batch;
}

void* Batches::AddCorners(ProgramKind kind, unsigned texture, Rect touched, int count, const uint32_t* indices,
                          int indexCount) {
    touched = Common(touched, Clip().pixels);
    // Written as a negation so that a size that is not a number is turned away too. Callers must
    // expect null.
    if (!(touched.width > 0 && touched.height > 0) || count <= 0 || foresight.isOn) return nullptr;
    Batch& batch = Choose(kind, texture, touched);
    batch.parts.push_back(touched);
    pixels += double(touched.width) * touched.height;
    std::vector<uint8_t>& list = contents[int(kind)];
    size_t bytes = CornerBytes(kind), start = list.size();
    // All batches of a kind share one list, so indices count from its start. With 8 corners there
    // already, a second new quad gets 12, 13, 14, 12, 14, 15.
    uint32_t first = uint32_t(start / bytes);
    list.resize(start + bytes * count);
    if (indices)
        for (int i = 0; i < indexCount; ++i) batch.indices.push_back(first + indices[i]);
    else
        for (int quad = 0; quad < indexCount / 6; ++quad)
            for (uint32_t corner : {0, 1, 2, 0, 2, 3}) batch.indices.push_back(first + quad * 4 + corner);
    // Good only until more corners of this kind are added, which may move the list.
    return &list[start];
}

Batches::~Batches() {
    // The names belong to the context that made them; in another one they could be somebody else's
    // buffers.
    if (!context || context != GraphicsContext()) return;
    for (auto& set : buffers)
        for (CardBuffer& buffer : set) glDeleteBuffers(1, &buffer.name);
    glDeleteVertexArrays(1, &layout);
}

void Batches::WritePlan() {
    plan.clear();
    auto note = [&](auto... numbers) { (plan.push_back(double(numbers)), ...); };
    note(width, height, background.r, background.g, background.b, background.a, textureChanges);
    std::vector<uint8_t>& indices = contents[ProgramKinds];
    for (int i = 0; i < used; ++i) {
        const Batch& batch = batches[i];
        const ClipArea& clip = clips[batch.clip];
        const PlacedEffect& effect = effects[batch.effect];
        note(int(batch.kind), batch.texture, batch.indices.size(), clip.round, effect.kind);
        note(clip.pixels.x, clip.pixels.y, clip.pixels.width, clip.pixels.height);
        for (const auto& row : {clip.corners.across, clip.corners.place, clip.corners.corners})
            note(row[0], row[1], row[2], row[3]);
        for (const Vec4& row : effect.numbers) note(row.x, row.y, row.z, row.w);
        auto* bytes = reinterpret_cast<const uint8_t*>(batch.indices.data());
        indices.insert(indices.end(), bytes, bytes + batch.indices.size() * 4);
    }
}

bool Batches::IsAsBefore() const {
    if (context != GraphicsContext() || plan != drawnPlan) return false;
    // The current set is the one that the last drawn picture was sent to, as the turn changes only
    // when drawing.
    for (int i = 0; i < Buffers; ++i)
        if (!buffers[turn][i].Holds(contents[i])) return false;
    return true;
}

// Letters don't count: they change where they stand. Of four corners the middle does, which stays when a thing turns
// round.
float Batches::Moved() {
    places.Begin();
    for (ProgramKind kind : {ProgramKind::Mesh, ProgramKind::Sprite, ProgramKind::Shape, ProgramKind::Surface}) {
        const std::vector<uint8_t>& corners = contents[int(kind)];
        // The mark is made of up to eight bytes after the position, and of fewer where a corner is
        // smaller, so that the copy stays inside it.
        size_t step = size_t(CornerBytes(kind)), marked = std::min(sizeof(uint64_t), step - sizeof(Vec2));
        for (size_t start = 0; start + 4 * step <= corners.size(); start += 4 * step) {
            Vec2 first, opposite;
            uint64_t mark = 0;
            std::memcpy(&first, &corners[start], sizeof first);
            std::memcpy(&opposite, &corners[start + 2 * step], sizeof opposite);
            std::memcpy(&mark, &corners[start + sizeof first], marked);
            places.Add((first + opposite) / 2, mark);
        }
    }
    return places.Farthest(float(height));
}

DrawnPicture Batches::End(bool mayRest, bool mayBeLate) {
    if (!FillPages(mayBeLate)) return {.isLate = true};
    // Comes before the plan, which notes textureChanges as it stands after the filling.
    FillGlyphs();
    WritePlan();
    if (mayRest && IsAsBefore()) return {};
    drawnPlan.swap(plan);
    if (context != GraphicsContext()) {
        context = GraphicsContext();
        // Resetting also clears room and held, so that Send allocates and fills everything in the
        // new context.
        for (auto& set : buffers)
            for (CardBuffer& buffer : set) glGenBuffers(1, &(buffer = {}).name);
        glGenVertexArrays(1, &layout);
    }
    turn = (turn + 1) % int(std::size(buffers));
    // Bound before the buffers are sent, because it is the vertex array that remembers the index
    // buffer. Indices are sent last, and Draw relies on that binding.
    glBindVertexArray(layout);
    DrawnPicture drawn{.isNew = true, .calls = used, .pixels = pixels, .moved = mayRest ? Moved() : 0};
    for (int i = 0; i < Buffers; ++i) {
        drawn.bytes += buffers[turn][i].Send(i < ProgramKinds ? GL_ARRAY_BUFFER : GL_ELEMENT_ARRAY_BUFFER, contents[i]);
    }
    Draw();
    // A plan is never empty, so an empty one makes sure that the next picture is drawn.
    if (!mayRest) drawnPlan.clear();
    return drawn;
}

void Batches::Draw() {
    glViewport(0, 0, width, height);
    glDisable(GL_DEPTH_TEST);
    glDisable(GL_CULL_FACE);
    glEnable(GL_BLEND);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    // The blending expects colours already multiplied by their alpha, so the background is too:
    // red 1 at alpha 0.5 is cleared as 0.5.
    glClearColor(background.r * background.a, background.g * background.a, background.b * background.a, background.a);
    // Clearing obeys the scissor, so it is done before that is switched on.
    glClear(GL_COLOR_BUFFER_BIT);
    glEnable(GL_SCISSOR_TEST);
    size_t offset = 0;
    unsigned textures[ProgramKinds] = {};
    for (int i = 0; i < used; ++i) {
        const Batch& batch = batches[i];
        const ClipArea& clip = clips[batch.clip];
        textures[int(batch.kind)] = batch.texture;
        glBindBuffer(GL_ARRAY_BUFFER, buffers[turn][int(batch.kind)].name);
        UseProgram(batch.kind, width, height, clip.round ? &clip.corners : nullptr, effects[batch.effect]);
        if (batch.texture) glBindTexture(GL_TEXTURE_2D, batch.texture);
        glScissor(int(clip.pixels.x), int(clip.pixels.y), int(clip.pixels.width), int(clip.pixels.height));
        glDrawElements(GL_TRIANGLES, int(batch.indices.size()), GL_UNSIGNED_INT, reinterpret_cast<void*>(offset));
        // In bytes, four to an index: after a first batch of 6 indices the second starts at 24.
        offset += batch.indices.size() * 4;
    }
    glDisable(GL_SCISSOR_TEST);
    PrepareProgram(width, height, textures);
}

}  // namespace engine
