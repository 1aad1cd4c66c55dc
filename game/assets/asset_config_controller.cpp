#include "game/assets/asset_config_controller.h"

#include "engine/base/record.h"
#include "game/core/settings/kept_settings.h"

RECORD(assets::AssetConfigController)

namespace assets {

AssetConfigController& AssetConfigController::Instance() { return KeptSettings<AssetConfigController>(); }

}  // namespace assets
