#include <gtest/gtest.h>

#include <thread>

#include "engine/base/preferences.h"
#include "engine/base/strings.h"
#include "game/analytics/bi_manager.h"
#include "game/config/changeable_config.h"
#include "game/config/user_group_manager.h"
#include "game/core/firebase_state.h"
#include "game/net/messages/others.h"
#include "game/net/messages/remote_config.h"
#include "game/save/storage_common.h"
#include "tests/support/fake_device.h"
#include "tests/support/fake_services.h"
#include "tests/support/reports.h"
#include "tests/support/saved_game.h"
#include "tests/support/server_stand_in.h"

namespace analytics {

// The queue in a running session, with nothing in it.
class EventQueue : public testing::Test, public SavedGame {
protected:
    using SavedGame::Run;

    EventQueue() {
        clock.utcMs = 1'700'000'000'000;
        api.takesEvents = true;
        Queue();
        // Longer than the 16 seconds between batches, so the session event of the fresh install
        // has left. It is answered to keep it from being tried again.
        Wait(17);
        api.Answer(SSendEvents());
        ForgetReports();
    }

    static BIManager& Queue() { return BIManager::Instance(); }
    static void Send(int first, int last) {
        for (int number = first; number <= last; ++number) Queue().SendEvent("Numbered", std::to_string(number));
    }
    // Steps of a quarter second let the tests measure waiting times that finely.
    void Wait(float seconds) { Run(seconds, 0.25f); }
    void SetOnline(bool isOnline) {
        device.reach = isOnline ? Reachability::LocalNetwork : Reachability::None;
        // Leaves a second for the change to be noticed. Tests that need the moment itself set the
        // reach directly.
        Wait(1);
    }
    void CrashAndStart() {
        // No leaving is announced, so what was not yet stored is lost. The first use of the queue
        // afterwards starts it anew.
        Crash();
        api.Connect();
        Queue();
    }
    // How long it took.
    float WaitForBatch(float atMost = 100) {
        // Zero means that a request was waiting already. A result of atMost means that none came,
        // which callers use as the sign of silence.
        float waited = 0;
        for (; api.Waiting() == 0 && waited < atMost; waited += 0.25f) Tick(0.25f);
        return waited;
    }
    // The numbers of all batches that come, as runs: "1-128 129-130".
    std::string TakeAll() {
        List<Text> runs;
        // 20 seconds are more than the gap between batches, so a wait that runs out means the
        // queue is empty.
        while (WaitForBatch(20) < 20) {
            List<int> numbers;
            for (const BiEvent& event : api.Next<CSendEvents>().biEvents)
                if (event.payloadType == "Numbered") numbers.push_back(std::stoi(event.payload));
            api.Answer(SSendEvents());
            // Batches with nothing but other events, such as a session's, are answered and left
            // out.
            if (numbers.empty()) continue;
            // A hole or a repeated number inside a batch fails here, which is why its two ends are
            // enough to describe it.
            for (int i = 1; i < numbers.size(); ++i) EXPECT_EQ(numbers[i], numbers[0] + i);
            runs.push_back(Format("{0}-{1}", numbers.front(), numbers.back()));
        }
        return Join(runs, " ").ToString();
    }
    BiEvent::Common NextHeader() {
        Send(1, 1);
        WaitForBatch();
        // The last event is the one just sent; older ones may lie before it in the same batch.
        BiEvent::Common header = *api.Next<CSendEvents>().biEvents.back().common;
        api.Answer(SSendEvents());
        return header;
    }

