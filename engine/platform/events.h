// Tells the engine what the system says of fingers, mouse, keys and the window.
#pragma once

namespace engine {

// Report all that has happened since the last call. The mouse with its left button down is a finger; Escape is the back
// key. `density` is the pixels to a unit in which the system counts. Answers whether the player has closed the window.
bool ReportSystemEvents(float density);

}  // namespace engine
