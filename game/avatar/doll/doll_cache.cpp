/*
 * Shares sprite regions by path and packed skins by outfit, the skins counted by their holders.
 * RemoveSkin only lowers the count and sets a flag; OnUpdate does the dropping.
 */
#include "game/avatar/doll/doll_cache.h"

#include <algorithm>

#include "game/core/debug_util.h"

namespace avatar {

// Sorted, so that outfits compare equal whatever order their types come in.
static List<int> SortedPartIds(const PartsMap& parts) {
    List<int> ids;
    for (const auto& [type, id] : parts) ids.push_back(id);
    std::ranges::sort(ids);
    return ids;
}

const DollCache::Cell* DollCache::GetRegion(const Text& relativePath) {
    if (const Cell* known = regions.Find(relativePath)) return known;
    Ref<Sprite> sprite = DollConfigManager::Instance().GetSprite(relativePath);
    TextureRegion region = sprite ? DollUtility::GenRegion(*sprite) : TextureRegion();
    // Only a good region is stored, so a missing sprite is looked up and logged anew at each
    // request.
    if (!region.IsNone()) return &(regions[relativePath] = {region, sprite->pixelsPerUnit});
    DebugUtil::LogError("{0}{1}", sprite ? "create sprite fail:" : "GetSprite fail=>", relativePath);
    return nullptr;
}

const DollCache::DollCacheInfo* DollCache::GetSkin(const PartsMap& parts) {
    List<int> ids = SortedPartIds(parts);
    for (auto& [modelId, entry] : cacheSkins) {
        if (ids.empty() || entry.parts != ids) continue;
        // A skin at 0 that hasn't been swept yet goes back to 1 and stays.
        ++entry.refCount;
        return &entry;
    }
    return nullptr;
}

uint32_t DollCache::AddSkin(const PartsMap& parts, PackedSkin skin, DollSkin rawSkin) {
    // Ids start at 1 and go on after ClearSpriteCache, so an old id given back late doesn't hit a
    // newer skin.
    ++baseId;
    cacheSkins[baseId] = {baseId, 1, SortedPartIds(parts), std::move(skin), std::move(rawSkin)};
    return baseId;
}

void DollCache::RemoveSkin(uint32_t modelId) {
    if (DollCacheInfo* entry = cacheSkins.Find(modelId)) changeSkin |= --entry->refCount < 1;
}

void DollCache::OnUpdate() {
    if (std::exchange(changeSkin, false))
        cacheSkins.RemoveIf([](const auto& entry) { return entry.value.refCount < 1; });
}

void DollCache::ClearSpriteCache() {
    regions.clear();
    cacheSkins.clear();
}

}  // namespace avatar
