/*
 * Checks how fonts measure text and break it into lines, with one font that has a Chinese word
 * list and one that has none. The line tests go through Broken, which lays a text out at size 20
 * and turns the glyphs back into the bytes they came from, so a result reads as the text with bars
 * at the breaks. The others compare widths and glyph positions directly.
 */
#include "engine/draw/font.h"

#include <gtest/gtest.h>

#include "engine/base/error.h"

using namespace engine;

namespace {

std::vector<FontFile> Files(int face) {
    return {{"content/fonts/SaffronRound-Bold.ttf", 0, 0.0375f},
            {"/usr/share/fonts/opentype/noto/NotoSansCJK-Bold.ttc", face}};
}

const Font& MeasuredFont() { return *AddFont("Measured", Files(0)); }
// The words at the end stand one to a line; they tell keepsWords what belongs together, since
// Chinese text has no spaces to show it.
const Font& ChineseFont() { return *AddFont("Chinese", Files(2), "小镇\n蛋糕\n关卡\n过关\n"); }

// The lines of a text, parted by "|".
std::string Broken(TextView text, float width, const Font& font = MeasuredFont(), bool keepsWords = false) {
    TextBlock block = font.LayOut(text, 20, {.width = width, .keepsWords = keepsWords});
    std::string lines;
    for (const TextLine& line : block.lines) {
        if (&line != &block.lines[0]) lines += "|";
        for (int i = line.first; i < line.first + line.count; ++i) {
            // A glyph's source is the byte where its character begins. UTF-8 continues a character
            // with bytes of the form 10xxxxxx, so "完" takes its first byte and the two after it.
            size_t from = block.glyphs[i].source, to = from + 1;
            while (to < text.size() && (text[to] & 0xC0) == 0x80) ++to;
            lines += text.substr(from, to - from);
        }
    }
    return lines;
}

}  // namespace

TEST(Font, BreaksLinesBetweenWordsAndBetweenChineseCharacters) {
    struct {
        const char* text;
        float width;
        const char* lines;
    } cases[] = {
        {"one two three", 0, "one two three"},
        {"one two three", 90, "one two |three"},
        {"one two three", 60, "one |two |three"},
        {"one\ntwo\n", 0, "one|two|"},
        {"incomprehensible", 95, "incompr|ehensibl|e"},
        {"完美料理完美料理", 90, "完美料理|完美料理"},
        {"完美料理。完美", 90, "完美料|理。完美"},
        {"맛있어요 맛있어요", 110, "맛있어요 |맛있어요"},
        {"one two three four", 150, "one two |three four"},
        {"お客さんにケーキを出そう", 230, "お客さんに|ケーキを出そう"},
        {"進行状況が保存されました。お礼をどうぞ！", 340, "進行状況が保存されました。|お礼をどうぞ！"},
        {"完美第12关料理完美", 110, "完美第12关|料理完美"},
        {"", 50, ""},
    };
    // Width 0 sets no limit. At 90 four Chinese characters fit, yet "完美料理。完美" breaks after three,
    // as "。" must not begin a line.
    for (auto& c : cases) EXPECT_EQ(Broken(c.text, c.width), c.lines);
}

TEST(Font, KeepsChineseAndJapaneseWordsInOneLineWhereThatIsWished) {
    struct {
        const Font& font;
        const char* text;
        float width;
        const char *fullest, *kept;
    } cases[] = {
        {MeasuredFont(), "お客さんのプリンとサラダ", 132, "お客さんのプ|リンとサラダ", "お客さんの|プリンと|サラダ"},
        {MeasuredFont(), "マシン用の券", 112, "マシン用の|券", "マシン用の|券"},
        {MeasuredFont(), "券を受け取る", 112, "券を|受け取る", "券を|受け取る"},
        {ChineseFont(), "小镇蛋糕关卡", 62, "小镇蛋|糕关卡", "小镇|蛋糕|关卡"},
        {ChineseFont(), "我的小镇过关了", 90, "我的小镇|过关了", "我的小镇|过关了"},
        {ChineseFont(), "蛋糕已过关", 70, "蛋糕|已过关", "蛋糕|已过关"},
    };
    for (auto& c : cases) {
        EXPECT_EQ(Broken(c.text, c.width, c.font), c.fullest);
        // At width 62 three characters fit, so "小镇蛋糕关卡" is first split within 蛋糕; with keepsWords
        // each of the three listed words gets its own line.
        EXPECT_EQ(Broken(c.text, c.width, c.font, true), c.kept);
    }
    EXPECT_GT(ChineseFont().LayOut("小镇", 20, {.width = 30, .keepsWords = true}).width, 40)
        << "Who keeps words must see that one is longer than the line";
}

TEST(Font, QuotationMarksAreAsWideAsTheSignsAroundThem) {
    const Font& font = ChineseFont();
    EXPECT_NEAR(font.Width("“好”", 100), font.Width("好好好", 100), 0.1f);
    EXPECT_LT(font.Width("“a”", 100), font.Width("aaa", 100));
}

TEST(Font, KernsAndSpacesLetters) {
    const Font& font = MeasuredFont();
    float apart = font.Width("T", 100) + font.Width("y", 100), together = font.Width("Ty", 100);
    // Kerning draws the pair together by 11 at size 100, and by half of that at 50.
    EXPECT_NEAR(together, apart - 11, 0.1f);
    EXPECT_NEAR(font.Width("Ty", 50), together / 2, 0.01f);
    EXPECT_GT(font.Width("1\u202F5", 100), font.Width("15", 100) + 5) << "a narrow space";
    EXPECT_LT(font.Width("1\u202F5", 100), font.Width("1 5", 100) - 5);
}

TEST(Font, PlacesSpansOfDifferentKindsInOneLine) {
    TextBlock block = MeasuredFont().LayOut(
        {{.text = "1:1", .size = 20, .step = 30}, {.size = 20, .gap = 25}, {.text = "x", .size = 40}},
        {.align = TextAlign::Right});
    ASSERT_EQ(block.glyphs.size(), 5u);
    // Three glyphs of step 30 take 90, so the gap sits 90 from the line's left end, and its 25 put
    // "x" at 115. Right alignment places that left end at -width.
    EXPECT_FLOAT_EQ(block.glyphs[3].at.x, -block.width + 90);
    EXPECT_FLOAT_EQ(block.glyphs[4].at.x, -block.width + 115);
    EXPECT_EQ(block.glyphs[4].span, 2);
    EXPECT_FLOAT_EQ(block.height, 40 * 1.28f);
}

TEST(Font, AMissingFontIsAnErrorOrNone) {
    EXPECT_THROW(AddFont("Broken", {{"no such file"}}), Error);
    EXPECT_EQ(FindFont("Broken"), nullptr);
}
