/*
 * Drives a table that keeps cells just for the rows near the view and reuses them as it scrolls.
 * The fixture supplies the table's callbacks and records which rows were filled and how many cells
 * had to be made. Tests move the content, reload, drag or start an animation, then compare the
 * placed rows with positions worked out from cell size and view length. A last test measures
 * memory requests during a long scroll.
 */
#include "game/ui/lists/table_view.h"

#include <gmock/gmock.h>

#include "engine/assets/template.h"
#include "engine/ui/label.h"
#include "tests/support/allocations.h"
#include "tests/support/small_screen.h"

namespace ui::table_view_test {

using testing::ElementsAre;
using enum TableReloadType;

struct Table : testing::Test {
    TestGame game;
    Ref<Node> node = Node::Create("Table", game.AddCanvas());
    Ref<Node> content = Node::Create("Content", node);
    Ref<ScrollView> view = node->Add<ScrollView>();
    Ref<TableView> table;
    // The callbacks read count and size at the time of the call, so a test can change them and
    // reload.
    int count = 100, made = 0, stops = 0;
    float size = 100;
    std::vector<int> filled;

    // Every tenth index is of a kind of its own.
    static Text KindOf(int index) { return index % 10 == 9 ? "Chest" : "Plain"; }

    Ref<TableViewCell> NewCell(TextView kind) {
        Ref<Node> cell = Node::Create("Cell");
        // The tag carries the kind, by which the tests check that a reused cell suits its row.
        cell->SetTag(kind);
        cell->SetSize({size, size});
        return cell->Add<TableViewCell>();
    }

    void Make(Axis axis, float length, bool centralized = false) {
        // Sets both directions at once, so that exactly one is on.
        view->vertical = !(view->horizontal = axis == Axis::Horizontal);
        node->SetSize(view->vertical ? Vec2{300, length} : Vec2{length, 300});
        view->content = content;
        table = node->Add<TableView>();
        table->Init([this](auto&) { return count; }, [this](auto&, int) { return size; },
                    [this](Internal_TableView& inner, int index) {
                        Ref<TableViewCell> cell = inner.DequeueReusabelCell(index);
                        // An empty result means that no cell of this kind was free, so made counts
                        // new cells and not reused ones.
                        made += !cell;
                        return cell ? cell : NewCell(KindOf(index));
                    },
                    [this](Ref<TableViewCell> cell, int index) {
                        cell->node->SetName(ToText(index));
                        filled.push_back(index);
                    },
                    [](auto&, int index) { return KindOf(index); }, {}, [this] { ++stops; }, centralized);
        table->ReloadData(Keep);
        game.Tick();
    }

    void ScrollBy(Vec2 place) {
        // Forgets earlier fills so that filled holds just the rows this move brought in. The place
        // is absolute, not a distance to add.
        filled.clear();
        content->SetAnchoredPosition(place);
        game.Tick();
    }

