/*
 * Builds the web addresses of one library commit. Both getters share the stem of server, target
 * name and commit, and each adds an ending of its own; the settings that hold the commits come
 * from KeptSettings.
 */
#include "game/assets/legacy/res_public_library.h"

#include "engine/base/record.h"
#include "game/assets/file_path_tools.h"
#include "game/core/settings/configuration_controller.h"
#include "game/core/settings/kept_settings.h"

RECORD(assets::ResPublicLibraryCommit)
RECORD(assets::ResPublicLibraryController)

namespace assets {

static Text AddressOfCommit(const ResPublicLibraryCommit& commit, bool forceBeta) {
    bool isBeta = forceBeta || ConfigurationController::Instance().IsDevelopment();
    return Format("{0}/{1}/{2}", isBeta ? commit.Res_Server_URL_Beta : commit.Res_Server_URL_Release,
                  FilePathTools::targetName, commit.Commit);
}

Text ResPublicLibraryCommit::GetResServerURL(bool forceBeta) const {
    // Server S, target T and commit C give S/T/C/v10000_0_1, to which GetRemoteAssetBundleUrl adds
    // "/" and the bundle's outside path.
    return AddressOfCommit(*this, forceBeta) + "/v10000_0_1";
}

Text ResPublicLibraryCommit::GetVersionFileUrl(bool forceBeta) const {
    return AddressOfCommit(*this, forceBeta) + "/Version.10000.txt";
}

ResPublicLibraryController& ResPublicLibraryController::Instance() {
    return KeptSettings<ResPublicLibraryController>();
}

}  // namespace assets
