#include <gmock/gmock.h>

#include "game/events/beginner_help/cooking_fund_main_controller.h"
#include "game/live/activity_type.h"
#include "game/ui/rewards/common_get_reward_controller.h"
#include "tests/home/at_home.h"
#include "tests/support/event_game.h"
#include "tests/support/reports.h"

namespace events::beginner_help::beginner_help_test {

// No event of the server's is listed.
struct GiftsGame : EventGame {
    explicit GiftsGame(int pastLevel)
        : EventGame(EActivityType::NONE, {.pastLevel = pastLevel, .before = [] {
                                              HaveNoPresentsDue();
                                              GetStorage<StorageGlobal>().BeginnerHelp.IsOpenedPopup = false;
                                          }}) {
        Run(1, 0.1f);
    }
};

TEST(ANewPlayersGifts, OpenOnceByThemselvesPayOnceAndRunOut) {
    EXPECT_FALSE(GiftsGame(1021).Seen("FundRoot"));

    GiftsGame game(1031);
    ASSERT_TRUE(IsUp<CookingFundMainController>());
    EXPECT_EQ(game.Reads("MiddleTitleText"), "You have won level 3-1");
    EXPECT_EQ(game.Seen("Slider/Fill")->Width(), 300);
    EXPECT_TRUE(game.Seen("DialogueGroup"));
    int gems = Held(ResourceId::Gem), coins = Held(ResourceId::Coin);
    BeginnerHelp().OnClaimReward(BeginnerHelp().GetBeginnerHelpStateModels()[2], nullptr);
    game.Use("GiftPlayBtn");
    game.Use("GiftPlayBtn");
    game.PressBack();
    EXPECT_TRUE(IsUp<CookingFundMainController>()) << "the gems are still on their way";
    game.Run(3, 0.1f);
    EXPECT_FALSE(game.Seen("GiftPlayBtn"));
    EXPECT_FALSE(game.Seen("DialogueGroup"));
    game.Use("CloseBtn");
    EXPECT_FALSE(IsUp<CookingFundMainController>());
    EXPECT_FALSE(game.Seen("FundRoot/FundButton/BtnImage/Reminder"));

    game.Restart();
    game.Run(1, 0.1f);
    EXPECT_FALSE(IsUp<CookingFundMainController>());
    BeginnerHelp().OnClaimReward(BeginnerHelp().GetBeginnerHelpStateModels()[0], nullptr);
    EXPECT_EQ(Held(ResourceId::Gem), gems + 5);
    EXPECT_EQ(Held(ResourceId::Coin), coins + 300);
    EXPECT_EQ(Reported("Newchef").size(), 2);

    game.Use("FundRoot/FundButton");
    game.PassTime(168 * HourMs);
    game.Run(2.5f, 0.1f);
    EXPECT_FALSE(IsUp<CookingFundMainController>());
    EXPECT_FALSE(game.Seen("FundRoot"));
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST(ANewPlayersGifts, ScrollToWhatIsDueAndEndWithTheBigBox) {
    GiftsGame game(2031);
    game.Use("CloseBtn");
    GetStorage<StorageGlobal>().BeginnerHelp.ClaimedRewardStages.AddRange({1, 2, 3, 4, 5, 6, 7});
    game.Use("FundRoot/FundButton");
    EXPECT_FALSE(game.Seen("DialogueGroup"));
    int gems = Held(ResourceId::Gem);
    game.Use("GiftPlayBtn");
    EXPECT_EQ(Held(ResourceId::Gem), gems + 30);
    ASSERT_TRUE(IsUp<CommonGetRewardController>());
    game.Run(1.5f, 0.1f);
    game.PressBack();
    game.Run(4, 0.1f);
    game.Use("FundPanel/PlayBtn");
    game.RunUntil([&] { return bool(game.Seen("State1/PlayButton")); });
    EXPECT_FALSE(BeginnerHelp().CheckIfCanOpen());
}

}  // namespace events::beginner_help::beginner_help_test
