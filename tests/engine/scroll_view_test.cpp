/*
 * Drives a masked list with a simulated finger and checks where its content ends up, which events
 * fire and when the picture stops changing. Fill puts layout and rows under the content node, adds
 * the scroll component to the view and ticks before a test goes on. Drag and Throw share the
 * finger position, so a test can release it later where the drag stopped.
 */
#include "engine/ui/scroll_view.h"

#include <gtest/gtest.h>

#include "engine/ui/graphic.h"
#include "engine/ui/mask.h"
#include "tests/support/allocations.h"
#include "tests/support/test_game.h"

using namespace engine;

namespace {

class ListRow : public Graphic, public ClickHandler {
    COMPONENT(ListRow)
public:
    int clicks = 0;
    void Draw(Painter&) override {}
    void OnClick(const PointerEvent&) override { ++clicks; }
};

// A view of 400 by 400 in the middle of the screen.
class ScrollTest : public testing::Test {
protected:
    ScrollTest() {
        view->SetSize({400, 400});
        view->Add<Mask>();
        content->SetAnchors({0, 1}, {0, 1});
        content->SetPivot({0, 1});
        content->Add<ContentFit>();
    }
    template <class View, class Rows>
    Ref<View> Fill(int count) {
        content->Add<Rows>();
        for (int i = 0; i < count; ++i) AddRow();
        Ref<View> made = view->Add<View>();
        made->content = content;
        game.Tick();
        return made;
    }
    Ref<ScrollView> Column(int count = 10) { return Fill<ScrollView, VerticalLayout>(count); }
    void AddRow() { Node::Create("row", content)->Add<ListRow>()->node->SetSize({400, 400}); }
    // The finger stays down.
    void Drag(Vec2 step, int frames) {
        game.Press(finger = Middle);
        for (int i = 0; i < frames; ++i) game.Move(finger += step);
    }
    // Letting go right after the last move keeps the speed for a glide; tests that want none wait
    // 0.3 seconds first.
    void Throw(Vec2 step, int frames) {
        Drag(step, frames);
        game.Release(finger);
    }
    float Scrolled() { return content->AnchoredPosition().y; }
    int Clicks() {
        int clicks = 0;
        for (Ref<ListRow> row : content->AllBelow<ListRow>()) clicks += row->clicks;
        return clicks;
    }
    bool IsAtRest() {
        // Asking also moves the game on by a tenth of a second.
        uint64_t before = pictureChanges;
        game.Run(0.1f);
        return pictureChanges == before;
    }

    static constexpr Vec2 Middle{667, 375};
    TestGame game;
    // Members are built in this order: the view needs the game's canvas, and the content needs the
    // view.
    Ref<Node> view = Node::Create("view", game.AddCanvas());
    Ref<Node> content = Node::Create("content", view);
    Vec2 finger;
};

}  // namespace

TEST_F(ScrollTest, FollowsTheFingerAndStaysWhereItStopped) {
    Column();
    view->SetLocalScale(0.5f);
    Drag({5, 20}, 5);
    // Five steps of 20 make 100 on the screen, which is 200 inside a view at half scale.
    EXPECT_EQ(content->AnchoredPosition(), (Vec2{0, 200}));
    game.Run(0.3f);
    game.Release(finger);
    EXPECT_TRUE(IsAtRest());
    EXPECT_EQ(Scrolled(), 200);
    EXPECT_EQ(Clicks(), 0);
}

TEST_F(ScrollTest, AThrowCarriesAsFarAtEveryFrameRateAlsoWhileTheGameIsPaused) {
    Ref<ScrollView> list = Column();
    game.engine->clock.timeScale = 0;
    for (float frame : {1.0f / 120, 1.0f / 30, 3.0f}) {
        list->SetPosition(Axis::Vertical, 1);
        Throw({0, 20}, 5);
        game.Run(6, frame);
        // The drag covers 5 * 20 = 100. A glide that starts at 1200 a second and keeps 0.135 of
        // its speed after a second adds about 599, whatever the length of a frame.
        EXPECT_NEAR(Scrolled(), 100 + 1200 / -std::log(0.135f), 4) << frame;
        EXPECT_TRUE(IsAtRest());
    }
}

TEST_F(ScrollTest, AFingerCatchesARushingListWithoutAClick) {
    Column();
    Throw({0, 20}, 5);
    // This tap stops the glide and does no more; the next one, on a resting list, is a click.
    game.Tap(Middle);
    EXPECT_TRUE(IsAtRest());
    EXPECT_EQ(Clicks(), 0);
    game.Tap(Middle);
    EXPECT_EQ(Clicks(), 1);
}

TEST_F(ScrollTest, TheEndsHoldAsTheMovementSays) {
    Ref<ScrollView> list = Column();
    // The finger pulls 300 past the start. Free has to come last: the cases share one list, and
    // the others leave it back at 0.
    struct {
        ScrollMovement movement;
        float pulled, rests;
    } cases[] = {
        {ScrollMovement::Elastic, -116.8f, 0}, {ScrollMovement::Clamped, 0, 0}, {ScrollMovement::Free, -300, -300}};
    for (auto [movement, pulled, rests] : cases) {
        list->movement = movement;
        Drag({0, -30}, 10);
        game.Run(0.3f);
        EXPECT_NEAR(Scrolled(), pulled, 0.1f);
        game.Release(finger);
        game.Run(1);
        EXPECT_NEAR(Scrolled(), rests, 0.001f);
        EXPECT_TRUE(IsAtRest());
    }
}

