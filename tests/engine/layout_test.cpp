/*
 * Lays out small trees of nodes and compares where the children end up. Places writes each child's
 * inset and extent along one axis as text, rounded to whole numbers, so a whole row is checked
 * with one string. Words is content whose height depends on its width, so its width has to be
 * settled first.
 */
#include "engine/ui/layout.h"

#include <gtest/gtest.h>

#include "engine/base/format.h"
#include "engine/ui/drawing.h"
#include "tests/support/test_game.h"

using namespace engine;

namespace {

// A text as far as layouts are concerned: as wide as its letters, and higher when it doesn't fit.
class Words : public Component, public LayoutSource {
    COMPONENT(Words)
public:
    Shown<float> length{0};
    // Across, 20 is the least and length the preferred size. Down, each started line is 10 high:
    // 500 in a width of 300 gives two lines, 20. The lower bound of 1 avoids a division by zero
    // while the node has no width.
    LayoutSize SizeAlong(Axis axis) const override {
        if (axis == Axis::Horizontal) return {20, length};
        return {0, std::ceil(length / std::max(node->Width(), 1.0f)) * 10};
    }
    float FilledWidth(float given) const override { return std::floor(given / 25) * 25; }
};

class LayoutTest : public testing::Test {
protected:
    TestGame game;
    Ref<Node> box = Node::Create("box", game.AddCanvas());

    Ref<Node> AddChild(Vec2 size = {}, Ref<Node> parent = nullptr) {
        Ref<Node> child = Node::Create("child", parent ? parent : box);
        child->SetSize(size);
        return child;
    }
    // "left+width" or "top+height" of each child, from the box's upper left corner.
    std::string Places(Axis axis, Ref<Node> parent = nullptr) {
        std::string text;
        if (!parent) parent = box;
        for (const Ref<Node>& child : parent->Children()) {
            Vec3 corners[4], outer[4];
            child->WorldCorners(corners);
            parent->WorldCorners(outer);
            // Corner 1 is the upper left; y grows upwards, so the inset from the top is negative
            // until its sign is turned.
            Vec3 inset = corners[1] - outer[1];
            bool horizontal = axis == Axis::Horizontal;
            text.append(
                Format("{0:0}+{1:0} ", horizontal ? inset.x : -inset.y, horizontal ? child->Width() : child->Height()));
        }
        return text;
    }
};

}  // namespace

TEST_F(LayoutTest, RowsGiveRoomAsTheyAreTold) {
    box->SetSize({400, 100});
    Ref<HorizontalLayout> row = box->Add<HorizontalLayout>();
    row->paddingLeft = 10;
    row->paddingRight = 30;
    row->spacing = 5;
    AddChild({50, 20});
    AddChild({10, 10})->Add<Words>()->length = 100;
    Ref<LayoutElement> element = AddChild({30, 30})->Add<LayoutElement>();
    element->preferredWidth = 60;
    element->minimumWidth = 40;

    // Padding and spacing leave 350 of 400. In 210 they leave 160, halfway between the least
    // 50+20+40 and the preferred 50+100+60, so the widths are 50, 60 and 50. Centred, the words
    // count as the 50 they fill, and half of the 10 saved moves the start to 15. Fill counts the
    // bare child as 0 and shares the remaining 190 equally, 63.3 each.
    struct Case {
        const char* what;
        ChildSize widths;
        Vec2 align;
        float width, flexible;
        const char *across, *down;
    } cases[] = {
        {"own sizes", ChildSize::Own, {0, 1}, 400, 0, "10+50 65+10 80+30 ", "0+20 0+10 0+30 "},
        {"to the lower right", ChildSize::Own, {1, 0}, 400, 0, "270+50 325+10 340+30 ", "80+20 90+10 70+30 "},
        {"as preferred", ChildSize::Preferred, {0, 1}, 400, 0, "10+50 65+100 170+60 ", "0+20 0+10 0+30 "},
        {"one takes the rest", ChildSize::Preferred, {0, 1}, 400, 1, "10+50 65+100 170+200 ", "0+20 0+10 0+30 "},
        {"too narrow", ChildSize::Preferred, {0, 1}, 210, 0, "10+50 65+60 130+50 ", "0+20 0+10 0+30 "},
        {"too narrow, in the middle",
         ChildSize::Preferred,
         {0.5f, 1},
         210,
         0,
         "15+50 70+50 125+50 ",
         "0+20 0+10 0+30 "},
        {"all share the rest", ChildSize::Fill, {0, 1}, 400, 0, "10+63 78+163 247+123 ", "0+20 0+10 0+30 "},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.what);
        row->widths = c.widths;
        row->align = c.align;
        box->SetWidth(c.width);
        element->flexibleWidth = c.flexible;
        game.Tick();
        EXPECT_EQ(Places(Axis::Horizontal), c.across);
        EXPECT_EQ(Places(Axis::Vertical), c.down);
    }
}

