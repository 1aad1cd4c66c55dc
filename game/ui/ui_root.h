// The root of all windows, with the camera that shows them. It has no canvas yet, and no camera unless one is set.
#pragma once

#include "engine/draw/camera.h"
#include "game/core/singletons.h"

namespace ui {

class UIRoot : public Manager<UIRoot> {
    COMPONENT(UIRoot)
public:
    Ref<Camera> mUICamera;
};

}  // namespace ui
