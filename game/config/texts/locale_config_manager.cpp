/*
 * Reads the language files and resolves keys against them. LoadBakLocale fills the backup tables
 * at once, while InitConfigs only marks main tables as unread and MainTable reads one on first
 * use. Lookups go through FindEntry, and Resolve calls itself for references inside a text. Both
 * loading calls end by refreshing the tips, which are cached copies of these texts.
 */
#include "game/config/texts/locale_config_manager.h"

#include "engine/base/record.h"
#include "game/config/config_document.h"
#include "game/config/replace_local_config_manager.h"
#include "game/config/supported_locales.h"
#include "game/config/texts/game_text_utils.h"
#include "game/config/texts/localization_manager.h"
#include "game/core/debug_util.h"

namespace config {

RECORD(LocaleItemConfig)

static LocaleConfigManager::Table ReadLocaleFile(const Text& name, TextView remoteKey = {}) {
    LocaleConfigManager::Table table;
    // A file without rows still gives a present table, so MainTable doesn't read it again at each
    // lookup.
    table.MakePresent();
    config::ReadConfig("Configs/LocaleConfig/" + name, remoteKey, [&](const config::ConfigDocument& file) {
        // The names bind by position, so the order of the fields in LocaleItemConfig matters. Of
        // two rows with the same key the later wins.
        for (const auto& [key, value] : file.Rows<LocaleItemConfig>()) {
            if (key.IsEmpty())
                DebugUtil::LogError("key is {0}  value is {1}", key, value);
            else
                table[key] = value;
        }
    });
    return table;
}

void LocaleConfigManager::LoadBakLocale() {
    if (std::exchange(loadedFromApp, true)) return;
    for (Text locale : config::SupportedLocales)
        bakLocaleConfigs[locale] = ReadLocaleFile("locale_loading_" + locale, "locale_" + locale);
    GameTextUtils::PickupLocale();
}

void LocaleConfigManager::InitConfigs() {
    // Tables that already hold texts stay. This also makes the entries that MainTable looks for;
    // until then it returns null and the backup serves.
    for (const char* locale : config::SupportedLocales)
        if (localeConfigs[locale].empty()) localeConfigs[locale] = {};
    GameTextUtils::PickupLocale();
}

LocaleConfigManager::Table* LocaleConfigManager::MainTable(TextView locale) {
    Table* table = localeConfigs.Find(locale);
    if (table && table->IsNone()) *table = ReadLocaleFile(Text("locale_") + locale);
    return table;
}

const Text* LocaleConfigManager::FindEntry(TextView key, TextView locale) {
    // The order is the priority. An entry with an empty text counts as found and hides those
    // behind it.
    const Table* tables[] = {config::ReplaceLocalConfigManager::Instance().GetLocaleConfigs().Find(locale),
                             MainTable(locale), bakLocaleConfigs.Find(locale)};
    for (const Table* table : tables)
        if (const Text* entry = table ? table->Find(key) : nullptr) return entry;
    return nullptr;
}

Text LocaleConfigManager::GetLocalString(TextView key, TextView locale) { return Resolve({key, nullptr}, locale); }

Text LocaleConfigManager::Resolve(const Asked& asked, TextView locale) {
    // Compares only with the keys that led here, so one text may use the same reference twice. The
    // chain points into the callers' stack frames and lasts only as long as the recursion.
    for (const Asked* earlier = asked.by; earlier; earlier = earlier->by)
        if (earlier->key == asked.key) return asked.key;
    const Text* entry = FindEntry(asked.key, locale);
    if (!entry) return asked.key;
    if (entry->IsEmpty()) return "";

    TextView rest = *entry;
    std::string resolved;
    // In "Hi %{Name}!" open is 3, name 5 and close 9: "Hi " and the text of "Name" are appended,
    // and "!" remains. A reference that is never closed stays as written.
    for (size_t open; (open = rest.find("%{")) != TextView::npos;) {
        size_t name = open + 2, close = rest.find('}', name + 1);
        if (close == TextView::npos) break;
        resolved.append(rest.substr(0, open)).append(Resolve({rest.substr(name, close - name), &asked}, locale).View());
        rest.remove_prefix(close + 1);
    }
    // Each replaced reference shortens rest, so an equal size means that there was none and the
    // entry can be returned as it is.
    return rest.size() == entry->Bytes() ? *entry : Text(resolved.append(rest));
}

const LocaleConfigManager::Table& LocaleConfigManager::GetCurrenLocalFileDic() {
    const Text& locale = LocalizationManager::Instance().GetCurrentLocale();
    Table* main = MainTable(locale);
    Table& backup = bakLocaleConfigs[locale];
    if (!main) return backup;
    // The additions go into the stored table itself, so later lookups find them there too.
    for (const auto& [key, text] : backup) main->Add(key, text);
    return *main;
}

}  // namespace config