TEST_F(LayoutTest, GridsFillRowAfterRow) {
    box->SetSize({350, 500});
    Ref<GridLayout> grid = box->Add<GridLayout>();
    grid->spacing = Vec2{10, 20};
    // Cells are 100 by 100 here: three with their gaps need 320 of 350, a fourth would need 430.
    for (int i = 0; i < 5; ++i) AddChild();
    game.Tick();
    EXPECT_EQ(Places(Axis::Horizontal), "0+100 110+100 220+100 0+100 110+100 ");
    EXPECT_EQ(Places(Axis::Vertical), "0+100 0+100 0+100 120+100 120+100 ");
    grid->columns = 2;
    grid->align = Vec2{0.5f, 1};
    game.Tick();
    EXPECT_EQ(Places(Axis::Horizontal), "70+100 180+100 70+100 180+100 70+100 ");
    // With columns at 0 the rows decide: five cells in one row need 500 + 40.
    grid->columns = 0;
    grid->rows = 1;
    EXPECT_EQ(grid->SizeAlong(Axis::Horizontal).preferred, 540);
}

TEST_F(LayoutTest, ContentDecidesTheSizeOfWhatFitsIt) {
    // The width stays 300 and only the height is fitted: two lines, the gap and the inner row's 70
    // make 95. At a width of 100 the words take five lines, so it becomes 125.
    box->SetSize({300, 10});
    box->Add<ContentFit>()->width = false;
    Ref<VerticalLayout> column = box->Add<VerticalLayout>();
    column->widths = ChildSize::Fill;
    column->heights = ChildSize::Preferred;
    column->spacing = 5;
    AddChild()->Add<Words>()->length = 500;  // two lines
    Ref<Node> row = AddChild();
    row->Add<HorizontalLayout>();
    AddChild({40, 70}, row);
    game.Tick();
    EXPECT_EQ(Places(Axis::Vertical), "0+20 25+70 ");
    EXPECT_EQ(box->Size(), (Vec2{300, 95}));
    box->SetWidth(100);
    game.Tick();
    EXPECT_EQ(box->Size(), (Vec2{100, 125})) << "five lines now";
}

TEST_F(LayoutTest, LayoutsActOnlyWhenSomethingIsNew) {
    box->SetSize({300, 100});
    Ref<HorizontalLayout> row = box->Add<HorizontalLayout>();
    Ref<Node> first = AddChild({50, 50}), second = AddChild({50, 50});
    LayOutNow(box);
    EXPECT_EQ(Places(Axis::Horizontal), "0+50 50+50 ") << "within the call";
    game.Tick();

    uint64_t before = pictureChanges;
    game.Run(0.2f);
    EXPECT_EQ(pictureChanges, before) << "a steady frame changes nothing";

    // A move by code does not wake the layout, so second stays at 200 - 25 = 175 until a new width
    // of first makes the row place both again.
    second->SetAnchoredPosition({200, -25});
    game.Tick();
    EXPECT_EQ(Places(Axis::Horizontal), "0+50 175+50 ") << "moved by code, and left there";
    first->SetWidth(70);
    game.Tick();
    EXPECT_EQ(Places(Axis::Horizontal), "0+70 70+50 ");
    first->SetActive(false);
    game.Tick();
    EXPECT_EQ(second->Position(), box->Position() + Vec3(-125, 25));

    // While switched off the row ignores even a child that returns; switching it on counts as news
    // and puts second back at 70.
    row->SetEnabled(false);
    second->SetAnchoredPosition({200, -25});
    first->SetActive(true);
    game.Tick();
    EXPECT_EQ(Places(Axis::Horizontal), "0+70 175+50 ") << "switched off";
    row->SetEnabled(true);
    game.Tick();
    EXPECT_EQ(Places(Axis::Horizontal), "0+70 70+50 ");
}
