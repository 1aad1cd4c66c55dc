// The merge game's general tables. It has none yet, so no sound has a name.
#pragma once

#include "game/core/singletons.h"

namespace merge {

class GlobalConfigManager : public Singletion<GlobalConfigManager> {
public:
    // None for an id that the table lacks.
    Text GetSoundName(int /*soundId*/) const { return {}; }
};

}  // namespace merge
