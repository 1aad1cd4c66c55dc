// The parts of a look, as templates write them. A colour is "#43B02E" or a name of the palette ("cocoa", "leaf",
// "leaf.top", "leaf.lip"), perhaps with an opacity behind it ("white 60%"). Whatever doesn't fit is none.
#pragma once

#include <optional>
#include <vector>

#include "engine/draw/kit.h"
#include "engine/draw/texture.h"

namespace engine {

// "leaf", or the colours of top, bottom and lip.
std::optional<Tone> ReadTone(TextView text);
// A tone's name, one colour, or those of top and bottom: "cream butter".
std::optional<Gradient> ReadGradient(TextView text);
// Width and colour: "8 crust". "0" is no line.
std::optional<Line> ReadLine(TextView text);
// How far down, blur and colour: "18 30 shade 40%". "0" is no shadow.
std::optional<SoftShadow> ReadShadow(TextView text);
// "all", "top bottom", or all four clockwise from the top left.
std::optional<Corners> ReadCorners(TextView text);
// "all", "sides topAndBottom" or "left top right bottom".
std::optional<Border> ReadBorder(TextView text);
// "0 0, 40 10, 80 0"
std::optional<std::vector<Vec2>> ReadPoints(TextView text);

}  // namespace engine
