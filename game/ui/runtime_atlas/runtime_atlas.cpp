/*
 * Packs the textures of loose sprites onto shared pages and swaps the sprites of their renderers.
 * Sprites come in two ways: Collect gathers them for one Build, which sorts them by format and
 * size, while TryAppend places a single one at once. Both end in Place, which finds room, copies
 * the picture, makes the new sprite and enters it in the two packed maps. An entry's pageIndex is
 * -1 as long as it has no room, and cleaning up and counting rely on that. ReleaseRenderers undoes
 * appended entries, ReleaseRuntimeTexture everything.
 */
#include "game/ui/runtime_atlas/runtime_atlas.h"

#include <cmath>

#include "engine/base/strings.h"
#include "engine/base/wall_clock.h"
#include "engine/draw/texture_page.h"
#include "engine/scene/engine.h"
#include "game/core/debug_util.h"
#include "game/ui/runtime_atlas/runtime_atlas_capability.h"

namespace ui {

constexpr const char* DEFAULT_SHADER_NAME = "Sprites/Default";
constexpr int PADDING_BLOCKS = 1;       // left empty to the right of a copy and above it
constexpr float SAFE_BORDER = 1;        // pixels that a sprite loses at each side, so that it never shows a neighbour
constexpr float RESERVE_FACTOR = 1.3f;  // of the area, for the pages of a build

static const char* NameOfFormat(TextureFormat format) { return format == TextureFormat::Full ? "RGBA32" : "RGBA4444"; }

static BlockRect PaddedBlocks(const Texture& texture) {
    return {0, 0, texture.Width() + PADDING_BLOCKS, texture.Height() + PADDING_BLOCKS};
}

// The whole texture is copied, whatever part of it the sprite is.
bool RuntimeAtlas::Fits(const Entry& entry) const {
    if (!entry.source || entry.source->IsMissing()) return false;
    BlockRect need = PaddedBlocks(entry.SourceTexture());
    // The padding counts: a limit of 2048 takes pictures of up to 2047 pixels a side.
    return std::max(need.width, need.height) <= maxAtlasSize;
}

// --- building --------------------------------------------------------------------------------------------------------

void RuntimeAtlas::Collect(Ref<SpriteRenderer> render, bool needPhysicsShape) {
    // The key is the sprite, so all renderers that show it share one entry and one copy on the
    // page.
    SharedEntry& entry = collected[*render->sprite];
    if (!entry) entry = std::make_shared<Entry>(Entry{.source = *render->sprite});
    // One renderer that needs the outlines is enough, as they all get the same new sprite.
    entry->needPhysicsShape |= needPhysicsShape;
    entry->renderers.push_back(render);
}

void RuntimeAtlas::Build() {
    if (collected.empty()) return;
    if (RuntimeAtlasCapability::Supported()) {
        const WallClock& clock = Engine::Current().wallClock;
        double start = clock.RealSeconds();
        Buckets buckets = GroupByFormat();
        for (auto& [format, entries] : buckets) BuildBucket(format, entries);
        // Must wait for the last bucket, because the copies read the very textures that are let go
        // here.
        UnloadSourceTextures();
        LogSummary(clock.RealSeconds() - start, buckets);
    } else {
        DebugUtil::Log("RuntimeAtlas-- 跳过打图集(设备不支持)，散图数 {0}", collected.size());
    }
    // Runs on an unsupported device too. Entries that were placed live on, since the packed maps
    // share them.
    ClearTemp();
}

RuntimeAtlas::Buckets RuntimeAtlas::GroupByFormat() const {
    Buckets buckets;
    // A page holds one format, so each format is packed by itself. Sprites that don't fit stay out
    // of the buckets and thereby loose.
    for (const auto& [source, entry] : collected)
        if (Fits(*entry)) buckets[entry->SourceTexture().Format()].push_back(entry);
    return buckets;
}

void RuntimeAtlas::BuildBucket(TextureFormat format, List<SharedEntry>& entries) {
    // Largest area first, so that small pictures can fill the gaps that large ones leave. Equal
    // areas keep their order.
    std::ranges::stable_sort(entries, std::greater(), [](const SharedEntry& entry) {
        return entry->SourceTexture().Width() * entry->SourceTexture().Height();
    });
    int newPageSide = EstimateSide(entries), placed = 0;
    // One mark covers the whole bucket, which spares the disk two writes for each picture.
    RuntimeAtlasCapability::Guard guard;
    for (const SharedEntry& entry : entries) {
        Placing result = Place(entry, newPageSide);
        placed += result == Placing::Done;
        // Lack of room is no reason to stop, as a smaller picture further on may still find a gap.
        // A failed copy is: the rest of the bucket stays loose.
        if (result != Placing::CopyFailed) continue;
        DebugUtil::LogError("RuntimeAtlas-- [{0}] CopyTexture 报错，该格式放弃打图集", NameOfFormat(format));
        break;
    }
    if (placed > 0) DebugUtil::Log("RuntimeAtlas-- [{0}] 入集 {1}/{2}", NameOfFormat(format), placed, entries.size());
}

int RuntimeAtlas::EstimateSide(const List<SharedEntry>& entries) const {
    int64_t total = 0;
    int longest = 1;
    for (const SharedEntry& entry : entries) {
        BlockRect need = PaddedBlocks(entry->SourceTexture());
        total += need.Area();
        longest = std::max({longest, need.width, need.height});
    }
    // A hundred pictures of 99 x 99 take 100 x 100 each with padding, 1,000,000 in all; times 1.3,
    // the root is about 1140.2, so the side is 1141. It is never below the longest picture, which
    // must fit on the page, and Fits has made sure that this is within maxAtlasSize.
    return Clamp(int(std::ceil(std::sqrt(float(total) * RESERVE_FACTOR))), longest, maxAtlasSize);
}

// The sprite stays for the templates that name it, and reads its file again if it is ever drawn. One that came from no
// file keeps its pixels.
static void ForgetPixels(Sprite& sprite) {
    Texture& texture = sprite.region.texture;
    // The path is tried as it stands, then with each extension, and the first file that exists is
    // taken.
    for (const char* extension : {"", ".png", ".jpg"}) {
        Text file = sprite.Path() + extension;
        if (!Assets::Current().HasFile(file)) continue;
        // The loader holds its own copy of the file name, as it can run long after this function
        // has returned.
        texture = Texture::Later(texture.Width(), texture.Height(),
                                 [file] { return Texture::Decode(Assets::Current().ReadFile(file).value_or("")); });
        return;
    }
}

// A texture that a sprite which stayed loose has too lives on through that one.
void RuntimeAtlas::UnloadSourceTextures() const {
    // An index of 0 or more means that the sprite was placed. The others are still drawn from
    // their own pixels and must keep them.
    for (const auto& [source, entry] : collected)
        if (entry->pageIndex >= 0) ForgetPixels(*source);
}

void RuntimeAtlas::LogSummary(double seconds, const Buckets& buckets) const {
    List<Text> formats, uses;
    int placedInAll = 0;
    for (const auto& [format, entries] : buckets) {
        int placed =
            int(std::ranges::count_if(entries, [](const SharedEntry& entry) { return entry->pageIndex >= 0; }));
        formats.push_back(Format("{0}:{1}/{2}", NameOfFormat(format), placed, entries.size()));
        placedInAll += placed;
    }
    double bytes = 0;
    for (const auto& [texture, space] : pages) {
        uses.push_back(Format("{0}x{1}({2},{3:F0}%)", texture.Width(), texture.Height(), NameOfFormat(texture.Format()),
                              100.0 * space.UsedBlocks() / (space.WidthBlocks() * space.HeightBlocks())));
        bytes += double(texture.Bytes());
    }
    // The total is set against everything collected, so it also counts sprites too large for a
    // bucket, which the figures for each format leave out.
    DebugUtil::Log("RuntimeAtlas-- 完成 耗时{0}ms 入集{1}/{2} 图集{3}张 显存{4:F1}MB\n  各格式: {5}\n  分页: {6}",
                   int(seconds * 1000), placedInAll, collected.size(), pages.size(), bytes / 1024 / 1024,
                   Join(formats, " "), Join(uses, " "));
}

// --- placing one sprite ----------------------------------------------------------------------------------------------

// Within the sprite's rectangle, which has become smaller.
static void CopyPhysicsShape(const Sprite& source, Sprite& target) {
    // Outline points are measured from the pivot: with a Size of 2 x 2 and the pivot in the
    // middle, they are held between -1 and 1.
    Vec2 low = -target.pivot * target.Size(), high = low + target.Size();
    for (const std::vector<Vec2>& outline : source.outlines) {
        // Two points or fewer enclose no area.
        if (outline.size() <= 2) continue;
        for (Vec2& point : target.outlines.emplace_back(outline))
            point = {Clamp(point.x, low.x, high.x), Clamp(point.y, low.y, high.y)};
    }
}

// Its pivot stays on the same pixel of the picture. Null for one so small that nothing would be left.
static std::unique_ptr<Sprite> CreateAtlasSprite(const Sprite& source, const Texture& page, BlockRect place) {
    const TextureRegion& loose = source.region;
    Vec2 border{SAFE_BORDER, SAFE_BORDER}, stored = loose.pixels.Size() - border * 2;
    // A region of 64 x 32 keeps 62 x 30, while one that is 2 pixels wide or high has nothing left.
    if (stored.x <= 0 || stored.y <= 0) return nullptr;
    auto sprite = std::make_unique<Sprite>();
    sprite->name = RuntimeAtlas::NamePrefix + source.name;
    // The region's offset in its own texture carries over, because the whole texture was copied: a
    // region at 10, placed at 100, starts at 111 with the border.
    sprite->region = TextureRegion(page, {loose.pixels.x + float(place.x) + SAFE_BORDER,
                                          loose.pixels.y + float(place.y) + SAFE_BORDER, stored.x, stored.y});
    sprite->region.size = loose.size - border * 2;
    sprite->region.margin = loose.margin;
    // Reckoned in pixels, then as a share of the smaller size. For a width of 64, a pivot of 0.5
    // is pixel 32, now 31 of 62 and so 0.5 again; a pivot of 0 becomes -1/62, just outside the
    // sprite.
    Vec2 pivot = source.pivot * loose.size - border;
    sprite->pivot = {pivot.x / sprite->region.size.x, pivot.y / sprite->region.size.y};
    sprite->pixelsPerUnit = source.pixelsPerUnit;
    sprite->border = source.border;
    return sprite;
}

RuntimeAtlas::Placing RuntimeAtlas::Place(const SharedEntry& entry, int newPageSide) {
    if (!Allocate(*entry, newPageSide)) return Placing::NoRoom;
    const Texture& picture = entry->SourceTexture();
    Texture& page = pages[entry->pageIndex].texture;
    BlockRect place = entry->blockRect;
    if (!page.Copy(picture, 0, 0, picture.Width(), picture.Height(), place.x, place.y)) {
        RuntimeAtlasCapability::Disable(Format("CopyTexture报错 (format={0}, {1}x{2} -> {3},{4})",
                                               NameOfFormat(picture.Format()), picture.Width(), picture.Height(),
                                               place.x, place.y));
        // The entry is in neither packed map yet, so its room is all there is to undo.
        GiveRoomBack(*entry);
        return Placing::CopyFailed;
    }
    entry->atlasSprite = CreateAtlasSprite(*entry->source, page, place);
    if (!entry->atlasSprite) {
        GiveRoomBack(*entry);
        return Placing::NoRoom;
    }
    if (entry->needPhysicsShape) CopyPhysicsShape(*entry->source, *entry->atlasSprite);
    // The first map lets TryAppend find a loose sprite that is already packed. The second leads
    // from a packed sprite back to its entry, for ReleaseRenderers and OccupiedOn.
    packedBySource[entry->source] = packedByAtlasSprite[entry->atlasSprite.get()] = entry;
    for (Ref<SpriteRenderer> render : entry->renderers) ApplySprite(render, *entry);
    return Placing::Done;
}

// On the pages as they are, then with their free room put together anew, and only then on a new one.
bool RuntimeAtlas::Allocate(Entry& entry, int newPageSide) {
    TextureFormat format = entry.SourceTexture().Format();
    for (bool rebuilds : {false, true})
        for (int index = 0; index < pages.size(); ++index) {
            if (pages[index].texture.IsNone() || pages[index].texture.Format() != format) continue;
            // Pictures stay where they are. The free room is worked out again from the rectangles
            // of the entries still packed.
            if (rebuilds) pages[index].space.Rebuild(OccupiedOn(index));
            if (AllocateOnPage(entry, index)) return true;
        }
    // The order matters: the last index is the new page's only once CreatePage has succeeded. With
    // the limit reached, no page is made.
    return pages.size() < maxAtlasCount && CreatePage(format, newPageSide) && AllocateOnPage(entry, pages.size() - 1);
}

bool RuntimeAtlas::AllocateOnPage(Entry& entry, int pageIndex) {
    BlockRect need = PaddedBlocks(entry.SourceTexture());
    std::optional<BlockRect> place = pages[pageIndex].space.TryAllocate(need.width, need.height);
    if (!place) return false;
    // Written only on success, so an entry that finds no room keeps its -1.
    entry.blockRect = *place;
    entry.pageIndex = pageIndex;
    return true;
}

List<BlockRect> RuntimeAtlas::OccupiedOn(int pageIndex) const {
    List<BlockRect> occupied;
    for (const auto& [sprite, entry] : packedByAtlasSprite)
        if (entry->pageIndex == pageIndex) occupied.push_back(entry->blockRect);
    return occupied;
}

bool RuntimeAtlas::CreatePage(TextureFormat format, int side) {
    Texture texture = MakeTexturePage(side, side, format, !usePointFilter);
    if (texture.IsNone())
        DebugUtil::LogError("RuntimeAtlas-- 创建图集失败 {0} {1}x{1}: {2}", NameOfFormat(format), side, "too large");
    else
        pages.push_back({texture, RuntimeAtlasSpace(side, side)});
    return !texture.IsNone();
}

// Reads the old index and sets -1 in one step. The entry must have room when this is called, since
// -1 is no index into the pages.
void RuntimeAtlas::GiveRoomBack(Entry& entry) { pages[std::exchange(entry.pageIndex, -1)].space.Free(entry.blockRect); }

// One for all atlases of a filter.
static Ref<Material> SharedAtlasMaterial(bool usePointFilter) {
    struct Kept : Singleton<Kept> {
        Ref<Material> bilinear, point;
    };
    Ref<Material>& material = usePointFilter ? Kept::Instance().point : Kept::Instance().bilinear;
    if (!material) material = MakeMaterial(DEFAULT_SHADER_NAME);
    return material;
}

// A renderer that was given another sprite meanwhile keeps that.
void RuntimeAtlas::ApplySprite(Ref<SpriteRenderer> render, const Entry& entry) const {
    Ref<Sprite> packed = entry.atlasSprite.get();
    // The packed sprite is let through as well, so a renderer that already shows it still gets the
    // shared material.
    if (!render || (*render->sprite != entry.source && *render->sprite != packed)) return;
    render->sprite = packed;
    // A renderer with another shader keeps its material, and with it its look.
    if (Ref<Material> material = render->material; material && material->Shader() == DEFAULT_SHADER_NAME)
        render->material = SharedAtlasMaterial(usePointFilter);
}

// --- coming and going later ------------------------------------------------------------------------------------------

bool RuntimeAtlas::TryAppend(Ref<SpriteRenderer> render, bool needPhysicsShape) {
    Ref<Sprite> source = render ? *render->sprite : nullptr;
    if (!RuntimeAtlasCapability::Supported() || !source || source->IsMissing()) return false;
    // Already packed, so the renderer joins that entry without another copy.
    if (SharedEntry known = packedBySource.Get(source)) {
        if (!known->renderers.Contains(render)) known->renderers.push_back(render);
        ApplySprite(render, *known);
        return true;
    }
    auto entry = std::make_shared<Entry>(
        Entry{.source = source, .needPhysicsShape = needPhysicsShape, .releasable = true, .renderers = {render}});
    // Checked before the guard, so that a picture too large costs no write to the disk.
    if (!Fits(*entry)) return false;
    RuntimeAtlasCapability::Guard guard;
    return Place(entry, maxAtlasSize) == Placing::Done;
}

void RuntimeAtlas::ReleaseRenderers(Ref<Node> root) {
    if (!root || pages.empty()) return;
    for (Ref<SpriteRenderer> render : root->AllBelow<SpriteRenderer>(true)) {
        Ref<Sprite> packed = render->sprite;
        SharedEntry entry = packedByAtlasSprite.Get(packed);
        if (!entry) continue;
        // Also drops renderers that are gone or show something else by now; they would keep the
        // entry from ever becoming empty.
        entry->renderers.RemoveIf([&](auto other) { return !other || other == render || *other->sprite != packed; });
        if (!entry->releasable) continue;
        // Comes before ReleaseEntry, which destroys the packed sprite that the renderer shows
        // until here.
        if (entry->source) render->sprite = entry->source;
        if (entry->renderers.empty()) ReleaseEntry(entry);
    }
}

// Taken by value, which keeps the entry alive while the maps let go of it.
void RuntimeAtlas::ReleaseEntry(SharedEntry entry) {
    GiveRoomBack(*entry);
    if (packedBySource.Get(entry->source) == entry) packedBySource.erase(entry->source);
    packedByAtlasSprite.erase(entry->atlasSprite.get());
}

void RuntimeAtlas::ReleaseRuntimeTexture() {
    if (!pages.empty()) PictureChanged();
    ClearTemp();
    // The entries own the packed sprites, so these go before the pages they lie on.
    packedBySource.clear();
    packedByAtlasSprite.clear();
    for (AtlasPage& page : pages) page.texture.Release();
    pages.clear();
}

List<Texture> RuntimeAtlas::TextureList() const {
    List<Texture> textures;
    for (const AtlasPage& page : pages) textures.push_back(page.texture);
    return textures;
}

}  // namespace ui
