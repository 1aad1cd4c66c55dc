// Pictures from and to files.
#pragma once

#include <string>

#include "tools/sprites/picture.h"

Picture ReadPicture(const std::string& file);                        // empty when it cannot be read
bool WritePicture(const std::string& file, const Picture& picture);  // as PNG
// The bytes of a file as the game reads it: WebP without loss, a third smaller and quicker to read.
std::string PackPicture(const Picture& picture);
