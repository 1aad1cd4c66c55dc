// The game's texts in the player's language. It knows no language yet.
#pragma once

#include "game/core/singletons.h"

namespace core {

class LocalizationManager : public Singleton<LocalizationManager> {
public:
    // Takes the saved language if the game speaks it, else the device's.
    void MatchLanguage() {}
};

}  // namespace core
