/*
 * Runs the merge game's scrolling lists in a small view and checks which cells are loaded, where
 * they stand and what the callbacks hear. ListOnScreen builds the view and the finger, while
 * GridOfSquares and FiveCards supply the cells. Each test adds its list component to the frame or
 * the content, gives it a source or callbacks, loads it, and then scrolls by call, by position or
 * by swipe. Expected places are offsets from the view's middle, so its edges lie at -150 and 150.
 */
#include <gtest/gtest.h>

#include "engine/ui/hit_area.h"
#include "game/merge/spare/optimize_scroll_view.h"
#include "game/merge/spare/page_scroll_view.h"
#include "game/merge/spare/scroll_rect_table.h"
#include "game/merge/spare/ui_table_view.h"
#include "tests/support/test_game.h"

namespace merge {

namespace {

// 300 x 300, in the middle of the screen.
struct ListOnScreen : TestGame {
    explicit ListOnScreen(Axis axis = Axis::Vertical) {
        frame->SetSize({300, 300});
        frame->Add<HitArea>();
        view->content = Node::Create("Content", frame);
        view->horizontal = axis == Axis::Horizontal;
        view->vertical = !view->horizontal;
        pattern->SetSize({100, 100});
        // The pattern is a sibling of the list, not part of its content, and is hidden so that
        // only its copies show.
        pattern->SetActive(false);
    }

    // Of its middle, from that of the view.
    Vec2 PlaceOf(Ref<Node> cell) { return frame->FromWorld().Point(cell->WorldCentre()).XY(); }
    // Ten even moves, then a rest of 0.2 seconds before the finger lifts. With letsGo false the
    // finger stays down.
    void Swipe(Vec2 by, bool letsGo = true) {
        Vec2 start{667, 375};
        Press(start);
        for (int step = 1; step <= 10; ++step) Move(start + by * (float(step) / 10));
        Run(0.2f);
        if (letsGo) Release(start + by);
    }

    // Members are built in this order, before the constructor's body: the frame needs the canvas
    // and the view needs the frame.
    Ref<Node> canvas = AddCanvas();
    Ref<Node> frame = Node::Create("List", canvas), pattern = Node::Create("Cell", canvas);
    Ref<ScrollView> view = frame->Add<ScrollView>();
};

// Source and edge listener in one. Rows are 120 high and hold three cells; edges keeps the order
// in which the table told of them.
struct GridOfSquares : IUIGridViewDataSource, IUITableViewReachable {
    Ref<UITableViewCell> pattern;
    int count = 0;
    UIGridViewAlignment alignment = UIGridViewAlignment::Center;
    List<Text> edges;

