// The languages by their own names, and the player's choice among them.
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

    // After the login. Until then the language counts as English.
    void Init() { hasSave = true; }
    // Only saves; LocalizationManager switches.
    void SetLocale(const Text& code);
    // Where nothing is saved, both save English.
    Text GetLocale();
    Text GetOrigLLocale();

private:
    bool hasSave = false;
};

}  // namespace services
