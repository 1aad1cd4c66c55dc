// What a level of their restaurants asks of the spring day and the summer day: their own windows.
#pragma once

namespace events::season_day {

void EnterDaysInLevel();

}  // namespace events::season_day