    ServerStandIn api;
};

TEST_F(EventQueue, LeavesInBatchesSixteenSecondsApartWhichDoNotWaitForEachOther) {
    Wait(20);
    Send(1, 300);
    // The gap since the last batch is over, so the first 128 leave in the next step. The second
    // batch comes after more than 16 seconds and the third after more than 32, while none has been
    // answered.
    EXPECT_EQ(WaitForBatch(), 0.25f);
    Wait(16);
    EXPECT_EQ(api.Waiting(), 1);
    Wait(16.5f);
    EXPECT_EQ(api.Waiting(), 3);
    EXPECT_EQ(TakeAll(), "1-128 129-256 257-300");
}

TEST_F(EventQueue, OutlastsCrashesAndADayWithoutNetworkAndKeepsItsOrder) {
    SetOnline(false);
    Send(1, 100);
    // Long enough for the queue to store itself; events younger than that could be lost in the
    // crash.
    Wait(3);
    CrashAndStart();
    // Crashes again before the next regular copy, to show that reading the stored events doesn't
    // remove them from the store.
    Wait(0.5f);
    CrashAndStart();
    Send(101, 150);
    Wait(3);
    clock.Advance(24 * 3600);
    Run(600, 1);
    EXPECT_EQ(api.Waiting(), 0);
    CrashAndStart();

    device.reach = Reachability::Carrier;
    EXPECT_EQ(TakeAll(), "1-128 129-150");
    CrashAndStart();
    // What the server has confirmed must be gone from the store too, or it would be sent twice.
    EXPECT_EQ(TakeAll(), "");
}

TEST_F(EventQueue, CanBeKeptAtOnceAndDropsWhatCannotBeRead) {
    Send(1, 2);
    Queue().LocalBackupImmediately();
    // One frame is enough here, where the regular copy would need a wait.
    Tick();
    CrashAndStart();
    EXPECT_EQ(TakeAll(), "1-2");

    engine->preferences.SetText("local_bi", "////");
    engine->preferences.SetText("session_state", "{");
    Tick();
    CrashAndStart();
    Send(3, 4);
    EXPECT_EQ(TakeAll(), "3-4");
    // The unreadable texts have been replaced by now, so this start adds no third or fourth error
    // to the two.
    CrashAndStart();
    EXPECT_EQ(std::ranges::count_if(errors, [](const Text& line) { return Contains(line, "can't be read"); }), 2);
}

TEST_F(EventQueue, IsKeptWhenThePlayerLeavesForGood) {
    Send(1, 2);
    // Leaving stores the events at once, so the crash right after it costs nothing.
    Leave();
    CrashAndStart();
    EXPECT_EQ(TakeAll(), "1-2");
}

TEST_F(EventQueue, DropsTheOldestWhenFull) {
    Send(1, 4098);
    // The queue holds 4096 events, so 4097 and 4098 push out 1 and 2, with a line for each. The
    // rest makes 32 full batches, from 3-130 to 3971-4098.
    EXPECT_EQ(std::ranges::count(log, "local bi queue full, removing old events"), 2);
    std::string batches = TakeAll();
    EXPECT_TRUE(batches.starts_with("3-130 ") && batches.ends_with(" 3971-4098")) << batches;
}

TEST_F(EventQueue, TriesABatchSixTimesWithItsFirstHeaderAndLosesNoTryOffline) {
    Send(1, 1);
    WaitForBatch();
    // A copy, because the request itself goes away when it fails.
    const CSendEvents first = api.Next<CSendEvents>();
    // Five repetitions after the first try make six. The wait doubles after each failure.
    for (float wait : {2, 4, 8, 16, 32}) {
        api.Fail(ErrorCode::NetworkError);
        if (wait == 4) {
            // Ten minutes offline neither send nor use up a try: the waits of 8, 16 and 32 seconds
            // still follow.
            SetOnline(false);
            Wait(600);
            EXPECT_EQ(api.Waiting(), 0);
            device.reach = Reachability::Carrier;
            EXPECT_LE(WaitForBatch(), 5.5f);
        } else {
            EXPECT_NEAR(WaitForBatch(), wait, 0.3f);
        }
        // The events with their headers stay as first sent, while the time of sending is new for
        // each try.
        EXPECT_EQ(api.Next<CSendEvents>().biEvents, first.biEvents);
        EXPECT_EQ(api.Next<CSendEvents>().sentAt, uint64_t(clock.utcMs));
    }
    api.Fail(ErrorCode::NetworkError);
    // After the sixth failure the batch is given up, so the full 100 seconds pass.
    EXPECT_EQ(WaitForBatch(), 100);
}

TEST_F(EventQueue, HeadsEachEventWithThePlayerAsHeIsWhenItLeaves) {
    clock.zoneMinutes = 330;
    Send(1, 2);
    StorageCommon& player = GetStorage<StorageCommon>();
    player.PlayerId = 77;
    player.Email = "cook@example.com";
    player.AdsPredictUserGroup = -1;
    player.Abtests.Add("prices", "low");
    ChangeableConfig::Instance().SetGroupId("b");
    APIManager::Instance().SaveServerTime(clock.utcMs + 5000);

    BiEvent::Common header = NextHeader();
    EXPECT_EQ(header.playerId, 77u);
    EXPECT_EQ(header.playerType, PlayerType::Email);
    EXPECT_EQ(header.sequence, 3u);  // the fresh install's session came first
    // Equals the server's time after the wait for the batch, so the header is filled in on leaving
    // and not when the event is queued.
    EXPECT_EQ(header.createdAt, uint64_t(clock.utcMs + 5000));
    EXPECT_EQ(header.deviceTimezone, "5.5");
    EXPECT_EQ(header.networkType, "Wifi");
    // The group -1 in the save, as an unsigned number.
    EXPECT_EQ(header.userGroupAd, 0xFFFFFFFFu);
    EXPECT_EQ(header.abtests, "b");
    EXPECT_EQ(header.abtestMap.Get("prices"), "low");

    player.FacebookId = "1";
    SGetSegmentationConfig groups;
    groups.groupIdData = {{"config_reward_ad", 4}};
    UserGroupManager::Instance().RequestAllDataFromServer();
    api.Answer(groups);
    header = NextHeader();
    // The e-mail address is still set, so Facebook goes before it.
    EXPECT_EQ(header.playerType, PlayerType::Facebook);
    EXPECT_EQ(header.userGroups, (Map<Text, Text>{{"config_reward_ad", "4"}}));
    UserGroupManager::Instance().RequestAllDataFromServer();
    api.Fail(ErrorCode::NetworkError);
    EXPECT_EQ(Reported("UserGroup"), (Lines{"CommonGameEvent UserGroupConfigSuccess params=[config_reward_ad,4]",
                                            "CommonGameEvent UserGroupConfigFailure params=[refused]"}));
    Wait(3);
    CrashAndStart();
    Send(1, 1);
    WaitForBatch();
    // The sequence belongs to the running game and begins at 0 after each start.
    EXPECT_EQ(api.Next<CSendEvents>().biEvents[0].common->sequence, 0u);
}

TEST_F(EventQueue, TakesEventsFromAnyThread) {
    std::vector<std::jthread> workers;
    for (int worker = 0; worker < 4; ++worker)
        workers.emplace_back([] {
            for (int i = 0; i < 25; ++i) Queue().SendCommonGameEvent(CommonGameEventType::DownloadFileStart);
        });
    // Runs the game while the threads send, but stays below the gap between batches, so that no
    // batch leaves with a part of the events.
    Wait(3);
    // Destroying the threads joins them. Without it the batch could leave before all 100 events
    // are in, which is still less than the 128 of a full one.
    workers.clear();
    WaitForBatch();
    EXPECT_EQ(api.Next<CSendEvents>().biEvents.size(), 100);
}

TEST_F(EventQueue, TellsOfLeavingAndReturning) {
    Leave();
    Return();
    EXPECT_EQ(Reported(), (Lines{"CommonGameEvent ApplicationFocus extras={focus:False}",
                                 "CommonGameEvent ApplicationPause extras={pause:True}",
                                 "CommonGameEvent ApplicationPause extras={pause:False}",
                                 "CommonGameEvent ApplicationFocus extras={focus:True}"}));
}

TEST_F(EventQueue, TakesElevenErrorsInTenSecondsOfTheClock) {
    // The last millisecond of a ten-second span of the clock. Eleven of the 13 errors pass; one
    // millisecond later a new span begins and counts from zero, however short the time since the
    // first error.
    clock.utcMs = 1'700'000'109'999;
    for (int i = 0; i < 13; ++i) Queue().SendErrorEvent({});
    EXPECT_EQ(Reported().size(), 11u);
    clock.utcMs += 1;
    Queue().SendErrorEvent({});
    EXPECT_EQ(Reported().size(), 12u);
}

TEST_F(EventQueue, ReportsAnExceptionWithFourOfThoseInItButNeverItsOwnUploads) {
    std::exception_ptr chain = std::make_exception_ptr(std::out_of_range("6"));
    // Builds the chain from the inside: "6" is the innermost and "0" the outermost.
    // throw_with_nested takes in the exception being handled, so it has to be called inside the
    // handler.
    for (int level = 5; level >= 0; --level) {
        try {
            try {
                std::rethrow_exception(chain);
            } catch (...) {
                std::throw_with_nested(Error(ToText(level)));
            }
        } catch (...) {
            chain = std::current_exception();
        }
    }
    FirebaseState::Instance().Initialized = true;
    // A failed upload of events that was reported as an event would cause the next upload. It is
    // dropped before it reaches the error list or the crash service.
    Queue().SendException(chain, 0, "CSendEvents");
    EXPECT_TRUE(errors.empty());
    Queue().SendException(chain, 0, "CLogin");
    Tick();

    List<Text> messages;
    for (const auto& event : ReportedRecords<BiEventCommon::ErrorEvent>())
        messages.push_back(event.protocol + event.errmsg);
    // The exception itself and four levels below it are told; "5" and "6" are cut off.
    EXPECT_EQ(Join(messages, " "), "CLogin0 CLogin1 CLogin2 CLogin3 CLogin4");
    EXPECT_EQ(services.crashes.errors.size(), 5);
}

TEST_F(EventQueue, HearsOfAnErrorInTheCallbackOfARequest) {
    APIManager::Instance().standIn = {};
    SetOnline(false);
    APIManager::Instance().Send<CGetConfig, SGetConfig>({}, {}, [](auto&&...) { throw Error("clumsy"); });
    Wait(1);
    EXPECT_EQ(Reported("ErrorEvent protocol=CGetConfig errno=engine::Error errmsg=clumsy").size(), 1u);
}

TEST(Sessions, EndAfterHalfAnHourAwayOrSixHoursOrWithAClockSetBack) {
    constexpr int64_t Start = 1'700'000'000'000, Half = 30 * MinuteMs;
    struct Case {
        std::vector<int64_t> pauses;  // between starts of the game
        int64_t reportedLength;       // -1: it goes on
    };
    std::vector<int64_t> sixHours(12, Half);
    auto then = [](std::vector<int64_t> pauses, int64_t more) { return pauses.push_back(more), pauses; };
    // Exactly half an hour away keeps the session; one millisecond more ends it at the last moment
    // it was known to run, 5 after the start. A clock set back does the same. Six hours are judged
    // by the length at the previous start: it is exactly six hours at the first 20, which goes on,
    // and 20 milliseconds more at the second, which ends it.
    for (const Case& c : {Case{{Half}, -1}, Case{{5, Half + 1}, 5}, Case{{5, -MinuteMs}, 5},
                          Case{then(sixHours, 20), -1}, Case{then(then(sixHours, 20), 20), 6 * HourMs + 20}}) {
        TestGame game;
        game.clock.utcMs = Start;
        BIManager::Instance();
        for (int64_t pause : c.pauses) {
            game.clock.utcMs += pause;
            game.Restart();
            BIManager::Instance();
        }
        // The first session has nothing before it, so its event carries no times.
        Lines expected = {"SessionEvent"};  // of a fresh install
        if (c.reportedLength >= 0)
            expected.push_back(
                Format("SessionEvent session_start_time={0} session_end_time={1}", Start, Start + c.reportedLength)
                    .ToString());
        EXPECT_EQ(Reported(), expected) << c.pauses.size() << " pauses, the last " << c.pauses.back();
    }
}

TEST(Sessions, AreTickedWhileTheGameRuns) {
    TestGame game;
    game.clock.utcMs = 1'700'000'000'000;
    BIManager::Instance();
    game.Run(70, 1);
    // An hour passes without a restart. The session ends at its last mark, 60 seconds after the
    // start, and not at the 70 seconds it had really run.
    game.clock.Advance(3600);
    game.Run(30, 1);
    EXPECT_EQ(Reported("_time"), Lines{"SessionEvent session_start_time=1700000000000 session_end_time=1700000060000"});
}

}  // namespace analytics
