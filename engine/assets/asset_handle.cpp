/*
 * Loads the asset at once and keeps a readable reason when none came.
 */
#include "engine/assets/asset_handle.h"

#include "engine/base/format.h"

namespace engine {

HeldAsset::HeldAsset(const char* type, TextView path) : asset(Assets::Current().Load(type, path)) {
    if (!asset) error = Format("there is no {0} \"{1}\"", type, path);
}

}  // namespace engine
