// One area of a town. The player owns none of its themes yet.
#pragma once

#include "engine/scene/object.h"
#include "game/rooms.h"

namespace deco {

class DecoArea : public Object {
public:
    bool ThemeStageOwned(int /*themeId*/, int /*stageId*/) const { return false; }
};

}  // namespace deco
