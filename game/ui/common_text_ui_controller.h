// The window of floating tips. It shows none yet.
#pragma once

#include "engine/scene/component.h"
#include "game/rooms.h"

namespace ui {

class CommonTextUIController : public Component {
    COMPONENT(CommonTextUIController)
public:
    void ShowTip(TextView /*key*/) {}
};

}  // namespace ui
