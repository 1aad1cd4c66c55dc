// Colours as tables, templates and rich text write them.
#pragma once

#include <optional>

#include "engine/base/maths.h"
#include "engine/base/text.h"

namespace engine {

// "#RRGGBB", "#RRGGBBAA" or a name such as "red", in any case; none for anything else.
std::optional<Colour> ParseColour(TextView text);

// "#RRGGBB", with two more digits unless the colour is opaque.
Text ColourText(const Colour& colour);

}  // namespace engine
