/*
 * Puts customer figures on a stage, steps the game's time by hand and checks clips, positions and
 * callbacks. The first fixture works on a SkeletonAnimationController directly, the second on an
 * Avatar that moves such a figure between an entrance and a seat, and the third draws names
 * without showing anybody. Callbacks are counted in one number, which the tests read around the
 * expected moment, so that a call too early, a second call or a missing one shows up.
 */
#include <gtest/gtest.h>

#include <set>

#include "engine/assets/template.h"
#include "engine/base/listed_random.h"
#include "engine/motion/figure.h"
#include "game/config/cooking/npc_config_manager.h"
#include "game/cooking/customers/skeleton_animation_controller.h"
#include "game/save/storage_global.h"
#include "game/save/storage_manager.h"
#include "tests/cooking/kitchen_game.h"

namespace cooking {
namespace {

struct CharacterController : testing::Test {
    // Declared first, so that it exists before the nodes below are made and is destroyed after
    // them.
    TestGame game;
    Ref<Node> stage = game.AddCanvas();
    Ref<Node> neighbour = Node::Create("Neighbour", stage);
    Ref<Node> body = CreateFromTemplate("Skeletons/Character/builder", stage);
    Ref<SkeletonAnimationController> controller = SkeletonAnimationController::Dress(body, "builder");
    int calls = 0;
    Function<void()> count = [this] { ++calls; };
};

TEST_F(CharacterController, CallsBackOnceAtTheEndOfAPassOrAfterTheGivenTime) {
    // A duration of 0 means one pass of the clip, which lasts 1 second here; 2.5 outlasts that
    // pass and decides alone when the call is due.
    for (auto [duration, due] : {std::pair{0.0f, 1.0f}, {2.5f, 2.5f}}) {
        calls = 0;
        ASSERT_TRUE(controller->Play("happy", true, count, duration));
        game.Run(due - 0.1f);
        EXPECT_EQ(calls, 0);
        game.Run(0.2f);
        EXPECT_EQ(calls, 1);
        game.Run(3);
        EXPECT_EQ(calls, 1);
    }
}

TEST_F(CharacterController, SaysWhatItsFigureLacks) {
    EXPECT_FALSE(controller->SetSkin("Normal"));
    controller->PlayAni("stand", true);
    EXPECT_FALSE(controller->Play("dance", false, count, 1));
    game.Run(3);
    EXPECT_EQ(calls, 0);
    EXPECT_EQ(controller->AniName(), "");
    // The missing skin and the missing clip together log one error, not two.
    EXPECT_EQ(game.errors.size(), 1u);
}

TEST_F(CharacterController, WalksBehindTheOthersAndCanBeStopped) {
    body->SetLocalPosition({300, 0, 0});
    // The way from 300 to 100 takes 2 seconds at a speed of 100, so the stop after 1 second finds
    // the figure at 200.
    controller->WalkTo(100, 100, count);
    game.Run(1);
    controller->Stop();
    game.Run(5);
    EXPECT_NEAR(body->LocalPosition().x, 200, 2);
    // An earlier sibling is drawn behind a later one. The figure keeps this place while it is
    // stopped and comes to the front again on arrival.
    EXPECT_LT(body->SiblingIndex(), neighbour->SiblingIndex());

    controller->Resume();
    game.Run(1.05f);
    EXPECT_EQ(calls, 1);
    // The last 0.05 seconds are beyond the end of the walk, yet the figure stands exactly at its
    // target and doesn't overshoot.
    EXPECT_FLOAT_EQ(body->LocalPosition().x, 100);
    EXPECT_GT(body->SiblingIndex(), neighbour->SiblingIndex());
}

TEST_F(CharacterController, ForgetsWalkAndCallsWhenItIsHidden) {
    // Two plays and a walk are under way when the body is hidden; showing it again must revive
    // none of them.
    controller->Play("happy", true, count);
    controller->Play("happy", true, count, 1);
    controller->WalkTo(100, 100, count);
    body->SetActive(false);
    body->SetActive(true);
    game.Run(3);
    EXPECT_EQ(calls, 0);
    EXPECT_EQ(body->LocalPosition().x, 0);
}

struct CustomerFigure : testing::Test {
    // A character with these actions only, at the entrance that the draw names.
    Avatar& Make(List<ActionConfig> actions, double draw = 0.2) {
        NPCConfigManager::Instance().NPCActionConfigsMap["builder"] = std::move(actions);
        // Init comes after the change of the map and before the avatar is made, so that the new
        // rows count for this avatar.
        AvatarConfig::Init();
        ListedRandom side({draw});
        // The listed number replaces chance only until Make returns. A draw of 0.2 leads to the
        // first entrance, 0.8 to the second.
        ReplacedRandom replaced(side);
        // emplace destroys the avatar of an earlier call, so a reference from that call must not
        // be used any more.
        return avatar.emplace(seat, game.desk->Entrances[0], game.desk->Entrances[1], "builder", 1000);
    }
    Ref<Node> Body() const { return game.desk->NPCsNode->GetBelow<Figure>()->node; }
    Text Playing() const { return Body()->Get<SkeletonAnimationController>()->AniName(); }

