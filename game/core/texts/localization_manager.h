// Where a key becomes the text that the player reads. There are no tables of texts yet: every key stands for itself.
#pragma once

#include "game/core/singletons.h"

namespace core {

class LocalizationManager : public Singleton<LocalizationManager> {
public:
    // Takes the saved language if the game speaks it, else the device's.
    void MatchLanguage() {}

    // The key may begin with "&key."; an empty one gives none.
    Text GetLocalizedString(TextView key);
};

}  // namespace core
