// Tells a developer, in the log, which nodes are laid out anew in each frame. Graphics keep no meshes of their own that
// could be rebuilt, so it has nothing to say of them.
#pragma once

#include "game/core/singletons.h"

namespace ui {

class CanvasRebuiltMonitor : public Manager<CanvasRebuiltMonitor> {
    COMPONENT(CanvasRebuiltMonitor)
public:
    bool ENABLE = false;

    void Created() override;
    void Frame() override;

private:
    void OnArranged(Ref<Node> arranged);

    List<Ref<Node>> rebuilt;  // since the last frame, each once
};

}  // namespace ui
