/*
 * Drives a restaurant-by-restaurant reward track from its button at home to its end, through real
 * windows, the save and a clock that the tests move. FundGame starts a player at a given level
 * with no server event, since this track starts from the player's own progress. Taps go by node
 * names and reach the windows, while results are read back through the model's static functions,
 * Fund() and StorageCook. Time limits come from NormalConfig, which some tests edit in place
 * before they move the clock. The later tests cross those limits with windows open or a payment
 * still to come.
 */
#include <gmock/gmock.h>

#include "game/config/cooking/cf_config_manager.h"
#include "game/events/cooking_fund/cooking_fund_main_ui_controller.h"
#include "game/live/activity_type.h"
#include "game/progress/cooking_data_utils.h"
#include "game/save/storage_cook.h"
#include "game/store/store_ui_model.h"
#include "game/ui/notice_controller.h"
#include "game/ui/rewards/common_get_reward_controller.h"
#include "tests/home/at_home.h"
#include "tests/support/event_game.h"

namespace events::cooking_fund::cooking_fund_test {

// Names for the last argument of Claim, CanClaim and RewardsOf: the row behind the ticket or the
// one beside it that needs none.
constexpr bool Gold = true, Free = false;

// No event of the server's is listed.
struct FundGame : EventGame {
    explicit FundGame(int pastLevel) : EventGame(EActivityType::NONE, {.pastLevel = pastLevel}) {}

