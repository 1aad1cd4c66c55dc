// Where a line of text may end. Latin and Korean words are parted by blanks; Chinese and Japanese lines may end nearly
// anywhere, but read well only when no word goes on in the next one.
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <unordered_set>
#include <vector>

namespace engine {

enum class LineEnd : uint8_t { Never, WithinWord, BetweenWords };

// The words of Chinese, which sets no blanks. Parted by line feeds.
class WordList {
public:
    explicit WordList(std::u32string lines);
    WordList(const WordList&) = delete;
    // How long the longest word is that the text begins with; 0 if it is none.
    size_t LengthAt(std::u32string_view text) const;

private:
    std::u32string letters;
    std::unordered_set<std::u32string_view> words;
    size_t longest = 0;
};

// Tells for each character whether a line may end before it. Without a list the text is taken for Japanese, whose
// scripts tell the words apart.
void FindLineEnds(std::u32string_view text, const WordList* words, std::vector<LineEnd>& ends);

bool IsBlank(char32_t character);
// Of Chinese or Japanese, signs included.
bool IsFullWidth(char32_t character);
// One that Latin has as well, but narrower or lower: “ ” …
bool IsSharedSign(char32_t character);

}  // namespace engine
