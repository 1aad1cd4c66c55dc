/*
 * Tests the conversions between texts and numbers, rewards, colours, times and dates, with the
 * stress on input that is malformed or at a limit. The helpers differ in how they fail: some log
 * and go on with zero, some return a default silently and some throw, and callers rely on which it
 * is. Tests that read the time set the game's clock first, and those with unit words take them
 * from the localization, so they don't depend on the language.
 */
#include <gmock/gmock.h>

#include <locale>

#include "game/assets/text_conversions.h"
#include "game/config/cooking/game_config_manager.h"
#include "game/config/texts/amount_texts.h"
#include "game/config/texts/localization_manager.h"
#include "game/config/time_conversions.h"
#include "game/core/spare/string_extension.h"
#include "game/core/spare/time_span_extensions.h"
#include "game/core/texts/mask_word.h"
#include "game/core/utils/string_utils.h"
#include "game/net/messages/mail.h"
#include "tests/support/test_game.h"

namespace core {

// "2{0}3{1}" with the words for days, hours, minutes and seconds.
static Text WithUnitWords(TextView pattern) {
    auto word = [](Text unit) {
        return config::LocalizationManager::Instance().GetLocalizedString("&key.UI_common_time_" + unit);
    };
    // The order fixes the placeholders of all patterns below: {0} is days, {1} hours, {2} minutes
    // and {3} seconds.
    return Format(pattern, word("d"), word("h"), word("m"), word("s"));
}

TEST(StringUtils, WhatIsNoNumberInAListIsLoggedAndCountsAsZero) {
    TestGame game;
    // Each case has the text, the expected list and the number of log entries. 2147483648 is one
    // more than an int can hold. An empty text counts as one bad number, whereas a default Text
    // gives an empty list, though it is logged as well.
    const std::tuple<Text, List<int>, size_t> cases[] = {
        {" 1,-2 ", {1, -2}, 0}, {"1,,2", {1, 0, 2}, 1}, {"2147483648", {0}, 1}, {"", {0}, 1}, {Text(), {}, 1}};
    for (const auto& [text, numbers, failures] : cases) {
        game.log.clear();
        EXPECT_EQ(StringUtils::StringToIntList(text), numbers) << text.Chars();
        EXPECT_EQ(game.log.size(), failures) << text.Chars();
    }
    // Unlike StringToIntList, this one takes an empty text as an empty list.
    EXPECT_TRUE(StringUtils::ParseToIntList("").empty());
    EXPECT_EQ(StringUtils::StringToUInt("4000000000"), 4'000'000'000u);
    EXPECT_THAT(StringUtils::ParseToStringList("a##b"), testing::ElementsAre("a", "", "b"));
}

TEST(StringUtils, ReadsRewards) {
    TestGame game;
    UIItemData gems{ResourceId(101), 5}, coins{ResourceId(201), 100};
    // The second separator is optional and works beside the semicolon, so the awards come out as
    // one flat list.
    EXPECT_THAT(StringUtils::StringToAwards("101,5;201,100#101,5", '#'), testing::ElementsAre(gems, coins, gems));
    EXPECT_TRUE(game.log.empty());
    // The trailing semicolon opens a second award, which is empty and kept as a default item, with
    // two log entries.
    EXPECT_THAT(StringUtils::StringToAwards("101,5;"), testing::ElementsAre(gems, UIItemData()));
    EXPECT_EQ(game.log.size(), 2u);

    net::Mail_Reward attached;
    attached.rewardId = 101;
    attached.rewardValue = 5;
    // Id and value alone aren't enough: without its type the reward becomes a default item.
    EXPECT_EQ(StringUtils::RewardsToAward(attached), UIItemData());
    attached.rewardType = "cur";
    EXPECT_EQ(StringUtils::RewardsToAward(attached), gems);
}

TEST(StringUtils, ShowsWhatIsGivenForATimeInHoursOrMinutes) {
    TestGame game;
    // Only resources given for a time are converted, from seconds; coins stay a plain number. For
    // example, 16200 s are 4 hours and 30 minutes.
    EXPECT_EQ(StringUtils::TimesText({ResourceId::Coin, 7200}), "×7,200");
    EXPECT_EQ(StringUtils::TimesText({ResourceId::Energy_Infinity, 1800}), WithUnitWords("30{2}"));
    EXPECT_EQ(StringUtils::AmountText({ResourceId::Energy_Infinity, 16200}), WithUnitWords("4{1} 30{2}"));
    EXPECT_EQ(StringUtils::AmountText({ResourceId::Energy_Infinity, 7200}), WithUnitWords("2{1}"));
    EXPECT_EQ(StringUtils::ParseRewardNumText({ResourceId::Coin, 7200}, true), "x7200");
    EXPECT_EQ(StringUtils::ParseRewardNumText({ResourceId::Energy_Infinity, 7200}, true), WithUnitWords("x2{1}"));
    // This function uses a single unit: 5400 s aren't whole hours, so they are shown as 90
    // minutes, while 3600 s become 1 hour.
    EXPECT_EQ(StringUtils::ParseRewardNumText({ResourceId::Energy_Infinity, 5400}, false), WithUnitWords("90{2}"));
    EXPECT_EQ(StringUtils::ParseRewardNumText({ResourceId::SummerDayTicket_Infinity, 3600}, false),
              WithUnitWords("1{1}"));
}

TEST(StringUtils, ReadsColoursViewsAndNames) {
    TestGame game;
    EXPECT_EQ(StringUtils::StringToColor("FF8000"), (Colour{1, 128 / 255.0f, 0, 1}));
    // A text that is no colour gives opaque white instead of an error.
    EXPECT_EQ(StringUtils::StringToColor("orange"), (Colour{1, 1, 1, 1}));
    EXPECT_EQ(StringUtils::UPPER_UNDERLINE_2_UpperCamelCase("LEVEL__START"), "LevelStart");
    EXPECT_EQ(StringUtils::StringToVector3("1,2"), Vec3());

    Vec3 position;
    Quat rotation;
    float fov = 0;
    // Positions and angles are written in tenths, so 15 becomes 1.5 and 900 becomes 90 degrees;
    // the field of view is taken as it is.
    EXPECT_TRUE(StringUtils::ParsePosAndRot("15,0,-20;0,900,0;40", position, rotation, fov));
    EXPECT_EQ(std::tuple(position, rotation, fov), std::tuple(Vec3(1.5f, 0, -2), Quat::Euler({0, 90, 0}), 40.0f));
    EXPECT_FALSE(StringUtils::ParsePosAndRot("15,0,-20;0,900,0;wide", position, rotation, fov));
    // On failure the outputs are overwritten with fixed defaults, even the parts that could be
    // read, so no earlier values survive.
    EXPECT_EQ(std::tuple(position, rotation, fov), std::tuple(Vec3(1, 1, 1), Quat(), 55.0f));
}

TEST(StringExtension, EachNumberHasItsOwnStyle) {
    // A fraction is accepted if it is zero, and a minus sign may follow the number. Anything else
    // that can't be read gives 0.
    const std::pair<const char*, int> wholes[] = {{" 1,234 ", 1234}, {"1.00", 1}, {"1.5", 0}, {"7-", -7}, {"abc", 0}};
    for (auto [text, number] : wholes) EXPECT_EQ(StringExtension::ToInt(text), number) << text;
    // Values out of range become 0 and don't wrap around, which would give 1 here.
    EXPECT_EQ(StringExtension::ToByte("257"), 0);
    EXPECT_EQ(StringExtension::ToUShort("-1"), 0);
    EXPECT_EQ(StringExtension::ToFloat("1e3"), 1000);
    EXPECT_EQ(StringExtension::ToFloat("1,000"), 0);
    EXPECT_EQ(StringExtension::ToDouble("(¤1,000.5)"), -1000.5);
    EXPECT_EQ(StringExtension::HexToColor("FF000080"), (Colour{1, 0, 0, 128 / 255.0f}));
    // Unlike StringUtils::StringToColor, this one throws, and it takes no leading "#".
    for (const char* wrong : {"#00FF00", "00FF0"}) EXPECT_THROW(StringExtension::HexToColor(wrong), Error);
}

TEST(TimeSpanExtensions, WritesSeconds) {
    // 90061 s are one day, one hour, one minute and one second; without a field for days, the
    // hours go on past 24.
    EXPECT_EQ(TimeSpanExtensions::GetTimeStringByHourMinSec(90061), "25:01:01");
    EXPECT_EQ(TimeSpanExtensions::GetTimeStringByHourMinSec(-5), "00:00:00");
    EXPECT_EQ(TimeSpanExtensions::GetTimeStringBy_DHMS(90061), "1D:01:01:01");
    EXPECT_EQ(TimeSpanExtensions::GetDateTimeString(0), "1970/1/1 00:00:00");
}

TEST(TimeConversions, WritesCountdownsFullAndShort) {
    TestGame game;
    const std::tuple<int64_t, const char*, const char*> cases[] = {
        {-5000, "00:00:00", "0{2} 0{3}"},
        {3 * HourMs + 4 * MinuteMs + 5999, "03:04:05", "3{1} 4{2}"},
        {2 * DayMs + 29 * MinuteMs, "2{0}0{1}29{2}", "2{0}"},
        {2 * DayMs + 30 * MinuteMs, "2{0}0{1}30{2}", "2{0} 1{1}"},
        {2 * DayMs + 3 * HourMs + 59 * MinuteMs, "2{0}3{1}59{2}", "2{0} 3{1}"},
    };
    for (auto [left, full, brief] : cases) {
        EXPECT_EQ(CommonUtils::FormatLongToTimeStr(left, true), WithUnitWords(full));
        EXPECT_EQ(CommonUtils::FormatLongToTimeStr(left, false), WithUnitWords(brief));
    }
}

TEST(TextConversions, NumbersAndTimesIgnoreTheMachinesLocale) {
    struct DecimalComma : std::numpunct<char> {
        char do_decimal_point() const override { return ','; }
        char do_thousands_sep() const override { return '.'; }
        std::string do_grouping() const override { return "\3"; }
    };
    TestGame game;
    // The locale takes ownership of the facet. The global locale applies to the whole process, so
    // the former one is put back at the end, or later tests would run with the decimal comma.
    std::locale before = std::locale::global(std::locale(std::locale::classic(), new DecimalComma));
    EXPECT_EQ(Format("{0:N0} {0} ${1} {1:F1}", 1234567, 4.99f), "1,234,567 1234567 $4.99 5.0");
    EXPECT_EQ(StringExtension::ToFloat("1.5"), 1.5f);
    EXPECT_EQ(TimeSpanExtensions::GetDateTimeString(0), "1970/1/1 00:00:00");
    std::locale::global(before);
}

TEST(TimeConversions, DaysBeginAtLocalMidnight) {
    TestGame game;
    // At 23:00 UTC on the 10th it is already 07:00 on the 11th in this zone.
    game.clock.zoneMinutes = 8 * 60;
    game.clock.utcMs = DateTime::Of(2024, 1, 10, 23).ms;
    // The next local midnight, the start of the 12th, is 16:00 UTC on the 11th.
    EXPECT_EQ(CommonUtils::GetTimeStamp(game.clock.utcMs, 1), DateTime::Of(2024, 1, 11, 16).ms);
    // This value is midnight of the local date without the zone's offset taken off, and the month
    // and day below go by UTC, so the results can't be mixed freely.
    EXPECT_EQ(CommonUtils::GetZeroTimeStamp(), DateTime::Of(2024, 1, 11).ms);
    EXPECT_EQ(CommonUtils::GetMonthAndDay(game.clock.utcMs), "01-10");
    // Days that have begun count in full: one second more than a day gives 2.
    for (auto [duration, days] : {std::pair<int64_t, int>{0, 0}, {1, 1}, {DayMs, 1}, {DayMs + 1000, 2}})
        EXPECT_EQ(CommonUtils::GetDay(duration), days);
}

TEST(TimeConversions, AFetchedListIsFreshUntilItsCoolDownIsOver) {
    TestGame game;
    game.clock.utcMs = 1000 * SecondMs;
    config::GameConfigManager::Instance().GlobalConfig.SeverActivityDataFetchCD = 600;
    // The text is the time of fetching in seconds. At 1000, a list from 401 is 599 s old and
    // fresh; one from 400 has reached the cool-down of 600 and is stale, as is a time that can't
    // be read.
    EXPECT_TRUE(CommonUtils::IsLocalConfigValid("401"));
    for (const char* stale : {"400", "", "soon"}) EXPECT_FALSE(CommonUtils::IsLocalConfigValid(stale)) << stale;
}

TEST(TextConversions, CapitalisesInAnyAlphabetAndReadsTheVersionCode) {
    TestGame game;
    // The first letter takes two bytes in UTF-8, so changing only the first byte would spoil it.
    EXPECT_EQ(CommonUtils::FirstCharToUpper("éclair"), "Éclair");
    game.assets.Put("Settings/AssetConfigController.json", R"({"VersionCode": "42"})");
    EXPECT_EQ(CommonUtils::GetVersionCode(), 42);
}

TEST(MaskWord, MasksTheLongestWordInAnyCase) {
    TestGame game;
    // Check answers true when nothing would be masked, as here, where no words are set yet.
    EXPECT_TRUE(MaskWord::Check("so bad"));
    MaskWord::SetWords({"Bad", "abcd", "ab", "Übel"});
    // In "abcde" the longer "abcd" wins over "ab"; in "abce" it fails at the last letter and "ab"
    // is masked after all. There is one star for each character and not for each byte, as "übel"
    // shows.
    const std::pair<const char*, const char*> cases[] = {{"xBADx", "x***x"}, {"ba", "ba"},         {"abcde", "****e"},
                                                         {"abce", "**ce"},   {"🍔übel", "🍔****"}, {"", ""}};
    for (auto [text, masked] : cases) {
        EXPECT_EQ(MaskWord::Format(text), masked);
        EXPECT_EQ(MaskWord::Check(text), Text(text) == masked) << text;
    }
}

}  // namespace core
