#include "engine/assets/asset_handle.h"

#include "engine/base/format.h"

namespace engine {

HeldAsset::HeldAsset(const char* type, TextView path) : asset(Assets::Current().Load(type, path)) {
    if (asset)
        Count(1);
    else
        error = Format("there is no {0} \"{1}\"", type, path);
}

HeldAsset& HeldAsset::operator=(HeldAsset&& other) noexcept {
    std::swap(asset, other.asset);
    std::swap(error, other.error);
    return *this;
}

void HeldAsset::Release() {
    if (asset) Count(-1);
    asset = nullptr;
}

// A part lives as long as its whole.
void HeldAsset::Count(int holders) {
    Asset& held = asset->whole ? *asset->whole : *asset;
    held.holders += holders;
}

}  // namespace engine
