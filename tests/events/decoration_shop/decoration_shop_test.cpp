/*
 * Plays a shop that sells one of three themes per run, from its self-opening window to the
 * purchase and the close. ShopGame waits for that window, so each test begins with it up. A tap on
 * an item sets the choice, the note of purchase carries that choice to the store, and
 * PurchasedSuccessfully turns the note into owned buildings. States() shows where the themes stand
 * between these steps.
 */
#include <gmock/gmock.h>

#include "game/deco/deco_manager.h"
#include "game/events/decoration_shop/decoration_shop_windows.h"
#include "game/events/shared/town_prizes.h"
#include "game/live/activity_type.h"
#include "game/store/store_ui_model.h"
#include "tests/home/at_home.h"
#include "tests/support/event_game.h"
#include "tests/support/reports.h"

namespace events::decoration_shop::shop_test {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using TownPrizes::OwnsBuilding;

// One building out of each theme, enough to tell which was granted: Tractor comes with Item1,
// Teapot with Item2.
constexpr int Tractor = 1080064, Teapot = 1000011, Giraffe = 1100011;

struct ShopGame : EventGame {
    ShopGame() : EventGame(EActivityType::OPS_EVENT_TYPE_DECORATION_SHOP) { RunUntil(IsUp<DecorationShopController>); }
};

// A digit for each theme: 0 to be had, 1 owned, 2 chosen.
std::string States() {
    std::string digits;
    for (const auto& theme : Shop().Models()) digits += char('0' + int(theme.State));
    return digits;
}

TEST(TheDecorationShop, KeepsTheChoiceOverARestartSellsThatThemeAndCloses) {
    ShopGame game;
    // Buying before anything is chosen must sell nothing: the reports hold just the entry and the
    // opening.
    game.Use("Root/BuyButton");
    EXPECT_THAT(Reported("DecorationShop"), ElementsAre(HasSubstr("ShowEntry"), HasSubstr("Play")));
    game.Use("MainGroup/Item1");
    game.Use("MainGroup/Item2");
    EXPECT_EQ(States(), "020");
    EXPECT_TRUE(game.Seen("Item2/State1") && !game.Seen("Item1/State1"));
    // A look at a theme puts the world into preview, and going back has to end that as well as
    // bring the shop up again.
    game.Use("Item3/SearchButton");
    EXPECT_TRUE(DecoManager::Current()->CurrentWorld->IsPreviewMode());
    game.PressBack();
    game.RunUntil(IsUp<DecorationShopController>);
    EXPECT_FALSE(DecoManager::Current()->CurrentWorld->IsPreviewMode());

    game.Restart();
    game.Run(2, 0.1f);
    EXPECT_FALSE(IsUp<DecorationShopController>()) << "by itself only once a day";
    game.Use("DecorationShopButton(Clone)");
    // No item is tapped after the restart, so Teapot can arrive only if the choice of Item2 was
    // saved. The report's [1] is that item's index, counted from zero.
    game.Use("Root/BuyButton");
    game.Use("RetryButton");
    game.RunUntil([] { return OwnsBuilding(Teapot); });
    game.Run(0.5f, 0.1f);
    EXPECT_FALSE(OwnsBuilding(Tractor) || OwnsBuilding(Giraffe));
    EXPECT_FALSE(IsUp<DecorationShopController>() || game.Seen("DecorationShopButton(Clone)"));
    EXPECT_THAT(Reported("DecorationShop Purchase"), ElementsAre(HasSubstr("[1]")));

    game.Restart();
    EXPECT_FALSE(Shop().IsActivityOpened());
    game.BeginAgain();
    EXPECT_EQ(States(), "010");
    EXPECT_THAT(game.errors, IsEmpty());
}

// A theme that he gets elsewhere turns from chosen to owned, 020 to 010, and its note is gone with
// it. The shop stays open while one theme is lacking and closes when the last comes in, here
// building by building.
TEST(TheDecorationShop, SellsNothingThatHeHasComeByMeanwhile) {
    ShopGame game;
    game.Use("MainGroup/Item2");
    DecoManager::Current()->RewardAreaTheme(1, 3);
    EXPECT_EQ(States(), "010");
    EXPECT_EQ(Shop().NoteOfPurchase(), "");

    DecoManager::Current()->RewardAreaTheme(2, 3);
    EXPECT_TRUE(Shop().IsActivityOpened());
    std::ranges::for_each(TownPrizes::GetStageBuidingList(58, 0), TownPrizes::UnlockDecoBuilding);
    EXPECT_FALSE(Shop().IsActivityOpened());
}

TEST(TheDecorationShop, GrantsWhatWasPaidForAlsoInItsNextRun) {
    ShopGame game;
    EXPECT_FALSE(Shop().PurchasedSuccessfully(""));
    game.Use("MainGroup/Item1");
    // The note is taken in one run and redeemed in the next, where another theme is chosen. The
    // grant follows the note: 102 means the first is owned and the third still chosen.
    Text paidFor = Shop().NoteOfPurchase();
    game.BeginAgain();
    Shop().Selected(Shop().Models()[2]);
    EXPECT_TRUE(Shop().PurchasedSuccessfully(paidFor));
    EXPECT_TRUE(OwnsBuilding(Tractor));
    EXPECT_EQ(States(), "102");
    EXPECT_TRUE(Shop().IsActivityOpened());
}

}  // namespace events::decoration_shop::shop_test
