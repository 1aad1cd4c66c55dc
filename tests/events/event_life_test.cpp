// What all live events have in common, tried on every kind that has a model; and the calendar that lists them.
#include <gmock/gmock.h>

#include <fstream>
#include <set>

#include "engine/platform/content.h"
#include "game/config/table_manager.h"
#include "game/config/tables/global_tables.h"
#include "game/cooking/results/result_hooks.h"
#include "game/deco/notices/ui_world_coming_soon_notice_controller.h"
#include "game/events/level_rush/level_rush_activity_model.h"
#include "game/events/level_rush/level_rush_controller.h"
#include "game/home/screen/event_buttons.h"
#include "game/home/ui_world_main_controller.h"
#include "game/live/activity_type.h"
#include "game/save/events/storage_activity.h"
#include "game/save/storage_manager.h"
#include "tests/support/event_game.h"

namespace events::event_life_test {

using server::RunsAt;

// The kinds are known only while a game runs, so one is started just to copy the keys out.
List<EActivityType> KindsWithAModel() {
    TestGame game;
    return ActivityModel::Instance().Kinds.Keys();
}

// These open windows by themselves when the player comes home. Two of them at once, with the daily present and what a
// won level brings, would make more than three in a row.
const List<int> Newsmakers{12, 14, 15, 29, 30, 31, 32, 33, 34, 35, 36, 37, 38, 39, 40, 41,
                           42, 45, 46, 47, 50, 51, 52, 54, 55, 56, 57, 58, 62, 63, 64};
// These do so once more after a restart on the same day, all others not.
const List<int> NewsmakersOfEachRun{12, 29, 30, 50, 57};

bool HasButton(EActivityType kind) {
    // A button that exists but is hidden counts as none. The home screen has to be open.
    Ref<Node> button = UIWorldMainController::Opened()->ActivityButtonListController->ButtonOf(kind);
    return button && button->IsActive();
}

bool HasButtonRow(EActivityType kind) {
    // The two piggy banks share one row in the table, so the old kind is looked up under the new
    // one.
    if (kind == EActivityType::OPS_EVENT_TYPE_PIGGY_BANK) kind = EActivityType::OPS_EVENT_TYPE_NEW_PIGGY_BANK;
    return std::ranges::any_of(TableManager::Instance().GetTable<TableEventButtonSort>(),
                               [kind](const auto& row) { return FindValue<EActivityType>(row.eventName) == kind; });
}

using EveryEvent = testing::TestWithParam<EActivityType>;

// Takes one kind through its whole life. Both rounds of the loop check the same things, first on a
// fresh start and then after a restart. Then the run ends, a day passes, and a new run must come
// with an id of its own.
TEST_P(EveryEvent, OpensLastsOverARestartEndsAndBeginsAgain) {
    EventGame game(GetParam());
    bool getsButton = HasButtonRow(GetParam());
    EXPECT_EQ(bool(EventButtons::EntryOf(GetParam())), getsButton)
        << "A button comes with a row in eventbuttonsort.json";
    for (int start = 0; start < 2; ++start) {
        ASSERT_TRUE(game.Model().IsActivityOpened()) << testing::PrintToString(game.errors);
        game.Run(2, 0.1f);
        const List<int>& newsmakers = start == 0 ? Newsmakers : NewsmakersOfEachRun;
        // Checked in one direction: a kind outside the list must leave the home screen free, while
        // one inside it may open a window or not.
        EXPECT_TRUE(newsmakers.Contains(int(GetParam())) || !UIWorldMainController::Opened()->Pausing);
        EXPECT_EQ(HasButton(GetParam()), getsButton);
        game.Restart();
    }
    Text firstId = game.Model().ActivityId;

    game.End();
    game.Run(3, 0.1f);
    EXPECT_FALSE(game.Model().IsActivityOpened());
    // The button is looked for a day later, since it need not vanish in the moment the run ends.
    game.PassTime(DayMs);
    game.Run(3, 0.1f);
    EXPECT_FALSE(HasButton(GetParam()));

    game.BeginAgain();
    game.Run(2, 0.1f);
    EXPECT_TRUE(game.Model().IsActivityOpened());
    EXPECT_NE(game.Model().ActivityId, firstId);
    EXPECT_THAT(game.errors, testing::IsEmpty());
}

TEST_P(EveryEvent, StaysClosedForANewPlayerAndWithABrokenConfig) {
    {
        // In a scope of its own, so that the beginner's game is gone before the next one starts.
        EventGame beginner(GetParam(), {});
        EXPECT_FALSE(beginner.Model().IsActivityOpened());
    }
    EventGame game(GetParam());
    // The config is valid JSON with a number where the table belongs. The new run fetches it, must
    // stay closed without a button, and has to report an error instead of failing silently.
    game.realServer.data.Put(Format("events/{0}.json", int(GetParam())), R"({"activityconfig": 7})");
    game.BeginAgain();
    game.Run(2, 0.1f);
    EXPECT_FALSE(game.Model().IsActivityOpened());
    EXPECT_FALSE(HasButton(GetParam()));
    EXPECT_FALSE(game.errors.empty());
}

// Those that have a config; the calendar's test sees to it that these are the kinds with a model.
std::vector<EActivityType> KindsWithAConfig() {
    // Tries a file for every value of the enum. The models cannot be asked here, because gtest
    // calls this while it registers the tests, before any game runs.
    std::vector<EActivityType> kinds;
    for (EActivityType kind : ValuesOf<EActivityType>())
        if (std::ifstream(Format("{0}/../server/data/events/{1}.json", ContentFolder(), int(kind)).Chars()))
            kinds.push_back(kind);
    return kinds;
}
INSTANTIATE_TEST_SUITE_P(, EveryEvent, testing::ValuesIn(KindsWithAConfig()),
                         [](const auto& kind) { return NameOf(kind.param).ToString(); });
// An empty list of kinds, as when the server's data is not found beside the content, would
// otherwise make gtest add a failing test of its own.
GTEST_ALLOW_UNINSTANTIATED_PARAMETERIZED_TEST(EveryEvent);

// The list of buttons that the win window asks still has it.
TEST(AnEvent, ThatEndsDuringALevelIsGoneFromItsWin) {
    List<EActivityType> kinds;
    {
        RunningGame game;
        // Asks a game which kinds hang something in the win window, and closes it again before the
        // loop starts one game per kind.
        kinds = cooking::WinEntries::Instance().Pendants.Keys();
    }
    for (EActivityType kind : kinds) {
        SCOPED_TRACE(NameOf(kind).Chars());
        EventGame game(kind);
        while (UIWorldMainController::Opened()->Pausing) game.PressBack(), game.Run(0.5f, 0.1f);
        game.StartLevel();
        // The clock jumps to one second past the time for rewards while the level is still being
        // played.
        game.PassTime(game.run.rewardEnd - game.clock.UtcMs() + 1000);
        game.WinLevel();
        EXPECT_EQ(game.Seen("FirstActivityFloatPos")->ChildCount(), 0);
    }
}

TEST(AnEvent, IsWhatIsLeftForWhoeverHasFinishedTheTown) {
    EventGame game(EActivityType::OPS_EVENT_TYPE_LEVEL_RUSH);
    deco::UIWorldComingSoonNoticeController::Open();
    game.Run(0.5f);
    // The notice for a finished town offers the running event. Once it has been opened from there,
    // that row is gone.
    game.Use("Goals/Events/Play");
    EXPECT_TRUE(OpenedWindow<level_rush::LevelRushController>());
    EXPECT_FALSE(game.Seen("Goals/Events/Play"));
}

// A bundle gives nothing to play for, so the notice shows the challenges and no event.
TEST(AnEvent, ThatOnlySellsIsNotLeftToWin) {
    EventGame game(EActivityType::OPS_EVENT_TYPE_SPECIAL_BUNDLE_BOOST);
    deco::UIWorldComingSoonNoticeController::Open();
    game.Run(0.5f);
    EXPECT_TRUE(game.Seen("Goals/Challenges"));
    EXPECT_FALSE(game.Seen("Goals/Events/Play"));
}

TEST(AnEvent, LeavesItsRecordForTwoMonths) {
    EventGame game(EActivityType::OPS_EVENT_TYPE_LEVEL_RUSH);
    // Some progress is needed for the event to leave a record at all.
    level_rush::Rush().AddProgress();
    game.PassTime(game.run.rewardEnd - game.clock.UtcMs() + 1000);
    // The days add up. The record is there right after the end and also on the first start 61 days
    // later. The next start on that same day no longer finds it, so the clearing shows one start
    // late.
    for (auto [daysAway, records] : {std::pair{0, 1}, {61, 1}, {0, 0}}) {
        game.PassTime(daysAway * DayMs);
        game.Restart();
        game.Run(0.5f, 0.1f);
        EXPECT_EQ(GetStorage<StorageActivity>().ActivityLevelRush.size(), records);
        while (UIWorldMainController::Opened()->Pausing) game.PressBack(), game.Run(0.5f, 0.1f);
    }
}

TEST(TheCalendar, HasAConfigForEachKindWithAModelAndForNoOther) {
    // Compared both ways, so a model without a config fails as much as a config without a model.
    // EveryEvent relies on this, as it is built from the configs alone.
    EXPECT_THAT(KindsWithAConfig(), testing::UnorderedElementsAreArray(KindsWithAModel()));
}

TEST(TheCalendar, NeverListsTwoThatShareAModelCloseEachOtherOrMakeNewsAndComesRound) {
    // Of each group at most one kind may be listed at a time. A kind can stand in a group here and
    // among the newsmakers too.
    const List<int> rivals[] = {{10, 14, 15}, {43, 44}, {46, 47}, {26, 48, 49},
                                {51, 64},     {60, 61}, {29, 30}, {31, 32, 33, 34, 35, 36, 37, 38, 39, 40, 41, 42}};
    RealServer server;
    std::set<int> met;
    // Looks at the calendar twice a day for 360 days.
    for (int64_t hour = 0; hour < 360 * 24; hour += 12) {
        int64_t now = 20'000 * DayMs + hour * HourMs;
        List<EventRun> runs = RunsAt(server.data, now);
        // A run stays listed after its end, while rewards can be fetched, but makes no more news
        // then. The rivals below are counted without that condition, since an ended run still
        // holds its model.
        EXPECT_LE(std::ranges::count_if(
                      runs, [&](const EventRun& run) { return now < run.end && Newsmakers.Contains(run.kind); }),
                  1);
        for (const List<int>& kinds : rivals)
            EXPECT_LE(std::ranges::count_if(runs, [&](auto& run) { return kinds.Contains(run.kind); }), 1) << kinds[0];
        // Collects kinds from the first 144 days alone, so each has to come round within that time
        // and not just once in the year.
        if (hour < 144 * 24)
            for (const EventRun& run : runs) met.insert(run.kind);
    }
    // These kinds must be missing from the calendar and all others with a model must be in it. The
    // two answers therefore have to differ for every kind.
    const List<int> withoutAButton{3, 10, 12};
    for (EActivityType kind : KindsWithAModel())
        EXPECT_NE(met.contains(int(kind)), withoutAButton.Contains(int(kind)))
            << NameOf(kind).View() << " is " << (met.contains(int(kind)) ? "" : "not ")
            << "in a slot of server/data/calendar.json, and has " << (withoutAButton.Contains(int(kind)) ? "no" : "a")
            << " button to open it with";
}

}  // namespace events::event_life_test
