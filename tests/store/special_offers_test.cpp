/*
 * Plays the special offers from the home screen, then feeds the list of offers hand-written server
 * tables. The first two tests set the clock to a chosen day, open the offer's window by its
 * button, buy, and restart the game to see what was kept. The last two need no screen: `Listed`
 * wraps a few table rows into a bundle, and the parsed offers are compared by id, row and cap.
 */
#include <gtest/gtest.h>

#include "game/config/texts/localization_manager.h"
#include "game/framework/rewards.h"
#include "game/net/messages/bundle_activity.h"
#include "game/save/storage_common.h"
#include "game/store/special_offers/offer_windows.h"
#include "game/store/special_offers/sale_model.h"
#include "game/store/store_ui_model.h"
#include "tests/home/at_home.h"
#include "tests/support/reports.h"
#include "tests/support/shopping_game.h"

namespace store::special_offers_test {

const Text OfferButton =
    home::HomePath + "LeftGroup/SaleGroup/SpecialOffer/HolidaySaleButton(Clone)/__HolidaySaleButton";
const Text Single = home::Windows + "SpecialOffer1(Clone)/HolidaySale/MiddelGroup/ShowGroup/";

// On that day of the shipped calendar.
HomePlan OnDay(int day) {
    // 14 * 1400 days are whole fortnights since the epoch, so `day` is the place within one:
    // `OnDay(9)` is day 19609, an hour past midnight UTC, and 14 days later the same place comes
    // round again.
    return {.pastLevel = 1053, .before = home::HaveNoPresentsDue, .around = [day](TestGame& game) {
                game.clock.utcMs = (14 * 1400 + day) * DayMs + HourMs;
            }};
}

// The day's events announce themselves first.
void OpenOffer(TestGame& game) {
    // Each round backs out of what is open and taps the button only if its group shows. After six
    // rounds it returns even without an offer window, so the caller's next step has to notice.
    for (int tries = 0; tries < 6 && !home::IsUp<SpecialOffer1Controller>() && !home::IsUp<SpecialOffer2Controller>();
         ++tries) {
        game.PressBack();
        game.Run(1, 0.1f);
        if (home::Home()->node->Find("LeftGroup/SaleGroup/SpecialOffer")->IsActiveInHierarchy()) game.Tap(OfferButton);
        game.Run(0.8f, 0.05f);
    }
}

void Press(TestGame& game, const Text& path, float seconds = 0.8f) {
    game.Tap(path);
    game.Run(seconds, 0.05f);
}

TEST(ASpecialOffer, SellsItsChainOneAfterTheOtherAlsoAcrossARestart) {
    ShoppingGame game(OnDay(2));
    game.Run(2, 0.1f);
    // Gem checks below are differences from this, so the starting balance doesn't matter.
    int gems = home::Held(ResourceId::Gem);
    EXPECT_EQ(game.TextOf(OfferButton + "/__SaleFlagGroup/__SaleNumberText"), "70%");
    OpenOffer(game);
    EXPECT_EQ(game.TextOf(Single + "NumberOfTargetObjectGroup/__GemsNumber"), "140");
    Press(game, Single + "__BuyButton", 2);
    EXPECT_EQ(home::Held(ResourceId::Gem) - gems, 140);
    EXPECT_FALSE(home::IsUp<SpecialOffer1Controller>());
    Press(game, home::Windows + "SaleReward(Clone)/Button", 3);
    // The balance had grown before the reward window was tapped away; the bar is read only after
    // that.
    EXPECT_EQ(game.TextOf(home::BarsPath + "DiamondNum/BgImage/__NumberText"), ToText(gems + 140));
    EXPECT_EQ(game.errors, std::vector<Text>{});

    // The next is paid in the offer's time, and delivered when that is over.
    game.Restart();
    game.Run(2, 0.1f);
    OpenOffer(game);
    // Set before the tap, so that the payment is still open when the game starts again three days
    // later. The first link gave 140 gems and this one gives 400, 540 in all.
    game.store.deliveries = 0;
    Press(game, Single + "__BuyButton");
    game.clock.utcMs += 3 * DayMs;
    game.Restart();
    game.Run(2, 0.1f);
    StoreUIModel::Instance().CheckVerifyUnfulfilledPayments();
    game.Run(1);
    EXPECT_EQ(home::Held(ResourceId::Gem) - gems, 140 + 400);
    EXPECT_FALSE(home::Home()->node->Find("LeftGroup/SaleGroup/SpecialOffer")->IsActive());
}

TEST(ASpecialOffer, KeepsTheGroupOfItsFirstShowingAndMarksWhatIsBoughtOfAPair) {
    ShoppingGame game(OnDay(9));
    game.Run(2, 0.1f);
    const Text pair = home::Windows + "SpecialOffer2(Clone)/HolidaySale/MiddelGroup/ShowGroupLayout/";
    OpenOffer(game);
    Press(game, pair + "ShowGroup2/__BuyButton", 2);
    // Now he has paid enough for another group, yet a second later the offer must still show the
    // 140 gems it began with.
    GetStorage<StorageCommon>().RevenueUSDCents = 5000;
    game.clock.utcMs += 1000;
    game.Restart();
    game.Run(2, 0.1f);
    OpenOffer(game);
    EXPECT_EQ(game.TextOf(pair + "ShowGroup1/NumberOfTargetObjectGroup/__GemsNumber"), "140");
    game.Find(pair + "ShowGroup2/__BoughtButton");

    // The same place in the next fortnight is a new showing, so the group is chosen afresh from
    // the 5000 cents.
    game.clock.utcMs += 14 * DayMs;
    game.Restart();
    game.Run(2, 0.1f);
    EXPECT_EQ(SaleModel::Instance().GetConfig(SaleModel::Instance().ActivityBundleIdList[0])->row.Id, 2)
        << "as a payer";
}

// For all players, from the first link on.
BundleResActivity Listed(const Text& id, const Text& tables) {
    BundleResActivity made;
    made.bundleId = id;
    made.endTime = 1;
    // `tables` becomes further members of the inner "config" object, so it needs no comma before
    // it and no brace after it. A lone "]" there spoils the whole JSON.
    made.config =
        R"({"i18n": [{"Key": "ring", "En": "A ring"}], "uiconfig": {}, "config": {"usergroup": [{"Id": 1, "SingleSaleListId": 1}], )" +
        tables + "}}";
    return made;
}

TEST(TheListOfOffers, SurvivesWhatAServerMayGetWrong) {
    HomeGame game;
    // Link 1 sells row 2, link 2 names row 77, which doesn't exist, and link 3 sells row 1 and
    // leads back to link 1. The missing row uses up no number and the circle ends, which leaves
    // ring_0 and ring_1.
    const Text ring =
        R"("config": [{"Id": 1}, {"Id": 2}], "singlesalelist": [{"Id": 1, "NextSaleId": 2, "SaleConfigId": 2},
        {"Id": 2, "NextSaleId": 3, "SaleConfigId": 77}, {"Id": 3, "NextSaleId": 1, "SaleConfigId": 1}])";
    const Text uneven = R"("config": [{"Id": 1, "RewardItemList": [101]}, {"Id": 2}])";
    SGetNewResBundles answer;
    answer.bundleActivities = {Listed("ring", ring), Listed("garbled", "]"), Listed("uneven", uneven)};
    SaleModel& model = SaleModel::Instance();
    // The second round must neither double the list nor lose from it, and the new end time must
    // replace the old.
    for (int round = 0; round < 2; ++round) {
        model.ParseActivityServerData(answer);
        EXPECT_EQ(model.ActivityBundleIdList, (List<Text>{"ring_0", "ring_1", "uneven_0"}));
        answer.bundleActivities[2].endTime = 2;  // one changes, and the others stay
    }
    EXPECT_EQ(model.GetConfig("ring_0")->row.Id, 2);
    EXPECT_EQ(model.GetConfig("uneven_0")->EndTime, 2);
    EXPECT_EQ(LocalizationManager::Instance().GetLocalizedString("ring"), "A ring");
}

TEST(TheListOfOffers, OffersARowForEachLinkThatNamesItWithTheCapOfTheLast) {
    HomeGame game;
    List<std::pair<int, int>> offered;
    // Links 1 and 3 both name row 1, with caps 5 and 1. Both of its offers carry the later cap, 1,
    // while row 2 keeps its 7.
    for (const SaleConfig& sale :
         SaleConfigManager::InitServerConfigs(Listed("twice", R"("config": [{"Id": 1}, {"Id": 2}], "singlesalelist": [
                 {"Id": 1, "MaxBuyCount": 5, "NextSaleId": 2, "SaleConfigId": 1},
                 {"Id": 2, "MaxBuyCount": 7, "NextSaleId": 3, "SaleConfigId": 2},
                 {"Id": 3, "MaxBuyCount": 1, "SaleConfigId": 1}])")))
        offered.push_back({sale.row.Id, sale.GetMaxSellCount()});
    EXPECT_EQ(offered, (List<std::pair<int, int>>{{1, 1}, {2, 7}, {1, 1}}));
}

}  // namespace store::special_offers_test
