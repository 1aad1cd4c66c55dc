// The strip of restaurants beside the level window's tabs. It is a plain column of the world's restaurants yet.
#pragma once

#include "game/progress/restaurant_model_manager.h"

namespace home {

class LevelMapView : public Component {
    COMPONENT(LevelMapView)
public:
    void Refresh(const EnterRestaurantParm& parm) { shown = parm; }
    void RefreshCells();
    void Scroll2Cell(int /*scrollFrames*/) {}

private:
    EnterRestaurantParm shown;
};

}  // namespace home
