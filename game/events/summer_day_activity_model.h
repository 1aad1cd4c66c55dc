// The summer-day event. It is never open yet.
#pragma once

#include "game/core/singletons.h"

namespace events {

class SummerDayActivityModel : public Singleton<SummerDayActivityModel> {
public:
    bool IsActivityOpened() const { return false; }
};

}  // namespace events
