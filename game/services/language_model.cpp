/*
 * Lists the languages and keeps the player's choice in StorageCommon. The names come from a fixed
 * table, and SupportedLocales decides which of them are enabled. Reading can also write: a getter
 * that finds its entry empty saves English there.
 */
#include "game/services/language_model.h"

#include "game/config/supported_locales.h"
#include "game/save/storage_common.h"
#include "game/save/storage_manager.h"

namespace services {

constexpr std::pair<const char*, const char*> OwnNamesOfLanguages[] = {
    {"en", "English"},    {"fr", "Français"}, {"de", "Deutsch"},          {"pt", "Português"},
    {"es", "Español"},    {"it", "Italiano"}, {"id", "Bahasa Indonesia"}, {"ru", "Русский"},
    {"vi", "Tiếng Việt"}, {"tr", "Türkçe"},   {"th", "ภาษาไทย"},          {"jp", "日本語"},
    {"kr", "한국어"},     {"zh", "简体中文"}, {"zht", "繁體中文"},        {"hi", "हिन्दी"},
};

Map<Text, Language> LanguageModel::GetCfg() const {
    Map<Text, Language> languages;
    for (auto [code, name] : OwnNamesOfLanguages) languages[code] = {code, name};
    // Each supported code needs a row in the table above, spelled the same, such as "jp" or "kr":
    // at looks up an entry and adds none.
    for (const char* code : SupportedLocales) languages.at(code).IsEnabled = true;
    return languages;
}

void LanguageModel::SetLocale(const Text& code) { GetStorage<StorageCommon>().Locale = code; }

Text LanguageModel::GetLocale() {
    // Before Init the save is neither read nor filled with the default.
    if (!hasSave) return "en";
    StorageCommon& saved = GetStorage<StorageCommon>();
    if (Text(saved.Locale).IsEmpty()) saved.Locale = "en", saved.OrigLocale = "en";
    return saved.Locale;
}

Text LanguageModel::GetOrigLLocale() {
    StorageCommon& saved = GetStorage<StorageCommon>();
    if (Text(saved.OrigLocale).IsEmpty()) saved.OrigLocale = "en";
    return saved.OrigLocale;
}

}  // namespace services
