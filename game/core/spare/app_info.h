// Which build this is, as the build server has noted it.
#pragma once

#include "engine/base/text.h"
#include "game/rooms.h"

namespace core {

struct AppInfo {
    static constexpr const char* Path = "Settings/AppInfo";

    Text JenkinsBuildNumber = "-1";
    Text GitBranchName = "";

    static AppInfo& Instance();
};

}  // namespace core
