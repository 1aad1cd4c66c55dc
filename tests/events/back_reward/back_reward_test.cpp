#include <gmock/gmock.h>

#include "game/events/back_reward/return_ui_controller.h"
#include "game/live/activity_type.h"
#include "game/progress/client_mgr.h"
#include "game/save/storage_common.h"
#include "tests/home/at_home.h"
#include "tests/support/event_game.h"
#include "tests/support/reports.h"

namespace events::back_reward::welcome_test {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// Of no event, but for its helping hands.
struct AbsentPlayer : EventGame {
    AbsentPlayer() : EventGame(EActivityType::NONE, {.pastLevel = 1051}) {
        GetStorage<StorageCommon>().InstalledAt = 1;  // long past the welcome week
        SeenToday();
    }

    // As the daily bonus notes it.
    void SeenToday() { GetStorage<StorageGlobal>().DailyBonus.LastLoginDay = LocalDay(); }
    void ComeBackAfter(int days) {
        Run(2, 0.1f);
        clock.utcMs += days * DayMs;
        Restart();
        Run(2, 0.1f);
        SeenToday();
    }
};

TEST(WelcomeBack, BeginsAfterThreeDaysAwayCountsTheDaysHeComesAndLastsAWeek) {
    AbsentPlayer game;
    game.ComeBackAfter(2);
    EXPECT_FALSE(Welcome().IsActivityOpened());
    game.ComeBackAfter(3);
    ASSERT_TRUE(IsUp<ReturnUIController>());
    EXPECT_EQ(Welcome().CanClaimRewardCount(), 1);
    game.ComeBackAfter(0);
    EXPECT_FALSE(IsUp<ReturnUIController>()) << "by itself only once a day";
    game.ComeBackAfter(1);
    game.ComeBackAfter(4);

    int coins = Held(ResourceId::Coin), gems = Held(ResourceId::Gem);
    game.Use("ReturnSignIn/BuyButton");
    game.CloseRewards();
    Welcome().ClaimSiginInReward();
    EXPECT_EQ(Held(ResourceId::Coin), coins + 300);
    EXPECT_EQ(Held(ResourceId::Gem), gems + 10);
    EXPECT_THAT(Reported("ReturnRewardSignin"), ElementsAre(HasSubstr("data1=1-2-3-")));
    EXPECT_EQ(Reported("ReturnRewardShow").size(), 1);

    game.RunUntil(HomeScreen::IsCanCliciked);
    game.Use("ReturnButton");
    ASSERT_TRUE(IsUp<ReturnUIController>());
    game.PassTime(2 * DayMs);
    game.Run(2, 0.1f);
    EXPECT_FALSE(IsUp<ReturnUIController>()) << "its time is over";
    EXPECT_FALSE(Welcome().IsActivityOpened() || game.Seen("ReturnButton"));
    game.ComeBackAfter(3);
    EXPECT_EQ(Welcome().SignInUIModels()[0].RewardState, BackRewardState::CanClaim);
    EXPECT_THAT(game.errors, IsEmpty());
}

TEST(WelcomeBack, AlsoMeetsWhoLeftTheGameOpenAllThoseDays) {
    AbsentPlayer game;
    game.Run(2, 0.1f);
    game.Leave();
    game.clock.utcMs += 4 * DayMs;
    game.Return();
    game.Run(2, 0.1f);
    EXPECT_TRUE(game.Seen("ReturnButton"));
}

TEST(WelcomeBack, NamesNoGoalBeyondTheLastLevel) {
    AbsentPlayer game;
    game.ComeBackAfter(3);
    int all = Welcome().HelpUIModels().size();
    auto isOffered = [&](int startIdx) {
        BackRewardModel::Storage().StartLevelIdx = startIdx;
        ReturnUIController::Open(BackRewardType::SiginIn);
        game.Run(1, 0.1f);
        bool isSeen(game.Seen("HelpToggle"));
        game.PressBack();
        game.Run(1, 0.1f);
        return isSeen;
    };
    int last = 1;
    while (progress::ClientMgr::Instance().GetMainLevelMode(last + 1)) ++last;
    EXPECT_TRUE(isOffered(last - 4));
    EXPECT_LT(Welcome().HelpUIModels().size(), all);
    EXPECT_FALSE(isOffered(last));
}

TEST(WelcomeBack, PaysAGoalAfterItsWinAndSellsItsBundleOnce) {
    AbsentPlayer game;
    game.ComeBackAfter(5);
    int gems = Held(ResourceId::Gem);
    game.Use("GiftBagToggle");
    game.Use("ReturnGiftBag/BuyButton");
    game.CloseRewards();
    EXPECT_EQ(Held(ResourceId::Gem), gems + 150);

    game.Restart();
    game.Use("ReturnButton");
    game.Use("GiftBagToggle");
    EXPECT_FALSE(game.Seen("ReturnGiftBag/BuyButton"));
    game.Use("HelpToggle");
    EXPECT_FALSE(game.Seen("GiftPlayBtn"));
    game.Use("ReturnHelp/BuyButton");
    EXPECT_TRUE(game.Seen("State1/PlayButton")) << "of the level window";
    game.PressBack();
    game.Run(1, 0.1f);

    game.StartLevel();
    game.WinLevel();
    game.GoHomeFromWin();
    game.RunUntil(IsUp<ReturnUIController>);
    int coins = Held(ResourceId::Coin);
    game.Use("GiftPlayBtn");
    Welcome().ClaimHelpReward(Welcome().HelpUIModels()[0]);
    EXPECT_EQ(Held(ResourceId::Coin), coins + 300);
    EXPECT_EQ(Welcome().GetCanClaimHelpIndex(), -1);
    EXPECT_THAT(game.errors, IsEmpty());
}

}  // namespace events::back_reward::welcome_test
