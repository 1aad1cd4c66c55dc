// Greys a picture by its material, so that it works on a surface of the kit too.
#pragma once

#include "engine/ui/graphic.h"
#include "game/rooms.h"

namespace ui {

class UIUtility {
public:
    static void SetImageGray(Ref<Graphic> image, bool isGray);
};

}  // namespace ui
