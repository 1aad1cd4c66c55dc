/*
 * Checks two Christmas events, a chain of tasks and a gift for sale, by playing levels,
 * dispatching results directly and swapping the server's event data. A task goes from locked to
 * running, to claim and to claimed, and its state must outlive restarts and even the event's own
 * table. Buildings given as rewards are checked both as owned and as standing in the town, since
 * the second follows only once they are shown.
 */
#include <gmock/gmock.h>

#include "game/cooking/robot/robot_settings.h"
#include "game/core/events/cooking_events.h"
#include "game/events/christmas/christmas_activity_model.h"
#include "game/events/christmas/christmas_gift_activity_model.h"
#include "game/events/shared/town_prizes.h"
#include "game/live/activity_type.h"
#include "game/ui/popup_manager.h"
#include "tests/events/town_buildings.h"
#include "tests/home/at_home.h"
#include "tests/support/event_game.h"
#include "tests/support/reports.h"

namespace events::christmas::christmas_test {

using enum ResourceId;

constexpr int Tree = 1020026, GiantGift = 1020046, GoldenBell = 1020056;

// Its notice opens by itself at the start, so the constructor closes it and leaves the home screen
// free for the tests.
struct ChristmasGame : EventGame {
    ChristmasGame() : EventGame(EActivityType::OPS_EVENT_TYPE_XMAS2021) {
        Use("Christmas2021Notice(Clone)/Root/CloseButton");
    }

