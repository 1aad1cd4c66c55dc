/*
 * Plays the merge event from the player's side and checks orders, tickets, guide, offers, and what
 * happens when the event or the save changes in the middle of play. Each test builds its own
 * AtTheFair, drives it with taps, drags and stretches of game time, then compares the models, the
 * held resources and what the screen shows. Effects such as flights and closing windows take game
 * time, so Run or RunUntil often stands between an action and its check. Restart separates what
 * was saved from what only lived in memory, which is why some values are read again after it.
 */
#include "engine/draw/display.h"
#include "engine/motion/animator.h"
#include "engine/ui/canvases.h"
#include "game/core/events/event_manager.h"
#include "game/core/events/sdk_events.h"
#include "game/deco/deco_manager.h"
#include "game/events/shared/town_prizes.h"
#include "game/framework/audio_logic_manager.h"
#include "game/framework/user_data_moudule.h"
#include "game/guide/guide_sub_system.h"
#include "game/guide/teaching.h"
#include "game/home/level_window/level_property_controller.h"
#include "game/merge/cards/merge_task_tips_controller.h"
#include "game/merge/event/entry_windows.h"
#include "game/merge/event/ticket_windows.h"
#include "game/merge/guide/merge_guide_portrait_controller.h"
#include "game/merge/guide/merge_guide_sub_system.h"
#include "game/merge/robot/merge_robot.h"
#include "game/save/events/storage_activity.h"
#include "game/store/store_ui_model.h"
#include "game/ui/rewards/common_get_reward_controller.h"
#include "game/ui/ui_root.h"
#include "tests/merge/merge_game.h"
#include "tests/support/reports.h"
#include "tests/support/videos.h"

