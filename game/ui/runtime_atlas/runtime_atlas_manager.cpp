/*
 * Keeps a pair of atlases for each key, one point-filtered and one bilinear, and sends the
 * renderers below a node to one of them by the names of their sprites. Collect creates the pair
 * and Build packs it; Append, Release and ClearTemp work on a pair that exists and otherwise do
 * nothing.
 */
#include "game/ui/runtime_atlas/runtime_atlas_manager.h"

#include "engine/base/record.h"
#include "engine/base/strings.h"
#include "game/core/device/device_check.h"
#include "game/core/settings/kept_settings.h"
#include "game/ui/quality_mgr.h"
#include "game/ui/runtime_atlas/runtime_atlas.h"
#include "game/ui/runtime_atlas/runtime_atlas_capability.h"

namespace ui {

// By their whole names.
struct RuntimeAtlasSprites {
    static constexpr const char* Path = "Settings/RuntimeAtlasSprites";
    List<Text> excluded, pointFiltered;
};

}  // namespace ui

RECORD(ui::RuntimeAtlasSprites)

namespace ui {

constexpr int SmallAtlasPage = 2048, LargeAtlasPage = 4096;

static bool HasLowQuality() { return QualityMgr::Instance().Level <= QualityMgr::QualityLevel::Low; }

static int GetMaxAtlasSize(bool pointFilter) {
    bool isSmall = pointFilter || HasLowQuality() || DeviceCheck::GraphicMemeryLeak();
    // A device whose largest texture is 2048 gets 2048 even where 4096 is chosen.
    return std::min(isSmall ? SmallAtlasPage : LargeAtlasPage, LargestTexture());
}

// An upper limit: pages are made one at a time, when the others have no room.
static int GetMaxAtlasCount(bool pointFilter) { return pointFilter ? 2 : HasLowQuality() ? 12 : 16; }

// Sizes and counts are settled when the pair is made, so a later change of quality reaches only
// new pairs.
struct RuntimeAtlasManager::Atlases {
    RuntimeAtlas point{true, GetMaxAtlasSize(true), GetMaxAtlasCount(true)};
    RuntimeAtlas bilinear{false, GetMaxAtlasSize(false), GetMaxAtlasCount(false)};

    // Each renderer of a loose sprite, with the atlas that it belongs in.
    void ForEachLoose(const Node& obj, auto visit) {
        const auto& names = KeptSettings<RuntimeAtlasSprites>();
        for (Ref<SpriteRenderer> render : obj.AllBelow<SpriteRenderer>(true)) {
            Ref<Sprite> sprite = render->sprite;
            if (!sprite || sprite->whole || sprite->IsMissing() || names.excluded.Contains(sprite->name)) continue;
            // Already on a page. Its texture is the page itself, which would be put up for copying
            // whole.
            if (StartsWith(sprite->name, RuntimeAtlas::NamePrefix)) continue;
            visit(names.pointFiltered.Contains(sprite->name) ? point : bilinear, render);
        }
    }
};

static int AtlasKey(bool useOneAtlas, int worldId) {
    // With one atlas for all, worldId plays no part, so every world gets the same pair.
    return useOneAtlas ? RuntimeAtlasManager::ONE_SINGLE_ATLAS_ID : worldId;
}

RuntimeAtlasManager::Atlases* RuntimeAtlasManager::Find(bool useOneAtlas, int worldId) const {
    // The map keeps ownership; the result is null for a key that was never collected.
    return atlases.Get(AtlasKey(useOneAtlas, worldId)).get();
}

void RuntimeAtlasManager::Collect(bool useOneAtlas, int worldId, Ref<Node> obj, bool needPhysicsShape) {
    // Without support no pair comes into being, so the later calls for this key find nothing to
    // do.
    if (!obj || !RuntimeAtlasCapability::Supported()) return;
    std::shared_ptr<Atlases>& pair = atlases[AtlasKey(useOneAtlas, worldId)];
    if (!pair) pair = std::make_shared<Atlases>();
    pair->ForEachLoose(*obj, [=](RuntimeAtlas& atlas, auto render) { atlas.Collect(render, needPhysicsShape); });
}

void RuntimeAtlasManager::Append(bool useOneAtlas, int worldId, Ref<Node> obj, bool needPhysicsShape) {
    Atlases* pair = Find(useOneAtlas, worldId);
    if (!pair || !obj) return;
    pair->ForEachLoose(*obj, [=](RuntimeAtlas& atlas, auto render) { atlas.TryAppend(render, needPhysicsShape); });
}

void RuntimeAtlasManager::Release(bool useOneAtlas, int worldId, Ref<Node> obj) {
    // Both are asked, as each passes over sprites that aren't its own.
    if (Atlases* pair = Find(useOneAtlas, worldId))
        for (RuntimeAtlas* atlas : {&pair->point, &pair->bilinear}) atlas->ReleaseRenderers(obj);
}

void RuntimeAtlasManager::Build(bool useOneAtlas, int worldId) {
    if (Atlases* pair = Find(useOneAtlas, worldId))
        for (RuntimeAtlas* atlas : {&pair->point, &pair->bilinear}) atlas->Build();
}

void RuntimeAtlasManager::ClearTemp(bool useOneAtlas, int worldId) {
    if (Atlases* pair = Find(useOneAtlas, worldId))
        for (RuntimeAtlas* atlas : {&pair->point, &pair->bilinear}) atlas->ClearTemp();
}

void RuntimeAtlasManager::ReleaseRuntimeTexture() {
    // The pairs stay in the map, empty, so Append can fill them again without a Collect.
    for (const auto& [key, pair] : atlases)
        for (RuntimeAtlas* atlas : {&pair->bilinear, &pair->point}) atlas->ReleaseRuntimeTexture();
}

}  // namespace ui
