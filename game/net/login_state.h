// What the ground asks of the player's account.
#pragma once

#include "game/core/hook.h"

namespace net::LoginState {

inline Hook<bool()> HasLogin;

}  // namespace net::LoginState
