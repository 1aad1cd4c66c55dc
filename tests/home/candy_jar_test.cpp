/*
 * Works the candy jar through its button and its window while the test moves the clock, then
 * compares stock, labels and gems. CollectFromButton takes the first candy, which starts a wait of
 * four hours. Changing clock.utcMs lets time pass with the game open, and ComeBackAfter lets it
 * pass with the game closed.
 */
#include <climits>

#include "game/home/hourly/hourly_bonus_controller.h"
#include "game/services/hourly_bonus_model.h"
#include "game/store/store_ui_model.h"
#include "tests/home/at_home.h"
#include "tests/support/reports.h"

namespace home {
namespace {

const Text JarButton = HomePath + "LeftGroup/HourlyBonusButton/CakeBg";
const Text Jar = Windows + "HourlyBonus(Clone)/HourlyBonus/";

int Candy() { return HourlyBonusModel::Instance().Stock(); }

Text JarSays(AtHome& game) {
    // A little over a second, so that a label refreshed once a second has caught up with a clock
    // that was just moved.
    game.Run(1.1f);
    return game.TextOf(JarButton + "/CandynumberText") + " " + game.TextOf(JarButton + "/CandyTime/CandyTime");
}

void CollectFromButton(AtHome& game) {
    game.Press(JarButton);
    // Answers the notice that the collection brings up, which would otherwise lie over the home
    // screen.
    game.Press(Windows + "Notice4(Clone)/Notice4/Button");
}

TEST(CandyJar, FillsByTheClockUntilThePlayerHoldsEnough) {
    AtHome game({.pastLevel = 1041});
    EXPECT_EQ(JarSays(game), "1 Claim!");
    CollectFromButton(game);
    game.ComeBackAfter(1);
    EXPECT_THAT(JarSays(game).View(), testing::StartsWith("1/2 2:59:"));
    game.clock.zoneMinutes = 9 * 60;
    // Setting the clock back 23 hours would stretch the remaining three to nearly 26. The wait
    // starts again at its full four hours instead, whatever the time zone.
    game.ComeBackAfter(-23);
    EXPECT_THAT(JarSays(game).View(), testing::StartsWith("1/2 3:59:"));
    game.clock.utcMs += 4 * 3'600'000;
    EXPECT_EQ(JarSays(game), "1 Claim!");
    CollectFromButton(game);
    // Longer than a whole wait, but a jar with 2 of 2 gains nothing more.
    game.ComeBackAfter(5);
    EXPECT_EQ(JarSays(game), "2/2 Full");
    game.Press(JarButton);
    game.Press(Jar + "LeftGroup/__GetItNowButtonDisabled");
    EXPECT_EQ(Candy(), 2);
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST(CandyJar, SellsTheRestOfTheWaitAndItsLevelsForGems) {
    AtHome game({.pastLevel = 1041});
    // Enough for one of each: 24 - 20 for the upgrade leaves 4, and 4 - 3 for the wait leaves 1,
    // too little for either button afterwards.
    UserDataMoudule::SetRes(ResourceId::Gem, 24);
    CollectFromButton(game);
    game.Press(JarButton);
    game.Press(Jar + "RightGroup/__UpgradeButton");
    game.Press(YesPath);
    EXPECT_EQ(game.TextOf(Jar + "LeftGroup/__GetItNowButton/__NumberText"), "3");
    game.Press(Jar + "LeftGroup/__GetItNowButton");
    // At level 2 a collection brings two candies into a jar for four: 1 + 2 = 3.
    EXPECT_EQ(game.TextOf(Jar + "CandyNumberGroup/__CandyNumberText"), "3/4");
    for (TextView tooDear : {"LeftGroup/__GetItNowButton", "RightGroup/__UpgradeButton"}) game.Press(Jar + tooDear);
    game.Run(1);
    EXPECT_EQ(game.BarText("DiamondNum"), "1");
    EXPECT_THAT(Reported("amount=-"), testing::ElementsAre(testing::EndsWith("-20 current=4 UpgradeCandy data1=1"),
                                                           testing::EndsWith("-3 current=1 HourlyBonus")));
    game.Restart();
    EXPECT_EQ(std::pair(Candy(), HourlyBonusModel::Instance().GetHourlyBonusLevel()), std::pair(3, 2));
}

TEST(CandyJar, ItsButtonIsDueAgainAfterACollectionInTheWindow) {
    AtHome game({.pastLevel = 1041});
    CollectFromButton(game);
    // Eats the candy just collected, so the stock is 0 and the next collection shows as 1.
    StoreUIModel::Instance().UseBoost(int(ResourceId::SmallFood), 1, {}, true);
    game.Press(JarButton);
    game.clock.utcMs += 4 * 3'600'000;
    game.Run(1.1f);
    int gems = Held(ResourceId::Gem);
    game.Press(Jar + "LeftGroup/__GetItNowButton");
    // Once the wait is over the same button collects for free, so the gems stay as they were.
    EXPECT_EQ(std::pair(Candy(), Held(ResourceId::Gem)), std::pair(1, gems));
    game.Back();
    game.clock.utcMs += 4 * 3'600'000;
    EXPECT_EQ(JarSays(game), "1 Claim!");
}

TEST(CandyJar, ATapTooManyBuysNothing) {
    AtHome game({.pastLevel = 1041});
    CollectFromButton(game);
    StoreUIModel::Instance().UseBoost(int(ResourceId::SmallFood), 1, {}, true);
    UserDataMoudule::SetRes(ResourceId::Gem, 500);
    game.Press(JarButton);
    game.clock.utcMs += 4 * 3'600'000;
    game.Run(1.1f);
    auto tapTwice = [&](TextView button) {
        // The place is worked out once, so the second tap lands on the same pixel even if the
        // first has changed what lies there.
        for (Vec2 place = game.PixelOf(Jar + button); int tap : {0, 1}) {
            game.Tap(place);
            game.Run(tap == 0 ? 0.15f : 1);
        }
    };
    tapTwice("LeftGroup/__GetItNowButton");
    // The first tap collects the finished candy. The second, 0.15 seconds later, must not pay for
    // the wait that has just begun.
    EXPECT_EQ(std::pair(Candy(), Held(ResourceId::Gem)), std::pair(1, 500));
    tapTwice("RightGroup/__UpgradeButton");
    EXPECT_EQ(HourlyBonusModel::Instance().GetHourlyBonusLevel(), 1) << "he is asked first";
    game.Press(YesPath);
    EXPECT_EQ(HourlyBonusModel::Instance().GetHourlyBonusLevel(), 2);
}

TEST(CandyJar, IsHiddenBeforeItsLevelAndPricesTheWaitByItsRows) {
    AtHome game;
    EXPECT_FALSE(IsShownAtHome("LeftGroup/HourlyBonusButton"));
    // Prices begin at a whole second: 999 ms are free and 1000 cost one gem. A full day costs 15,
    // and a second more has no price, which INT_MAX stands for.
    for (auto [milliseconds, gems] :
         {std::pair<int64_t, int>{999, 0}, {1000, 1}, {3'600'000, 2}, {86'400'000, 15}, {86'401'000, INT_MAX}})
        EXPECT_EQ(HourlyBonusModel::Instance().GetItNowDiamondNumber(milliseconds), gems) << milliseconds;
}

}  // namespace
}  // namespace home
