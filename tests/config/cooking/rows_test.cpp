/*
 * Tries the small calculations that rows do on their own columns, mostly texts that hold several
 * values. The plain tests build a row in place and need no game. Only the boost depends on the
 * save and on loaded levels, so it uses the fixture.
 */
#include "engine/base/json.h"
#include "game/config/cooking/difficulty_rows.h"
#include "game/config/cooking/level_progress.h"
#include "game/progress/cooking_data_utils.h"
#include "tests/config/cooking/cooking_tables.h"

namespace config {

// With no types named the level answers to Non alone; as soon as the list has entries, Non no
// longer matches.
TEST(CookingRows, ALevelFailsOnlyByTheTypesThatItNames) {
    CopyConfig level;
    EXPECT_TRUE(level.MatchFailedType(FailedType::Non));
    EXPECT_FALSE(level.MatchFailedType(FailedType::Angry));
    level = FromJson<CopyConfig>(R"({"LevelFailType": [1, 3]})");
    EXPECT_TRUE(level.MatchFailedType(FailedType::Angry));
    EXPECT_FALSE(level.MatchFailedType(FailedType::Scorch));
    EXPECT_FALSE(level.MatchFailedType(FailedType::Non));
}

TEST(CookingRows, RangesAreReadWithOrWithoutBrackets) {
    // Spaces are allowed and numbers after the second are ignored. With fewer than two, or with
    // letters, parsing throws.
    for (const char* text : {"[1011,1053]", "1011,1053", "[1011, 1053, 7]"}) {
        NumberRange range = NumberRange::Parse(text);
        EXPECT_EQ(range.start, 1011) << text;
        EXPECT_EQ(range.end, 1053) << text;
    }
    for (const char* text : {"", "[1011]", "[a,b]"}) EXPECT_THROW(NumberRange::Parse(text), Error) << text;
}

TEST(CookingRows, ASoundColumnHoldsANameAndALimit) {
    // The name and the limit share one column, divided by a comma. An empty column gives an empty
    // name and a limit of 0.
    NpcSoundConfig row{.OrderSound = "", .AngrySound = "sfx_grr,3"};
    EXPECT_EQ(row.OrderSoundMp3(), "");
    EXPECT_EQ(row.OrderSoundLimit(), 0);
    EXPECT_EQ(row.AngrySoundMp3(), "sfx_grr");
    EXPECT_EQ(row.AngrySoundLimit(), 3);
}

TEST(CookingRows, AnEarlyBonusIsPricedWithinItsBandAndRoundedUp) {
    // The band is in minutes and the calls are in seconds. Its lower end is outside and its upper
    // end inside: 600 seconds fit, 0 and 601 don't.
    HourlyBonusPriceConfig band{.TimeMin = "0", .TimeMax = "10", .PriceArgu = "1.5", .Price = "5"};
    EXPECT_FALSE(band.IsInterval(0));
    EXPECT_TRUE(band.IsInterval(600));
    EXPECT_FALSE(band.IsInterval(601));
    // 90 seconds are 1.5 minutes: 1.5 times 1.5 plus 5 is 7.25, which is rounded up to 8.
    EXPECT_EQ(band.GetPrice(90), 8);
    band.TimeMin = "1";
    // Only the time beyond TimeMin costs extra: 3 minutes less 1, times 1.5, plus 5 is 8.
    EXPECT_EQ(band.GetPrice(180), 8);
    band.Price = "five";
    // The columns stay texts until a price is asked for, so a bad number shows only here.
    EXPECT_THROW(band.GetPrice(90), Error);
}

TEST(CookingRows, EachBoxOfARestaurantHasItsRewards) {
    // A # divides the boxes, a semicolon the rewards in a box, and a comma the id from the amount.
    // A box beyond the last gives none, as does a restaurant without rewards.
    WorldMapConfig restaurant{.Rewards = "201,100;101,5#201,7"};
    EXPECT_EQ(restaurant.GetRewardData(0), List<UIItemData>({{ResourceId(201), 100}, {ResourceId(101), 5}}));
    EXPECT_EQ(restaurant.GetRewardData(1).size(), 1);
    EXPECT_TRUE(restaurant.GetRewardData(2).IsNone());
    EXPECT_TRUE(WorldMapConfig().GetRewardData(0).IsNone());
}

TEST_F(CookingTablesTest, ABoostOpensWithItsLevelOrByAPurchase) {
    Load();
    BoostConfig early{.Id = 1, .UnlockLevel = 1021}, late{.Id = 2, .UnlockLevel = 2011};
    EXPECT_FALSE(early.IsUnlock());
    // The win in 1011 opens level 1021, and the first boost with it, before 1021 itself is played.
    CommonUtils::LevelPassed(1011);
    EXPECT_TRUE(early.IsUnlock());
    EXPECT_FALSE(late.IsUnlock());
    // The key is the boost's id as text. The purchase opens the boost although level 2011 is still
    // closed.
    Cook().BoostsFromIAPData.Set("2", 1);
    EXPECT_TRUE(late.IsUnlock());
}

}  // namespace config
