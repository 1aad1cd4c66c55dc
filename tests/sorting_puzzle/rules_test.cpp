/*
 * Plays the rules of the puzzle on small boards, without a window. A test writes its bays as
 * words, Begun loads them and sets the orders, PlayAll taps bay after bay, and Words turns the
 * outcome back into text, so that a whole position is compared at once. Where time matters, the
 * tests advance the belt or the orders by hand. The last two leave play aside: they measure belt
 * paths and ask the search whether a board can be won.
 */
#include <gtest/gtest.h>

#include "game/sorting_puzzle/robot/level_search.h"
#include "tests/sorting_puzzle/small_boards.h"

namespace sorting_puzzle {
namespace {

// With the orders of these colours first.
BoardRuntime Begun(TextView bays, int beltPlaces, TextView orders = "") {
    // The fixed seed makes the draws that follow the given orders repeat from run to run. Each
    // letter of the orders becomes one order, so "rg" asks for red and then green.
    BoardRuntime board = BoardRuntime::Load(SmallBoard(bays), beltPlaces);
    List<Text> sequence;
    for (char color : orders) sequence.push_back(std::string(1, color));
    board.EnableOrders(std::make_shared<Random>(1), 3, 2, sequence);
    return board;
}

// Lets the board come to rest after a tap before the next one, so "BA" taps A on the position that
// B left behind.
void PlayAll(BoardRuntime& board, TextView taps) {
    for (char id : taps) PlayOut(board, std::string(1, id));
}

TEST(PuzzleRules, TapsLeadToThesePositions) {
    struct {
        const char *what, *bays;
        int beltPlaces;
        // The position afterwards is in the notation of Words. With two belt places, "brrr -"
        // becomes "br rr /": two of the three reds ride over to the empty bay, the third stays,
        // and nothing is left on the belt after the slash.
        const char *orders, *taps, *after;
    } cases[] = {
        {"the top run moves", "brrr -", 6, "", "A", "b rrr /"},
        {"as much as the belt holds", "brrr -", 2, "", "A", "br rr /"},
        {"what nobody takes rides on", "br gy", 4, "", "A", "b gy /r"},
        {"an empty bay is passed for one of the colour", "br - r", 4, "", "A", "b - rr /"},
        {"but not for a mixed one", "br - gr", 4, "", "A", "b r gr /"},
        {"nor by more than that has room for", "brr - rrr", 4, "", "A", "b r . /"},
        {"a hidden block ends the run and turns up", "gr?rr bb -", 4, "", "A", "gr bb rr /"},
        {"and keeps four alike from being a plate", "r?rr br", 4, "", "B", "r?rrr b /"},
        {"a tunnel gives one and takes none", "rr:Tunnel gb", 4, "", "A", "r gb /r"},
        {"a barrier takes and never gives", "r:Rk br -", 4, "", "BA", "rr b - /"},
        {"a tag keeps its colour from other bays", "br - -:Tag=r", 4, "", "A", "b - r /"},
        {"and takes no other", "rb -:Tag=r -", 4, "", "A", "r - b /"},
        {"a reserve takes nothing", "br + gy", 4, "", "A", "b -# gy /r"},
        {"a buried key does nothing", "g!by bg:L=r -", 4, "", "A", "gb bg# y /"},
        {"in a top run it opens its locks", "g!gy bg:L=r b:L=b -", 4, "", "A", "gg bg b# y /"},
        {"a plate opens its colour's curtain", "br rrr g:H=r y:H=b", 4, "r", "A", "b . g y# /"},
        {"but only when it leaves", "br rrr bbbg:H=r ggg", 4, "bg", "A", "b * bbbg# ggg /"},
        {"and melts the ice that lists it", "br rrr g:Ice=D:Ice=B y:Ice=A", 4, "r", "A", "b . g y# /"},
        {"tape refuses taps", "br rrr:IceCon g:IceCon", 4, "r", "C", "br rrr= g= /"},
        {"until a plate under it leaves", "br rrr:IceCon g:IceCon - y:IceCon", 4, "r", "A", "b . g - y= /"},
        {"each carpet frees its last bay", "br rrr g:Carpet y:Carpet - k:Carpet", 4, "r", "A", "b . g# y - k /"},
    };
    for (const auto& c : cases) {
        // A new board for each case, so that no curtain, ice or order carries over. In the last
        // case the empty bay parts the carpets: the one over C and D frees D, and the one over F
        // frees F.
        BoardRuntime board = Begun(c.bays, c.beltPlaces, c.orders);
        PlayAll(board, c.taps);
        EXPECT_EQ(Words(board), c.after) << c.what;
    }
}

TEST(PuzzleRules, TheEndCheckTellsWinsAndBothLosses) {
    struct {
        const char* bays;
        int beltPlaces;
        const char* taps;
        PlayStatus status;
        FailReason fail;
        // More room helps where the belt is what blocks play. In "rrbg bbry" green and yellow fill
        // both places while blue and red are on top of the bays. In "rb y:Rk" places are free, but
        // no bay offers a move that leads on.
        bool reviveHelps;
    } cases[] = {
        {"r rrr", 4, "A", PlayStatus::Won, FailReason::None, false},
        {"rrbr bbrb", 2, "A", PlayStatus::Playing, FailReason::None, false},
        {"rrbg bbry", 2, "AB", PlayStatus::Lost, FailReason::Deadlock, true},
        {"rb y:Rk", 4, "A", PlayStatus::Lost, FailReason::NoProgress, false},
        {"r!b y:L=r", 4, "A", PlayStatus::Lost, FailReason::NoProgress, false},
    };
    for (const auto& c : cases) {
        BoardRuntime board = Begun(c.bays, c.beltPlaces);
        PlayAll(board, c.taps);
        EXPECT_EQ(board.Status, c.status) << c.bays;
        EXPECT_EQ(board.Fail, c.fail) << c.bays;
        EXPECT_EQ(board.ReviveWouldHelp(1), c.reviveHelps) << c.bays;
        // The capacity is compared between the question and the revival, since the question must
        // leave the board as it was, while Revive below may change it.
        EXPECT_EQ(board.BeltCapacity, c.beltPlaces) << "asking changes nothing";
        EXPECT_EQ(board.Revive(1), c.reviveHelps) << c.bays;
    }
}

// One tap sets off the whole chain: two reds leave, the blue block beneath turns up with its key,
// the key opens the lock on C, the reds complete a plate in B, and its leaving opens the curtain
// on D. The windows can replay such a list only if causes stand before their effects.
TEST(PuzzleRules, EventsComeInTheOrderOfWhatHappens) {
    BoardRuntime board = Begun("b!?rr rr g:L=r y:H=r", 4, "r");
    board.RecordEvents = true;
    PlayOut(board, "A");
    List<BoardEventType> types;
    for (const BoardEvent& event : board.Events) types.push_back(event.Type);
    using enum BoardEventType;
    EXPECT_EQ(types, (List<BoardEventType>{Eject, Eject, Reveal, Unlock, Dock, Dock, Complete, Curtain, Deliver,
                                           OrdersChanged}));
    // Slots count from zero at the bottom, so the upper red of "b!?rr" leaves slot 2, and it rides
    // ahead of the second.
    EXPECT_EQ(board.Events[0].Slot, 2);
    EXPECT_NEAR(board.Events[0].Block.BeltT - board.Events[1].Block.BeltT, 0.012f, 1e-6f);
}

TEST(PuzzleRules, ABlockGoesRoundOnceBeforeItsOwnBayTakesIt) {
    BoardRuntime board = Begun("r bg", 4);
    // The red block fits no bay but its own. Without this the end check could call the level lost
    // while it is still riding.
    board.DetectNoProgress = false;
    board.TapBay("A");
    board.Advance(0.9f, 1);
    EXPECT_EQ(Words(board), "- bg /r");
    // Refuses blocks at all bays just when the red one would get home, so it has to ride on.
    // Clearing the hook lets it in on a later pass.
    board.BayReceiveBlocked = [](TextView) { return true; };
    board.Advance(0.2f, 1);
    EXPECT_EQ(Words(board), "- bg /r");
    board.BayReceiveBlocked = nullptr;
    board.Advance(1, 1);
    EXPECT_EQ(Words(board), "r bg /");
}

TEST(PuzzleRules, ANewOrderIsHeldWhileItsCardIsSwapped) {
    BoardRuntime board = Begun("r rrr b bbb g ggg", 4, "rgb");
    board.DeliverVisualDelay = 1.38f;
    // Two plates are on order, the third slot is locked, and the blue plate is the one left to be
    // ordered.
    EXPECT_EQ(board.Orders->Dump(), "orders[r,g,锁] total=1 [b:1 ]");
    EXPECT_TRUE(board.Orders->IsSlotVisible(2));
    // Completes the blue plate while red and green are ordered, so it waits in D. Sending the red
    // plate off then brings up the blue order, marked "*" while it is held.
    PlayAll(board, "C");
    board.TapBay("A");
    board.FastForward();
    EXPECT_EQ(board.Orders->Dump(), "orders[b*,g,锁] total=0 []");
    // With no plate left to order, the locked slot has nothing to offer and is hidden.
    EXPECT_FALSE(board.Orders->IsSlotVisible(2));
    // The hold ends between 2.2 and 2.23. Until then the blue plate stays in its bay although its
    // order is already in the slot.
    board.TickOrders(2.2f);
    EXPECT_EQ(Words(board), "- . - * g ggg /");
    board.TickOrders(0.03f);
    EXPECT_EQ(Words(board), "- . - . g ggg /");
}

// Runs over several seeds, because a preference has to hold whatever is drawn. On the first board
// yellow lies under tape and red can be reached, so these two are ordered before the four colours
// behind curtain and ice.
TEST(PuzzleRules, OrdersPreferWaitingPlatesThenTapedBaysThenWhatCanBeReached) {
    for (int seed = 0; seed < 8; ++seed) {
        BoardRuntime board = BoardRuntime::Load(SmallBoard("yy:IceCon yyr rrr kkkb:H=r bbbk gggo ooog:Ice=A"), 4);
        board.EnableOrders(std::make_shared<Random>(seed));
        EXPECT_EQ(board.Orders->Dump(), "orders[y,r,锁] total=4 [b:1 g:1 k:1 o:1 ]");

        board = Begun("r rrr b bbb ggyy yygg kkoo ookk", 4, "ry");
        // Begun seeds with 1, so the draws differ between rounds only after this.
        board.Orders->Reseed(seed);
        // C makes a blue plate that nobody has ordered. A then delivers red, and the order drawn
        // next has to be blue, which makes the second delivery.
        PlayAll(board, "CA");
        EXPECT_EQ(board.TrucksDelivered, 2) << "the waiting plate is ordered next";
    }
}

TEST(PuzzleRules, TheThirdOrderRescuesALevelThatWaitsForADelivery) {
    // The orders ask for blue and green, which sit behind curtains that open when red leaves, and
    // red isn't ordered. A third order for red breaks the circle, while a longer belt would not.
    BoardRuntime board = Begun("r rrr bbbg:H=r gggb:H=r", 4, "bg");
    PlayAll(board, "A");
    ASSERT_EQ(board.Status, PlayStatus::Lost);
    EXPECT_FALSE(board.ReviveWouldHelp(1));
    ASSERT_EQ(board.RescuingOrderSlot(), 2);
    // Looking for the slot that helps must not bring the lost level back to life. That takes
    // ContinueWithOrderSlot, and with the slot that was found.
    EXPECT_EQ(board.Status, PlayStatus::Lost);
    EXPECT_FALSE(board.ContinueWithOrderSlot(0));
    EXPECT_TRUE(board.ContinueWithOrderSlot(2));
    EXPECT_EQ(Words(board), "- . bbbg gggb /");
}

// The player is offered the slot because a trial showed that it helps. Buying it must give the
// order of that trial, even if the random numbers have moved on since.
TEST(PuzzleRules, APaidOrderBringsWhatWasTriedWhateverWasDrawnMeanwhile) {
    for (int seed = 0; seed < 8; ++seed) {
        List<Text> outcomes;
        for (int draws : {0, 1}) {
            BoardRuntime board = Begun("r rrr bbbg:H=r gggb:H=r kkko:H=r oook:H=r", 4, "bg");
            board.Orders->Reseed(seed);
            PlayAll(board, "A");
            // The trial happens here. The second round then draws one more number before paying,
            // and both rounds must end with the same orders.
            ASSERT_EQ(board.RescuingOrderSlot(), 2);
            while (draws-- > 0) board.Orders->NextSeed();
            ASSERT_TRUE(board.ContinueWithOrderSlot(2));
            outcomes.push_back(board.Orders->Dump());
        }
        EXPECT_EQ(outcomes[0], outcomes[1]);
    }
}

// Undo gives back the blocks but not the secret, as the player has already seen the hidden colour.
TEST(PuzzleRules, WhatWasRevealedStaysSoWhenAMoveIsTakenBack) {
    BoardRuntime board = Begun("r?rrr gb -", 4, "r");
    BoardRuntime before = board.Snapshot();
    PlayAll(board, "A");
    // Leaves four reds in A, now all face up but not yet treated as a plate. SettleAfterRestore
    // does that and delivers it. The snapshot keeps its hidden block, so it can be restored again.
    board.Restore(before);
    EXPECT_EQ(Words(board), "rrrr gb - /");
    board.SettleAfterRestore();
    EXPECT_EQ(Words(board), ". gb - /");
    EXPECT_EQ(Words(before), "r?rrr gb - /");
}

TEST(PuzzleRules, AShuffleAlwaysBringsAnotherKindToTheMouth) {
    for (int seed = 0; seed < 12; ++seed) {
        BoardRuntime board = Begun("b?rrr rrr gb:Rk gb:Tunnel gb:IceCon gb:H=r", 4);
        Random random(seed);
        // These refuse: a bay of one colour has no other kind to bring up, and the rest are behind
        // a barrier, a tunnel, tape or a curtain.
        for (int i = 1; i < board.Bays.size(); ++i) EXPECT_FALSE(board.ShuffleBay(board.Bays[i], random));
        EXPECT_TRUE(board.ShuffleBay(board.Bays[0], random));
        // Three reds and one blue with red at the mouth leave one answer, blue on top, whatever
        // the seed. The hidden block is also shown now.
        EXPECT_TRUE(Words(board).starts_with("rrrb "));
    }
}

// Two reds still in a bay need a tap, so the belt can't finish alone. Once both are tapped, four
// reds ride and will gather by themselves, if the time allowed is long enough. The last line shows
// that asking doesn't move the real board.
TEST(PuzzleRules, TheBeltAloneWinsOnlyOnceEveryBayIsEmpty) {
    BoardRuntime board = Begun("rr rr", 4);
    board.TapBay("A");
    EXPECT_FALSE(board.WinsUnattended(4, 60));
    board.TapBay("B");
    EXPECT_TRUE(board.WinsUnattended(4, 60));
    EXPECT_FALSE(board.WinsUnattended(4, 0.01f));
    EXPECT_EQ(Words(board), "- - /rrrr");
}

TEST(PuzzleBeltPath, RoundsItsCornersAndIsMeasuredInThePlane) {
    // Each corner is a curve of eight pieces from the middle of one side to the middle of the
    // next: 4 * 8 + 1 = 33 samples, and a length well under the 40 of the square. The start is
    // therefore (0, 5), and the middle of the first side is a quarter of the way round.
    BeltPath ring({{0, 0}, {10, 0}, {10, 10}, {0, 10}}, true, 100, 8);
    EXPECT_EQ(ring.SampleCount(), 33);
    EXPECT_NEAR(ring.TotalLength(), 32.41f, 0.01f);
    EXPECT_EQ(ring.PointAt(1), (Vec2{0, 5}));
    EXPECT_NEAR(ring.ClosestT(5, -3), 0.25f, 1e-4f);
    EXPECT_NEAR(ring.TangentAt(0).y, -1, 1e-3f);

    // Points leave out the height, and a place below zero wraps even on an open path: -0.25 is
    // 0.75, or 3 of 4. The slope is height over length in the plane, -0.5 / 4.
    BeltPath ramp({{0, 0, 0}, {4, 0, -0.5f}}, false, 1, 8);
    EXPECT_EQ(ramp.PointAt(-0.25f), (Vec2{3, 0}));
    EXPECT_FLOAT_EQ(ramp.MinHeight(), -0.5f);
    EXPECT_NEAR(ramp.SlopeOnCurve(0.5f, 1), -0.125f, 1e-3f);
    // A single point has no direction, so a fixed one is given in place of a division by zero
    // length.
    EXPECT_EQ(BeltPath({{1, 1}}, true, 1, 8).TangentAt(0.3f), (Vec2{1, 0}));
}

TEST(PuzzleSearch, NeedsAWinForEveryDrawOfTheOrders) {
    auto winnable = [](TextView bays) {
        return LevelSearch(500).ProvesWinnable(BoardRuntime::Load(SmallBoard(bays), 4));
    };
    EXPECT_TRUE(winnable("r rrr bbbg:H=r gggb -"));
    // Three reds lie behind the curtain that waits for a red plate, and one red outside can't make
    // it.
    EXPECT_FALSE(winnable("rrrb:H=r bbbr -"));
    // With luck red is ordered. But blue and green may be, and they can be reached but never gathered.
    EXPECT_FALSE(winnable("r rrr bg:Rk bg:Rk gb:Rk gb:Rk yyyk:H=r kkky"));
}

}  // namespace
}  // namespace sorting_puzzle
