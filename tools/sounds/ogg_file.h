#pragma once

#include <string>

#include "tools/sounds/synthesiser.h"

// The bytes of an OGG file of one channel.
std::string OggFile(const Samples& samples);
