// The continuous pass, a run of levels in a restaurant of its own. It is never open yet.
#pragma once

#include "game/core/singletons.h"

namespace events {

class ContinuousPassModel : public Singleton<ContinuousPassModel> {
public:
    int ActivityMapId = 0;  // its restaurant; 0 while it is closed

    bool IsActivityMap(int mapId) const { return ActivityMapId != 0 && mapId == ActivityMapId; }
    // The place in the run, from 0.
    int GetCurIndex(bool /*isInGame*/) const { return 0; }
};

}  // namespace events