    // Sends a result for level 2031 straight to the listeners, with no level played, then runs
    // briefly so that they can react.
    void EndLevel(bool isWon) {
        EventDispatcher::Instance().DispatchEvent(LevelResultEvent(2031, isWon));
        Run(0.1f);
    }
    // Completes tasks one by one until the current one has the given type. It only moves forward,
    // so the type must still lie ahead, and tests that skip twice have to ask in the order of the
    // table.
    void SkipTo(ChristmasTaskType type) {
        while (ChristmasTaskType(Christmas().CurrentTaskItemData().TaskConfig.TaskType) != type)
            Christmas().SetCurrentTaskDone();
    }
};

int Count() { return Christmas().CurrentTaskItemData().TaskCompleteNumber; }

// As digits: 1 locked, 4 running, 5 to claim, 6 claimed.
Text States() {
    Text digits = "";
    for (int id = 1; id <= 4; ++id) digits = digits + ToText(int(Christmas().TaskItemData(id).TaskState));
    return digits;
}

TEST(TheChristmasTasks, CountAWinOpenTheirWindowForTheNextAndPayOnce) {
    ChristmasGame game;
    game.StartLevel();
    game.WinLevel();
    EXPECT_EQ(States(), "5111");
    game.GoHomeFromWin();
    EXPECT_EQ(game.Reads("Christmas2021Button(Clone)/Root/Number/Text"), "2");
    int coins = Held(Coin);
    // Nothing has tapped the event's button by now: the window has come up on the way home, and
    // that is also what sets the second task running.
    game.Use("Task1/StateGroup/__CanGetState/ClaimButton");
    game.Restart();
    // Task 1 is already claimed and task 2 is still running, so neither call may add to the 300
    // coins.
    Christmas().Claim(1);
    Christmas().Claim(2);
    EXPECT_EQ(Held(Coin), coins + 300);
    EXPECT_EQ(States(), "6411");
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST(TheChristmasTasks, AreShownFromTheCurrentOneOn) {
    ChristmasGame game;
    // None of the six is claimed, so the list holds five finished tasks before the one whose
    // button is used.
    for (int done = 1; done <= 6; ++done) Christmas().SetCurrentTaskDone();
    game.Use("Christmas2021Button(Clone)");
    game.Use("Task6/StateGroup/__CanGetState/ClaimButton");
    EXPECT_EQ(Christmas().TaskItemData(6).TaskState, ChristmasTaskState::IsGot);
}

TEST(TheChristmasTasks, LeadFromTheirWindowToTheNextLevel) {
    ChristmasGame game;
    game.Use("Christmas2021Button(Clone)");
    game.Use("Christmas2021Main(Clone)/Root/PlayButton");
    EXPECT_TRUE(game.Seen("State1/PlayButton"));
    EXPECT_FALSE(game.Seen("Christmas2021Main(Clone)"));
}

TEST(TheChristmasTasks, LetNoOtherPopupHideABuildingThatIsClaimedOnTheWayHome) {
    ChristmasGame game;
    for (int done = 1; done <= 2; ++done) Christmas().SetCurrentTaskDone();
    game.StartLevel();
    // Completed during the level, so the third task, which gives the tree, is waiting to be
    // claimed when the player comes home.
    Christmas().SetCurrentTaskDone();
    // Stays empty until the later popup stage is asked, which tells "not asked yet" from "asked
    // while the tree was missing".
    std::optional<bool> wasTreeThere;
    PopupManager::Enter(PopupStage::CheckAutoOpenStepBundle, [&](const HomeArrival&) {
        wasTreeThere = StandsInTown(Tree);
        return PopResult::False;
    });
    game.WinLevel();
    game.GoHomeFromWin();
    game.Use("Task3/StateGroup/__CanGetState/ClaimButton");
    game.CloseRewards();
    game.RunUntil([&] { return wasTreeThere.has_value(); });
    EXPECT_TRUE(*wasTreeThere);
}

TEST(TheChristmasTasks, CountWhatIsServedInALevel) {
    for (auto type : {ChristmasTaskType::OrderFinish, ChristmasTaskType::ProvideFood}) {
        ChristmasGame game;
        game.SkipTo(type);
        RobotSettings::Instance().StandIn(RobotSettings::Best);
        game.StartLevel();
        // No expectation follows: reaching a count of one while the level is still being played is
        // the check itself.
        game.RunUntil([] { return Count() >= 1; }, 40);
    }
}

TEST(TheChristmasTasks, LoseAStreakToALossAndKeepLikesAndAllWins) {
    ChristmasGame game;
    game.SkipTo(ChristmasTaskType::WinStreak);
    game.EndLevel(true);
    EXPECT_EQ(Count(), 1);
    // A loss sets the streak from 1 back to 0, so the streak task stays current and SkipTo has to
    // complete it.
    game.EndLevel(false);
    EXPECT_EQ(Count(), 0);
    game.SkipTo(ChristmasTaskType::Like);
    EventDispatcher::Instance().DispatchEvent(LikeReceivedEvent(7, false));
    game.EndLevel(true);
    EXPECT_EQ(Count(), 7);
    game.SkipTo(ChristmasTaskType::PassCountInActivity);
    // Both wins count, the one during the streak task and the one during the like task, although
    // this task was not current then. The loss adds nothing.
    EXPECT_EQ(Count(), 2);
}

TEST(TheChristmasTasks, SendWhatWasLeftOnceByTheTasksOfThatYear) {
    ChristmasGame game;
    for (int task = 1; task <= 3; ++task) Christmas().SetCurrentTaskDone();
    int coins = Held(Coin), gems = Held(Gem);
    // The new table has a single task with a reward of 500. Getting 300 coins and no gems shows
    // that the tasks finished earlier are paid by their own table and not by this one.
    game.realServer.data.Put("events/51.json",
                             R"({"activityconfig": [{"Id": 1, "OpenType": [1], "OpenTypeParam": [9999]}],
        "taskconfig": [{"Id": 1, "TaskType": 1, "TaskParam": "1", "RewardType": 2, "Reward": "101,500"}]})");
    game.BeginAgain();
    // The claim may already have happened while the game was starting, in which case TryAutoClaim
    // has nothing left to do; owning the tree ends the wait then.
    game.RunUntil([] { return Christmas().TryAutoClaim() || TownPrizes::OwnsBuilding(Tree); });
    game.Restart();
    EXPECT_FALSE(Christmas().TryAutoClaim());
    EXPECT_TRUE(TownPrizes::OwnsBuilding(Tree));
    EXPECT_EQ(Held(Coin), coins + 300);
    EXPECT_EQ(Held(Gem), gems);
}

TEST(TheChristmasTasks, AreKnownAfterARestartWhenTheirEntryComesWithoutThem) {
    ChristmasGame game;
    game.realServer.data.Put("events/51.json", "");
    game.Restart();
    EXPECT_EQ(ChristmasActivityModel::Tasks().size(), 8);
}

TEST(TheChristmasGift, SellsWhatIsMissingAtItsTiersPriceAndIsOverThen) {
    EventGame game(EActivityType::OPS_EVENT_TYPE_CHRISTMAS_BUNDLE);
    EXPECT_EQ(Gift().ShopId(), 1601);
    // Owning one of the two buildings beforehand leaves a single item in the offer, which sets the
    // discount shown. Buying the other leaves nothing to sell, so the event closes and its button
    // goes.
    TownPrizes::UnlockDecoBuilding(GiantGift);
    int gems = Held(Gem);
    game.Use("ChristmasCarnivalButton(Clone)");
    EXPECT_EQ(game.Reads("BuyButton/Flag/Text"), "-60%");
    EXPECT_EQ(game.Seen("Root/SelectGroup")->ChildCount(), 1);
    game.Use("Root/BuyButton");
    game.RunUntil([] { return StandsInTown(GoldenBell); });
    EXPECT_EQ(Held(Gem), gems + 100);
    EXPECT_FALSE(Gift().IsActivityOpened());
    EXPECT_FALSE(game.Seen("ChristmasCarnivalButton(Clone)"));
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST(TheChristmasGift, IsGrantedByItsNoteWhenItsEventIsGoneAndOwedWithoutOne) {
    AtHome game({.pastLevel = 1051});
    TableShop row;
    // With no event running, only the note tells what was bought. Without one the purchase is not
    // reported as granted and stays owed; with one, the building whose id it begins with is handed
    // over.
    EXPECT_FALSE(Gift().PurchasedSuccessfully({row, "paid", ""}));
    EXPECT_TRUE(Gift().PurchasedSuccessfully({row, "paid", "1020046|101,5"}));
    EXPECT_TRUE(TownPrizes::OwnsBuilding(GiantGift));
}

}  // namespace events::christmas::christmas_test
