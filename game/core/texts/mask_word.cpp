#include "game/core/texts/mask_word.h"

#include "engine/base/strings.h"
#include "game/core/singletons.h"

namespace core::MaskWord {

namespace {

// In lower case: every word, with true, and every beginning of one.
struct Dictionary : Singleton<Dictionary> {
    std::unordered_map<std::u16string, bool> isWord;
};

// The length of the longest word that the text begins with, or 0.
size_t WordAtStart(std::u16string_view lower) {
    const auto& isWord = Dictionary::Instance().isWord;
    size_t longest = 0;
    for (size_t length = 1; length <= lower.size(); ++length) {
        auto known = isWord.find(std::u16string(lower.substr(0, length)));
        if (known == isWord.end()) break;
        if (known->second) longest = length;
    }
    return longest;
}

}  // namespace

void SetWord(TextView word) {
    auto& isWord = Dictionary::Instance().isWord;
    std::u16string lower = ToUtf16(ToLower(word));
    for (size_t length = 1; length < lower.size(); ++length) isWord.try_emplace(lower.substr(0, length), false);
    isWord[lower] = true;
}

void SetWords(const List<Text>& words) {
    for (const Text& word : words) SetWord(word);
}

bool Check(TextView text) {
    std::u16string lower = ToUtf16(ToLower(text));
    for (size_t start = 0; start < lower.size(); ++start)
        if (WordAtStart(std::u16string_view(lower).substr(start)) > 0) return false;
    return true;
}

Text Format(TextView text, char mask) {
    std::u16string units = ToUtf16(text), lower = ToUtf16(ToLower(text));  // letter for letter, so places stay the same
    for (size_t start = 0; start < lower.size();) {
        size_t length = WordAtStart(std::u16string_view(lower).substr(start));
        units.replace(start, length, length, mask);
        start += std::max<size_t>(length, 1);
    }
    return FromUtf16(units);
}

}  // namespace core::MaskWord
