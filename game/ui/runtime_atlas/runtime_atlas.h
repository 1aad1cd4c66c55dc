// Copies the pictures of loose sprites onto a few large pages, so that they are drawn in few calls, and gives their
// renderers sprites on those pages in their place. Whatever doesn't work out leaves a sprite as it is.
//
// What was built stays until the pages are released. What was appended gives its room back with its last renderer.
#pragma once

#include "engine/world/sprite_renderer.h"
#include "game/ui/runtime_atlas/runtime_atlas_space.h"

namespace ui {

class RuntimeAtlas {
public:
    static constexpr const char* NamePrefix = "RT_";  // of the sprites on its pages

    // The size is the longest side of a page, in pixels.
    RuntimeAtlas(bool usePointFilter, int maxAtlasSize, int maxAtlasCount)
        : usePointFilter(usePointFilter), maxAtlasSize(maxAtlasSize), maxAtlasCount(maxAtlasCount) {}
    RuntimeAtlas(const RuntimeAtlas&) = delete;

    // The renderer has a sprite. Only with needPhysicsShape does the new one get its outlines.
    void Collect(Ref<SpriteRenderer> render, bool needPhysicsShape);
    // Packs what was collected, and forgets it.
    void Build();
    void ClearTemp() { collected.clear(); }

    // One more, at once; true when the renderer shows a sprite of the atlas now.
    bool TryAppend(Ref<SpriteRenderer> render, bool needPhysicsShape);
    // Those below it that were appended get their loose sprites back: they may be on their way into a pool.
    void ReleaseRenderers(Ref<Node> root);

    // Empty again. Renderers that still show its sprites show nothing.
    void ReleaseRuntimeTexture();
    List<Texture> TextureList() const;

private:
    struct Entry {
        Ref<Sprite> source;
        bool needPhysicsShape = false, releasable = false;
        List<Ref<SpriteRenderer>> renderers;
        int pageIndex = -1;
        BlockRect blockRect;  // with the padding
        std::unique_ptr<Sprite> atlasSprite;

        const Texture& SourceTexture() const { return source->region.texture; }
    };
    using SharedEntry = std::shared_ptr<Entry>;
    using Buckets = Map<TextureFormat, List<SharedEntry>>;
    struct AtlasPage {
        Texture texture;
        RuntimeAtlasSpace space;
    };
    enum class Placing { Done, NoRoom, CopyFailed };

    bool Fits(const Entry& entry) const;
    Buckets GroupByFormat() const;
    void BuildBucket(TextureFormat format, List<SharedEntry>& entries);
    int EstimateSide(const List<SharedEntry>& entries) const;
    void UnloadSourceTextures() const;
    void LogSummary(double seconds, const Buckets& buckets) const;

    Placing Place(const SharedEntry& entry, int newPageSide);
    bool Allocate(Entry& entry, int newPageSide);
    bool AllocateOnPage(Entry& entry, int pageIndex);
    List<BlockRect> OccupiedOn(int pageIndex) const;
    bool CreatePage(TextureFormat format, int side);
    void GiveRoomBack(Entry& entry);

    void ApplySprite(Ref<SpriteRenderer> render, const Entry& entry) const;
    void ReleaseEntry(SharedEntry entry);

    const bool usePointFilter;
    const int maxAtlasSize, maxAtlasCount;
    List<AtlasPage> pages;
    Map<Ref<Sprite>, SharedEntry> collected, packedBySource, packedByAtlasSprite;
};

}  // namespace ui
