/*
 * Trims a key and cuts off its prefix, so " &key.shop" comes out as "shop".
 */
#include "game/core/texts/localization_manager.h"

#include "engine/base/strings.h"

namespace core {

Text LocalizationManager::GetLocalizedString(TextView key) {
    if (key.empty()) return {};
    Text trimmed = Trim(key);
    return StartsWith(trimmed, "&key") ? Cut(trimmed, Utf16Length("&key.")) : trimmed;
}

}  // namespace core
