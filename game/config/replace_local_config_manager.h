// Texts that come with live events: new keys, or new words for old ones. They are looked up before the shipped texts
// and stay for the whole run.
#pragma once

#include "game/core/singletons.h"

namespace config {

// A row of an event's table "i18n".
struct AddedI18nConfig {
    Text Key;
    Text En, De, Fr, Kr, Jp, Pt, Es, It, Id, Ru, Vi, Tr, Th, Nl, Zh, Zht;

    // English for a language without a column.
    Text GetI18nString(TextView language) const;
};

class ReplaceLocalConfigManager : public Singleton<ReplaceLocalConfigManager> {
public:
    // A later text replaces an earlier one of its key and language; an empty one changes nothing.
    void AddedI18nConfigs(const List<AddedI18nConfig>& rows);
    // By language, then by key. A language that no event has spoken of is missing.
    const Map<Text, Map<Text, Text>>& GetLocaleConfigs() const { return localeConfigs; }

private:
    void Add(TextView language, const Text& key, const Text& text);
    Map<Text, Map<Text, Text>> localeConfigs;
};

}  // namespace config
