/*
 * Plays a board on which coins pay for dice rolls, cells and laps pay rewards, and the last lap
 * gives a building. Coins are won by serving customers in levels, gathered in OutputCoinNum and
 * credited after a win, or bought in bundles. Board() holds the rules and the saved record, and
 * the windows show what it has already decided. That is why many tests check the balance right
 * after a tap and the animation later. Others end the event, crash the game or deliver payments at
 * awkward moments in between.
 */
#include <gmock/gmock.h>

#include "game/cooking/customers/customer_manager.h"
#include "game/cooking/level/level_collection.h"
#include "game/deco/deco_item.h"
#include "game/deco/deco_world.h"
#include "game/events/dice_board/windows/board_side_windows.h"
#include "game/events/dice_board/windows/food_adventure_main_controller.h"
#include "game/events/shared/level_tour.h"
#include "game/framework/user_data_moudule.h"
#include "game/guide/guide_sub_system.h"
#include "game/live/activity_type.h"
#include "game/live/event_tour.h"
#include "game/store/store_ui_model.h"
#include "tests/home/at_home.h"
#include "tests/support/event_game.h"
#include "tests/support/follow_guides.h"
#include "tests/support/reports.h"
#include "tests/support/videos.h"

namespace events::dice_board::dice_board_test {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

// The building that the final lap brings.
constexpr int LuckyDice = 1080025;

struct BoardGame : EventGame {
    explicit BoardGame(Vec2 screen = {1334, 750})
        : EventGame(EActivityType::OPS_EVENT_TYPE_FOOD_ADVENTURE,
                    {.pastLevel = PastAllEventConditions, .screen = screen}) {}

