// The clock of a cooking station: how its food gets done, waits and burns. Rules only; it knows no scene and no sound.
//
// A plain food cooks for the first of three times (phase 0), is done (phase 1) and burns after the second, if there is
// one. With a third time it has two sides: the first cooks (phase 0) and waits to be turned over, the second cooks
// (phase 1), and then it is done (phase 2). Either wait burns it after the third time.
#pragma once

#include <array>

#include "game/rooms.h"

namespace cooking {

struct CookBoosts {
    bool instant = false;    // a side is done in a few ticks, however long they are
    bool superCook = false;  // nothing burns
};

// What happened in one tick.
struct CookStep {
    bool beganInstantly = false;
    bool simmered = false;  // it cooked at its usual pace
    bool sideDone = false;
    bool wantsTurning = false;
    bool finished = false;
    bool deliverable = false;  // it is done, and has no time after which it burns
    bool waitedTooLong = false;
};

// What there is to show of the time.
struct CookGauge {
    enum Kind { None, Cooking, Burning };
    Kind kind = None;
    float share = 0;
};

class CookPhases {
public:
    static constexpr int Count = 3;
    static constexpr int Idle = -1;
    static constexpr float Absent = -1;

    std::array<float, Count> Times{Absent, Absent, Absent};  // seconds
    int PhaseIndex = Idle;
    float timeTick = 0;  // within the phase; the wait to be turned over counts on from the first side
    bool IsHasTurnOvered = false;
    bool IsOverCooked = false;

    bool IsIdle() const { return PhaseIndex == Idle; }
    // A side is cooking.
    bool IsWork() const;
    bool NeedTurnOver() const { return Times[2] != Absent; }
    bool IsTurnOver() const { return NeedTurnOver() && IsHasTurnOvered; }
    bool WaitsForTurning() const;
    // Both are 0 unless a side is cooking.
    float WorkProgress() const { return IsWork() ? timeTick / Times[PhaseIndex] : 0; }
    float LeftWorkTime() const { return IsWork() ? Times[PhaseIndex] - timeTick : 0; }
    CookGauge Gauge() const;

    // Idle and empty; the times stay.
    void Reset() { *this = {.Times = Times}; }
    // Goes on by one phase at most. For burnt food the time stands still.
    CookStep Tick(float dt, CookBoosts boosts);

private:
    void TickFirstSide(float dt, CookBoosts boosts, CookStep& step);
    void Cook(float dt, CookBoosts boosts, CookStep& step);
    void Finish(CookStep& step);
    void Wait(float dt, CookBoosts boosts, float since, float limit, CookStep& step);
};

}  // namespace cooking
