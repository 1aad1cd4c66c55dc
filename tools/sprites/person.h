// Stills of people, for where a figure would be too much: content/people/README.md.
#pragma once

#include <string>

#include "tools/sprites/emoji.h"
#include "tools/sprites/picture.h"

// As he is when the animation begins. The picture is 400 x 560 units, and the edge that he stands behind is its lower
// one.
Picture DrawPerson(const std::string& name, const std::string& animation, float scale, const EmojiFont& font,
                   const std::string& folder, std::string& complaint);
