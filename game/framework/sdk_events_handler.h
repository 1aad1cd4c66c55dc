// Answers what the account and the save report: conflicts, a replaced profile, a second login. It hears nothing yet.
#pragma once

#include "engine/scene/component.h"
#include "game/rooms.h"

namespace framework {

class SDKEventsHandler : public Component {
    COMPONENT(SDKEventsHandler)
};

}  // namespace framework
