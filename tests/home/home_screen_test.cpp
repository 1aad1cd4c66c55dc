/*
 * Drives the home screen by presses, taps and game time, and looks at what is then shown, open or
 * reported. Much of it turns on timing: flights of prizes rest the buttons, notices and tips leave
 * by themselves, and popups cut in, so tests step to just before and just after such moments.
 * Others follow the play button or a reminder to the town's next building bubble. Tests build an
 * AtHome first, and those that loop over timings or screens build a new one for each case.
 */
#include "game/ads/ad_logic_manager.h"
#include "game/ads/offers/free_reward_windows.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/core/events/social_events.h"
#include "game/deco/deco_manager.h"
#include "game/guide/teaching.h"
#include "game/guide/ui_guide_custom_controller.h"
#include "game/home/level_window/level_property_controller.h"
#include "game/home/screen/rebuild_controller.h"
#include "game/progress/client_mgr.h"
#include "game/progress/energy_notice_controller.h"
#include "game/ui/common_text_ui_controller.h"
#include "game/ui/common_windows.h"
#include "game/ui/home_buttons.h"
#include "game/ui/notice_controller.h"
#include "game/ui/popup_manager.h"
#include "tests/home/at_home.h"
#include "tests/support/leave_shop.h"
#include "tests/support/reports.h"
#include "tests/support/videos.h"

