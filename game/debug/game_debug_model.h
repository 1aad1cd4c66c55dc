// What the developer menu of a running level works on. It has no commands yet.
#pragma once

#include "game/core/singletons.h"

namespace cooking {
class LevelCollection;
}

namespace debug {

class GameDebugModel : public Singleton<GameDebugModel> {
public:
    void Init(Ref<cooking::LevelCollection>) {}
};

}  // namespace debug
