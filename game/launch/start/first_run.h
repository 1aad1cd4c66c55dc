// What the launch does about an install over an older build, and about resources that are older than the server's.
#pragma once

#include "engine/scene/task.h"
#include "game/rooms.h"

namespace launch {

// After an install over a build with other resources the login is forgotten, and the remote settings are fetched anew.
Task<> FirstRunAppCheckAsync();

// Only bundles of the older road are updated here. False when their download has failed.
Task<bool> ResVersionUpdateAsync();

}  // namespace launch
