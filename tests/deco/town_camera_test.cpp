/*
 * Moves the town's camera by fingers, by the mouse and by the game itself, and checks where the
 * view ends up. Gestures are judged by turning the same pixels into points of the town before and
 * after. Drag leaves the finger down, so a test can look at the held view first and must release
 * the finger itself. The last two tests follow moves that the game makes, during which TouchLock
 * is held and has to be given back.
 */
#include "engine/ui/pointer.h"
#include "game/deco/camera/pinch_map_component.h"
#include "game/launch/launch_plan.h"
#include "game/second_game/bridge/brenvik_entry_model.h"
#include "game/ui/common_windows.h"
#include "game/ui/home_screen.h"
#include "tests/deco/town_game.h"

namespace deco::town_camera_test {

// Half of a screen of 1334 by 750 pixels.
constexpr Vec2 Middle{667, 375};
constexpr Vec2 OpenLawn{0, 2};  // far from all bubbles

void Drag(TownGame& game, Vec2 from, Vec2 step, int frames) {
    game.Press(from);
    for (int i = 1; i <= frames; ++i) game.Move(from + step * float(i));
}

void ExpectNear(Vec2 actual, Vec2 wanted, float within = 0.01f) {
    EXPECT_LT((actual - wanted).Length(), within)
        << actual.x << " " << actual.y << " for " << wanted.x << " " << wanted.y;
}

TEST(TheTownsCamera, HoldsTheTownUnderTheFingerAndLetsItGlideOn) {
    TownGame game;
    game.LookAt(OpenLawn);
    Vec2 held = game.PointAt(Middle);
    Drag(game, Middle, {-10, 0}, 20);
    ExpectNear(game.PointAt(Middle + Vec2{-200, 0}), held);

    // 600 pixels a second are 8 units, which die away in 0.13 s.
    Vec2 released = game.ViewCentre();
    // The view is 10 units high for 750 pixels, 75 pixels to a unit, which makes 600 pixels 8
    // units. The finger went left, so the view glides on to the right.
    game.Release(Middle + Vec2{-200, 0});
    game.Run(1.5f);
    ExpectNear(game.ViewCentre(), released + Vec2{8 * 0.13f, 0}, 0.1f);
    Vec2 rest = game.ViewCentre();
    game.Run(0.5f);
    EXPECT_EQ(game.ViewCentre(), rest);
}

TEST(TheTownsCamera, NeverShowsWhatLiesBeyondTheTown) {
    // Wide, nearly square and very wide: the width of the view follows the shape of the screen,
    // and with it the place where the camera must stop.
    for (Vec2 screen : {Vec2{1334, 750}, {1000, 750}, {1667, 750}}) {
        TownGame game({.screen = screen});
        Vec2 corner = game.World().Graphic.FindInMap("MaxPosition")->Position().XY();
        game.LookAt(corner - Vec2{13, 6}, 1.4f);
        Drag(game, screen / 2, {-14, -9}, 20);
        game.Release(screen / 2 - Vec2{280, 180});
        game.Run(1);
        // The drag pulls towards the upper right corner of the town, so that corner must end
        // exactly in the corner of the screen.
        ExpectNear(game.PointAt(screen), corner);
    }
}

TEST(TheTownsCamera, ZoomsAroundTwoFingersOrTheMouseWithinItsLimits) {
    TownGame game;
    game.LookAt(OpenLawn);
    Vec2 between = game.PointAt({550, 400});
    game.Press({500, 400}, 0);
    game.Press({600, 400}, 1);
    game.Move({487.5f, 400}, 0);
    game.Move({612.5f, 400}, 1);
    // The fingers went from 100 to 125 pixels apart, so the view shrinks to 5 * 100 / 125 = 4,
    // while their midpoint stays at 550.
    EXPECT_FLOAT_EQ(game.ViewSize(), 4);
    ExpectNear(game.PointAt({550, 400}), between);
    // 412.5 pixels apart would ask for a view of about 1.2, which the lower limit holds at 2.75.
    game.Move({900, 400}, 1);
    EXPECT_FLOAT_EQ(game.ViewSize(), 2.75f);
    // Both fingers now share one pixel. A distance of zero must end at the upper limit and not in
    // a division by zero.
    game.Move({487.5f, 400}, 1);
    EXPECT_FLOAT_EQ(game.ViewSize(), 7.16f);
    game.Release({487.5f, 400}, 0);
    game.Release({487.5f, 400}, 1);

    game.LookAt(OpenLawn);
    Vec2 pointedAt = game.PointAt({800, 300});
    Input::Current().ReportMouse({800, 300}, false);
    Input::Current().ReportWheel(2);
    game.Tick();
    // Two steps of the wheel, each a factor of 1.1, and 1.1 * 1.1 = 1.21.
    EXPECT_FLOAT_EQ(game.ViewSize(), 5 / 1.21f);
    ExpectNear(game.PointAt({800, 300}), pointedAt);
}

TEST(TheTownsCamera, IsNotMovedByAFingerThatBelongsToSomethingElse) {
    struct Case {
        const char* name;
        Function<void(TownGame&)> prepare;
        bool beginsOnPlay = false;
    };
    const Case cases[] = {
        {"it began on a button", {}, true},
        {"a popup is open", [](TownGame&) { CommonUtils::OpenCommonConfirmWindow({}); }},
        {"the town is paused", [](TownGame& game) { game.Town().PauseAll(); }},
        {"a preview runs", [](TownGame& game) { game.World().PreviewItemList({1010011}, 1); }},
    };
    TownGame game;
    for (const auto& [name, prepare, beginsOnPlay] : cases) {
        game.Restart();
        prepare(game);
        game.Run(1.5f);
        Vec2 before = game.ViewCentre();
        Drag(game, beginsOnPlay ? game.PixelOf(HomeScreen::Opened()->PlayButton()->node->Path()) : Vec2{450, 250},
             {-15, 10}, 10);
        // Checked while the finger is still down, so a camera that follows it and later springs
        // back is caught too.
        EXPECT_EQ(game.ViewCentre(), before) << name;
        game.Release({300, 350});
    }
}

TEST(TheTownsCamera, GivesTheTouchesBackHoweverAMoveEnds) {
    // Only the first ending lets the move arrive; the others cut it off, and then its callback
    // must not be called.
    const Function<void(TownGame&)> endings[] = {
        [](TownGame& game) { game.Run(1); },
        [](TownGame& game) { game.World().LookAtSuggestNode(true); },
        [](TownGame& game) { game.World().PinchMap()->Reset(); },
        [](TownGame&) { MyMain::myGame().Fsm.ChangeState(FsmStateType::Transition); },
    };
    TownGame game;
    for (const auto& end : endings) {
        int arrivals = 0;
        game.World().FocusNodeUntouched(101005, [&] { ++arrivals; });
        game.Run(0.3f);
        EXPECT_TRUE(TouchLock::IsHeld());
        end(game);
        EXPECT_FALSE(TouchLock::IsHeld());
        game.Run(1.5f);
        // Comparing addresses tells whether this is the first ending.
        EXPECT_EQ(arrivals, &end == endings ? 1 : 0);
    }
}

TEST(TheTownsCamera, IntroducesTheTownOnceBeforeTheHomeScreenComes) {
    auto takeTime = [] {
        launch::LaunchPlan::Instance().IsHurried = false;
        launch::LaunchPlan::Instance().AsksServer = false;
    };
    RunningGame game;
    second_game::HomeKindMemory::SetCurrent(second_game::HomeKind::Qv6);
    // An introduction that was cut off does not count as seen, so the second round shows it again.
    // Once it has run to its end, the third round goes straight to the home screen.
    for (auto [isIntroduced, isCutOff] : {std::pair{true, true}, {true, false}, {false, false}}) {
        takeTime();
        MyMain::myGame().Fsm.ChangeState(FsmStateType::Login);
        // Ends as soon as either the introduction holds the touches or the home screen is open,
        // and gives up after 600 frames.
        for (int frame = 0; frame < 600 && !HomeScreen::Opened() && !TouchLock::IsHeld(); ++frame) game.Tick();
        EXPECT_NEAR(TownGame::ViewSize(), isIntroduced ? 8 : 5, 0.01f);
        EXPECT_EQ(bool(HomeScreen::Opened()), !isIntroduced);
        game.Run(isCutOff ? 1 : 2.7f);
        EXPECT_EQ(TownGame::ViewSize() == 5, !isCutOff);
        EXPECT_EQ(bool(HomeScreen::Opened()), !isCutOff);
        EXPECT_EQ(TouchLock::IsHeld(), isCutOff);
        game.Restart();
    }
}

}  // namespace deco::town_camera_test
