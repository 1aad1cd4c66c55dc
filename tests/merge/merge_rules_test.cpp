/*
 * Plays the rules of the merge event on the models alone, with no screen. BareBoard fills the
 * config tables with two short lines, MakeProducer adds a producer in cell 0, and the tests then
 * change the board, the bag or the tasks and read the models back. Time is the save's clock: Pass
 * shifts it without running a frame, while the energy test also uses Run. Table rows must be in
 * place before the configs are set up, and the configs before the models use them.
 */
#include "game/merge/ads/ad_config_handle.h"
#include "game/merge/common/common_utils.h"
#include "game/merge/model/energy_model.h"
#include "game/merge/model/experence_model.h"
#include "tests/merge/merge_game.h"
#include "tests/support/saved_game.h"

namespace merge {

namespace {

// An id outside both lines, so that EditItem adds a new row for it.
constexpr int Producer = 90001;

// The rules without a screen: two lines of three, and an empty board.
struct BareBoard : save::SavedGame {
    BareBoard() {
        clock.utcMs = MorningOfEvents;
        JT5CfgKD4GameConfigManager& tables = JT5CfgKD4GameConfigManager::Instance();
        for (int first : {Wheat, Seed}) {
            tables.MergeLineList.push_back({.id = first / 100, .output = {first, first + 1, first + 2}});
            for (int level = 1; level <= 3; ++level)
                tables.MergeItemList.push_back({.id = first + level - 1,
                                                .type = int(MergeItemType::item),
                                                .level = level,
                                                .in_line = first / 100,
                                                .pre_level = level > 1 ? first + level - 2 : -1,
                                                .next_level = level < 3 ? first + level : -1});
        }
        GameConfigManager::Instance().InitConfigs();
    }

