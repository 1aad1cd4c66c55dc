// Stills of people, for where a figure would be too much: content/people/README.md.
#pragma once

#include <string>

#include "tools/sprites/emoji.h"
#include "tools/sprites/recipe.h"

// The part's person, as he is when the animation begins. The picture is 400 x 560 units, and the edge that he stands
// behind is its lower one.
Picture DrawPerson(const Part& part, float scale, const EmojiFont& font, const std::string& folder,
                   std::string& complaint);
