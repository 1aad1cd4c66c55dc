// Makes the player's figure before the first visit to the dress-up shop. It makes none yet.
#pragma once

#include "engine/base/function.h"
#include "game/core/singletons.h"

namespace avatar {

class CreateRoleUIModel : public Singleton<CreateRoleUIModel> {
public:
    // The callback learns whether a figure was made.
    void Open(Function<void(bool)> callback, bool /*createDefaultWithoutUI*/) { callback(false); }
};

}  // namespace avatar