    KitchenGame game;
    Ref<Node> seat = game.desk->NPCsNode->Find("Seat2");
    // Stands after the game and the seat, so it is destroyed before the things it refers to.
    std::optional<Avatar> avatar;
    int calls = 0;
    Function<void()> count = [this] { ++calls; };
    const ActionConfig stand{"stand", "stand", false, true}, walk{"walk", "walk", false, true};
};

TEST_F(CustomerFigure, LeavesByTheOtherEntranceAndIsMirroredOnlyFromTheLeft) {
    // The second number is the entrance to leave by: with 0.2 the guest comes in at 0 and goes out
    // at 1.
    for (auto [draw, exit] : {std::pair{0.2, 1}, {0.8, 0}}) {
        Avatar& guest = Make({stand, walk}, draw);
        guest.TryFlipX();
        EXPECT_EQ(Body()->Get<Figure>()->mirrored, exit == 1);
        guest.WalkInWithEmotion("normal", count);
        game.Run(2);
        EXPECT_FLOAT_EQ(guest.GetPosition(true).x, seat->LocalPosition().x);
        guest.WalkOutWithEmotion("normal", count);
        game.Run(2);
        EXPECT_FLOAT_EQ(guest.GetPosition(true).x, game.desk->Entrances[exit]->LocalPosition().x);
        guest.Hide();
    }
    // Two guests, each with one call for walking in and one for walking out.
    EXPECT_EQ(calls, 4);
}

TEST_F(CustomerFigure, CallsBackAtOnceWhereItHasNoActionOrClip) {
    // There is no walk, no happy and no angry action, and the clip of upset doesn't exist. Each of
    // the four requests below meets one of these gaps.
    Avatar& guest = Make({stand, {"upset", "no_such_clip"}});
    guest.WalkInWithEmotion("normal", count);
    // Without a walk action the guest is put at its seat immediately; no tick has passed yet.
    EXPECT_FLOAT_EQ(guest.GetPosition(true).x, seat->LocalPosition().x);
    guest.StandWithEmotion("upset", count);
    guest.StandWithEmotion("happy", true, count);
    guest.WalkOutWithEmotion("angry", count);
    EXPECT_EQ(calls, 4);
    // Time passes only now, to show that none of the four calls is made a second time.
    game.Run(3);
    EXPECT_EQ(calls, 4);
}

TEST_F(CustomerFigure, AppearsAtItsSeatAndCallsBackWhenItHasVanished) {
    // The row angry_disappear names puff, which is itself a row here and leads on to the clip
    // happy.
    Avatar& guest = Make({stand, walk, {"appear", "appear"}, {"angry_disappear", "puff"}, {"puff", "happy"}});
    // The stand action is asked for on arrival. The appear clip goes first and stand follows
    // without another request.
    guest.WalkInWithEmotion("normal", [&] { guest.RunStandAction(); });
    while (guest.IsWalking) game.Tick();
    EXPECT_EQ(Playing(), "appear");
    game.Run(0.5f);
    EXPECT_EQ(Playing(), "stand");

    guest.WalkOutWithEmotion("angry", count);
    EXPECT_EQ(calls, 0);
    game.Run(2);
    EXPECT_EQ(calls, 1);
    // Vanishing takes the place of walking out, so the guest is still at its seat when the call
    // comes.
    EXPECT_FLOAT_EQ(guest.GetPosition(true).x, seat->LocalPosition().x);
}

struct CharacterDraw : testing::Test {
    Text Draw(const List<Text>& blackList = {}) { return AvatarConfig::RandomGetName(blackList, level, 0); }
    RunningGame game;
    LevelCollection level;
};

TEST_F(CharacterDraw, BringsEverybodyOnceBeforeAnybodyComesAgain) {
    std::set<Text> drawn;
    // The set drops duplicates, so it reaches the full number only if no name came twice in this
    // round.
    for (int i = 0; i < AvatarConfig::FreeNPCNames().size(); ++i) drawn.insert(Draw());
    EXPECT_EQ(drawn.size(), AvatarConfig::FreeNPCNames().size());
}

TEST_F(CharacterDraw, KeepsToTheBlackListUnlessThatHoldsEverybody) {
    List<Text> blackList = AvatarConfig::FreeNPCNames();
    // With everybody excluded the list is ignored, and a name comes out although it is on it.
    EXPECT_TRUE(blackList.Contains(Draw(blackList)));
    blackList.Remove("potter");
    // Only one name is left, so it comes 20 times in a row: the black list goes before the rule
    // that others come first.
    for (int i = 0; i < 20; ++i) EXPECT_EQ(Draw(blackList), "potter");
}

TEST_F(CharacterDraw, BeginsEveryLevelWithAChosenSpecialCustomer) {
    GetStorage<StorageGlobal>().SpecialCustomer.SelectedNPCNames.Add("wizard_1");
    for (int play = 0; play < 2; ++play) {
        AvatarConfig::ResetRandomNames();
        // The chosen customer comes first even though the black list names him, but only once
        // after each reset. The second round shows that the reset doesn't forget the choice.
        EXPECT_EQ(Draw({"wizard_1"}), "wizard_1");
        EXPECT_NE(Draw({"wizard_1"}), "wizard_1");
    }
}

}  // namespace
}  // namespace cooking
