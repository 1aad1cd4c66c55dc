/*
 * Hands out the one kept settings record of the restaurants' bundles and picks the beta or release
 * server by the development switch.
 */
#include "game/assets/legacy/cooking_game_config_controller.h"

#include "engine/base/record.h"
#include "game/assets/file_path_tools.h"
#include "game/core/settings/configuration_controller.h"
#include "game/core/settings/kept_settings.h"

RECORD(assets::CookingGameConfigController)

namespace assets {

CookingGameConfigController& CookingGameConfigController::Instance() {
    return KeptSettings<CookingGameConfigController>();
}

const Text& CookingGameConfigController::ResServerURL() const {
    return ConfigurationController::Instance().IsDevelopment() ? Res_Server_URL_Beta : Res_Server_URL_Release;
}

// Nothing is put between the two parts, so a slash needed there must already be in one of them.
Text CookingGameConfigController::AssetBundleDownloadPath() {
    return Instance().ResServerURL() + FilePathTools::targetName;
}

}  // namespace assets
