/*
 * Plays the merge board through touches and buttons and compares what is drawn with what is saved.
 * Lay puts named items on the board, the test drags, taps or lets time pass, and BoardModel tells
 * the result, while ExpectScreenIsSave checks that the picture agrees with it. Most steps need
 * some frames to run before the check, since items fly and windows open over time. Cells are
 * numbered row by row, eight to a row and 48 in all, and the machine takes up four of them.
 * EditItem and SetSetting change the tables where the usual ones would make a case slow or rare.
 */
#include "engine/base/random.h"
#include "game/merge/board/merge_resource_manager.h"
#include "game/merge/cards/merge_task_tips_controller.h"
#include "game/merge/model/experence_model.h"
#include "game/merge/model/merge_user_data.h"
#include "game/merge/screens/information_windows.h"
#include "game/merge/screens/merge_click_tips.h"
#include "game/merge/screens/merge_main_balloon.h"
#include "game/merge/screens/merge_package_controller.h"
#include "game/merge/screens/small_windows.h"
#include "game/ui/rewards/common_get_reward_controller.h"
#include "tests/merge/merge_game.h"

namespace merge {

using home::IsUp;

TEST(MergeBoard, ADropMergesSwapsOrGoesBack) {
    // One drop: what is held, what lies below, and both cells afterwards. stateAfter belongs to
    // the lower cell.
    struct Case {
        const char* what;
        Laid held, below;
        int fromAfter, toAfter;
        Status stateAfter = Status::open;
    };
    // A net holds its item in place but lets it merge, which also frees it, so stateAfter is open
    // there. A crate allows neither. An item can't be dragged out of a net, so in that case
    // nothing changes even though its like lies open.
    const Case cases[] = {
        {"its like", {0, Seed}, {2, Seed}, Nothing, Seed + 1},
        {"its like in a net", {0, Seed}, {2, Seed, Status::locked}, Nothing, Seed + 1},
        {"its like in a crate", {0, Seed}, {2, Seed, Status::box}, Seed, Seed, Status::box},
        {"another", {0, Seed}, {2, Wheat}, Wheat, Seed},
        {"another in a net", {0, Seed}, {2, Wheat, Status::locked}, Seed, Wheat, Status::locked},
        {"out of a net", {0, Seed, Status::locked}, {2, Seed}, Seed, Seed},
        {"the top of the line", {0, TopOfLine}, {2, TopOfLine}, TopOfLine, TopOfLine},
        {"an empty cell", {0, Seed}, {2, Nothing}, Nothing, Seed},
        {"the machine", {0, Seed}, {6, Machine}, Seed, Machine},
    };
    AtTheFair game;
    for (const Case& drop : cases) {
        SCOPED_TRACE(drop.what);
        // An empty target is left out of the list, since Nothing is not an item to be laid.
        game.Lay(drop.below.id == Nothing ? List<Laid>{drop.held} : List<Laid>{drop.held, drop.below});
        game.Drag(drop.held.cell, drop.below.cell);
        EXPECT_EQ(BoardModel().IdAt(drop.held.cell), drop.fromAfter);
        EXPECT_EQ(BoardModel().IdAt(drop.below.cell), drop.toAfter);
        EXPECT_EQ(BoardModel().StatusAt(drop.below.cell), drop.stateAfter);
        game.ExpectScreenIsSave();
    }
    EXPECT_EQ(game.errors, std::vector<Text>{});
}

TEST(MergeBoard, AHeldItemLightsItsPartnerAndGoesHomeWhenTheGameIsLeft) {
    AtTheFair game;
    game.Lay({{0, Seed}, {2, Seed}, {4, Wheat}});
    auto isLit = [&](int cell) { return game.Board().ViewAt(cell)->node->Find("vfx_merge")->IsActive(); };
    game.Press(game.PixelAt(0));
    for (int under : {2, 4}) {
        game.Move(game.PixelAt(under));
        // The held view follows the finger to within a pixel, while in the model the item still
        // belongs to cell 0.
        EXPECT_LT((game.PixelOn(game.Board().ViewAt(0)->node) - game.PixelAt(under)).Length(), 1);
        EXPECT_EQ(isLit(2), under == 2);
        EXPECT_FALSE(isLit(4));
    }
    // The finger takes the item to the corner of the screen and is never lifted before the game is
    // left. The item must go home by itself, and the late release must not disturb the drag that
    // follows.
    game.Move({5, 5});
    game.Leave();
    game.Return();
    game.Settle();
    game.ExpectScreenIsSave();
    game.Release({5, 5});
    game.Drag(0, 2);
    EXPECT_EQ(BoardModel().IdAt(2), Seed + 1);
}

TEST(MergeBoard, APairNodsAtAnIdlePlayerFirstOneThatFreesANet) {
    AtTheFair game;
    // Two pairs could merge: the open ones in 0 and 1, and the seed in the net at 3 with the open
    // one at 5. The second pair has to be hinted at.
    game.Lay({{0, Wheat}, {1, Wheat}, {3, Seed, Status::locked}, {5, Seed}});
    game.Use("TopGroup/CloseButton");
    game.Enter();
    for (int cell : {0, 1, 3, 5})
        EXPECT_EQ(game.Board().ViewAt(cell)->node->Get<Animator>()->State() == "hint", cell >= 3) << cell;
}

TEST(MergeBoard, AMergeBreaksTheCratesBesideItButNotAroundTheEdge) {
    AtTheFair game;
    List<Laid> items = {{0, Seed}, {24, Seed}};
    // The merge happens in cell 24, the first of its row. Its neighbours are 16 above, 32 below
    // and 25 to the right. Cell 23 is the number before it but ends the row above, and 33 is
    // diagonal, so neither is opened. An opened crate still leaves its item in a net.
    for (int cell : {16, 25, 32, 23, 33}) items.push_back({cell, Bread, Status::box});
    game.Lay(items);
    game.Drag(0, 24);
    for (int cell : {16, 25, 32}) EXPECT_TRUE(BoardModel().IsLockWeb(cell)) << cell;
    for (int cell : {23, 33}) EXPECT_TRUE(BoardModel().IsBox(cell)) << cell;
}

TEST(MergeBoard, AHenLaysBesideHerselfAndKeepsAnEggThatFindsNoRoom) {
    AtTheFair game;
    // A hen in the corner has three cells around her. With 1 and 8 taken, an egg can go only to 9.
    game.Lay({{0, Hen}, {1, Bread}, {8, Bread}});
    // No egg after about 81 seconds, but one after a little over 92: her first egg falls between
    // the two.
    game.PassTime(80 * SecondMs);
    game.Run(1.1f, 0.1f);
    EXPECT_EQ(BoardModel().IdAt(9), Nothing);
    game.TapCell(0);
    game.PassTime(10 * SecondMs);
    game.Run(1.1f, 0.1f);
    EXPECT_EQ(BoardModel().IdAt(9), Egg);
    EXPECT_TRUE(game.Seen("ClickTips/CdGroup")) << "until the next";
    // Time for more eggs, but cell 9 is full, so the board still has one.
    game.PassTime(10 * MinuteMs);
    game.Run(1.1f, 0.1f);
    EXPECT_EQ(BoardModel().GetMergeItemCounts().Get(Egg), 1);
    // Frees cell 9, and the egg that was kept appears at once. The count of exactly 2 shows that
    // ten minutes without room had saved up one egg, not several.
    game.Drag(9, 30);
    game.Run(1.1f, 0.1f);
    EXPECT_EQ(BoardModel().IdAt(9), Egg);
    EXPECT_EQ(BoardModel().GetMergeItemCounts().Get(Egg), 2);
}

TEST(MergeBoard, ASaleCanBeUndoneAndThatOfSomethingPreciousIsAskedFor) {
    AtTheFair game;
    game.Lay({{0, Seed}, {1, Precious}, {2, Hen}});
    game.TapCell(0);
    game.Use("SellBtn");
    game.Settle();
    EXPECT_EQ(BoardModel().IdAt(0), Nothing);
    game.Run(0.5f, 0.1f);
    // The position is taken before the first tap, as the undo button gives way to the sell button
    // in the same place. A hasty second tap must not sell the item again.
    const Vec2 undo = game.PixelOn(game.Seen("UndoBtn"));
    for (int taps = 0; taps < 2; ++taps) game.Tap(undo);
    game.Run(1, 0.1f);
    EXPECT_EQ(BoardModel().IdAt(0), Seed) << "the second tap falls on the button that sells";

    game.TapCell(1);
    game.Use("SellBtn");
    // This button declines, so the item stays. The one used at the second attempt confirms.
    game.Use("ContentGroup/Button");
    EXPECT_EQ(BoardModel().IdAt(1), Precious);
    game.Use("SellBtn");
    game.Use("ContentGroup/SellButton");
    EXPECT_EQ(BoardModel().IdAt(1), Nothing);

    // A hen can't be sold. Selecting her also ends the chance to undo the sale before.
    game.TapCell(2);
    EXPECT_FALSE(game.Seen("SellBtn"));
    EXPECT_FALSE(game.Seen("UndoBtn"));
    game.Run(1, 0.1f);
    game.ExpectScreenIsSave();
}

TEST(MergeBoard, AnUndoneSaleWhoseCellIsTakenMeanwhileComesToTheQueue) {
    AtTheFair game;
    game.Lay({{0, Seed}});
    game.TapCell(0);
    game.Use("SellBtn");
    game.Run(1, 0.1f);
    // Fills the cell behind the player's back. The undo must neither overwrite the wheat nor lose
    // the seed, so the seed goes to the reward queue.
    BoardModel().SetNewBoardItem(0, Wheat, Status::open, RefreshItemSource::product);
    game.Use("UndoBtn");
    EXPECT_EQ(BoardModel().IdAt(0), Wheat);
    ASSERT_EQ(BoardModel().GetRewardCount(), 1);
    EXPECT_EQ(*BoardModel().GetRewardItem(0).Id, Seed);
}

TEST(MergeBoard, AUniversalItemRaisesAnotherOnlyWhenThePlayerAgrees) {
    constexpr int Universal = 90001;
    AtTheFair game;
    // Turns an item of the table into a universal one for this test.
    EditItem(Universal, [](MergeItem& item) { item.type = int(MergeItemType::universal), item.booster_factor = 4; });
    game.Lay({{0, Universal}, {2, Seed}, {4, Precious}});
    // The precious item is not raised by this one, so the question must not come up at all.
    game.Drag(0, 4);
    EXPECT_FALSE(IsUp<MergeInCreseLevelController>());
    game.Drag(0, 2);
    // Closing the question is a refusal: the universal item returns to its cell and nothing is
    // used up.
    game.Use("BGGroup/CloseButton");
    game.Settle();
    game.ExpectScreenIsSave();
    EXPECT_EQ(BoardModel().IdAt(0), Universal);

    game.Drag(0, 2);
    game.Use("DiamondButton");
    EXPECT_EQ(BoardModel().IdAt(0), Nothing);
    EXPECT_EQ(BoardModel().IdAt(2), Seed + 1);
}

TEST(MergeBoard, ASplitGivesTwoOfTheLevelBelow) {
    AtTheFair game;
    // With cell 1 taken, the second half can't simply go there and has to find another free cell.
    game.Lay({{0, Precious}, {1, Wheat}});
    game.TapCell(0);
    // Calls the split directly on the tip. The diamond button then agrees to its price.
    MergeMainController::Instance()->node->GetBelow<MergeClickTips>()->DecomposItem();
    game.Use("DiamondButton");
    game.Run(2, 0.1f);
    EXPECT_EQ(BoardModel().GetMergeItemCounts().Get(Precious - 1), 2);
    EXPECT_EQ(BoardModel().GetMergeItemCounts().Get(Precious), 0);
    game.ExpectScreenIsSave();
    EXPECT_EQ(game.errors, std::vector<Text>{});
}

TEST(MergeBoard, ABalloonBringsUpATaskThatNothingHereCanMakeUntilItIsTapped) {
    AtTheFair game;
    game.Lay({{0, Wheat}});
    // Just over a minute, so that one check for a task that can't be served falls within it.
    const float aCheck = 61;
    game.Run(aCheck, 0.5f);
    EXPECT_FALSE(game.Seen("Balloon")) << "the machine can make it";
    // A machine that gives nothing can no longer lead to what the task wants, which is the
    // condition for the balloon.
    EditItem(Machine, [](MergeItem& item) { item.output_amount = 0; });
    game.Run(aCheck, 0.5f);
    ASSERT_TRUE(game.Seen("Balloon"));
    Ref<Node> balloon = MergeMainController::Instance()->node->GetBelow<MergeMainBalloon>()->node;
    EXPECT_EQ(balloon->Find("BoxGroup/IconGroup/Icon1/Image")->Get<Image>()->sprite,
              MergeConfigManager::IconOf(Croissant));
    game.Run(8, 0.5f);
    game.Use("ButtonTargetGraphic");
    // After the tap the balloon has to stay where it is, even through the time of another check.
    const Vec3 stoppedAt = balloon->LocalPosition();
    game.Run(aCheck, 0.5f);
    EXPECT_EQ(balloon->LocalPosition(), stoppedAt);
}

TEST(MergeBoard, ItsQuestionsAndTipsGoWithItWhenTheEventEnds) {
    constexpr int Universal = 90001;
    struct Case {
        const char* what;
        Function<void(AtTheFair&)> open;
        Function<bool()> isUp;
    };
    // Each case opens one window over the board. The sale uses the precious item in cell 4,
    // because a common one is sold without a question.
    const Case cases[] = {
        {"a sale", [](AtTheFair& game) { game.TapCell(4), game.Use("SellBtn"); }, IsUp<MergeWarningController>},
        {"a raise", [](AtTheFair& game) { game.Drag(0, 2); }, IsUp<MergeInCreseLevelController>},
        {"an item's line", [](AtTheFair& game) { game.TapCell(4), game.Use("TipBtn"); },
         IsUp<MergeInformationController>},
        {"a box's prize", [](AtTheFair& game) { game.Use("Box2"); }, IsUp<MergeTipBoxController>},
    };
    for (const Case& window : cases) {
        SCOPED_TRACE(window.what);
        // Ending the event can't be taken back, so each case has a game of its own.
        AtTheFair game;
        EditItem(Universal,
                 [](MergeItem& item) { item.type = int(MergeItemType::universal), item.booster_factor = 4; });
        game.Lay({{0, Universal}, {2, Seed}, {4, Precious}});
        window.open(game);
        ASSERT_TRUE(window.isUp());
        game.End();
        game.Run(2, 0.1f);
        EXPECT_FALSE(IsUp<MergeMainController>());
        EXPECT_FALSE(window.isUp());
        EXPECT_EQ(game.errors, std::vector<Text>{});
    }
}

TEST(MergeBoard, ChestsOpenOneAtATimeAndDiamondsEndTheWait) {
    constexpr int Chest = 90001;
    AtTheFair game;
    EditItem(Chest, [](MergeItem& item) {
        item.type = int(MergeItemType::box);
        item.name_key = "merge_item_token";
        // The wait is 10 minutes and cutting it short costs 20 diamonds at the start. With 5
        // minutes left the price is 10, so 9 diamonds change nothing and 10 end the wait.
        item.active_cost = {int(ActiveCostType::time_inactive), 10};
        item.cdspeed_cost = {1, 20};
    });
    game.Lay({{0, Chest}, {1, Chest}});
    game.TapCell(0);
    game.Use("TimeBtn");
    game.TapCell(1);
    // The other chest is being opened, so this one offers no start. The last check shows that the
    // offer returns when the first is done.
    EXPECT_FALSE(game.Seen("TimeBtn"));

    game.PassTime(5 * MinuteMs);
    game.TapCell(0);
    MergeUserData::SetRes(ResourceType::Diamond, 9);
    game.Use("SpeedBtn");
    EXPECT_GT(BoardModel().GetLeftActiveTime(0).seconds, 0) << "half the wait costs half the price";
    MergeUserData::SetRes(ResourceType::Diamond, 10);
    game.Use("SpeedBtn");
    EXPECT_EQ(BoardModel().GetLeftActiveTime(0).seconds, 0);
    game.TapCell(1);
    EXPECT_TRUE(game.Seen("TimeBtn"));
}

TEST(MergeBoard, AChestThatHasAPriceOpensForWhoeverHoldsIt) {
    constexpr int Chest = 90001, Price = 7;
    // Runs the same steps for both currencies.
    for (ActiveCostType cost : {ActiveCostType::diamonds, ActiveCostType::coin}) {
        AtTheFair game;
        EditItem(Chest, [=](MergeItem& item) {
            item.type = int(MergeItemType::box);
            item.name_key = "merge_item_token";
            item.active_cost = {int(cost), Price};
        });
        game.Lay({{0, Chest}});
        game.TapCell(0);
        EXPECT_EQ(game.Reads("SpeedBtn/Text"), ToText(Price));
        for (int held : {Price - 1, Price}) {
            // On the second round this also shows that one unit too few, 6 of 7, has not opened
            // the chest.
            EXPECT_EQ(BoardModel().StatusAt(0), Status::time);
            // The other currency is set to 0, so a chest that charged the wrong one would stay
            // shut.
            MergeUserData::SetRes(ResourceType::Diamond, cost == ActiveCostType::diamonds ? held : 0);
            UserDataMoudule::SetRes(ResourceId::Coin, cost == ActiveCostType::coin ? held : 0);
            game.Use("SpeedBtn");
        }
        EXPECT_EQ(BoardModel().StatusAt(0), Status::open);
        EXPECT_FALSE(game.Seen("SpeedBtn"));
        game.ExpectScreenIsSave();
    }
}

TEST(MergeBoard, AMergeMayBringABubbleWhichBurstsAfterAMinute) {
    AtTheFair game;
    // The item itself would allow five bubbles a day, but the general limit of one is lower and
    // decides. With a rate of 100 the first merge is certain to bring the bubble.
    SetSetting("TodayMaxBubbleCount", 1);
    EditItem(Seed, [](MergeItem& item) { item.bubble_rate = {100, 0}; });
    EditItem(Seed + 1, [](MergeItem& item) { item.day_bubble_count = 5; });
    game.Lay({{0, Seed}, {1, Seed}, {2, Seed}, {3, Seed}});
    game.Drag(0, 1);
    game.Drag(2, 3);
    EXPECT_EQ(BoardModel().GetBoardItemCountByType(Status::bubble), 1) << "the day has one";

    // A minute and some seconds later the bubble is gone. The two merged items remain, and the
    // burst adds no third.
    game.PassTime(MinuteMs);
    game.Run(2.5f, 0.1f);
    EXPECT_EQ(BoardModel().GetBoardItemCountByType(Status::bubble), 0);
    EXPECT_EQ(BoardModel().GetMergeItemCounts().Get(Seed + 1), 2);
    game.ExpectScreenIsSave();
}

TEST(MergeBoard, TheBagTakesWhatItHasRoomForAndGivesItBack) {
    AtTheFair game;
    // One finished task unlocks the bag. Merging the pretzels finishes it, so the button shows up
    // afterwards.
    SetSetting("package_unlock", 1);
    BoardModel().storageBoard().BagCapacity = 1;
    game.Lay({{0, Pretzel}, {1, Pretzel}});
    EXPECT_FALSE(game.Seen("BagButton"));
    game.Drag(0, 1);
    game.CloseRewards();
    game.Lay({{0, Bread}, {1, Seed}});
    // The bag has room for one: the bread goes in, and the seed has to return to its cell.
    for (int cell : {0, 1}) {
        game.DragTo(cell, game.PixelOn(game.Seen("BagButton")));
        game.Settle();
    }
    // The machine is counted once for each of its four cells.
    EXPECT_EQ(BoardModel().GetMergeItemCounts(), (ItemCounts{{Seed, 1}, {Machine, 4}}));
    game.ExpectScreenIsSave();

    game.Use("BagButton");
    // Takes out the first item in the bag, which has to vanish there and appear on the board.
    game.Tap(game.PixelOn(game.Seen("UnitList/Viewport/Content")->Children()[0]));
    game.Run(1, 0.1f);
    EXPECT_EQ(BoardModel().GetBagCount(), 0);
    EXPECT_EQ(BoardModel().GetMergeItemCounts().Get(Bread), 1);
    game.ExpectScreenIsSave();
    EXPECT_EQ(game.errors, std::vector<Text>{});
}

TEST(MergeBoard, AHintAtTheBagPointsIntoItHoweverMuchItHolds) {
    AtTheFair game;
    // Makes the hen the source of wheat. She is in the bag and not on the board, so the hint has
    // to lead there.
    EditItem(Wheat, [](MergeItem& item) { item.re_line = {Hen}; });
    game.Lay({});
    BoardModel().storageBoard().BagCapacity = 20;
    // Seventeen seeds come before the hen, so she is the eighteenth item, below what the list
    // shows at first. The bag must scroll for the marker to be visible.
    for (int id : List<int>(17, Seed)) BoardModel().AddBagItem(MergeManager::GetEmptyItem(id));
    BoardModel().AddBagItem(MergeManager::GetEmptyItem(Hen));
    MergeResourceManager::Instance().GetMergeResource(Wheat);
    game.Run(1, 0.1f);
    ASSERT_TRUE(IsUp<MergeResourceController>());
    Ref<Node> shown = game.Seen("UnitList/Viewport"), marker = game.Seen("MergeResource(Clone)/Marker");
    // Checks that the marker lies within the visible part of the list and not just that it exists.
    EXPECT_TRUE(IsInRectangle(game.PixelOn(marker), *shown, CameraManager::UICamera()));
    game.Tap(game.PixelOn(marker));
    game.Run(1, 0.1f);
    EXPECT_EQ(BoardModel().GetMergeItemCounts().Get(Hen), 1);
}

TEST(MergeBoard, AnItemsInformationLeadsOneStepBackAndThenToTheBag) {
    AtTheFair game;
    game.Lay({{0, Precious}});
    BoardModel().storageBoard().BagCapacity = 1;
    BoardModel().AddBagItem(MergeManager::GetEmptyItem(Seed));
    game.TapCell(0);
    game.Use("TipBtn");
    // Goes from the item to one of its sources in the same window. The first close therefore leads
    // back to the item, and just the second shuts the window.
    game.Use("BottomGroup/Content/MergePackageUnit(Clone)");
    const Text machine = game.Reads("ContentGroup/TitleText");
    game.Use("BGGroup/CloseButton");
    EXPECT_NE(game.Reads("ContentGroup/TitleText"), machine);
    game.Use("BGGroup/CloseButton");
    EXPECT_FALSE(IsUp<MergeInformationController>());

    game.Use("TipBtn");
    // Leads to the place where the item can be got, here the seed in the bag. A tap on the board
    // ends that hint.
    game.Use("GetButton");
    EXPECT_TRUE(IsUp<MergeResourceController>());
    game.TapCell(0);
    EXPECT_FALSE(IsUp<MergeResourceController>()) << "he has seen it";

    // Opened from the bag, the window has to give the bag back when it is closed.
    MergePackageController::Open();
    game.Use("State1/TipsBtn");
    ASSERT_TRUE(IsUp<MergeInformationController>());
    game.Use("BGGroup/CloseButton");
    EXPECT_TRUE(IsUp<MergePackageController>());
    EXPECT_EQ(game.errors, std::vector<Text>{});
}

TEST(MergeBoard, ABoosterSpeedsUpTheHensAndIsUsedUpAtTheSecondTap) {
    constexpr int Booster = 90001;
    AtTheFair game;
    EditItem(Booster, [](MergeItem& item) { item.type = int(MergeItemType::booster), item.booster_factor = 2; });
    game.Lay({{0, Hen}, {20, Booster}});
    // The first tap only selects the booster. The second uses it up.
    game.TapCell(20);
    EXPECT_EQ(BoardModel().IdAt(20), Booster);
    game.TapCell(20);
    EXPECT_EQ(BoardModel().IdAt(20), Nothing);
    // The hen lays within a second and a half, while without a booster her first egg takes over 80
    // seconds.
    game.Run(1.5f, 0.1f);
    EXPECT_EQ(BoardModel().GetMergeItemCounts().Get(Egg), 1);
    game.ExpectScreenIsSave();
}

TEST(MergeBoard, WhatACrateHidesIsUnknownUntilItOpens) {
    AtTheFair game;
    // Enters with the board as the event begins, since nothing is laid here.
    game.Enter();
    const int crate = 47, hidden = BoardModel().IdAt(crate);
    ASSERT_TRUE(BoardModel().IsBox(crate));
    EXPECT_FALSE(MergeManager::IsShowedItemId(hidden));
    // Opens the crates beside cell 46, among them the one in 47. Its item counts as seen from that
    // moment, not from the start.
    game.Board().TryOpenBoxes(crate - 1);
    EXPECT_TRUE(MergeManager::IsShowedItemId(hidden));
}

TEST(MergeBoard, ALevelPaysIntoTheQueueWhoseButtonLaysItOnTheBoard) {
    AtTheFair game;
    // Level 1 needs 10 points and pays two breads. InitConfigs has to follow, so that the changed
    // list is taken over.
    JT5CfgKD4GameConfigManager::Instance().LevelList = {{1, 1, 10, {Bread}, {2}}, {2, 2, 40}};
    GameConfigManager::Instance().InitConfigs();
    game.Lay({{27, Wheat}});
    // Exactly the 10 points needed, which must be enough to rise.
    ExperenceModel::AddExp(10);
    MergeLevelTipsController::Open();
    game.Use("ContentGroup/Button");
    game.RunUntil([] { return !IsUp<MergeLevelTipsController>(); });
    EXPECT_EQ(ExperenceModel::GetLevel(), 2);
    // A selected item decides where the next one goes: from 27 to 35, the cell below it. One bread
    // is laid per tap, so one of the two stays in the queue.
    game.TapCell(27);
    game.Use("RewardButton");
    EXPECT_EQ(BoardModel().IdAt(35), Bread) << "beside the selected one";
    EXPECT_EQ(BoardModel().GetRewardCount(), 1);
}

TEST(MergeBoard, ACardTakesItsItemsAllAtOnce) {
    AtTheFair game;
    SetSetting("task_list_unlock", 1);
    const int coins = home::Held(ResourceId::Coin);
    game.Lay({});
    game.Use("TaskButton");
    EXPECT_FALSE(MergeMainController::NPCTrans()->IsActive()) << "half a head looks out below the cards";
    // Tells whether the first card shows its tick.
    auto canBeDone = [] {
        return MergeTaskTipsController::Instance()->Cards()[0]->node->Find("Person/Button")->IsActive();
    };
    EXPECT_FALSE(canBeDone());
    game.Lay({{0, Croissant}});
    // The cards need a moment to notice what lies on the board.
    game.Run(1.5f, 0.1f);
    EXPECT_TRUE(canBeDone());
    EXPECT_EQ(BoardModel().IdAt(0), Croissant) << "nothing flies by itself";
    // Selects the item, so that the title shows it. When the card takes the item, the selection
    // has to go too, and the title returns to the event's name.
    game.TapCell(0);
    const Text nothingSelected = "Merge Fair";
    EXPECT_NE(game.Reads("ClickTips/TitleText"), nothingSelected);
    Ref<MergeTaskTipsController> list = MergeTaskTipsController::Instance();
    // In spite of the node's name, the first icon shows what the card asks for.
    EXPECT_EQ(list->Cards()[0]->node->Find("RewardList")->Child(0)->Find("Icon")->Get<Image>()->sprite,
              MergeConfigManager::IconOf(Croissant));
    game.Tap(game.PixelOn(list->Cards()[0]->node->Find("Person/Button")));
    game.Run(0.3f, 0.1f);
    // The item leaves the model at once, while its picture is still on the way to the card.
    EXPECT_EQ(BoardModel().IdAt(0), Nothing);
    EXPECT_TRUE(canBeDone()) << "its tick stays while the items fly to it";
    game.CloseRewards();
    game.Run(2, 0.1f);
    EXPECT_EQ(game.Reads("ClickTips/TitleText"), nothingSelected);
    EXPECT_EQ(TaskModule().CompleteTaskNum(), 1);
    EXPECT_EQ(home::Held(ResourceId::Coin), coins + 50);
    // Exactly one card may belong to a task, so a card shown twice fails as well.
    auto hasCardOf = [&](const StorageTaskItem& task) {
        return std::ranges::count(list->Cards(), *task.OnlyId, [](auto card) { return card->OnlyId; }) == 1;
    };
    EXPECT_TRUE(hasCardOf(*TaskModule().GetCurTaskStorage()));

    // An order that is turned down makes room for another.
    const Text refused = list->Cards().back()->OnlyId;
    game.Tap(game.PixelOn(list->Cards().back()->node->Find("DeleteButton")));
    game.Run(1, 0.1f);
    game.Use("ButtonObject/RetryButton");
    game.Run(2, 0.1f);
    EXPECT_FALSE(TaskModule().GetTaskItem(refused));
    EXPECT_EQ(list->Cards().size(), 3);
    EXPECT_TRUE(std::ranges::all_of(TaskModule().CurOrderTaskList(), hasCardOf));

    // Copied as text, because the task it belongs to is replaced on the next day.
    const Text ofToday = TaskModule().CurOrderTaskList()[0].OnlyId;
    game.PassTime(DayMs);
    game.Run(2, 0.1f);
    EXPECT_FALSE(TaskModule().GetTaskItem(ofToday)) << "the next day has its own";
    EXPECT_EQ(game.errors, std::vector<Text>{});
}

TEST(MergeBoard, ACardWhoseItemsLeaveWhileTheListScrollsToItLosesItsTick) {
    AtTheFair game;
    SetSetting("task_list_unlock", 1);
    game.Enter();
    game.Use("TaskButton");
    // Collects one item for each piece that any task or order asks for. The size of the list
    // before each push is the next free cell, so the items fill the board from 0.
    List<Laid> wanted;
    for (auto* tasks : {&TaskModule().CurTaskList(), &TaskModule().CurOrderTaskList()})
        for (const StorageTaskItem& task : *tasks)
            for (const auto& [id, count] : TaskModuleManager::GetTaskDemands(&task))
                for (int i = 0; i < count; ++i) wanted.push_back({wanted.size(), id});
    game.Lay(wanted);
    Ref<MergeTaskTipsController> list = MergeTaskTipsController::Instance();
    Ref last = list->Cards().back();
    ASSERT_TRUE(last->IsComplteTask);
    // Handing in begins with a scroll to the last card. The board is emptied meanwhile, so the
    // card has to look again on arrival and must not complete a task with items that are gone.
    list->HandIn(last);
    LayOnly({});
    game.Run(1, 0.1f);
    EXPECT_FALSE(last->IsComplteTask);
    EXPECT_EQ(TaskModule().CompleteTaskNum(), 0);
}

TEST(MergeBoard, OrdersAreThereWithTheTaskThatUnlocksThem) {
    AtTheFair game;
    SetSetting("task_list_unlock", 1);
    SetSetting("order_task_unlock", 1);
    // Brings the orders back to the state before they were unlocked.
    TaskModuleManager::Record().CurOrderTasks.Clear();
    TaskModuleManager::Record().OrderTaskRefreshTime = 0;
    TaskModuleManager::Record().IsInitOrderTask = false;
    game.Lay({{0, Pretzel}, {1, Pretzel}});
    game.Drag(0, 1);
    game.CloseRewards();
    // The finished task unlocks the orders, but none is made yet. They must be there as soon as
    // the list opens, not after a second visit.
    EXPECT_EQ(TaskModule().CurOrderTaskList().size(), 0);
    game.Use("TaskButton");
    EXPECT_EQ(MergeTaskTipsController::Instance()->Cards().size(), 3);
}

// Two fingers that know no rules, on a game that dies now and then.
TEST(MergeBoard, NoTouchesAndNoDeathPartTheScreenFromTheSave) {
    AtTheFair game({.pastLevel = PastAllEventConditions, .has = "7001,100000"});
    // A fixed seed repeats the same touches in each run, so a failure can be followed up.
    Random dice(24);
    for (int life = 0; life < 4; ++life) {
        game.Enter();
        Vec2 cells[48], at[2];
        for (int cell = 0; cell < 48; ++cell) cells[cell] = game.PixelAt(cell);
        bool isDown[2] = {};
        for (int touch = 0; touch < 500; ++touch) {
            // The second finger makes about one touch in four, so the two often overlap.
            int finger = dice.IntBelow(0, 4) == 0;
            MergeBoard::Cells pair = game.Board().MergeTipList();
            int aim = dice.IntBelow(0, 4), cell = dice.IntBelow(0, 48);
            // About half of the touches go to a pair that can merge: pressed on one item and
            // released on the other. Blind touches alone would seldom merge anything.
            if (aim < 2 && !pair.empty()) cell = pair[!isDown[finger]];
            if (aim == 2 && !isDown[finger]) cell = MachineCell;
            if (!isDown[finger]) {
                game.Press(at[finger] = cells[cell], finger);
            } else {
                // A finger that went down on the machine stays there, so its release counts as a
                // tap and the machine gives something.
                if (at[finger] != cells[MachineCell]) game.Move(at[finger] = cells[cell], finger);
                game.Release(at[finger], finger);
            }
            isDown[finger] = !isDown[finger];
            game.Tick(0.07f);
        }
        // A finger still down would hold an item away from its cell, and the picture could not
        // agree with the save.
        for (int finger : {0, 1})
            if (isDown[finger]) game.Release(at[finger], finger);
        // Waits for 20 quiet steps in a row. Any flight starts the count again, and reward windows
        // are closed as they come.
        for (int calm = 0; calm < 20; calm = game.Board().IsFlying() ? 0 : calm + 1)
            IsUp<CommonGetRewardController>() ? game.CloseRewards() : game.Tick(0.1f);
        game.Run(0.6f, 0.1f);
        // A tree may have borne a berry just now.
        game.RunUntil([&] { return std::ranges::none_of(game.Board().Grids(), &MergeBoard::Grid::isAnim); });
        game.ExpectScreenIsSave();
        for (int cell : MergeManager::MachineIndexList) EXPECT_EQ(BoardModel().IdAt(cell), Machine);
        EXPECT_EQ(game.errors, std::vector<Text>{});
        // The game dies without a farewell, so the next life begins with what had reached the
        // files by now.
        game.files.CrashNow();
        game.Restart();
        game.errors.clear();  // the dying game's
    }
    // Shows that the touches really played. The count comes from the save, so it also has to
    // survive the deaths.
    EXPECT_GT(BoardModel().GetMergeCount(), 15);
}

}  // namespace merge
