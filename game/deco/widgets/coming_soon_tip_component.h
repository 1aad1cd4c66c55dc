// The sign over a finished world, which tells that more is on its way.
#pragma once

#include "game/deco/widgets/follow_target_base.h"

namespace deco {

class ComingSoonTipComponent : public FollowTargetBase {
    COMPONENT(ComingSoonTipComponent)
public:
    static constexpr const char* TemplatePath = "Prefabs/UI/UIWorld/UIWorldComingSoonButton";

    void Created() override;
};

}  // namespace deco
