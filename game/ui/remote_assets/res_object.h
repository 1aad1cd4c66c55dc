// A hold on an asset that was fetched from afar (new_deco_asset_manager.h). While one is held, the asset stays.
#pragma once

#include "engine/draw/atlas.h"
#include "game/rooms.h"

namespace ui {

struct AssetData : Object {
    Text resKey;
    Ref<Asset> asset;
    int refCount = 0;
    double lastUsingTime = 0;  // when the last hold on it ended
};

class ResObject {
public:
    explicit ResObject(Function<void(Ref<Object>)> onReady) : onReady(std::move(onReady)) {}
    ResObject(const ResObject&) = delete;
    ~ResObject() { Dispose(); }

    // Once. Of a template or a material it gets a copy of its own; other assets are shared.
    void Load(Ref<AssetData> record);
    Ref<Object> GetInstance() const;

    void Dispose();
    bool Disposed() const { return disposed; }

private:
    Ref<AssetData> assetData;
    Ref<Node> copiedNodes;
    Ref<Asset> copiedMaterial;
    Function<void(Ref<Object>)> onReady;
    bool disposed = false;
};

}  // namespace ui
