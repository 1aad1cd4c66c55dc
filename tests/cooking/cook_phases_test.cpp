/*
 * Drives a CookPhases value by hand and checks the CookStep that a tick returns together with the
 * fields it leaves behind. Begun builds the value and TicksUntil moves it on in place, so
 * consecutive calls in a test continue the same cooking. A time has to be exceeded, not just
 * reached: with ticks of 1 second, a time of 8 ends in the ninth.
 */
#include "game/cooking/stations/cook_phases.h"

#include <gtest/gtest.h>

namespace cooking {
namespace {

constexpr float NoPhase = CookPhases::Absent;

CookPhases Begun(float first, float second = NoPhase, float third = NoPhase) {
    return {.Times = {first, second, third}, .PhaseIndex = 0};
}

// The ticks up to and with the one in which that happens; 0 if it never does.
int TicksUntil(bool CookStep::* moment, CookPhases& phases, float dt = 1, CookBoosts boosts = {}) {
    // The cap turns "never" into "not within 1000 ticks", so times used in a test must stay well
    // below it.
    for (int ticks = 1; ticks <= 1000; ++ticks)
        if (phases.Tick(dt, boosts).*moment) return ticks;
    return 0;
}

TEST(CookPhases, FoodIsDoneAndBurnsOnlyBeyondItsTimes) {
    CookPhases phases = Begun(4, 8);
    phases.Tick(1, {});
    EXPECT_EQ(phases.WorkProgress(), 0.25f);
    EXPECT_EQ(phases.LeftWorkTime(), 3);

    // One tick was spent above; 4 more make 5, the first value beyond 4.
    EXPECT_EQ(TicksUntil(&CookStep::finished, phases), 4);
    EXPECT_EQ(phases.PhaseIndex, 1);
    EXPECT_EQ(phases.LeftWorkTime(), 0);
    EXPECT_EQ(TicksUntil(&CookStep::waitedTooLong, phases), 9);
}

TEST(CookPhases, ALongTickGoesOnByOnePhaseOnly) {
    CookPhases phases = Begun(4, 8);
    EXPECT_FALSE(phases.Tick(100, {}).waitedTooLong);
    // The other 96 seconds are dropped, not carried into the second phase.
    EXPECT_EQ(phases.timeTick, 0);
}

TEST(CookPhases, WithoutASecondTimeFoodWaitsToBeDelivered) {
    CookPhases phases = Begun(2);
    EXPECT_EQ(TicksUntil(&CookStep::deliverable, phases), 4);
    EXPECT_EQ(TicksUntil(&CookStep::waitedTooLong, phases), 0);
    EXPECT_EQ(phases.Gauge().kind, CookGauge::None);
}

TEST(CookPhases, TwoSidesCookOneAfterTheOther) {
    CookPhases phases = Begun(2, 3, 8);
    EXPECT_EQ(TicksUntil(&CookStep::wantsTurning, phases), 3);
    // The wish to be turned is told in one tick only, not repeated while the food waits.
    EXPECT_FALSE(phases.Tick(0, {}).wantsTurning);
    EXPECT_EQ(phases.Gauge().kind, CookGauge::Burning);
    EXPECT_EQ(phases.Gauge().share, 0.25f);

    phases.IsHasTurnOvered = true;
    phases.Tick(1, {});
    // The tick that finds the food turned over doesn't count for the second side, which still has
    // its full 3 seconds.
    EXPECT_EQ(phases.LeftWorkTime(), 3);
    EXPECT_EQ(phases.Gauge().kind, CookGauge::Cooking);
    EXPECT_EQ(TicksUntil(&CookStep::finished, phases), 4);
    EXPECT_EQ(phases.PhaseIndex, 2);
    EXPECT_EQ(TicksUntil(&CookStep::waitedTooLong, phases), 9);
}

TEST(CookPhases, ASideThatIsNotTurnedOverBurnsAfterTheThirdTime) {
    CookPhases phases = Begun(2, 3, 8);
    EXPECT_EQ(TicksUntil(&CookStep::waitedTooLong, phases), 10);
}

TEST(CookPhases, SuperCookEndsNoWait) {
    // The loop takes copies because TicksUntil changes its argument and the listed values are
    // const.
    for (CookPhases phases : {Begun(2, 3), Begun(2, 3, 8)})
        EXPECT_EQ(TicksUntil(&CookStep::waitedTooLong, phases, 1, {.superCook = true}), 0);
}

TEST(CookPhases, InstantCookTakesSevenTicksOfAnyLength) {
    for (float dt : {0.0f, 1.0f / 120, 50.0f}) {
        CookPhases phases = Begun(12, 8);
        CookStep first = phases.Tick(dt, {.instant = true});
        EXPECT_TRUE(first.beganInstantly);
        EXPECT_FALSE(first.simmered);
        EXPECT_FALSE(phases.Tick(dt, {.instant = true}).beganInstantly);
        // The two ticks above and these 5 make 7. A dt of 0 gives the same count, so ticks are
        // counted here, not seconds.
        EXPECT_EQ(TicksUntil(&CookStep::finished, phases, dt, {.instant = true}), 5);
    }
}

}  // namespace
}  // namespace cooking