    Text Placed() {
        // Cells are named after their index when filled, so the names of the first and last give
        // the range.
        List<Ref<TableViewCell>> cells = table->GetVisibleCells();
        return cells.empty() ? "" : cells.front()->node->Name() + ".." + cells.back()->node->Name();
    }
    Vec2 PlaceOf(int index) { return table->GetCell(index)->node->AnchoredPosition(); }
};

TEST_F(Table, OnlyRowsThatComeIntoReachAreFilledAndEachGetsACellOfItsKind) {
    Make(Axis::Vertical, 450);
    // A view of 450 shows rows 0 to 4, and one more is kept ready beyond the edge.
    EXPECT_EQ(Placed(), "0..5");
    ScrollBy({0, 250});
    EXPECT_EQ(Placed(), "1..8");
    EXPECT_THAT(filled, ElementsAre(6, 7, 8));
    // Six cells came first; of the three new rows one reuses the cell of row 0, so 6 + 3 - 1 = 8.
    EXPECT_EQ(made, 8);
    EXPECT_FALSE(table->GetCell(0));
    // Cells are placed by their middle: 8 * 100 + 50, negative as y points up.
    EXPECT_EQ(PlaceOf(8), (Vec2{0, -850}));
    EXPECT_EQ(table->GetCell(8)->node->Width(), 300);
    for (int first : {46, 20, 88}) {
        ScrollBy({0, first * 100.0f + 110});
        EXPECT_EQ(Placed(), Format("{0}..{1}", first, first + 6));
        for (int index : filled) EXPECT_EQ(table->GetCell(index)->node->Tag(), KindOf(index));
    }
    // All these jumps needed a single new cell, the first Chest; Plain rows were served from the
    // pool, which must not hand a cell to the other kind.
    EXPECT_EQ(made, 9);
}

TEST_F(Table, ReloadsKeepJumpOrStartOver) {
    Make(Axis::Vertical, 450);
    ScrollBy({0, 210});
    filled.clear();
    table->ReloadData(Keep);
    // At 210 the view covers rows 2 to 6, with one more on each side; keeping the place still
    // fills them all again.
    EXPECT_THAT(filled, ElementsAre(1, 2, 3, 4, 5, 6, 7));
    count = 200;
    table->ReloadData(ScrollTo, 150);
    // Row 150 begins at 15000, so it stands 300 below the top of the view.
    EXPECT_EQ(content->AnchoredPosition().y, 14700);
    table->ReloadData(Start);
    // Starts a whole view length before the first row and springs back to it as time runs.
    EXPECT_EQ(content->AnchoredPosition().y, -450);
    game.Run(2);
    EXPECT_EQ(Placed(), "0..5");

    // Clamped movement has no spring, so the table must be at the first row after a single frame.
    view->movement = ScrollMovement::Clamped;
    table->ReloadData(Start);
    game.Tick();
    EXPECT_EQ(Placed(), "0..5");

    count = 0;
    // The target row does not exist any more; that must neither raise an error nor leave a cell
    // behind.
    table->ReloadData(ScrollTo, 3);
    game.Tick();
    EXPECT_EQ(Placed(), "");
    EXPECT_EQ(content->GetBelow<TableViewCell>(), nullptr);
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST_F(Table, CellsThatTheOwnerDestroysOrClearsAreNotHandedOutAgain) {
    Make(Axis::Vertical, 450);
    content->DestroyChildren();
    table->ReloadData(Keep);
    // The six destroyed cells are replaced by six new ones.
    EXPECT_EQ(made, 12);
    // The two flags drop the cells at hand, so another six are made although the old ones could
    // have been reused.
    table->ReloadData(Keep, 0, true, true);
    EXPECT_EQ(made, 18);
}

TEST_F(Table, AShortListIsCentred) {
    count = 3, size = 80;
    Make(Axis::Vertical, 600, true);
    // Three cells of 80 take 240 of 600, which leaves 180 above; the first middle is at 180 + 40
    // and the last at 180 + 160 + 40.
    EXPECT_EQ(PlaceOf(0).y, -220);
    EXPECT_EQ(PlaceOf(2).y, -380);
    EXPECT_EQ(content->Height(), 600);
}

TEST_F(Table, AHorizontalOneHasMarginsAndBendsIntoAnArc) {
    count = 8;
    Make(Axis::Horizontal, 600);
    table->AppendWidthAdStart = 50;
    table->AppendWidthAdEnd = 30;
    table->ArcCell = true;
    table->ReloadData(Keep);
    // Eight cells and both margins make 880, which is 280 more than the view.
    EXPECT_EQ(content->SizeDelta().x, 280);
    // 50 + 2 * 100 + 50 = 300 is the middle of the view, where the arc does not lower a cell.
    EXPECT_EQ(PlaceOf(2), (Vec2{300, 0}));
    // This cell is 300 from the middle. On a circle of radius 600 that is 30 degrees, and the drop
    // is 600 * (1 - cos 30) = 80.4.
    EXPECT_NEAR(PlaceOf(5).y, -80.4, 0.1);
    EXPECT_NEAR(table->GetCell(5)->node->LocalEuler().z, 330, 0.1);
    ScrollBy({-100, 0});
    // After scrolling by 100 the next cell is in the middle and no longer lowered, so the arc
    // follows the view and not the content.
    EXPECT_EQ(PlaceOf(3), (Vec2{400, 0}));
}

TEST_F(Table, TellsOnceThatItHasStopped) {
    Make(Axis::Vertical, 450);
    view->velocity = {0, 500};
    game.Run(1);
    // Still gliding after one second, so nothing may be told yet.
    EXPECT_EQ(stops, 0);
    game.Run(4);
    EXPECT_EQ(stops, 1);
}

TEST_F(Table, APinnedRowStandsAtTheEdgeBeyondWhichItLies) {
    Make(Axis::Vertical, 550);
    Ref<TableViewCell> own = NewCell("Own");
    table->SetFloatingTransformAndIndex([&] { return own; }, [] { return 10; });
    auto pinnedAt = [&] {
        std::vector<float> heights;
        // The pinned row hangs below the table's node and not below the scrolling content, so it
        // is looked for there by its index name.
        for (Ref<Node> child : node->Children())
            if (child->Name() == "10" && child->IsActive()) heights.push_back(child->LocalPosition().y);
        return heights;
    };
    ScrollBy({0, 300});
    // Row 10 lies below the view, so it is pinned to the bottom: half of 550 is 275, less half a
    // cell gives 225.
    EXPECT_THAT(pinnedAt(), ElementsAre(-225));
    ScrollBy({0, 800});
    EXPECT_THAT(pinnedAt(), ElementsAre());
    ScrollBy({0, 1200});
    EXPECT_THAT(pinnedAt(), ElementsAre(225));
    // The pinned row is hidden while another row is carried and comes back once the move is over.
    table->MoveCellToTargetIndex(14, 16, {});
    game.Run(0.5f);
    EXPECT_THAT(pinnedAt(), ElementsAre());
    game.Run(0.5f);
    EXPECT_THAT(pinnedAt(), ElementsAre(225));
}

TEST_F(Table, TellsHowMuchOfTheOutermostCellsIsSeen) {
    Make(Axis::Vertical, 250);
    Text told;
    table->Inner()->SetCellFadingDelegate([&](auto&, int first, float firstPart, int last, float lastPart) {
        told = Format("{0} {1:F1} {2} {3:F1}", first, firstPart, last, lastPart);
    });
    ScrollBy({0, 30});
    // The view covers 30 to 280: 70 of cell 0 and 80 of cell 2 are seen. Spare cells outside the
    // view are not reported.
    EXPECT_EQ(told, "0 0.7 2 0.8");
}

TEST_F(Table, ARowIsCarriedToItsNewPlaceAndTheViewFollows) {
    Make(Axis::Vertical, 450);
    int finished = 0;
    // A move to its own place has nothing to animate and finishes within the call.
    table->MoveCellToTargetIndex(2, 2, [&] { ++finished; });
    EXPECT_EQ(finished, 1);
    table->MoveCellToTargetIndex(0, 5, [&] { ++finished; });
    EXPECT_FALSE(table->GetCell(0)->node->IsActive());
    game.Run(1.15f);
    // The carried row is the last child of the content, while the cell it stands for is hidden.
    Ref<Node> carried = content->Child(content->ChildCount() - 1);
    EXPECT_EQ(carried->AnchoredPosition().y, -550);
    EXPECT_EQ(finished, 1);
    game.Run(0.1f);
    EXPECT_EQ(finished, 2);
    EXPECT_FALSE(carried);
    // The view is centred on row 5: 550 - 225 = 325, so rows 3 to 7 are seen with one spare on
    // each side.
    EXPECT_EQ(Placed(), "2..8");
    EXPECT_GT(view->sensitivity, 0);

    table->MoveCellToTargetIndex(5, 40, [&] { ++finished; });
    // Destroying the table in the middle of a move must end it quietly, without its callback.
    node->Destroy();
    game.Run(4);
    EXPECT_EQ(finished, 2);
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST_F(Table, AGlideEndsWithItsTargetInTheMiddle) {
    Make(Axis::Horizontal, 450);
    bool finished = false;
    table->ScrollToTargetIndex(0, 8, [&] { finished = true; });
    game.Run(0.45f);
    EXPECT_FALSE(finished);
    game.Run(0.1f);
    EXPECT_TRUE(finished);
    // The view now covers 600 to 1050; its middle at 825 falls within cell 8, which spans 800 to
    // 900.
    EXPECT_EQ(content->AnchoredPosition().x, -600);
}

TEST_F(Table, ADragEndsOnAPage) {
    count = 5, size = 400;
    Make(Axis::Horizontal, 400);
    table->PageScroll = true;
    std::vector<int> turns;
    table->Inner()->SetOnPageChangedDelegate([&](int page) { turns.push_back(page); });
    table->Inner()->GotoPage(3);
    game.Run(0.2f);
    // A drag of a fifth of a page falls back, and two fifths turn it. Page 4 is the last of five,
    // so the third drag has nowhere to go.
    for (auto [pages, endsOn] : {std::pair{0.2f, 3}, {0.4f, 4}, {0.4f, 4}, {-0.4f, 3}}) {
        // ScrollBy moves the content directly, so the start and end of the drag have to be told to
        // the view by hand.
        view->OnBeginDrag({});
        ScrollBy(content->AnchoredPosition() - Vec2{pages * size, 0});
        view->OnEndDrag({});
        for (int frame = 0; frame < 5; ++frame) game.Tick();
        EXPECT_NEAR(content->AnchoredPosition().x, -endsOn * size, 0.01);
    }
    // Drags that end on the page they began from are not reported.
    EXPECT_THAT(turns, ElementsAre(3, 4, 3));
}

using DrawnTable = SmallScreenTest;

TEST_F(DrawnTable, TenThousandRowsScrollWithAScreenfulOfCellsAndAskForNoMemory) {
    game.assets.Put("ranking.xml", R"(<template><list size="600 450"><TableView/>
        <node name="Row" size="500 100" active="false"><TableViewCell/>
            <button name="Button"/><tick/><star won="true"/><ribbon/>
            <node size="40"><Ellipse edge="2 cocoa" dash="4 4"/></node>
        </node></list></template>)");
    Ref<TableView> table = CreateFromTemplate("ranking", game.AddCanvas())->Get<TableView>();
    Ref<ScrollView> view = table->ScrollRect();
    Ref<Node> row = view->content->Child(0);
    std::vector<Text> ranks;
    // The texts are made beforehand, so that filling a row needs no new string while memory is
    // measured.
    for (int rank = 0; rank < 10000; ++rank) ranks.push_back(ToText(rank, "D4"));
    table->Init([](auto&) { return 10000; }, [](auto&, int) { return 100.0f; },
                [&](Internal_TableView& inner, int index) {
                    Ref<TableViewCell> cell = inner.DequeueReusabelCell(index);
                    return cell ? cell : row->Copy()->Get<TableViewCell>();
                },
                [&](Ref<TableViewCell> cell, int index) { cell->node->GetBelow<Label>(true)->text = ranks[index]; });
    table->ReloadData(ScrollTo, 5000);
    // A deceleration of 1 keeps the speed as it is. In 3.5 seconds 1800 a second makes 6300, or 63
    // rows, which is why row 5064 is in reach at the end.
    view->deceleration = 1;
    view->velocity = {0, 1800};
    game.Run(3);  // until every cell has been in every place, and the painter's lists have grown

    int64_t before = Allocations(), pictures = Drawing::Current().PicturesDrawn();
    game.Run(0.5f);
    // Taken before the checks below, which may ask for memory themselves.
    int64_t asked = Allocations() - before;
    EXPECT_GE(Drawing::Current().PicturesDrawn() - pictures, 29);
    EXPECT_TRUE(table->GetCell(5064));
    // The inactive row that serves as the pattern is also a child of the content, hence the 1. Up
    // to six rows can be seen and two more are spare.
    EXPECT_LE(view->content->ChildCount() - 1, 6 + 2);
    // The sanitizer also counts what the graphics driver asks for.
    if (!__has_feature(address_sanitizer)) EXPECT_EQ(asked, 0);
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

}  // namespace ui::table_view_test
