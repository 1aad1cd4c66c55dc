// The spring-day event. It is never open yet.
#pragma once

#include "game/core/singletons.h"

namespace events {

class SpringDayActivityModel : public Singleton<SpringDayActivityModel> {
public:
    bool IsActivityOpened() const { return false; }
    Text GetUIPath() const { return "Activities/SpringDay"; }
};

}  // namespace events
