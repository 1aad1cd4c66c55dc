/*
 * Plays the picker with which a player chooses the look of a building site or a themed area, and
 * checks what gets built, owned and paid and which screen is left. A test typically opens the
 * picker with OpenAt, may choose a cell with TapCell, and presses the tick or the cross. Building
 * and flying prices take game time, so the site is read only after Run has let them finish. Where
 * a look leads elsewhere, lambdas entered into Doors or FestivalSales record it. Many tests end by
 * asking whether the screen takes taps, which shows that no input lock was left behind.
 */
#include "engine/base/numbers.h"
#include "engine/base/strings.h"
#include "engine/ui/screen_points.h"
#include "game/deco/debug_building.h"
#include "game/deco/deco_hooks.h"
#include "game/deco/deco_manager.h"
#include "game/deco/notices/lack_notices.h"
#include "game/deco/widgets/bubble_button_controller.h"
#include "game/deco/widgets/deco_item_cell_controller.h"
#include "game/deco/widgets/long_press_arrow_component.h"
#include "game/guide/guide_sub_system.h"
#include "game/home/picker/festival_sales.h"
#include "game/live/activity_type.h"
#include "game/save/deco/storage_decoration.h"
#include "game/ui/doors.h"
#include "game/ui/home_buttons.h"
#include "game/ui/story_door.h"
#include "game/ui/ui_root.h"
#include "tests/home/at_home.h"
#include "tests/support/leave_shop.h"
#include "tests/support/reports.h"

namespace home {
namespace {

const Text Tick = HomePath + "WorldBuildGroup/BuildGroup/DetermineButton/DetermineButton";
const Text Cross = HomePath + "WorldBuildGroup/BuildGroup/CancelButton/CancelIButton";

// Looks of the shipped town.
constexpr int Fountain = 101002, PlainFountain = 1010021, OtherFountain = 1010022, FountainFor30 = 1010023;
constexpr int HalloweenFountain = 1010026, PremiumPalace = 1010014, CakeHouse = 1080055;
constexpr int SeventhLook = 1020027;

Ref<DecoItem> Look(int itemId) { return DecoWorld::ItemLib().at(itemId); }
Ref<DecoNode> Site(int nodeId) { return DecoWorld::NodeLib().at(nodeId); }

// A catalogue, as far as the picker knows one.
class SteppingAside : public UIWindowController, public ITempCacheUI {
    COMPONENT(SteppingAside)
public:
    // Stepping aside only switches the node off and on, while Close ends the window. The tests
    // rely on this difference: a hidden window is still there to come back, a closed one is no
    // longer up.
    void HideTemp() override { node->SetActive(false); }
    void ReShow() override { node->SetActive(true); }
    void Close() override { Disappear(); }

private:
    void PrivateAwake() override {}
};

struct Picking : AtHome {
    using AtHome::AtHome;

