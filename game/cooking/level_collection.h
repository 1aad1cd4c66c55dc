// All that belongs to one play of a level. It holds only what live events ask about yet, and nobody fills it.
#pragma once

#include "game/config/cooking/level_rows.h"
#include "game/cooking/level_result.h"

namespace events {
enum class EActivityType;
}

namespace cooking {

class LevelCollection : public Object {
public:
    int LevelId = 0;
    CopyConfig CopyConfig_;
    TimelineConfig TimelineConfig_;
    LevelResult LevelResult_;

    // The event that owns the level, and its id there.
    events::EActivityType ActivityType{};
    int ActivityLevelId = 0;

    // Both by the name of a collecting event's type.
    Map<Text, bool> IsCollectionActivity;             // it was open when the level was prepared
    Map<Text, Map<int, int>> ShapeShiftingCustomers;  // the arrivals that come in costume, and how often each did
};

}  // namespace cooking
