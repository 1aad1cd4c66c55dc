// Taps that come early, late or twice, in the windows around a level.
#include <gtest/gtest.h>

#include "engine/ui/button.h"
#include "engine/ui/hit_area.h"
#include "game/second_game/services/brenvik_item.h"
#include "game/second_game/views/notices.h"
#include "game/second_game/windows/buy_prop_notice.h"
#include "game/sorting_puzzle/windows/tessart_pause_controller.h"
#include "game/sorting_puzzle/windows/tessart_revive_controller.h"
#include "game/ui/notice_controller.h"
#include "tests/sorting_puzzle/puzzle_game.h"
#include "tests/support/videos.h"

namespace sorting_puzzle {
namespace {

// A's g fills the only place on the belt and no bay has room for it, so a single tap on A loses.
constexpr PuzzlePlan OnePlace{.bays = "rrrg gggb bbby yyyk kkkp pppr", .beltPlaces = 1};

// It is not enough that the manager still knows the window: it must also say itself that it is
// open.
template <class Window>
bool IsAsking() {
    Ref<Window> window = UIManager::GetOpenedWindow<Window>();
    return window && window->IsWindowOpened();
}

// The win counts from the moment the board's status turns to Won, before a window tells of it.
// Whether the game is killed 1.2 seconds later or left through the pause window, level 5 has
// become 6, ten coins are added to the 1000 and no life is lost.
TEST(PuzzleHaste, AWonBoardIsWonHoweverItIsLeft) {
    for (bool isKilled : {true, false}) {
        SCOPED_TRACE(isKilled);
        PuzzleGame game({.bays = "r rrr"});
        int lives = game.Lives();
        game.TapBay("A");
        game.RunUntil([&] { return game.Board().Status == PlayStatus::Won; });
        if (isKilled) {
            game.Run(1.2f);
            game.StartAgain();
        } else {
            game.Tap(game.Hud("Safe/Boosters/Setting"));
            game.Run(0.3f);
            Text exit = game.Window("TessartPause(Clone)/Pause/Button/ExitButton");
            // The first tap on this button only asks and the second one leaves, so it is tapped
            // twice with time for the question between.
            game.Tap(exit);
            game.Run(0.6f);
            game.Tap(exit);
            game.FinishSwitch();
            game.Run(2);
            EXPECT_EQ(game.State(), FsmStateType::BrenvikHome);
        }
        EXPECT_EQ(BrenvikEnv::GetCurrentMainLevel(), 6);
        EXPECT_EQ(game.Coins(), 1010);
        EXPECT_EQ(game.Lives(), lives);
    }
}

// The notice is opened 0.2 seconds after the move and left standing for five more, while the level
// goes on beneath it. Buying then has to close the notice without taking a coin.
TEST(PuzzleHaste, AnOrderThatNobodyWouldFillIsNotSold) {
    PuzzleGame game({.bays = "r rrr gggb bbbg"});
    game.Board().EnableOrders(nullptr, 3, 2, {"r", "g"});
    game.Run(0.1f);
    game.TapBay("A");
    game.Run(0.2f);
    game.Tap(game.Hud("Safe/Orders/Order2/Bubble"));
    game.Run(5);
    ASSERT_TRUE(IsAsking<BrenvikBuyPropNoticeController>());
    game.Tap(game.Window("BrenvikBuyPropNotice(Clone)/notice/MiddleGroup/ButtonObject/Button"));
    game.Run(0.6f);
    EXPECT_FALSE(IsAsking<BrenvikBuyPropNoticeController>());
    EXPECT_EQ(game.Coins(), 1000) << game.Board().Orders->Dump().ToString();
}

// The tap comes in the very frame in which the loss is found, before the window that offers a
// continue has had time to open.
TEST(PuzzleHaste, ALostBoardSellsNoOrder) {
    PuzzleGame game(OnePlace);
    game.TapBay("A");
    game.RunUntil([&] { return game.Board().Status == PlayStatus::Lost; });
    game.Tap(game.Hud("Safe/Orders/Order2/Bubble"));
    game.Run(0.3f);
    EXPECT_FALSE(IsAsking<BrenvikBuyPropNoticeController>());
}

TEST(PuzzleHaste, WhoWatchesAVideoToGoOnDoesNotPayAsWell) {
    PuzzleGame game(OnePlace);
    OfferVideos(game);
    game.TapBay("A");
    game.Settle();
    Text buttons = game.Window("TessartRevive(Clone)/Moreguest/MiddleGroup/ButtonGroup/");
    // The pixel is read while the window is in view, so that the later taps fall on the same spot
    // whatever lies over it by then.
    Vec2 coins = game.PixelOf(buttons + "ContinueByDiamondButton");
    game.Tap(buttons + "ADContinueButton");
    game.Tap(coins);
    // The payment is tried right after the video is asked for, again after leaving the game and
    // coming back, and last by the back key. Only the video may count: one place more, 1 to 2, and
    // all 1000 coins still there.
    game.Leave();
    game.Return();
    game.Tap(coins);
    game.PressBack();
    EndVideo(game);
    EXPECT_EQ(game.Coins(), 1000);
    EXPECT_EQ(game.Board().BeltCapacity, 2);
    EXPECT_FALSE(IsAsking<NoticeController>());
}

// Closing the revive window puts a question, and a message arrives while it stands. The message
// has to wait its turn: the first answer belongs to the question and means playing on, and only
// then does "Paid" show.
TEST(PuzzleHaste, ANoticeDoesNotTakeTheQuestionOfALostBoardAway) {
    PuzzleGame game(OnePlace);
    auto press = [&game](TextView button) {
        game.Run(0.6f);
        Ref<Node> notice = game.Find(game.Window("Notice(Clone)"));
        game.Tap(notice->FindDescendant(button, false, "ButtonObject")->Path());
        game.Run(0.6f);
    };
    game.TapBay("A");
    game.Settle();
    game.Tap(game.Window("TessartRevive(Clone)/Moreguest/Title/close"));
    game.Run(0.6f);
    BrenvikNoticePopup::ShowMessage("Paid");
    press("MapButton");
    EXPECT_EQ(game.TextOf(game.Window("Notice(Clone)/notice/Text/Text")), "Paid");
    // On the question this button would give the level up. On the message it does no more than
    // close it, so the revive window is still there afterwards.
    press("RetryButton");
    EXPECT_FALSE(IsAsking<NoticeController>());
    EXPECT_TRUE(IsAsking<TessartReviveController>());
}

TEST(PuzzleHaste, TwoFastTapsOnTheWayOutOnlyAsk) {
    PuzzleGame game;
    game.Tap(game.Hud("Safe/Boosters/Setting"));
    game.Run(0.5f);
    Text exit = game.Window("TessartPause(Clone)/Pause/Button/ExitButton");
    // Both taps go to one fixed pixel beside the button's middle, so the second hits whatever the
    // first has brought there. A tenth of a second is too short to count as an answer.
    Vec2 left = game.PixelOf(exit) - Vec2{100, 0};
    game.Tap(left);
    game.Run(0.1f);
    game.Tap(left);
    game.Run(0.1f);
    EXPECT_TRUE(IsAsking<TessartPauseController>());
}

// A window that has been open for 0.1 seconds does not take a tap yet, since the finger was aimed
// at the board. The tests that do mean to press a button wait longer first.
TEST(PuzzleHaste, ATapAtTheBoardBuysNothingFromAWindowThatOpensUnderIt) {
    PuzzleGame game(OnePlace);
    game.TapBay("A");
    game.RunUntil([] { return IsAsking<TessartReviveController>(); });
    Text byCoins = game.Window("TessartRevive(Clone)/Moreguest/MiddleGroup/ButtonGroup/ContinueByDiamondButton");
    game.Run(0.1f);
    game.Tap(byCoins);
    EXPECT_EQ(game.Coins(), 1000);
}

// The same holds for the bar that offers an owned booster after a loss: a tap on its close button
// 0.1 seconds after it appears leaves it standing.
TEST(PuzzleHaste, ATapAtTheBoardDeclinesNoBooster) {
    PuzzleGame game({.bays = OnePlace.bays, .beltPlaces = 1, .boosters = 1});
    Ref<Node> bar = game.Find(game.Hud("Safe"))->Find("NeedSpace");
    game.TapBay("A");
    game.RunUntil([&] { return bar->IsActive(); });
    game.Run(0.1f);
    game.Tap(bar->Find("Bar/Close")->Path());
    EXPECT_TRUE(bar->IsActive());
}

TEST(PuzzleHaste, ADoubleTapOnAWindowThatClosesIsNoMove) {
    PuzzleGame game({.bays = "rrrg gggr -"});
    Ref<Node> window = Node::Create("Window", game.Find("CanvasBrenvik/Root"));
    window->SetSize({3000, 3000});
    window->Add<HitArea>();
    // The window goes with the first click on it, and the reference then turns false, which the
    // assertion below relies on.
    window->Add<Button>()->clicked.Add(window->Get<Button>().Get(), [window] { window->Destroy(); });
    game.TapBay("A");
    game.Run(0.1f);
    ASSERT_FALSE(window);
    // The window is gone, but this tap comes only 0.1 seconds after the one that closed it and
    // counts as the second half of a double tap. After 0.4 seconds more the same tap is a move.
    game.TapBay("A");
    EXPECT_EQ(game.Board().Moves, 0);
    game.Run(0.4f);
    game.TapBay("A");
    EXPECT_EQ(game.Board().Moves, 1);
}

TEST(PuzzleHaste, ALossEndsTheChoiceOfABayToShuffle) {
    PuzzleGame game({.bays = "rrrg gggr", .boosters = 1});
    game.TapBooster(BoosterKind::Shuffle);
    EXPECT_TRUE(game.Ctrl().ShufflePicking());
    // A belt without places loses. Expanding it by 0 adds nothing but brings the loss about
    // without a tap, which would have been taken as the choice of a bay.
    game.Board().BeltCapacity = 0;
    game.Board().ExpandBelt(0);
    game.Run(0.1f);
    EXPECT_FALSE(game.Ctrl().ShufflePicking());
}

}  // namespace
}  // namespace sorting_puzzle
