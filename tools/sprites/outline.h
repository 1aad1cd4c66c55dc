// The shape of a drawing, for touches that must hit the drawing and not the box around it.
#pragma once

#include <vector>

#include "tools/sprites/picture.h"

struct Point {
    float x = 0, y = 0;
};
using Outline = std::vector<Point>;

// Around each opaque piece that is large enough to be touched; holes are filled. In pixels of the picture, y upwards.
std::vector<Outline> TraceOutlines(const Picture& picture);
