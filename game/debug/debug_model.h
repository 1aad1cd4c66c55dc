// The switches and tabs of the developer menu. It has no tabs yet.
#pragma once

#include "game/core/singletons.h"

namespace debug {

class DebugModel : public Manager<DebugModel> {
    COMPONENT(DebugModel)
public:
    bool FBVersion = false;  // the build for the social network, which downloads no updates

    // Whether the buttons show that lead to it.
    bool CanShowDebugUI() const { return false; }
    bool IsFBVersion() const { return FBVersion; }
};

}  // namespace debug
