// Gives back the memory of art that a screen has finished with. It unloads nothing yet.
#pragma once

#include "engine/base/text.h"
#include "game/rooms.h"

namespace services {

class OpUtils {
public:
    static void UnloadSpriteAtlas(TextView /*atlasName*/) {}
};

}  // namespace services
