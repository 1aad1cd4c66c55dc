// An asset that is held by its path, with the reason if it could not be loaded:
//
//     AssetHandle<Texture> sign("shop/sign");
//     if (sign) picture->texture = sign.Get();
#pragma once

#include "engine/assets/assets.h"

namespace engine {

class HeldAsset {
public:
    HeldAsset() = default;
    HeldAsset(const char* type, TextView path);

    // Whether the asset is there: it was found, not released since, and not unloaded under this handle.
    explicit operator bool() const { return bool(asset); }
    // Why it could not be loaded, or none.
    const Text& Error() const { return error; }
    void Release() { asset = nullptr; }

protected:
    Ref<Asset> asset;

private:
    Text error;
};

template <class T>
class AssetHandle : public HeldAsset {
public:
    AssetHandle() = default;
    explicit AssetHandle(TextView path) : HeldAsset(T::AssetType, path) {}
    Ref<T> Get() const { return static_cast<T*>(asset.Get()); }
};

}  // namespace engine
