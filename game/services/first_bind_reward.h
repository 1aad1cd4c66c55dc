// The present for binding an account: once ever for the social network, and once for Apple.
#pragma once

#include "game/rooms.h"

namespace services {

// Grants and shows one that is still owed, the social network's first. False when there is none.
bool CheckFacebookFirstBind(bool firstFacebook, bool firstApple);

}  // namespace services
