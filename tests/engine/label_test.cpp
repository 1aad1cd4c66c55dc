/*
 * Checks how labels measure, wrap, shrink and colour their text, and how rich text is split into
 * runs. Labels come either from Add, with a size of 40 and a given room, or from FromTemplate,
 * which puts attributes into a small template so that fonts and materials are looked up by name.
 */
#include <gtest/gtest.h>

#include "engine/assets/template.h"
#include "engine/base/colour.h"
#include "engine/base/format.h"
#include "engine/ui/rich_label.h"
#include "tests/support/test_game.h"

using namespace engine;

namespace {

class LabelTest : public testing::Test {
protected:
    template <class Kind = Label>
    Ref<Kind> Add(TextView text, Vec2 room = {}) {
        Ref<Kind> label = Node::Create("Text", canvas)->Add<Kind>();
        label->text = text;
        label->size = 40;
        label->node->SetSize(room);
        return label;
    }
    Ref<Label> FromTemplate(TextView attributes) {
        Text xml = Format("<template><node><Label text='Play' {0}/></node></template>", attributes);
        return ReadTemplate(Assets::Current(), xml, "label")->CopyInto(canvas)->Get<Label>();
    }
    TestGame game;
    Ref<Node> canvas = game.AddCanvas();
};

// Each run as "[text what is special about it]".
Text Spelled(const std::vector<TextRun>& runs) {
    Text all;
    for (const TextRun& run : runs) {
        all = all + "[" + run.text + run.sprite;
        if (run.colour) all = all + " " + ColourText(*run.colour);
        if (run.bold) all = all + " bold";
        // 20 is the base size that the test passes to ReadRichText, so only a size that a tag has
        // changed is spelled out; the two numbers must stay equal.
        if (run.size != 20) all = all + Format(" size {0}", run.size);
        if (run.step > 0) all = all + Format(" step {0}", run.step);
        if (!run.link.IsEmpty()) all = all + " to " + run.link;
        all = all + "]";
    }
    return all;
}

}  // namespace

TEST_F(LabelTest, LongTextWrapsFirstAndShrinksOnlyWhenItsLinesAreTooHigh) {
    constexpr TextView text = "one two three four five six";
    float whole = Add(text)->PreferredWidth();
    // A line is 1.28 times the size high. In 0.9 of the width two lines at 40 need 102.4, which
    // fits 200 but not 60, so there the text shrinks to 36 and one line. 0.6 by 90 takes two lines
    // at 33.6, 86 high. Shrinking stops at 18, even where 0.1 of the width would ask for 4 or two
    // lines are still too high for 30.
    struct {
        float widthShare, height;
        bool wraps, shrinks;
        float size;
        int lines;
    } cases[] = {
        {1, 10, true, true, 40, 1},       {0.9f, 200, true, true, 40, 2},  {0.9f, 60, true, true, 36, 1},
        {0.6f, 90, true, true, 33.6f, 2}, {0.6f, 200, false, true, 24, 1}, {0.1f, 200, false, true, 18, 1},
        {0.9f, 200, true, false, 40, 2},  {0.3f, 30, true, true, 18, 2},
    };
    // c must be a reference, as its address gives the index of a failing case.
    for (const auto& c : cases) {
        Ref<Label> label = Add(text, {whole * c.widthShare, c.height});
        label->wraps = c.wraps;
        label->shrinks = c.shrinks;
        EXPECT_NEAR(label->ShownSize(), c.size, 0.01f) << "case " << &c - cases;
        EXPECT_EQ(label->LineCount(), c.lines) << "case " << &c - cases;
    }
}

TEST_F(LabelTest, AWordThatIsLongerThanItsNodeShrinksInPlaceOfBeingCut) {
    // The longer word decides: in 0.8 of its width it needs a size of about 32, which the bounds
    // of 28 and 32.4 enclose.
    float word = Add("Restaurant")->PreferredWidth();
    Ref<Label> label = Add("My Restaurant", {word * 0.8f, 200});
    EXPECT_EQ(label->LineCount(), 2);
    EXPECT_LE(label->TextRect().width, word * 0.8f + 0.1f);
    EXPECT_GT(label->ShownSize(), 40 * 0.7f);
    EXPECT_LT(label->ShownSize(), 40 * 0.81f);
}

TEST_F(LabelTest, JapaneseWordsStayWholeWhereThereIsRoomForALineMoreOrALittleShrinking) {
    // At 40 a line of 264 holds about six signs, so two lines would do if プリン could be cut. Kept
    // whole, the words take three lines, 153.6 high; 110 has room for two only, the longer with
    // seven signs, so the size drops to about 37.
    struct {
        float height;
        int lines;
        float least, most;  // size
    } cases[] = {{200, 3, 40, 40}, {110, 2, 32, 39}};
    Assets::Current().AddSource(MemorySource({{"fonts/ja.font", "<font fallback='japanese'/>"}}));
    for (const auto& c : cases) {
        Ref<Label> label = FromTemplate("font='Fonts/Ja' size='40'");
        label->text = "お客さんのプリンとサラダ";
        label->node->SetSize({264, c.height});
        EXPECT_EQ(label->LineCount(), c.lines);
        EXPECT_GE(label->ShownSize(), c.least);
        EXPECT_LE(label->ShownSize(), c.most);
    }
}

