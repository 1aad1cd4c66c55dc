// A window into the state of the running game, for testers. It shows nothing yet.
#pragma once

#include "engine/scene/component.h"
#include "game/rooms.h"

namespace debug {

class MBCodeMemInspector : public Component {
    COMPONENT(MBCodeMemInspector)
};

}  // namespace debug
