/*
 * Plays through the decoration catalogue in a running home: it lists areas and festivals, previews
 * their looks in the town, and buys or applies them. Browsing adds helpers to AtHome for opening
 * pages and finding rows; the tests press widgets by path and compare what stands in DecoWorld,
 * what is seen in the scene and which windows are up. A choice can lead from the catalogue to the
 * home's picker and back. Which nodes are built and which looks are owned decides what a press
 * does, so tests set that up before they open a list.
 */
#include "engine/draw/camera.h"
#include "engine/scene/scene.h"
#include "game/deco/catalogue/ui_decoration_directory_notice_controller.h"
#include "game/deco/debug_building.h"
#include "game/deco/deco_manager.h"
#include "game/deco/widgets/bubble_button_controller.h"
#include "game/deco/widgets/deco_item_cell_controller.h"
#include "game/deco/widgets/ui_world_new_area_unlock_controller.h"
#include "game/live/live_hooks.h"
#include "game/save/deco/storage_decoration.h"
#include "tests/deco/last_place.h"
#include "tests/home/at_home.h"

namespace deco {
namespace {

using namespace home;
using Catalogue = UIDecorationDirectoryNoticeController;

const Text Book = Windows + "UIDecorationDirectoryNotice(Clone)/Root/";

struct Browsing : AtHome {
    static constexpr int Garden = 0, Square = 1;  // rows of the areas
    static constexpr int Fountain = 101002, PlainFountain = 1010021, FountainFor30 = 1010023, FountainFor120 = 1010024;
    static constexpr int SpringFountain = 1010025, SpringMeadow = 1010034, SpringPicnic = 1010045;
    static constexpr int GardenSpot = 100001, Lawn = 1000010, Teapot = 1000011;

    Browsing() : AtHome({.has = "601,50"}) {
        // Node 101004 stays unbuilt, and the tests with SpringPicnic depend on it.
        for (int nodeId : {101001, Fountain, 101003}) DebugBuildNode(*DecoWorld::NodeLib().at(nodeId));
    }
    static Ref<DecoItem> Item(int id) { return DecoWorld::ItemLib().at(id); }
    static int Standing(int nodeId) { return DecoWorld::NodeLib().at(nodeId)->CurrentItem()->Id; }
    static bool IsSeen(int id) { return Item(id)->SceneObject() && Item(id)->SceneObject()->IsActiveInHierarchy(); }
    static bool IsInPreview() { return DecoManager::Current()->CurrentWorld->IsPreviewMode(); }