namespace merge {

using home::Held;
using home::IsUp;

// Tickets go 0, 100, 100, 90: the win pays 100, the first tap is free and the second costs the 10
// that the label announces after the free one.
TEST(MergeEvent, AWinPaysTicketsAndTheMachineTakesThemAfterOneFreeTap) {
    AtTheFair game;
    game.StartLevel();
    game.WinLevel();
    game.GoHomeFromWin();
    EXPECT_EQ(Tickets(), 100);

    game.Restart();
    game.Use("FoodDeliveryButton(Clone)");
    ASSERT_TRUE(IsUp<MergeHelpController>());
    game.Use("ArrowGroup/RightArrow");
    game.Run(3, 0.1f);
    // In the help window the last child of each item of the chain has to be active, which is read
    // only after three seconds so that the page has finished turning.
    for (Ref<Node> chain : game.Seen("MainGroup/Item2")->Children()) EXPECT_TRUE(chain->Children().back()->IsActive());
    game.Use("Root/BottomBtn");
    game.Lay({});
    EXPECT_EQ(game.Reads("BgImage/__NumberText"), "Free");
    game.TapCell(MachineCell);
    EXPECT_EQ(Tickets(), 100);
    EXPECT_EQ(game.Reads("BgImage/__NumberText"), "10");
    game.TapCell(14);
    EXPECT_EQ(Tickets(), 90);

    // Only what the order still needs.
    ItemCounts made = BoardModel().GetMergeItemCounts();
    // One tap yields two items, so the free tap and the paid one together make four, and all of
    // them must be of the two kinds counted here.
    EXPECT_EQ(made.Get(Wheat) + made.Get(Pretzel), 4);
    // The board and the tickets must both survive. If only one of them were saved, a restart would
    // give items for nothing or take tickets for nothing.
    game.Restart();
    EXPECT_EQ(BoardModel().GetMergeItemCounts(), made);
    EXPECT_EQ(Tickets(), 90);
    EXPECT_EQ(game.errors, std::vector<Text>{});
}

// A tap needs two empty cells. With one empty cell it is refused and the 50 tickets stay; with two
// it costs 10, leaves 40 and fills both.
TEST(MergeEvent, AFullBoardCostsNoTickets) {
    AtTheFair game({.pastLevel = PastAllEventConditions, .has = "7001,50"});
    // Despite its name the flag is true once the free tap has been used, so the taps below have to
    // be paid for.
    Activity().GetStorageActivityData().IsFree = true;
    List<Laid> allButOne;
    // Cell 0 is left out and so are the machine's own cells, which makes cell 0 the only empty
    // one.
    for (int cell = 1; cell < 48; ++cell)
        if (!MergeManager::IsMachineIndex(cell)) allButOne.push_back({cell, TopOfLine});
    game.Lay(allButOne);
    game.TapCell(MachineCell);
    EXPECT_EQ(Tickets(), 50);
    EXPECT_EQ(BoardModel().IdAt(0), Nothing);

    List<Laid> allButTwo = allButOne;
    // Removes the entry with the highest cell number, so that a second cell is empty beside cell
    // 0.
    allButTwo.pop_back();
    game.Lay(allButTwo);
    game.TapCell(MachineCell);
    EXPECT_EQ(Tickets(), 40);
    EXPECT_EQ(BoardModel().GetEmptyGridNum(), 0);
}

TEST(MergeEvent, AWantedItemFliesToTheOrderWhichPaysOnceAndBringsTheNext) {
    AtTheFair game;
    const int coins = Held(ResourceId::Coin);
    // The two pretzels merge into what the first order wants. The third item is of no use to that
    // order and waits for the second one.
    game.Lay({{0, Pretzel}, {1, Pretzel}, {2, 10203}});
    game.Drag(0, 1);
    game.CloseRewards();
    EXPECT_EQ(BoardModel().IdAt(1), Nothing);
    EXPECT_FALSE(game.Seen("Main/Focus")) << "the frame goes with the item";
    EXPECT_EQ(Held(ResourceId::Coin), coins + 50);
    // The newest coin report must also name the order as the source of the coins.
    EXPECT_TRUE(Reported("ItemChange Coin").back().ends_with("MergeTaskReward data1=1"));

    // The second order takes what lies there already, and remembers that.
    game.RunUntil([] { return BoardModel().IdAt(2) == Nothing; });
    game.Run(2, 0.1f);
    // The icons that flew stay as children of this root, so it is their being inactive that shows
    // the flight was tidied up.
    for (Ref<Node> icon : UIRoot::Instance().CookingEffectRoot->Children())
        EXPECT_FALSE(icon->IsActive()) << icon->Name().View() << " has stayed where it flew to";
    game.Restart();
    EXPECT_EQ(TaskModule().CompleteTaskNum(), 1);
    // The 10203 that was taken no longer appears among the demands, even after a restart. One
    // 10403 is all that remains.
    EXPECT_EQ(TaskModuleManager::GetTaskDemands(TaskModule().GetCurTaskStorage()), (ItemCounts{{10403, 1}}));
    // Another 10203 must now stay where it lies, because that demand is already met, and the coins
    // must not move a second time.
    game.Lay({{2, 10203}});
    game.Run(2, 0.1f);
    EXPECT_EQ(BoardModel().IdAt(2), 10203);
    EXPECT_EQ(Held(ResourceId::Coin), coins + 50);
    EXPECT_EQ(game.errors, std::vector<Text>{});
}

TEST(MergeEvent, AnOrderThatPaysABuildingClosesTheBoardForTheTown) {
    constexpr int Tractor = 1080064;
    AtTheFair game;
    // This is a reference into the shared table, so the two assignments change the first order
    // itself. InitConfig follows them so that the task configuration is built from the changed
    // row.
    MergeTask& first = JT5CfgKD4TaskConfigManager::Instance().TaskList[0];
    first.rewardTypeNew = 2;
    first.rewardList = ToText(Tractor);
    TaskConfigManager::Instance().InitConfig();
    game.Lay({{0, Pretzel}, {1, Pretzel}});
    game.Drag(0, 1);
    game.CloseRewards();
    EXPECT_FALSE(IsUp<MergeMainController>());
    // The touch lock must be let go before the restart, which shows that closing the board for the
    // town does not leave input blocked.
    game.RunUntil([] { return !TouchLock::IsHeld(); });
    game.Restart();
    EXPECT_TRUE(events::TownPrizes::OwnsBuilding(Tractor));
    EXPECT_EQ(TaskModule().CompleteTaskNum(), 1);
    EXPECT_EQ(game.errors, std::vector<Text>{});
}

// Cuts the game off at four moments of merging and delivering. After the restart the save may show
// any stage of the delivery, but its items, coins and count of orders must agree with each other.
TEST(MergeEvent, DyingAtAnyMomentOfADeliveryNeitherLosesNorDoublesIt) {
    for (float seconds : {0.3f, 0.9f, 1.6f, 3.f}) {
        SCOPED_TRACE(seconds);
        AtTheFair game;
        const int coins = Held(ResourceId::Coin);
        game.Lay({{0, Pretzel}, {1, Pretzel}});
        game.Leave();
        game.Return();
        game.DragTo(0, game.PixelAt(1));
        game.Run(seconds, 0.05f);
        game.files.CrashNow();
        game.Restart();
        ItemCounts left = BoardModel().GetMergeItemCounts();
        // The order pays 50 coins, so this is 0 or 1 when all is well, and 2 if it was paid twice.
        int paid = (Held(ResourceId::Coin) - coins) / 50;
        // A croissant is worth the two pretzels it was merged from, and so is a paid order.
        // Unmerged gives 2+0+0, merged 0+2+0 and paid 0+0+2. A lost item would bring the sum below
        // 2, a doubled one above it.
        EXPECT_EQ(left.Get(Pretzel) + 2 * left.Get(Croissant) + 2 * paid, 2);
        EXPECT_EQ(TaskModule().CompleteTaskNum(), paid);
    }
}

TEST(MergeEvent, ARewardIsSeenAndCountedAtHomeWhateverClosesTheBoard) {
    // Returns as soon as the order counts as complete, with its reward still on the way, so each
    // case can choose what interrupts it.
    auto serve = [](AtTheFair& game) {
        game.Lay({{0, Pretzel}, {1, Pretzel}});
        game.DragTo(0, game.PixelAt(1));
        game.RunUntil([] { return TaskModule().CompleteTaskNum() == 1; });
    };
    auto leave = [](AtTheFair& game) { game.Tap(game.PixelOn(game.Seen("TopGroup/CloseButton"))); };
    struct Case {
        const char* what;
        Function<void(AtTheFair&)> play;
    };
    const Case cases[] = {
        {"the event ends while its box opens", [&](AtTheFair& game) { serve(game), game.End(), game.CloseRewards(); }},
        {"he leaves while it flies", [&](AtTheFair& game) { serve(game), game.CloseRewards(), leave(game); }},
        {"he leaves right after handing in the card",
         [&](AtTheFair& game) {
             // The setting comes before the board is laid out, since the case needs the button
             // that opens the cards.
             SetSetting("task_list_unlock", 1);
             game.Lay({});
             game.Use("TaskButton");
             game.Lay({{0, Croissant}});
             game.Tap(game.PixelOn(MergeTaskTipsController::Instance()->Cards()[0]->node->Find("Person/Button")));
             // Only 0.3 seconds pass, so he leaves while the delivery is still under way.
             game.Run(0.3f, 0.1f);
             leave(game);
             game.CloseRewards();
         }},
    };
    for (const Case& way : cases) {
        SCOPED_TRACE(way.what);
        AtTheFair game;
        const int coins = Held(ResourceId::Coin);
        way.play(game);
        game.Run(2, 0.1f);
        EXPECT_FALSE(IsUp<MergeMainController>());
        // Reads the label at home instead of the stored amount, since a reward could be saved and
        // still be missing from the number he sees.
        EXPECT_EQ(game.Reads("CoinNum/BgImage/__NumberText"), ToText(coins + 50));
        EXPECT_EQ(game.errors, std::vector<Text>{});
    }
}

// Follows the offers in their order: the bundle while it can still be bought, then the window with
// a video or a level to play.
TEST(MergeEvent, WithoutTicketsTheMachineSellsItsBundleThreeTimesAndThenOffersAVideo) {
    AtTheFair game;
    ads::OfferVideos(game);
    Activity().GetStorageActivityData().IsFree = true;
    game.Lay({});
    for (int bought = 1; bought <= 3; ++bought) {
        // Nine is one short of the price of 10, so the tap must lead to the offer. The bundle adds
        // 400, which gives 409 and shows that the nine were kept.
        UserDataMoudule::SetRes(ResourceId::MergeEventCoin, 9);
        game.TapCell(MachineCell);
        game.Use("Root/BuyButton");
        game.CloseRewards();
        game.Run(1, 0.1f);
        ASSERT_EQ(Tickets(), 409);
        EXPECT_FALSE(IsUp<MergeBundleController>());
    }
    UserDataMoudule::SetRes(ResourceId::MergeEventCoin, 0);
    game.TapCell(MachineCell);
    // The fourth time the bundle stays away, and the window whose video pays 50 tickets comes in
    // its place.
    EXPECT_FALSE(IsUp<MergeBundleController>());
    game.Use("ButtonGroup/RVButton");
    ads::EndVideo(game);
    game.Run(2, 0.1f);
    EXPECT_EQ(Tickets(), 50);
    EXPECT_FALSE(IsUp<MergeLackEventCoinController>());
    EXPECT_EQ(BoardModel().GetStorBoardItemCount(), 4);

    UserDataMoudule::SetRes(ResourceId::MergeEventCoin, 0);
    game.TapCell(MachineCell);
    game.Use("ButtonGroup/PlayButton");
    game.RunUntil(IsUp<home::LevelPropertyController>);
    EXPECT_FALSE(IsUp<MergeLackEventCoinController>());

    game.Restart();
    // That the bundle is used up must come from the save, or a restart would put it on sale again.
    EXPECT_FALSE(Activity().CanShowBundle());
    EXPECT_EQ(game.errors, std::vector<Text>{});
}

TEST(MergeEvent, ABundleThatIsDeliveredAfterTheEventIsGivenAsItWasSold) {
    AtTheFair game;
    // The note has to be written while the event still runs, because its configuration is gone
    // after the restart below. The late delivery then has only this text to tell it what was sold.
    const Text note = Activity().RewardOfBundle(2601);
    server::ListOnly(game.realServer.data, {});
    game.Restart();
    ASSERT_FALSE(Activity().ActivityConfig());
    const int gems = Held(ResourceId::Gem);
    EXPECT_TRUE(StoreUIModel::Instance().GetIPAReward(*StoreUIModel::GetShopConfigById(2601), "late", note));
    EXPECT_EQ(Held(ResourceId::Gem), gems + 20);
}

// The old event is given 70 tickets, a bread and a completed order, so that anything carried over
// into the next one would show.
TEST(MergeEvent, ItsEndClosesTheBoardUnderTheFingerAndTheNextBeginsWithNothing) {
    AtTheFair game({.pastLevel = PastAllEventConditions, .has = "7001,70"});
    game.Lay({{0, Bread}});
    TaskModule().CompleteTask(*TaskModule().GetCurTaskStorage());
    Vec2 beside = game.PixelAt(3);
    game.Press(game.PixelAt(0));
    game.Move(beside);
    // The event ends while the bread is still held. The finger is lifted only after the board has
    // had two seconds to close, and that late release must neither fail nor leave touches locked.
    game.End();
    game.Run(2, 0.1f);
    game.Release(beside);
    EXPECT_FALSE(IsUp<MergeMainController>());
    EXPECT_FALSE(TouchLock::IsHeld());

    game.BeginAgain();
    EXPECT_EQ(Tickets(), 0);
    EXPECT_EQ(TaskModule().CompleteTaskNum(), 0);
    // The board is back to its starting layout, which has wheat in this cell.
    EXPECT_EQ(BoardModel().IdAt(2), Wheat);
    Activity().AddEventCoin();
    game.Restart();
    EXPECT_EQ(Tickets(), 100);
    EXPECT_EQ(game.errors, std::vector<Text>{});
}

TEST(MergeEvent, TheTownComesBackWithItsEndOrTheCloseButton) {
    AtTheFair game;
    auto seesTown = [] { return deco::DecoManager::Current()->CurrentWorld->SceneObject()->IsActive(); };
    // Closing comes first because the event has to be still running for the second round to enter
    // again.
    for (const char* way : {"close", "end"}) {
        game.Enter();
        EXPECT_FALSE(seesTown()) << "nobody would see it";
        way == Text("close") ? game.Use("TopGroup/CloseButton") : game.End();
        game.RunUntil(seesTown);
    }
}

TEST(MergeEvent, ArrivesOnASkyThatIsOpaqueSinceTheTownIsGone) {
    AtTheFair game;
    game.Enter();
    MergeMainController::Instance()->node->Get<Animator>()->Play("appear");
    // A single tick puts the check at the very start of the animation, where the hill is still
    // fading in but the sky must already cover everything.
    game.Tick();
    // Looks up the alpha with which an item is drawn on the canvas sheets, not a value set on its
    // node.
    auto alphaOf = [](TextView name) {
        for (const CanvasSheet* sheet : Canvases::Current().Sheets())
            for (const CanvasItem& item : sheet->items)
                if (item.graphic->node->Name() == name) return item.alpha;
        return -1.0f;
    };
    EXPECT_EQ(alphaOf("Sky"), 1);
    EXPECT_LT(alphaOf("FarHill"), 1);
}

TEST(MergeEvent, OneThatWasCutShortLeavesTheTicketsOfTheNextAlone) {
    AtTheFair game({.pastLevel = PastAllEventConditions, .has = "7001,70"});
    const int64_t plannedEnd = game.run.end;
    // Stops one hour before the planned end. With 30 hours left, for example, this passes 29.
    game.PassTime(plannedEnd - game.clock.UtcMs() - HourMs);
    // A new run of the same kind takes the place of the old one before that was due to end, and it
    // must not inherit the 70 tickets.
    game.run = server::RunInPhase(game.realServer.data, game.run.kind, server::EventPhase::Running, game.clock.UtcMs());
    server::ListOnly(game.realServer.data, {game.run});
    game.Restart();
    EXPECT_EQ(Tickets(), 0);

    Activity().AddEventCoin();
    // Two hours lead to one hour past the end once planned for the old run. That moment must not
    // clear the tickets of the new one.
    game.PassTime(2 * HourMs);
    game.Restart();
    ASSERT_TRUE(Activity().IsActivityOpened());
    EXPECT_EQ(Tickets(), 100);
}

TEST(MergeEvent, HasAnOrderAlsoOnASaveThatTheServerHasPutInPlaceOfTheOldOne) {
    AtTheFair game;
    // Stands for a save from the server that knows nothing of the event. Entering must then create
    // a first order instead of finding none.
    GetStorage<StorageActivity>().ActivityMerge.Clear();
    EventManager::Instance().Trigger<ProfileReplacedEvent>().Data(true).Trigger();
    game.Run(2, 0.1f);
    game.Enter();
    EXPECT_TRUE(TaskModule().GetCurTaskStorage());
}

// Here the board is open while its data is cleared beneath it. It has to close, because the items
// on it would go on using entries that no longer exist.
TEST(MergeEvent, TheBoardClosesWhenTheServerPutsASaveWithAnotherInPlaceOfTheOldOne) {
    AtTheFair game;
    game.Lay({{3, Hen}});
    GetStorage<StorageActivity>().ActivityMerge.Clear();
    EventManager::Instance().Trigger<ProfileReplacedEvent>().Data(false).Trigger();
    game.Run(2, 0.1f);
    EXPECT_FALSE(IsUp<MergeMainController>()) << "its hen would look for herself in the save";
    EXPECT_EQ(game.errors, std::vector<Text>{});
}

TEST(MergeEvent, TheGuideLeadsThroughTwoMergesToTheMachineOnce) {
    AtTheFair game;
    Teaching::Instance().IsOff = false;
    game.Enter();
    auto waitForHand = [&] {
        game.RunUntil(MergeGuidePortraitController::IsShowingGuide);
        game.Settle();
    };
    // The hand keeps moving, so its smallest distance from the cell over two seconds is taken.
    // Coming within 20 pixels of both cell 10 and cell 2 shows that it leads from one to the
    // other.
    auto nearestOfHand = [&](int cell) {
        float nearest = INFINITY;
        for (int i = 0; i < 20; ++i) {
            game.Tick(0.1f);
            nearest = std::min(nearest, (game.PixelOn(game.Seen("hand")) - game.PixelAt(cell)).Length());
        }
        return nearest;
    };
    waitForHand();
    EXPECT_EQ(MergeGuides().GetActionParams(), "10102");
    EXPECT_LT(nearestOfHand(10), 20);
    EXPECT_LT(nearestOfHand(2), 20);
    // A tap on the machine during the merging steps must be ignored, or the free tap would be
    // spent before the guide gets to it.
    game.TapCell(MachineCell);
    EXPECT_FALSE(Activity().GetStorageActivityData().IsFree) << "the machine waits for its turn";

    // He drops the item on cell 3 instead of the cell shown. The guide hides during the drag, then
    // returns, and the step can still be finished from there.
    game.Press(game.PixelAt(10));
    game.Move(game.PixelAt(3));
    EXPECT_FALSE(MergeGuidePortraitController::IsShowingGuide()) << "he sees where he drags it";
    game.Release(game.PixelAt(3));
    waitForHand();
    game.Drag(3, 2);
    waitForHand();
    game.Drag(2, 1);
    game.CloseRewards();
    game.RunUntil([] { return GuideSubSystem::Instance().PointsAt(GuideTargetType::MergeButton); });
    game.Run(1, 0.1f);
    game.TapCell(MachineCell);
    EXPECT_TRUE(Activity().GetStorageActivityData().IsFree);
    EXPECT_FALSE(GuideSubSystem::Instance().PointsAt(GuideTargetType::MergeButton));

    game.Restart();
    // Teaching is switched on again so that the guide's absence can only come from its saved
    // progress.
    Teaching::Instance().IsOff = false;
    game.Enter();
    EXPECT_FALSE(MergeGuides().IsShowingGuide());
    EXPECT_EQ(game.errors, std::vector<Text>{});
}

// The same process serves both rounds and only the save is replaced between them. Had the guide
// kept its step in memory, the second player would begin at 10103.
TEST(MergeEvent, ItsGuideBeginsAnewForAnotherPlayerOnTheSamePhone) {
    AtTheFair game;
    for (int player : {1, 2}) {
        SCOPED_TRACE(player);
        Teaching::Instance().IsOff = false;
        game.Enter();
        game.RunUntil(MergeGuidePortraitController::IsShowingGuide);
        EXPECT_EQ(MergeGuides().GetActionParams(), "10102");
        game.Settle();
        game.Drag(10, 2);
        EXPECT_EQ(MergeGuides().GetActionParams(), "10103");
        // Teaching is off while the save is replaced, so the guide begins only where the next
        // round switches it on.
        Teaching::Instance().IsOff = true;
        GetStorage<StorageActivity>().ActivityMerge.Clear();
        EventManager::Instance().Trigger<ProfileReplacedEvent>().Data(true).Trigger();
        game.Run(2, 0.1f);
    }
}

TEST(MergeEvent, ItsGuideCanBeSkippedForGoodByAButtonBesideTheNotch) {
    constexpr float Notch = 200;
    AtTheFair game;
    Teaching::Instance().IsOff = false;
    game.Enter();
    Vec2 screen = Display::Current().Size();
    // Reports a usable area that begins 200 pixels from the left, and the skip button must later
    // stand to the right of that.
    Display::Current().Report(screen, {Notch, 0, screen.x - Notch, screen.y});
    game.RunUntil(MergeGuidePortraitController::IsShowingGuide);
    EXPECT_FALSE(game.Seen("SkipButton")) << "it gives him time to read";
    // The button comes only after a delay, so it is looked for once right at the start and again
    // after 5.5 seconds.
    game.Run(5.5f, 0.1f);
    ASSERT_TRUE(game.Seen("SkipButton"));
    EXPECT_GT(game.PixelOn(game.Seen("SkipButton")).x, Notch);
    game.Use("SkipButton");
    EXPECT_FALSE(MergeGuidePortraitController::IsShowingGuide());

    game.Restart();
    Teaching::Instance().IsOff = false;
    game.Enter();
    game.Run(2, 0.1f);
    EXPECT_FALSE(MergeGuides().IsShowingGuide());
    EXPECT_EQ(game.errors, std::vector<Text>{});
}

TEST(MergeEvent, TheRobotServesAllOrdersAndTheButtonThenSaysSo) {
    AtTheFair game;
    const int coins = Held(ResourceId::Coin);
    MergeRobot::Instance().Play();
    // The limit of 40,000 frames at 0.2 seconds, or 8,000 seconds of game time, lets a robot that
    // is stuck fail the test instead of running forever.
    for (int frames = 0; frames < 40'000 && !MergeRobot::Instance().HasEnded(); ++frames) game.Tick(0.2f);
    ASSERT_TRUE(MergeRobot::Instance().Report.completed) << MergeRobot::Instance().ReportAsJson().Chars();
    // The sum of what all orders pay, so an order that was skipped or paid twice would change it.
    EXPECT_EQ(Held(ResourceId::Coin), coins + 2750);

    game.Run(3, 0.1f);
    game.Use("FoodDeliveryButton(Clone)");
    EXPECT_TRUE(IsUp<MergeCompleteTaskController>());
    EXPECT_EQ(game.errors, std::vector<Text>{});
}

TEST(MergeSounds, EveryNumberOfTheShippedTableHasAClip) {
    AtTheFair game;
    const List<MergeSound>& rows = JT5CfgKD4GlobalConfigManager::Instance().SoundList;
    // An empty table would let the loop below pass without checking anything.
    EXPECT_FALSE(rows.empty());
    for (const MergeSound& row : rows)
        EXPECT_NE(AudioLogicManager::Instance().KDPlaySound(row.id, false), NoChannel) << row.desc.Chars();
}

}  // namespace merge
