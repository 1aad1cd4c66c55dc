/*
 * Checks the second game's kit: helpers, pools, a state machine, curve and skeleton players,
 * cameras and scrolling lists. Tests that need nodes build them from a few lines of XML; Make puts
 * the copy on a canvas, switches it on and ticks once before a test goes on with it. Callbacks
 * count what happens or write it into strings while the game runs. Windows and cells have round
 * sizes, so the expected counts and places can be worked out by hand.
 */
#include <gtest/gtest.h>

#include "engine/assets/template.h"
#include "engine/base/listed_random.h"
#include "engine/base/strings.h"
#include "engine/ui/label.h"
#include "game/second_game/spare/bezier.h"
#include "game/second_game/spare/circular_scroll_view.h"
#include "game/second_game/spare/generic_item.h"
#include "game/second_game/spare/kit_widgets.h"
#include "game/second_game/spare/list_view.h"
#include "game/second_game/spare/owned_state_machine.h"
#include "game/second_game/spare/skeleton_anim_player.h"
#include "game/second_game/spare/utilities.h"
#include "game/second_game/spare/world_cameras.h"
#include "tests/support/running_game.h"

namespace second_game {
namespace {

struct SecondGameKit : testing::Test {
    Ref<Node> Make(TextView xml) {
        Ref<Node> made =
            ReadTemplate(Assets::Current(), Text("<template>") + xml + "</template>", "probe")->CopyInto(canvas);
        made->SetActive(true);
        game.Tick();
        return made;
    }
    RunningGame game;
    Ref<Node> canvas = game.AddCanvas();
};

TEST_F(SecondGameKit, Helpers) {
    namespace Own = Brenvik::Utils;
    namespace Util = BrenvikHostFramework::Util;
    namespace Common = BrenvikHostFramework::CommonUtils;
    auto written = [](const Util::LeftTimeInfo& info) { return info.term + " " + Join(info.parameter, ","); };
    // 90'061'000 milliseconds are 1 day, 1 hour, 1 minute and 1 second, of which the days and the
    // padded hours are kept. A time below zero reads as 00. A kilobyte has 1024 bytes, so 1000
    // stays in bytes.
    const std::pair<Text, const char*> texts[] = {
        {Own::FormatBytes(1536), "1.5 KB"},
        {Own::FormatBytes(1000), "1000 B"},
        {Own::ItemToString({{11, 5}, {12, 1}}), "[11,5;12,1]"},
        {written(Util::GetLeftTimeInfo(90'061'000, false)), "UI_common_time_h_d 1,01"},
        {written(Util::GetLeftTimeInfo(60'000, true)), "UI_common_time_m_s_1 1,00"},
        {written(Util::GetLeftTimeInfo(-5, false)), "UI_common_time_s 00"},
        {written(Util::FormatLifeTimeStrWithSecond(3599)), "59:59 "}};
    for (const auto& [text, expected] : texts) EXPECT_EQ(text, expected);
    // Day 0 of Unix time is a Thursday, so day 3 is a Sunday, and its first second already gives
    // the Sunday after it, day 10.
    EXPECT_EQ(Own::GetWeekBegin(3 * 86400), 10 * 86400) << "from a Sunday to the next";
    EXPECT_EQ(Own::ToVector3("-1.25,x, 3"), Vec3(-1.25f, 9, 3));
    EXPECT_EQ(Util::RandomIndexByWeight({{7, 0}, {9, 0}}), 9);
    EXPECT_EQ(Common::GetStringLength("ab?厨"), 6);
    EXPECT_TRUE(Common::IsEmail("a@bc.de"));
    EXPECT_FALSE(Common::IsEmail(Text(std::string(63, 'a') + "!@bc.de")));
    EXPECT_FALSE(Common::IsEmail(Text(std::string(65, 'a') + "@bc.de")));
    // A positive angle turns clockwise: up becomes right.
    EXPECT_EQ(SceneToolExtension::Rotation({0, 1}, 90), (Vec2{1, 0}));

    ListedRandom draws({2, 3});
    ReplacedRandom replaced(draws);
    // The first is swapped with index 2, giving 3 2 1 4, and then the second with index 3.
    EXPECT_EQ(Own::Shuffle(List<int>{1, 2, 3, 4}), (List<int>{3, 4, 1, 2}));
}

struct Moods : Brenvik::Fsm::StateMachine<std::string, Moods> {
    struct Mood : Brenvik::Fsm::State<std::string, Moods> {
        void OnEnter(const Brenvik::Fsm::Param& param) override { *Owner += param.empty() ? '(' : '['; }
        void OnExit() override { *Owner += ')'; }
    };
    Shared GetDefaultState() override { return std::make_shared<Mood>(); }
};

TEST_F(SecondGameKit, APoolHoldsAThingOnceAndAMachineTakesItsStatesFromOne) {
    using Pool = Brenvik::ObjectPool<Moods::Mood>;
    Pool::Handle mood = Pool::Get();
    Pool::Release(mood);
    // The second release is refused with an error. Otherwise the pool could hand the same state to
    // two users.
    Pool::Release(mood);
    EXPECT_EQ(game.errors.size(), 1);

    std::string story;
    Moods moods;
    moods.SetOwner(story);
    moods.ChangeState<Moods::Mood>(nullptr, {1});
    EXPECT_EQ(moods.CurrentState, mood);
    EXPECT_NE(Pool::Get(), mood);
    moods.Destroy();
    EXPECT_EQ(story, "()[)");

    auto array = Brenvik::ArrayPool<int>::Get(2);
    *array = {1, 2};
    Brenvik::ArrayPool<int>::Release(array);
    // An array comes out zeroed, though one was given back with 1 and 2 in it.
    EXPECT_EQ(*Brenvik::ArrayPool<int>::Get(2), std::vector<int>(2));
    EXPECT_TRUE(Brenvik::ComponentPool<Bezier>().Get());

    Brenvik::ObjectPoolInstance<int> borrowed;
    auto number = borrowed.Get();
    // This pool keeps a released thing apart until Dispose, and only then can it be borrowed
    // again.
    borrowed.Release(number);
    EXPECT_NE(borrowed.Get(), number) << "it is still the borrower's";
    borrowed.Dispose();
    EXPECT_EQ(borrowed.Get(), number);
}

TEST_F(SecondGameKit, ACurveKeepsItsShapeBetweenOtherEnds) {
    Ref<Bezier> curve = Make(R"(<node><Bezier controlPoints="0 0 0; 0.5 1 0; 1 0 0"/></node>)")->Get<Bezier>();
    Ref<Node> mover = Node::Create("Mover");
    // The curve is turned and stretched to fit, not mirrored. A quadratic curve rises to half the
    // height of its middle control point, here 0.5; over a distance of 2 that makes 1, to the left
    // of the flight. Going up, the middle is (-1, 1), and going left (-1, -1).
    for (auto [end, middle] : {std::pair(Vec3(0, 2), Vec3(-1, 1)), {Vec3(-2, 0), Vec3(-1, -1)}}) {
        int ends = 0;
        curve->PlayAni(mover, {}, end, 1, 3, [&] { ++ends; });
        game.Run(0.5f, 0.05f);
        EXPECT_LT((mover->Position() - middle).Length(), 0.01f);
        game.Run(0.6f);
        EXPECT_EQ(mover->Position(), end);
        EXPECT_EQ(ends, 1);
    }
}

TEST_F(SecondGameKit, ASkeletonTellsOfItsEventsAndOfItsFirstEnd) {
    game.assets.Put("probe.xml", R"(<skeleton><bone name="B"/><animation name="rest" seconds="2"/>
        <animation name="drink" seconds="1"><event at="0.6" call="gulp"/></animation></skeleton>)");
    Ref player = Make(R"(<node><Figure skeleton="probe"/><SkeletonAnimPlayer/></node>)")->Get<SkeletonAnimPlayer>();
    std::string story;
    player->AddEventListener("gulp", [&] { story += 'g'; });
    // Index 1 is drink, as counting starts at 0. The unknown name leaves it running, but the
    // callback takes hold: in 2.1 seconds the gulp comes at 0.6 and 1.6, while the end is told at
    // 1 and not again at 2.
    player->Play(1, true);
    player->Play("unknown", [&] { story += '.'; }, true);
    game.Run(2.1f);
    player->SetToTime("drink", 0.5f, 0.7f);
    player->SetComleteAct([&] { story += '!'; });
    // The player stands still after SetToTime, so this second writes nothing; the gulp and the end
    // follow Resume.
    game.Run(1);
    story += ' ';
    player->Resume();
    game.Run(0.3f);
    EXPECT_EQ(story, "g.g g!");

    Ref<Node> asleep = Node::Create("Asleep", canvas);
    asleep->SetActive(false);
    asleep->Add<Figure>()->skeleton = Ref<Skeleton>(player->node->Get<Figure>()->skeleton);
    Ref<SkeletonAnimPlayer> later = asleep->Add<SkeletonAnimPlayer>();
    // Asked while its node is off, it must remember the animation and start it on waking.
    later->Play("drink", false);
    asleep->SetActive(true);
    EXPECT_EQ(later->CurAniName(), "drink");
}

TEST_F(SecondGameKit, AnEffectInAWindowHasFewParticlesUnlessItAsksForMore) {
    for (auto [most, count] : {std::pair("", 15), {R"(maxParticleCount="40")", 40}}) {
        Ref<Node> effect = Make(Format(R"(<node><CanvasParticleGraphic burst="50" {0}/></node>)", most));
        EXPECT_EQ(effect->Get<Particles>()->Count(), count);
    }
}

TEST_F(SecondGameKit, TheTopCameraDrawsWhileItIsOnAndLeavesNothingBehind) {
    Ref<Camera> world = Node::Create("World")->Add<Camera>(), top = Node::Create("Top")->Add<Camera>();
    BrenvikWorldCameras& cameras = BrenvikWorldCameras::Instance();
    EXPECT_FALSE(cameras.EnableTopWorldCamera());
    cameras.BindCameras(world, top);
    EXPECT_FALSE(top->IsEnabled());
    EXPECT_FALSE(cameras.EnableTopWorldCamera()) << "onto the screen";
    EXPECT_TRUE(top->IsEnabled());

    EXPECT_TRUE(cameras.TryUseRenderTexture());
    Ref<RenderTarget> picture = cameras.EnableTopWorldCamera();
    EXPECT_EQ(picture->Picture().Size(), (Vec2{1334, 750}));
    EXPECT_EQ(*top->target, picture);
    // Binding another pair has to switch the old top camera off, take away its target and destroy
    // the picture, so that the Ref held here turns empty.
    cameras.BindCameras(world, nullptr);
    EXPECT_FALSE(top->IsEnabled() || *top->target || picture);
}

TEST_F(SecondGameKit, ADragAcrossARowIsThatOfTheListAroundIt) {
    Ref<Node> list = Make(R"(<node size="300 500"><ScrollView content="Rows"/><node name="Rows" size="300 900">
        <node name="Row" size="300 100"><NestedScrollRect content="Cells" horizontal="true" vertical="false"/>
        <node name="Cells" size="900 100"/></node></node></node>)");
    Ref<ScrollView> rows = list->Get<ScrollView>(), cells = list->Find("Rows/Row")->Get<NestedScrollRect>();
    // The larger part of the movement decides. A row that has handed its drag on must hand on the
    // end too, or the list around it would stay in dragging.
    for (Vec2 moved : {Vec2{9, 2}, Vec2{2, 9}}) {
        PointerEvent event;
        event.moved = moved;
        cells->OnBeginDrag(event);
        EXPECT_EQ(rows->IsDragging(), moved.y > moved.x);
        EXPECT_EQ(cells->IsDragging(), moved.x > moved.y);
        cells->OnEndDrag(event);
        EXPECT_FALSE(rows->IsDragging() || cells->IsDragging());
    }
}

constexpr TextView Scroller = R"(<node size="300 500"><Surface/><{0} content="Content" {1}/><node name="Content"/>
    <node name="Item" size="100"/><node name="FirstArrow"/><node name="EndArrow"/></node>)";

TEST_F(SecondGameKit, AGridShowsALongListOnAFewItemsInEitherDirection) {
    for (bool isSideways : {false, true}) {
        Ref grid = Make(Format(Scroller, "ListView", R"(itemTemplate="Item")"))->Get<ListView>();
        grid->horizontal = isSideways;
        grid->vertical = !isSideways;
        Map<int, Ref<Node>> shown;
        int empty = 0;
        grid->Initialize();
        grid->Refresh(
            301, [&](Ref<Node> item, std::optional<int> index) { index ? void(shown[*index] = item) : void(++empty); });
        // Downwards there are 3 items to a row and 5 rows in view, sideways 5 to a column and 3
        // columns. Three more lines are kept either way: 8 * 3 = 24 and 6 * 5 = 30.
        EXPECT_EQ(grid->content->ChildCount(), isSideways ? 30 : 24);
        grid->GoToIndex(151);
        game.Tick();
        // 151 belongs to the line that starts at 150, and this line is moved to the front edge. As
        // its second item, 151 is then in the middle of the top row, or second from the top in the
        // left column.
        EXPECT_EQ(grid->GetMinDisplayingIndex(), 150);
        EXPECT_EQ(grid->node->FromWorld().Point(shown[151]->WorldCentre()).XY(),
                  (isSideways ? Vec2{-100, 100} : Vec2{0, 200}));
        grid->SetPosition({1, 0});
        game.Tick();
        // 301 leaves 1 item for the last line. The rest of that line, 2 of 3 or 4 of 5, is called
        // without an index so that it can be emptied.
        EXPECT_EQ(empty, isSideways ? 4 : 2);
    }
}

class ProbeCell : public UIElement {
    COMPONENT(ProbeCell)
};

TEST_F(SecondGameKit, AColumnScrollsToAnEntryWithFewCellsAndShowsWhereThereIsMore) {
    using Column = UICircularScrollView;
    Ref<Node> root = Make(Format(Scroller, "ScrollView", ""));
    Ref<Column> list = root->Add<Column>();
    list->Create({});
    int made = 0, arrivals = 0;
    list->SetData({Column::e_Direction::Vertical, 10});
    // The callbacks name a cell, make one and give its size. The making is counted to prove that
    // 200 entries share a few cells.
    list->Init([](Ref<UIElement> cell, int index) { cell->node->SetName(ToText(index)); },
               [&](int) { return ++made, list->AddElement<ProbeCell>(root->Find("Item")->Copy(), root); },
               [](int index) { return Vec2{100, index % 2 ? 50.0f : 100.0f}; });
    list->ShowList(200);
    auto arrows = [&] { return std::pair(root->Find("FirstArrow")->IsActive(), root->Find("EndArrow")->IsActive()); };
    EXPECT_EQ(arrows(), std::pair(false, true));
    list->ScrollToIndex(100, Column::e_Location::Middle, true, [&] { ++arrivals; });
    game.Run(0.6f);
    EXPECT_EQ(list->GetCellView(100)->node->Name(), "100");
    EXPECT_NEAR(root->FromWorld().Point(list->GetCellView(100)->node->WorldCentre()).y, 0, 0.1f);
    EXPECT_EQ(arrows(), std::pair(true, true));
    EXPECT_LT(made, 14);
    list->ShowList(3);
    list->ScrollToIndex(1, Column::e_Location::Top, false, [&] { ++arrivals; });
    // Three entries fit into the height of 500, so neither arrow shows, and this jump without
    // animation reports no arrival.
    EXPECT_EQ(arrows(), std::pair(false, false));
    EXPECT_EQ(arrivals, 1);
}

TEST_F(SecondGameKit, ACellShowsWhatItsItemNeeds) {
    game.assets.Put("config/brenvik/game/item.json", R"([{"Id":11}, {"Id":8,"Effect":7,"EffectParam":[12,1800]},
        {"Id":9,"Effect":7,"EffectParam":[100,1800]}, {"Id":7,"ItemKind":7}])");
    Ref<Node> cell = Make(R"(<node><label name="NumText"/><node name="EndlessIcon"/>
        <node name="EndlessBanner"><label name="NumText"/></node></node>)");
    using enum BrenvikGenericItem::Style;
    // The order matters: 55 has no row, so the cell keeps what item 9 has shown. Three times 1800
    // seconds make the 90m. Item 9 differs from 8 in the first number of its EffectParam, and with
    // the same style it gets the icon too.
    const std::tuple<int, BrenvikGenericItem::Style, const char*> cases[] = {
        {11, None, "NumText ×3;"},
        {8, LittleEndlessAndNormal, "NumText 90m;"},
        {9, LittleEndlessAndNormal, "NumText 90m;EndlessIcon ;"},
        {9, None, "EndlessBanner 90m;"},
        {55, None, "EndlessBanner 90m;"},
        {7, None, ""}};
    for (auto [item, style, expected] : cases) {
        BrenvikGenericItem::Fill(cell, item, 3, style);
        Text shown = "";
        for (Ref<Node> child : cell->Children())
            if (Ref label = child->GetBelow<Label>(); child->IsActive())
                shown = shown + child->Name() + " " + (label ? *label->text : "") + ";";
        EXPECT_EQ(shown, expected);
    }
}

}  // namespace
}  // namespace second_game
