// The game's tables of texts, as the merge game's tools ask them.
#pragma once

#include "engine/base/text.h"
#include "game/rooms.h"

namespace merge::KD4 {

class LocaleConfigManager {
public:
    // With its references filled in. False, and the key itself, where that language has no such text.
    static bool TryGetLocalString(TextView key, TextView locale, Text& text);
    // One of so many slices of the current language's table, counted from 1; neighbours share a line.
    static Text AllConfigs(int index, int total);
    // Marks Chinese in green.
    static Text match(TextView text);
};

}  // namespace merge::KD4
