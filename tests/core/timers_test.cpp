/*
 * Checks how long actions wait, which call wins when several share a key, and which clock they
 * follow. Each action adds a letter to one string, and the tests advance the game by fixed spans
 * and compare the letters. Some timers follow the scaled game time and others do not, so several
 * tests set the time scale to 0 or 2 to tell them apart.
 */
#include <gtest/gtest.h>

#include <thread>

#include "game/core/routine_manager.h"
#include "game/core/timers/delay_action.h"
#include "game/core/timers/keyed_actions.h"
#include "game/core/timers/time_sheduler.h"
#include "game/core/timers/timer_manager.h"
#include "tests/support/registered.h"
#include "tests/support/test_game.h"

namespace core {
namespace {

// The fixture is an Object itself, so that it can be handed over as the owner of the delegates.
struct Timers : testing::Test, Object {
    TestGame game;
    std::string ran;

    Function<void()> Note(char letter) {
        return [this, letter] { ran += letter; };
    }
    // Empties the string as it reads it, so each expectation sees only the letters added since the
    // last call.
    std::string RanWithin(float seconds) {
        game.Run(seconds);
        return std::exchange(ran, {});
    }
};

TEST_F(Timers, PlainObjectsHearFramesAndPauses) {
    TimerManager::Instance().AddDelegate(this, [this](float deltaTime) { ran += Format("{0} ", deltaTime); });
    GeneralUpdate::Instance().Register(this, [this] { ran += "update "; });
    game.engine->clock.timeScale = 2;
    game.Tick(0.125f);
    // The delta is scaled, 0.125 * 2 = 0.25, and timers hear of the frame before the general
    // update does.
    EXPECT_EQ(ran, "0.25 update ");

    std::string heard;
    ManagerBehaviour& behaviour = ManagerBehaviour::Instance();
    behaviour.AddApplicationPauseDelegate(this, [&heard](bool pause) { heard += pause ? "paused " : "resumed "; });
    behaviour.AddApplicationFocusDelegate(this, [&heard](bool focus) { heard += focus ? "focus " : "blur "; });
    game.Leave();
    game.Return();
    EXPECT_EQ(heard, "blur paused resumed focus ");
}

TEST_F(Timers, AScheduledTaskWaitsInGameTime) {
    Registered<RoutineManager> routines;
    TimeSheduler::Schedule(0, Note('a'));
    TimeSheduler::Schedule(1, Note('b'));
    // Even a delay of 0 waits for a frame instead of running inside Schedule.
    EXPECT_EQ(ran, "");
    EXPECT_EQ(RanWithin(0.9f), "a");
    game.engine->clock.timeScale = 0;
    // A second at time scale 0 does not count: 'b' comes due after 0.9 + 0.2 seconds of game time.
    EXPECT_EQ(RanWithin(1), "");
    game.engine->clock.timeScale = 1;
    EXPECT_EQ(RanWithin(0.2f), "b");
}

TEST_F(Timers, TheManagersDebounceRunsTheLastAction) {
    DelayActionManager& delays = DelayActionManager::Instance();
    delays.DebounceInMainThread("now", 0, Note('n'));
    delays.DebounceInMainThread("", 0, Note('x'));
    // A delay of 0 runs within the call. The string is not emptied here, so the 'n' shows up again
    // in "nw".
    EXPECT_EQ(ran, "n");
    delays.DebounceInMainThread("a", 500, Note('f'));
    std::thread([&] { delays.DebounceInMainThread("b", 1, Note('w')); }).join();
    EXPECT_EQ(RanWithin(0.2f), "nw");
    // Replaces 'f' after 0.2 of its 0.5 seconds and starts the wait anew: nothing by 0.48 seconds,
    // 'g' by 0.68, and 'f' not at all.
    delays.DebounceInMainThread("a", 500, Note('g'));
    EXPECT_EQ(RanWithin(0.48f), "");
    EXPECT_EQ(RanWithin(0.2f), "g");
    EXPECT_EQ(RanWithin(1), "");
}

TEST_F(Timers, ADebouncedActionMaySetItsKeyAgainAndFail) {
    DelayActionManager& delays = DelayActionManager::Instance();
    // The action sets its own key while it runs and then throws. The new entry must survive that,
    // and 'b', due at the same time, must still run.
    delays.DebounceInMainThread("a", 1, [&] {
        delays.DebounceInMainThread("a", 500, Note('a'));
        throw Error("burnt");
    });
    delays.DebounceInMainThread("b", 1, Note('b'));
    EXPECT_EQ(RanWithin(0.15f), "b");
    EXPECT_EQ(RanWithin(1), "a");
}

TEST_F(Timers, AFrozenKeyRefusesActions) {
    SingleActionManager& singles = SingleActionManager::Instance();
    // A freeze of 0 blocks nothing, so 'b' runs and freezes the key for a second. 'c' at 0.9
    // seconds is refused and logged, 'd' at 1.2 runs.
    singles.ExecuteOnceInFreezeTime("k", 0, Note('a'));
    singles.ExecuteOnceInFreezeTime("k", 1000, Note('b'));
    game.Run(0.9f);
    singles.ExecuteOnceInFreezeTime("k", 1000, Note('c'));
    EXPECT_EQ(game.log.back(), "SingleActionManager: Task is frozen: key k");
    game.Run(0.3f);
    singles.ExecuteOnceInFreezeTime("k", 1000, Note('d'));
    EXPECT_EQ(ran, "abd");
}

TEST_F(Timers, ABurstRunsItsFirstActionOnceItIsOver) {
    // With game time standing still, what runs below shows that this debounce counts unscaled
    // time.
    game.engine->clock.timeScale = 0;
    DelayAction::Debounce("other", 200, Note('o'));
    DelayAction::Debounce("k", 1000, Note('a'));
    EXPECT_EQ(RanWithin(0.8f), "o");
    // Keeps the first action and its delay of 1000 ms but starts the wait again at 0.8 seconds, so
    // 'a' runs at about 1.8. Neither 'b' nor its 10 ms is used.
    DelayAction::Debounce("k", 10, Note('b'));
    EXPECT_EQ(RanWithin(0.9f), "");
    EXPECT_EQ(RanWithin(0.2f), "a");
    DelayAction::Debounce("k", 10, Note('c'));
    EXPECT_EQ(RanWithin(2), "c");
}

TEST_F(Timers, AThrottleDropsCallsForItsTime) {
    DelayAction::Throttle("k", 500, Note('a'));
    game.Run(0.4f);
    // Dropped at 0.4 seconds without extending the block, or 'c' at 0.6 would be dropped too.
    DelayAction::Throttle("k", 500, Note('b'));
    game.Run(0.2f);
    DelayAction::Throttle("k", 500, Note('c'));
    EXPECT_EQ(ran, "ac");
}

}  // namespace
}  // namespace core
