/*
 * Grades each place in a text by how well a line could end there. MayEndBetween first rules out
 * places where the signs forbid it. What remains is split into places within and between words, by
 * a word list for Chinese or by the change of scripts for Japanese.
 */
#include "engine/draw/line_ends.h"

#include <algorithm>

namespace engine {

namespace {

constexpr char32_t IdeographicSpace = 0x3000, ZeroWidthSpace = 0x200B;

// What no line begins or ends with.
constexpr std::u32string_view NeverFirst =
    U"、。，．・：；？！ー…‥—」』）】〉》〕］｝”’ぁぃぅぇぉっゃゅょァィゥェォッャュョ々%,.!?:;)]}";
constexpr std::u32string_view NeverLast = U"「『（【〈《〔［｛“‘([{$";
constexpr std::u32string_view ClosingSigns = U"、。，；！？…」』”";
constexpr std::u32string_view ChineseEndings = U"的了吗嗎呢吧啦啊们們着著过過得地";  // belong to the word before them
constexpr std::u32string_view ChineseBeginnings = U"已未不没沒更最很再就都还還每这這那大小新老";  // to the one behind
constexpr std::u32string_view JapaneseStemEndings = U"いえきけしせちてびべみめりれ";

bool Contains(std::u32string_view signs, char32_t c) { return signs.find(c) != std::u32string_view::npos; }

bool IsDigit(char32_t c) { return c >= '0' && c <= '9'; }
bool IsHiragana(char32_t c) { return c >= 0x3041 && c <= 0x309F; }
bool IsKatakana(char32_t c) { return c >= 0x30A0 && c <= 0x30FF; }
bool IsIdeograph(char32_t c) { return c >= 0x3400 && c <= 0x9FFF; }

bool MayEndBetween(char32_t before, char32_t after) {
    // The order of these checks counts: blanks stay with the line before them, so this comes ahead
    // of the rule that allows an end behind a blank.
    if (IsBlank(after)) return false;
    if (IsBlank(before) || before == '-' || before == ZeroWidthSpace) return true;
    // A number keeps what follows it, as in "3月", and what stands before it, unless that is a
    // closing sign.
    if (IsDigit(before) || (IsDigit(after) && !Contains(ClosingSigns, before))) return false;
    return (IsFullWidth(before) || IsFullWidth(after)) && !Contains(NeverFirst, after) && !Contains(NeverLast, before);
}

// Where a Japanese reader takes a breath: not within a word, nor before the endings and particles behind it. A single
// ideograph ends the Katakana before it, and a verb's stem goes on in the next verb: "マシン用", "受け取る".
bool GoesOnInJapanese(std::u32string_view text, size_t i) {
    // Places outside the text read as a blank. That covers i - 2 at i = 1 as well, which wraps
    // round to a huge number. `i` itself must be at least 1.
    auto at = [text](size_t place) { return place < text.size() ? text[place] : U' '; };
    const char32_t before = text[i - 1], after = text[i];
    if (IsHiragana(after) || Contains(U"おご", before)) return true;
    if (IsKatakana(after)) return IsKatakana(before);
    // In "受け取る" at 取, け is a stem ending and 受 before it an ideograph, so the word goes on. In
    // "マシン用" no ideograph follows 用, so it stays with ン.
    return IsIdeograph(after) && (IsIdeograph(before) || (IsKatakana(before) && !IsIdeograph(at(i + 1))) ||
                                  (Contains(JapaneseStemEndings, before) && IsIdeograph(at(i - 2))));
}

}  // namespace

// The words are views into `letters`, so they are cut from the member after the move, and the list
// can't be copied. An empty line does no harm, as LengthAt never looks for length 0.
WordList::WordList(std::u32string lines) : letters(std::move(lines)) {
    std::u32string_view rest = letters;
    while (!rest.empty()) {
        std::u32string_view word = rest.substr(0, rest.find('\n'));
        rest.remove_prefix(std::min(rest.size(), word.size() + 1));
        words.insert(word);
        longest = std::max(longest, word.size());
    }
}

size_t WordList::LengthAt(std::u32string_view text) const {
    for (size_t length = std::min(longest, text.size()); length > 0; --length)
        if (words.contains(text.substr(0, length))) return length;
    return 0;
}

void FindLineEnds(std::u32string_view text, const WordList* words, std::vector<LineEnd>& ends) {
    ends.assign(text.size(), LineEnd::Never);
    // Where the latest listed word ends. The next one is sought only from there on, so words don't
    // overlap and the earlier one wins.
    size_t wordEnd = 0;
    for (size_t i = 0; i < text.size(); ++i) {
        bool isWithinWord = i < wordEnd;
        // The letter before belongs to no listed word. Like isWithinWord, this must be read before
        // wordEnd moves on.
        bool isBehindOneLetter = i > wordEnd;
        if (words && !isWithinWord && IsIdeograph(text[i])) wordEnd = i + words->LengthAt(text.substr(i));
        // Comes after the search, so that a word is also found where no line may end.
        if (i == 0 || !MayEndBetween(text[i - 1], text[i])) continue;
        bool isEnding = i >= wordEnd && Contains(ChineseEndings, text[i]);
        bool isBegun = isBehindOneLetter && Contains(ChineseBeginnings, text[i - 1]);
        bool goesOn = words ? isWithinWord || isEnding || isBegun : GoesOnInJapanese(text, i);
        // A closing sign or a zero width space parts words whatever the rules above say.
        bool isParted = text[i - 1] == ZeroWidthSpace || Contains(ClosingSigns, text[i - 1]);
        ends[i] = goesOn && !isParted ? LineEnd::WithinWord : LineEnd::BetweenWords;
    }
}

bool IsBlank(char32_t c) { return c == ' ' || c == '\t' || c == IdeographicSpace; }

bool IsFullWidth(char32_t c) {
    // Hangul lies outside these ranges, so Korean is parted at its blanks.
    return (c >= 0x2E80 && c <= 0x30FF) || (c >= 0x3400 && c <= 0x9FFF) || (c >= 0xF900 && c <= 0xFAFF) ||
           (c >= 0xFF01 && c <= 0xFF60) || (c >= 0x20000 && c <= 0x3FFFF);
}

bool IsSharedSign(char32_t c) { return Contains(U"“”‘’…—", c); }

}  // namespace engine
