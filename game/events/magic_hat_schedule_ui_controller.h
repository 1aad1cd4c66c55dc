// The panel that shows the progress of the magic-hat event. The event is never open yet.
#pragma once

#include "engine/scene/node.h"
#include "game/live/activity_type.h"

namespace events {

class MagicHatScheduleUIController {
public:
    // None while the event is closed.
    static Ref<Node> Create(Ref<Node> /*parent*/, EActivityType) { return nullptr; }
};

}  // namespace events
