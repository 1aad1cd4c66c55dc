// The quick commands that the rows of the table global_debug name.
#pragma once

#include "engine/base/text.h"
#include "engine/scene/task.h"
#include "game/core/resource_id.h"
#include "game/rooms.h"

namespace debug::DebugCmdExecute {

void QiutApp();
// Also of lives and boosts, which have owners of their own.
void SetUserRes(ResourceId resourceId, int count);
// The player begins anew.
Task<> ClearStorage();

// What a command doesn't read of the two numbers is 0. Null for a name that is none.
using Command = void (*)(int first, int second);
Command Find(TextView name);

}  // namespace debug::DebugCmdExecute
