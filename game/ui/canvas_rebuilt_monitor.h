// Tells a developer which widgets are rebuilt. It watches nothing yet.
#pragma once

#include "engine/scene/component.h"
#include "game/rooms.h"

namespace ui {

class CanvasRebuiltMonitor : public Component {
    COMPONENT(CanvasRebuiltMonitor)
};

}  // namespace ui
