// The amount of a reward as the player reads it.
#pragma once

#include "game/core/ui_item_data.h"

namespace core::StringUtils {

// Whether its amounts, which are seconds, are shown as hours or minutes.
bool IsShownAsTime(ResourceId id);
// What windows show: "1,400"; of what is given for a time, "2h", "30m" or "1h 30m" in the player's language.
Text AmountText(const UIItemData& item);
// The same with a sign before what is counted: "×1,400", "30m".
Text TimesText(const UIItemData& item);
// "500" or "x500"; of what is given for a time, "2h" or "90m". Windows show the texts above.
Text ParseRewardNumText(const UIItemData& item, bool useX);

}  // namespace core::StringUtils
