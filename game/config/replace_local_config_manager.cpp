/*
 * Spreads the rows of an event's text table over all supported languages, into one map by language
 * and key that later rows overwrite.
 */
#include "game/config/replace_local_config_manager.h"

#include "engine/base/record.h"
#include "game/config/supported_locales.h"
#include "game/core/debug_util.h"

namespace config {

RECORD(AddedI18nConfig)

Text AddedI18nConfig::GetI18nString(TextView language) const {
    const std::pair<TextView, const Text&> columns[] = {
        {"de", De}, {"fr", Fr}, {"kr", Kr}, {"jp", Jp}, {"pt", Pt}, {"es", Es}, {"it", It},   {"id", Id},
        {"ru", Ru}, {"vi", Vi}, {"tr", Tr}, {"th", Th}, {"nl", Nl}, {"zh", Zh}, {"zht", Zht},
    };
    // A matching column is returned even if it is empty, and Add then skips it. English only
    // stands in for codes without a column, "en" among them.
    for (const auto& [code, text] : columns)
        if (code == language) return text;
    return En;
}

void ReplaceLocalConfigManager::AddedI18nConfigs(const List<AddedI18nConfig>& rows) {
    for (const AddedI18nConfig& row : rows)
        for (const char* language : SupportedLocales) Add(language, row.Key, row.GetI18nString(language));
}

void ReplaceLocalConfigManager::Add(TextView language, const Text& key, const Text& text) {
    // The language gets its map before the text is checked, so it is listed even if all its texts
    // were empty.
    Map<Text, Text>& texts = localeConfigs[language];
    if (text.IsEmpty()) return DebugUtil::Log("新增多语言 错误: {0},{1}", language, key);
    DebugUtil::Log("新增多语言: {0},{1},{2}", language, key, text);
    texts[key] = text;
}

}  // namespace config
