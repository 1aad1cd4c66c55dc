// Runs downloads behind the game. It takes no tasks yet.
#pragma once

#include "engine/scene/object.h"
#include "game/rooms.h"

namespace assets {

class BackgroundTaskManager : public Object {};

}  // namespace assets