    // For saves in which the fund runs from the start, without a win first. An ASSERT here leaves
    // only this helper, so after a failure the test itself goes on.
    void OpenStarted() {
        ASSERT_TRUE(Fund().IsCanClaim());
        Restart();
        Use("CookingFundButton");
    }
    void PressOk() {
        Use("notice/ButtonObject/RetryButton");
        Run(0.6f, 0.1f);
    }
    // Closes a notice with the back key rather than its button, then gives it 0.6 seconds to go,
    // since the next tap needs a free screen.
    void AnswerDialog() {
        ASSERT_TRUE(IsUp<NoticeController>());
        PressBack();
        Run(0.6f, 0.1f);
    }
};

// The button is absent until the first win. That win brings a score of 50, while ExpText shows
// progress inside the current step, here 10 of 20. The claim is looked up after a restart, so it
// must have reached the save. Claiming the same row again yields nothing, and neither does its
// gold side, as no ticket was bought.
TEST(TheCookingFund, StartsWithAWinPaysItsFreeRowOnceAndKeepsThat) {
    FundGame game(1021);
    EXPECT_FALSE(game.Seen("CookingFundButton"));
    game.StartLevel();
    game.WinLevel();
    game.GoHomeFromWin();
    EXPECT_EQ(CookingFundModel::GetScore(1, false), 50);
    EXPECT_EQ(game.Reads("CookingFundButton/BtnImage/Reminder/Text"), "2");

    game.Restart();
    game.Use("CookingFundButton");
    EXPECT_EQ(game.Reads("ExpText"), "10/20");
    int gems = Held(ResourceId::Gem);
    game.Use("NormalReward/Paper/ClaimButton");
    EXPECT_EQ(Held(ResourceId::Gem), gems + 2);
    game.Restart();
    EXPECT_EQ(GetStorage<StorageCook>().CookingFundRewards.Keys(), List<Text>{"1_2_1"});
    EXPECT_TRUE(Fund().Claim(1, CookingFundModel::TabOf(1)->RewardsConfigs[1], Free).empty());
    EXPECT_TRUE(Fund().Claim(1, CookingFundModel::TabOf(1)->RewardsConfigs[1], Gold).empty());
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

// Tab3 answers with a notice and the choice stays on Tab2. The ticket opens gold rows of
// restaurant 2 while restaurant 1 stays shut, so tickets are kept by restaurant.
TEST(TheCookingFund, SellsOneRestaurantsTicketAndThenScore) {
    FundGame game(2013);
    game.OpenStarted();
    game.Use("Tab3");
    game.AnswerDialog();
    EXPECT_TRUE(game.Seen("Tab2")->Get<Toggle>()->IsOn());

    game.Use("BuyTicket");
    game.Use("GoldTicketPurchasePanel(Clone)/Root/BuyButton");
    game.RunUntil([] { return CookingFundModel::IsHaveTicket(2); });
    game.AnswerDialog();
    EXPECT_TRUE(Fund().CanClaim(2, 1, Gold));
    EXPECT_FALSE(Fund().CanClaim(1, 1, Gold));
    EXPECT_FALSE(game.Seen("BuyTicket")) << "nobody pays for it twice";

    // Of 40 gems 8 are left, so the score cost 32. Those 8 are then too few for the last and
    // largest offer tried, and BuyScore refuses it.
    UserDataMoudule::SetRes(ResourceId::Gem, 40);
    game.Use("BuyExp");
    game.Use("ExpPurchaseCell(Clone)/BuyButton");
    EXPECT_EQ(Held(ResourceId::Gem), 8);
    EXPECT_EQ(game.Reads("ExpText"), "10/30");
    EXPECT_FALSE(CookingFundModel::BuyScore(2, CFConfigManager::Instance().SaleScoreConfigs.back()));
    // Adds bought score past the window, which therefore has to be told to refresh before its
    // disabled button can show.
    CookingFundModel::AddPurchasedScore(2, 50);
    CookingFundMainUIController::RefreshOpened();
    EXPECT_TRUE(game.Seen("BuyButtonDisable"));
}

TEST(TheCookingFund, ScoresThenOnlyPaysAndThenIsOver) {
    FundGame game(1023);
    CFNormalConfig& rules = *CFConfigManager::Instance().NormalConfig;
    // OpenTime is counted in seconds, the clock in milliseconds, hence the division here and the
    // factor SecondMs wherever ClaimTime is passed.
    rules.OpenTime = 30 * DayMs / SecondMs;
    ASSERT_TRUE(Fund().IsCanAddBaseScore());
    // The two calls lie one millisecond apart around the end of scoring, so a limit that is off by
    // one shows in the total of 70.
    game.clock.utcMs += 30 * DayMs;
    Fund().AddBasedScore(1);
    game.clock.utcMs += 1;
    Fund().AddBasedScore(1);
    EXPECT_EQ(CookingFundModel::GetScore(1, false), 70);

    CookingFundMainUIController::Open();
    game.AnswerDialog();
    EXPECT_THAT(game.Reads("Root/Time/TimeText").Chars(), testing::StartsWith("Time to claim : 2d"));
    // With the claim time gone as well, the window is still up, but a tap on a reward brings a
    // notice and leaves no claim in the save.
    game.PassTime(rules.ClaimTime * SecondMs);
    game.Use("NormalReward/Paper/ClaimButton");
    EXPECT_TRUE(IsUp<NoticeController>());
    EXPECT_TRUE(GetStorage<StorageCook>().CookingFundRewards.empty());
}

TEST(TheCookingFund, SellsNothingMoreWhenItEndsUnderItsOpenWindows) {
    FundGame game(2013);
    game.OpenStarted();
    game.Use("BuyTicket");
    const CFNormalConfig& rules = *CFConfigManager::Instance().NormalConfig;
    // The cast comes before the sum, so that neither the addition nor the factor is done in int.
    // The extra millisecond puts the clock past the end and not on it.
    game.PassTime((int64_t(rules.OpenTime) + rules.ClaimTime) * SecondMs + 1);
    game.Use("GoldTicketPurchasePanel(Clone)/Root/BuyButton");
    game.Run(2, 0.1f);
    EXPECT_FALSE(CookingFundModel::IsHaveTicket(2));
    game.PressOk();
    EXPECT_FALSE(OpenedWindow<CookingFundMainUIController>());

    // The ticket goes straight into the save, under the restaurant's number as text, because the
    // store no longer sells it at this point. The 40 gems would have bought score before the end,
    // and must now stay untouched.
    GetStorage<StorageCook>().CookingFundTickets.Set("2", true);
    UserDataMoudule::SetRes(ResourceId::Gem, 40);
    CookingFundMainUIController::Open();
    game.Use("BuyExp");
    game.Use("ExpPurchaseCell(Clone)/BuyButton");
    EXPECT_EQ(Held(ResourceId::Gem), 40);
    game.PressOk();
    EXPECT_FALSE(OpenedWindow<CookingFundMainUIController>());
}

TEST(TheCookingFund, StillPaysWhatATicketOpensThatArrivesAfterItsEnd) {
    FundGame game(2013);
    game.OpenStarted();
    const CFNormalConfig& rules = *CFConfigManager::Instance().NormalConfig;
    game.PassTime((int64_t(rules.OpenTime) + rules.ClaimTime) * SecondMs + 1);
    const CFTabConfig& tab = *CookingFundModel::TabOf(2);
    // Takes the first gold reward of the first row, so that row must have one. What he holds is
    // read before the payments arrive.
    auto [id, count] = *CookingFundModel::RewardsOf(tab.RewardsConfigs[0], Gold).begin();
    int held = Held(id);
    const TableShop& row = *StoreUIModel::GetShopConfigById(tab.ShopItemId);
    // Two payments with different names for one ticket: both are accepted, yet the reward is added
    // once.
    for (const char* payment : {"late", "again"}) ASSERT_TRUE(StoreUIModel::Instance().GetIPAReward(row, payment));
    EXPECT_EQ(Held(id), held + count);
    EXPECT_TRUE(IsUp<CommonGetRewardController>());
}

TEST(AnOlderSave, IsNewToTheFundWhileOneOfItsRestaurantsLiesAhead) {
    // A save past level 3011 still counts as new, one past 4011 does not. HasStarted has to agree
    // with IsCanAddBaseScore, so a refused save is not marked as begun.
    for (auto [pastLevel, isNew] : {std::pair(3011, true), std::pair(4011, false)}) {
        FundGame game(pastLevel);
        CookingDataUtils::SetStorageExtensionData("CFNewPlayer", "");
        CFConfigManager::Instance().NormalConfig->OpenTypeParam = {9999};
        EXPECT_EQ(Fund().IsCanAddBaseScore(), isNew) << pastLevel;
        EXPECT_EQ(CookingFundModel::HasStarted(), isNew);
    }
}

}  // namespace events::cooking_fund::cooking_fund_test