    // With the boxes of earlier laps behind him.
    void StandAt(int steps) {
        // Position counts steps over all laps, not the cell. The record is written behind the
        // model's back, so Refresh has to follow. The help is marked as seen, or its window would
        // come before the board on the first visit.
        StorageCookFoodAdventureActivity& record = Board().GetStorageActivityData();
        record.Position = steps;
        record.IsFirstOpenHelp = true;
        Board().Refresh();
    }
    void Roll(int pips) {
        // The pips are fixed before the tap, since the roll reads them as it starts. A test can
        // thus name the cell it lands on.
        Board().DiceRandomNum = pips;
        Use("FoodAdventureMain(Clone)/Root/BottomGroup/PlayButton");
    }
    // The mask lies over the board while the piece moves and rewards fly, so its absence means
    // that taps count again.
    void WaitForRest() {
        RunUntil([this] { return !Seen("FoodAdventureMain(Clone)/Mask"); });
    }
};

TEST(ACellOfTheDiceBoard, PaysByTheFirstRangeThatHoldsTheLap) {
    FoodAdventurePositionRewardConfig cell{.Reward = "101,10;101,20", .Laps = "1,3;3,8;9,99"};
    // Lap 3 lies in both 1,3 and 3,8, and the first of them wins. Lap 9 has a range but no third
    // reward, and lap 0 has no range, so both give nothing.
    for (auto [lap, reward] : {std::pair{0, ""}, {1, "101,10"}, {3, "101,10"}, {4, "101,20"}, {9, ""}})
        EXPECT_EQ(cell.CurrentRewardStr(lap), reward) << lap;
}

// Each customer draws from the next chance in the list, and a coin starts the list over. With
// 0,0,100 every third customer has one. With 0,0 the list runs out and no more come. With 100 each
// would, until the cap of 2.
TEST(TheDiceBoard, LetsCustomersBringCoinsByItsChancesUpToItsCapButNotInItsLastHours) {
    BoardGame game;
    // The config row is edited in place, and Init makes the board begin its count anew for each
    // round of nine customers.
    auto& row = const_cast<FoodAdventureAcitivityConfig&>(*Board().ActivityConfig());
    auto serve = [&](const char* chances, int cap) {
        row.OutProbability = chances, row.MaxOut = cap;
        Board().Init();
        Text coins = "";
        for (int customer = 0; customer < 9; ++customer) {
            coins = coins + (Board().CanShowCoin(customer) ? "x" : ".");
            Board().OnOrderFinish(customer);
        }
        return coins + ToText(Board().OutputCoinNum);
    };
    EXPECT_EQ(serve("0,0,100", 9), "..x..x..x3");
    EXPECT_EQ(serve("0,0", 9), ".........0");
    EXPECT_EQ(serve("100", 2), "xx.......2");
    // Leaves exactly DisplayTime hours on the event, the moment from which coins stop coming.
    game.PassTime(Board().GetActivityLeftTime() - row.DisplayTime * HourMs);
    EXPECT_EQ(serve("100", 2), ".........0");
}

TEST(TheDiceBoard, PaysARollAcrossTheStartByTheOldLapAndOpensThatLapsBox) {
    BoardGame game;
    game.Use("FoodAdventureButton(Clone)");
    game.Use("BottomBtn");
    game.Use("TopGroup/CloseButton");
    // From 22 a roll of 3 gives 25. With 24 cells to a lap that is one cell into the second lap,
    // so the piece must end at Point2.
    game.StandAt(22);
    int coins = UserDataMoudule::GetRes(ResourceId::Coin), gems = Gems();
    game.Use("FoodAdventureButton(Clone)");
    game.Roll(3);
    // Coins and gems are there at once, while the dice still roll. The animation only shows what
    // was paid, so interrupting it loses nothing.
    EXPECT_EQ(UserDataMoudule::GetRes(ResourceId::Coin), coins + 50 + 300);
    EXPECT_EQ(Gems(), gems + 5);
    game.RunUntil([] { return !OpenedWindow<FoodAdventureRollRandomDiceController>(); });
    UIManager::Instance().Back();  // the piece is on its way
    game.CloseRewards();
    game.WaitForRest();
    EXPECT_EQ(game.Seen("FoodAdventruePlayer(Clone)")->Position(), game.Seen("Point2")->Position());
    EXPECT_EQ(game.Reads("FlagGroup/Text"), "1/2");
    EXPECT_EQ(game.Reads("Point24/FoodAdventureItem(Clone)/RewardGroup/Text"), "80");
    EXPECT_THAT(Reported("FoodAdventrue "),
                ElementsAre(HasSubstr("ShowEntry"), HasSubstr("Reward"), HasSubstr("201,50")));

    ads::OfferVideos(game);
    // His free roll is spent and he has no coin, so this tap moves nothing and brings up the offer
    // of a video. The same roll after the video goes from 25 to 30.
    game.Roll(5);
    game.Use("RVButton");
    ads::EndVideo(game);
    game.Roll(5);
    // The crash follows the tap directly, so the position, the reward and the spent coin must
    // already be on disk.
    game.files.CrashNow();
    game.Restart();
    game.errors.clear();  // of the dying game, which could write nothing
    EXPECT_EQ(*Board().GetStorageActivityData().Position, 30);
    EXPECT_EQ(Gems(), gems + 5 + 4);
    EXPECT_FALSE(Board().CanRoll());
    EXPECT_THAT(game.errors, IsEmpty());
}

TEST(TheDiceBoard, LeadsANewcomerFromItsRulesToHisFreeRoll) {
    BoardGame game;
    game.Use("FoodAdventureButton(Clone)");
    // Guides are switched on only now, before the rules are closed, since closing them is what
    // starts the guide.
    Teaching::Instance().IsOff = false;
    game.Use("BottomBtn");
    EXPECT_EQ(FollowGuides(game, 1), 1);
    // True means that the free roll has been used, not that one is waiting.
    EXPECT_TRUE(Board().GetStorageActivityData().IsFree);
    EXPECT_TRUE(GuideSubSystem::Instance().IsFinished("GUIDE_45"));
}

TEST(TheDiceBoard, EndsInABuildingAndThenPaysOnlyItsCells) {
    BoardGame game;
    // One step short of the end of the last lap that has a reward, so a roll of 1 completes it.
    game.StandAt(BoardConfig().LapRewardConfigs.back().Lap * TotalPoints - 1);
    EXPECT_FLOAT_EQ(Board().GetProgress(0), 3.5f);
    game.Use("FoodAdventureButton(Clone)");
    game.Roll(1);
    EXPECT_TRUE(DecoWorld::ItemLib().Get(LuckyDice)->IsOwned());
    game.CloseRewards();
    EXPECT_FALSE(OpenedWindow<FoodAdventureMainController>());
    game.RunUntil([] { return !DecoWorld::WorldLib().Get(1)->IsPreviewMode(); });
    Board().Refresh();
    // Rolling goes on past the last lap, but without lap rewards.
    EXPECT_FALSE(Board().Roll().LapReward);
    EXPECT_THAT(game.errors, IsEmpty());
}

TEST(TheDiceBoard, GetsItsCoinsFromWonLevelsAndItsBundleAndLosesThemAtItsEnd) {
    BoardGame game;
    const_cast<FoodAdventureAcitivityConfig&>(*Board().ActivityConfig()).OutProbability = "100";
    game.StartLevel();
    game.RunUntil([&] { return bool(game.Seen("DiceIcon")); });
    // Stands in for a served order, which would take cooking. The chance of 100 set above makes
    // sure this customer carries a coin.
    GameEventDispatcher::Instance().Dispatch(GameEventConst::C_OrderFinish,
                                             LevelOnTour().CustomerMgr->CustomerBornList[0]);
    game.RunUntil([&] { return game.Reads("DiceGroup/Text") == "1"; });
    game.Use("PauseButton");
    game.Use("ExitButton");
    // Leaving the level would cost the coin, and the window says so. The coin enters the balance
    // only with the win that follows.
    EXPECT_EQ(game.Reads("RewardGroup/Label"), "×1");
    game.Use("BottomGroup/ContinueButton");
    game.WinLevel();
    game.GoHomeFromWin();
    EXPECT_EQ(Board().CoinNum(), 1);

    game.StandAt(0);
    game.Use("FoodAdventureButton(Clone)");
    game.Use("LotteryButton");
    game.Use("BuyButton");
    game.CloseRewards();
    EXPECT_EQ(Board().CoinNum(), 1 + 30);
    EXPECT_EQ(Board().CurrentBundleConfig()->ShopId, 2402);
    EXPECT_EQ(Board().PurchasedSuccessfully(2401, "")->at(DiceCoin), 30) << "a late payment gets its own row";

    game.End();
    game.RunUntil([] { return !OpenedWindow<FoodAdventureMainController>(); });
    ListEvent(EActivityType::OPS_EVENT_TYPE_FOOD_ADVENTURE);
    // These 3 belong to the newly listed board. Clear then has to drop the 31 or more coins of the
    // ended board and spare these.
    Board().OutputCoinNum = 3;
    Board().AddCoin();
    Board().Clear();
    EXPECT_EQ(Board().CoinNum(), 3) << "the next board keeps what it has paid";
    game.PassTime(4 * DayMs);
    game.Restart();
    game.RunUntil([] { return Board().CoinNum() == 0; });
    EXPECT_THAT(game.errors, IsEmpty());
}

// Coins collected on the way must be credited by any won level, also one that another event
// started. They are set by hand, as only the payout matters here.
TEST(TheDiceBoard, PaysTheCoinsOfAnotherEventsLevelToo) {
    EventGame game(EActivityType::OPS_EVENT_TYPE_SUMMER_DAY);
    ListEvent(EActivityType::OPS_EVENT_TYPE_FOOD_ADVENTURE);
    game.Use("SummerDayNotice(Clone)/Root/PlayButton");
    game.Use("Map/Level1");
    game.Use("SummerDayStartUI(Clone)/Root/PlayButton");
    game.Use("SummerDayRandomBuffNotice(Clone)/Root/BottomBtn");
    Board().OutputCoinNum = 2;
    WinAtOnce();
    game.Use("BttomGroup/UpgradeButton");
    EXPECT_EQ(Board().CoinNum(), 2);
}

TEST(TheDiceBoard, BuysNothingWhenARollBeyondHisMeansIsTappedTwice) {
    BoardGame game({1000, 750});
    game.StandAt(0);
    // With the free roll used and no coins, the roll cannot be paid for.
    Board().GetStorageActivityData().IsFree = true;
    game.Use("FoodAdventureButton(Clone)");
    game.WaitForRest();
    // The path is taken beforehand so that both taps, a tenth of a second apart, aim at the same
    // spot. The second may meet the window that the first opened, and must not buy there.
    Text roll = game.Seen("FoodAdventureMain(Clone)/Root/BottomGroup/PlayButton")->Path();
    game.Tap(roll);
    game.Run(0.1f);
    game.Tap(roll);
    game.Run(2, 0.1f);
    EXPECT_TRUE(OpenedWindow<FoodAdventureLackEventCoinController>());
    EXPECT_EQ(Board().CoinNum(), 0);
}

// From 23 the roll of 5 crosses the start, and the event ends while the reward is still flying.
// The bar at home must settle on the paid number, 6 gems more, and not on one from before.
TEST(TheDiceBoard, LeavesNoOldNumbersAtHomeWhenItEndsInMidRoll) {
    BoardGame game;
    game.StandAt(23);
    game.Use("FoodAdventureButton(Clone)");
    int gems = Gems();
    game.Roll(5);
    game.End();
    game.Run(4, 0.1f);
    EXPECT_EQ(game.TextOf(home::BarsPath + "DiamondNum/BgImage/__NumberText"), ToText(gems + 6));
}

TEST(TheDiceBoard, KeepsABundleOwedUntilItIsKnownWhichBoardRunsSoThatItIsSoldOnlyOnce) {
    BoardGame game;
    Text note = Board().RewardOfBundle(2401);
    game.RestartWithoutList();
    // Without the list of events nobody can tell which board the payment belongs to, so it is
    // refused and stays owed. The same payment is taken after a restart with the list, and the
    // shop moves on to bundle 2402.
    EXPECT_FALSE(StoreUIModel::Instance().GetIPAReward(*StoreUIModel::GetShopConfigById(2401), "early", note));
    game.Restart();
    EXPECT_TRUE(StoreUIModel::Instance().GetIPAReward(*StoreUIModel::GetShopConfigById(2401), "early", note));
    EXPECT_EQ(Board().CoinNum(), 30);
    EXPECT_EQ(Board().CurrentBundleConfig()->ShopId, 2402);
}

}  // namespace events::dice_board::dice_board_test
