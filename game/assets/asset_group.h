// A group of resources that a level or an area needs before it can be shown.
#pragma once

#include "engine/base/text.h"
#include "game/rooms.h"

namespace assets {

struct AssetGroup {
    Text groupName;
    Text resPath;
};

}  // namespace assets