TEST_F(LabelTest, ANodeThatFitsItsTextFollowsIt) {
    Ref<Label> label = Add("Hi");
    label->margins = Border{10, 5, 10, 5};
    label->node->Add<ContentFit>();
    game.Tick();
    label->text = "A much longer greeting";
    game.Tick();
    EXPECT_NEAR(label->node->Width(), KitFont().Width(*label->text, 40) + 20, 0.01f);
    EXPECT_NEAR(label->node->Height(), 40 * 1.28f + 10, 0.01f);
    EXPECT_EQ(label->LineCount(), 1);

    // Margins take 20 of the fixed 300, so the text wraps in 280 and the height follows its three
    // lines: 153.6 + 10.
    label->node->Get<ContentFit>()->width = false;
    label->node->SetWidth(300);
    game.Tick();
    EXPECT_EQ(label->LineCount(), 3);
    EXPECT_NEAR(label->node->Height(), 3 * 40 * 1.28f + 10, 0.01f);
}

TEST_F(LabelTest, ColourAndOutlineFollowWhatItStandsOn) {
    Assets::Current().AddSource(MemorySource({{"fonts/New Btn Blue.fontmaterial", "<material on='sky' shadow='1'/>"}}));
    // Expected is the text colour, then the outline's width and colour and the drop. Attributes on
    // the label win over its material, a missing material or font falls back to the plain look,
    // and the 20% opacity (33 in hex) reaches the outline too.
    const std::pair<TextView, TextView> cases[] = {
        {"", "#5A2D1B"},
        {"on='milk'", "#5A2D1B"},
        {"on=''", "#5A2D1B"},
        {"on='leaf' size='100'", "#FFFFFF 8.5 #27791F 6"},
        {"on='stone' style='small'", "#FFFFFF 2 #6F6354 2"},
        {"on='sun' size='20' colour='yellow 20%'", "#FFFF0033 2 #C4620A33 2"},
        {"colour='white' outline='3 cocoa'", "#FFFFFF 3 #5A2D1B 0"},
        {"fontMaterial='fonts/New Btn Blue' size='20'", "#FFFFFF 2 #155FA8 1"},
        {"fontMaterial='fonts/New Btn Blue' size='20' on='grape' shadow='4'", "#FFFFFF 2 #55249F 4"},
        {"fontMaterial='fonts/missing' font='fonts/missing'", "#5A2D1B"},
    };
    for (const auto& [attributes, expected] : cases) {
        TextLook look = FromTemplate(attributes)->ShownLook();
        Text outline = Format(" {0:#0.#} {1} {2:#0.#}", look.outline.width, ColourText(look.outline.colour), look.drop);
        EXPECT_EQ((ColourText(look.colour) + (look.outline.width > 0 ? outline : "")).View(), expected) << attributes;
    }
}

TEST_F(LabelTest, AFontIsLoadedByNameAndKnowsChineseSigns) {
    Assets::Current().AddSource(MemorySource({{"fonts/ja.font", "<font fallback='japanese'/>"}}));
    Ref<Label> label = FromTemplate("font='Fonts/Ja' size='100'");
    ASSERT_TRUE(*label->font);
    label->text = "料理";
    EXPECT_NEAR(label->PreferredWidth(), 203, 0.1f);
}

TEST(RichText, ReadsTagsLeniently) {
    // Closing a tag brings back what held before it, and tags may overlap. Sizes count from 20: +4
    // gives 24, 50% gives 10, and an unreadable one changes nothing. Unknown tags and lone
    // brackets stay in the text, while closing tags with nothing open vanish.
    const std::pair<TextView, TextView> cases[] = {
        {"", "[]"},
        {"a<color=green>b<color=#880000FF>c</color>d</color>e", "[a][b #008000][c #880000][d #008000][e]"},
        {"<b>a<COLOR=\"red\">b</b>c", "[a bold][b #FF0000 bold][c #FF0000]"},
        {"<size=30>a</size><size=+4>b</size><size=50%>c</size><size=big>d", "[a size 30][b size 24][c size 10][d]"},
        {"<mspace=mspace=32>7%</mspace>!", "[7% step 32][!]"},
        {"<a href=https://a.test/b?c=d>here</a>.", "[here to https://a.test/b?c=d][.]"},
        {"5<sprite=icons/coin><br>x", "[5][icons/coin][\nx]"},
        {"1 < 2 <b>3 > 2</b> <what> <> <", "[1 < 2 ][3 > 2 bold][ <what> <> <]"},
        {"</b></color>a", "[a]"},
    };
    for (const auto& [text, runs] : cases) EXPECT_EQ(Spelled(ReadRichText(text, 20)).View(), runs);
}

TEST_F(LabelTest, OnlyARichLabelTakesTagsOutOfItsText) {
    EXPECT_FLOAT_EQ(Add<RichLabel>("<mspace=32>100%</mspace>")->PreferredWidth(), 128);
    EXPECT_GT(Add("<b>a</b>")->PreferredWidth(), 3 * Add<RichLabel>("<b>a</b>")->PreferredWidth());
}

TEST_F(LabelTest, ATapOnALinkTellsItsAddress) {
    Ref<RichLabel> label = Add<RichLabel>("<mspace=40><a href=first>ab</a> or <link=second>cd</link>", {600, 200});
    std::vector<Text> opened;
    label->node->Add<Links>()->clicked.Add(label.Get(), [&](Text address) { opened.push_back(address); });
    game.Tick();
    for (Vec2 offset : {Vec2{100, 0}, {0, 0}, {-100, 70}, {-100, 0}}) game.Tap(game.PixelOf("Canvas/Text") + offset);
    EXPECT_EQ(opened, (std::vector<Text>{"second", "first"}));
}
