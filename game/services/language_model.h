// The languages by their own names. It doesn't keep the player's choice yet.
#pragma once

#include "engine/base/map.h"
#include "game/core/singletons.h"

namespace services {

struct Language {
    Text LKey;
    Text DisStr;
    bool IsEnabled = false;  // the game speaks it
};

class LanguageModel : public Singleton<LanguageModel> {
public:
    // By code, in the order in which they are offered.
    Map<Text, Language> GetCfg() const;
};

}  // namespace services
