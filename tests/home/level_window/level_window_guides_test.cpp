/*
 * Plays through the tutorials of the level window with a player who taps what they point at, and
 * compares the names of the nodes he was led to. The progress, the coins and the steps already
 * seen decide which tutorial comes, so a test sets them before it opens the window. Other tests
 * leave a tutorial alone, tap elsewhere or let a window come between, to see that the touch is
 * given back and the right steps count as finished.
 */
#include <gtest/gtest.h>

#include "engine/base/strings.h"
#include "engine/ui/pointer.h"
#include "game/cooking/start/fc_upgrade_guider.h"
#include "game/framework/fsm_param_decoration.h"
#include "game/framework/user_data_moudule.h"
#include "game/guide/teaching.h"
#include "game/home/level_window/level_list_controller.h"
#include "game/home/upgrades/upgrade_notices.h"
#include "game/progress/client_mgr.h"
#include "game/progress/cooking_data_utils.h"
#include "game/progress/upgrades/upgrade_shop_item_model.h"
#include "game/save/storage_cook.h"
#include "game/ui/common_windows.h"
#include "tests/home/level_window/level_window_game.h"
#include "tests/support/reports.h"

namespace home {
namespace {

WorldGuideManagerQV3& Guide() { return *MyMain::myGame().WorldGuideQv3; }

// Its player touches whatever a tutorial points at.
struct GuidedGame : LevelWindowGame {
    // Tutorials are switched on after the base has set up the home, and before a test opens the
    // window.
    explicit GuidedGame(const HomePlan& plan = {}) : LevelWindowGame(plan) { Teaching::Instance().IsOff = false; }

    // Answers the names of the nodes that were pointed at.
    Text Follow(int atMost = 10) {
        List<Text> targets;
        // Time passes before each look at the guide, also after the last tap. So when Follow stops
        // at its limit, the next step is already pointing at its target, and a test can go on from
        // there.
        for (Run(1.5f, Step); Guide().IsRunning && targets.size() < atMost; Run(1.5f, Step)) {
            targets.push_back(Guide().WorldGuideData.target->Name());
            Tap(WantedTap().value().pixel);
        }
        return Join(targets, " ");
    }

