// Opens and closes windows. It opens none yet.
#pragma once

#include "game/core/singletons.h"

namespace ui {

class UIManager : public Manager<UIManager> {
    COMPONENT(UIManager)
public:
    // All but those of the Notice and Loading layers.
    void ClearAllWindows() {}
};

}  // namespace ui
