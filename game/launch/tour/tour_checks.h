// What the tour finds fault with.
#pragma once

#include "engine/base/list.h"
#include "engine/base/log.h"
#include "engine/scene/node.h"
#include "game/rooms.h"

namespace launch {

// Any error, and a warning of something that the content lacks.
bool IsComplaint(LogLevel level, TextView line);

// A sentence for each visible label below the node that shows a key or a placeholder, or has no room for its text.
List<Text> FaultsInTexts(const Node& window);

// The same for each button that could be tapped and that nobody listens to, and for each label without a text.
List<Text> UnfinishedParts(const Node& window);

}  // namespace launch