    void Open() { Press(HomePath + "MainGroup/DecorationButton/ButtonBg"); }
    Text Row(int index) {
        Ref<Node> cell = Find(Book + "MainGroup/Scroll View")->Get<TableView>()->GetCell(index)->node;
        // The cell is renamed after its own id, so the path leads to this cell even when others
        // share its name.
        cell->SetName(Format("Row{0}", cell->Id()));
        return cell->Path();
    }
    bool Shows(TextView path) {
        // A path that leads nowhere gives false too, just as a hidden node does.
        return Scene::Current().Find(path) && Scene::Current().Find(path)->IsActiveInHierarchy();
    }
    void OpenSpring() {
        Open();
        Press(Book + "MainGroup/ToggleGroup/FestivalToggle");
        Press(Row(0));
    }
    void PreviewSpring() {
        OpenSpring();
        Press(Book + "MainGroup/TitleImage/PreviewButton");
    }
    void PreviewTeaParty() {
        Open();
        Press(Row(Garden));
        Press(Row(1));
    }
};

TEST(Catalogue, ListsTheShownWorldsAreasWithTheirPricedLooksByWhatIsWithinReach) {
    Browsing game;
    game.Item(game.FountainFor120)->Buy();
    CatalogueLists lists = CatalogueLists::Gather(*DecoManager::Current()->CurrentWorld);
    List<int> areas, looks;
    for (const auto& entry : lists.configMaps) areas.push_back(entry.areaId);
    for (const TableItem& row : lists.configMaps[game.Square].items) looks.push_back(row.id);
    EXPECT_EQ(areas, (List<int>{100, 101, 102, 108, 110, 120}));
    EXPECT_TRUE(lists.configMaps[game.Garden].items.empty());
    // For 40, 30 and 30; then the owned one for 120; then those of places that aren't built.
    ASSERT_GT(looks.size(), 4);
    // The order is pinned for four looks. The check above makes sure that resize shortens the list
    // and can't fill it up with zeros.
    looks.resize(4);
    EXPECT_EQ(looks, (List<int>{1010013, game.FountainFor30, 1010033, game.FountainFor120}));
    EXPECT_TRUE(std::ranges::count(lists.festivalItemDic.at("OPS_EVENT_TYPE_SPRING_DAY"), 1010025, &TableItem::id));
    EXPECT_FALSE(lists.festivalItemDic.contains("OPS_EVENT_TYPE_BATTLE_PASS")) << "themes are no festivals";

    Catalogue::Open(Catalogue::ViewMode::AreaStage, Catalogue::OpenSource::LongPress, 120);
    EXPECT_FALSE(IsUp<Catalogue>());
}

TEST(Catalogue, ShowsAnAreaAtTheTownsEdgeBesideItsPanelAndGivesTheViewBack) {
    Browsing game;
    Ref<Camera> camera = DecoManager::Current()->GetCamera();
    game.PreviewTeaParty();
    game.Run(1);
    // The covered share of a width of 1334 gives the panel's edge; the area must appear more than
    // 300 beyond it, clear of the panel.
    float panelEdge = Catalogue::CoveredShare() * 1334;
    EXPECT_GT(camera->ToScreen(DecoWorld::AreaLib().at(100)->Graphic.CameraPreview()->Position()).x, panelEdge + 300);
    EXPECT_GT(panelEdge, 400);

    game.Tap(Vec2{1200, 300});
    game.Run(1);
    // With the catalogue gone, the world at x 0 of the screen must not lie left of MinPosition.
    // The 0.01 allows for rounding.
    EXPECT_GE(camera->ToWorld({0, 0, 0}).x,
              DecoManager::Current()->CurrentWorld->Graphic.FindInMap("MinPosition")->Position().x - 0.01f);
}

TEST(Catalogue, ALookIsBoughtInThePickerAndTheCatalogueComesBack) {
    Browsing game;
    game.Open();
    game.Press(game.Row(game.Square));
    // Looks start at row 1 here: row 1 is the one for 40 and row 2 is FountainFor30.
    EXPECT_EQ(game.TextOf(game.Row(1) + "/UnlockBg/UclockImage/UclockPrice/NumberText"), "40");
    EXPECT_TRUE(game.Shows(game.Row(4) + "/LockBg"));
    game.Press(game.Row(2) + "/UnlockBg");
    game.Run(1);
    ASSERT_EQ(Home()->Status(), DecoUIStatus::Decoration);
    EXPECT_FALSE(game.Shows(Book + "MainGroup"));
    game.Back();  // the picker gets the key, and the catalogue comes back
    ASSERT_TRUE(game.Shows(Book + "MainGroup"));
    // The first visit ended with the back key, so the look is chosen again and this time
    // confirmed.
    game.Press(game.Row(2) + "/UnlockBg");
    game.Run(1);
    ASSERT_EQ(Home()->Status(), DecoUIStatus::Decoration);

    game.Press(HomePath + "WorldBuildGroup/BuildGroup/DetermineButton/DetermineButton");
    game.Run(4);
    EXPECT_TRUE(game.Shows(game.Row(2) + "/UnlockBg/ChenkIcon"));
    EXPECT_FALSE(game.Shows(game.Row(2) + "/UnlockBg/UclockImage/UclockPrice"));
    EXPECT_EQ(game.TextOf(Book + "DiamondRedNum/BgImage/__NumberText"), ToText(Held(ResourceId::RedGem)));
    game.Back();
    EXPECT_TRUE(game.TakesTaps());
    game.Restart();
    EXPECT_EQ(game.Standing(game.Fountain), game.FountainFor30);
}

TEST(Catalogue, AThemeIsPreviewedWholeButAppliedOnlyAsFarAsItIsOwned) {
    Browsing game;
    game.PreviewTeaParty();
    // 0/4 means that none of the theme's four looks is owned, yet the preview shows 1000041 in the
    // town.
    EXPECT_EQ(game.TextOf(game.Row(1) + "/BuildingText"), "0/4");
    EXPECT_TRUE(game.IsSeen(1000041));
    EXPECT_TRUE(game.Shows(game.Row(1) + "/CheckBG"));
    EXPECT_FALSE(game.Shows(game.Row(0) + "/CheckBG"));
    // The button is dimmed to 0.5 while nothing is owned, and pressing it then must not give the
    // teapot away.
    EXPECT_EQ(game.Find(Book + "ChangeButton/BtnImage")->Get<Surface>()->colour->r, 0.5f);
    game.Press(Book + "ChangeButton");
    EXPECT_FALSE(game.Item(game.Teapot)->IsOwned());
    game.Back();

    DecoManager::Current()->RewardAreaTheme(1, 1);
    Catalogue::Open(Catalogue::ViewMode::AreaStage, Catalogue::OpenSource::LongPress, 100);
    game.Run(0.5f);
    EXPECT_EQ(game.TextOf(game.Row(1) + "/BuildingText"), "2/4");
    // Both rows are applied in turn at GardenSpot: first the lawn, then the teapot. The check icon
    // has to move along, and 1 - row is the other row.
    for (auto [row, standing] : {std::pair{0, game.Lawn}, {1, game.Teapot}}) {
        game.Press(game.Row(row));
        game.Press(Book + "ChangeButton");
        EXPECT_EQ(game.Standing(game.GardenSpot), standing);
        EXPECT_TRUE(game.Shows(game.Row(row) + "/CheckedIcon"));
        EXPECT_FALSE(game.Shows(game.Row(1 - row) + "/CheckedIcon"));
    }
    // Applying the theme must not hand out the looks that are still missing.
    EXPECT_FALSE(game.Item(1000031)->IsOwned());
    // Opened straight at the area, the catalogue closes with one press; after a visit from the
    // list it takes two.
    game.Press(Book + "ComeBackButton");
    EXPECT_FALSE(IsUp<Catalogue>()) << "he came by a long press";
}

TEST(Catalogue, AFestivalPlacesOnlyWhatIsOwnedWhereItIsBuilt) {
    Browsing game;
    game.OpenSpring();
    EXPECT_FALSE(game.Shows(Book + "ChangeButton"));
    EXPECT_TRUE(game.Shows(game.Row(0) + "/UnlockBg/UclockImage/UclockText"));
    game.Press(Book + "ComeBackButton");
    game.Item(game.SpringFountain)->Buy();
    game.Item(game.SpringPicnic)->Buy();
    game.Press(game.Row(0));
    game.Press(Book + "ChangeButton");
    // Three cases meet here. The fountain is owned and its place is built, so it changes.
    // SpringMeadow has a built place but isn't owned, and SpringPicnic is owned but 101004 isn't
    // built, so neither of them is placed.
    EXPECT_EQ(game.Standing(game.Fountain), game.SpringFountain);
    EXPECT_NE(game.Standing(101003), game.SpringMeadow);
    EXPECT_NE(game.Standing(101004), game.SpringPicnic);
}

TEST(Catalogue, AFestivalCanBeAppliedOnceItsFirstLookIsTakenInThePicker) {
    Browsing game;
    // This puts the look on the area's own list without buying it, so it still has to be taken in
    // the picker.
    DecoWorld::AreaLib().at(101)->Data.Storage().AdvanceUnlockItems.Add(game.SpringFountain);
    game.OpenSpring();
    game.Press(game.Row(0) + "/UnlockBg");
    game.Run(1);
    game.Press(HomePath + "WorldBuildGroup/BuildGroup/DetermineButton/DetermineButton");
    game.Run(1);
    EXPECT_TRUE(game.Shows(game.Row(0) + "/UnlockBg/ChenkIcon"));
    EXPECT_TRUE(game.Shows(Book + "ChangeButton"));
}

TEST(Catalogue, AFestivalOnAPlaceThatIsOnlyBoughtBuildsItWithAllThatFollows) {
    Browsing game;
    OwnLookForLastPlace(game.SpringPicnic);
    game.PreviewSpring();
    game.Press(Book + "ChangeButton");
    // Applying builds 101004 this time, so the catalogue closes and gives way to what follows: the
    // window for the new area, which a tap closes, and then the bubble at 102001.
    EXPECT_FALSE(IsUp<Catalogue>());
    game.Run(4);
    EXPECT_EQ(game.Standing(101004), game.SpringPicnic);
    ASSERT_TRUE(IsUp<UIWorldNewAreaUnlockController>());
    game.Tap(Vec2{300, 300});
    game.Run(3);
    EXPECT_TRUE(game.TakesTaps());
    EXPECT_TRUE(DecoWorld::NodeLib().at(102001)->Graphic.BubbleButton->IsLive()) << "on to the next area";
}

TEST(Catalogue, DoesNotComeBackOverTheStoryOfAPlaceThatIsBuiltFromIt) {
    Browsing game;
    // Buying the node leaves its building to the picker, and a place built that way keeps the
    // catalogue from returning at the end. After a plain change of look it does return.
    DecoWorld::NodeLib().at(101004)->Buy();
    game.Item(game.SpringPicnic)->Buy();
    game.OpenSpring();
    game.Press(game.Row(2) + "/UnlockBg");
    game.Run(1);
    game.Press(HomePath + "WorldBuildGroup/BuildGroup/DetermineButton/DetermineButton");
    game.Run(4);
    EXPECT_EQ(game.Standing(101004), game.SpringPicnic);
    EXPECT_FALSE(IsUp<Catalogue>());
    EXPECT_TRUE(game.TakesTaps());
}

TEST(Catalogue, EachListBeginsAtItsTopAndTheAreasComeBackWhereTheyWere) {
    Browsing game;
    game.Open();
    game.Press(game.Row(3));
    EXPECT_EQ(game.Find(Book + "MainGroup/Scroll View")->Get<ScrollView>()->content->AnchoredPosition().y, 0);
    game.Press(Book + "ComeBackButton");
    game.Press(Book + "MainGroup/ToggleGroup/FestivalToggle");
    // The list is moved so that row 9 can be pressed; the page behind it must start at 0 and not
    // take over this offset.
    game.Find(Book + "MainGroup/Scroll View")->Get<ScrollView>()->SetPosition(Axis::Vertical, 0);
    game.Run(0.2f);
    game.Press(game.Row(9));
    EXPECT_EQ(game.Find(Book + "MainGroup/Scroll View")->Get<ScrollView>()->content->AnchoredPosition().y, 0);
}

TEST(Catalogue, WhatAnEventBringsCanBeChosenOnlyWithItsFiles) {
    Browsing game;
    LiveHooks::GetActivityDecoResNeedToDownload.Enter([](EActivityType) { return Map<Text, Text>{{"file", "1"}}; });
    // A cell takes taps when its button is enabled and its download mark is hidden.
    auto takesTaps = [](Ref<Node> cell) {
        return cell->Get<Button>()->IsEnabled() && !cell->Find("DownloadState")->IsActiveInHierarchy();
    };
    game.Open();
    game.Press(game.Row(game.Garden));
    EXPECT_FALSE(takesTaps(game.Find(game.Row(1))));
    game.Press(Book + "ComeBackButton");
    game.Press(Book + "MainGroup/ToggleGroup/FestivalToggle");
    EXPECT_FALSE(takesTaps(game.Find(game.Row(0))));
    game.Press(Book + "ComeBackButton");

    DecoManager::Current()->CurrentWorld->Select(DecoWorld::NodeLib().at(game.Fountain), 0, false);
    game.Run(1);
    // In the fountain's picker, ids below SpringFountain, such as 1010024, stay free; 1010025 and
    // above wait for files.
    for (Ref<DecoItemCellController> cell : Home()->node->AllBelow<DecoItemCellController>())
        EXPECT_EQ(takesTaps(cell->node), cell->Item()->Id < game.SpringFountain) << cell->Item()->Id;

    // This download finishes at once with success. The first hook still reports the missing file,
    // so it is the finish that frees the cell.
    LiveHooks::DownloadFiles.Enter([](const auto&, Function<void(bool)> onFinish, bool) {
        onFinish(true);
        return List<SharedDownload>();
    });
    Ref<Node> ofSpring = Home()->node->AllBelow<DecoItemCellController>()[4]->node;
    ofSpring->SetName("OfSpring");
    ASSERT_FALSE(takesTaps(ofSpring));
    game.Run(1);  // the town is still on its way
    game.Press(ofSpring->Path() + "/DownloadState");
    EXPECT_TRUE(takesTaps(ofSpring));
}

TEST(Catalogue, EveryWayOutEndsThePreview) {
    const std::pair<const char*, void (*)(Browsing&)> ways[] = {
        {"the button",
         [](Browsing& game) { game.Press(Book + "ComeBackButton"), game.Press(Book + "ComeBackButton"); }},
        {"the back key", [](Browsing& game) { game.Back(); }},
        {"a tap beside it", [](Browsing& game) { game.Tap(Vec2{1000, 400}); }},
        {"while it has stepped aside",
         [](Browsing&) {
             // The window is put into the home's cache and the cache is then cleared, so the
             // preview has to end without the window coming back.
             Home()->PushCacheUI(UIManager::GetOpenedWindow<Catalogue>());
             Home()->clearTempCachedUI();
         }},
    };
    // One game goes through eight rounds, four ways out for two previews, so each round must leave
    // the town as the next one needs it.
    Browsing game;
    for (auto [name, leave] : ways) {
        for (auto [preview, item] :
             {std::pair{&Browsing::PreviewSpring, game.SpringFountain}, {&Browsing::PreviewTeaParty, game.Teapot}}) {
            SCOPED_TRACE(name);
            (game.*preview)();
            game.Run(0.5f);
            ASSERT_TRUE(game.IsInPreview() && game.IsSeen(item));
            leave(game);
            game.Run(1);
            EXPECT_FALSE(game.IsInPreview() || game.IsSeen(item) || IsUp<Catalogue>());
            ASSERT_TRUE(game.TakesTaps());
        }
    }
    EXPECT_EQ(game.Standing(game.Fountain), game.PlainFountain);
}

TEST(Catalogue, AFestivalOfAnotherWorldLeadsThere) {
    Browsing game;
    DecoManager::Current()->SwitchWorld(2, true);
    game.Run(6, 0.04f);
    // The spring looks belong to world 1, so asking for the preview in world 2 takes a change of
    // world, and the six seconds leave time for it.
    game.PreviewSpring();
    game.Run(6, 0.04f);
    EXPECT_EQ(DecoManager::Current()->CurrentWorld->Id, 1);
    EXPECT_TRUE(game.IsSeen(game.SpringFountain));
    game.Press(Book + "ComeBackButton");
    game.Press(Book + "MainGroup/ToggleGroup/MapToggle");
    EXPECT_TRUE(game.Shows(game.Row(3))) << "the first world has more areas";
}

}  // namespace
}  // namespace deco
