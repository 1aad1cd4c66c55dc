// Chooses how much the device is asked to draw. It chooses nothing yet.
#pragma once

#include "engine/scene/component.h"
#include "game/rooms.h"

namespace ui {

class QualityMgr : public Component {
    COMPONENT(QualityMgr)
};

}  // namespace ui
