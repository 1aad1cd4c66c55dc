// A guest of a level. Nobody arrives or orders yet.
#pragma once

#include "engine/base/text.h"
#include "engine/scene/object.h"
#include "game/rooms.h"

namespace cooking {

class Customer : public Object {
public:
    Text AvatarName;
    bool IsProvideAll = false;  // all that was ordered has been served
};

}  // namespace cooking
