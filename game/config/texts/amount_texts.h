// The amount of a reward as the player reads it.
#pragma once

#include "game/core/ui_item_data.h"

namespace core::StringUtils {

// Whether its amounts, which are seconds, are shown as hours or minutes.
bool IsShownAsTime(ResourceId id);
// "500" or "x500"; of what is given for a time, "2h" or "90m" in the player's language.
Text ParseRewardNumText(const UIItemData& item, bool useX);

}  // namespace core::StringUtils
