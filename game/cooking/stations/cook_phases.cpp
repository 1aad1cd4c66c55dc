/*
 * Carries a food from phase to phase and reports each tick as a CookStep, which the caller has to
 * act on. Tick uses Cook for a side on the fire and Wait for food that is done or wants turning,
 * while Finish begins the next phase at time 0. IsHasTurnOvered and IsOverCooked are only read
 * here; they are set from outside.
 */
#include "game/cooking/stations/cook_phases.h"

namespace cooking {
namespace {

constexpr float InstantCookTicks = 6;

}  // namespace

bool CookPhases::IsWork() const {
    if (IsOverCooked) return false;
    return IsTurnOver() ? PhaseIndex == 1 : PhaseIndex == 0 && timeTick < Times[0];
}

bool CookPhases::WaitsForTurning() const {
    return PhaseIndex == 0 && NeedTurnOver() && !IsHasTurnOvered && timeTick > Times[0];
}

CookGauge CookPhases::Gauge() const {
    if (IsIdle() || IsOverCooked || Times[PhaseIndex] == Absent) return {};
    if (WaitsForTurning()) return {CookGauge::Burning, (timeTick - Times[0]) / Times[2]};
    bool cooks = PhaseIndex == 0 || IsWork();
    return {cooks ? CookGauge::Cooking : CookGauge::Burning, timeTick / Times[PhaseIndex]};
}

CookStep CookPhases::Tick(float dt, CookBoosts boosts) {
    CookStep step;
    if (IsIdle() || IsOverCooked) return step;
    if (PhaseIndex == 0) {
        TickFirstSide(dt, boosts, step);
    } else if (Times[PhaseIndex] == Absent) {
        step.deliverable = true;
    } else if (PhaseIndex == 1 && NeedTurnOver()) {
        Cook(dt, boosts, step);
        if (step.sideDone) Finish(step);
    } else {
        Wait(dt, boosts, 0, Times[PhaseIndex], step);
    }
    return step;
}

void CookPhases::TickFirstSide(float dt, CookBoosts boosts, CookStep& step) {
    if (timeTick <= Times[0]) Cook(dt, boosts, step);
    if (timeTick <= Times[0]) return;
    if (!NeedTurnOver()) return Finish(step);

    // True only in the tick that ends the side, as Cook no longer runs in the ticks after it.
    step.wantsTurning = step.sideDone;
    // The clock runs on from the first side: with times of 5, 6 and 4 seconds, the food has waited
    // too long once it passes 9.
    if (!IsHasTurnOvered) return Wait(dt, boosts, Times[0], Times[2], step);
    PhaseIndex = 1;
    timeTick = 0;
}

void CookPhases::Cook(float dt, CookBoosts boosts, CookStep& step) {
    step.beganInstantly = boosts.instant && timeTick <= 0;
    step.simmered = !boosts.instant;
    // Instantly, a side of 12 seconds gains 2 in each tick, whatever dt is. The sixth tick reaches
    // 12 and the seventh passes it, which ends the side.
    timeTick += boosts.instant ? Times[PhaseIndex] / InstantCookTicks : dt;
    step.sideDone = timeTick > Times[PhaseIndex];
}

void CookPhases::Finish(CookStep& step) {
    ++PhaseIndex;
    timeTick = 0;
    step.finished = true;
}

void CookPhases::Wait(float dt, CookBoosts boosts, float since, float limit, CookStep& step) {
    // The boost holds the clock still, so the limit is not reached while it lasts.
    if (!boosts.superCook) timeTick += dt;
    step.waitedTooLong = timeTick - since > limit;
    if (step.waitedTooLong) timeTick = 0;
}

}  // namespace cooking
