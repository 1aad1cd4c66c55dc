/*
 * Hands out the one kept settings record of the home rooms' bundles and derives their download
 * address from it.
 */
#include "game/assets/legacy/home_room_config_controller.h"

#include "engine/base/record.h"
#include "game/assets/file_path_tools.h"
#include "game/core/settings/configuration_controller.h"
#include "game/core/settings/kept_settings.h"

RECORD(assets::HomeRoomConfigController)

namespace assets {

HomeRoomConfigController& HomeRoomConfigController::Instance() { return KeptSettings<HomeRoomConfigController>(); }

// The switch is read on each call, so the answer follows a change of it; the reference points into
// this record.
const Text& HomeRoomConfigController::ResServerURL() const {
    return ConfigurationController::Instance().IsDevelopment() ? Res_Server_URL_Beta : Res_Server_URL_Release;
}

Text HomeRoomConfigController::AssetBundleDownloadPath() {
    return Instance().ResServerURL() + FilePathTools::targetName;
}

}  // namespace assets
