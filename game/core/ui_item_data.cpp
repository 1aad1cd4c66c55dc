/*
 * Turns the text of a single reward into an id and a count, padding or cutting its parts to two
 * before both are read.
 */
#include "game/core/ui_item_data.h"

#include "engine/base/strings.h"
#include "game/core/debug_util.h"
#include "game/core/utils/string_utils.h"

namespace core {

UIItemData UIItemData::Parse(TextView entry) {
    List<Text> parts = Split(entry, ",");
    if (parts.size() < 2) DebugUtil::LogError("The reward \"{0}\" has no count", entry);
    parts.resize(2);
    return {static_cast<ResourceId>(StringUtils::StringToInt(parts[0])), StringUtils::StringToInt(parts[1])};
}

}  // namespace core
