// Compiled once for the game, its tests and its tools: the engine's core, which nearly every file needs.
#pragma once

// The standard library would declare its inline functions replaceable, and none of them could be inlined.
#include <bits/c++config.h>
#undef _GLIBCXX_VISIBILITY
#define _GLIBCXX_VISIBILITY(visibility)

#include "engine/precompiled.h"

#include "engine/base/error.h"
#include "engine/base/format.h"
#include "engine/base/function.h"
#include "engine/base/list.h"
#include "engine/base/map.h"
#include "engine/scene/callbacks.h"
#include "engine/scene/node.h"
#include "engine/scene/routine.h"
#include "engine/scene/task.h"
#include "game/rooms.h"
