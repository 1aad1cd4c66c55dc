// Keeps the materials and skins of dressed figures. It keeps none yet.
#pragma once

#include "game/core/singletons.h"

namespace avatar {

class DollCache : public Singleton<DollCache> {
public:
    // Destroys what waits for its end.
    void OnUpdate() {}
};

}  // namespace avatar
