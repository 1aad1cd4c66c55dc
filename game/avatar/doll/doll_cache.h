// What dolls share: the pictures of their cells, and the packed skins of whole outfits. A skin that is given back waits
// for the next OnUpdate, so a doll that is dressed anew in the same frame finds it again.
#pragma once

#include <optional>

#include "game/avatar/doll/doll_config_manager.h"
#include "game/avatar/doll/doll_utility.h"

namespace avatar {

class DollCache : public Singleton<DollCache> {
public:
    struct Cell {
        TextureRegion region;
        float pixelsPerUnit = 100;
    };
    struct DollCacheInfo {
        uint32_t modelId = 0;
        int refCount = 1;
        List<int> parts;
        PackedSkin skin;
        DollSkin rawSkin;  // before it was packed
    };

    // Kept until the cache is cleared. Null when the sprite is missing.
    const Cell* GetRegion(const Text& relativePath);

    // Each of these two takes a hold. Outfits are the same when their part ids are, whatever the types.
    const DollCacheInfo* GetSkin(const PartsMap& parts);
    uint32_t AddSkin(const PartsMap& parts, PackedSkin skin, DollSkin rawSkin);
    void RemoveSkin(uint32_t modelId);
    int SkinCount() const { return cacheSkins.size(); }

    // Drops the skins that nobody holds.
    void OnUpdate();
    void ClearSpriteCache();

private:
    Map<Text, Cell> regions;
    Map<uint32_t, DollCacheInfo> cacheSkins;
    uint32_t baseId = 0;
    bool changeSkin = false;
};

}  // namespace avatar
