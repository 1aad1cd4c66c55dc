// Goes easy on a weak phone: half the frames, and the atlases of lower definition.
#pragma once

#include "engine/scene/component.h"
#include "game/rooms.h"

namespace assets {

class QualityManager : public Component {
    COMPONENT(QualityManager)
public:
    // Once so, it stays so for the run.
    static bool IsLowPowerDevice();

    void MatchQuality();
    void Created() override { MatchQuality(); }
};

}  // namespace assets
