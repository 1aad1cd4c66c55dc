// What will soon be drawn is drawn in vain before: whatever it asks for is worked out aside, and comes to the graphics
// card bit by bit. For the sources of this room.
#pragma once

namespace engine {

struct Foresight {
    float growth = 1;        // what is asked for may soon be shown so many times as large
    bool isOn = false;       // nothing that is asked for now is needed yet
    bool isLacking = false;  // not all that was asked for is there
};
extern Foresight foresight;

}  // namespace engine
