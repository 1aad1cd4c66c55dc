#include "engine/base/threads.h"

#include <gtest/gtest.h>

#include <thread>

#include "engine/base/error.h"
#include "engine/base/locks.h"
#include "tests/support/test_game.h"

using namespace engine;

namespace {

class Returner : public Component {
    COMPONENT(Returner)
public:
    void AppPaused(bool paused) override {
        if (!paused) OneShot(1000, [this] { hasRung = true; });
    }
    bool hasRung = false;
};

}  // namespace

TEST(Threads, PostedActionsRunInOrderAndOutliveEachOther) {
    Threads threads;
    std::string heard;
    Post([&] {
        heard += "a";
        Post([&] { heard += "d"; });
    });
    Post([] { throw Error("on purpose"); });
    Post([&] { heard += "b"; });
    EXPECT_EQ(heard, "");
    threads.RunPosted(0);
    EXPECT_EQ(heard, "ab");
    threads.RunPosted(0);
    EXPECT_EQ(heard, "abd");
}

TEST(Threads, NothingPostedFromManyThreadsIsLost) {
    Threads threads;
    int count = 0;
    std::vector<std::thread> posters;
    for (int i = 0; i < 4; ++i)
        posters.emplace_back([&] {
            for (int j = 0; j < 1000; ++j) Post([&] { ++count; });
        });
    threads.RunPosted(0);
    for (std::thread& poster : posters) poster.join();
    threads.RunPosted(0);
    EXPECT_EQ(count, 4000);
}

TEST(Threads, WorkReportsInTheMainThreadEvenWhenItFails) {
    Threads threads;
    std::thread::id main = std::this_thread::get_id();
    std::atomic<int> worked = 0;
    int done = 0;
    for (int i = 0; i < 20; ++i)
        WorkAside(
            [&, i] {
                EXPECT_NE(std::this_thread::get_id(), main);
                ++worked;
                if (i == 3) throw Error("on purpose");
            },
            [&] {
                EXPECT_EQ(std::this_thread::get_id(), main);
                ++done;
            });
    for (int i = 0; i < 5000 && done < 20; ++i) {
        threads.RunPosted(0);
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    EXPECT_EQ(worked, 20);
    EXPECT_EQ(done, 20);
}

TEST(Errand, IsDoneOnceByWhoeverComesFirst) {
    std::atomic<int> done = 0;
    Errand alone([&] { ++done; });
    alone.Begin();
    EXPECT_FALSE(alone.IsDone()) << "there are no workers";
    alone.Finish();
    EXPECT_EQ(done, 1);

    Threads threads;
    std::vector<Errand> errands;
    for (int i = 0; i < 50; ++i) errands.emplace_back([&] { ++done; }).Begin();
    for (const Errand& errand : errands) errand.Finish();
    EXPECT_EQ(done, 51);
}

TEST(OneShot, AnAnswerThatCameDuringAStallIsHeardBeforeItsTimeOut) {
    Threads threads;
    OneShot timeOut(1000, [] { ADD_FAILURE() << "timed out"; });
    Post([&] { timeOut.Stop(); });
    threads.RunPosted(60);
}

TEST(OneShot, OneStartedOnReturningFromTheBackgroundCountsFromThen) {
    TestGame game;
    Ref<Returner> returner = Node::Create("Returner")->Add<Returner>();
    game.Leave();
    game.clock.Advance(60);
    game.Return();
    EXPECT_FALSE(returner->hasRung);
    game.Run(1.1f);
    EXPECT_TRUE(returner->hasRung);
}

TEST(OneShot, RunsOnceWhenDueUnlessStopped) {
    Threads threads;
    threads.RunPosted(10);
    std::string heard;
    OneShot late(200, [&] { heard += "late "; }), stopped(100, [&] { heard += "stopped "; });
    OneShot early(100, [&] {
        heard += "early ";
        OneShot(0, [&] { heard += "again "; });
    });
    OneShot victim(150, [&] { heard += "victim "; });
    victim.Stop();
    OneShot stopper(50, [&] { stopped.Stop(); });
    threads.RunPosted(10.099);
    EXPECT_EQ(heard, "");
    threads.RunPosted(10.5);
    EXPECT_EQ(heard, "early late ");
    threads.RunPosted(10.5);
    EXPECT_EQ(heard, "early late again ");
}

TEST(ReadWriteLock, LetsReadersInTogetherAndTheWriterAlone) {
    ReadWriteLock lock;
    auto elsewhere = [](auto code) {
        bool result = false;
        std::thread([&] { result = code(); }).join();
        return result;
    };
    auto canRead = [&] { return bool(Reading(lock, 1)); };
    auto canWrite = [&] { return bool(Writing(lock, 1)); };
    {
        Reading one(lock);
        EXPECT_TRUE(elsewhere(canRead));
        EXPECT_FALSE(elsewhere(canWrite));
        EXPECT_FALSE(canWrite());
    }
    {
        Writing one(lock);
        EXPECT_TRUE(lock.IsWrittenByThisThread());
        EXPECT_TRUE(canRead());
        EXPECT_TRUE(canWrite());
        EXPECT_FALSE(elsewhere(canRead));
        EXPECT_FALSE(elsewhere([&] { return lock.IsWrittenByThisThread(); }));
    }
    EXPECT_FALSE(lock.IsWrittenByThisThread());
    EXPECT_TRUE(elsewhere(canWrite));
}

TEST(SharedMap, GivesEachValueToOneTaker) {
    SharedMap<int, int> map;
    for (int i = 0; i < 1000; ++i) map.Set(i, i);
    EXPECT_FALSE(map.Add(5, 0));
    std::atomic<int> sum = 0;
    std::vector<std::thread> takers;
    for (int t = 0; t < 4; ++t)
        takers.emplace_back([&] {
            for (int i = 0; i < 1000; ++i) sum += map.Take(i).value_or(0);
        });
    for (std::thread& taker : takers) taker.join();
    EXPECT_EQ(sum, 999 * 1000 / 2);
    EXPECT_FALSE(map.Find(5));
}
