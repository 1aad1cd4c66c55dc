/*
 * Checks when the saved records of past events are deleted, and that the save stays small because
 * of it. Player acts out evenings: the clock goes to a day, what was noted in memory is forgotten
 * as after a restart, the server's list is noted, and the paid events are let go if he stays long
 * enough. The records live in StorageActivity and outlast these restarts. The last test runs the
 * same evenings over five years of the server's own calendar.
 */
#include "game/live/ended_events.h"

#include <gtest/gtest.h>

#include <fstream>
#include <sstream>

#include "engine/base/json.h"
#include "engine/platform/content.h"
#include "game/save/events/storage_activity.h"
#include "server/calendar.h"
#include "tests/support/saved_game.h"

namespace live::ended_events_test {

constexpr int FirstDay = 20'000;

struct Player : SavedGame {
    Player() { BeginDay(FirstDay); }
    void BeginDay(int day) { clock.utcMs = day * DayMs + HourMs; }
    // An evening on which the server lists those, and the game is started anew.
    void ComeBack(int day, const List<Text>& listed, bool staysUntilPaid = true) {
        BeginDay(day);
        // Clears what the evening before left in memory. Without it several evenings would act as
        // one long session, and a record could go without the player having come back.
        ForgetEndedEvents();
        List<ResActivity> entries;
        for (const Text& id : listed) entries.emplace_back().activityId = id;
        NoteEndedEvents(entries);
        // Must follow NoteEndedEvents, which takes the evening's list. A player who leaves before
        // this keeps his claim for the next time.
        if (staysUntilPaid) LetGoOfPaidEvents();
    }
    static StorageActivity& Events() { return GetStorage<StorageActivity>(); }
};

TEST(EndedEvents, KeepTheirRecordsForTwoMonthsAndUntilThePlayerHasBeenBack) {
    Player player;
    player.Events().ActivityMerge.Add("Activity_old");
    player.Events().ActivityMerge.Add("Activity_running");
    // This collection uses the bare id as its key, the others put "Activity_" before it. Both
    // forms have to be recognized.
    player.Events().ActivityExpressCompete2021.Add("old");
    player.Events().ActivityComboMaster.Add("Activity_old");
    player.ComeBack(FirstDay, {"old", "running"});
    player.ComeBack(FirstDay + 30, {"running"});
    // The event was first absent on day 30, so this is 59 days later and its record stays.
    player.ComeBack(FirstDay + 89, {"running"});
    EXPECT_EQ(player.Events().ActivityMerge.size(), 2);
    // Twice he leaves before he is paid, and on the third evening he stays. The record outlives
    // even that one and goes on the evening after.
    for (bool staysUntilPaid : {false, false, true}) {
        player.ComeBack(FirstDay + 500, {"running"}, staysUntilPaid);
        EXPECT_EQ(player.Events().ActivityMerge.size(), 2) << "what he is owed is paid out now";
    }
    player.ComeBack(FirstDay + 500, {"running"});
    EXPECT_EQ(player.Events().ActivityMerge.Keys(), List<Text>{"Activity_running"});
    EXPECT_TRUE(player.Events().ActivityExpressCompete2021.empty());
    EXPECT_EQ(player.Events().ActivityComboMaster.size(), 1) << "analytics count them";
}

TEST(EndedEvents, ThatAreListedAgainBeginTheirTimeAnew) {
    Player player;
    player.Events().ActivityMerge.Add("Activity_1");
    // Each evening the event is first absent and then listed again, which must clear the noted
    // absence. No gap is longer than 59 days, though the last absence is 177 days after the first.
    for (int day : {0, 59, 118, 177}) {
        player.ComeBack(FirstDay + day, {});
        player.ComeBack(FirstDay + day, {"1"});
    }
    EXPECT_EQ(player.Events().ActivityMerge.size(), 1);
}

// The save of a robot that has played for two months, without what is as in a new one.
Text PlayedSave() {
    // A file that can't be opened yields an empty text here, not an error.
    std::stringstream content;
    content << std::ifstream(ContentFolder().ToString() + "/../tests/live/played_save.json").rdbuf();
    return content.str();
}

// Each event leaves as much as the largest of its kind did in that save.
TEST(TheSave, StaysBelowAMegabyteThroughFiveYearsOfEvents) {
    constexpr int Days = 5 * 365, MostBytes = 1'000'000;
    Player player;
    Text played = PlayedSave();
    ASSERT_TRUE(player.Storage().FromJson(played));
    // Read from the text, not from the player's storage, so the samples remain when the records
    // they came from are deleted.
    Json samples = Json::Parse(played)["StorageActivity"];
    const server::DataFiles data(ContentFolder() + "/../server/data");
    for (int day = FirstDay; day < FirstDay + Days; ++day) {
        List<Text> listed;
        for (const net::EventRun& run : server::RunsAt(data, day * DayMs)) {
            // A run of kind 3 that starts on day 20,005 is "k3-20005". The dash ends the number,
            // so the samples of kind 1 don't take in those of kind 12.
            Text kind = Format("k{0}-", run.kind), id = kind + ToText(run.start / DayMs);
            listed.push_back(id);
            // The run is listed on each of its days, but its records are added just once, on the
            // first. FromJson gets a save with a single record, which is added to what is there.
            if (run.start != day * DayMs) continue;
            for (const Json& records : samples)
                for (const Json& record : records)
                    if (record.Name().View().starts_with("Activity_" + kind))
                        ASSERT_TRUE(player.Storage().FromJson(Text("{\"StorageActivity\":{\"") + records.Name() +
                                                              "\":{\"Activity_" + id + "\":" + record.ToText() +
                                                              "}}}"));
        }
        player.ComeBack(day, listed);
    }
    // Guards against a hollow success: if no sample matched the calendar's kinds, the save would
    // stay small without proving anything.
    EXPECT_GT(player.Events().ActivityMerge.size(), 3);
    EXPECT_LT(player.Storage().ToJson().Bytes(), MostBytes);
}

}  // namespace live::ended_events_test
