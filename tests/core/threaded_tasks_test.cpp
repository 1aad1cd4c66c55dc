/*
 * Runs work on other threads and checks what comes back to the game's thread: queued tasks, single
 * runs with a continuation, and background tasks that repeat under a key. The tests start the
 * work, then tick the game until a condition holds, since results are handed over during ticks.
 * Failures are thrown on purpose, to show that the work behind them still gets its turn.
 */
#include <gtest/gtest.h>

#include "game/core/spare/async.h"
#include "game/core/spare/async_task_manager.h"
#include "tests/support/test_game.h"

namespace core {
namespace {

struct ThreadedTasks : testing::Test {
    TestGame game;

    // Other threads take their own time, but not for ever.
    void TickUntil(auto isReached) {
        auto end = std::chrono::steady_clock::now() + std::chrono::seconds(10);
        while (!isReached()) {
            // A failed ASSERT leaves only this helper, so after a timeout the calling test still
            // goes on to its own expectations.
            ASSERT_LT(std::chrono::steady_clock::now(), end);
            std::this_thread::yield();
            game.Tick();
        }
    }
};

// Chores append to one string without a lock, which holds only while the queue runs them in turn.
// 'b' fails while executing, 'a' while finishing.
struct Chore : AsyncTaskManager::Task {
    Chore(char name, std::string& executed) : name(name), executed(executed) {}
    void Execute() override {
        executed += name;
        if (name == 'b') throw Error("spilt");
    }
    void OnFinish() override {
        finishedIn = Engine::Current().clock.frame;
        if (name == 'a') throw Error("dropped");
    }
    char name;
    std::string& executed;
    // Zero stands for "not finished yet", which TickUntil relies on below.
    int64_t finishedIn = 0;
};

TEST_F(ThreadedTasks, QueuedTasksRunInTurnAndFinishOneAFrameWhateverFails) {
    std::string executed;
    std::vector<std::shared_ptr<Chore>> chores;
    for (char name : {'a', 'b', 'c'})
        AsyncTaskManager::Instance().AddTask(chores.emplace_back(std::make_shared<Chore>(name, executed)));
    TickUntil([&] { return chores[2]->finishedIn > 0; });
    EXPECT_EQ(executed, "abc");
    // Strictly less, so two chores finishing in the same frame would fail here.
    EXPECT_LT(chores[0]->finishedIn, chores[1]->finishedIn);
    EXPECT_LT(chores[1]->finishedIn, chores[2]->finishedIn);
    EXPECT_TRUE(chores[1]->exception);
    EXPECT_FALSE(chores[2]->exception);
}

TEST_F(ThreadedTasks, ASingleRunContinuesOnceAlsoAfterAFailure) {
    std::vector<int> answers;
    auto note = [&](int answer) { answers.push_back(answer); };
    Async::Run([] { return 7; })->ContinueInMainThread(note);
    // The run that throws still continues, with int's default, which is the 0 among the answers.
    Async::Run([]() -> int { throw Error("spilt"); })->ContinueInMainThread(note);
    Async::Run([] { return 7; })->ContinueInMainThread([&] { note(1); });
    Async::Run([] {})->ContinueInMainThread([&] { note(2); });
    TickUntil([&] { return answers.size() >= 4; });
    // One tick more, so that a continuation called twice would add a fifth answer. The sort
    // follows because the runs may end in any order.
    game.Tick();
    std::ranges::sort(answers);
    EXPECT_EQ(answers, (std::vector{0, 1, 2, 7}));
}

TEST_F(ThreadedTasks, BackgroundValuesWaitForTheirContinuation) {
    // Returns 1, 2 and 3; the fourth cycle throws, which ends the task.
    auto task = Async::RunInBackground("count", 0, [cycles = 0]() mutable {
        if (++cycles > 3) throw Error("enough");
        return cycles;
    });
    // A key in use gives back its running task and drops the new function, so no -1 turns up in
    // the values. Another result type under that key throws.
    EXPECT_EQ(Async::RunInBackground("count", 5, [] { return -1; }), task);
    EXPECT_THROW(Async::RunInBackground("count", 5, [] { return true; }), Error);
    TickUntil([&] { return task->IsFinished(); });
    game.Tick();

    std::vector<int> values;
    // Attached only after the task has ended, yet it gets the three values in order.
    task->ContinueInMainThread([&](int value) { values.push_back(value); });
    game.Run(0.1f);
    EXPECT_EQ(values, (std::vector{1, 2, 3}));
}

TEST_F(ThreadedTasks, TheEndOfTheGameWakesAndStopsASleepingTask) {
    // An hour in milliseconds: without being woken, the task would hold up the restart.
    auto task = Async::RunInBackground("hourly", 3'600'000, [] {});
    game.Restart();
    EXPECT_TRUE(task->IsFinished());
    EXPECT_FALSE(Async::Dispatcher().HasBackgroundTask("hourly"));
}

}  // namespace
}  // namespace core
