// The board as it is shown and tapped.
#include <gtest/gtest.h>

#include "game/sorting_puzzle/state_tessart.h"
#include "game/sorting_puzzle/view/belt_places.h"
#include "tests/sorting_puzzle/puzzle_game.h"

namespace sorting_puzzle {
namespace {

const std::vector<std::string> Nothing;

// Tells whether a bay's cover is visible, which can lag behind the board's own state; several
// tests compare the two.
bool Shows(TextView bayId, TextView mechanism) {
    return PuzzleGame::Ctrl().Board->node->Find(Format("Built/Bay_{0}/Pivot/{1}", bayId, mechanism))->IsActive();
}

void OrderFirst(const Text& color) { PuzzleGame::Board().Orders->EnsureOrder(color); }

class PuzzleRobotWins : public testing::TestWithParam<int> {};

TEST_P(PuzzleRobotWins, ByRealTaps) {
    PuzzleGame game({.level = GetParam(), .meetsObstacles = true});
    Ref<PuzzleRobot> robot = PuzzleRobot::StandIn(StateTessart::Controller());
    // At most 9000 ticks of 0.05, or 450 seconds of play, so a robot that gets stuck fails the
    // test instead of hanging it.
    for (int frame = 0; frame < 9000 && !robot->HasEnded(); ++frame) game.Tick(0.05f);
    EXPECT_EQ(robot->Report().result, "won") << game.Position();
    EXPECT_EQ(game.errors, std::vector<Text>());
}

// Between them they hold every piece.
INSTANTIATE_TEST_SUITE_P(Level, PuzzleRobotWins, testing::Values(13, 18, 21, 23, 30));

TEST(PuzzleBoard, ALevelIsWonThroughRigidBodiesAndTheirPortal) {
    PuzzleGame game({.bays = "rrbb:Tunnel bbrr - -", .isOpenBelt = true, .hasCubes = true});
    game.TapBays("B");
    game.Run(1, game.Frame);
    EXPECT_EQ(game.Ctrl().Board->node->AllBelow<RigidBall>().size(), 36u);
    Ref<PuzzleRobot> robot = PuzzleRobot::StandIn(StateTessart::Controller());
    for (int frame = 0; frame < 3000 && !robot->HasEnded(); ++frame) game.Tick(game.Frame);
    EXPECT_EQ(robot->Report().result, "won") << game.Position();
    // The speed shows that the balls really moved as bodies. The bound on the rescues keeps the
    // level from being won mainly by putting lost balls back.
    EXPECT_GT(game.Ctrl().Animator->Peaks.PeakSpeed, 8);
    EXPECT_LT(game.Ctrl().Animator->Peaks.RescueCount, 8);
    EXPECT_EQ(game.Discrepancies(), Nothing);
}

// The board's state runs ahead of the picture: a block counts as being in its bay while its pieces
// are still on their way. A tap at that moment has to turn the running motion round without
// leaving pieces behind, both with plain blocks and with cubes.
TEST(PuzzleBoard, ATapOnABayThatIsStillFillingLeavesNothingHanging) {
    for (bool hasCubes : {false, true}) {
        PuzzleGame game({.bays = "gy brr r bbbg yyyg grgg", .beltPlaces = 3, .hasCubes = hasCubes});
        game.TapBays("A");
        game.TapBays("B");
        // Bay C begins with one r and gets the two from B, which makes 3.
        game.RunUntil([&] { return game.Board().Bays[2].Cells.size() == 3 && !game.Ctrl().Animator->IsEjecting(); });
        // Leaves room for one more block on the belt, so of the three in C only one can go and 2
        // stay.
        game.Board().BeltCapacity = game.Board().Belt.size() + 1;
        ASSERT_TRUE(game.Ctrl().Animator->IsBaySettling("C"));
        game.TapBay("C");
        EXPECT_EQ(game.Board().Bays[2].Cells.size(), 2);
        game.Settle();
        EXPECT_EQ(game.Discrepancies(), Nothing);
    }
}

// The r from A completes the rrr in B, and the board counts the delivery at once. The cover on C
// still shows until the delivery has been played, and a tap must go by what the player sees. So
// the tap on C is refused and Moves stays at 1; after Settle the same tap makes it 2.
TEST(PuzzleBoard, CoversStayAndRefuseTapsUntilTheirDeliveryHasBeenShown) {
    struct {
        const char *bays, *mechanism;
    } cases[] = {{"r rrr gggb:H=r bbbg", "Mech_Curtain"},
                 {"r rrr gggb:Ice=B bbbg", "Mech_Ice"},
                 {"r rrr gggb:Carpet bbbg", "Mech_Carpet"},
                 {"r rrr:IceCon gggb:IceCon bbbg", "Mech_Tape"}};
    for (const auto& c : cases) {
        SCOPED_TRACE(c.mechanism);
        PuzzleGame game({.bays = c.bays});
        OrderFirst("r");
        game.TapBay("A");
        game.RunUntil([&] { return game.Board().TrucksDelivered == 1; });
        game.Run(1, game.Frame);
        game.TapBay("C");
        EXPECT_EQ(game.Board().Moves, 1);
        EXPECT_TRUE(Shows("C", c.mechanism));

        game.Settle();
        EXPECT_FALSE(Shows("C", c.mechanism));
        // The delivered bay gets its lid, which must not be taken for a cover that stayed.
        EXPECT_TRUE(Shows("B", "Mech_Lid"));
        EXPECT_EQ(game.Discrepancies(), Nothing);
        game.TapBay("C");
        EXPECT_EQ(game.Board().Moves, 2);
    }
}

// The g from C comes past D while the cover there is still shown. It must not slip in beneath it,
// but ride on until the cover is gone; then D has its own g and this one, 2 in all.
TEST(PuzzleBoard, WhatComesByUnderACoverThatIsStillShownRidesOn) {
    PuzzleGame game({.bays = "r rrr bg g:H=r"});
    OrderFirst("r");
    game.TapBay("A");
    game.RunUntil([&] { return game.Board().TrucksDelivered == 1; });
    game.TapBay("C");
    game.RunUntil([&] { return game.Board().Belt.empty(); });
    EXPECT_EQ(game.Board().Bays[3].Cells.size(), 2);
    EXPECT_FALSE(game.Ctrl().Board->IsCoverHeld("D"));
}

TEST(PuzzleBoard, ALockStaysUntilItsKeyHasFlownToItAndAnUndoBringsBothBack) {
    // Four boosters, one undo for each of the four passes.
    PuzzleGame game({.bays = "ggg!b gbbb:L=r -", .boosters = 4});
    Ref<Node> built = game.Ctrl().Board->node->Find("Built");
    auto keys = [&] {
        int count = 0;
        for (Ref<Node> child : built->Children()) count += child->Name() == "Key_r";
        return count;
    };
    // Undone while the key waits, while it flies, while the lock leaves, and long after.
    for (float seconds : {0.3f, 0.7f, 1.3f, 4.0f}) {
        SCOPED_TRACE(seconds);
        game.TapBay("A");
        game.Run(seconds, game.Frame);
        // For the board the lock is gone at once, while the picture follows in steps: until 1
        // second the key is there and the cover is held, until 2 the lock can still be seen.
        EXPECT_TRUE(game.Board().Bays[1].Lock.IsNone());
        EXPECT_EQ(game.Ctrl().Board->IsCoverHeld("B"), seconds < 1);
        EXPECT_EQ(Shows("B", "Mech_Lock"), seconds < 2);
        EXPECT_EQ(keys(), seconds < 1);

        game.TapBooster(BoosterKind::Undo);
        // The undo must give the same position from whichever moment it cuts into. There must be
        // one key, not none and not two, and the chest must be back at full size even if it was
        // caught changing.
        EXPECT_EQ(game.Position(), "gggb gbbb# - /");
        EXPECT_EQ(keys(), 1);
        EXPECT_EQ(built->FindDescendant("Chest")->LocalScale(), Vec3(1, 1, 1));
        EXPECT_FALSE(game.Ctrl().Board->IsCoverHeld("B"));
        game.Settle();
        EXPECT_EQ(game.Discrepancies(), Nothing);
    }
}

TEST(PuzzleBoard, ATunnelShowsItsNextBlockAndHowManyAreLeft) {
    PuzzleGame game({.bays = "rrrg:Tunnel gggr -"});
    Ref<TextCard> count = game.Ctrl().Board->node->GetBelow<TextCard>();
    EXPECT_EQ(*count->text, "4");
    game.TapBay("A");
    game.Run(0.35f);
    game.TapBay("A");
    // The number counts the block that is shown as well: 4 at the start, 3 after the g has left.
    EXPECT_EQ(*count->text, "3") << "no tap while the next one rises";
    game.Settle();
    // Of the 8 blocks a tunnel keeps two out of sight: one shown of its remaining 3, the 4 of B
    // and the g that left make 6.
    EXPECT_EQ(game.Ctrl().Board->node->AllBelow<BlockVisual>().size(), 6u);
}

TEST(PuzzleBoard, AStreamOfChunksGoesFromItsSlotOverTheBeltIntoAnother) {
    PuzzleGame game({.bays = "r rrr", .hasCubes = true});
    BoardView& view = *game.Ctrl().Board;
    Vec3 from = view.SlotWorld("A", 0), to = view.SlotWorld("B", 3);
    // The belt is still empty, so nothing may be found near it.
    EXPECT_FALSE(VisualNear(view, BeltWorld(view, 0, 4), 0.5f));
    ChunkStream stream{view, *VisualNear(view, from, 5)};
    EXPECT_EQ(&stream.visual, view.VisualOf(game.Board().Bays[0].Cells[0]).Get());
    // Slot 0 lies further along the bay's forward direction than slot 3.
    EXPECT_GT(Dot(from - view.SlotWorld("A", 3), BayForward(view, "A")), 3);
    EXPECT_NEAR(MakeBeltLine(view, "Line", 0.1f, {}, 2)->Get<ShapeRenderer>()->Bounds().high.y, 2, 0.01f);

    auto isAt = [&](int chunk, Vec3 place) { return (*stream.visual.ChunkPosition(chunk) - place).Length() < 0.001f; };
    Quat turn = view.BayRotation("A");
    // The pieces leave one after another: at this moment piece 0 has reached its place on the
    // belt, while piece 17 still lies at home in the old slot.
    stream.StreamOut(from, turn, 0.9f, 0.15f, 0.05f);
    EXPECT_TRUE(isAt(0, stream.BeltSlot(0.9f, 0)) && isAt(17, from + turn * stream.visual.ChunkHome(17)));
    // The last argument is how far the entry has come. At 0 piece 17 is still on the belt, at 1 it
    // lies in its place in the new slot.
    stream.StreamIn(0.9f, 0.1f, to, turn, 0);
    EXPECT_TRUE(isAt(17, stream.BeltSlot(0.9f, 17)));
    stream.StreamIn(0.9f, 0.1f, to, turn, 1);
    EXPECT_TRUE(isAt(17, to + turn * stream.visual.ChunkHome(17)));
}

TEST(PuzzleBoard, FitsBetweenTheDisplaysColumnsOnEveryScreen) {
    PuzzleGame game({.level = 30});
    for (Vec2 screen : {Vec2{1334, 750}, Vec2{1024, 768}, Vec2{2400, 1080}}) {
        // The safe area leaves out 60 at either side: on a width of 1334 it begins at 60 and is
        // 1214 wide.
        Display::Current().Report(screen, {60, 0, screen.x - 120, screen.y});
        game.Run(0.1f);
        List<Box> parts;
        Box total;
        ASSERT_TRUE(game.Ctrl().Board->ContentParts(parts, total));
        Vec3 low = game.Ctrl().Cam->ToScreen(total.low), high = game.Ctrl().Cam->ToScreen(total.high);
        float left = game.PixelOf(game.Hud("Safe/Orders/Order0/Food")).x,
              right = game.PixelOf(game.Hud("Safe/Coin/Icon")).x;
        EXPECT_TRUE(low.x > left && high.x < right && low.y > 0 && high.y < screen.y) << screen.x;
        // Fitting alone could be had by a tiny board, so it also has to fill four fifths of the
        // room in one direction.
        EXPECT_TRUE(high.x - low.x > 0.8f * (right - left) || high.y - low.y > 0.8f * screen.y) << screen.x;
        for (const BayRuntime& bay : game.Board().Bays) {
            Vec3 mouth, end, belt = game.Ctrl().Board->Track().Lane(bay.Arc, 0, 0);
            game.Ctrl().Board->BayEnds(bay.Id, mouth, end);
            EXPECT_GT(Dot(end - mouth, mouth - belt), 0) << "it leads away from the belt";
            Ray ray = game.Ctrl().Cam->RayThrough(game.Ctrl().BayScreenPos(bay.Id).XY());
            // The ray through a bay's screen place has to find that same bay, or nothing if the
            // bay is closed.
            EXPECT_EQ(game.Ctrl().Board->PickBay(ray), bay.Open ? bay.Id : Text());
        }
    }
}

// Counts the blocks on the belt, in the bays and under the plates, and adds a full bay for each
// delivered truck, so the sum stays the same however the blocks move. A uid seen twice is noted as
// 0 and turns the result into -1: 7, 8, 8 becomes 7, 8, 0.
int BlocksInPlay(const BoardRuntime& board) {
    List<int> uids;
    auto note = [&](const List<BlockRuntime>& blocks) {
        for (const BlockRuntime& block : blocks) uids.push_back(uids.Contains(block.Uid) ? 0 : block.Uid);
    };
    note(board.Belt);
    for (const BayRuntime& bay : board.Bays) note(bay.Cells), note(bay.PlatedBlocks);
    return uids.Contains(0) ? -1 : uids.size() + BoardRuntime::BayCapacity * board.TrucksDelivered;
}

class PuzzleUnderRandomHands : public testing::TestWithParam<PuzzlePlan> {};

TEST_P(PuzzleUnderRandomHands, LosesNoBlockCatchesUpAndTellsItsEnd) {
    // Two generators, so that the numbers the game draws don't shift the choice of actions. The
    // same level then always gets the same sequence of hands.
    Random random(GetParam().level), draws(1);
    ReplacedRandom replaced(draws);
    PuzzleGame game(GetParam());
    GameController& ctrl = game.Ctrl();
    std::optional<PlayStatus> told;
    // The listeners that were there are removed, so only the test hears how a level ends.
    ctrl.Outcome.Clear();
    ctrl.Outcome.Add(&ctrl, [&](PlayStatus status) { told = status; });
    int blocks = BlocksInPlay(game.Board());
    for (int action = 1; action <= 240 && !HasFailure(); ++action) {
        // Of 16 outcomes 4 tap a booster: 0 to 2 the first kind, 3 one of the kinds 1 to 3. The
        // other 12 tap a bay, whether or not it can move.
        int choice = random.IntBelow(0, 16);
        if (choice < 4)
            game.TapBooster(BoosterKinds[choice == 3 ? random.IntBelow(1, 4) : 0]);
        else
            game.TapBay(game.Board().Bays[random.IntBelow(0, game.Board().Bays.size())].Id);
        // The random pause lets the next tap fall into motions that are still running.
        game.Run(random.Float(0, 0.6f), 0.05f);
        ASSERT_EQ(BlocksInPlay(game.Board()), blocks);
        // The picture is compared only at each 40th action or when the level has ended. Settling
        // after every action would leave no overlapping motions to test.
        if (action % 40 != 0 && game.Board().Status == PlayStatus::Playing) continue;

        game.Settle();
        EXPECT_EQ(game.Discrepancies(), Nothing) << game.Position();
        if (game.Board().Status == PlayStatus::Playing) continue;
        // Reads the announced end and empties it, so the next end has to be announced anew and
        // can't pass on an old value.
        EXPECT_EQ(std::exchange(told, std::nullopt), game.Board().Status);
        // Goes on in the same level where a revival is possible, else starts it again; the number
        // of blocks must hold over both.
        if (!ctrl.Revive()) ctrl.LoadLevel(ctrl.LevelId);
    }
    EXPECT_EQ(game.errors, std::vector<Text>());
}

INSTANTIATE_TEST_SUITE_P(Level, PuzzleUnderRandomHands,
                         testing::Values(PuzzlePlan{.level = 8, .boosters = 200},
                                         PuzzlePlan{.level = 29, .boosters = 200},
                                         PuzzlePlan{.level = 30, .boosters = 200},
                                         PuzzlePlan{.level = 4, .hasCubes = true, .boosters = 200}));

}  // namespace
}  // namespace sorting_puzzle
