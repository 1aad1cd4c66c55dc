// The continuous pass, a run of levels in a restaurant of its own. It is never open yet.
#pragma once

#include "game/core/singletons.h"

namespace events {

class ContinuousPassModel : public Singleton<ContinuousPassModel> {
public:
    bool IsActivityMap(int /*mapId*/) const { return false; }
    // The place in the run, from 0.
    int GetCurIndex(bool /*isInGame*/) const { return 0; }
};

}  // namespace events
