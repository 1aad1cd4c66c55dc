// Where the player stands: world, restaurant and level. It knows only the first world yet.
#pragma once

#include <memory>

#include "game/core/singletons.h"

namespace deco {
struct FsmParamDecoration;
}

namespace progress {

class ClientMgr : public Manager<ClientMgr> {
    COMPONENT(ClientMgr)
public:
    int CurrWorldId = 1;
    int MainCurrentLevelId = 1;
    // What the town was last entered with, until the home screen has shown it.
    std::shared_ptr<deco::FsmParamDecoration> EnterWorldParm;
};

}  // namespace progress