    // The site is bought and selected in its world before the event goes out, since the event
    // itself carries only the look. Buying does not build: the site stays unfinished until a look
    // is confirmed. Calling this again while the picker is open moves it to the new look.
    void OpenAt(int itemId) {
        Ref<DecoNode> site = Look(itemId)->Node;
        site->Buy();
        site->World().SelectedNode = site;
        EventDispatcher::Instance().DispatchEvent(SelectNodeEvent(false, itemId));
        Run(0.5f);
    }
    List<Ref<DecoItemCellController>> Cells() {
        List<Ref<DecoItemCellController>> cells;
        for (Ref cell : Home()->node->AllBelow<DecoItemCellController>()) cells.push_back(cell);
        return cells;
    }
    // Gives 0 when no cell is selected, which includes the case that there are no cells at all.
    int Selected() {
        for (Ref cell : Cells())
            if (cell->IsSelected()) return cell->Item()->Id;
        return 0;
    }
    // Press takes a path, so the cell first gets a name of its own that tells it from its
    // siblings. The index counts in the order of Cells() and must be within it.
    void TapCell(int index) {
        Ref<Node> cell = Cells()[index]->node;
        cell->SetName(Format("Cell{0}", index));
        Press(cell->Path());
    }
};

// The one key held at the start pays for the site through its bubble. From then on the picker
// can't be cancelled: the cross is hidden and Back leaves it open, until a look has been built.
TEST(Picker, LeadsFromAPaidBubbleToAFinishedBuilding) {
    Picking game({.has = "501,1"});
    Site(Fountain)->World().FocusNode(Fountain);
    game.Run(2);
    Ref<Node> bubble = Site(Fountain)->Graphic.BubbleButton->node;
    bubble->SetName("Bubble");
    game.Press(bubble->Path());
    game.Tap(bubble->Path() + "/MessageGroup");
    game.Run(2.5f);
    ASSERT_EQ(Home()->Status(), DecoUIStatus::Decoration);
    EXPECT_FALSE(IsShownAtHome("WorldBuildGroup/BuildGroup/CancelButton/CancelIButton"));
    EXPECT_EQ(game.Cells().size(), 6);
    EXPECT_EQ(game.Selected(), PlainFountain);
    game.Back();
    EXPECT_EQ(Home()->Status(), DecoUIStatus::Decoration);

    game.TapCell(1);
    game.Press(Tick);
    // Input is locked while the building goes up and must be free again four seconds later.
    EXPECT_FALSE(game.TakesTaps());
    game.Run(4);
    EXPECT_TRUE(game.TakesTaps());
    // After a restart the state comes from the save, so this shows that the look and the spent key
    // were stored.
    game.Restart();
    EXPECT_TRUE(Site(Fountain)->IsFinish());
    EXPECT_EQ(Site(Fountain)->CurrentItem(), Look(OtherFountain));
    EXPECT_EQ(Held(ResourceId::Key), 0);

    Site(Fountain)->World().FocusNode(Fountain);
    game.Run(2);
    // The building's world position is projected to the screen and the finger held 40 above it.
    // The arrow of the long press shows within 0.4 seconds, and a second later the picker is open
    // on the current look.
    Vec2 onIt = WorldToScreen(Site(Fountain)->SceneObject()->Position(), DecoManager::Current()->GetCamera());
    game.TestGame::Press(onIt + Vec2{0, 40});
    game.Run(0.4f);
    EXPECT_TRUE(UIRoot::Instance().mRoot->GetBelow<LongPressArrowComponent>());
    game.Run(1);
    EXPECT_EQ(game.Selected(), OtherFountain);
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST(Picker, OffersAThemeAreaItsThemesAndPutsUpOnlyAnOwnedOne) {
    constexpr int Garden = 100, TeaParty = 1, GardenSpot = 100001, Lawn = 1000010, Teapot = 1000011;
    Picking game;
    Ref<DecoArea> garden = DecoWorld::AreaLib().at(Garden);
    // Opens the area's picker, checks that the selected cell is the theme now shown, then taps the
    // wanted theme and the tick. The ASSERT leaves only this lambda, not the test around it.
    auto choose = [&](int themeId) {
        EventDispatcher::Instance().DispatchEvent(SelectThemeAreaEvent(Garden));
        game.Run(0.5f);
        List<Ref<DecoItemCellController>> cells = game.Cells();
        auto shown =
            std::ranges::find_if(cells, &DecoItemCellController::IsSelected, &Ref<DecoItemCellController>::Get);
        ASSERT_NE(shown, cells.end());
        EXPECT_EQ((*shown)->Theme(), garden->ShownThemeStage());
        auto wanted = std::ranges::find(cells, themeId, [](auto cell) { return cell->Theme()->themeid; });
        game.TapCell(int(wanted - cells.begin()));
        game.Press(Tick);
    };
    // The theme isn't owned yet, so the tick must leave the picker open and the spot with its
    // lawn.
    choose(TeaParty);
    EXPECT_EQ(Home()->Status(), DecoUIStatus::Decoration);
    EXPECT_EQ(Site(GardenSpot)->CurrentItem(), Look(Lawn));

    // An entry in the theme dictionary makes the theme owned, whatever its value; here it is 0.
    // The same choice now goes through, and the spot carries the teapot even after a restart.
    garden->Data.Storage().ThemeInfoDic.Set(TeaParty, 0);
    choose(TeaParty);
    EXPECT_TRUE(game.TakesTaps());
    game.OpenAt(FountainFor30);
    EXPECT_EQ(game.Selected(), FountainFor30);
    game.Restart();
    EXPECT_EQ(Site(GardenSpot)->CurrentItem(), Look(Teapot));
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

// The look costs 30 of the 50 rubies, so 20 must be left however often the buttons are tapped.
TEST(Picker, TakesAPriceOnceAndBuildsWhenItHasFlown) {
    Picking game({.has = "601,50"});
    game.OpenAt(PlainFountain);
    Ref<Sprite> tick = game.Find(Tick + "/BtnImage")->Get<Image>()->sprite;
    game.TapCell(2);
    // The tick changes its picture when a look with a price is chosen.
    EXPECT_NE(*game.Find(Tick + "/BtnImage")->Get<Image>()->sprite, tick);
    // The first tap pays. The second tick must not pay again, and the cross must not call off what
    // is already paid.
    for (const Text& impatiently : {Tick, Tick, Cross}) game.Tap(impatiently);
    // The look is owned at once, but the site is finished only when the price has flown.
    EXPECT_TRUE(Look(FountainFor30)->IsOwned());
    EXPECT_FALSE(Site(Fountain)->IsFinish());
    game.Run(5);
    EXPECT_EQ(Site(Fountain)->CurrentItem(), Look(FountainFor30));
    EXPECT_EQ(game.BarText("DiamondRedNum"), "20");
    EXPECT_THAT(Reported("amount=-"), testing::ElementsAre(testing::EndsWith("PuchaseDecorationGem data1=RedGem")));

    // Confirming a look that is owned already costs nothing.
    game.OpenAt(FountainFor30);
    game.Press(Tick);
    EXPECT_EQ(Held(ResourceId::RedGem), 20);
    EXPECT_TRUE(game.TakesTaps());
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

// The second tap hits the same pixel when the picker may already be closing, so it could reach
// whatever lies beneath. The pauses try this at once, after 0.1 and after 0.25 seconds.
TEST(Picker, ADoubleTapOnItsButtonsOpensNothingThatLiesUnderThem) {
    for (const Text& button : {Tick, Cross})
        for (float pause : {0.0f, 0.1f, 0.25f}) {
            Picking game;
            // The site gets a look of its own first, so that the cross has something to return to:
            // it must leave the plain fountain, while the tick builds the other one.
            Site(Fountain)->ChangeItem(PlainFountain);
            game.OpenAt(OtherFountain);
            Vec2 pixel = game.PixelOf(button);
            game.Tap(pixel);
            game.Run(pause);
            game.Tap(pixel);
            game.Run(2, 0.05f);
            EXPECT_TRUE(game.TakesTaps()) << button.Chars() << " after " << pause;
            EXPECT_EQ(Site(Fountain)->CurrentItem(), Look(button == Tick ? OtherFountain : PlainFountain));
        }
}

// One look belongs to an event that isn't running, the other costs rubies that the player lacks.
// The guide points at the tick, so if it held on after the refusal, the player could never tap
// another cell.
TEST(Picker, AGuideToItsTickLetsGoOfWhoHasChosenALookThatHeCanNotHave) {
    constexpr int KeepIt = 5;
    for (int refused : {HalloweenFountain, FountainFor30}) {
        Picking game;
        game.OpenAt(refused);
        GuideSubSystem::Instance().DebugTrigger(KeepIt);
        game.Run(1);
        ASSERT_TRUE(GuideSubSystem::Instance().IsShowingGuide());
        game.Press(Tick);
        // Only the lack of rubies opens a notice, which has to be closed before the cells can be
        // reached.
        if (refused == FountainFor30) game.Back();
        game.TapCell(0);
        game.Press(Tick);
        game.Run(4, 0.05f);
        EXPECT_EQ(Site(Fountain)->CurrentItem(), Look(PlainFountain));
    }
}

// Owning a look before the site is built must not count as finishing the site. The story is due
// once, when the first look is confirmed, whether that is the look won or a plain one.
TEST(Picker, APlaceBuiltWithALookWonBeforeItWasBoughtAlsoGetsItsStory) {
    for (int choice : {HalloweenFountain, PlainFountain}) {
        Picking game;
        int stories = 0;
        Doors::Story.Enter([&](StoryTrigger position, TextView param, auto, auto) {
            // Counts only the finishing of this very site; other story triggers pass through the
            // same door.
            stories += position == StoryTrigger::FinishNode && param == ToText(Fountain);
            return false;
        });
        Look(HalloweenFountain)->Buy();
        for (int expected : {1, 1}) {  // changing the look later tells nothing
            game.OpenAt(choice);
            game.Press(Tick);
            game.Run(4, 0.05f);
            EXPECT_EQ(Site(Fountain)->CurrentItem(), Look(choice));
            EXPECT_EQ(stories, expected) << choice;
            EXPECT_TRUE(game.TakesTaps());
        }
    }
}

// With 29 rubies the look at 30 is one short. The first Back closes the notice and returns to the
// same choice, the second leaves the picker, and nothing has been spent, owned or built.
TEST(Picker, ComesBackWithItsChoiceAfterTheNoticeOfLackingRubies) {
    Picking game({.has = "601,29"});
    game.OpenAt(FountainFor30);
    game.Press(Tick);
    EXPECT_TRUE(IsUp<NoticeLackOfCrystalController>());
    game.Back();
    EXPECT_EQ(Home()->Status(), DecoUIStatus::Decoration);
    EXPECT_EQ(game.Selected(), FountainFor30);
    game.Back();
    EXPECT_TRUE(game.TakesTaps());
    EXPECT_EQ(Held(ResourceId::RedGem), 29);
    EXPECT_FALSE(Look(FountainFor30)->IsOwned() || Site(Fountain)->IsFinish());
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST(Picker, WhoHasNoRubiesIsOfferedEnoughForAnyLook) {
    int dearest = 0;
    Picking game;
    // Only looks priced in rubies count, since prices in other resources can't be compared with
    // the pack.
    for (const auto& [id, look] : DecoWorld::ItemLib())
        if (look->Config.openResource == int(ResourceId::RedGem)) dearest = std::max(dearest, look->Config.price);
    game.OpenAt(FountainFor30);
    game.Press(Tick);
    Text largerPack = game.TextOf(Windows + "NoticeLackOfCrystal(Clone)/notice/MiddleGroup/CrystalGroup/CrystalItem2/" +
                                  "QuantityGroup/QuantityText");
    // The label carries a multiplication sign, which must go before the number can be parsed.
    EXPECT_GE(ParseInt(Replace(largerPack, "×", "")), dearest);
    // Keeps the comparison above from passing merely because no look with a ruby price was found.
    EXPECT_GT(dearest, 0);
}

// Takes the longer way round, through the notice's button into the shop and back; the choice must
// survive both windows.
TEST(Picker, ComesBackWithItsChoiceFromTheShopThatTheNoticeLeadsTo) {
    Picking game({.has = "601,29"});
    game.OpenAt(FountainFor30);
    game.Press(Tick);
    game.Press(Windows + "NoticeLackOfCrystal(Clone)/notice/MiddleGroup/ButtonObject/Button");
    game.Run(1);
    LeaveShop(game);
    game.Run(0.5f);
    EXPECT_EQ(Home()->Status(), DecoUIStatus::Decoration);
    EXPECT_EQ(game.Selected(), FountainFor30);
    game.Press(Cross);
    EXPECT_TRUE(game.TakesTaps());
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

// The tick opens another screen over home, which pauses it. Coming back without having earned the
// look must change neither its ownership nor what stands on the site.
TEST(Picker, LooksThatAreEarnedElsewhereLeadThereAndBackHomeUnbuilt) {
    for (int look : {PremiumPalace, CakeHouse}) {
        Picking game({.pastLevel = 2153});
        game.Run(3);
        Ref<DecoItem> before = Look(look)->Node->CurrentItem();
        game.OpenAt(look);
        game.Press(Tick);
        game.Run(1);
        EXPECT_TRUE(Home()->Pausing) << look;
        game.Back();
        game.Run(1);
        EXPECT_TRUE(game.TakesTaps()) << look;
        EXPECT_FALSE(Look(look)->IsOwned());
        EXPECT_EQ(Look(look)->Node->CurrentItem(), before);
    }
}

TEST(Picker, TheBackKeyAtAnyMomentLeavesAScreenThatTakesTaps) {
    // A negative moment means that the tick is never tapped; the game then just runs for that many
    // seconds. The others press Back at different stages of paying and building. Once the tick is
    // tapped the look must get built, and without it never.
    for (float moment : {-1.0f, 0.1f, 0.6f, 0.9f, 1.5f, 2.4f}) {
        Picking game({.has = "601,30"});
        game.OpenAt(FountainFor30);
        if (moment > 0) game.Tap(Tick);
        game.Run(std::abs(moment));
        game.Back();
        game.Back();
        game.Run(5, 0.05f);
        if (Home()->Pausing) game.Back();  // the question whether to quit
        game.Run(1, 0.05f);
        EXPECT_TRUE(game.TakesTaps()) << moment;
        EXPECT_EQ(Site(Fountain)->CurrentItem() == Look(FountainFor30), moment > 0) << moment;
    }
}

// Rewards fly over the open picker for a while; its cross must still work when they have landed.
TEST(Picker, CanStillBeLeftAfterMailHasFlownOverIt) {
    Picking game;
    game.OpenAt(PlainFountain);
    EventDispatcher::Instance().DispatchEvent(FlyRewardsEvent({{ResourceId::Coin, 50}}));
    game.Run(2.5f);
    game.Press(Cross);
    EXPECT_TRUE(game.TakesTaps());
}

// The player starts with 10 event coins. A look unlocked in advance is free while the event is
// closed, but once the event is open its offer decides: an empty offer refuses even an unlocked
// look. A price of 11 is too dear, and a price of 7 leaves 3.
TEST(Picker, AnEventsLookIsHadOnlyOnItsEventsTerms) {
    enum class Outcome { Refused, Built, Window };
    struct Case {
        const char* name;
        std::optional<FestivalOffer> offer;  // none: the event is closed
        bool isUnlockedInAdvance;
        Outcome outcome;
        int coinsLeft;
    };
    int windows = 0, bought = 0;
    const Case cases[] = {
        {"closed", {}, false, Outcome::Refused, 10},
        {"closed, but unlocked in advance", {}, true, Outcome::Built, 10},
        {"not for sale", FestivalOffer{}, true, Outcome::Refused, 10},
        {"too dear", FestivalOffer{.price = 11}, false, Outcome::Refused, 10},
        {"sold", FestivalOffer{.price = 7, .onBought = [&] { ++bought; }}, false, Outcome::Built, 3},
        {"won elsewhere", FestivalOffer{.openWindow = [&] { ++windows; }}, false, Outcome::Window, 10},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.name);
        windows = 0;
        Picking game({.has = "5001,10"});
        // The second lambda reads the offer without a check, so it may be called only while the
        // first reports the event as open.
        FestivalSales::Enter(
            EActivityType::OPS_EVENT_TYPE_HALLOWEEN2021,
            {[&] { return c.offer.has_value(); }, [&](int) { return *c.offer; }, ResourceId::HalloweenCoin});
        // This cost is 7 in every case, yet coins may go only in the "sold" case, where the offer
        // itself has that price.
        DecoHooks::HalloweenBuildingCost.Enter([](int) { return UIItemData{ResourceId::HalloweenCoin, 7}; });
        if (c.isUnlockedInAdvance) Site(Fountain)->Area().Data.Storage().AdvanceUnlockItems.Add(HalloweenFountain);
        game.OpenAt(HalloweenFountain);
        EXPECT_EQ(IsShownAtHome("UIWorldMainTopGroupStateMain/HalloweenCurrencyNum"), c.offer.has_value());
        game.Press(Tick);
        // The describing text appears only on a refusal and is looked for right after the press,
        // before time passes.
        EXPECT_EQ(bool(Home()->node->FindDescendant("DescribeText")), c.outcome == Outcome::Refused);
        game.Run(4, 0.05f);
        EXPECT_EQ(Look(HalloweenFountain)->IsOwned(), c.outcome == Outcome::Built);
        EXPECT_EQ(Home()->Status(), c.outcome == Outcome::Built ? DecoUIStatus::Normal : DecoUIStatus::Decoration);
        // Exactly one window must open in that case and none in the others, as the flag counts as
        // 1 or 0.
        EXPECT_EQ(windows, c.outcome == Outcome::Window);
        EXPECT_EQ(Held(ResourceId::HalloweenCoin), c.coinsLeft);
    }
    // The purchase callback must have run once over all the cases, because this counter isn't
    // reset between them.
    EXPECT_EQ(bought, 1);
}

// The first visit to the cake house opens nothing, since the Gachapon button is entered only at
// the end of each round. The palace then opens the shop with its item, and the second visit to the
// cake house opens the food models with theme 101.
TEST(Picker, LeadsToWhereAPrizeIsWon) {
    Picking game;
    List<int> opened;
    Doors::PremiumShop.Enter([&](int itemId) { opened.push_back(itemId); });
    Doors::FoodModels.Enter([&](int themeId) { opened.push_back(themeId); });
    for (int itemId : {CakeHouse, PremiumPalace, CakeHouse}) {
        game.OpenAt(itemId);
        game.Press(Tick);
        EXPECT_FALSE(Look(itemId)->IsOwned());
        HomeButtons::Enter(HomeButton::Gachapon, {.open = [] {}});
    }
    EXPECT_EQ(opened, (List<int>{PremiumPalace, 101}));
}

// The hit test at the last cell's own pixel shows that it was scrolled into view, not merely
// created. Choosing the first look, six ids lower, must scroll back to the start, and a site with
// four looks must leave none of the seven cells over.
TEST(Picker, MoreThanSixLooksScrollToTheChosenOne) {
    Picking game;
    game.OpenAt(SeventhLook);
    ASSERT_EQ(game.Cells().size(), 7);
    Ref<Node> last = game.Cells().back()->node;
    last->SetName("Last");
    EXPECT_TRUE(HitsAt(game.PixelOf(last->Path()))[0]->IsBelow(last.Get()));
    game.OpenAt(SeventhLook - 6);
    EXPECT_EQ(last->Parent()->AnchoredPosition().x, 0);
    game.OpenAt(PremiumPalace);
    EXPECT_EQ(game.Cells().size(), 4);
}

// The window is hidden while the picker is open and must return after either button, with home
// hidden behind it again as before. The tick is also tried with a reward flight begun beforehand.
TEST(Picker, AWindowThatHasSteppedAsideComesBackAfterwards) {
    for (const Text& button : {Cross, Tick}) {
        bool isRewardInTheAir = button == Tick;
        Picking game;
        deco::DebugBuildNode(*Site(Fountain));
        // The template has to exist before the window is opened from it.
        game.assets.Put("Prefabs/UI/Aside.xml", R"(<template><node name="Aside"/></template>)");
        Ref<SteppingAside> window = UIManager::OpenWindow<SteppingAside>("Aside");
        game.OpenAt(PlainFountain);
        EXPECT_EQ(Home()->Status(), DecoUIStatus::Hide);
        if (isRewardInTheAir) Home()->FlyFromBegin();
        Home()->PushCacheUI(window);
        game.OpenAt(PlainFountain);
        EXPECT_FALSE(window->node->IsActive());
        game.Press(button);
        game.Run(4, 0.05f);
        EXPECT_TRUE(window->node->IsActive());
        EXPECT_EQ(Home()->Status(), DecoUIStatus::Hide);
        game.Back();
        EXPECT_TRUE(game.TakesTaps());
    }
}

// Here the event answers the tick with a window of its own. The one that stepped aside must then
// be closed rather than shown again, and the picker must have no selected cell left.
TEST(Picker, AWindowThatHasSteppedAsideEndsWhereAnEventOpensItsOwn) {
    Picking game;
    game.assets.Put("Prefabs/UI/Aside.xml", R"(<template><node name="Aside"/></template>)");
    FestivalSales::Enter(
        EActivityType::OPS_EVENT_TYPE_HALLOWEEN2021,
        {.isOpen = [] { return true; },
         .offerOf = [](int) { return FestivalOffer{.openWindow = &NoticeLackOfCrystalController::Open}; }});
    Home()->PushCacheUI(UIManager::OpenWindow<SteppingAside>("Aside"));
    game.OpenAt(HalloweenFountain);
    game.Press(Tick);
    EXPECT_TRUE(IsUp<NoticeLackOfCrystalController>());
    EXPECT_FALSE(IsUp<SteppingAside>());
    EXPECT_EQ(game.Selected(), 0);
}

// The ruby notice also ends the window that stepped aside, but unlike the event's window it leads
// back to the picker, which the cross can still leave.
TEST(Picker, AWindowThatHasSteppedAsideEndsWhereTheRubiesDoNotSuffice) {
    Picking game({.has = "601,29"});
    game.assets.Put("Prefabs/UI/Aside.xml", R"(<template><node name="Aside"/></template>)");
    Home()->PushCacheUI(UIManager::OpenWindow<SteppingAside>("Aside"));
    game.OpenAt(FountainFor30);
    game.Press(Tick);
    EXPECT_TRUE(IsUp<NoticeLackOfCrystalController>());
    EXPECT_FALSE(IsUp<SteppingAside>());
    game.Back();
    game.Press(Cross);
    EXPECT_TRUE(game.TakesTaps());
}

}  // namespace
}  // namespace home