namespace home {
namespace {

// These paths start below HomePath: IsShownAtHome takes them as they are, while Press and TextOf
// need HomePath in front.
const Text SideButtons = "RightGroup/FunctionGroup/";
const Text CameraButton = "LeftGroup/CameraButtonLayout/CameraButton";

// Looks only at the direct children of the home node and skips those without a describe text, so
// an empty list means that no notice hangs there.
List<Text> FloatingNotices() {
    List<Text> lines;
    for (Ref<Node> child : Home()->node->Children())
        if (Ref<Node> text = child->Find("Bg/DescribeText")) lines.push_back(text->Get<Label>()->text);
    return lines;
}

TEST(HomeScreen, TheBackKeyClosesThePopupAndThenAsksToQuit) {
    AtHome game;
    ASSERT_TRUE(game.TakesTaps());
    game.Press(BarsPath + "LifeNum");
    EXPECT_EQ(Home()->Status(), DecoUIStatus::Hide);
    game.Back();
    EXPECT_FALSE(IsUp<EnergyNoticeController>() || IsUp<NoticeController>());
    EXPECT_TRUE(game.TakesTaps());
    // With nothing left to close, the same key now brings up the question whether to quit, and a
    // third press takes that question away again.
    game.Back();
    EXPECT_TRUE(IsUp<NoticeController>());
    game.Back();
    EXPECT_TRUE(game.TakesTaps());
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST(HomeScreen, PrizesCountInWhileTheButtonsRest) {
    AtHome game;
    int taps = 0, flightsEnded = 0, countsEnded = 0;
    HomeButtons::Enter(HomeButton::Dress, {.open = [&] { ++taps; }});
    HomeHooks::Instance().FlightEnded.Add(Home().Get(), [&] { ++flightsEnded; });
    HomeHooks::Instance().CountEnded.Add(Home().Get(), [&] { ++countsEnded; });
    // Three prizes make three flights but only two counts: the coins and the gems count up in the
    // bar, the third prize just lands. The bar must not run ahead, so the gems read 25 until their
    // flight is in and 30 = 25 + 5 afterwards.
    Home()->FlyPendingItemListToResBar({{ResourceId::Coin, 2}, {ResourceId::Gem, 5}, {ResourceId::SupperCook, 1}});
    game.Tap(BarsPath + "PersonalGroup");
    EXPECT_EQ(game.BarText("HomeCoinNum"), "198");
    EXPECT_EQ(game.BarText("DiamondNum"), "25");
    game.Run(1.3f);
    game.Tap(BarsPath + "PersonalGroup");
    // Taps during the flights are swallowed, not saved up: the one made at once and the one after
    // 1.3 seconds never reach the button, so the third tap below brings the total to 1.
    EXPECT_EQ(taps, 0);
    game.Run(1.1f);
    game.Tap(BarsPath + "PersonalGroup");
    EXPECT_EQ(game.BarText("DiamondNum"), "30");
    EXPECT_EQ(std::tuple(taps, flightsEnded, countsEnded), std::tuple(1, 3, 2));
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST(HomeScreen, AFlightThatNeverEndsItsCountRestsTheButtonsForAWhileOnly) {
    AtHome game;
    Home()->FlyFromBegin();
    // The home screen returns to normal although nothing has ended the flight, so only a time
    // limit can free the buttons. The two checks put that limit between 2.4 and 2.6 seconds.
    Home()->OnUIStatusChanged(DecoUIEvent(DecoUIStatus::Normal));
    game.Run(2.4f);
    EXPECT_FALSE(game.TakesTaps());
    game.Run(0.2f);
    EXPECT_TRUE(game.TakesTaps());
}

TEST(HomeScreen, EachNewFlightMayTakeItsTime) {
    AtHome game;
    // Each flight starts 1.5 seconds after the last, 4.5 seconds in all. A limit of about 2.5
    // seconds counted from the first flight would run out during the second, so every start has to
    // begin the time anew.
    for (int flight = 0; flight < 3; ++flight) {
        Home()->FlyFromBegin();
        game.Run(1.5f);
    }
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST(HomeScreen, AFlightToAButtonWaitsForNoCountThatEndsInSilence) {
    // The coins change 0, 20, 40 and 60 frames into the flight, that is after 0, 1/3, 2/3 and 1
    // second, to meet it at different stages.
    for (int frames = 0; frames < 80; frames += 20) {
        AtHome game;
        Home()->FlyPendingItemListToResBar({{ResourceId::GachaCoin, 1}});
        game.Run(frames / 60.0f);
        UserDataMoudule::AddRes(ResourceId::Coin, 5, {});
        EventDispatcher::Instance().DispatchEvent(ResChangeEvent(ResourceId::Coin, ResHostUI::None));
        // Four seconds outlast the limit on resting buttons, so a flight still waiting for the
        // coins' count would have run into it by now.
        game.Run(4);
        EXPECT_THAT(game.errors, testing::IsEmpty()) << frames;
    }
}

TEST(HomeScreen, ComesBackWhereverAFlightAndAPopupCutIntoEachOther) {
    // The sign tells the order and the size the gap: -10 opens the popup and starts the flight 10
    // frames later, 10 does the reverse. With five times for the popup to stay open this makes ten
    // cases.
    for (int framesToPopup : {-10, 10}) {
        for (int framesOpen : {15, 30, 45, 60, 120}) {
            AtHome game;
            auto fly = [] {
                EventDispatcher::Instance().DispatchEvent(FlyRewardsEvent({{ResourceId::SupperCook, 1}}));
            };
            framesToPopup < 0 ? EnergyNoticeController::Open() : fly();
            game.Run(std::abs(framesToPopup) / 60.0f);
            framesToPopup < 0 ? fly() : EnergyNoticeController::Open();
            game.Run(framesOpen / 60.0f);
            game.Back();
            // The buttons have to be back this soon after the popup closes, whatever part of the
            // flight it covered.
            game.Run(0.6f);
            EXPECT_TRUE(game.TakesTaps()) << framesToPopup << " " << framesOpen;
            EXPECT_THAT(game.errors, testing::IsEmpty());
        }
    }
}

TEST(HomeScreen, AWindowThatClosesTakesItsFloatingNoticeAlong) {
    // The window closes after 2 seconds, while the notice is still up, or within a frame of 2.5
    // seconds, about when a notice leaves by itself. Whichever goes first, the other must not
    // touch a node that is gone.
    for (int frames : {120, 149, 150, 151}) {
        AtHome game;
        game.Press(BarsPath + "LifeNum");
        Ref window = UIManager::GetOpenedWindow<EnergyNoticeController>();
        CallAfter(frames / 60.0f, [window] { window->CloseWindowWithinUIMgr(); });
        HomeScreen::ShowFloatingNoticeAtScreenCenter("UI_button_ok", window->node);
        game.Run(4);
        EXPECT_THAT(game.errors, testing::IsEmpty()) << frames;
    }
}

TEST(HomeScreen, AButtonFollowsItsFeature) {
    AtHome game;
    bool isOpen = false;
    int opened = 0, count = 0;
    // The callbacks read the locals by reference, so changing isOpen or count later changes what
    // the buttons see without entering them again. The last one gives the level that unlocks the
    // feature: 2031 is restaurant 2, level 3, stage 1, and shows as 18-1 because the count goes on
    // from the 15 levels of restaurant 1.
    HomeEntry entry{[&] { ++opened; }, [&] { return isOpen; }, [&] { return count; }, [] { return Text("2d"); },
                    [] { return 2031; }};
    const Text fund = "UIWorldMainTopGroupStateMain/TopGroup/FundRoot/FundButton", gacha = "MainGroup/GachaButton/";
    HomeButtons::Enter(HomeButton::BeginnerHelp, entry);
    HomeButtons::Enter(HomeButton::Gachapon, entry);
    count = 3;
    // A little over a second gives the buttons time to ask their entries again; a change does not
    // show at once.
    game.Run(1.1f);
    // While the feature is closed, the fund button is hidden altogether, but the gacha button
    // stays with its lock to tap. Neither may show the count of 3 yet.
    EXPECT_FALSE(IsShownAtHome(fund) || IsShownAtHome(gacha + "TaskFinishState"));
    game.Tap(HomePath + gacha + "LockState");
    EXPECT_EQ(FloatingNotices(), List<Text>{"Win level 18-1 to unlock this."});

    isOpen = true;
    game.Run(2.6f);
    EXPECT_THAT(FloatingNotices(), testing::IsEmpty());
    EXPECT_EQ(game.TextOf(HomePath + fund + "/BtnImage/Reminder/Text"), "3");
    EXPECT_EQ(game.TextOf(HomePath + fund + "/BtnImage/Time/TimeText"), "2d");
    game.Tap(HomePath + fund);
    game.Tap(HomePath + gacha + "ButtonBg");
    // No refresh is waited for here, so the button may still look open. The tap has to ask the
    // entry itself, and opened stays at the two taps made before.
    isOpen = false;
    game.Tap(HomePath + fund);
    EXPECT_EQ(opened, 2);
}

TEST(HomeScreen, MailTakesThePlaceOfTheFreeBuildings) {
    AtHome game;
    HomeButtons::Enter(HomeButton::Welfare, {.open = [] {}});
    // Two mails bring up the mailbox in place of the welfare button, and zero mails must swap them
    // back.
    for (int mails : {2, 0}) {
        EventDispatcher::Instance().DispatchEvent(RefreshMailEvent(mails));
        game.Run(1.1f);
        EXPECT_EQ(IsShownAtHome(SideButtons + "UIMaiboxButton"), mails > 0);
        EXPECT_EQ(IsShownAtHome(SideButtons + "UIWelfareButton"), mails == 0);
    }
}

TEST(HomeScreen, TheVideoButtonSaysWhyThereIsNoneAndReportsOnceForEach) {
    AtHome game;
    const Text button = SideButtons + "VideoButton";
    game.Run(3);
    game.Press(HomePath + button);
    EXPECT_THAT(game.TextOf(HomePath + button + "/TabImage/MapIDText").View(), testing::HasSubstr("Try again soon"));
    game.Press(HomePath + button);
    // The tip is still up 0.4 seconds after the second press and gone after 0.9.
    game.Run(0.4f);
    EXPECT_TRUE(IsShownAtHome(button + "/TabImage"));
    game.Run(0.5f);
    EXPECT_FALSE(IsShownAtHome(button + "/TabImage"));
    game.Run(6, 0.1f);
    // Two presses and several seconds of waiting without a video make a single report, not one for
    // each press or refresh.
    EXPECT_EQ(Reported("Newuserlevel placement=VideoGemButton").size(), 1);

    OfferVideos(game);
    game.Run(1.1f);
    game.Press(HomePath + button);
    EXPECT_TRUE(IsUp<RVFreeRewardController>());
}

TEST(HomeScreen, TheStoreOpensOnceItsPlaceIsBuilt) {
    AtHome game;
    game.Press(HomePath + "RightGroup/StoreButton");
    EXPECT_TRUE(IsUp<NoticeController>());
    game.Back();
    // The config names the building site on which the store depends; once that node is finished,
    // the same button no longer answers with a notice.
    int condition = GameConfigManager::Instance().GlobalConfig.ShopUnlockCondition;
    DecoManager::Current()->FindNode(condition)->MarkNodeFinish();
    game.Press(HomePath + "RightGroup/StoreButton");
    EXPECT_FALSE(IsUp<NoticeController>());
    LeaveShop(game);
}

TEST(HomeScreen, EachFeaturesButtonOpensAWindowThatTheBackKeyLeaves) {
    AtHome game({.pastLevel = 2153, .has = "501,15"});
    game.Run(3);
    for (const char* button :
         {"RightGroup/MenuButton/ButtonBg", "MainGroup/DecorationButton/ButtonBg", "MainGroup/SocietyButton/ButtonBg",
          "MainGroup/StoryButton/ButtonBg", "MainGroup/GachaButton/ButtonBg",
          "MainGroup/PremiumDecorationButton/ButtonBg", "UIWorldMainTopGroupStateMain/DiamondNum/BgImage/__AddButton",
          "UIWorldMainTopGroupStateMain/TopGroup/SpecialCustomerRoot/SpecialCustomerButton"}) {
        game.Press(HomePath + button);
        game.Run(1);
        EXPECT_TRUE(Home()->Pausing) << button;
        game.Back();
        game.Run(1);
        // Asserted rather than expected, since a window left open would cover the next button and
        // make all further presses meaningless.
        ASSERT_TRUE(game.TakesTaps()) << button;
    }
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST(HomeScreen, AFloatingTipLeavesItOpenToTapsAndToTheBackKey) {
    for (bool overPopup : {false, true}) {
        AtHome game;
        if (overPopup) EnergyNoticeController::Open();
        CommonUtils::ShowCommonTip("UI_button_ok");
        // Over a popup, the back key must go past the tip and close the popup; without one, the
        // screen must take taps although the tip has only just appeared.
        overPopup ? game.Back() : game.Run(0.5f);
        EXPECT_TRUE(game.TakesTaps()) << overPopup;
    }
}

TEST(HomeScreen, PlayLeadsToTheLevelsByWayOfTheTownWhenAllItsKeysAreWon) {
    const Text reminder = Windows + "Rebuild(Clone)/Root/";
    // Past 1143 the next level is 1151: restaurant 1, level 15, stage 1, which the button shows as
    // 15-1.
    AtHome game({.pastLevel = 1143});
    EXPECT_EQ(game.TextOf(PlayPath + "/Level"), "Level 15-1");
    game.Press(PlayPath);
    EXPECT_TRUE(IsUp<LevelPropertyController>());

    for (int won : {1151, 1152, 1153}) ClientMgr::Instance().FinishLevel(won);
    // Four keys are too few for the area. The restart has to make up the rest, since the levels
    // that give them are won already.
    UserDataMoudule::SetRes(ResourceId::Key, 4);
    game.Restart();
    EXPECT_EQ(game.BarText("KeyNum"), "15") << "what the area costs is made up";
    game.Press(PlayPath);
    // Declining the reminder is no dead end: closing it leads on to the level window.
    game.Press(reminder + "close");
    EXPECT_TRUE(IsUp<LevelPropertyController>());
    game.Back();

    // Looks away from the place to be built, which is what brings up the camera button; its
    // absence further down shows that the view has moved back.
    DecoManager::Current()->CurrentWorld->FocusNode(108001);
    game.Run(2);
    EXPECT_TRUE(IsShownAtHome(CameraButton));
    game.Press(PlayPath);
    bool hasPopped = false;
    // Only records that its turn came. The popup check is started below and must be cut short when
    // the player chooses to build.
    PopupManager::Enter(PopupStage::CheckRateLikeBind, [&](auto&) { return hasPopped = true, PopResult::False; });
    PopupManager::Instance().StartPopupChecking(false, false, false);
    game.Run(0.1f);
    game.Press(reminder + "RebuildButton");
    game.Run(2);
    EXPECT_FALSE(hasPopped) << "nothing comes between the player and the bubble";
    EXPECT_FALSE(IsShownAtHome(CameraButton));
    Vec2 bubble = game.PixelOf(DecoManager::Current()->CurrentWorld->GetSuggestNodeBubble()->Path());
    // The guide has to ask for a tap within two pixels of the bubble, measured after the view has
    // come to rest.
    EXPECT_LT((WantedTap().value().pixel - bubble).Length(), 2);
    // A tap well away from the bubble must end the guide and not leave the player held by it.
    game.Tap(Vec2(10, 300));
    game.Run(0.1f);
    EXPECT_FALSE(IsUp<UIGuideCustomController>());
    EXPECT_TRUE(game.TakesTaps());
}

TEST(HomeScreen, HasRoomForAllButtonsOfTheLowerRowOnEachShapeOfScreen) {
    // The usual shape, a narrow 4:3 and a wide one, as the row has the least room on the narrow
    // screen.
    for (Vec2 screen : {Vec2{1334, 750}, {1000, 750}, {1667, 750}}) {
        AtHome game({.pastLevel = 4011, .screen = screen});
        game.Back();  // the gift that comes by itself
        for (TextView button : {"DecorationButton", "PremiumDecorationButton", "GachaButton", "StoryButton",
                                "SocietyButton", "MapButton", "NextLevelButton/BrenvikEntryButton"}) {
            Text path = HomePath + "MainGroup/" + button;
            EXPECT_GE(game.Find(path)->Width(), 80) << button;
            Scratch<Ref<Node>> hits = HitsAt(game.PixelOf(path));
            // The first node hit at the button's own pixel must belong to that button; a neighbour
            // that overlaps it would be found here instead.
            EXPECT_TRUE(!hits.empty() && hits[0]->IsBelow(game.Find(path).Get())) << button << " on " << screen.x;
        }
    }
}

TEST(HomeScreen, TheReminderPointsAtABubbleOfTheTownThatIsShown) {
    AtHome game({.pastLevel = 3151});
    game.Back();  // the gift for long-time players
    DecoManager::Current()->SwitchWorld(2, true);
    game.Run(5, 0.05f);
    // The first town must still have something to build, or the test would not show that the
    // reminder picks a bubble of the town in view.
    ASSERT_FALSE(DecoWorld::WorldLib().at(1)->IsFinish());
    RebuildController::Open({}, {});
    game.Run(0.5f);
    game.Press(Windows + "Rebuild(Clone)/Root/RebuildButton");
    game.Run(2);
    Ref<Node> bubble = DecoManager::Current()->CurrentWorld->GetSuggestNodeBubble();
    ASSERT_TRUE(bubble && bubble->IsActiveInHierarchy());
    EXPECT_LT((WantedTap().value().pixel - game.PixelOf(bubble->Path())).Length(), 2);
}

TEST(HomeScreen, TheCameraButtonAndTheAreasNameLeadBackToWhatIsToBeBuilt) {
    AtHome game;
    for (const Text& button : {CameraButton, Text("MainGroup/AreaRoom/AreaPanel")}) {
        // Looked away anew in each pass, because the button of the pass before has already led the
        // view back.
        DecoManager::Current()->CurrentWorld->FocusNode(108001);
        game.Run(2);
        EXPECT_TRUE(IsShownAtHome(CameraButton));
        game.Press(HomePath + button);
        game.Run(2);
        EXPECT_FALSE(IsShownAtHome(CameraButton)) << button.View();
    }
}

}  // namespace
}  // namespace home
