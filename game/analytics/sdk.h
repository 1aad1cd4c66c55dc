// The hub of the plugins through which the game reaches outside services. It starts none yet.
#pragma once

#include "game/analytics/adjust_plugin.h"
#include "game/core/singletons.h"

namespace analytics {

class SDK : public Singleton<SDK> {
public:
    static SDK& GetInstance() { return Instance(); }
    void Initialize(bool /*isLowPowerDevice*/) {}

    std::unique_ptr<AdjustPlugin> adjustPlugin;  // null in a build without attribution
};

}  // namespace analytics
