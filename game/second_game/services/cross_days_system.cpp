/*
 * Compares the clock at every fixed step with the midnight that follows the saved time, and calls
 * the registered methods once it is reached. The saved time is both the start of that reckoning
 * and the guard against a second call on the same day. Features should register before StartUp,
 * whose own check may already call them.
 */
#include "game/second_game/services/cross_days_system.h"

#include "game/second_game/framework/brenvik_time.h"
#include "game/second_game/framework/delay_tool.h"
#include "game/second_game/services/brenvik_env.h"

namespace second_game {

void CrossDaysSystem::StartUp() {
    DelayTool::Instance().RegisterFixedUpdate({this, &CrossDaysSystem::CheckCrossDays});
    CheckCrossDays();
}

void CrossDaysSystem::Shutdown() {
    DelayTool::Instance().UnRegisterFixedUpdate({this, &CrossDaysSystem::CheckCrossDays});
}

void CrossDaysSystem::CheckCrossDays() {
    int64_t now = BrenvikEnv::GetCurrentTimestampMs(), last = BrenvikEnv::Save().CrossDayLastLoginMs;
    if (last > now) BrenvikEnv::Save().CrossDayLastLoginMs = now;  // the clock was ahead: tomorrow is a new day again
    // Zero means that no time was saved yet: it is stored below, but nobody is called.
    if (last != 0 && now < BrenvikTime::CalculateNextDayZeroTime(last)) return;
    // Saved before the callbacks run, so a check made from inside one of them finds the day
    // already counted.
    BrenvikEnv::Save().CrossDayLastLoginMs = now;
    if (last != 0) callbacks();
}

int64_t CrossDaysSystem::GetTodayLeftTime() {
    int64_t now = BrenvikEnv::GetCurrentTimestampMs();
    return BrenvikTime::CalculateNextDayZeroTime(now) - now;
}

}  // namespace second_game
