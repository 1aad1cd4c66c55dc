// Pictures from and to PNG files.
#pragma once

#include <string>

#include "tools/sprites/picture.h"

Picture ReadPicture(const std::string& file);  // empty when it cannot be read
bool WritePicture(const std::string& file, const Picture& picture);
