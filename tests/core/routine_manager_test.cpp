/*
 * Checks when a RoutineManager runs routines and which ones it stops. An endless counting routine
 * shows by its number of steps how long it lived.
 */
#include "game/core/routine_manager.h"

#include <gtest/gtest.h>

#include "tests/support/registered.h"
#include "tests/support/test_game.h"

namespace core {

// Takes its first step as soon as it is started and one more in each frame after that.
static Routine CountSteps(int* steps) {
    while (true) {
        ++*steps;
        co_await NextFrame();
    }
}

TEST(RoutineManager, RunsRoutinesOnlyBetweenInitAndRelease) {
    TestGame game;
    RoutineManager routines;
    int steps = 0;
    EXPECT_FALSE(routines.StartRoutine(CountSteps(&steps)).IsRunning());
    routines.Init();
    EXPECT_TRUE(routines.StartRoutine(CountSteps(&steps)).IsRunning());
    game.Tick();
    routines.Release();
    EXPECT_FALSE(routines.StartRoutine(CountSteps(&steps)).IsRunning());
    game.Tick();
    // One step at the start and one in the first tick; Release prevents a third.
    EXPECT_EQ(steps, 2);
}

TEST(RoutineManager, StopsOneOrAllOfItsOwn) {
    TestGame game;
    Registered<RoutineManager> routines;
    int first = 0, second = 0, foreign = 0;
    RunningRoutine handle = routines.StartRoutine(CountSteps(&first));
    routines.StartRoutine(CountSteps(&second));
    StartGlobally(CountSteps(&foreign));
    routines.StopRoutine(handle);
    // An empty handle must stop nothing.
    routines.StopRoutine({});
    game.Tick();
    routines.StopAllRoutines();
    game.Tick();
    // The first was stopped after its starting step, the second ran for one tick, and the foreign
    // one, started outside the manager, for both.
    EXPECT_EQ(std::tuple(first, second, foreign), std::tuple(1, 2, 3));
}

}  // namespace core
