// The window of short hints that float over the screen, "UIPublicTextFly". It shows none yet.
#pragma once

#include "engine/base/text.h"
#include "game/rooms.h"

namespace ui {

class UIPublicTextFlyController {
public:
    static void Popup(TextView /*key*/) {}
};

}  // namespace ui
