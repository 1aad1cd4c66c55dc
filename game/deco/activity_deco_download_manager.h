// Which live events leave decorations in the town, and the bundles of those.
#pragma once

#include "engine/base/list.h"
#include "engine/base/text.h"
#include "game/rooms.h"

namespace events {
enum class EActivityType;
}

namespace deco {

class ActivityDecoDownloadManager {
public:
    static List<events::EActivityType> NeedCheckActivityDecoResList();
    // Both are empty for an event without decorations.
    static Text GetActivityResFileName(events::EActivityType activityType);
    static Text GetActivityDecoResPath(events::EActivityType activityType);
};

}  // namespace deco
