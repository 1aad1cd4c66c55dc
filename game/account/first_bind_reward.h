// The thanks for the first binding of each kind of account. None are given yet, so they stay pending.
#pragma once

#include "game/rooms.h"

namespace account {

// True when a window has opened.
inline bool CheckFacebookFirstBind(bool /*firstFacebook*/, bool /*firstApple*/) { return false; }

}  // namespace account
