/*
 * Drives the Halloween event through its windows: wins bring coins, coins buy buildings, a
 * building opens a box, and a bundle sells a building for money. Most tests start from
 * HalloweenGame, which has already left the opening notice. Restarts show that what was paid or
 * claimed is kept and not given twice. Two tests delay the payment, so that it arrives in a level
 * or after the event has gone.
 */
#include <gmock/gmock.h>

#include "game/cooking/level/my_tiny_game.h"
#include "game/deco/deco_manager.h"
#include "game/events/halloween/halloween_model.h"
#include "game/events/shared/town_prizes.h"
#include "game/framework/my_main.h"
#include "game/guide/guide_sub_system.h"
#include "game/guide/teaching.h"
#include "game/live/activity_type.h"
#include "tests/events/town_buildings.h"
#include "tests/home/at_home.h"
#include "tests/support/event_game.h"
#include "tests/support/fake_store.h"
#include "tests/support/follow_guides.h"

namespace events::halloween::halloween_test {

using enum ResourceId;

constexpr int Pumpkin = 1010026, WizardsBall = 1010067;

// Leaves the notice in the constructor. The teaching test does this itself, because teaching has
// to be switched on before the notice is left.
struct HalloweenGame : EventGame {
    HalloweenGame() : EventGame(EActivityType::OPS_EVENT_TYPE_HALLOWEEN2021) {
        Use("HalloweenNotice(Clone)/Root/PlayButton");
    }
};

TEST(Halloween, PaysCoinsForAWinAndOffersItsBundleOnTheWayHome) {
    HalloweenGame game;
    game.Use("HalloweenMain(Clone)/Root/NextLevelButton");
    game.Use("State1/PlayButton");
    // Waits until the level is running and unpaused. IsInTinyGame comes first, so that GetTinyGame
    // is not used before there is a level.
    game.RunUntil([] { return MyMain::myGame().IsInTinyGame() && !MyMain::myGame().GetTinyGame()->IsPause; });
    game.WinLevel();
    int coins = Held(HalloweenCoin);
    // The coins for a win are drawn at random, so a range is checked, and the amount drawn is what
    // must survive the restart.
    EXPECT_THAT(coins, testing::AllOf(testing::Ge(4), testing::Le(6)));
    game.GoHomeFromWin();
    game.Use("HalloweenBundle(Clone)/Root/CloseButton");
    game.Restart();
    EXPECT_EQ(Held(HalloweenCoin), coins);
    // The bundle was already offered on the way home, so it must not open by itself again after
    // the restart.
    EXPECT_FALSE(Halloween().TryAutoOpenBundle());
    game.End();
    EXPECT_EQ(Halloween().RandomCoinNum(), 0);
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST(Halloween, SellsABuildingInTheTownAndOpensItsBoxOnce) {
    HalloweenGame game;
    UserDataMoudule::SetRes(HalloweenCoin, 20);
    EXPECT_TRUE(Halloween().CanShowRedPoint());
    // The box cannot be claimed while no building has been bought, even with enough coins for one.
    EXPECT_FALSE(Halloween().ClaimReward(1));
    game.Use("Building2");
    game.Use("DetermineButton/DetermineButton");
    EXPECT_TRUE(TownPrizes::OwnsBuilding(Pumpkin));
    // The building costs 15 of the 20 coins.
    EXPECT_EQ(Held(HalloweenCoin), 5);

    int coins = Held(Coin);
    game.Run(3, 0.05f);  // the buttons rest as they come back
    game.Use("HalloweenButton(Clone)");
    game.Use("Point1");
    game.Restart();
    // The box was opened before the restart, so a second claim is refused and the coins are up by
    // 400, not 800.
    EXPECT_FALSE(Halloween().ClaimReward(1));
    EXPECT_EQ(Held(Coin), coins + 400);
    EXPECT_FALSE(Halloween().CanShowRedPoint());
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST(Halloween, LeadsToItsBuildingsAlsoFromTheSecondTown) {
    HalloweenGame game;
    UserDataMoudule::SetRes(HalloweenCoin, 20);
    // The building belongs to world 1, so buying it from world 2 must also bring the player back
    // there.
    DecoManager::Current()->SwitchWorld(2, true);
    game.Run(5, 0.05f);
    game.Use("Building2");
    game.Use("DetermineButton/DetermineButton");
    game.RunUntil([] { return StandsInTown(Pumpkin); });
    EXPECT_EQ(DecoManager::Current()->CurrentWorld->Id, 1);
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST(Halloween, LeadsBackFromItsOfferToItsStreet) {
    HalloweenGame game;
    game.Use("Building1");
    EXPECT_FALSE(game.Seen("HalloweenMain(Clone)"));
    // The preview hides the bundle. Going back must retrace the way: first to the bundle, then,
    // when that is closed, to the event's main window.
    game.Use("PreviewBtn");
    EXPECT_FALSE(game.Seen("HalloweenBundle(Clone)"));
    game.Use("BottomGroup/BackButton");
    game.Use("HalloweenBundle(Clone)/Root/CloseButton");
    EXPECT_TRUE(game.Seen("HalloweenMain(Clone)"));
}

TEST(Halloween, TeachesTheLookAtItsBuildingsAndBringsTheTownBack) {
    EventGame game(EActivityType::OPS_EVENT_TYPE_HALLOWEEN2021);
    Teaching::Instance().IsOff = false;
    game.Use("HalloweenNotice(Clone)/Root/PlayButton");
    FollowGuides(game);
    EXPECT_TRUE(GuideSubSystem::Instance().IsFinished("GUIDE_502"));
    EXPECT_TRUE(game.Seen("HalloweenMain(Clone)"));
    // The guide goes through the preview and must leave it again. The button below then turns it
    // on, which shows that the flag does change.
    EXPECT_FALSE(DecoManager::Current()->CurrentWorld->IsPreviewMode());
    game.Use("PreviewButton");
    EXPECT_TRUE(DecoManager::Current()->CurrentWorld->IsPreviewMode());
}

TEST(Halloween, GivesTheBuildingOfItsBundleBeforeAnythingIsShown) {
    HalloweenGame game;
    int gems = Held(Gem);
    game.Use("Building1");
    game.Use("Bundle2/PriceButton");
    // Stops at the first reward window: the building must be owned by then, before the windows are
    // closed and it is seen standing in the town.
    game.RunUntil([&] { return bool(game.Seen("CommonGetReward(Clone)")); });
    EXPECT_FALSE(game.Seen("HalloweenMain(Clone)"));
    EXPECT_TRUE(TownPrizes::OwnsBuilding(WizardsBall));
    for (int window = 0; window < 2; ++window) game.CloseRewards();
    game.RunUntil([] { return StandsInTown(WizardsBall); });
    game.Restart();
    EXPECT_EQ(Held(Gem), gems + 120);
    EXPECT_EQ(Held(HalloweenCoin), 40);
    // A product that the event does not know is refused.
    EXPECT_FALSE(Halloween().PurchasedSuccessfully({{.id = 1299}, "unknown", ""}));

    game.BeginAgain();
    EXPECT_FALSE(Halloween().TryAutoOpenBundle());
}

// He has left the wait by the back key, and plays.
TEST(Halloween, KeepsABundleForTheWayHomeWhosePaymentArrivesInALevel) {
    HalloweenGame game;
    // Long enough that the payment is still due when the level starts. The run inside the level
    // then covers the rest of the wait.
    game.store.delay = 12;
    Halloween().Purchase(1202);
    game.Run(0.5f);
    game.PressBack();
    game.Run(0.5f);
    game.Use("HalloweenMain(Clone)/Root/CloseButton");
    game.StartLevel();
    game.Run(12, 0.1f);
    // Proves that the payment has arrived. Without this, the missing reward window below would
    // prove nothing.
    ASSERT_EQ(game.store.purchases.size(), 1);
    EXPECT_FALSE(game.Seen("CommonGetReward(Clone)"));
    game.WinLevel();
    game.GoHomeFromWin();
    game.RunUntil([] { return TownPrizes::OwnsBuilding(WizardsBall); });
}

TEST(Halloween, GivesABundleWhosePaymentArrivesWhenItsEventIsForgotten) {
    HalloweenGame game;
    int gems = Held(Gem);
    // The payment is still open when the server stops listing the event and ten days go by. The
    // next start must deliver the bundle without the event.
    game.store.delay = 30;
    Halloween().Purchase(1202);
    game.Run(2, 0.1f);
    server::ListOnly(game.realServer.data, {});
    game.PassTime(10 * DayMs);
    game.Restart();
    game.RunUntil([] { return TownPrizes::OwnsBuilding(WizardsBall); });
    EXPECT_EQ(Held(Gem), gems + 120);
    for (int window = 0; window < 2; ++window) game.CloseRewards();
    game.RunUntil([] { return StandsInTown(WizardsBall); });
}

}  // namespace events::halloween::halloween_test
