/*
 * Turns an event's config text into a document for its holder to read, passes its texts on, and
 * splits number columns.
 */
#include "game/config/events/event_config.h"

#include "engine/base/numbers.h"
#include "engine/base/strings.h"
#include "game/config/replace_local_config_manager.h"
#include "game/core/debug_util.h"

namespace config {

bool ReadEventConfig(TextView configJson, TextView errorIfEmpty, const Function<void(const ConfigDocument&)>& read) {
    if (configJson.empty()) {
        DebugUtil::LogError(errorIfEmpty);
        return false;
    }
    // The document is built inside the guard, so malformed text is caught just like an error from
    // read.
    return Guarded("reading an event's config", [&] { read(ConfigDocument(configJson)); });
}

void AddEventTexts(const ConfigDocument& document) {
    ReplaceLocalConfigManager::Instance().AddedI18nConfigs(
        document.Rows<AddedI18nConfig>(ConfigConst::C_I18nTableName));
}

List<int> ParseStrictInts(TextView column) {
    List<int> numbers;
    for (const Text& piece : Split(column, ",")) {
        std::optional<int> number = ParseInt(piece);
        // One bad piece rejects the whole column: "1,x,3" gives an error, not 1 and 3.
        if (!number) throw Error(Format("\"{0}\" is no list of whole numbers", column));
        numbers.push_back(*number);
    }
    return numbers;
}

}  // namespace config
