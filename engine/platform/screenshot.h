// A picture of the game as it stands, with or without a window.
#pragma once

#include "engine/base/text.h"

namespace engine {

// Write it as PNG to a path of the machine, and make the folders on the way. Throws an Error that says why it can't.
// Answers whether there is anything to see: not if it has one colour all over.
bool SaveScreenshot(const Text& path);

}  // namespace engine
