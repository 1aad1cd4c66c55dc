#include <gmock/gmock.h>

#include "engine/assets/assets.h"
#include "game/deco/decoration_sub_system.h"
#include "game/framework/modules/job_module.h"
#include "game/framework/systems/game_pause_manager.h"
#include "game/framework/systems/network_sub_system.h"
#include "game/framework/systems/notification_subsystem.h"
#include "game/framework/systems/profiler_system.h"
#include "game/save/storage_global.h"
#include "tests/support/fake_device.h"
#include "tests/support/registered.h"
#include "tests/support/running_game.h"

namespace framework {

namespace {

// Scripts three loads of 4 seconds each: the first throws, the second reports false and the third
// true. The counter rises before the wait, so a load that is still under way is counted too.
struct NetworkWithBadStart : NetworkSubSystem {
    Routine LoadVersionFile(Function<void(bool)> onComplete) override {
        ++loads;
        co_await Seconds(4);
        // Reads the shared counter after the wait, so this relies on loads not overlapping: a
        // second one begun meanwhile would make it 2 and nothing would be thrown.
        if (loads == 1) throw Error("the file is damaged");
        onComplete(loads == 3);
    }
    int loads = 0;
};

struct Pigeons final : deco::IDecrationable {
    void Clear() override { ++cleared; }
    int cleared = 0;
};

// Looked up at each use, so that no reference to the module is carried over a Restart.
Ref<JobModule> Jobs() { return MyMain::myGame().ModuleMgr.Get<JobModule>(); }

}  // namespace

TEST(ProfilerSystem, MeasuresOnceASecondAlsoAcrossALongFrame) {
    ProfilerSystem meter;
    // 59 frames of 1/60 s make about 0.983 s, less than the second needed for a first value. Two
    // more, rather than one, keep the test clear of rounding at exactly 1 s.
    for (int frame = 0; frame < 59; ++frame) meter.Update(1.0f / 60);
    EXPECT_EQ(meter.FPS(), 0);
    for (int frame = 0; frame < 2; ++frame) meter.Update(1.0f / 60);
    EXPECT_NEAR(meter.FPS(), 60, 0.1);
    // One frame in 4 s is 0.25 a second, and two in about 4.017 s are 0.5, so both bounds hold
    // whichever way the short frame is counted.
    meter.Update(4);
    meter.Update(1.0f / 60);
    EXPECT_LT(meter.FPS(), 1);
    EXPECT_GT(meter.FPS(), 0);
    float last = meter.FPS();
    meter.Enable = false;
    meter.Update(9);
    EXPECT_EQ(meter.FPS(), last);
}

TEST(NetworkSubSystem, WatchesOnAfterFailedLoadsOneAtATime) {
    RunningGame game;
    game.device.reach = Reachability::None;
    // Created while there is no connection, so the system has to notice the later change to
    // Carrier by itself.
    Registered<NetworkWithBadStart> network;
    game.device.reach = Reachability::Carrier;
    game.Run(16, 0.1f);
    // A watch ended by the exception would stop at one load. Four loads of 4 s would fit into 16 s
    // back to back, so two also show a wait between them.
    EXPECT_EQ(network.loads, 2);
    EXPECT_FALSE(network.UseNetwork());
    game.Run(16, 0.1f);
    EXPECT_EQ(network.loads, 3);
    EXPECT_TRUE(network.UseNetwork());
}

TEST(DecorationSubSystem, ListsEachSystemOnceAndClearsItAtTheEnd) {
    TestGame game;
    // Declared before the town, which is handed its address, so that it is destroyed after it.
    Pigeons pigeons;
    deco::DecorationSubSystem town;
    town.Init();
    for (deco::IDecrationable* system : {&pigeons, &pigeons}) town.RegisterDecoSystem(system);
    town.RegisterDecoSystem(nullptr);
    // Pigeons counts once despite its two registrations, and the null pointer not at all; the
    // other three entries come from Init. Release then leaves pigeons alone in the list.
    EXPECT_EQ(town.DecoSystemList().size(), 4u);
    town.Release();
    EXPECT_EQ(pigeons.cleared, 1);
    EXPECT_THAT(town.DecoSystemList(), testing::ElementsAre(&pigeons));
}

TEST(GamePauseManager, ReportsTheStayAwayAndCallsBackOnce) {
    RunningGame game;
    GamePauseManager& pauses = GamePauseManager::Instance();
    // Returns the last log line, so the report has to be the last thing written when the pause
    // ends.
    auto stayAway = [&](float seconds) {
        pauses.OnPauseChanged(true);
        game.Tick(seconds);
        pauses.OnPauseChanged(false);
        return game.log.back();
    };
    pauses.RegisterPauseReason(PauseReasonMask::LikeUs);
    pauses.RegisterPauseReason(PauseReasonMask::Share);
    // 18 is the two registered reasons combined. The first return uses them up, which is why the
    // next report gives 0.
    EXPECT_EQ(stayAway(8), "pause time : 8,  pause reason = 18");
    EXPECT_EQ(stayAway(2), "pause time : 2,  pause reason = 0");

    std::string calls;
    pauses.AddCallback([&] {
        calls += "first ";
        pauses.AddCallback([&] { calls += "added "; });
    });
    // The strings add up over three returns. A callback added while another runs waits for the
    // next return, and the third return calls nothing.
    for (const char* expected : {"first ", "first added ", "first added "}) {
        game.Leave();
        game.Return();
        EXPECT_EQ(calls, expected);
    }
}

TEST(NotificationSubsystem, KeepsTheSwitchOverARestart) {
    RunningGame game;
    // Both values are tried, since one alone could pass merely by being the default.
    for (bool on : {true, false}) {
        NotificationSubsystem::Instance().SetNotification(on);
        game.Restart();
        EXPECT_EQ(NotificationSubsystem::Instance().IsNotificationOn(), on);
    }
}

TEST(NotificationSubsystem, ReadsItsScheduleOrTakesThePresentTime) {
    for (auto [text, expected] : {std::pair{"19:30", "19:30:00"}, {"2024-05-01 08:15:20", "08:15:20"}, {"soon", ""}}) {
        TestGame game;
        Text table = Text(R"([{"key": "notification_days", "value": "1,3"}, {"key": "notification_time", "value": ")") +
                     text + "\"}]";
        // Has to be in place before OnGameResReady, after which the days and the time are expected
        // to be known.
        Assets::Current().AddSource(
            MemorySource({{"configs/globalanddecoration/global_config_string.json", table.Chars()}}));
        NotificationSubsystem notifications;
        notifications.OnGameResReady();
        EXPECT_THAT(notifications.Days(), testing::ElementsAre(1, 3));
        EXPECT_EQ(ToText(notifications.Time(), "HH:mm:ss"),
                  *expected ? Text(expected) : ToText(game.clock.Local(), "HH:mm:ss"));
    }
}

TEST(JobModule, CountsAStartedJobInWholeSeconds) {
    RunningGame game;
    // Seconds are rounded down, 1500 ms to 1, but a job of 1 ms still shows 1 rather than 0. The
    // stored start and end keep the exact milliseconds.
    for (auto [ms, seconds] : {std::pair<uint64_t, uint64_t>{0, 0}, {1, 1}, {1500, 1}, {60000, 60}}) {
        Jobs()->UpdateJob(JobType::Spin, ms);
        Ref<JobModule::Job> job = Jobs()->GetJob(JobType::Spin);
        EXPECT_EQ(job->RemainingTime, seconds);
        EXPECT_EQ(job->Data()->EndTime - job->Data()->StartTime, ms);
    }
}

TEST(JobModule, AJobRunsOnOverARestartUntilItIsStopped) {
    RunningGame game;
    Jobs()->UpdateJob(JobType::Candy, 10500);
    game.Tick(4);
    game.Restart();
    Ref<JobModule::Job> job = Jobs()->GetJob(JobType::Candy);
    // 10.5 s less 4 s leaves 6.5 s, shown as 6. The next 7 s pass the end, and Refresh brings the
    // job up to date before it is asked.
    EXPECT_EQ(job->RemainingTime, 6u);
    game.Tick(7);
    job->Refresh();
    EXPECT_FALSE(job->IsRuning());
    Jobs()->StopJob(JobType::Candy);
    EXPECT_FALSE(Jobs()->GetJob(JobType::Candy));
}

}  // namespace framework