TEST_F(ScrollTest, AGlideBouncesOffTheEnd) {
    // Two rows of 400 in a view of 400 put the end at 400.
    Ref<ScrollView> list = Column(2);
    list->velocity = {0, 3000};
    float farthest = 0;
    for (int i = 0; i < 90; ++i, game.Tick()) farthest = std::max(farthest, Scrolled());
    EXPECT_GT(farthest, 420);
    EXPECT_LT(farthest, 520);
    EXPECT_NEAR(Scrolled(), 400, 0.001f);
}

TEST_F(ScrollTest, WhatCodeDoesIsReportedAndPulledBack) {
    Ref<ScrollView> list = Column(1);
    std::vector<Vec2> heard;
    list->moved.Add(list.Get(), [&heard](Vec2 position) { heard.push_back(position); });
    for (int rows : {1, 3}) {
        while (content->ChildCount() < rows) AddRow();
        heard.clear();
        content->SetAnchoredPosition({0, -400});
        game.Run(1);
        EXPECT_GT(heard.size(), 10u);
        EXPECT_NEAR(Scrolled(), 0, 0.001f);
    }
    heard.clear();
    AddRow();
    list->movement = ScrollMovement::Clamped;
    list->SetPosition(Axis::Vertical, -0.5f);
    // Four rows leave 1200 to scroll. With 1 at the top and 0 at the bottom, -0.5 lies at 1.5 *
    // 1200; the new row counts without a tick.
    EXPECT_EQ(Scrolled(), 1800);
    game.Run(1);
    EXPECT_EQ(heard, std::vector<Vec2>({{0, 0}}));
}

TEST_F(ScrollTest, AListThatIsTakenAwayWhileItGlidesReportsNoMore) {
    Ref<ScrollView> list = Column();
    int heard = 0;
    list->moved.Add(list.Get(), [&heard](Vec2) { ++heard; });
    Throw({0, 20}, 5);
    EXPECT_GT(heard, 0);
    heard = 0;
    list->Destroy();
    game.Tick();
    EXPECT_EQ(heard, 0);
}

TEST_F(ScrollTest, OneFingerDragsAndHidingEndsTheDrag) {
    Ref<ScrollView> list = Column();
    std::string heard;
    list->dragBegan.Add(list.Get(), [&heard](const PointerEvent&) { heard += "began "; });
    list->dragEnded.Add(list.Get(), [&heard](const PointerEvent&) { heard += "ended "; });
    Drag({0, 20}, 2);
    game.Press(Middle, 1);
    game.Move(Middle + Vec2{0, 90}, 1);
    game.Release(Middle + Vec2{0, 90}, 1);
    EXPECT_EQ(Scrolled(), 40);
    game.Release(finger);
    EXPECT_EQ(heard, "began ended ");
    Drag({0, 20}, 2);
    // The finger is still down, so it is the hiding that ends this drag.
    view->SetActive(false);
    EXPECT_FALSE(list->IsDragging());
}

TEST_F(ScrollTest, TheBarFollowsLeadsAndHides) {
    Ref<ScrollView> list = Column(4);
    Ref<Scrollbar> bar = list->verticalBar = Node::Create("bar", view->Parent())->Add<Scrollbar>();
    bar->node->SetSize({20, 400});
    bar->node->SetAnchoredPosition({220, 0});
    bar->node->Add<ListRow>();
    bar->handle = Node::Create("handle", bar->node);
    game.Tick();
    // The view shows 400 of 1600, so the handle takes a quarter of the bar.
    EXPECT_EQ(bar->handle->Size(), (Vec2{20, 100}));
    EXPECT_EQ(game.PixelOf("handle"), (Vec2{887, 525}));
    game.Press({887, 560});
    game.Move({887, 410});
    game.Release({887, 410});
    // The handle went down 150 of the 300 it can travel, so the list scrolls half of 1200.
    EXPECT_NEAR(Scrolled(), 600, 0.01f);
    while (content->ChildCount() > 1) content->Child(0)->Destroy();
    game.Tick();
    EXPECT_FALSE(bar->node->IsActive());
}

TEST_F(ScrollTest, ASwipeTurnsOnePage) {
    Ref<PagedScrollView> book = Fill<PagedScrollView, HorizontalLayout>(3);
    std::vector<int> turns;
    book->pageChanged.Add(book.Get(), [&turns](int page) { turns.push_back(page); });
    // A slow drag goes to the nearest page: 60 falls back, 240 of 400 turns. A fast one turns
    // though it is just 120 long, but not past the last page.
    struct {
        float step;
        int frames, page;
    } swipes[] = {{-2, 30, 0}, {-60, 2, 1}, {-3, 80, 2}, {-60, 2, 2}, {20, 2, 1}};
    for (auto [step, frames, page] : swipes) {
        Throw({step, 0}, frames);
        game.Run(1);
        EXPECT_NEAR(content->AnchoredPosition().x, -400.0f * static_cast<float>(page), 0.001f) << step;
        EXPECT_TRUE(IsAtRest());
    }
    book->TurnTo(1);
    book->TurnTo(9);
    content->Child(2)->SetActive(false);
    game.Tick();
    // Two swipes leave the page as it was. Turning to 1 again is silent, 9 is held to page 2, and
    // hiding that page leads back to 1.
    EXPECT_EQ(turns, std::vector<int>({1, 2, 1, 2, 1}));
}

TEST_F(ScrollTest, ASteadyScrollAsksForNoMemory) {
    Node::Create("camera")->Add<Camera>();
    Column();
    // The first throw and drag come before the count, so what they allocate to get going is left
    // out.
    Throw({0, 12}, 3);
    Drag({0, 12}, 3);
    int64_t before = Allocations();
    for (int i = 0; i < 10; ++i) game.Move(finger += Vec2{0, 12});
    game.Release(finger);
    game.Run(1);
    EXPECT_EQ(Allocations() - before, 0);
}
