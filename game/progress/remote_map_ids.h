// The number under which a restaurant's files are kept. No map has another than its own yet.
#pragma once

#include "game/rooms.h"

namespace CommonUtils {

inline int GetRemoteResMapId(int localId) { return localId; }

}  // namespace CommonUtils