    static void ComeFromWinWithKey(int levelId) {
        // The window finds this when it opens, so it has to be set before Open.
        auto entry = ClientMgr::Instance().EnterWorldParm = std::make_shared<FsmParamDecoration>();
        entry->RewardFragment = 1;
        entry->RewardCompletedLevelId = levelId;
    }
    static void Skip(std::initializer_list<GuideStepEnum> steps) {
        for (GuideStepEnum step : steps) Guide().SaveStep(step);
    }
};

TEST(TheLevelListTutorial, LeadsANewPlayerOverTheCellToPlay) {
    GuidedGame game;
    game.Open();
    EXPECT_EQ(game.Follow(), "Level1011 PlayButton");
    EXPECT_TRUE(MyMain::myGame().IsInTinyGame());
    EXPECT_TRUE(Guide().IsFinished(GuideStepEnum::E_Select_1011));
}

TEST(TheLevelListTutorial, LeadsToTheFirstLevelThatKeysHaveOpened) {
    GuidedGame game({.pastLevel = 1021});
    game.Open(2);
    EXPECT_EQ(game.Follow(), "Level1031 PlayButton");
    EXPECT_EQ(Reported("FteTapPlay31").size(), 1);
    EXPECT_TRUE(Guide().IsFinished(GuideStepEnum::E_Select_1031));
}

TEST(TheBoostTutorial, IntroducesOneOwnedBoostAtEachOpening) {
    GuidedGame game({.pastLevel = 1041});
    game.Skip({GuideStepEnum::E_CollectFrag});
    // Without a stock of this boost there are two left to introduce. The third opening then has
    // nothing to teach, and Follow answers an empty text.
    GetStorage<StorageCook>().BoostsData.Set(ToText(int(ResourceId::DoubleProfit)), 0);
    for (const char* introduced : {"Prop1", "Prop3", ""}) {
        game.Open();
        EXPECT_EQ(game.Follow(), introduced);
        // The tap that followed the tutorial was a real one: it has chosen the boost as well.
        if (*introduced) EXPECT_TRUE(game.Part(Text(introduced) + "/BtnImage/Chosen"));
        game.Back();
    }
}

TEST(TheBoostTutorial, CountsAsSeenWhenNobodyFollowsIt) {
    GuidedGame game({.pastLevel = 1041});
    game.Skip({GuideStepEnum::E_CollectFrag});
    game.Open(1.5f);
    EXPECT_EQ(Guide().CurrentStep(), GuideStepEnum::E_SuperBoost);
    // Nobody taps for 31 seconds. The tutorial then ends by itself and is booked as finished, so
    // it won't come again at the next opening.
    game.Run(31, 0.25f);
    EXPECT_FALSE(Guide().IsRunning);
    EXPECT_TRUE(Guide().IsFinished(GuideStepEnum::E_SuperBoost));
}

TEST(TheUpgradeTutorial, LeadsThroughAsManyCookersAsThePlayerCanAffordOnce) {
    // 1000 coins pay for two cookers and the way back to the levels, 200 for the first cooker
    // alone. With none he is shown the tab and no more, and the step stays unfinished for a later
    // time.
    for (auto [coins, way] :
         {std::pair{1000, "CookerToggle Item102 Slider UpgradeButton Item104 UpgradeButton LevelToggle"},
          {200, "CookerToggle Item102 Slider UpgradeButton"},
          {0, "CookerToggle"}}) {
        GuidedGame game({.pastLevel = 1021});
        game.Skip({GuideStepEnum::E_CollectFrag, GuideStepEnum::E_SuperBoost});
        UserDataMoudule::SetRes(ResourceId::Coin, coins);
        game.ComeFromWinWithKey(1021);
        game.Open(2);
        EXPECT_EQ(game.Follow(), way);
        EXPECT_EQ(Guide().IsFinished(GuideStepEnum::E_UpgradeCookerOrFood), coins > 0);
        // The count is compared with a truth value: one report with 1000 coins, none with 200 or
        // 0.
        EXPECT_EQ(Reported("FteUpgradeEnd").size(), coins == 1000);
    }
}

TEST(TheUpgradeTutorial, RecommendsWhatItTeachesAndKeepsWhatIsDueUntilItsEnd) {
    GuidedGame game({.pastLevel = 1021});
    game.Skip({GuideStepEnum::E_CollectFrag, GuideStepEnum::E_SuperBoost});
    UserDataMoudule::SetRes(ResourceId::Coin, 1000);
    game.ComeFromWinWithKey(1021);
    game.Open(2);
    // The loop taps by hand instead of using Follow, so that it can look between the steps. It
    // ends after the tap on LevelToggle, the last target.
    for (Text next; next != "LevelToggle";) {
        game.Run(6, 0.1f);  // longer than an upgrade takes
        ASSERT_TRUE(Guide().HoldsPlayer());
        // By now the Grill's upgrade has run out, yet its celebration has to wait: a window over
        // the target would take the tap that the tutorial asks for.
        EXPECT_FALSE(IsUp<LevelPropertyUpgradeNoticeController>());
        next = Guide().WorldGuideData.target->Name();
        if (next == "Item102") EXPECT_TRUE(game.Part("Item102/Cell/Recommend"));
        game.Tap(WantedTap().value().pixel);
    }
    game.Run(0.5f);
    EXPECT_EQ(game.Reads("NameText"), "Grill");
    // Both cookers were held back and now share one notice. The second page is visited before it
    // is closed, and nothing may follow after that.
    game.TapPart("RightTabButton", 1);
    game.TapPart("ButtonObject/Button", 0.5f);
    EXPECT_FALSE(IsUp<LevelPropertyUpgradeNoticeController>());
}

TEST(TheUpgradeTutorial, TakesATapOnTheButtonThatItIsAboutToPointAt) {
    GuidedGame game({.pastLevel = 1021});
    game.Skip({GuideStepEnum::E_CollectFrag, GuideStepEnum::E_SuperBoost});
    UserDataMoudule::SetRes(ResourceId::Coin, 1000);
    game.ComeFromWinWithKey(1021);
    game.Open(2);
    // Two taps, on CookerToggle and Item102, and then the wait after the second leaves the
    // tutorial at the slider. The player is faster and presses the button that would come next.
    game.Follow(2);
    EXPECT_EQ(Guide().WorldGuideData.target->Name(), "Slider");
    game.TapPart("UpgradeButton", 0.5f);
    EXPECT_TRUE(UpgradeShopItemModel(1, 102).CanShowUpgrading());
}

TEST(AStepOfATutorial, GivesWayToAWindowThatComesByItself) {
    GuidedGame game;
    game.Open(1.5f);
    ASSERT_TRUE(Guide().HoldsPlayer());
    CommonUtils::OpenCommonConfirmWindow({.DescString = "Your purchase has arrived"});
    game.Run(40, 0.5f);  // however slowly he reads
    // Neither a wanted tap nor a hold may be left, or the player couldn't answer the window. Once
    // it is closed the tutorial begins again at its first target.
    EXPECT_FALSE(WantedTap() || Guide().HoldsPlayer());
    game.TapPart("ButtonObject/RetryButton", 0.7f);
    EXPECT_EQ(game.Follow(), "Level1011 PlayButton");
}

TEST(TheUpgradeTutorial, LeadsFromALossToOneUpgrade) {
    GuidedGame game({.pastLevel = 1021});
    UserDataMoudule::SetRes(ResourceId::Coin, 1000);
    ClientMgr::Instance().EneterUpgradeShop(1);
    FCUpgradeGuider& guider = FCUpgradeGuider::Instance();
    // Two bare nodes take the place of the buttons on the screens after a loss. They need a size,
    // or no tap could hit them.
    Ref<Node> retry = Node::Create("Retry", game.Find("Main/UI/Canvas")), upgrade = Node::Create("Upgrade", retry);
    for (Ref<Node> button : {retry, upgrade}) button->SetSize({100, 100});
    bool wasSkipped = false;
    auto openRetry = [&] {
        guider.StartGuiderOnLevelRetryUI(
            [&] { wasSkipped = true; }, upgrade,
            [] { CookingDataUtils::OpenCookingStart(OpenLevelUIEvent::Tab::Upgrade, 1031); }, 1031);
    };
    // The chain runs through the callbacks: the tap on Retry calls openRetry, which points at
    // Upgrade, and the tap there opens the window on its upgrade tab for level 1031. Follow sees
    // it as one way of four targets.
    guider.StartGuiderOnLevelFailedUI(retry, openRetry);
    EXPECT_EQ(game.Follow(), "Retry Upgrade Item102 UpgradeButton") << "the words take no tap of their own";
    EXPECT_TRUE(UpgradeShopItemModel(1, 102).CanShowUpgrading());
    EXPECT_FALSE(wasSkipped);
    // The lesson has been given, so this time the guider calls the skip callback at once, without
    // a tick in between.
    openRetry();
    EXPECT_TRUE(wasSkipped);
}

TEST(AKeyThatWasJustWon, FliesToABoxInTheListAndGivesTheTouchBack) {
    GuidedGame game({.pastLevel = 1011});
    game.ComeFromWinWithKey(1011);
    game.Open(0);
    // The window was opened with no time to pass, so the list gets its cell for 1031 before the
    // flight is looked at.
    game.Part("LevelToggleList")->Get<LevelListController>()->CreateLevelCell(ClientMgr::Instance().GetLevelMode(1031));
    game.Run(0.5f, 0.05f);
    // Half a second in, the key is on its way and the touch is held. After 1.3 seconds in all, the
    // key, the hold and the entry that caused them must be gone, so that another opening doesn't
    // repeat the flight.
    EXPECT_TRUE(game.Part("__Mask/Key(Clone)") && TouchLock::IsHeld());
    game.Run(0.8f, 0.05f);
    EXPECT_FALSE(game.Part("__Mask/Key(Clone)") || TouchLock::IsHeld() || ClientMgr::Instance().EnterWorldParm);
    EXPECT_EQ(game.errors, std::vector<Text>{});
}

}  // namespace
}  // namespace home
