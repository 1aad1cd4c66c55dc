// Beside an animator that only pleases the eye: on weak phones it rests.
#pragma once

#include "engine/scene/component.h"
#include "game/rooms.h"

namespace ui {

class IdleMotion : public Component {
    COMPONENT(IdleMotion)
public:
    void Enabled() override;
};

}  // namespace ui
