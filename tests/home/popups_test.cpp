/*
 * Checks the queue of popup stages that runs when the player arrives at the home screen. Cases put
 * their own functions at named stages, start the queue with Begin or by a real arrival from a
 * level, let game time pass, and then look at which stages ran and which window is up. A stage
 * that answers Window holds the queue until its window closes, while one that answers False lets
 * it go on at once. Stages must be in place before the queue starts, because an arrival starts it
 * without a further call.
 */
#include "game/assets/asset_config_controller.h"
#include "game/assets/text_conversions.h"
#include "game/deco/deco_manager.h"
#include "game/deco/notices/ui_world_coming_soon_notice_controller.h"
#include "game/deco/state_chapter_map.h"
#include "game/framework/fsm_param_decoration.h"
#include "game/home/level_window/level_property_controller.h"
#include "game/home/screen/event_buttons.h"
#include "game/home/worlds/map_list_controller.h"
#include "game/live/activity_type.h"
#include "game/progress/client_mgr.h"
#include "game/save/storage_cook.h"
#include "game/services/facebook_and_user_return_reward_controller.h"
#include "game/services/new_event_model.h"
#include "game/ui/home_buttons.h"
#include "game/ui/popup_manager.h"
#include "game/ui/story_door.h"
#include "tests/home/at_home.h"

namespace home {
namespace {

using enum PopupStage;
using AnyPopup = UIWorldComingSoonNoticeController;
using Thanks = FacebookAndUserReturnRewardController;
using Turns = std::vector<std::string>;

PopupManager& Popups() { return PopupManager::Instance(); }

// Stages that note their turn and open a window.
struct Sequence : AtHome {
    // Names of the stages in the order they ran. It is the evidence the cases compare, so a case
    // that runs the queue twice clears it in between.
    Turns turns;

