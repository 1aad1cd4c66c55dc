// The win streak event.
#pragma once

#include "game/ui/bindings/binding.h"

namespace ui {

// The win-streak hat placed at the win-streak point of the level-start window, one image for each hat level 1 to 3.
struct WinStreakLevelHatView : CentredView {
    PLANNED_VIEW(WinStreakLevelHatView, "Prefabs/UI/*/WinStreakLevelHat")
    Bound<Image> winStreakLevelHatLv1{this, "__WinStreakLevelHatLv1"};
    Bound<Image> winStreakLevelHatLv2{this, "__WinStreakLevelHatLv2"};
    Bound<Image> winStreakLevelHatLv3{this, "__WinStreakLevelHatLv3"};
};

}  // namespace ui
