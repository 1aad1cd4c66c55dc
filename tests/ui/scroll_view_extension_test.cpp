/*
 * Runs a list whose scroll position snaps to its cells, in both directions, and reads the result
 * as a short text made of the scrolled distance and the visible page buttons. The helper game
 * builds the list from a template and fills it with cells; the tests then tap the buttons or drag
 * with a finger and let time pass until the list rests.
 */
#include "game/ui/lists/scroll_view_extension.h"

#include <gtest/gtest.h>

#include "engine/assets/template.h"
#include "engine/ui/label.h"
#include "tests/support/test_game.h"

namespace ui {
namespace {

// Cells of 100 in a view of 300.
struct SnappingList : TestGame {
    Ref<ScrollViewExtension> list;
    bool isHorizontal;

    SnappingList(bool horizontal, int cells) : isHorizontal(horizontal) {
        assets.Put("snapping.xml", Format(R"(<template><node name="List" size="300">
              <ScrollView viewport="Viewport" content="Viewport/Content" horizontal="{0}" vertical="{1}"/>
              <node name="Viewport" fill="0"><Image/>
                <node name="Content" anchor="top left" size="300"><{2}Layout/><ContentFit/></node>
              </node>
              <button name="Previous" at="-400 0"/><button name="Next" at="400 0"/></node></template>)",
                                          horizontal ? "true" : "false", horizontal ? "false" : "true",
                                          horizontal ? "Horizontal" : "Vertical"));
        assets.Put("cell.xml", R"(<template><label size="100"/></template>)");
        Ref<Node> root = CreateFromTemplate("snapping", AddCanvas());
        // The taps address the list by the path Canvas/List, so the root needs this name.
        root->SetName("List");
        list = root->Add<ScrollViewExtension>();
        list->SetPreviousButton(root->Find("Previous")->Get<Button>());
        list->SetNextButton(root->Find("Next")->Get<Button>());
        for (int i = 0; i < cells; ++i) CreateFromTemplate("cell", list->Content());
        // Lets the layout place the cells before a test reads the state.
        Run(0.1f);
    }

    // How far it is scrolled, and its buttons: "<200>".
    Text State() {
        Vec2 at = list->Content()->AnchoredPosition();
        auto sign = [&](TextView name, TextView shown) { return list->node->Find(name)->IsActive() ? shown : ""; };
        // Scrolling on moves the content to negative x but to positive y; the sign is turned so
        // that both directions read alike.
        return Format("{0}{1}{2}", sign("Previous", "<"), int(isHorizontal ? -at.x : at.y), sign("Next", ">"));
    }
};

TEST(SnappingList, ItsButtonsTurnPagesAndShowWhileThereIsMore) {
    for (bool horizontal : {false, true}) {
        // Eight cells are 800 long in a view of 300, so the list ends at 500, where the next
        // button disappears.
        SnappingList game(horizontal, 8);
        EXPECT_EQ(game.State(), "0>");
        for (auto [button, state] :
             {std::pair{"Next", "<200>"}, {"Next", "<500"}, {"Previous", "<200>"}, {"Previous", "0>"}}) {
            game.Tap(Text("Canvas/List/") + button);
            game.Run(0.3f);
            EXPECT_EQ(game.State(), state) << horizontal;
        }
    }
}

TEST(SnappingList, FadesACutTextAndComesToRestOnTheNearestCell) {
    for (bool horizontal : {false, true}) {
        SnappingList game(horizontal, 8);
        Vec2 finger = game.PixelOf("Canvas/List"), way = horizontal ? Vec2{-1, 0} : Vec2{0, 1};
        game.Press(finger);
        // Moves in small steps until 75 of the first cell are hidden; the 25 still seen match the
        // alpha of 0.25 checked below.
        while (std::abs(Along(game.list->Content()->AnchoredPosition(),
                              horizontal ? Axis::Horizontal : Axis::Vertical)) < 75)
            game.Move(finger += way * 5);
        // Holding the finger still lets the movement die down, so the list settles by its
        // position: 75 is nearer to 100 than to 0.
        game.Run(1);
        EXPECT_NEAR(game.list->Content()->Child(0)->Get<Label>()->colour->a, 0.25f, 0.06f);
        game.Release(finger);
        game.Run(1);
        EXPECT_EQ(game.State(), "<100>") << horizontal;
    }
}

TEST(SnappingList, OneThatFitsHasNoButtonsAndLetsTouchesThrough) {
    // Two cells take 200 of the 300, and an empty list must behave the same.
    for (int cells : {0, 2}) {
        SnappingList game(false, cells);
        EXPECT_EQ(game.State(), "0");
        // The point lies right of the cells but on the viewport, whose image must not catch
        // touches when there is nothing to scroll.
        EXPECT_TRUE(HitsAt(game.PixelOf("Canvas/List") + Vec2{100, 0}).empty());
    }
}

}  // namespace
}  // namespace ui
