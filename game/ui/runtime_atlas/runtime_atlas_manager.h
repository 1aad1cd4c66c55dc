// Packs the loose sprites of the town's objects into a few large pictures (runtime_atlas.h). Loose is a sprite with a
// picture file of its own: those of content/sprites share pages already, and are left alone.
//
//     ClearTemp, Collect for every object, Build          while a world loads
//     Append, Release                                     for objects that come and go later
//
// Each world has its own atlases, but all that say useOneAtlas share theirs. Which sprites are never packed, and which
// keep sharp pixels, stands in content/Settings/RuntimeAtlasSprites.json.
#pragma once

#include <memory>

#include "engine/scene/node.h"
#include "game/core/singletons.h"

namespace ui {

class RuntimeAtlasManager : public Singleton<RuntimeAtlasManager> {
public:
    static constexpr int ONE_SINGLE_ATLAS_ID = 9;

    void Collect(bool useOneAtlas, int worldId, Ref<Node> obj, bool needPhysicsShape);
    void Build(bool useOneAtlas, int worldId);
    void ClearTemp(bool useOneAtlas, int worldId);
    // Does nothing for a world of which nothing was ever collected.
    void Append(bool useOneAtlas, int worldId, Ref<Node> obj, bool needPhysicsShape);
    void Release(bool useOneAtlas, int worldId, Ref<Node> obj);
    // Of all worlds.
    void ReleaseRuntimeTexture();

private:
    struct Atlases;
    Atlases* Find(bool useOneAtlas, int worldId) const;

    Map<int, std::shared_ptr<Atlases>> atlases;
};

}  // namespace ui
