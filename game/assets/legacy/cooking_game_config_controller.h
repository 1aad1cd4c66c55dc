// The settings of the restaurants' own set of bundles. It knows only their servers and their version yet.
#pragma once

#include "game/rooms.h"

namespace assets {

struct CookingGameConfigController {
    static constexpr const char* Path = "Settings/CookingGameConfigController";

    Text Res_Server_URL_Release, Res_Server_URL_Beta;
    int ResVersionCode = 0;

    static CookingGameConfigController& Instance();
    const Text& ResServerURL() const;
};

}  // namespace assets