    Ref<UITableViewCell> CellAtIndexInTableView(UITableView& table, int) override {
        return table.ReuseOrCreateCell(pattern);
    }
    int NumberOfCellsInTableView(UITableView&) override { return count; }
    float ScalarForCellInTableView(UITableView&, int) override { return 120; }
    int NumberOfCellsAtRowOrColumnInGrid(UITableView&) override { return 3; }
    UIGridViewAlignment AlignmentOfCellsAtRowOrColumnInGrid(UITableView&) override { return alignment; }
    void TableViewReachedTopmostOrRightmost(UITableView&) override { edges.push_back("at top"); }
    void TableViewReachedBottommostOrLeftmost(UITableView&) override { edges.push_back("at bottom"); }
    void TableViewLeftTopmostOrRightmost(UITableView&) override { edges.push_back("off top"); }
    void TableViewLeftBottommostOrLeftmost(UITableView&) override { edges.push_back("off bottom"); }
    float TableViewReachableEdgeTolerance(UITableView&) override { return 1; }
};

struct FiveCards : CircleListDataSource {
    int NumberOfCellsInTableView() override { return 5; }
    Vec2 CellSizeForIndex(int) override { return {100, 100}; }
    // Names the cell's own node as the one to scale, which is why the carousel test can read the
    // scale from the node itself.
    void UpdateItemAtIndex(ScrollCell& cell, int) override {
        cell.node->Get<CircleListCell>()->SetScaleTransform(cell.node);
    }
};

}  // namespace

TEST(MergeLists, ATableReusesItsCellsAndKeepsThemInPlaceWhenItGrowsAtTheFront) {
    ListOnScreen game;
    GridOfSquares source;
    source.pattern = game.pattern->Add<UITableViewCell>();
    source.count = 301;
    Ref table = game.frame->Add<UITableView>();
    // Loading without a source is an error, not an empty table.
    EXPECT_THROW(table->ReloadData(), Error);
    table->dataSource = &source;
    table->reachable = &source;
    table->ReloadData();
    auto placeOf = [&](int index) { return game.PlaceOf(table->GetLoadedCell<UITableViewCell>(index)->node); };
    // The view's 300 show two and a half rows of 120, so three rows of three are loaded.
    EXPECT_EQ(table->GetAllLoadedCells().size(), 9);
    // Index 5 is the last of the second row. The columns stand at -100, 0 and 100, and the second
    // row's middle is 150 - 120 - 60 = -30.
    EXPECT_EQ(placeOf(5), (Vec2{100, -30}));

    int arrivals = 0;
    table->ScrollToCellAtIndex(300, 0.5f, false, [&] { ++arrivals; });
    game.Run(1);
    EXPECT_EQ(arrivals, 1);
    EXPECT_EQ(source.edges, (List<Text>{"off top", "at bottom"}));
    // 301 cells make 100 full rows and one cell, which the alignment centres. Its row ends at the
    // lower edge, so its middle is -150 + 60.
    EXPECT_EQ(placeOf(300), (Vec2{0, -90})) << "alone in the last row";
    // Cells in use and cells put by come to four rows at most, however far the table has scrolled.
    EXPECT_LE(game.view->content->ChildCount() + game.frame->Find("ReusableCells")->ChildCount(), 12);

    // Two whole rows, so that each old cell keeps its column. The old 300 becomes 306 and must not
    // move on the screen.
    source.count += 6;
    table->PrependData();
    EXPECT_EQ(placeOf(306), (Vec2{0, -90}));
    EXPECT_FALSE(table->GetLoadedCell<UITableViewCell>(0));
    // The source now has fewer cells than the table knows of, which AppendData refuses. A start
    // index past the end is refused too.
    --source.count;
    EXPECT_THROW(table->AppendData(), Error);
    EXPECT_THROW(table->ReloadData(400), Error);
}

TEST(MergeLists, AListGoesRoundAndMayRunBackwards) {
    ListOnScreen game;
    auto source = std::make_shared<FiveCards>();
    Ref list = game.frame->Add<ListView>();
    // With free movement the content stays where the test puts it, even outside its usual range.
    game.view->movement = ScrollMovement::Free;
    list->spacing = 10;
    list->SetDataSource(source);
    auto ends = [&] { return std::pair(source->currentFrontIndex, source->currentBackIndex); };
    list->ReloadData(true);
    // Cells begin at 0, 110 and 220 with the spacing, so three fill the 300.
    EXPECT_EQ(ends(), std::pair(0, 2));
    // Moved down by 60, the content leaves a gap at the top, which cell 4 fills as the one before
    // 0. Cell 2 now begins at 280 and is still in view.
    game.view->content->SetAnchoredPosition({0, -60});
    game.Tick();
    EXPECT_EQ(ends(), std::pair(4, 2));
    list->SetVerticalFill(ListView::BOTTOM_UP);
    EXPECT_EQ(ends(), std::pair(4, 2));
    // Filled from the bottom, an upward move opens the gap at the front. Cell 4 now begins at 10,
    // so 3 comes in before it, and cell 2 would begin at 340 and goes.
    game.view->content->SetAnchoredPosition({0, 120});
    game.Tick();
    EXPECT_EQ(ends(), std::pair(3, 1));
    EXPECT_EQ(game.view->content->ChildCount(), 4);
}

TEST(MergeLists, ACarouselComesToRestWithTheChosenCellOnItsMarker) {
    ListOnScreen game(Axis::Horizontal);
    Ref list = game.frame->Add<CircleListView>();
    list->centerSelectTransform = Node::Create("Marker", game.frame);
    list->centerSelectTransform->SetSize({100, 100});
    List<int> chosen;
    Ref<Node> last;
    list->SetSelectDelegate([&](int index, Ref<Node> cell) { chosen.push_back(index), last = cell; });
    list->SetDataSource(std::make_shared<FiveCards>());
    list->ReloadData(true);
    list->ScrollToIndex(4);
    // The delegate has run by the time ScrollToIndex returns, so last is already the cell of index
    // 4.
    Ref<Node> fourth = last;
    // Goes on from 4 to 0, round the end. Once off the marker, the fourth cell shrinks to half its
    // size.
    list->LeftScroll();
    game.Run(1.5f);
    EXPECT_NEAR(fourth->LocalScale().x, 0.5, 0.001);
    // The finger lets go between two cards; the list then comes to rest on one by itself and
    // reports only that one.
    game.Swipe({-135, 0});
    game.Run(1.5f);
    EXPECT_EQ(chosen, (List<int>{4, 0, 1}));
    EXPECT_NEAR(game.PlaceOf(last).x, 0, 0.01);
    EXPECT_FLOAT_EQ(last->LocalScale().x, 1);
}

TEST(MergeLists, PagesTurnWithEachSwipeAndByThemselvesThereAndBack) {
    ListOnScreen game(Axis::Horizontal);
    game.view->content->SetSize({900, 300});
    for (int page = 0; page < 3; ++page) Node::Create("Page", game.view->content);
    Ref pages = game.frame->Add<PageScrollView>();
    List<int> seen;
    pages->onPageChange = [&](int page) { seen.push_back(page); };
    game.Tick();
    // A swipe of 40 out of 300 is enough to turn the page. The content can scroll by 900 - 300 =
    // 600, so the second page is at 0.5.
    game.Swipe({-40, 0});
    game.Run(0.5f);
    EXPECT_NEAR(game.view->Position().x, 0.5, 0.001);
    pages->IsAutoScroll = true;
    game.Run(12.5f, 0.1f);
    // The first 1 is the swipe's. The four turns after it go to the last page, back to the first
    // and on again, without a jump from end to start.
    EXPECT_EQ(seen, (List<int>{1, 2, 1, 0, 1}));
}

TEST(MergeLists, ARectTableTakesItsCellsOwnSizesAndTellsOfAPull) {
    ListOnScreen game;
    Ref table = game.view->content->Add<ScrollRectTable>();
    table->m_Item = game.pattern;
    table->m_Unit = 2;
    table->m_Axis = Axis::Vertical;
    table->m_Corner = ScrollRectTable::Corner::RightBottom;
    Map<int, Ref<Node>> live;
    // The size is set while the cell is being rendered, and the table lays out its rows by it.
    table->onRender = [&](int index, Ref<Node> cell) { (live[index] = cell)->SetHeight(index == 1 ? 250 : 100); };
    table->onRelease = [&](int index, Ref<Node>) { live.erase(index); };
    List<Text> pulls;
    table->onDragFront = [&] { pulls.push_back("pulled"); };
    table->onEndDragFront = [&] { pulls.push_back("let go"); };
    table->SetData(1000);
    // The first row is as high as its tallest cell, 250, and the second reaches from 100 to 200,
    // past the view's edge at 150. Two rows of two are enough.
    EXPECT_EQ(live.size(), 4);
    // The table fills from the lower right, so index 3 is in the left column, with its middle at
    // -150 + 250 + 50.
    EXPECT_EQ(game.PlaceOf(live[3]), (Vec2{0, 150}));

    // Ten moves of one pull make a single call, and the release makes the other.
    game.Swipe({0, 340});
    EXPECT_EQ(pulls, (List<Text>{"pulled", "let go"}));

    table->SetIndex(501);
    // 501 is the second of its pair, so the table starts half a row in and the middle of 500 lies
    // on the lower edge. Rows at -150, -50, 50 and 150 make eight cells.
    EXPECT_FLOAT_EQ(table->startIndex(), 501);
    EXPECT_EQ(game.PlaceOf(live[500]), (Vec2{100, -150}));
    EXPECT_EQ(live.size(), 8);
}

}  // namespace merge
