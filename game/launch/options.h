// What the program was asked for on its command line.
#pragma once

#include "engine/base/text.h"

namespace launch {

struct Options {
    bool gallery = false;   // show the kit and its widgets in place of the game
    bool headless = false;  // without a window
    bool help = false;
    int width = 1334, height = 750;
    float seconds = 0;   // end by itself after that long; 0 runs until the window is closed
    engine::Text shots;  // folder for screenshots; none takes none
};

// Read the words after the program's name. Answers a sentence that says what is wrong with them, or none.
engine::Text ReadOptions(const std::vector<engine::TextView>& words, Options& options);

extern const char* const Usage;

}  // namespace launch
