/*
 * Copies pieces of the kit onto a test canvas and checks that they load without a log entry,
 * follow the screen's width and answer taps. Show wraps markup in a template and names the copy
 * It, which is why tapped paths start with Canvas/It.
 */
#include <gmock/gmock.h>

#include "engine/assets/template.h"
#include "engine/base/format.h"
#include "engine/ui/button.h"
#include "engine/ui/label.h"
#include "engine/ui/toggle.h"
#include "tests/support/test_game.h"

using namespace engine;

namespace {

class KitTest : public testing::Test {
protected:
    Ref<Node> Show(TextView xml) {
        Ref<Node> shown =
            ReadTemplate(Assets::Current(), Format("<template>{0}</template>", xml), "test")->CopyInto(canvas);
        shown->SetName("It");
        game.Run(0.5f);
        return shown;
    }

    TestGame game;
    Ref<Node> canvas = game.AddCanvas();
};

TEST_F(KitTest, EveryPieceStandsWithoutAComplaint) {
    int pieces = 0;
    // Only files directly in kit/ count: kit/button.xml would lose its first four characters and
    // its ending and be shown as a button element.
    for (const Text& file : Assets::Current().ListFiles("kit/")) {
        TextView name = file.View().substr(4);
        if (!name.ends_with(".xml") || name.find('/') != TextView::npos) continue;
        name.remove_suffix(4);
        Show(Format(name == "screen" ? "<screen><board/></screen>" : "<{0}/>", name))->DestroyNow();
        ++pieces;
    }
    // Without this an empty file list would pass.
    EXPECT_GT(pieces, 30);
    EXPECT_THAT(game.log, testing::IsEmpty());
}

TEST_F(KitTest, AWindowShrinksOnANarrowScreenAndStillCoversIt) {
    Ref<Node> window = Show(R"(<window paper="1190 600"/>)");
    // A paper of 1190 keeps its width at 1334, but narrower screens leave 48 over: 1000 gives 952,
    // 1100 gives 1052.
    for (auto [screenWidth, shownWidth] : {std::pair{1000.0f, 952.0f}, {1334, 1190}, {1100, 1052}}) {
        Display::Current().Report({screenWidth, 750});
        game.Run(0.1f);
        // Width is in the node's own units, so the scale is needed to compare it with the screen.
        auto pixels = [&](TextView path) { return window->Find(path)->Width() * window->Find(path)->Scale().x; };
        EXPECT_NEAR(pixels("Root"), shownWidth, 0.01f);
        EXPECT_NEAR(pixels("Cover"), screenWidth, 0.01f);
    }
}

TEST_F(KitTest, PiecesTakeThePathsThatCodeAsksFor) {
    Ref<Node> window = Show(R"(
        <dialog root="notice" ribbon="" close="close">
          <button name="Retry" label="" tone="sky">
            <node name="BtnImage" fill="0"><button_label text="Again" tone="sky"><Label size="30"/></button_label></node>
          </button>
        </dialog>)");
    EXPECT_THAT(game.log, testing::IsEmpty());
    Ref<Label> label = window->Find("notice/Retry/BtnImage/Text")->Get<Label>();
    EXPECT_EQ(*label->size, 30);

    Ref<Button> retry = window->Find("notice/Retry")->Get<Button>();
    // The tap must reach the button through its label; switching the button off then has to change
    // the label's outline.
    retry->clicked.Add(retry.Get(), [retry] { retry->interactable = false; });
    Colour outline = label->ShownLook().outline.colour;
    game.Tap("Canvas/It/notice/Retry/BtnImage/Text");
    EXPECT_NE(label->ShownLook().outline.colour, outline);
}

TEST_F(KitTest, ATappedTabTakesThePlaceOfTheChosenOne) {
    Ref<Node> panel = Show(R"(<panel><tabs><tab name="A" on="true"/><tab name="B"/></tabs></panel>)");
    game.Tap("Canvas/It/Tabs/B");
    EXPECT_TRUE(panel->Find("Tabs/A/Off")->IsActive());
    EXPECT_TRUE(panel->Find("Tabs/B/On")->IsActive());
}

}  // namespace
