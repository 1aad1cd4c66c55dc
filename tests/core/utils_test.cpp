/*
 * Checks the small helpers the game shares: texts stored enciphered, clock and day arithmetic,
 * durations and sizes as text, weighted draws, shuffling, text cleaning and snapping buildings to
 * right angles. Most tests are tables of inputs with the expected output. Where a result depends
 * on the clock, on chance or on stored preferences, the test sets that source first.
 */
#include "game/core/utils/utils.h"

#include <gmock/gmock.h>

#include "engine/base/listed_random.h"
#include "engine/base/preferences.h"
#include "game/core/utils/time_utils.h"
#include "tests/support/test_game.h"

namespace core {

TEST(Utils, AStoredValueIsEncipheredAndOutlastsTheRun) {
    TestGame game;
    EXPECT_EQ(Utils::ReadFromLocal("order", "nothing"), "nothing");
    Utils::SaveToLocal("order", "crème brûlée");
    // An empty text is refused, and the value saved before it stays.
    EXPECT_THROW(Utils::SaveToLocal("order", ""), Error);
    game.Restart();
    EXPECT_EQ(Utils::ReadFromLocal("order", "nothing"), "crème brûlée");
    // The stored form decodes to 16 bytes, while the text itself takes 15 in UTF-8.
    EXPECT_THAT(game.engine->preferences.GetText("order").ToString(), testing::MatchesRegex("[A-Za-z0-9+/]{22}=="));
}

TEST(Utils, ADamagedStoredValueIsLoggedAndGivesTheDefault) {
    TestGame game;
    for (const char* damaged : {"not base64!", "AAAA", ""}) {
        game.log.clear();
        game.engine->preferences.SetText("order", damaged);
        EXPECT_EQ(Utils::ReadFromLocal("order", "nothing"), "nothing") << damaged;
        // Exactly one log entry for each damaged value: it is neither passed over in silence nor
        // reported twice.
        EXPECT_EQ(game.log.size(), 1u) << damaged;
    }
}

TEST(Utils, StampsOfTheLocalClockAreAnHourAheadInSummer) {
    TestGame game;
    game.clock.zoneMinutes = 8 * 60;
    game.clock.summerTime = true;
    game.clock.utcMs = DateTime::Of(2024, 1, 10, 23, 0, 0).ms + 500;
    EXPECT_EQ(Utils::GetTimeStamp(), game.clock.utcMs);
    // Half a second rounds to the even number: 0.5 goes down to 0 here, while 1.5 goes up to 2 in
    // July below.
    EXPECT_EQ(Utils::TotalSeconds(), game.clock.utcMs / 1000);
    // Tomorrow starts at midnight UTC, 3599.5 seconds away, although the local date is already the
    // 11th.
    EXPECT_EQ(Utils::Countdown(Utils::GetTomorrowTimestamp()), 3599.5);
    EXPECT_EQ(Utils::GetTimeStampDateString(game.clock.utcMs, "dd HH:mm"), "11 07:00");

    game.clock.utcMs = DateTime::Of(2024, 7, 10, 0, 0, 1).ms + 500;
    EXPECT_EQ(Utils::TotalSeconds(), game.clock.utcMs / 1000 + 1);
    // This stamp drops the fraction and adds the summer hour. The date of stamp 0 below lies in
    // January and gets only the zone's eight hours.
    EXPECT_EQ(TimeUtils::GetTimeStamp(), game.clock.utcMs / 1000 + 3600);
    EXPECT_EQ(TimeUtils::GetDateByTimeStamp(0), "1970-01-01  08:00:00");
}

TEST(Utils, DaysChangeAtMidnightUtc) {
    EXPECT_TRUE(Utils::IsSameDay(0, 86399));
    EXPECT_FALSE(Utils::IsSameDay(86399, 86400));
    // Counts the midnights passed, not spans of 24 hours: the two stamps are only 172,801 seconds
    // apart.
    EXPECT_EQ(Utils::GetDayInterval(86399, 3 * 86400), 3);
}

TEST(Utils, WritesDurations) {
    // The largest unit in a format takes in what lies above it, so 3725 seconds without hours are
    // 62 minutes. "%ms" on its own is read as "%m" and a letter s, but after the seconds it gives
    // 0.
    const std::tuple<const char*, int, const char*> cases[] = {
        {"%hh:%mm:%ss", 3725, "01:02:05"},
        {"%d %hh:%mm", 90061, "1 01:01"},
        {"%dd", 863999, "09"},
        {"%dd", 864000, "10"},
        {"%m:%ss", 3725, "62:05"},
        {"%ms", 125, "2s"},
        {"%mm:%ss.%ms", 125, "02:05.0"},
    };
    for (auto [format, seconds, text] : cases) EXPECT_EQ(Utils::GetTimeString(format, seconds), text);
    // Negative time is shown as zero, and hours run on past a day: 90125 seconds are 25:02:05.
    for (auto [seconds, text] : {std::pair{-3, "0:00"}, {5, "0:05"}, {725, "12:05"}, {90125, "25:02:05"}})
        EXPECT_EQ(Utils::ClockText(seconds), text);
}

TEST(TimeUtils, WritesTimersShortAndLong) {
    // Units are cut off, not rounded, so 59 seconds are "0m". Negative times do not turn into
    // days: -90000 gives -25h.
    const std::tuple<int, const char*, const char*> cases[] = {
        {0, "0m", "0m00s"},     {59, "0m", "0m59s"},    {3600, "1h", "1h00m"},       {86399, "23h", "23h59m"},
        {86400, "1d", "1d00h"}, {90061, "1d", "1d01h"}, {-90000, "-25h", "-25h00m"},
    };
    for (auto [seconds, brief, full] : cases) {
        EXPECT_EQ(TimeUtils::GetTimeString(seconds), brief);
        EXPECT_EQ(TimeUtils::GetTimeString(seconds, false), full);
    }
}

TEST(Utils, WritesSizesAndPlayerIds) {
    // A single byte shows as 0.1K, so that only an empty size reads as nothing.
    const std::pair<float, const char*> sizes[] = {{0, "0K"}, {1, "0.1K"}, {2048, "2.0K"}, {1572864, "1.5M"}};
    for (auto [bytes, text] : sizes) EXPECT_EQ(Utils::FormatSize(bytes), text);
    for (uint64_t id : {0ul, 4711ul, UINT64_MAX}) EXPECT_EQ(Utils::StringToPlayerId(Utils::PlayerIdToString(id)), id);
    EXPECT_THROW(Utils::StringToPlayerId("chef"), Error);
}

TEST(Utils, DrawsByWeight) {
    // One draw for each of the first four calls. Weights 1, 0, 3 give index 0 for a draw of 0 and
    // index 2 for 1 and 3, skipping the zero. The map is walked in the order written: 9 covers
    // draws 0 and 1, so 2 lands on 7.
    ListedRandom draws({0, 1, 3, 2});
    ReplacedRandom replaced(draws);
    for (int index : {0, 2, 2}) EXPECT_EQ(Utils::RandomByWeight(List<int>{1, 0, 3}), index);
    EXPECT_EQ(Utils::RandomByWeight(Map<int, int>{{9, 2}, {7, 1}, {8, 1}}), 7);
    // With nothing but zero weights the map gives its last key, the list its first index.
    EXPECT_EQ(Utils::RandomByWeight(Map<int, int>{{7, 0}, {9, 0}}), 9);
    EXPECT_EQ(Utils::RandomByWeight(List<int>{0, 0}), 0);
    EXPECT_EQ(Utils::RandomByWeight(Map<int, int>()), 0);
}

TEST(Utils, ShufflesARangeWithBothEnds) {
    ListedRandom draws({2, 2});
    ReplacedRandom replaced(draws);
    // Fits swapping forwards: 4, 5, 6 becomes 6, 5, 4 by the first draw and 6, 4, 5 by the second.
    EXPECT_THAT(Utils::GetRandomList(4, 6), testing::ElementsAre(6, 4, 5));
    EXPECT_TRUE(Utils::GetRandomList(4, 3).empty());
}

TEST(Utils, CleansAndReadsTexts) {
    TestGame game;
    EXPECT_EQ(Utils::Validate("Zoë\t\u200b 厨师🍔!"), "Zoë 厨师!");
    // A repeated key collects its values, a part without exactly one '=' gets an empty value, and
    // "%20" is left undecoded.
    EXPECT_EQ(Utils::ParseQueryString("p?a=1&b&c=2=3&a=%20"),
              (Map<Text, List<Text>>{{"a", {"1", "%20"}}, {"b", {""}}, {"c", {""}}}));
    EXPECT_EQ(Utils::ConvertJsonString(R"({"a\"":[1,"x"],"b":{}})"),
              "{\n    \"a\\\"\": [\n        1,\n        \"x\"\n    ],\n    \"b\": {}\n}");
    EXPECT_THROW(Utils::ConvertJsonString("{"), Error);
}

TEST(Utils, SnapsABuildingToRightAngles) {
    TestGame game;
    Ref<Node> house = Node::Create("House");
    for (auto [yaw, snapped] : {std::pair{44.f, 0.f}, {46.f, 90.f}, {-100.f, 270.f}, {320.f, 0.f}}) {
        house->SetLocalEuler({10, yaw, 0});
        Utils::AmendBuildingRotation(house);
        // Compares directions, not angles, since -90 and 270 are the same turn. The pitch of 10
        // has to survive the snapping.
        EXPECT_NEAR((house->Forward() - Quat::Euler({10, snapped, 0}) * Vec3(0, 0, 1)).Length(), 0, 1e-4) << yaw;
    }
}

}  // namespace core
