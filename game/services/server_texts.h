// Texts that the server has written.
#pragma once

#include "engine/base/map.h"
#include "engine/ui/rich_label.h"
#include "game/config/texts/localization_manager.h"

namespace services {

// The version in the player's language, else the English one; null if there is neither.
template <class Version>
const Version* InPlayersLanguage(const Map<Text, Version>& versions) {
    const Version* own = versions.Find(LocalizationManager::Instance().GetCurrentLocale());
    return own ? own : versions.Find("en");
}

// Tags in it stay text. Each web address becomes a link, which leads to just what it says.
void ShowWithLinks(Ref<RichLabel> label, TextView text);

}  // namespace services
