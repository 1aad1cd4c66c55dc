/*
 * Collects the nodes that the layouts report as arranged, if ENABLE is set, and logs their names
 * at the next frame.
 */
#include "game/ui/canvas_rebuilt_monitor.h"

#include "engine/ui/layouts.h"
#include "game/core/debug_util.h"

namespace ui {

void CanvasRebuiltMonitor::Created() { Layouts::Current().arranged.Add(this, &CanvasRebuiltMonitor::OnArranged); }

void CanvasRebuiltMonitor::OnArranged(Ref<Node> arranged) {
    if (ENABLE && !rebuilt.Contains(arranged)) rebuilt.push_back(arranged);
}

void CanvasRebuiltMonitor::Frame() {
    // Emptied after each pass, so a node arranged again later is logged again.
    for (Ref<Node> arranged : rebuilt)
        if (arranged) DebugUtil::Log("{0}引起网格重建", arranged->Name());
    rebuilt.clear();
}

}  // namespace ui
