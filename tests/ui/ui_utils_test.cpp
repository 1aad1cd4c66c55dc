/*
 * Drives the UI helpers against real nodes in a test game and checks the positions, scales, texts
 * and states that come of it. Every test starts with a canvas of its own, and some build nodes
 * from a scrap of XML. Where a helper takes time, the test moves the game on and looks again.
 */
#include <gmock/gmock.h>

#include "engine/assets/template.h"
#include "engine/motion/animator.h"
#include "engine/motion/figure.h"
#include "engine/ui/label.h"
#include "game/ui/animation_utils.h"
#include "game/ui/layout_utils.h"
#include "game/ui/picture_utils.h"
#include "game/ui/scroll_utils.h"
#include "game/ui/ui_root.h"
#include "tests/support/test_game.h"

namespace ui::ui_utils_test {

struct UiUtils : testing::Test {
    TestGame game;
    Ref<Node> canvas = game.AddCanvas();
    Ref<Label> label = Node::Create("Coins", canvas)->Add<Label>();

    Ref<Node> Make(TextView xml) {
        game.assets.Put("made.xml", Format("<template>{0}</template>", xml));
        return CreateFromTemplate("made", canvas);
    }
};

TEST_F(UiUtils, TabletsAreKnownByTheirShape) {
    // 1600 : 1000 is exactly 16 : 10 and still counts, upright too; 1920 : 1080 is about 1.78.
    for (auto [size, isTablet] : {std::pair(Vec2{1600, 1000}, true), {{1000, 1600}, true}, {{1920, 1080}, false}}) {
        Display::Current().Report(size);
        EXPECT_EQ(CommonUtils::IsLE_16_10(), isTablet);
    }
}

TEST_F(UiUtils, APointOfTheWorldIsFoundInARectangle) {
    Ref<Node> windows = UIRoot::Instance().mRoot;
    Vec2 found = CommonUtils::WorldToCanvasPos(windows, windows->ToWorld().Point({40, -30, 0}));
    EXPECT_NEAR(found.x, 40, 0.01f);
    EXPECT_NEAR(found.y, -30, 0.01f);
}

TEST_F(UiUtils, ATargetIsCentredAsFarAsTheContentReaches) {
    Ref<Node> list = Make(R"(<node name="List" size="200 100"><ScrollView content="Content"/>
        <node name="Content" anchor="left" size="1000 100"><node name="Cell" anchor="left" size="100 100"/></node>
        </node>)");
    Ref<Node> cell = list->Find("Content/Cell");
    // The content can move by 1000 - 200 = 800. Centred, a cell at 450 wants 450 - (200 - 100) / 2
    // = 400, so half; at 1, its own place is the offset. The cells at 0 and 900 would want -50 and
    // 900 and are held to the ends.
    const struct {
        float x, alignment, position;
    } cases[] = {{0, 0.5f, 0}, {450, 0.5f, 0.5f}, {400, 1, 0.5f}, {900, 1, 1}};
    for (auto [x, alignment, position] : cases) {
        cell->SetAnchoredPosition({x, 0});
        EXPECT_FLOAT_EQ(CommonUtils::CalculateHorizontalNormalizedPosition(list->Get<ScrollView>(), cell, alignment),
                        position);
    }
}

TEST_F(UiUtils, AGridScrollsToTheRowOfAVisibleCellAndNeverPastItsEnd) {
    Ref<Node> list = Make(R"(<node name="List" size="200 250"><ScrollView content="Content"/>
        <node name="Content" anchor="top" size="200 550"><GridLayout cellSize="100 100" spacing="0 10"/></node>
        </node>)");
    Ref<Node> content = list->Find("Content");
    auto scrollTo = [&](int target, int frames) {
        CommonUtils::ScrollVertically2Cell(
            List{-1, -2, 0, 1, 2, 3, 4, 5, 6, 7, 8}, target, [](int cell) { return cell >= 0; }, std::equal_to(),
            list->Get<ScrollView>(), content, 250, 2, frames);
        return content->AnchoredPosition().y;
    };
    // Hidden cells don't count: 3 is the fourth that shows, in the second row of two, 100 + 10
    // down.
    EXPECT_EQ(scrollTo(3, 0), 110);
    EXPECT_EQ(scrollTo(-2, 0), 110);
    // The row of 8 starts at 440, but 550 of content in a view of 250 moves by 300 at most.
    EXPECT_EQ(scrollTo(8, 30), 110);
    game.Run(0.55f);
    EXPECT_EQ(content->AnchoredPosition().y, 300);
}

TEST_F(UiUtils, APortraitMovesOnAndIsMadeAgainWhenItsWindowTookItAlong) {
    game.assets.Put("character/chef.xml", R"(<template><kitchen.guest name="Chef"/></template>)");
    Ref<Node> first = Node::Create("First", canvas), second = Node::Create("Second", canvas);
    Ref<Figure> chef = CommonUtils::GetNpcSkeletonGraphic("chef", first, {1, 1, 1});
    EXPECT_EQ(CommonUtils::GetNpcSkeletonGraphic("chef", second, {2, 2, 2}), chef);
    EXPECT_EQ(first->ChildCount(), 0);
    EXPECT_EQ(second->LocalScale().x, 2);

    // The portrait dies with its parent, so the next call must not hand out the old one.
    second->Destroy();
    EXPECT_TRUE(CommonUtils::GetNpcSkeletonGraphic("chef", first, {1, 1, 1}));
    EXPECT_FALSE(CommonUtils::GetNpcSkeletonGraphic("nobody", first, {1, 1, 1}));
}

TEST_F(UiUtils, QuickPressesNeverGrowANodeAndLaterOnesKeepItsNewScale) {
    label->node->SetTag("DoScale");
    for (float resting : {2.0f, 0.5f}) {
        label->node->SetLocalScale(resting);
        // If a press took the swollen scale for the resting one, three in a row would end above
        // 1.1 times it.
        for (float pause : {0.05f, 0.12f, 0.08f}) {
            CommonUtils::DoScale(canvas, true);
            game.Run(pause);
        }
        EXPECT_NEAR(label->node->LocalScale().x, resting * 1.1f, 0.03f);
        game.Run(0.2f);
        EXPECT_EQ(label->node->LocalScale().x, resting);
    }
}

TEST_F(UiUtils, ANumberCountsUpAndEndsExactlyOnItsGoal) {
    bool done = false;
    label->Start(CommonUtils::DoNumberJump(label, 0, 10, 1, "%", [&] { done = true; }));
    List<Text> shown;
    // Each text is taken before a tick, so the goal must already stand there when the callback
    // comes. The limit ends the loop if it never does.
    for (; !done && shown.size() < 100; game.Tick(0.04f)) shown.push_back(label->text);
    ASSERT_EQ(shown.size(), 31);
    EXPECT_EQ(shown[2], "0%");
    EXPECT_EQ(shown[3], "1%");
    EXPECT_EQ(shown.back(), "10%");

    // A float can't hold 123456789 exactly, so the goal itself must be written, and at once, as no
    // tick follows.
    label->Start(CommonUtils::DoNumberJump(label, 0, 123456789, 0.01f, {}, {}, "+"));
    EXPECT_EQ(*label->text, "+123456789");
}

TEST_F(UiUtils, AnAnimationGoesOnAfterItsClipOrAfterASecondWithoutOne) {
    Ref<Animator> animator = Make(R"(<node name="Box"><Animator>
        <state name="open"><turn keys="0: 0; 0.4: 90"/></state><state name="idle"/></Animator></node>)")
                                 ->Get<Animator>();
    // No state is called opne, so the helper waits a second instead of a clip's length.
    for (auto [state, seconds] : {std::pair("open", 0.4f), {"opne", 1}}) {
        bool done = false;
        animator->Start(CommonUtils::PlayAnimation(animator, state, "idle", [&] { done = true; }));
        game.Run(seconds - 0.05f);
        EXPECT_FALSE(done);
        game.Run(0.1f);
        EXPECT_TRUE(done);
        EXPECT_EQ(animator->State(), "idle");
    }
}

TEST_F(UiUtils, ADelayedCallMayIgnoreAPauseAndKeepsItsErrorToItself) {
    game.engine->clock.timeScale = 0;
    // Time stands still, so a call that heeds it must never come.
    CommonUtils::DelayedCall(0.1f, [] { ADD_FAILURE(); }, false);
    CommonUtils::DelayedCall(0.1f, [] { throw Error("burnt"); }, true);
    game.Run(0.2f);
    ASSERT_EQ(game.log.size(), 1u);
    EXPECT_THAT(game.log[0].ToString(), testing::HasSubstr("DelayedCall Exception: burnt"));
}

}  // namespace ui::ui_utils_test
