/*
 * Follows the piggy banks as they fill with wins, break and hand over to the next piggy. The
 * models are driven directly to walk whole chains, and the windows are used for the free break,
 * the paid break and what happens around them. The first piggy of a chain is free and later ones
 * cost money. Two banks can be listed at once, but only one is open, so the second chain must run
 * out before the first can be walked.
 */
#include <gmock/gmock.h>

#include "game/core/events/resource_events.h"
#include "game/events/piggy_bank/piggy_bank_reward_controller.h"
#include "game/framework/user_data_moudule.h"
#include "game/live/activity_type.h"
#include "game/live/event_tour.h"
#include "game/save/storage_common.h"
#include "game/save/storage_manager.h"
#include "game/store/store_ui_model.h"
#include "tests/support/event_game.h"
#include "tests/support/reports.h"

namespace events::piggy_bank::piggy_bank_test {

using enum EActivityType;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

void Fill(PiggyBank& bank) {
    // More wins than a piggy here needs. The surplus must be ignored, as the payouts are checked
    // against exactly what a piggy holds.
    for (int win = 0; win < 50; ++win) bank.AddDiamond();
}

// The piggies that he meets until the bank closes, each as its id and its look.
Text WholeChain(PiggyBank& bank) {
    Text chain = "";
    // The chain ends when the bank closes; the limit of nine only keeps a bank that never closes
    // from looping for ever.
    for (int piggies = 0; bank.IsActivityOpened() && piggies < 9; ++piggies) {
        EXPECT_EQ(bank.GetCurrentPiggyReward(), 0);
        chain =
            Format("{0}{1}{2} ", chain, bank.GetPiggyBankActivityConfig()->PiggyId, NameOf(bank.GetPiggyBankState()));
        // Called on an empty piggy here and on a full one below. Only the full one may give way,
        // or ids would be skipped in the chain.
        bank.RereshPiggy();
        Fill(bank);
        // A full piggy announces itself once, so the second question must be answered with no.
        EXPECT_TRUE(bank.TryShowPiggyPopWhenFull());
        EXPECT_FALSE(bank.TryShowPiggyPopWhenFull());
        bank.RereshPiggy();
    }
    return chain;
}

TEST(ThePiggyBanks, LeadEachSpendingGroupDownItsChainAndTheSecondClosesTheFirst) {
    EventGame game(OPS_EVENT_TYPE_NEW_PIGGY_BANK);
    int gems = Gems();
    ListEvent(OPS_EVENT_TYPE_PIGGY_BANK_2);
    game.Run(0.2f);
    ASSERT_EQ(PiggyBank::Opened(), &PiggyBank2ActivityModel::Instance());
    // The first bank is shut while the second is open. This win must leave it empty, which is
    // checked when its own chain begins.
    PiggyBankActivityModel::Instance().AddDiamond();
    EXPECT_EQ(WholeChain(PiggyBank2ActivityModel::Instance()), "1Normal 2Better 3Best 4Best ");

    // Spending decides which piggies follow the first, so it is raised before the first bank's
    // chain is walked: the same start now leads to 3 instead of 2.
    GetStorage<StorageCommon>().RevenueUSDCents = 5000;
    GetStorage<StorageCommon>().RevenueCount = 5;
    EXPECT_EQ(WholeChain(PiggyBankActivityModel::Instance()), "1Normal 3Better 4Better 4Best 4Best ");
    EXPECT_EQ(Gems(), gems + 24 + 20) << "only the free ones are paid here, and never more than they hold";
}

TEST(ThePiggyBank, FillsWithWinsBreaksForFreeThenForMoneyAndBeginsAgain) {
    EventGame game(OPS_EVENT_TYPE_NEW_PIGGY_BANK);
    PiggyBankActivityModel::Instance().AddDiamond();
    PiggyBankActivityModel::Instance().AddDiamond();
    game.Use("PiggyBankButton(Clone)");
    EXPECT_FALSE(game.Seen("LevelUpFreeButton"));
    game.Use("CanNotLevelUpFreeButton");
    // Two wins have put in 14 of 20. The bar after the next win still reads 14/20 because it is
    // seen before that win is added, and the payout is then exactly 20.
    EXPECT_THAT(game.Reads("Text2").Chars(), HasSubstr("6 more gems"));
    game.Tap(Vec2{5, 5});
    game.Use("Root/CloseButton");

    game.StartLevel();
    game.WinLevel();
    EXPECT_EQ(game.Reads("PiggyBankScheduleUI(Clone)/Root/Bar/Text"), "14/20");
    EXPECT_TRUE(game.Seen("Diamonds"));
    game.GoHomeFromWin();
    game.Run(1, 0.1f);
    int gems = Gems();
    game.Use("LevelUpFreeButton");
    EXPECT_EQ(Gems(), gems + 20);
    game.Run(1.2f, 0.1f);
    game.Use("RewardButton");
    game.RunUntil([] { return bool(OpenedWindow<PiggyBankRewardGetNewLevelController>()); });
    game.RunUntil([&] { return bool(game.Seen("CanNotLevelUpButton")); });
    EXPECT_EQ(game.Reads("CanNotLevelUpButton/PriceText"), StoreUIModel::Instance().GetPrice(501));
    EXPECT_FALSE(game.Seen("LevelUpButton"));

    Fill(PiggyBankActivityModel::Instance());
    // The full bank has to come up by itself after the restart, since no button opens it here.
    game.Restart();
    game.Run(2, 0.1f);
    game.Use("LevelUpButton");
    game.RunUntil([&] { return game.Reads("Root/NumText") == "×160"; });
    EXPECT_FALSE(OpenedWindow<PiggyBankMainController>());
    // Restarted with the reward window still open: the 160 gems are already booked, so with the
    // free 20 the total is 180, and the next piggy is in place.
    game.Restart();
    EXPECT_EQ(Gems(), gems + 180);
    EXPECT_EQ(PiggyBankActivityModel::Instance().GetPiggyBankActivityConfig()->PiggyId, 3);
    EXPECT_THAT(Reported("PiggyBank Reward"), ElementsAre(HasSubstr("[1,1]"), HasSubstr("[2,2]")));

    game.BeginAgain();
    EXPECT_TRUE(PiggyBankActivityModel::Instance().GetPiggyBankActivityConfig()->IsFreePiggy());
    EXPECT_THAT(game.errors, IsEmpty());
}

// A bar's count that ends while the gems still fly lets him tap.
TEST(ThePiggyBank, IntroducesNoPiggyThatThePlayerIsAlreadyLookingAt) {
    EventGame game(OPS_EVENT_TYPE_NEW_PIGGY_BANK);
    Fill(*PiggyBank::Opened());
    game.Use("PiggyBankButton(Clone)");
    game.Use("LevelUpFreeButton");
    game.Run(1, 0.1f);
    EventDispatcher::Instance().DispatchEvent(ResChangeEvent(ResourceId::Coin, ResHostUI::MainUI));
    // Timed so that the reward button is tapped while gems are still flying. The player then opens
    // the bank himself, before the new piggy would have been introduced.
    game.Run(0.7f);
    game.Use("RewardButton");
    game.Use("PiggyBankButton(Clone)");
    EXPECT_TRUE(game.Seen("CanNotLevelUpButton"));
    // Long enough for a late introduction to appear. A single close must then leave no bank window
    // open.
    game.Run(4, 0.1f);
    game.Use("Root/CloseButton");
    EXPECT_FALSE(OpenedWindow<PiggyBankMainController>());
    EXPECT_THAT(game.errors, IsEmpty());
}

TEST(ThePiggyBank, OffersNothingOnceItIsOverButPaysWhatWasBoughtBefore) {
    EventGame game(OPS_EVENT_TYPE_NEW_PIGGY_BANK);
    PiggyBank& bank = *PiggyBank::Opened();
    Fill(bank);
    // Moves on from the free piggy to the first one that costs money, which is then filled for the
    // purchase below.
    bank.RereshPiggy();
    Fill(bank);
    int gems = Gems();
    game.Use("PiggyBankButton(Clone)");
    StoreUIModel::Instance().Purchase(501, {});
    // The payment was started before the end, so its 160 gems must still arrive, while the window
    // closes and no further piggy is offered.
    game.End();
    game.RunUntil([&] { return Gems() == gems + 160; });
    game.RunUntil([] { return !OpenedWindow<PiggyBankMainController>(); });
    EXPECT_EQ(bank.GetPiggyBankLevelState(), 1);
    EXPECT_FALSE(bank.TryShowPiggyPopWhenFull());
}

}  // namespace events::piggy_bank::piggy_bank_test
