// The public library: bundles that several games share, served commit by commit from a server of its own.
#pragma once

#include "game/rooms.h"

namespace assets {

struct ResPublicLibraryCommit {
    Text CustomName;  // what a bundle's AssetBundleNameOutside refers to
    Text Res_Server_URL_Release;
    Text Res_Server_URL_Beta;
    Text Commit;

    // Where the commit's bundles lie, and its version file. A development build always asks the beta server.
    Text GetResServerURL(bool forceBeta) const;
    Text GetVersionFileUrl(bool forceBeta) const;
};

struct ResPublicLibraryController {
    static constexpr const char* Path = "Settings/ResPublicLibraryController";

    List<ResPublicLibraryCommit> Commit_Android, Commit_iOS, Commit_Mac, Commit_Win;

    static ResPublicLibraryController& Instance();
};

}  // namespace assets
