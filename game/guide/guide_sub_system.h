// Starts the guides that point the player to a button. It keeps their targets, but starts none yet.
#pragma once

#include "engine/base/map.h"
#include "engine/scene/node.h"
#include "game/core/sub_system.h"

namespace guide {

enum class GuideTargetType { None, NodeBubble, MainPlay, RedGem = 23 };

class GuideSubSystem : public GlobalSystem<GuideSubSystem> {
public:
    bool IsShowingGuide(TextView /*guideId*/) const { return false; }
    bool IsShowingGuide() const { return false; }

    // Names what a guide may point at.
    void RegisterTarget(GuideTargetType targetType, Ref<Node> target, TextView targetParam = {}) {
        targets[targetType][KeyOf(targetParam)] = target;
    }
    // None unless it is registered and still there.
    Ref<Node> GetTarget(GuideTargetType targetType, TextView param) { return targets[targetType].Get(KeyOf(param)); }

private:
    static TextView KeyOf(TextView param) { return param.empty() ? "Empty" : param; }

    Map<GuideTargetType, Map<Text, Ref<Node>>> targets;
};

}  // namespace guide
