// From a recipe to the finished picture of a sprite.
#pragma once

#include <string>

#include "tools/sprites/emoji.h"
#include "tools/sprites/recipe.h"

// Empty when a part has no drawing: then the complaint says which.
Picture DrawSprite(const Recipe& recipe, const EmojiFont& font, const std::string& folder, std::string& complaint);
