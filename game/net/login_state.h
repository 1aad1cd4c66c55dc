// What the ground asks of the player's account, and tells it.
#pragma once

#include <optional>

#include "game/core/hook.h"

namespace net {

enum class LoginStatus { LOGOUT, LOGIN_LOCKING, LOGIN, TOKEN_EXPIRED };

namespace LoginState {

inline Hook<LoginStatus()> Status;
inline bool HasLogin() { return Status() == LoginStatus::LOGIN; }
// Goes with every request; never into a log.
inline Hook<Text()> Token;

// The server has refused the token, or the refresh token. Called before the request's sender hears of it.
inline Hook<void()> OnTokenExpire;
inline Hook<void()> OnRefreshTokenExpire;

// How likely the player is to pay, as the save has it; none until that is read.
inline Hook<std::optional<int>()> PurchaseGroup;

}  // namespace LoginState

}  // namespace net
