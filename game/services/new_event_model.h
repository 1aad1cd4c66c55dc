// The announcements of a new version of the game. None is ever open yet.
#pragma once

#include "game/core/hook.h"

namespace services {

enum class NewEventType {
    None,
    Update,  // there is a newer version
    Reward,  // this version brings a present
};

struct NewEventModel {
    inline static Hook<bool(NewEventType)> GetOpenState{NotYet};
};

}  // namespace services
