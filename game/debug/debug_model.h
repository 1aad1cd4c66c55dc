// The switches and tabs of the developer menu. It has no tabs yet.
#pragma once

#include "engine/base/function.h"
#include "game/core/settings/configuration_controller.h"
#include "game/core/singletons.h"

namespace debug {

// A command of a developer menu.
struct DebugCfg {
    Text TitleStr;
    Function<void()> ClickCallBack;
};

class DebugModel : public Manager<DebugModel> {
    COMPONENT(DebugModel)
public:
    bool CloseDebug = false;  // a development build shows no more than a release
    bool FBVersion = false;   // the build for the social network, which downloads no updates

    // Whether the buttons are there that lead to it.
    bool CanShowDebugUI() const {
        return ConfigurationController::Instance().IsDevelopment() && !CloseDebug && !FBVersion;
    }
    bool IsFBVersion() const { return FBVersion; }
};

}  // namespace debug
