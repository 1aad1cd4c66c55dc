// The panels of the win streak and the combo master beside a result window.
#pragma once

#include "engine/scene/routine.h"
#include "game/cooking/level/in_level_events.h"

namespace cooking {

// One a frame, each below the one before, from that sorting order down.
Routine OpenStartPanels(Ref<Node> parent, int levelId, const ComboMasterActivityChestConfig* chest, int order);

// While one of those two events describes itself in a window of its own, these nodes are hidden.
class GivesWayToDescriptions : public Component {
    COMPONENT(GivesWayToDescriptions)
public:
    List<Ref<Node>> nodes;

    void Created() override;

private:
    void Show() { SetShown(true); }
    void Hide() { SetShown(false); }
    void SetShown(bool isShown);
};

}  // namespace cooking