    // Wraps act so that the name is noted before act runs. A stage that throws is therefore still
    // listed. The wrapper holds this, so the fixture must outlive the stages entered through it.
    void Enter(PopupStage stage, Function<PopResult()> act) {
        PopupManager::Enter(stage, [=, this](const HomeArrival&) {
            turns.emplace_back(NameOf(stage).View());
            return act();
        });
    }
    // Manual mode is started from inside the stage, after the window opens, so it applies to this
    // very stage: closing the window then no longer ends it.
    void EnterWindow(PopupStage stage, bool isManual = false) {
        Enter(stage, [=] {
            AnyPopup::Open();
            if (isManual) Popups().StartManualMode();
            return PopResult::Window;
        });
    }
    // Starts the queue directly, without leaving home. The half second that follows gives the
    // first window time to open before the caller looks.
    void Begin(bool playedStory = false, bool playedAd = false) {
        Popups().StartPopupChecking(playedStory, playedAd, false);
        Run(0.5f);
    }
};

// Makes a real arrival: into the chapter map and back to the decoration state with a param. The
// defaults describe level 1011 of map 1 in world 1, and fill runs after them, so a case can
// override any of them.
void ComeHomeFromLevel(AtHome& game, const Function<void(FsmParamDecoration&)>& fill) {
    FsmParamDecoration param;
    param.WorldId = param.MapId = 1;
    param.FromCookingLevel = 1011;
    fill(param);
    MyMain::myGame().Fsm.ChangeState(FsmStateType::ChapterMap, FsmParamChapterMap(0));
    game.Run(2, 0.1f);
    MyMain::myGame().Fsm.ChangeState(FsmStateType::Decoration, param);
    // Waits by frames rather than for a fixed time, and gives up after 600 so that a home that
    // fails to open ends in a failed assertion instead of an endless loop. That assertion returns
    // from this helper alone; the calling test goes on.
    for (int frame = 0; frame < 600 && !Home(); ++frame) game.Tick();
    ASSERT_TRUE(Home());
}

// The stages are entered in a different order from the one expected, which shows that the order
// belongs to the stages and not to their registration.
TEST(HomePopups, ComeOneAtATimeInTheirOrderWhateverFails) {
    Sequence game;
    game.EnterWindow(CheckAutoOpenPiggyBank);
    game.Enter(CheckSystemMail, [] { return PopResult::False; });
    game.Enter(CheckIfCanShowSpringDay, []() -> PopResult { throw Error("broken"); });
    game.EnterWindow(CheckRateLikeBind);
    game.Begin();
    EXPECT_EQ(game.turns, Turns{"CheckRateLikeBind"});

    // One Back sets off three turns: the mail stage answers False, the next one throws and is
    // passed over, and the last opens a window that holds the queue again.
    game.Back();
    EXPECT_EQ(game.turns,
              (Turns{"CheckRateLikeBind", "CheckSystemMail", "CheckIfCanShowSpringDay", "CheckAutoOpenPiggyBank"}));
    EXPECT_TRUE(IsUp<AnyPopup>());
    game.Back();
    EXPECT_TRUE(game.TakesTaps());
    // The single error is the exception thrown above: it is recorded, but it doesn't stop the
    // queue.
    EXPECT_EQ(game.errors.size(), 1);
}

TEST(HomePopups, AManualStageEndsOnlyByItsOwnWordOrWhenHomeIsLeft) {
    Sequence game;
    game.EnterWindow(CheckChristmas2021, true);
    game.EnterWindow(CheckAutoOpenStepBundle);
    game.EnterWindow(CheckAutoOpenPiggyBank);
    game.Begin();
    // Closes the window of the manual stage. The count stays at 1 because the stage still waits
    // for FinishCurrentStage.
    game.Back();
    EXPECT_EQ(game.turns.size(), 1);
    Popups().FinishCurrentStage(true);
    game.Run(0.1f);
    EXPECT_EQ(game.turns.size(), 2);

    // Now the second stage is the one held in manual mode. Leaving home has to release it, or the
    // queue of the next arrival could not run.
    Popups().StartManualMode();
    // Entering a stage again replaces its function, so the first stage now passes without a window
    // and appears once in the turns below.
    game.Enter(CheckChristmas2021, [] { return PopResult::False; });
    game.turns.clear();
    ComeHomeFromLevel(game, [](auto&) {});
    game.Run(3);
    game.Back();
    EXPECT_EQ(game.turns, (Turns{"CheckChristmas2021", "CheckAutoOpenStepBundle", "CheckAutoOpenPiggyBank"}));
}

// The gift is tried first, and lives only if the gift didn't open. A story, an ad or a window
// before them rules out the gift but not lives, and a broken queue offers neither. Between worlds
// the ordinary stages are skipped as well: that case sets window, yet its turns hold nothing but
// lives.
TEST(HomePopups, TheVideoOffersFollowOnlyAQuietAndUnbrokenSequence) {
    struct Case {
        const char* name;
        // The first two go to Begin, window puts a window at the first stage, breaks stops the
        // queue while that window is up, and the last two are what the hooks answer.
        bool story, ad, window, breaks, betweenWorlds, giftOpens;
        Turns expected;
    };
    const Case cases[] = {
        {"quiet", false, false, false, false, false, true, {"CheckSystemMail", "gift"}},
        {"no gift to give", false, false, false, false, false, false, {"CheckSystemMail", "gift", "lives"}},
        {"after a story", true, false, false, false, false, true, {"CheckSystemMail", "lives"}},
        {"after an ad", false, true, false, false, false, true, {"CheckSystemMail", "lives"}},
        {"after a window", false, false, true, false, false, true, {"CheckRateLikeBind", "CheckSystemMail", "lives"}},
        {"broken", false, false, true, true, false, true, {"CheckRateLikeBind"}},
        {"the first world's last story", true, false, true, false, true, true, {"lives"}},
    };
    Sequence game;
    // Lets the arrival run its own queue before the cases enter their stages; each case then
    // clears the turns and starts the queue by hand.
    ComeHomeFromLevel(game, [](auto&) {});
    game.Run(3);
    for (const Case& c : cases) {
        game.turns.clear();
        // An empty function takes away the window that an earlier case may have left at this
        // stage.
        PopupManager::Enter(CheckRateLikeBind, {});
        if (c.window) game.EnterWindow(CheckRateLikeBind);
        game.Enter(CheckSystemMail, [] { return PopResult::False; });
        PopupManager::IsBetweenWorlds.Enter([&] { return c.betweenWorlds; });
        // The comma expression notes the try and then gives the hook's answer, so a gift that
        // doesn't open is listed too.
        PopupManager::OpenMysteriousGift.Enter([&] { return game.turns.push_back("gift"), c.giftOpens; });
        PopupManager::TryOpenUnlimitedLife.Enter([&] { return game.turns.push_back("lives"), false; });
        game.Begin(c.story, c.ad);
        // The break has to come while the window is still up; closing the window afterwards must
        // not wake the queue.
        if (c.breaks) Popups().BreakPopupChecking();
        game.Tick();
        if (IsUp<AnyPopup>()) game.Back();
        EXPECT_EQ(game.turns, c.expected) << c.name;
        // The manager lives on through the loop, so the mark of a window is taken back by hand
        // before the next case.
        Popups().IsPopupWindownExist = false;
    }
}

TEST(HomePopups, EndWhereAWindowLeadsAwayAsItCloses) {
    Sequence game;
    game.EnterWindow(CheckRateLikeBind);
    game.EnterWindow(CheckSystemMail);
    game.Begin();
    // Breaking first and closing second is the order of a window that leads elsewhere. With the
    // two swapped, the close would let the mail stage have its turn.
    Popups().BreakPopupChecking();
    UIManager::CloseWindow<AnyPopup>();
    game.Run(0.5f);
    EXPECT_EQ(game.turns, Turns{"CheckRateLikeBind"});
}

// The coins are in the save before the arrival, but the bar shows the old amount until they land:
// 200 in flight, then 200 + 50 = 250. The queue waits for the landing.
TEST(HomePopups, ALevelsBoxFliesToTheBarsBeforeTheFirstPopup) {
    Sequence game;
    game.EnterWindow(CheckRateLikeBind);
    UserDataMoudule::AddRes(ResourceId::Coin, 50, {});
    ComeHomeFromLevel(game, [](FsmParamDecoration& won) {
        won.Success = true;
        won.RewardCompletedLevelId = 1011;
        won.LevelCompletedBoxRewardDict = {{ResourceId::Coin, 50}, {ResourceId::SupperCook, 1}};
    });
    // A moment in mid-flight, found by time: a change to the length of the flight or of the
    // arrival may call for another value here.
    game.Run(0.9f);
    EXPECT_EQ(game.BarText("HomeCoinNum"), "200");
    EXPECT_TRUE(Home()->IsFlying());
    EXPECT_THAT(game.turns, testing::IsEmpty());

    game.Run(3);
    EXPECT_EQ(game.BarText("HomeCoinNum"), "250");
    EXPECT_TRUE(IsUp<AnyPopup>());
    game.Back();
    EXPECT_TRUE(game.TakesTaps());
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

// The counterpart of the case above. With the coins gone from the box there is no flight to wait
// for, and the popup is up within the first three seconds.
TEST(HomePopups, ABoxOfBoostsAloneHoldsNothingUp) {
    Sequence game;
    game.EnterWindow(CheckRateLikeBind);
    ComeHomeFromLevel(game, [](FsmParamDecoration& won) {
        won.RewardCompletedLevelId = 1011;
        won.LevelCompletedBoxRewardDict = {{ResourceId::SupperCook, 1}};
    });
    game.Run(3);
    EXPECT_TRUE(IsUp<AnyPopup>());
}

// The level window opens by itself after such a loss, but with its list of levels hidden, so the
// player sees the upgrades alone.
TEST(HomePopups, APlayerWhoAskedForUpgradesAfterALossGetsThem) {
    AtHome game({.pastLevel = 1021});
    ComeHomeFromLevel(game, [](FsmParamDecoration& lost) { lost.ClickUpgradeWhenCookingFailed = true; });
    game.Run(3);
    ASSERT_TRUE(IsUp<LevelPropertyController>());
    Ref<Node> levels = UIManager::GetOpenedWindow<LevelPropertyController>()->node->FindDescendant("LevelToggleList");
    EXPECT_FALSE(levels->IsActiveInHierarchy());
}

// Thanks are due from 30 days on, once for each version. The visits share one clock: 29.9 days is
// too short, a clock set back by 20 days gives nothing, 30 days pays 10 gems, 32 more days in the
// same version pay nothing, and 30 more after an update pay again.
TEST(HomePopups, APlayerWhoWasAwayIsThankedOnceInEachVersion) {
    struct Visit {
        double daysLater;
        bool isUpdated, isThanked;
    };
    Sequence game;
    for (Visit visit :
         {Visit{29.9, false, false}, {-20, false, false}, {30, false, true}, {32, false, false}, {30, true, true}}) {
        int gems = Held(ResourceId::Gem);
        game.Restart();
        if (visit.isUpdated) AssetConfigController::Instance().VersionCode = "999";
        game.clock.utcMs += int64_t(visit.daysLater * DayMs);
        game.Begin();
        EXPECT_EQ(IsUp<Thanks>(), visit.isThanked) << visit.daysLater;
        EXPECT_EQ(Held(ResourceId::Gem) - gems, visit.isThanked ? 10 : 0);
    }
}

// Three arrivals: without a new key the ordinary popup comes, the first new key brings the notice
// ahead of it, and a second new key brings no notice any more.
TEST(HomePopups, TheNoticeOfTheNewTownComesOnceAndOnlyAfterANewKey) {
    Sequence game;
    game.EnterWindow(CheckAutoOpenPiggyBank);
    for (auto [hasNewKey, comes] : {std::pair{false, false}, {true, true}, {true, false}}) {
        ComeHomeFromLevel(game, [=](auto& won) { won.IsNewKeyLevel = hasNewKey; });
        game.Run(3);
        EXPECT_EQ(IsUp<UINewWorldNoticeController>(), comes);
        // Exactly one of the two windows may be up, so the two answers must differ.
        EXPECT_NE(IsUp<AnyPopup>(), comes) << "one at a time";
        game.Back();
        EXPECT_EQ(IsUp<AnyPopup>(), comes);
        // After the notice the ordinary popup has followed, and it needs a Back of its own before
        // the next arrival.
        if (comes) game.Back();
    }
}

TEST(HomePopups, NobodyIsToldOfTheNewTownInIt) {
    AtHome game({.pastLevel = 4021});
    ComeHomeFromLevel(game, [](auto& won) { won.IsNewKeyLevel = true; });
    game.Run(3);
    // Confirms the premise first: if the save didn't put the player in world 2, the missing notice
    // would prove nothing.
    ASSERT_EQ(DecoManager::Current()->CurrentWorld->Id, 2);
    EXPECT_FALSE(IsUp<UINewWorldNoticeController>());
}

// Both rewards are pending at each arrival, yet one is paid at a time: 20 gems, then 20 for the
// other, then 0. The Facebook mark is already set after the first arrival, so that one goes first.
TEST(HomePopups, EachKindOfBindingIsRewardedOnceAndOneAtATime) {
    AtHome game;
    for (int expected : {20, 20, 0}) {
        int gems = Held(ResourceId::Gem);
        ComeHomeFromLevel(game,
                          [](auto& p) { p.FirstBindRewardPendingFacebook = p.FirstBindRewardPendingApple = true; });
        game.Run(3);
        EXPECT_EQ(Held(ResourceId::Gem) - gems, expected);
        EXPECT_EQ(IsUp<Thanks>(), expected > 0);
        EXPECT_TRUE(GetStorage<StorageGlobal>().SocialBind.FacebookBindRewardReceived);
    }
}

TEST(HomePopups, AnUpdatesPresentOpensByItselfOnceAndKeepsItsButton) {
    AtHome game;
    int opened = 0;
    HomeButtons::Enter(HomeButton::UpdateNotice, {.open = [&] { ++opened; }});
    // Replaces the whole list of events, asks the button to refresh and tells whether it shows.
    // The comparison adds 1 to the version of an Update entry, which makes it newer than the
    // running game, while a Reward entry has the current version.
    auto isButtonShownFor = [&](const List<NewEventType>& kinds) {
        NewEventModel::Instance().EventContentList.clear();
        for (NewEventType kind : kinds)
            NewEventModel::Instance().EventContentList.push_back(
                {.eventType = kind, .version = CommonUtils::GetVersionCode() + (kind == NewEventType::Update)});
        EventDispatcher::Instance().DispatchEvent(EventEnum::REFRESH_UPDATE_APP_ICON);
        game.Run(0.1f);
        return IsShownAtHome("MainGroup/UpdateNoticeButton");
    };
    EXPECT_TRUE(isButtonShownFor({NewEventType::Update}));
    EXPECT_FALSE(isButtonShownFor({NewEventType::Reward}));
    EXPECT_TRUE(isButtonShownFor({NewEventType::Reward, NewEventType::Update}));
    EXPECT_EQ(opened, 0);
    GetStorage<StorageGlobal>().UpgradeReward.PendingUpgradeReward = true;
    // The pending present changes two things: a Reward entry alone is now enough to show the
    // button, and the window opens without a tap. The second refresh keeps the button but leaves
    // the count at 1.
    EXPECT_TRUE(isButtonShownFor({NewEventType::Reward}));
    EXPECT_TRUE(isButtonShownFor({NewEventType::Reward}));
    EXPECT_EQ(opened, 1);
}

// A missing button leaves the screen free at once. An animation that ends lets the next stage run
// by 0.8 seconds. One that never reports its end holds the queue at that time, but no longer five
// seconds later, so a time limit must release it.
TEST(HomePopups, AnEventsButtonStageGivesTheScreenBackHoweverItsAnimationEnds) {
    enum class Button { Missing, Ends, Hangs };
    constexpr auto Kind = EActivityType::OPS_EVENT_TYPE_EASTER;
    for (Button button : {Button::Missing, Button::Ends, Button::Hangs}) {
        AtHome game({.around = [](TestGame& around) {
            around.assets.Put("Configs/GlobalAndDecoration/eventbuttonsort.json",
                              R"([{"id": 1, "eventName": "OPS_EVENT_TYPE_EASTER", "sort": 1}])");
        }});
        EventButtons::Enter({{Kind}, [=](Ref<Node> parent, auto) {
                                 return button == Button::Missing ? nullptr : Node::Create("Easter", parent);
                             }});
        EventDispatcher::Instance().DispatchEvent(EventEnum::ACTIVITY_UPDATE);
        game.Run(0.1f);
        bool hasGoneOn = false;
        // This stage comes after the Easter one, so its flag shows that the queue got past the
        // animation.
        PopupManager::Enter(CheckAutoOpenPiggyBank, [&](auto&) { return hasGoneOn = true, PopResult::False; });
        PopupManager::Enter(CheckPlayEasterDayAnimation, [=](auto&) {
            auto play = [=](Ref<Node>, Function<void()> ended) { button == Button::Ends ? ended() : void(); };
            return PlayButtonStage({Kind, play, [] { return false; }, true});
        });
        Popups().StartPopupChecking(false, false, false);
        game.Run(0.3f);
        EXPECT_EQ(game.TakesTaps(), button == Button::Missing);
        game.Run(0.5f);
        EXPECT_EQ(hasGoneOn, button != Button::Hangs);
        game.Run(5);
        EXPECT_TRUE(hasGoneOn && game.TakesTaps());
    }
}

// A built place is reached with past level 4 * 1000 - 1 = 3999, an unbuilt one with 1153. Each
// stage is run on its own through Run, without the queue around it.
TEST(HomePopups, ARestaurantThatStayedShutOpensOnceItsPlaceIsBuilt) {
    constexpr int MapOfHarbour = 4;
    for (bool isBuilt : {false, true}) {
        AtHome game({.pastLevel = isBuilt ? MapOfHarbour * 1000 - 1 : 1153});
        SavedList<int>& opened = GetStorage<StorageCook>().UpgradeData.MapUnlockOrder;
        // Takes the map out of the save by hand to get a restaurant that stayed shut though its
        // place may be built. The stage must put it back in the built case and leave it out in the
        // other.
        opened.Remove(MapOfHarbour);
        Popups().Run(CheckMapUnlock);
        EXPECT_EQ(opened.Contains(MapOfHarbour), isBuilt);

        Text story;
        // Catches the area whose story is asked for and answers true in place of playing it.
        Doors::Story.Enter([&](StoryTrigger, TextView area, auto&&...) { return story = area, true; });
        Popups().Run(CheckUnlock109AreaStory);
        EXPECT_EQ(story, isBuilt ? "109" : "");
    }
}

}  // namespace
}  // namespace home
