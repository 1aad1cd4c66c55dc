// Which live events leave decorations in the town, and the bundles of those.
#pragma once

#include "engine/base/list.h"
#include "engine/base/text.h"
#include "game/rooms.h"

namespace live {
enum class EActivityType;
}

namespace deco {

class ActivityDecoDownloadManager {
public:
    static List<live::EActivityType> NeedCheckActivityDecoResList();
    // Both are empty for an event without decorations.
    static Text GetActivityResFileName(live::EActivityType activityType);
    static Text GetActivityDecoResPath(live::EActivityType activityType);
};

}  // namespace deco
