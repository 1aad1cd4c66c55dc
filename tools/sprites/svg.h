// Drawings of shapes. One unit of a drawing is one unit of the canvas.
#pragma once

#include <string>

#include "tools/sprites/picture.h"

// At so many pixels a unit; with `layers`, ids with spaces between them, only those elements, in that order. Empty when
// it can't be drawn: then the complaint says why.
Picture DrawSvg(const std::string& svg, const std::string& layers, float scale, std::string& complaint);
