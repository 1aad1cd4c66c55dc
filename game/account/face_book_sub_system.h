// The game's side of the social network. Nobody can log in to it yet.
#pragma once

#include "engine/base/text.h"
#include "game/core/sub_system.h"

namespace account {

class FaceBookSubSystem : public GlobalSystem<FaceBookSubSystem> {
public:
    void Login(TextView /*position*/) {}
};

}  // namespace account
