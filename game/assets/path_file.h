// Where the town's resources lie, by their keys.
#pragma once

#include "engine/base/map.h"
#include "engine/base/text.h"
#include "game/rooms.h"

namespace assets {

struct ResProp {
    Text BatchName;  // of the bundle that holds it
    Text path;
};

struct PathFile {
    Map<Text, ResProp> DicPathFile;  // keys in lower case
    Map<Text, Text> DicPathFileOther;
};

}  // namespace assets
