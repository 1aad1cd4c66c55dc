// The developers' menus are in Chinese; each command has its English below.
#pragma once

#include "game/rooms.h"

namespace debug {

// The title, with its English on a line of its own if it has one.
Text WithEnglish(const Text& title);

}  // namespace debug
