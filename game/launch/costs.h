// What a second of the game takes on a phone: its memory, its longest frame, and what is drawn and sent.
#pragma once

#include "engine/platform/driver.h"

namespace launch {

// What this thread has worked so far.
double MillisecondsOfThread();

// Runs the game in its window, and prints a line of JSON a second. Answers whether the game goes on.
bool RunAndPrintCosts(engine::Driver& driver, float seconds);

}  // namespace launch
