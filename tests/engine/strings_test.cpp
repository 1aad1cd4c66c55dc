/*
 * Checks the text helpers with fixed inputs: searching and cutting, splitting, letter case,
 * UTF-16, patterns, escaping and colours. Positions count UTF-16 units, so several cases use
 * characters that take more than one unit or byte. Faulty input yields an empty, false or replaced
 * result, while a malformed pattern throws.
 */
#include "engine/base/strings.h"

#include <gtest/gtest.h>

#include "engine/base/colour.h"
#include "engine/base/error.h"
#include "engine/base/escape.h"
#include "engine/base/pattern.h"

using namespace engine;

TEST(Strings, PositionsCountUtf16Units) {
    TextView text = "aé🍔完b完";  // 🍔 takes two units
    EXPECT_EQ(IndexOf(text, "完"), 4);
    EXPECT_EQ(IndexOf(text, "完", 5), 6);
    EXPECT_EQ(IndexOf(text, "x"), -1);
    EXPECT_EQ(LastIndexOf(text, "完"), 6);
    // The units are a 0, é 1, the burger 2 and 3, 完 4, b 5, 完 6. A cut that takes half of the
    // burger leaves it out, so 1, 2 gives é. A start of -1 uses up one unit of the length before
    // the text begins.
    struct {
        int start, length;
        const char* cut;
    } cases[] = {{0, 2, "aé"},     {2, 2, "🍔"}, {2, 1, ""}, {1, 2, "é"},  {3, 2, "完"},
                 {4, 99, "完b完"}, {9, 1, ""},   {0, 0, ""}, {-1, 2, "a"}, {0, -1, ""}};
    for (auto& c : cases) EXPECT_EQ(Cut(text, c.start, c.length), c.cut) << c.start << ", " << c.length;
    EXPECT_EQ(Cut(text, 4), "完b完");
    EXPECT_EQ(UnitAt(text, 1), u'é');
    EXPECT_EQ(UnitAt(text, 2), 0xD83C);
    EXPECT_EQ(UnitAt(text, 3), 0xDF54);
    EXPECT_EQ(UnitAt(text, 7), 0);
}

TEST(Strings, SplitAndJoin) {
    EXPECT_EQ(Split("a,,b,", ","), (List<Text>{"a", "", "b", ""}));
    EXPECT_EQ(Split("a,,b,", ",", EmptyPieces::Drop), (List<Text>{"a", "b"}));
    EXPECT_EQ(Split("", ","), (List<Text>{""}));
    EXPECT_EQ(Split("a, b", ", "), (List<Text>{"a", "b"}));
    EXPECT_EQ(Join(List<Text>{"a", "", "b"}, "#"), "a##b");
    EXPECT_EQ(Join(List<int>{1, 2, 3}, ":"), "1:2:3");
}

TEST(Strings, TrimAndReplace) {
    // The blanks include the wide U+3000 and the unbreakable U+00A0.
    EXPECT_EQ(Trim(" \t\n a b　\u00A0"), "a b");
    EXPECT_EQ(Trim(" 完 "), "完");
    EXPECT_EQ(Trim("  "), "");
    EXPECT_EQ(TrimEnd("a/b//", "/"), "a/b");
    // The second text is a set of characters, so their order there doesn't matter.
    EXPECT_EQ(TrimStart("«»a»", "»«"), "a»");
    // Matches don't overlap: the first two letters are replaced and the third is left.
    EXPECT_EQ(Replace("aaa", "aa", "b"), "ba");
    EXPECT_EQ(Replace("abc", "", "x"), "abc");
    EXPECT_EQ(ReplaceFirst("a.b.c", ".", ""), "ab.c");
}

TEST(Strings, CasesOfAllAlphabets) {
    EXPECT_EQ(ToUpper("grill ñandú éÿ жёлтый 完"), "GRILL ÑANDÚ ÉŸ ЖЁЛТЫЙ 完");
    EXPECT_EQ(ToLower("TITLE ÄÖÜ ЖЁ"), "title äöü жё");
}

