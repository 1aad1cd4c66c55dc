// All sprites of an atlas side by side with their names, to be looked at.
#pragma once

#include <string>
#include <vector>

#include "tools/sprites/picture.h"

struct LabelledPicture {
    std::string label;
    Picture picture;
};
Picture DrawSheet(const std::vector<LabelledPicture>& pictures);
