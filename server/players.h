// Who is who: players, the devices and outside accounts that lead to them, and their tokens. Of a token only the
// digest is kept.
#pragma once

#include "server/endpoint.h"

namespace server {

constexpr int64_t TokenLifeMs = 24 * 3600 * 1000;

int64_t NewPlayer(Call& call);
// None for a device that has never logged in.
std::optional<int64_t> PlayerOfDevice(Call& call, const Text& deviceId);
void GiveDeviceTo(Call& call, const Text& deviceId, int64_t player);

// A player may have several tokens, one for each login, but only one refresh token.
Text NewToken(Call& call, int64_t player);
Text ReplaceRefreshToken(Call& call, int64_t player);
std::optional<int64_t> PlayerOfToken(Call& call, TextView token);
std::optional<int64_t> PlayerOfRefreshToken(Call& call, TextView token);
void RevokeToken(Call& call, TextView token);

// Refuses a token that the sign-in has not signed.
OutsideAccount SignedInAccount(Call& call, SignInKind kind, TextView token);
std::optional<int64_t> PlayerOfAccount(Call& call, SignInKind kind, const Text& id);
std::optional<OutsideAccount> BoundAccount(Call& call, SignInKind kind, int64_t player);
void BindAccount(Call& call, SignInKind kind, const OutsideAccount& account, int64_t player);
void UnbindAccount(Call& call, SignInKind kind, int64_t player);

}  // namespace server
