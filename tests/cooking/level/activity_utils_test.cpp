/*
 * Tests how a collecting event takes part in a level. Prepare picks the arrivals that wear the
 * event's costume, Serve adds what a finished order brings to the level's result, and SaveResult
 * hands the total to the event as a score. All three work on the one level and event of the
 * LevelHooks fixture, and BellEvent is passed twice because it plays both model and config. The
 * last test covers how the event that owns a level affects its end.
 */
#include "game/cooking/events/activity_utils.h"

#include <gtest/gtest.h>

#include <set>

#include "game/cooking/customers/avatar_config.h"
#include "game/cooking/level/level_collection.h"
#include "game/live/activity_type.h"
#include "tests/support/test_game.h"

namespace cooking {
namespace {

// A collecting event that is its own config.
struct BellEvent final : ActivityModelInterface, ActivityConfigInterface {
    static constexpr const char* Name = "OPS_EVENT_TYPE_XMAS_BELL";
    EActivityType ActivityType = EActivityType::OPS_EVENT_TYPE_XMAS_BELL;
    bool isOpen = true;
    std::optional<ActivityLevelProbabilityConfig> chances{{.Probability = 0.25f, .Expectation = {2, 4}}};
    List<int> scores;

    bool IsActivityOpened() const { return isOpen; }
    void AddScoreCount(int score, const ItemChangeReasonArgs&) override { scores.push_back(score); }
    std::optional<ActivityLevelProbabilityConfig> GetActivityLevelProbabilityConfig(int) const override {
        return chances;
    }
};

struct LevelHooks : testing::Test {
    LevelHooks() {
        level.TimelineConfig.Infos.resize(20);
        // Ties the avatar "Elf" to the event, so that serving an Elf counts and serving a Baker
        // does not.
        cooking::AvatarConfig::InitActivity(BellEvent::Name, "Elf");
    }
    bool Prepare() { return ActivityUtils::PrepareActivity(bells, bells, level); }
    // Reads the event's entry through at(), so Prepare must have left one, even if it is empty.
    List<int> Costumed() { return level.ShapeShiftingCustomers.at(BellEvent::Name).Keys(); }
    // Answers what that brought.
    int Serve(const Text& avatar, bool inFull = true) {
        int before = level.LevelResult.CurrentActivityCount.Get(BellEvent::Name);
        ActivityUtils::OnOrderFinished(bells, bells, level.LevelResult, avatar, inFull);
        return level.LevelResult.CurrentActivityCount.Get(BellEvent::Name) - before;
    }

    TestGame game;
    BellEvent bells;
    cooking::LevelCollection level;
};

TEST_F(LevelHooks, DressUpTheirShareOfTheArrivalsAndNeverMoreThanThereAre) {
    // With a time limit the arrivals follow from the time: 180 seconds at 7.5 each make 24, so the
    // last index is 23 although the timeline has 5 entries. Without a limit the timeline's size
    // counts. Zero seconds each under a limit must give no costumes at all.
    struct {
        int arrivals, timeOut;
        float secondsEach, share;
        int fewest, most, lastArrival;
    } cases[] = {
        {20, 0, 0, 0.25f, 1, 11, 19}, {5, 180, 7.5f, 0.1f, 1, 5, 23}, {3, 0, 0, 1, 1, 3, 2},
        {0, 0, 0, 0.25f, 0, 0, -1},   {5, 180, 0, 0.25f, 0, 0, -1},
    };
    for (auto [arrivals, timeOut, secondsEach, share, fewest, most, lastArrival] : cases) {
        level.TimelineConfig.Infos.resize(arrivals);
        level.CopyConfig.TimeOut = timeOut;
        bells.chances = {.Probability = share, .TimeCoefficient = secondsEach};
        // The -1 keeps the set from being empty, so its largest element can be read even when
        // nobody was costumed.
        std::set<int> counts, drawn{-1};
        // The draw is random, so it is repeated often enough for both the smallest and the largest
        // count to turn up.
        for (int play = 0; play < 300; ++play) {
            ASSERT_TRUE(Prepare());
            counts.insert(Costumed().size());
            for (int arrival : Costumed()) drawn.insert(arrival);
        }
        EXPECT_EQ(std::tuple(*counts.begin(), *counts.rbegin(), *drawn.rbegin()),
                  std::tuple(fewest, most, lastArrival));
    }
}

TEST_F(LevelHooks, CostumedCustomersWhoAreServedInFullBringItemsToAWin) {
    Prepare();
    EXPECT_EQ(Serve("Baker"), 0);
    EXPECT_EQ(Serve("Elf", false), 0);
    std::set<int> brought;
    int sum = 0;
    // insert returns the position of the value whether or not it is new, so the sum takes in each
    // serving while the set keeps the distinct amounts.
    for (int order = 0; order < 100; ++order) sum += *brought.insert(Serve("Elf")).first;
    EXPECT_EQ(brought, (std::set{2, 3, 4}));

    // With one number instead of two the Elf brings nothing, so the sum below stays the expected
    // score.
    bells.chances->Expectation = {3};
    EXPECT_EQ(Serve("Elf"), 0);
    ActivityUtils::SaveResult(bells, level, {});
    EXPECT_EQ(bells.scores, List<int>{sum});
}

TEST_F(LevelHooks, AnEventThatWasClosedAtTheStartGetsNothingAndOneWithoutARowGetsZero) {
    Prepare();
    // Preparing while closed also drops the earlier choice of customers. Opening the event again
    // before the save changes nothing: what counts is the state at the start.
    bells.isOpen = false;
    EXPECT_FALSE(Prepare());
    EXPECT_TRUE(Costumed().empty());
    bells.isOpen = true;
    ActivityUtils::SaveResult(bells, level, {});
    EXPECT_TRUE(bells.scores.empty());

    // A missing row is not the same as a closed event: the level is still prepared, and a score of
    // zero is reported at the end.
    bells.chances.reset();
    EXPECT_TRUE(Prepare());
    EXPECT_TRUE(Costumed().empty());
    ActivityUtils::SaveResult(bells, level, {});
    EXPECT_EQ(bells.scores, List<int>{0});
}

TEST_F(LevelHooks, TheOwnerOfALevelDecidesWhetherItEndsAsUsual) {
    using enum EActivityType;
    struct {
        EActivityType owner;
        int smiles;
        bool leaves, wins, fails;
    } cases[] = {
        {NONE, 3, true, true, true},
        {OPS_EVENT_TYPE_COLLECTION_RANK, 0, true, true, true},
        {OPS_EVENT_TYPE_SUMMER_DAY, 0, true, true, true},
        {OPS_EVENT_TYPE_HALLOWEEN_CANDY, 0, true, false, true},
    };
    for (auto [owner, smiles, leaves, wins, fails] : cases) {
        SCOPED_TRACE(int(owner));
        level.ActivityType = owner;
        level.LevelResult.CurrentSmileCount = smiles;
        EXPECT_EQ(ActivityUtils::OnClickCloseInMoreguest(level), leaves);
        EXPECT_EQ(ActivityUtils::OnGameEnd(level), wins);
        EXPECT_EQ(ActivityUtils::OnGameFail(level), fails);
    }
}

}  // namespace
}  // namespace cooking
