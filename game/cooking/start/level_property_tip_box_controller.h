// The tip that points at a widget of the level window.
#pragma once

#include "game/ui/tips/tip_box_controller.h"

namespace cooking {

class LevelPropertyTipBoxController : public SentenceTipBox {
    COMPONENT(LevelPropertyTipBoxController)
public:
    static void Open(const Text& msg, Ref<Node> target, int offsetX, int offsetY);
    // Says at which level the target is unlocked. Nothing opens for an id below 1.
    static void Open(int levelId, Ref<Node> target, int offsetX, int offsetY);
};

}  // namespace cooking