    // Takes negative seconds as well, for a device clock that was ahead and is put right.
    void Pass(int seconds) { clock.utcMs += seconds * SecondMs; }
    // Does the bookkeeping of one product without putting the product on the board.
    static void Produce(int cell, int id = Wheat) {
        BoardModel().RefreshInCdTime(cell);
        BoardModel().RecordProductInfo(cell, id, RefreshItemSource::product);
    }
    // Replaces the whole table, then sets up the config and after it the module, which takes its
    // current task from there.
    static void SetTasks(const List<MergeTask>& rows) {
        JT5CfgKD4TaskConfigManager::Instance().TaskList = rows;
        TaskConfigManager::Instance().InitConfig();
        TaskModule().Init();
    }
};

// Two products of either line at even odds, then a wait of one minute. The edit comes last, so a
// test can overrule each of these values before the producer is laid.
void MakeProducer(const Function<void(MergeItem&)>& edit = {}) {
    EditItem(Producer, [&](MergeItem& item) {
        item.type = int(MergeItemType::item);
        item.output = {Wheat, Seed};
        item.power = {50, 50};
        item.output_cost = {1, 1};
        item.output_amount = 2;
        item.cd_time = 1;
        edit(item);
    });
    BoardModel().SetNewBoardItem(0, Producer, Status::open, RefreshItemSource::rewards);
}

}  // namespace

TEST(MergeRules, RoomIsLookedForAboveFirstThenClockwiseAndNeverUnderTheMachine) {
    BareBoard game;
    LayOnly({{13, Wheat}});
    // 21 is the cell above 13 and 5 the one below, as a row up adds 8. Going round, 14 and 6 do
    // not come up. With the ring full, the search moves out to 29, two to the right of 27.
    for (int expected : {21, 22, 5, 4, 12, 20, 29}) {
        ASSERT_EQ(BoardModel().FindEmptyGrid(13), expected);
        // Each cell found is filled, so the next search has to go one further.
        BoardModel().SetNewBoardItem(expected, Wheat, Status::open, RefreshItemSource::notDeal);
    }
}

TEST(MergeRules, AnEmptyProducerRefillsAfterItsTimeWhichStandsStillInTheBag) {
    BareBoard game;
    MakeProducer();
    // Both products are taken, which empties the stock and starts the wait.
    game.Produce(0), game.Produce(0);
    // An hour back would leave 3660 seconds to wait; the time left is held to the full 60.
    game.Pass(-3600);
    EXPECT_EQ(BoardModel().GetLeftProductTime(0).seconds, 60) << "the clock was ahead";
    game.Pass(20);
    EXPECT_EQ(BoardModel().GetLeftProductCount(0), 0);
    EXPECT_EQ(BoardModel().GetLeftProductTime(0).seconds, 40);

    // The pause has to come while the item still lies in cell 0, because the item that goes into
    // the bag carries it along.
    BoardModel().PauseCd(0);
    BoardModel().AddBagItem(BoardModel().RemoveBoardItem(0));
    game.Pass(3600);
    BoardModel().UseBgItem(0, 5);
    EXPECT_EQ(BoardModel().GetLeftProductTime(5).seconds, 40);
    // One second more than the 40 left, and the stock is back at two.
    game.Pass(41);
    EXPECT_EQ(BoardModel().GetLeftProductCount(5), 2);
}

TEST(MergeRules, AChestLeavesTheBagWithTheWaitThatItHad) {
    BareBoard game;
    // The chest takes 5 minutes to open, so 200 of 300 seconds are left after the first 100.
    MakeProducer([](MergeItem& item) { item.active_cost = {int(ActiveCostType::time_active), 5}; });
    auto spendAnHourInTheBag = [&] {
        BoardModel().PauseCd(0);
        BoardModel().AddBagItem(BoardModel().RemoveBoardItem(0));
        game.Pass(3600);
        BoardModel().UseBgItem(0, 0);
    };
    game.Pass(100);
    spendAnHourInTheBag();
    EXPECT_EQ(BoardModel().GetLeftActiveTime(0).seconds, 200);

    // Opens the chest, then empties it. From here the wait for new products runs, and the bag must
    // keep its 40 seconds without starting the opening again.
    game.Pass(200);
    game.Produce(0), game.Produce(0);
    game.Pass(20);
    spendAnHourInTheBag();
    EXPECT_EQ(BoardModel().GetLeftActiveTime(0).seconds, 0) << "it has been opened already";
    EXPECT_EQ(BoardModel().GetLeftProductTime(0).seconds, 40);
}

TEST(MergeRules, AStoreGainsItsAmountEachPeriodUpToItsMost) {
    BareBoard game;
    // The store begins with 2 and one is taken. After a full minute 2 are added, making 3; ten
    // more minutes would add 20, but 5 is the most.
    MakeProducer([](MergeItem& item) { item.max_output_amount = 5; });
    game.Produce(0);
    for (auto [seconds, stock] : {std::pair{59, 1}, {1, 3}, {600, 5}}) {
        game.Pass(seconds);
        BoardModel().RefreshMaxStoreCount(0);
        EXPECT_EQ(BoardModel().GetLeftProductCount(0), stock) << seconds;
    }
}

TEST(MergeRules, AProductThatHasBeenMissedTooOftenIsDueOnce) {
    BareBoard game;
    // One entry per output: 0 sets no limit for Wheat, and 2 makes Seed due after two products
    // without it.
    MakeProducer([](MergeItem& item) { item.max_Drop_Interval = {0, 2}; });
    game.Produce(0);
    EXPECT_EQ(BoardModel().GetDropIntervalOutputId(0), 0);
    game.Produce(0);
    EXPECT_EQ(BoardModel().GetDropIntervalOutputId(0), Seed);
    // Asking uses the due product up, so a second call finds nothing.
    EXPECT_EQ(BoardModel().GetDropIntervalOutputId(0), 0);
}

TEST(MergeRules, AProducerGivesOnlyLinesThatTheTaskStillNeeds) {
    BareBoard game;
    MakeProducer();
    game.SetTasks({{.id = 1, .item_id = {Croissant, Seed + 2}, .item_num = {1, 1}}});
    // The croissant is marked as delivered, so only the line of seeds is still wanted. By the even
    // odds alone, thirty seeds in a row would come about once in a billion.
    TaskModule().GetCurTaskStorage()->FinishedState.Set(0, true);
    for (int draw = 0; draw < 30; ++draw) ASSERT_EQ(MergeConfigManager::GetOneOutput(*ItemRow(Producer)), Seed);
}

TEST(MergeRules, ItemsThatANewConfigLacksBecomeTheHighestCoin) {
    BareBoard game;
    EditItem(Token, [](MergeItem& item) { item.type = int(MergeItemType::coin); });
    LayOnly({{0, Wheat}, {1, Wheat}});
    // Turns one of the two items on the board into one that the config does not know; 777 in the
    // bag is unknown as well.
    BoardModel().RandomSetOldRemovedIds(1);
    BoardModel().AddBagItem(MergeManager::GetEmptyItem(777));
    // Init makes the exchange, on the board and in the bag. Token is the only coin in these
    // tables, so both unknown items become it.
    BoardModel().Init();
    EXPECT_EQ(BoardModel().GetMergeItemCounts(), (ItemCounts{{Wheat, 1}, {Token, 1}}));
    EXPECT_EQ(BoardModel().GetBagItem(0).Id, Token);
    MergeManager::ClearMerBoard();
    EXPECT_EQ(BoardModel().GetStorBoardItemCount() + BoardModel().GetBagCount(), 0);
}

TEST(MergeRules, AHandInTakesAllItsItemsOrNone) {
    BareBoard game;
    game.SetTasks({{.id = 1, .item_id = {Wheat, Wheat, Seed}, .item_num = {1, 1, 1}, .rewardNum = 3},
                   {.id = 2, .item_id = {Seed}, .item_num = {1}}});
    // Kept as a copy, because the current task is another one after the hand-in.
    const Text first = TaskModuleManager::GetOnlyId(*TaskModule().GetCurTaskStorage());
    // The locked wheat does not count, so one of the two wanted is missing and nothing may be
    // taken, not even the seed.
    LayOnly({{0, Wheat}, {1, Wheat, Status::locked}, {2, Seed}});
    EXPECT_FALSE(TaskModule().HandIn(first, {}));
    EXPECT_EQ(BoardModel().GetStorBoardItemCount(), 3);

    LayOnly({{0, Wheat}, {1, Wheat}, {2, Seed}, {3, Wheat}});
    EXPECT_TRUE(TaskModule().HandIn(first, {}));
    // Of three wheats the task takes two, one for each of its entries.
    EXPECT_EQ(BoardModel().GetMergeItemCounts(), (ItemCounts{{Wheat, 1}}));
    EXPECT_EQ(MergeUserData::GetTotalDecoCoin(), 3);
    EXPECT_EQ(TaskModule().GetCurTaskStorage()->Id, 2);
    // The same id is refused the second time, as that task is no longer the current one.
    EXPECT_FALSE(TaskModule().HandIn(first, {}));
}

TEST(MergeRules, TasksGoOnPastAGroupOfTenAndEndWithTheTable) {
    BareBoard game;
    List<MergeTask> rows;
    for (int id = 1; id <= 12; ++id) rows.push_back({.id = id, .star_num = 1, .item_id = {Wheat}, .item_num = {1}});
    game.SetTasks(rows);
    for (int id = 1; id <= 12; ++id) {
        ASSERT_TRUE(TaskModule().GetCurTaskStorage());
        EXPECT_EQ(TaskModule().GetCurTaskStorage()->Id, id);
        TaskModule().CompleteTask(*TaskModule().GetCurTaskStorage());
    }
    // Setting the module up again must not bring back a finished task.
    TaskModule().Init();
    EXPECT_TRUE(TaskModule().IsCompleteAllTask());
    EXPECT_FALSE(TaskModule().GetCurTaskStorage());
}

TEST(MergeRules, ADayHasTenOrdersTwoAtATime) {
    BareBoard game;
    TaskModule().debug_OrderTaskOpenLevel = 1;
    game.SetTasks({{.id = 1, .item_id = {Wheat}, .item_num = {1}}, {.id = 2, .item_id = {Wheat}, .item_num = {1}}});
    EXPECT_EQ(TaskModule().CurOrderTaskList().size(), 0) << "they come with the first task done";
    TaskModule().CompleteTask(*TaskModule().GetCurTaskStorage());
    TaskModule().InitOrderTask(false);
    for (int gone = 0; gone < 10; ++gone) {
        // Each order gone is followed by another until ten have been given out; with nine gone,
        // only the tenth is left.
        ASSERT_EQ(TaskModule().CurOrderTaskList().size(), gone < 9 ? 2 : 1);
        StorageTaskItem& order = TaskModule().CurOrderTaskList()[0];
        // A deleted order uses up one of the ten just as a completed one does.
        gone % 2 ? TaskModule().DeleteOrderTask(order) : TaskModule().CompleteTask(order);
    }
    TaskModule().InitOrderTask(false);
    EXPECT_TRUE(TaskModule().IsCompleteOrderTask());
    // A clock put back by a month gives no new orders by itself. A day counted from the new time
    // does, though it is still earlier than the first date.
    game.Pass(-30 * 24 * 3600);  // the clock was ahead
    TaskModule().InitOrderTask(false);
    EXPECT_TRUE(TaskModule().IsCompleteOrderTask());
    game.Pass(24 * 3600);
    TaskModule().InitOrderTask(false);
    EXPECT_EQ(TaskModule().CurOrderTaskList().size(), 2);
}

TEST(MergeRules, ResourcesAreKeptByKindAndAnythingElseIsAnItem) {
    BareBoard game;
    JT5CfgKD4GameConfigManager::Instance().LevelList = {{1, 1, 10}, {2, 2, 30}, {3, 3, 60}};
    GameConfigManager::Instance().InitConfigs();
    // Four entries of id and amount. Only 10101 is an item, and its two pieces wait as rewards; 50
    // diamonds less the 20 spent leave 30.
    MergeUserData::AddRes(ResData::ParseList("102,50;104,100;6,9;10101,2"));
    MergeUserData::CosumeRes(ResourceType::Diamond, 20);
    EXPECT_EQ(ExperenceModel::GetLevel(), 3);
    EXPECT_EQ(MergeUserData::GetRes(ResourceType::Diamond), 30);
    EXPECT_EQ(MergeUserData::GetRes(ResourceType::Coin), 0);
    EXPECT_EQ(BoardModel().GetRewardCount(), 2);
}

TEST(MergeRules, EnergyRefillsToItsMostAndIsNotSpentWhileUnlimited) {
    BareBoard game;
    KD4::EnergyModel& energy = KD4::EnergyModel::Instance();
    energy.SetEnergy(7);
    // A cost above what is there is refused whole and takes nothing, so the 7 are still there for
    // the next call.
    EXPECT_FALSE(energy.CostEnergy(8));
    EXPECT_TRUE(energy.CostEnergy(6));
    game.clock.utcMs -= 60 * MinuteMs;  // it was ahead, and takes no longer for that
    // The refill needs frames, so Run is used here. After four seconds nothing has come yet;
    // within two more the energy is at 5, in spite of the clock's step back.
    game.Run(4, 0.5f);
    EXPECT_EQ(energy.EnergyNumber(), 1);
    game.Run(2, 0.5f);
    EXPECT_EQ(energy.EnergyNumber(), 5);

    energy.AddEnergyUnlimitedTime(MinuteMs);
    // While the unlimited minute lasts, even 99 is granted and the number stays as it is. A second
    // after its end the same cost is refused.
    EXPECT_TRUE(energy.CostEnergy(99));
    game.Pass(61);
    EXPECT_FALSE(energy.CostEnergy(99));
    EXPECT_EQ(energy.EnergyNumber(), 5);
}

}  // namespace merge
