/*
 * Checks the merge game's small helpers one by one: motions run as routines, the ticker,
 * containers, the node pool, widgets, and the reading and writing of texts. Tests that need nodes
 * or a clock build a game of their own and move time by hand with Tick and Run, so the expected
 * numbers follow from the chosen steps. Where the player's language matters, a RunningGame takes
 * the place of the plain TestGame.
 */
#include <gtest/gtest.h>

#include "engine/physics/bodies.h"
#include "engine/ui/surface.h"
#include "game/config/replace_local_config_manager.h"
#include "game/merge/common/common_utils.h"
#include "game/merge/common/object_pools.h"
#include "game/merge/common/routine_manager.h"
#include "game/merge/spare/auto_motion.h"
#include "game/merge/spare/containers.h"
#include "game/merge/spare/merge_texts.h"
#include "game/merge/spare/picture_widgets.h"
#include "game/merge/spare/shield_button.h"
#include "game/merge/spare/work_queues.h"
#include "tests/support/fake_device.h"
#include "tests/support/running_game.h"

namespace merge {

TEST(MergeKit, AMotionMovesInItsFirstStepAndStopsWithItsRoutine) {
    TestGame game;
    Ref<Node> node = Node::Create("Mover");
    node->SetLocalPosition({10, 0});
    // Sets the frame length that the motion's first step will use. Execute takes that step at
    // once: a quarter of the way from 0 to 10 is 2.5, before another tick.
    game.Tick(0.25f);
    // The call itself puts the node at the start, before the routine runs. The goal is where the
    // node stood, 10.
    Routine back = KD4::AutoMotion::MoveFrom(node, {0, 0}, 1);
    EXPECT_EQ(node->LocalPosition().x, 0);
    RunningRoutine running = KD4::RoutineManager::Execute(std::move(back));
    // The routine still counts as running in the step that reaches 10 and ends only with the tick
    // after it.
    for (float x : {2.5f, 5.f, 7.5f, 10.f}) {
        EXPECT_EQ(node->LocalPosition().x, x);
        EXPECT_TRUE(running.IsRunning());
        game.Tick(0.25f);
    }
    EXPECT_FALSE(running.IsRunning());

    running =
        KD4::RoutineManager::Execute(KD4::AutoMotion::MoveTo(node, {20, 0}, 1, KD4::AutoMotion::EaseType::BackOut));
    // Execute made the step to 0.25 and this tick makes the one to 0.5. There BackOut gives 1 -
    // 2.70158 * 0.125 + 1.70158 * 0.25 = 1.0877, so x is 10 + 10.877. Stop leaves the node there,
    // beyond its goal.
    game.Tick(0.25f);
    running.Stop();
    game.Run(1);
    EXPECT_NEAR(node->LocalPosition().x, 20.88, 0.01);
}

TEST(MergeKit, ABallsSpeedNeverSwingsPastItsGoal) {
    TestGame game;
    Ref<RigidBall> ball = Node::Create("Ball")->Add<RigidBall>();
    ball->SetFree({});
    using namespace KD4::AutoMotion;
    KD4::RoutineManager::Execute(VelocityTo(ball, {10, 0, 0}, 1, EaseType::BackOut));
    KD4::RoutineManager::Execute(SpinTo(ball, 1, 5, 1));
    // Slightly more than the one second of the motion. BackOut alone would reach about 10.88
    // halfway, so the bound of 10.01 shows that the overshoot is held back.
    for (int frame = 0; frame < 62; ++frame) {
        game.Tick();
        EXPECT_LT(ball->Velocity().x, 10.01f);
    }
    EXPECT_NEAR(ball->Velocity().x, 10, 0.1f);
    EXPECT_NEAR(ball->Spin().z, 5, 0.1f);
}

TEST(MergeKit, SecondsCatchUpOneAFrame) {
    TestGame game;
    Ref<Node> owner = Node::Create("Owner");
    KD4::TickManager::Instance().seconds.Add(owner.Get(), [owner](float) { Node::Create("Second", owner); });
    // A quarter second at tenfold speed makes 2.5 seconds, so two are due in one frame. The first
    // comes in that frame, the second in the next, and the half left over brings none.
    game.engine->clock.timeScale = 10;
    game.Tick(0.25f);
    game.engine->clock.timeScale = 1;
    for (int seconds : {1, 2, 2}) {
        EXPECT_EQ(owner->ChildCount(), seconds);
        game.Tick();
    }
}

TEST(MergeKit, TheQueueServesTheSmallestAndTheRingCloses) {
    PriorityQueue<int> queue;
    for (int value : {5, 1, 4, 1, 3}) queue.Enqueue(value);
    // Equal values are both kept, and the sixth call, on an empty queue, gives 0.
    for (int value : {1, 1, 3, 4, 5, 0}) EXPECT_EQ(queue.Dequeue(), value);

    CircleLinkedList<char> ring;
    for (char value : {'a', 'b', 'c'}) ring.Add(value);
    // The ring goes from abc to abcd, then axbcd, then xbcd once the head is gone. Walking five
    // links from the tail d passes the join and comes back to d.
    ring.InsertNext(ring.tailNode(), 'd');
    ring.InsertPrevious(ring[1], 'x');
    ring.Remove(ring.headNode());
    std::string walked;
    for (auto* link = ring.tailNode(); walked.size() < 5; link = link->Next) walked += link->Value;
    EXPECT_EQ(walked, "dxbcd");
    EXPECT_FALSE(ring[4]);
}

TEST(MergeKit, APoolCountsWhatHasJustBeenGivenBack) {
    TestGame game;
    SimpleSceneObjectPool pool(Node::Create("Pool"));
    pool.SetCapacity("", 1, 3);
    List<Ref<Node>> borrowed;
    for (int i = 0; i < 4; ++i) borrowed.push_back(pool.Create(""));
    List<bool> destroyed;
    for (Ref<Node> object : borrowed) destroyed.push_back(pool.Release(object));
    // True means destroyed: the first object is kept, the next two are not, and the last is kept
    // again.
    EXPECT_EQ(destroyed, (List<bool>{false, true, true, false}));
}

TEST(MergeKit, AShieldedButtonRestsInRealTime) {
    TestGame game;
    Ref<Node> node = Node::Create("Buy", game.AddCanvas());
    node->SetSize({100, 100});
    node->Add<Surface>();
    node->Add<Button>()->clicked.Add(node.Get(), [node] { Node::Create("Bought", node); });
    node->Add<ShieldButtonOnClick>();
    // Game time stands still, so a rest measured in it would never end. Of four taps about 0.4
    // seconds apart, two get through.
    game.engine->clock.timeScale = 0;
    for (int tap = 0; tap < 4; ++tap) {
        game.Run(0.4f);
        game.Tap("Canvas/Buy");
    }
    EXPECT_EQ(node->ChildCount(), 2);
}

TEST(MergeKit, LettersOnACircleGiveABlankNoStep) {
    TestGame game;
    Ref text = Node::Create("Sign", game.AddCanvas())->Add<CircleText>();
    text->text = "ab cd";
    // Five characters give four angles, 36 degrees apart. The c stands one step after the b, as if
    // the blank were not there.
    EXPECT_EQ(text->LetterAngles(), (List<float>{90, 54, 18, -18}));
}

TEST(MergeKit, TextsTellWhetherTheyAreThere) {
    RunningGame game;
    Text text;
    EXPECT_TRUE(KD4::LocaleConfigManager::TryGetLocalString("UI_common_free", "en", text));
    EXPECT_EQ(text, "Free");
    EXPECT_FALSE(KD4::LocaleConfigManager::TryGetLocalString("no such key", "en", text));
    // A failed lookup still writes to the text: it becomes the key.
    EXPECT_EQ(text, "no such key");
    EXPECT_EQ(KD4::LocaleConfigManager::match("é合成 x 棋"), "é<color=green>合成</color> x <color=green>棋</color>");
}

TEST(MergeKit, AddressesAndRewardsAreReadTheMergeGamesWay) {
    EXPECT_TRUE(KD4::CommonUtils::IsEmail("a.b-c@mail.example.org"));
    // A long run that fails only at its last character is costly for a matcher that backtracks,
    // yet the answer must come.
    EXPECT_FALSE(KD4::CommonUtils::IsEmail(std::string(5000, 'a') + "!"));
    // The entry with a negative id is dropped. With three fields the last is the amount, so
    // 101,5,3 gives 3.
    EXPECT_EQ(KD4::CommonUtils::RewardStringToData("201,100;-1,4;101,5,3", ';', ','),
              (Map<int, int>{{201, 100}, {101, 3}}));
}

TEST(MergeKit, WhatHasNoWeightIsNeverDrawn) {
    TestGame game;
    for (int draw = 0; draw < 20; ++draw) EXPECT_EQ(KD4::CommonUtils::RandomIndexByWeight({0, 1, 0}), 1);
    // With no weight at all there is nothing to draw, and the index is -1.
    EXPECT_EQ(KD4::CommonUtils::RandomIndexByWeight({0, 0}), -1);
}

TEST(MergeKit, TimesHaveTheUnitsOfThePlayersLanguage) {
    // The language is set on the device before the game starts.
    RunningGame game([](TestGame& around) { around.device.facts.language = "Russian"; });
    // Below a day the clock form is used, with hours only when there are some. 90000 is 86400 +
    // 3600, a day and an hour; two full days drop the hours.
    for (auto [seconds, shown] : {std::pair{125, "02:05"}, {3725, "01:02:05"}, {90000, "1д 01ч"}, {172800, "2д"}})
        EXPECT_EQ(KD4::CommonUtils::DisplayTimeStr(seconds), shown);
}

}  // namespace merge
