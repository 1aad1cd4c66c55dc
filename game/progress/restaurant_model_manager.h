// The ways into the level window, one for each restaurant of the world. It has none yet.
#pragma once

#include "engine/scene/component.h"
#include "game/core/events/progress_events.h"

namespace progress {

class RestaurantModelController {
public:
    void OpenLevelProperty(bool /*isStart*/) {}
    void OpenLevelProperty(OpenLevelUIEvent::Tab, int /*levelId*/) {}
};

class RestaurantModelManager : public Component {
    COMPONENT(RestaurantModelManager)
public:
    RestaurantModelController* GetController(int /*mapId*/) { return nullptr; }
};

}  // namespace progress