TEST(Strings, Utf16AndBack) {
    Text text = "é🍔完";
    EXPECT_EQ(ToUtf16(text), u"é🍔完");
    EXPECT_EQ(FromUtf16(ToUtf16(text)), text);
    // The cut splits the burger's pair, and the lone half becomes U+FFFD.
    EXPECT_EQ(FromUtf16(ToUtf16(text).substr(0, 2)), "é\uFFFD");
    EXPECT_EQ(ToUtf16("a\xFFz"), u"a\uFFFDz");
}

TEST(Pattern, EmailAddresses) {
    struct {
        const char* text;
        bool valid;
    } cases[] = {
        {"a@bc.de", true},
        {" cook.no-1@mail.food.com ", true},
        {"j.ürgen@mail.com", true},
        {"a@b.de", false},
        {"@bc.de", false},
        {"a.@bc.de", false},
        {"a@bc.d", false},
        {"a@bc.abcdefghij", false},
        {"a@bc", false},
        {"a b@bc.de", false},
        {"a@bc@bc.de", false},
        {"", false},
        {"a@bc.de\nx", false},
        {"a🍔a@bc.de", false},
    };
    for (auto& c : cases) EXPECT_EQ(IsEmail(c.text), c.valid) << c.text;
    EXPECT_FALSE(IsEmail(std::string(400, 'a') + "@bc.de"));
}

TEST(Pattern, WebLinksAreReplacedWhereTheyStand) {
    auto mark = [](TextView address) { return Format("<{0}>", address); };
    // The comma and the full stop after an address stay outside it, and a host without a dot is no
    // link.
    EXPECT_EQ(ReplaceWebLinks("See http://a.bc/d?e=1, https://x.y and http://nothing. Again http://a.bc", mark),
              "See <http://a.bc/d?e=1>, <https://x.y> and http://nothing. Again <http://a.bc>");
}

TEST(Pattern, References) {
    // A name takes at least one character. In %{} the closing brace therefore counts as the first
    // one, and the name runs on to the brace after b.
    EXPECT_EQ(FindReferences("Hi %{Name}, %{} %{a b}} %{open"), (List<Text>{"Name", "} %{a b"}));
    EXPECT_EQ(FindReferences("none"), List<Text>());
}

TEST(Pattern, FolderPatterns) {
    Pattern folders("cooking\\/map\\d+\\/(atlas|sound).*", LetterCase::Any);
    EXPECT_TRUE(folders.MatchesAll("Cooking/Map12/AtlasBig"));
    EXPECT_FALSE(folders.MatchesAll("Cooking/Map/AtlasBig"));
    EXPECT_TRUE(Pattern("\\bMap\\d*/Upgrade\\b").IsIn("UI/Map3/Upgrade"));
    // So long a text counts as no match, although its first letter fits.
    EXPECT_FALSE(Pattern("a").IsIn(std::string(100000, 'a')));
    EXPECT_THROW(Pattern("(a"), Error);
}

TEST(Escape, BothForms) {
    EXPECT_EQ(EscapeUrl("a b/ü~'"), "a%20b%2F%C3%BC~%27");
    EXPECT_EQ(EscapeForm("a b/ü~'(*)"), "a+b%2f%c3%bc~%27(*)");
}

TEST(Colours, FromTextAndBack) {
    EXPECT_EQ(ParseColour("#FF000080"), (Colour{1, 0, 0, 128 / 255.0f}));
    EXPECT_EQ(ParseColour("#00ff00"), (Colour{0, 1, 0, 1}));
    EXPECT_EQ(ParseColour("White"), Colour());
    // The plus sign in the last one must not pass as part of a number.
    for (const char* text : {"", "#", "#12345", "#GG0000", "12FF00", "nocolour", "#+12345"})
        EXPECT_EQ(ParseColour(text), std::nullopt) << text;
    for (const char* text : {"#7CFF4F", "#01020304"}) EXPECT_EQ(ColourText(*ParseColour(text)), text);
    // Channels are held to 0 to 1, 0.5 * 255 rounds to 128 or 80 in hex, and full alpha is left
    // out.
    EXPECT_EQ(ColourText({2, -1, 0.5f, 1}), "#FF0080");
}
