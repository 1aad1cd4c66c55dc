// The keys that open rounds and restaurants. It doesn't count them yet.
#pragma once

#include "game/core/singletons.h"

namespace progress {

class KeyModel : public Singleton<KeyModel> {
public:
    // Whether their bar is shown: until the level is played from which on new keys are won.
    bool CanShow() const;
};

}  // namespace progress
