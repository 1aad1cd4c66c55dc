/*
 * Loads the censored words once, at construction, and searches texts for them. If the list can't
 * be loaded it stays empty, and CensorText answers false.
 */
#include "game/framework/bad_word_filter_manager.h"

#include "engine/base/strings.h"
#include "game/assets/resources_manager.h"

namespace framework {

constexpr const char* CensorConfigPath = "Configs/CensorConfig/censor_global";

BadWordFilterManager::BadWordFilterManager() {
    Ref<TextAsset> file = ResourcesManager::Instance().LoadResource<TextAsset>(CensorConfigPath);
    if (!file) return;
    Text lines = file->content;
    // Every text contains the empty word, so empty lines must go.
    CensoredWords = Split(Replace(ToLower(lines), "\r", "\n"), "\n", EmptyPieces::Drop);
}

bool BadWordFilterManager::CensorText(TextView text) const {
    Text lowered = ToLower(text);
    // Matches inside longer words too: an entry "bad" is found in "Badger", since both sides are
    // in lower case.
    return std::ranges::any_of(CensoredWords, [&](const Text& word) { return Contains(lowered, word); });
}

}  // namespace framework
