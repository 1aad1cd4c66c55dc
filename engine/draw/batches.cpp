#include "engine/draw/batches.h"

#include <epoxy/gl.h>

#include "engine/draw/rects.h"

namespace engine {

namespace {

constexpr int BatchesLookedAt = 24;

}  // namespace

void Batches::Begin(int newWidth, int newHeight) {
    width = newWidth;
    height = newHeight;
    used = 0;
    clips.assign(1, {{0, 0, float(width), float(height)}});
    effects.assign(1, {});
    currentClip = currentEffect = 0;
    for (auto& list : corners) list.clear();
}

int Batches::AddClip(const ClipArea& clip) {
    clips.push_back(clip);
    clips.back().pixels = Common(clip.pixels, Clip().pixels);
    return int(clips.size()) - 1;
}

void Batches::UseEffect(const PlacedEffect& effect) {
    currentEffect = effect.kind == 0 ? 0 : int(effects.size());
    if (currentEffect) effects.push_back(effect);
}

// The earliest batch of its kind that nothing in between hides or is hidden by.
Batches::Batch& Batches::Choose(ProgramKind kind, unsigned texture, Rect touched) {
    Batch* chosen = nullptr;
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
    if (!(touched.width > 0 && touched.height > 0) || count <= 0) return nullptr;
    Batch& batch = Choose(kind, texture, touched);
    batch.parts.push_back(touched);
    std::vector<uint8_t>& list = corners[int(kind)];
    size_t bytes = CornerBytes(kind), start = list.size();
    uint32_t first = uint32_t(start / bytes);
    list.resize(start + bytes * count);
    if (indices)
        for (int i = 0; i < indexCount; ++i) batch.indices.push_back(first + indices[i]);
    else
        for (int quad = 0; quad < indexCount / 6; ++quad)
            for (uint32_t corner : {0, 1, 2, 0, 2, 3}) batch.indices.push_back(first + quad * 4 + corner);
    return &list[start];
}

Batches::~Batches() {
    if (!context || context != GraphicsContext()) return;
    glDeleteBuffers(ProgramKinds + 1, buffers);
    glDeleteVertexArrays(1, &layout);
}

int Batches::End() {
    if (context != GraphicsContext()) {
        context = GraphicsContext();
        glGenBuffers(ProgramKinds + 1, buffers);
        glGenVertexArrays(1, &layout);
    }
    glBindVertexArray(layout);
    for (int kind = 0; kind < ProgramKinds; ++kind) {
        if (corners[kind].empty()) continue;
        glBindBuffer(GL_ARRAY_BUFFER, buffers[kind]);
        glBufferData(GL_ARRAY_BUFFER, corners[kind].size(), corners[kind].data(), GL_STREAM_DRAW);
    }
    size_t total = 0;
    for (int i = 0; i < used; ++i) total += batches[i].indices.size();
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffers[ProgramKinds]);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, total * 4, nullptr, GL_STREAM_DRAW);
    glEnable(GL_SCISSOR_TEST);
    size_t offset = 0;
    for (int i = 0; i < used; ++i) {
        const Batch& batch = batches[i];
        const ClipArea& clip = clips[batch.clip];
        size_t bytes = batch.indices.size() * 4;
        glBufferSubData(GL_ELEMENT_ARRAY_BUFFER, offset, bytes, batch.indices.data());
        glBindBuffer(GL_ARRAY_BUFFER, buffers[int(batch.kind)]);
        UseProgram(batch.kind, width, height, clip.round ? &clip.corners : nullptr, effects[batch.effect]);
        if (batch.texture) glBindTexture(GL_TEXTURE_2D, batch.texture);
        glScissor(int(clip.pixels.x), int(clip.pixels.y), int(clip.pixels.width), int(clip.pixels.height));
        glDrawElements(GL_TRIANGLES, int(batch.indices.size()), GL_UNSIGNED_INT, reinterpret_cast<void*>(offset));
        offset += bytes;
    }
    glDisable(GL_SCISSOR_TEST);
    return used;
}

}  // namespace engine
