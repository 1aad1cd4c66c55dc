// Beside a figure: lets a clip choose its animation, by the index that this has in the skeleton. An index that the
// skeleton lacks changes nothing.
#pragma once

#include "engine/scene/node.h"
#include "game/rooms.h"

namespace core {

class SkeletonAnimationChange : public Component {
    COMPONENT(SkeletonAnimationChange)
public:
    int AnimationIndex_Int = 0;
    bool AnimationLoop_Bool = false;
    Text PlayName = "";  // of the animation that it started last

    void Fields(FieldList& f) override;
    void Enabled() override { PlayChosen(); }
    void Frame() override;

private:
    void PlayChosen();
    int playedIndex = -1;
};

}  // namespace core
