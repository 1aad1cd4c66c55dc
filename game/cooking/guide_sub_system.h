// Starts the guides that point the player to a button. There are none yet.
#pragma once

#include "engine/scene/node.h"
#include "game/core/sub_system.h"

namespace cooking {

enum class GuideTargetType { None = 0, RedGem = 23 };

class GuideSubSystem : public GlobalSystem<GuideSubSystem> {
public:
    // Names what a guide may point at.
    void RegisterTarget(GuideTargetType, Ref<Node> /*target*/, TextView /*targetParam*/) {}
    bool IsShowingGuide(TextView /*guideId*/) const { return false; }
    bool IsShowingGuide() const { return false; }
};

}  // namespace cooking
